namespace Clv;

/// <summary>Makes the Modern dialog window half as wide as the screen, for conversations with short lines. Portrait screens, small displays and large text keep the usual width.</summary>
public class HalfWidthConversation : VexelBehavior
{
    /// <summary>As a fraction of the screen.</summary>
    const float Width = 0.52f;

    protected override void Start()
    {
        foreach (var action in node.GetAll<DialogAction>())
        {
            // The scene may have chosen a placement, which then holds for all screens.
            var (hasOwnPlacement, ownSize) = (action.modernWindowOverride, action.modernWindowNormalizedSize);
            // The player may have changed the text size or resized the game since the last conversation.
            EventManager.AddEventListener("actor-start-conversation", () =>
            {
                action.modernWindowNormalizedSize = HasRoom ? ownSize with { X = Width } : ownSize;
                action.modernWindowOverride = hasOwnPlacement || HasRoom;
            });
        }
    }

    static bool HasRoom => Devices.Display.Width > Devices.Display.Height && ModernSettings.useRegularLayout && ModernSettings.mainScale <= 1;
}
