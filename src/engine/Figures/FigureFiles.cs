namespace Engine.Figures;

/// <summary>Figures are written down once, in content/Figures, and stand in scenes by name.</summary>
sealed class FigureFiles() : ResourceKind<Figure>("Figures")
{
    protected override bool OnePerFile => true;

    protected override IEnumerable<(string, Figure)> Read(TextAsset file)
    {
        var figure = new Figure();
        var reader = new FieldReader();
        reader.Fill(figure, Markup.Read(file), null);
        reader.Resolve();
        return [(file.name, figure)];
    }
}
