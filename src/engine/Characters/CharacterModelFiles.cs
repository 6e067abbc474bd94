namespace Engine.Characters;

/// <summary>Figures are written down once, in content/Figures, and stand in scenes by name.</summary>
sealed class CharacterModelFiles() : ResourceKind<CharacterModel>("Characters")
{
    protected override bool OnePerFile => true;

    protected override IEnumerable<(string, CharacterModel)> Read(TextAsset file)
    {
        var entry = ContentDocument.Read(file);
        var figure = Resources.Find<CharacterModel>(entry.Read("like", ""), false)?.Copy() ?? new CharacterModel();
        var reader = new FieldReader();
        reader.SetFields(figure, entry, null);
        reader.Resolve();
        return [(file.name, figure)];
    }
}
