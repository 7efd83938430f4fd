using com.applicationtext;
using Zarvo.Engine;

namespace com.popup.notification;

/// <summary>The widgets of the banner for achieved missions, and of the one that offers to share a play.</summary>
public class PopupNotificationUIComponent : Behaviour
{
    public Animator CompletionAnimator { get; set; } = null!;
    public Button ButtonRoot { get; set; } = null!;
    public ApplicationText TitleText { get; set; } = null!;
    public ApplicationText AchievementText { get; set; } = null!;

    public Animator ShareAnimator { get; set; } = null!;
    public ApplicationText ShareText { get; set; } = null!;
    public Button ButtonShare { get; set; } = null!;
    public Button ButtonShareClose { get; set; } = null!;
}
