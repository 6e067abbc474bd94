using Clv.UI.Modern;

namespace Clv;

/// <summary>A name in tubes of light, drawn stroke by stroke in English. A language that has another name for it writes that in letters, as bright as the first tube.</summary>
[Order(-5)]
public class DrawnName : VexelBehavior
{
    public List<Node> strokes = [];
    public LocText letters;
    /// <summary>Where it is switched on; always lit when there is none.</summary>
    public Node tube;
    /// <summary>By day one sees the tubes themselves.</summary>
    public float unlit = 0.35f;

    protected override void Start()
    {
        bool own = LocManager.main.Loc(letters.English, letters.tid) != letters.English;
        letters.node.Active = own;
        enabled = own && tube.Exists();
        if (!own) return;
        foreach (var stroke in strokes)
            foreach (var renderer in stroke.GetAllBelow<Renderer>()) renderer.enabled = false;
    }

    protected override void Update() => letters.Get<DistanceText>().alpha = MathF.Max(tube.GetBelow<Renderer>(true).material.GetFloat("_Albedo"), unlit);
}
