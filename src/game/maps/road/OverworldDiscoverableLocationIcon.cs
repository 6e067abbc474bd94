/*
 * Decides whether a location's picture is drawn, and fades it in. A coroutine checks the
 * conditions every two seconds, while the trigger reacts to the truck at once; both set discovered
 * and then call Show. Update changes alpha only after Show has enabled the renderers. Nothing here
 * sets discovered back to false, so a picture stays once it has appeared.
 */
namespace Clv;

/// <summary>The picture of a location on the map. If it has conditions, it appears once the truck has come near.</summary>
public class OverworldDiscoverableLocationIcon : VexelBehavior
{
    public string discoverableCondition = "", discoveredCondition = "";
    public bool discovered;
    public float alpha;
    readonly List<Renderer> renderers = [];

    protected override void Start()
    {
        foreach (var part in node.Children.Prepend(node))
            if (part.Get<Renderer>() is { } renderer) renderers.Add(renderer);
        StartCoroutine(UpdateDiscovered());
    }

    IEnumerator<Wait> UpdateDiscovered()
    {
        while (true)
        {
            bool isUnconditional = string.IsNullOrEmpty(discoverableCondition) && string.IsNullOrEmpty(discoveredCondition);
            if (isUnconditional || GameStateManager.CheckCondition(discoveredCondition, false)) discovered = true;
            Show();
            yield return Wait.Seconds(2);
        }
    }

    void Show()
    {
        foreach (var renderer in renderers) renderer.enabled = discovered;
    }

    void OnTriggerEnter(Collider other)
    {
        if (discovered || other.node.tag != "Player" || !GameStateManager.CheckCondition(discoverableCondition, true)) return;
        discovered = true;
        // The text of the condition is also the name of the variable that is set, so it has to be
        // a plain name, without a leading "!".
        if (!string.IsNullOrEmpty(discoveredCondition)) GameStateManager.SetGameVar(discoveredCondition, "true", true);
        Show();
    }

    protected override void Update()
    {
        if (renderers is not [{ enabled: true }, ..]) return;
        float targetAlpha = discovered ? 1 : 0, step = 2 * Clock.Delta;
        // A full fade takes half a second. With a step of 0.2, alpha goes from 0.9 straight to 1
        // and does not overshoot.
        alpha = MathF.Abs(targetAlpha - alpha) <= step ? targetAlpha : alpha + MathF.CopySign(step, targetAlpha - alpha);
        foreach (var renderer in renderers)
            foreach (var material in renderer.Materials) material.Set("_Alpha", alpha);
    }
}
