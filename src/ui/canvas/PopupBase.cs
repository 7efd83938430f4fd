/*
 * Opens and closes a canvas by playing "ui_in" and "ui_out" through an AnimationPlayer. AfterLoad
 * creates that player, lets the subclass set up its widgets, hides the canvas and announces that
 * loading is done. Open and Close switch _is_open at once, while the hooks, the stored actions and
 * the back key follow in CompleteOpen and CompleteClose when the player calls back.
 */
using com.outgame.gui;

namespace com.gui;

/// <summary>A popup that is a canvas of its own and is opened and closed by its screen, without the popup manager.</summary>
public abstract class PopupBase : CanvasBase, backkey.IHandler
{
    public const string OpenTriggerName = "ui_in", CloseTriggerName = "ui_out", CloseButtonSE = "sound/se/common/se_cancel";

    protected AnimationPlayer? _animation_player;
    protected bool _is_open;

    Action? _on_completed_open, _on_completed_close;
    /// <summary>
    /// Keeps adding and removing the handler paired, since SetHandlesBackKey can be called again
    /// with the same value, as in CanvasTerm after a finished close.
    /// </summary>
    bool _handles_back_key;

    /// <summary>Called once, when the popup can be opened.</summary>
    public Action? OnCompletedLoad { get; set; }
    public bool IsCompletedLoad { get; private set; }

    /// <summary>Opens the popup. Does nothing while it is open.</summary>
    public virtual void Open(Action? on_complete = null)
    {
        if (!HasPlayer() || _is_open) return;
        _is_open = true;
        _on_completed_open = on_complete;
        canvas_base_canvas_?.SetVisible(true);
        _animation_player.Play(OpenTriggerName, CompleteOpen);
    }

    /// <summary>Closes the popup. When it is not open, the action runs at once.</summary>
    public virtual void Close(Action? on_complete = null)
    {
        if (!HasPlayer()) return;
        if (!_is_open)
        {
            on_complete?.Invoke();
            return;
        }
        // Falls before the animation ends, so a second Close during "ui_out" takes the branch
        // above and runs its action without waiting.
        _is_open = false;
        _on_completed_close = on_complete;
        _animation_player.Play(CloseTriggerName, CompleteClose);
    }

    public virtual int GetBackKeyHandlerPriority() => GetBackKeyPriorityForPopup();
    public virtual bool HandleBackKey(out bool handled) => HandleBackKeyForPopup(out handled);

    protected abstract string GetPrefabName();
    protected abstract bool InitializeUI();
    protected virtual void OnCompleteOpen() { }
    protected virtual void OnCompleteClose() { }
    protected virtual bool PopupBaseAfterLoad() => true;
    protected virtual void PopupBaseTerm() { }
    protected virtual int GetBackKeyPriorityForPopup() => 400;

    protected virtual bool HandleBackKeyForPopup(out bool handled)
    {
        // While "ui_out" plays the handler is still registered: Close then finds _is_open false
        // and has no action to run, but the key is still reported as handled.
        Close();
        return handled = true;
    }

    protected override bool CanvasLoadRequest()
    {
        canvas_base_prefab_path_ = GetPrefabName();
        return true;
    }

    protected override bool AfterLoad()
    {
        if (canvas_base_canvas_ == null) return false;
        // A repeated call after a finished set-up skips it, so the player is not replaced and
        // OnCompletedLoad is not run again.
        if (IsCompletedLoad) return PopupBaseAfterLoad();
        canvas_base_canvas_.SetCanvasSortOrder((int)rna.OutGame.Priority.PopupBase);
        _animation_player = new();
        _animation_player.SetAnimator(canvas_base_animator_);
        if (!InitializeUI())
        {
            UiLog.Fatal($"ポップアップのUI初期化に失敗しました\n{canvas_base_prefab_path_}");
            // True is returned although the set-up failed, but IsCompletedLoad stays false and
            // OnCompletedLoad is not run.
            return true;
        }
        canvas_base_canvas_.SetVisible(false);
        IsCompletedLoad = true;
        OnCompletedLoad?.Invoke();
        OnCompletedLoad = null;
        return PopupBaseAfterLoad();
    }

    protected override void CanvasTerm()
    {
        SetHandlesBackKey(false);
        PopupBaseTerm();
        OnCompletedLoad = _on_completed_open = _on_completed_close = null;
    }

    void CompleteOpen()
    {
        OnCompleteOpen();
        ResetButtonControl();
        // Registered only now, so the back key does not reach this popup during its first "ui_in".
        SetHandlesBackKey(true);
        RunOnce(ref _on_completed_open);
    }

    // Opening it again also leaves "ui_out"; then it must stay visible.
    void CompleteClose()
    {
        OnCompleteClose();
        canvas_base_canvas_?.SetVisible(_is_open);
        ResetButtonControl();
        SetHandlesBackKey(false);
        RunOnce(ref _on_completed_close);
    }

    void SetHandlesBackKey(bool handles)
    {
        if (handles == _handles_back_key) return;
        _handles_back_key = handles;
        _ = handles ? kernel.SceneManager.AddBackkeyHandler(this) : kernel.SceneManager.RemoveBackkeyHandler(this);
    }

    [MemberNotNullWhen(true, nameof(_animation_player))]
    bool HasPlayer()
    {
        if (_animation_player == null) UiLog.Error("_animation_player is null.");
        return _animation_player != null;
    }
}
