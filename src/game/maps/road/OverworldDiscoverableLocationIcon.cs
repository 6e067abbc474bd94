namespace Clv;

/// <summary>A location that appears on the map once the truck has passed it.</summary>
public class OverworldDiscoverableLocationIcon : VexelBehavior
{
    public string discoverableCondition = "", discoveredCondition = "";
    public bool discovered;
    public float alpha;
    readonly List<Renderer> pictures = [];

    protected override void Start()
    {
        foreach (var part in node.Children.Prepend(node))
            if (part.Get<Renderer>() is { } picture) pictures.Add(picture);
        StartCoroutine(Watch());
    }

    IEnumerator<Wait> Watch()
    {
        while (true)
        {
            bool open = string.IsNullOrEmpty(discoverableCondition) && string.IsNullOrEmpty(discoveredCondition);
            if (open || GameStateManager.CheckCondition(discoveredCondition, false)) discovered = true;
            Show();
            yield return Wait.Seconds(2);
        }
    }

    void Show()
    {
        foreach (var picture in pictures) picture.enabled = discovered;
    }

    void OnTriggerEnter(Collider other)
    {
        if (discovered || other.node.tag != "Player" || !GameStateManager.CheckCondition(discoverableCondition, true)) return;
        discovered = true;
        if (!string.IsNullOrEmpty(discoveredCondition)) GameStateManager.SetGameVar(discoveredCondition, "true", true);
        Show();
    }

    protected override void Update()
    {
        if (pictures is not [{ enabled: true }, ..]) return;
        float goal = discovered ? 1 : 0, step = 2 * Clock.Delta;
        alpha = MathF.Abs(goal - alpha) <= step ? goal : alpha + MathF.CopySign(step, goal - alpha);
        foreach (var picture in pictures)
            foreach (var material in picture.Materials) material.Set("_Alpha", alpha);
    }
}
