namespace Clv;

/// <summary>A moment of the story to jump to: an act, a scene and some variables.</summary>
public class DebugBookmark
{
}
