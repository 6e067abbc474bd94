using Clv;
using Engine.Desktop;
using Window = Engine.Desktop.Window;

namespace Walks;

/// <summary>
/// Checks the layout of conversations twice a second: does the text cover the speaker or the player character, does the window point at the speaker,
/// and does it stay in place? If a window is given, saves a screenshot of the first fault of each kind.
/// </summary>
public sealed class DialogLayoutCheck(Window window, string folder) : IRenderBackend
{
    const int Every = 30;
    /// <summary>Some images build up over several frames.</summary>
    const int FramesBefore = 6;
    /// <summary>A dialog window has moved if its position changes by more than this fraction of the screen.</summary>
    const float Elsewhere = 0.03f;

    sealed class Count
    {
        public int pictures, speakers, onSpeaker, players, onPlayer, plates, pointless, moves;
    }

    readonly SortedDictionary<string, Count> places = [];
    readonly HashSet<string> faults = [];
    int frame = -1, left;
    string fault;
    TextWindow plate;
    Rect stood;

    public void Draw(Camera camera, IReadOnlyList<Renderer> visible)
    {
        if (frame != Clock.Frame && Clock.Frame % Every == 0) Look();
        if (frame != Clock.Frame && left > 0) window.Renderer.BeginFrame();
        frame = Clock.Frame;
        if (left > 0) window.Renderer.Draw(camera, visible);
    }

    public void DrawOnTop(IReadOnlyList<OverlayImage> pictures)
    {
        if (left == 0) return;
        window.Renderer.DrawOnTop(pictures);
        if (--left == 0) PngFile.Save(Path.Combine(folder, fault + ".png"), window.Renderer.Read(), Devices.Display.Width, Devices.Display.Height);
    }

    void Keep(string what)
    {
        if (window == null || left > 0 || !faults.Add(what)) return;
        (fault, left) = (what, FramesBefore);
    }

    void Look()
    {
        if (DialogManager.main.OrNull() is not { dialogRunning: true } talks || ScreenContent.FindConversation() is not { } words)
        {
            plate = null;
            return;
        }
        if (!places.TryGetValue(Stage.SceneName, out var count)) places[Stage.SceneName] = count = new Count();
        count.pictures++;
        string name = talks.activeConversations.LastOrDefault()?.lastSpeakerNameInvariant;
        var speaker = Faces.FindCharacter(name);
        if (Covers(speaker, ref count.speakers, ref count.onSpeaker)) Keep($"{Stage.SceneName}-on-{name}");
        if (Stage.FindTagged("Player")?.GetInChildren<SkinnedMesh>(false) is { } player && player != speaker && Covers(player, ref count.players, ref count.onPlayer))
            Keep($"{Stage.SceneName}-on-player");
        Moves(count);
        // A window cannot point at a speaker outside the screen, and some conversations have a window without an arrow.
        if (Place(speaker) == null || Stage.All<TextWindow>().Find(w => w.visible && w.speaker == speaker && (w.arrow || w.pointsAtSpeakers)) is not { } pointing) return;
        count.plates++;
        if (pointing._arrow) return;
        count.pointless++;
        Keep($"{Stage.SceneName}-not-at-{name}");

        bool Covers(SkinnedMesh who, ref int seen, ref int covered)
        {
            if (Place(who) is not { } middle) return false;
            seen++;
            if (!words.Contains(middle)) return false;
            covered++;
            return true;
        }
    }

    /// <summary>Returns the position of the character's face, or null if it is not on screen.</summary>
    static Vector2? Place(SkinnedMesh who)
    {
        if (who is not { IsVisible: true }) return null;
        var middle = Faces.Of(who) is { Width: > 0 } face ? face.Center * View.frag : BoundsUtility.WorldBoundsToViewportRect(who.Bounds, Camera.Main).Center;
        return middle.X is < 0 or > 1 || middle.Y is < 0 or > 1 ? null : middle;
    }

    /// <summary>A window that only grows keeps one of its edges in place.</summary>
    void Moves(Count count)
    {
        var now = Stage.All<TextWindow>().Find(w => w.visible && w.opacity == 1);
        var place = now == null ? default : Plate(now);
        if (now != null && now == plate && (Differ(place.Center.X, stood.Center.X) || Differ(place.Y, stood.Y) && Differ(place.Top, stood.Top)))
        {
            count.moves++;
            Keep($"{Stage.SceneName}-moved");
        }
        (plate, stood) = (now, place);

        static bool Differ(float one, float other) => MathF.Abs(one - other) > Elsewhere;
    }

    static Rect Plate(TextWindow window)
    {
        var look = window.render.Materials[1];
        var (half, up) = (look.GetVector("_Extent"), look.GetVector("_Dimensions").W);
        return TabPositioner.Around(new Vector2(window.node.Position.X, window.node.Position.Y + up * View.frag.Y), new Vector2(half.X, half.Y) * 2 * View.frag);
    }

    /// <summary>Returns a table with a line for each scene, and one for all of them.</summary>
    public IEnumerable<string> Told()
    {
        yield return $"{"",-20}{"talk",6}{"on speaker",18}{"on player",18}{"not pointing",20}{"moves",7}";
        foreach (var (place, c) in places) yield return Line(place, c);
        yield return Line("all", new Count
        {
            pictures = Sum(c => c.pictures), speakers = Sum(c => c.speakers), onSpeaker = Sum(c => c.onSpeaker), players = Sum(c => c.players),
            onPlayer = Sum(c => c.onPlayer), plates = Sum(c => c.plates), pointless = Sum(c => c.pointless), moves = Sum(c => c.moves),
        });

        int Sum(Func<Count, int> what) => places.Values.Sum(what);
        static string Line(string place, Count c) =>
            $"{place,-20}{c.pictures,6}{Share(c.onSpeaker, c.speakers),18}{Share(c.onPlayer, c.players),18}{Share(c.pointless, c.plates),20}{c.moves,7}";
        static string Share(int part, int whole) => whole == 0 ? "-" : $"{part} of {whole}{100 * part / whole,4} %";
    }
}
