/*
 * Adds thumbnail slots and a caption to a dialog. Dialog.InitializeUI finds the view and then
 * calls InitializePopupUI, which empties and hides the slots; SetTextureThumbnail shows them again
 * one at a time. The slots come from the view's list, so an index must lie below SlotCount.
 */
using com.gui;
using Zarvo.Engine;
using static com.applicationtext.ApplicationText;

namespace com.popup;

/// <summary>A dialog with a row of thumbnails and a caption below its message.</summary>
public abstract class DialogWithThumbnails : Dialog
{
    int SlotCount => _view?.ThumbViewList.Length ?? 0;

    public void SetTextureThumbnail(int index, Texture? texture)
    {
        // The lookup yields null for an index outside the list as well as for a missing view.
        if (_view?.ThumbViewList.ElementAtOrDefault(index) is not { } slot)
        {
            UiLog.Error($" _root_thumbnail is not found. or _raw_image_thumbnail is null. or list out of range. Count : {SlotCount} index : {index}");
            return;
        }
        // A reset hides both the row and the slot, so both are switched on here; the caption has
        // its own switch.
        _view.RootThumbnailObject.Active = slot.Node.Active = true;
        slot.RawImageThumbnail.Texture = texture;
        slot.RawImageThumbnail.Colour = Colour.White;
    }

    public void SetTextCountInThumbnail(int index, int count)
    {
        // Writes only the number; the slot becomes visible through SetTextureThumbnail.
        if (_view?.ThumbViewList.ElementAtOrDefault(index) is { } slot) slot.TextCountInThumbnail.Content = $"{count}";
        else UiLog.Error($" _view is not found. list out of range. count : {SlotCount} index : {index}");
    }

    public void SetTextThumbnailCaption(TextMessage? caption)
    {
        if (_view == null) UiLog.Error($" _view is not found. or _root_thumbnail_caption is null. caption : {caption}");
        _view?.RootThumbnailCaptionObject.Active = true;
        _view?.TextThumbnailCaption.SetText(caption);
    }

    public void ResetThumbnail()
    {
        foreach (var slot in _view?.ThumbViewList ?? [])
        {
            slot.RawImageThumbnail.Texture = null;
            slot.Node.Active = false;
        }
        SetActiveItemThumbnail(false);
    }

    protected override bool InitializePopupUI()
    {
        ResetThumbnail();
        return true;
    }
}
