/*
 * Builds one slot per item in SetupWidgets, keeps a status for each, and derives from them whether
 * the use button is enabled. Initialize has to come first, because the capacity decides how many
 * slots are made. A tap is only reported; nothing changes until the owner answers with
 * SetAndPlayItemStatus. The two footer buttons belong to the popup frame and are wrapped when the
 * content has loaded, and ResetFrameButtons has to release them before others can be set.
 */
using com.hud.component;
using kx.frontend.gui;
using static kx.gameplay.language.MessageDefine;
using Engine = Zarvo.Engine;

namespace com.ingame.hud.popup;

/// <summary>Shows the items that the player has brought and reports taps. Its owner sets the status of each slot.</summary>
public class ItemSelector : HudContent
{
    readonly List<Slot> slots_ = [];
    Button? positive_button_, negative_button_;
    /// <summary>
    /// The state last given to the use button. OnClickUse checks it, so a click that still arrives
    /// while the button is disabled is not reported.
    /// </summary>
    bool positive_button_enabled_;
    HeldCaption? caption_;

    public enum ItemStatus { Available, Selected, OutOfService }

    public event Action? ClickPositiveButtonEvent, ClickNegativeButtonEvent;
    /// <summary>The slot, and the status that it has.</summary>
    public event Action<int, ItemStatus>? ClickItemButtonEvent;

    public int capacity { get; private set; }

    /// <summary>Sets the number of slots, before the template has loaded.</summary>
    public bool Initialize(int capacity, Engine.Camera? camera)
    {
        // Once the content is set up the slots exist, and a new capacity would no longer match
        // them. Zero is accepted and gives no slots.
        if (capacity < 0 || IsSetUp || camera == null) return false;
        this.capacity = capacity;
        return true;
    }

    public bool SetAndPlayItemStatus(int item_index, ItemStatus status)
    {
        // An index that is negative or past the last slot finds no slot and gives false.
        if (slots_.ElementAtOrDefault(item_index) is not { } slot) return false;
        slot.button.PlayAnimation(status switch { ItemStatus.Available => "PointerUp", ItemStatus.Selected => "Pressed", _ => "Disabled" });
        if (!Enum.IsDefined(status))
        {
            kx.Log.Error(dna.LogChannel.kCOM, "not supported status");
            return false;
        }
        slot.status = status;
        slot.mark.SetActive(status == ItemStatus.Selected);
        // Connect reads the status, so it has to follow the assignment above.
        slot.Connect();
        // Worked out anew from all slots: with slots 0 and 1 selected, releasing 0 keeps the
        // button enabled, and releasing 1 as well disables it. Before the frame buttons are set,
        // this call has no effect.
        SetAndPlayEnabledPositiveButton(slots_.Exists(other => other.status == ItemStatus.Selected));
        return true;
    }

    public bool GetSelectedIndex(out List<int> indices)
    {
        // The indices are in slot order, not in the order of tapping: selecting slot 2 and then
        // slot 0 gives 0, 2. An empty list is a normal result; the return value tells only whether
        // the content is set up.
        indices = [.. Enumerable.Range(0, slots_.Count).Where(index => slots_[index].status == ItemStatus.Selected)];
        return IsSetUp;
    }

    public bool TryGetSelected(int item_index, out bool selected)
    {
        var slot = slots_.ElementAtOrDefault(item_index);
        // Without a slot this comparison is false, so the return value is what tells "not
        // selected" from "no such slot".
        selected = slot?.status == ItemStatus.Selected;
        return slot != null;
    }

    /// <summary>Tells what the item in a slot does while the slot is held.</summary>
    public void ExplainItem(int item_index, int item_id)
    {
        // Shows nothing, and logs nothing, unless the slot, its picture and the table row of the
        // item are all found.
        if (slots_.ElementAtOrDefault(item_index)?.button.image?.image is { } picture &&
            database.table.MItemData.GetMItemData().GetDNAInfo(new(item_id)) is { } row)
            caption_?.Explain(picture.Node, TypeDefine.e_Item, row.nameTextId, row.descriptionMlId);
    }

    /// <summary>
    /// Also false for a slot that exists without a thumbnail, which SetupWidgets accepts.
    /// </summary>
    public bool GetItemSlotRectTransform(int item_index, [NotNullWhen(true)] out Engine.TextureImage? thumbnail) =>
        (thumbnail = slots_.ElementAtOrDefault(item_index)?.thumbnail) != null;

    /// <summary>Borrows the buttons of the frame; the owner gives them back with <see cref="ResetFrameButtons"/> after each closing.</summary>
    public bool SetFrameButtons(Engine.Button? positive, Engine.Button? negative)
    {
        // A positive button that is set marks the frame as borrowed, so a second call is refused
        // until ResetFrameButtons. Wrap returns a wrapper even for a null widget, so the mark
        // holds in that case too.
        if (!IsSetUp || positive_button_ != null) return false;
        positive_button_ = Wrap(positive, TypeIngame.e_InGameItemBtnUse, OnClickUse);
        negative_button_ = Wrap(negative, TypeIngame.e_InGameItemBtnCancel, OnClickCancel);
        return true;
    }

