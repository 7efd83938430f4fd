using com.outgame.single.stageselect;
using static kx.gameplay.language.MessageDefine;

namespace com.popup.item;

/// <summary>Lets the player choose items before a play or a retry, and tells its owner what was chosen.</summary>
public class ItemSelection : ReusedPopup<PopupItemSelect>
{
    /// <summary>Null until the player has confirmed a choice, which may be empty.</summary>
    List<int>? _selectedItemIds;
    bool _withAutoClose;

    /// <summary>Raised when gems were spent.</summary>
    public Action? UpdatedUserStatusEvent { get; set; }
    /// <summary>Raised while the popup is still open.</summary>
    public Action<List<int>>? CompletedSelectedItemEvent { get; set; }
    // Each closing raises one of these two.
    public Action<List<int>>? CompletedClosedWithSelectingItemEvent { get; set; }
    public Action? CompletedClosedWithCancelingEvent { get; set; }

    /// <param name="withAutoClose">Whether a confirmed choice closes the popup; otherwise the owner does.</param>
    /// <param name="hasGimmicks">Whether something on the course moves the ball; otherwise the guide to such things is not offered.</param>
    public bool RequestOpen(bool withAutoClose, bool hasGimmicks)
    {
        _withAutoClose = withAutoClose;
        LoadedContent?.OfferGimmickGuide(hasGimmicks);
        return Open(TypeSingle.e_ItemSelectTitle, OnClosed);
    }

    /// <summary>Takes one of each off the counts, until the popup closes.</summary>
    public bool SetUsedItemIds(int[]? itemIds) => LoadedContent?.SetFilterItemIds(itemIds) ?? false;
    public bool ResetUsedItemIds() => LoadedContent?.ResetFilterItemIds() ?? false;

    protected override void AttachEvents(PopupItemSelect content)
    {
        content.OnRequestUpdateHeaderInfo = () => UpdatedUserStatusEvent?.Invoke();
        content.OnCompletedSelectItem = OnSelected;
    }

    protected override void Term()
    {
        UpdatedUserStatusEvent = null;
        CompletedSelectedItemEvent = null;
        CompletedClosedWithSelectingItemEvent = null;
        CompletedClosedWithCancelingEvent = null;
        base.Term();
    }

    void OnSelected(List<int> itemIds)
    {
        CompletedSelectedItemEvent?.Invoke(itemIds);
        _selectedItemIds = itemIds;
        if (_withAutoClose) kernel.Popup.RequestPlayOut();
    }

    void OnClosed()
    {
        if (_selectedItemIds != null) CompletedClosedWithSelectingItemEvent?.Invoke(_selectedItemIds);
        else CompletedClosedWithCancelingEvent?.Invoke();
        ResetUsedItemIds();
        _selectedItemIds = null;
    }
}
