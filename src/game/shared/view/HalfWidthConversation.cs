namespace Clv;

/// <summary>Makes the Modern dialog window half as wide as the screen, for conversations with short lines. Portrait screens, small displays and large text keep the usual width.</summary>
public class HalfWidthConversation : VexelBehavior
{
    /// <summary>As a fraction of the screen.</summary>
    const float Width = 0.52f;

    protected override void Start()
    {
        var actions = node.GetAll<DialogAction>();
        foreach (var action in actions) action.modernWindowNormalizedSize = new(Width, -1);
        // The player may have changed the text size or resized the game since the last conversation.
        EventManager.AddEventListener("actor-start-conversation", () => actions.ForEach(action => action.modernWindowOverride = HasRoom));
    }

    static bool HasRoom => Devices.Display.Width > Devices.Display.Height && ModernSettings.useRegularLayout && ModernSettings.mainScale <= 1;
}