    public bool ResetFrameButtons()
    {
        // The owner and TermContent may both call this; the second call finds nothing borrowed and
        // does nothing.
        if (positive_button_ == null) return false;
        // The next popup gets the same frame, and expects its buttons to work.
        SetAndPlayEnabledPositiveButton(true);
        positive_button_.Shutdown();
        negative_button_?.Shutdown();
        positive_button_ = negative_button_ = null;
        return true;
    }

    public bool SetAndPlayEnabledPositiveButton(bool enabled)
    {
        if (positive_button_ == null) return false;
        positive_button_enabled_ = enabled;
        positive_button_.PlayAnimation(enabled ? "PointerUp" : "Disabled");
        return positive_button_.SetInteractable(enabled);
    }

    public override bool AttachEvent()
    {
        positive_button_?.AttachEvent();
        negative_button_?.AttachEvent();
        // Connect is used instead of attaching each button directly, so that a slot out of service
        // stays without clicks.
        slots_.ForEach(slot => slot.Connect());
        return IsSetUp;
    }

    public override bool DetachEvent()
    {
        positive_button_?.DetachEvent();
        negative_button_?.DetachEvent();
        slots_.ForEach(slot => slot.button.DetachEvent());
        return IsSetUp;
    }

    public override void NotifyCompletedLoadContent()
    {
        if (_popup is not { Frame: { } frame } popup) return;
        popup.Header?.SetTitle(TypeIngame.e_InGameItemTitle);
        frame.SetEnablePositiveButton(true);
        frame.SetEnableNegativeButton(true);
        SetFrameButtons(frame.PositiveButton, frame.NegativeButton);
        // Starts disabled to match the slots, which SetupWidgets sets to Available. The first
        // selection enables it.
        SetAndPlayEnabledPositiveButton(false);
    }

    protected override string GetContentResourcePath() => "ui/popup/content/tessarunvald/content_ingame_item";

    /// <summary>The back key counts as the cancel button, so that the owner hears of it.</summary>
    protected override bool HandleBackKeyForPopup(out bool handled)
    {
        OnClickCancel();
        return handled = true;
    }

    protected override void SetupWidgets(com.hud.Canvas canvas)
    {
        caption_ = canvas.GetEngineComponent<HeldCaption>("held_caption");
        foreach (var index in Enumerable.Range(0, capacity))
        {
            // The nodes count from one with two digits: index 0 is content_01/btn and index 9 is
            // content_10/btn.
            var path = $"content_{index + 1:00}/btn";
            // Each pass of the loop has its own index, so the handler reports the slot for which
            // it was made.
            var button = canvas.SetupImageButton(path, null, () => OnClickItem(index));
            // The first slot without a button or a mark ends the building, so there can be fewer
            // slots than the capacity.
            if (button == null || canvas.SetupImage(path + "/focus_ef") is not { } mark) return;
            slots_.Add(new(button, mark, canvas.GetEngineComponent<Engine.TextureImage>(path + "/thumb_img")));
            // The slot has to be in the list already, because this call looks it up there. It also
            // replaces the initial OutOfService and thereby connects the click.
            SetAndPlayItemStatus(index, ItemStatus.Available);
        }
    }

    protected override void TermContent()
    {
        ResetFrameButtons();
        slots_.Clear();
        base.TermContent();
    }

    static Button Wrap(Engine.Button? widget, TypeIngame label, Action click)
    {
        var button = new Button();
        button.Initialize(widget, click);
        button.SetText(label);
        return button;
    }

    void OnClickItem(int index)
    {
        // When the caption takes the click, the end of a hold is not reported as a tap as well.
        // Without a caption the comparison with true still lets taps through.
        if (caption_?.TakesClick != true) ClickItemButtonEvent?.Invoke(index, slots_[index].status);
    }

    void OnClickUse()
    {
        if (positive_button_enabled_) Press(positive_button_, ClickPositiveButtonEvent);
        else kernel.SceneManager.ResetButtonControl();
    }

    void OnClickCancel() => Press(negative_button_, ClickNegativeButtonEvent);

    /// <summary>
    /// The report goes out even when there is no button to animate, so the back key can cancel
    /// before the frame buttons are set.
    /// </summary>
    static void Press(Button? button, Action? report)
    {
        button?.PlayAnimation("PointerUp");
        report?.Invoke();
    }

    sealed record Slot(ImageButton button, Image mark, Engine.TextureImage? thumbnail)
    {
        public ItemStatus status = ItemStatus.OutOfService;

        public void Connect()
        {
            if (status == ItemStatus.OutOfService) button.DetachEvent();
            else button.AttachEvent();
        }
    }
}
