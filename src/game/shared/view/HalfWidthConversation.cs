namespace Clv;

/// <summary>Makes the Modern dialog window half as wide as the screen, for conversations with short lines. Portrait screens, small displays and large text keep the usual width.</summary>
public class HalfWidthConversation : VexelBehavior
{
    /// <summary>As a fraction of the screen.</summary>
    const float Width = 0.52f;

    protected override void Start()
    {
        // The settings that the actions have of their own still apply where there is no room.
        var actions = node.GetAll<DialogAction>().Select(action => (action, action.modernWindowOverride, action.modernWindowNormalizedSize)).ToList();
        // The player may have changed the text size or resized the game since the last conversation.
        EventManager.AddEventListener("actor-start-conversation", () =>
        {
            foreach (var (action, isOverridden, size) in actions)
                (action.modernWindowOverride, action.modernWindowNormalizedSize) = HasRoom ? (true, new(Width, size.Y)) : (isOverridden, size);
        });
    }

    static bool HasRoom => Devices.Display.Width > Devices.Display.Height && ModernSettings.useRegularLayout && ModernSettings.mainScale <= 1;
}
