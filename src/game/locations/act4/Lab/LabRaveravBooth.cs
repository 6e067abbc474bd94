/*
 * Two events set shadeTarget, and Update eases shade towards it and writes the resulting
 * brightness to the body's material. The handset is independent of this: its renderer is off from
 * Start until GrabHandset.
 */
namespace Clv;

/// <summary>Raverav on the telephone. She is drawn darker inside the booth.</summary>
public class LabRaveravBooth : VexelBehavior
{
    public Node handset;
    public float shade, shadeTarget, shadeVelocity;
    public Renderer body;

    protected override void Start()
    {
        EventManager.AddEventListener("enter-phonebooth", () => shadeTarget = 1);
        EventManager.AddEventListener("exit-phonebooth", () => shadeTarget = 0);
        body = node.Find("RaveravBody").GetInChildren<Renderer>();
        DropHandset();
    }

    public void GrabHandset() => handset.Get<Renderer>().enabled = true;
    public void DropHandset() => handset.Get<Renderer>().enabled = false;

    protected override void Update()
    {
        shade = Maths.AccelerateTowards(shade, shadeTarget, ref shadeVelocity, 3);
        // Falls from 2 outside the booth to 1 inside; at a shade of 0.5 it is 1.5.
        body.material.Set("_Albedo", 2 - Math.Clamp(shade, 0, 1));
    }
}
