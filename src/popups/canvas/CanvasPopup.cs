/*
 * Runs a popup on its own canvas, from loading the prefab to hiding it again. The public methods
 * mostly record what is wanted: contents go into a list and an animation request into a field, and
 * CanvasProcess carries them out once the content is valid and the animator is ready. Events in
 * the animations then report the end of each motion, which enables the close button after opening
 * and hides the canvas after closing. CanvasTerm drops the contents, the handlers and the bound
 * nodes.
 */
using Zarvo.Engine;

namespace com.popup;

/// <summary>A popup that its screen drives itself: one canvas with a close button, into which contents move when they have loaded.</summary>
public class Base : gui.CanvasBase
{
    public const string PrefabName = "ui/bundle/popup/popup_base";
    public const string AnimationEventStringFinishOpen = "FinishOpen", AnimationEventStringFinishClose = "FinishClose";
    public const string PopupRoot = "popup_root", PopupBase = "popup_base", PopupClose = "popup_close";

    public Action? on_click_close_, on_finish_open_, on_finish_close_;

    protected COMPopupRepeatComponent? repeat_;

    readonly List<ContentBase> content_list_ = [];
    RectNode? popup_root_, popup_base_;
    Vec2 root_offset_;
    /// <summary>
    /// Null when nothing is asked. A later request replaces one still waiting, so true followed by
    /// false before the next update plays only "ui_out".
    /// </summary>
    bool? set_anim_in_;
    bool is_open_;

    /// <summary>Whether the close button plays the popup out by itself.</summary>
    public bool auto_close { get; set; } = true;

    public bool AddContent(ContentBase? content)
    {
        if (content == null || content_list_.Contains(content)) return false;
        content_list_.Add(content);
        return true;
    }

    /// <summary>Adds a content and moves the popup by this offset, until a content is removed.</summary>
    public bool AddContent(ContentBase? content, float popup_offset_x, float popup_offset_y)
    {
        SetRootOffset(new(popup_offset_x, popup_offset_y));
        return AddContent(content);
    }

    /// <summary>The content stays its owner's.</summary>
    public bool RemoveContent(ContentBase? content)
    {
        SetRootOffset(Vec2.Zero);
        if (content?.instance == null || !content_list_.Remove(content)) return false;
        content.instance.SetParent(null, keepWorld: false);
        // Clearing the mark lets CanvasProcess move the content in again if it is added later.
        content.add_popup = false;
        return true;
    }

    /// <summary>Plays in or out in the next update.</summary>
    public void SetAnimation(bool in_anim) => set_anim_in_ = in_anim;

    protected override bool BeforeLoad()
    {
        canvas_base_prefab_path_ = PrefabName;
        return true;
    }

    protected override bool CanvasWaitLoading()
    {
        var canvas = canvas_base_canvas_!;
        canvas.SetCanvasSortOrder((int)rna.OutGame.Priority.PopupBase);
        repeat_ = canvas.Node.All<COMPopupRepeatComponent>().FirstOrDefault();
        popup_root_ = canvas.GetRectTransform(PopupRoot);
        popup_base_ = canvas.GetRectTransform(PopupBase);
        if (repeat_ == null || popup_root_ == null || popup_base_ == null || !canvas.AddButtonClickEvent(PopupClose, OnClickClose)) return false;
        // The offset may have been set before the nodes were bound, when it could only be stored,
        // so it is applied here.
        SetRootOffset(root_offset_);
        canvas.SetAnimationEventString(OnAnimationEvent);
        return true;
    }

    protected override void CanvasProcess()
    {
        foreach (var content in content_list_)
        {
            // A content that is still loading is passed over and looked at again in the next
            // update; the mark keeps one already moved from being parented twice.
            if (content.add_popup || !content.IsValid()) continue;
            content.instance!.SetParent(popup_base_, keepWorld: false);
            content.add_popup = true;
            canvas_base_canvas_!.RestoreComponentAll();
        }
        // The request stays pending until the animator is ready, and is cleared before the trigger
        // so that it plays once.
        if (set_anim_in_ is not { } isIn || canvas_base_animator_ is not { IsReady: true }) return;
        set_anim_in_ = null;
        // A finished close has hidden the canvas, so it must be shown before it can play in again.
        canvas_base_canvas_!.SetVisible(true);
        canvas_base_animator_.Trigger(isIn ? "ui_in" : "ui_out");
    }

    protected override void CanvasTerm()
    {
        content_list_.Clear();
        on_click_close_ = null;
        on_finish_open_ = null;
        on_finish_close_ = null;
        repeat_ = null;
        popup_root_ = null;
        popup_base_ = null;
    }

    void SetRootOffset(Vec2 offset)
    {
        root_offset_ = offset;
        popup_root_?.Anchored = offset;
    }

    void OnClickClose()
    {
        // Clicks are ignored until the first "FinishOpen" event has arrived.
        if (!is_open_) return;
        // The handler runs before auto_close is read, so it can still decide whether this click
        // closes the popup.
        on_click_close_?.Invoke();
        if (auto_close) SetAnimation(false);
    }

    void OnAnimationEvent(string text)
    {
        if (text == AnimationEventStringFinishOpen)
        {
            is_open_ = true;
            on_finish_open_?.Invoke();
        }
        else if (text == AnimationEventStringFinishClose)
        {
            canvas_base_canvas_?.SetVisible(false);
            on_finish_close_?.Invoke();
        }
    }
}
