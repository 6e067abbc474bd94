/*
 * Parses text files into clips, keyed by the names that ClipPlayer looks up.
 */
namespace Engine;

sealed class ClipFiles() : ResourceKind<Clip>("Clips")
{
    protected override IEnumerable<(string, Clip)> Read(TextAsset file) => new ClipReader(file).Read().Select(c => (c.Name, c));
}
