// Waits for its owner.
namespace Clv.UI;

public static partial class UIUtility
{
    public static Popup ShowProgressInfo(Func<float> progress, Func<float, Message> info, Action onComplete, Action onContinue, Action onCancel,
        Message? continueLabel = null, Message? cancelLabel = null, bool allowDismiss = false) => null;
}
