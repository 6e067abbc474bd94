/*
 * Starts switched off by calling the "tv-off" handler directly, then follows the two events.
 */
namespace Clv;

/// <summary>The television in the hall.</summary>
public class BureauTvShow : FlickeringScreen
{
    protected override void Start()
    {
        EventManager.AddEventListener("tv-on", OnTvOn);
        EventManager.AddEventListener("tv-off", OnTvOff);
        OnTvOff();
    }
}
