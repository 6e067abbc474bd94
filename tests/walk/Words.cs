/*
 * Wraps another painter and, while passing its draw calls on, samples how the words of a
 * conversation are placed on the screen. Draw decides when to sample, Look adds the result to the
 * tallies of the current scene, and Told turns these into a table, so it is read after the
 * drawing.
 */
using Clv;
using Clv.UI.Modern;

namespace Walks;

/// <summary>Looks at the picture twice a second while somebody talks: do the words lie on whoever speaks, or on the player, and does a plate point at the speaker?</summary>
public sealed class Words(IPainter painter) : IPainter
{
    const int Every = 30;

    /// <summary>
    /// A class with fields, because Look changes the stored instance and passes its fields by ref.
    /// </summary>
    sealed class Count
    {
        public int pictures, speakers, onSpeaker, players, onPlayer, plates, pointless;
    }

    readonly SortedDictionary<string, Count> places = [];
    int frame = -1;

    public void Draw(Camera camera, IReadOnlyList<Renderer> visible)
    {
        // Draw may run more than once in a frame; remembering the frame keeps it from being
        // counted twice.
        if (frame != Clock.Frame && Clock.Frame % Every == 0) Look();
        frame = Clock.Frame;
        painter?.Draw(camera, visible);
    }

    public void DrawOnTop(IReadOnlyList<Picture> pictures) => painter?.DrawOnTop(pictures);

    void Look()
    {
        if (DialogManager.main.Alive() is not { dialogRunning: true } talks || Sight.OfTalk() is not { } words) return;
        if (!places.TryGetValue(Stage.SceneName, out var count)) places[Stage.SceneName] = count = new Count();
        count.pictures++;
        var speaker = Faces.Named(talks.activeConversations.LastOrDefault()?.lastSpeakerNameInvariant);
        Covers(speaker, ref count.speakers, ref count.onSpeaker);
        // A player who is speaking is already counted as the speaker.
        if (Stage.FindTagged("Player")?.GetBelow<Skin>(false) is { } player && player != speaker) Covers(player, ref count.players, ref count.onPlayer);
        if (speaker is not { IsVisible: true } || Stage.All<TextWindow>().Find(w => w.visible && w.speaker == speaker) is not { } plate) return;
        count.plates++;
        if (!plate._arrow) count.pointless++;

        // Raises seen only for a visible face whose middle is on the screen, from 0 to 1 on both
        // axes, so covered never exceeds seen.
        void Covers(Skin who, ref int seen, ref int covered)
        {
            if (who is not { IsVisible: true } || Faces.Of(who) is not { Width: > 0 } face) return;
            var middle = face.Center * View.frag;
            if (middle.X is < 0 or > 1 || middle.Y is < 0 or > 1) return;
            seen++;
            if (words.Contains(middle)) covered++;
        }
    }

    /// <summary>For each place, and for all of them.</summary>
    public IEnumerable<string> Told()
    {
        yield return $"{"",-20}{"talk",6}{"on speaker",18}{"on player",18}{"points at nobody",20}";
        foreach (var (place, c) in places) yield return Line(place, c);
        // Adds up the counts, not the percentages, so places with more samples weigh more.
        yield return Line("all", new Count
        {
            pictures = Sum(c => c.pictures), speakers = Sum(c => c.speakers), onSpeaker = Sum(c => c.onSpeaker), players = Sum(c => c.players),
            onPlayer = Sum(c => c.onPlayer), plates = Sum(c => c.plates), pointless = Sum(c => c.pointless),
        });

        int Sum(Func<Count, int> what) => places.Values.Sum(what);
        static string Line(string place, Count c) =>
            $"{place,-20}{c.pictures,6}{Share(c.onSpeaker, c.speakers),18}{Share(c.onPlayer, c.players),18}{Share(c.pointless, c.plates),20}";
        // Integer division rounds down: 3 of 8 gives 37 %. A dash avoids dividing by zero.
        static string Share(int part, int whole) => whole == 0 ? "-" : $"{part} of {whole}{100 * part / whole,4} %";
    }
}
