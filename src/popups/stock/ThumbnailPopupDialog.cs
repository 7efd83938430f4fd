namespace com.gui;

/// <summary>Shows won items, with the usual actions of a dialog. It is empty again after each showing.</summary>
public class ThumbnailPopupDialog : popup.DialogWithThumbnails
{
    public override void NotifyCompletedPlayOut() => ResetThumbnail();
}
