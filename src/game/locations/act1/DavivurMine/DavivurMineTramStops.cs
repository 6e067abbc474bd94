namespace Clv;

/// <summary>Whoever sends the tram to the edge of the picture means the next stop: one end of the rail, the crossing, or the other end.</summary>
public class DavivurMineTramStops : VexelBehavior
{
    /// <summary>So near the edge, as a share of the picture.</summary>
    const float Edge = 0.15f;
    /// <summary>A stop that he has pointed past by so many metres is still the one he means, and one that is nearer than this he is at.</summary>
    const float Past = 6, Here = 3;

    public DavivurMineTram tram;
    public DavivurMineTramTrigger trigger;

    public void OnPointerRelease() => GoOn();
    public void OnTap() => GoOn();

    void GoOn()
    {
        if (trigger.isDeaf || Camera.Main.WorldToViewport(tram.target).X is > Edge and < 1 - Edge) return;
        float place = tram.place, pointed = tram.PlaceOf(tram.target);
        int side = Maths.Sign(pointed - place);
        var range = tram.railRange;
        foreach (float stop in (ReadOnlySpan<float>)[side < 0 ? range.Y : range.X, 0, side < 0 ? range.X : range.Y])
        {
            if ((stop - place) * side < Here || (stop - pointed) * side < -Past) continue;
            tram.target = tram.PointAt(stop);
            return;
        }
    }
}
