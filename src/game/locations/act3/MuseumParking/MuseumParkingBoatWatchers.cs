/*
 * Shows timed subtitles while a boat is watched: Update picks the remarks whose time lies between
 * the last frame's elapsed seconds and the current ones.
 */
namespace Clv;

public class MuseumParkingRemark
{
    /// <summary>Seconds of watching.</summary>
    public float at;
    public string condition = "", text = "", tid = "";
}

/// <summary>Who watches a boat says little.</summary>
public class MuseumParkingBoatWatchers : VexelBehavior
{
    const float Stays = 5;

    public MuseumParkingFloraWatchBoatInteraction watch;
    public List<MuseumParkingRemark> remarks = [];
    float heard;

    protected override void Update()
    {
        // With heard at 2.9 and elapsed at 3.1, a remark at 3 is due in this frame only; if its
        // condition fails now, it is passed over.
        if (watch.watchingBoat)
            foreach (var remark in remarks)
                if (heard < remark.at && remark.at <= watch.elapsed && GameStateManager.CheckCondition(remark.condition, true))
                    Subtitler.main.LocAndSet(remark.text, remark.tid, Subtitler.main.layer_loc, Stays);
        // Updated even while nobody watches, so if elapsed drops back, remarks can come again.
        heard = watch.elapsed;
    }
}
