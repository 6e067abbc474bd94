/*
 * Puts the localised name in capitals on the area label layer when a collider tagged Companion
 * enters, and clears it on exit.
 */
namespace Clv;

/// <summary>An area whose name is shown while Rozoze is above it.</summary>
public class RozozeOverworldLandmark : VexelBehavior
{
    public string label = "", labelTid = "";

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag != "Companion") return;
        var subtitler = Subtitler.main;
        subtitler.ClearSound();
        // The endless duration leaves removal to OnTriggerExit.
        subtitler.Set(LocUtility.ToUpper(LocManager.main.Loc(label, labelTid)), subtitler.layer_area_label, float.PositiveInfinity);
        subtitler.SetDebugLocData(label, labelTid);
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == "Companion") Subtitler.main.ClearAreaLabel();
    }
}
