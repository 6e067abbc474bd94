using Clv;
using Engine.Desktop;
using Window = Engine.Desktop.Window;

namespace Walks;

/// <summary>
/// Checks the layout of conversations twice a second: does the text cover the face of the speaker or the player character, does the window point at the speaker,
/// and does it stay in place? If a window is given, saves screenshots of the faults.
/// </summary>
public sealed class DialogLayoutCheck(Window window, string folder) : IRenderBackend
{
    /// <summary>In frames.</summary>
    const int Interval = 30;
    /// <summary>Some images build up over several frames.</summary>
    const int FramesToDraw = 6;
    /// <summary>A dialog window has moved if its position changes by more than this fraction of the screen.</summary>
    const float MinMovement = 0.03f;

    sealed class Statistics
    {
        public int Samples, Speakers, CoveredSpeakers, PlayerSamples, CoveredPlayers, WindowSamples, NotPointing, WindowMoves;
    }

    readonly SortedDictionary<string, Statistics> scenes = [];
    readonly HashSet<string> faults = [];
    int frame = -1, remainingFrames;
    string fault;
    TextWindow lastWindow;
    Rect lastArea;

    public void Draw(Camera camera, IReadOnlyList<Renderer> visible)
    {
        if (frame != Clock.Frame && Clock.Frame % Interval == 0) CheckLayout();
        if (frame != Clock.Frame && remainingFrames > 0) window.Renderer.BeginFrame();
        frame = Clock.Frame;
        if (remainingFrames > 0) window.Renderer.Draw(camera, visible);
    }

    public void DrawOnTop(IReadOnlyList<OverlayImage> images)
    {
        if (remainingFrames == 0) return;
        window.Renderer.DrawOnTop(images);
        if (--remainingFrames == 0) PngFile.Save(Path.Combine(folder, fault + ".png"), window.Renderer.Read(), Devices.Display.Width, Devices.Display.Height);
    }

    void SaveScreenshot(string faultName)
    {
        if (window == null || remainingFrames > 0 || !faults.Add(faultName)) return;
        (fault, remainingFrames) = (faultName, FramesToDraw);
    }

    void CheckLayout()
    {
        if (DialogManager.main.OrNull() is not { dialogRunning: true } dialogManager || ScreenContent.FindConversation() is not { } textArea)
        {
            lastWindow = null;
            return;
        }
        if (!scenes.TryGetValue(Stage.SceneName, out var statistics)) scenes[Stage.SceneName] = statistics = new Statistics();
        statistics.Samples++;
        string name = dialogManager.activeConversations.LastOrDefault()?.lastSpeakerNameInvariant;
        var speaker = Faces.FindCharacter(name);
        if (Covers(speaker, ref statistics.Speakers, ref statistics.CoveredSpeakers)) SaveScreenshot($"{Stage.SceneName}-on-{name}");
        if (Stage.FindTagged("Player")?.GetInChildren<SkinnedMesh>(false) is { } player && player != speaker && Covers(player, ref statistics.PlayerSamples, ref statistics.CoveredPlayers))
            SaveScreenshot($"{Stage.SceneName}-on-player");
        CheckMovement(statistics);
        // A window cannot point at a speaker outside the screen, and some conversations have a window without an arrow.
        if (GetFacePosition(speaker) == null || Stage.FindAll<TextWindow>().Find(w => w.visible && w.speaker == speaker && (w.arrow || w.pointsAtSpeakers)) is not { } pointingWindow) return;
        statistics.WindowSamples++;
        if (pointingWindow._arrow) return;
        statistics.NotPointing++;
        SaveScreenshot($"{Stage.SceneName}-not-at-{name}");

        bool Covers(SkinnedMesh character, ref int visible, ref int covered)
        {
            if (GetFacePosition(character) is not { } facePosition) return false;
            visible++;
            if (!textArea.Contains(facePosition)) return false;
            covered++;
            return true;
        }
    }

    /// <summary>Returns the centre of the character's face as a fraction of the screen, or that of the whole character if the face has no known position. Null if it is not on screen.</summary>
    static Vector2? GetFacePosition(SkinnedMesh character)
    {
        if (character is not { IsVisible: true }) return null;
        var centre = Faces.GetRect(character) is { Width: > 0 } face ? face.Centre * View.frag : BoundsUtility.WorldBoundsToViewportRect(character.Bounds, Camera.Main).Centre;
        return centre.X is < 0 or > 1 || centre.Y is < 0 or > 1 ? null : centre;
    }

    /// <summary>Counts the movements of the dialog window. A window that only grows keeps its lower or upper edge in place.</summary>
    void CheckMovement(Statistics statistics)
    {
        var current = Stage.FindAll<TextWindow>().Find(w => w.visible && w.opacity == 1);
        var area = current == null ? default : GetWindowArea(current);
        if (current != null && current == lastWindow && (Differ(area.Centre.X, lastArea.Centre.X) || Differ(area.Y, lastArea.Y) && Differ(area.Top, lastArea.Top)))
        {
            statistics.WindowMoves++;
            SaveScreenshot($"{Stage.SceneName}-moved");
        }
        (lastWindow, lastArea) = (current, area);

        static bool Differ(float one, float other) => MathF.Abs(one - other) > MinMovement;
    }

    static Rect GetWindowArea(TextWindow window)
    {
        var material = window.render.Materials[1];
        var (halfSize, up) = (material.GetVector("_Extent"), material.GetVector("_Dimensions").W);
        return TabPositioner.CreateCentredRect(new Vector2(window.node.Position.X, window.node.Position.Y + up * View.frag.Y), new Vector2(halfSize.X, halfSize.Y) * 2 * View.frag);
    }

    /// <summary>Returns a table with a line for each scene, and one for all of them.</summary>
    public IEnumerable<string> GetReport()
    {
        yield return $"{"",-20}{"talk",6}{"on speaker",18}{"on player",18}{"not pointing",20}{"moves",7}";
        foreach (var (scene, c) in scenes) yield return FormatLine(scene, c);
        yield return FormatLine("all", new Statistics
        {
            Samples = Sum(c => c.Samples), Speakers = Sum(c => c.Speakers), CoveredSpeakers = Sum(c => c.CoveredSpeakers), PlayerSamples = Sum(c => c.PlayerSamples),
            CoveredPlayers = Sum(c => c.CoveredPlayers), WindowSamples = Sum(c => c.WindowSamples), NotPointing = Sum(c => c.NotPointing), WindowMoves = Sum(c => c.WindowMoves),
        });

        int Sum(Func<Statistics, int> getValue) => scenes.Values.Sum(getValue);
        static string FormatLine(string scene, Statistics c) =>
            $"{scene,-20}{c.Samples,6}{FormatShare(c.CoveredSpeakers, c.Speakers),18}{FormatShare(c.CoveredPlayers, c.PlayerSamples),18}{FormatShare(c.NotPointing, c.WindowSamples),20}{c.WindowMoves,7}";
        static string FormatShare(int part, int whole) => whole == 0 ? "-" : $"{part} of {whole}{100 * part / whole,4} %";
    }
}
