namespace Engine.Characters;

/// <summary>Reads character models from the "Characters" folders. Scenes refer to them by name.</summary>
sealed class CharacterModelFiles() : ResourceKind<CharacterModel>("Characters")
{
    protected override bool HasOneResourcePerFile => true;

    protected override IEnumerable<(string, CharacterModel)> Read(TextAsset file)
    {
        var entry = ContentDocument.Read(file);
        var model = Resources.Find<CharacterModel>(entry.Read("like", ""), false)?.Copy() ?? new CharacterModel();
        var reader = new FieldReader();
        reader.SetFields(model, entry, null);
        reader.ResolveReferences();
        return [(file.Name, model)];
    }
}
