namespace Engine.Figures;

/// <summary>Figures are written down once, in content/Figures, and stand in scenes by name.</summary>
sealed class FigureFiles() : ResourceKind<Figure>("Figures")
{
    protected override bool OnePerFile => true;

    protected override IEnumerable<(string, Figure)> Read(TextAsset file)
    {
        var entry = Markup.Read(file);
        var figure = Resources.Find<Figure>(entry.Read("like", ""), false)?.Copy() ?? new Figure();
        var reader = new FieldReader();
        reader.Fill(figure, entry, null);
        reader.Resolve();
        return [(file.name, figure)];
    }
}
