namespace com.popup;

/// <summary>Shows received rewards. Its positive button only closes it.</summary>
public class ThumbnailDialog : DialogWithThumbnails
{
    public override void NotifyClickPositiveButton() => kernel.Popup.RequestPlayOut();

    // Not at the click: the frame would shrink while it plays out.
    public override void NotifyCompletedPlayOut() => ResetThumbnail();
}
