/*
 * Drives one cut-in from loading to release. LoadRequest names the prefab and preloads the jingle;
 * AfterLoad hooks up the exit reports, hides the canvas and runs the action stored by
 * InAfterCompletedLoad or PlayAfterCompletedLoad. In shows the canvas and plays "ui_in", Out plays
 * "ui_out", and leaving that state leads through OnLeftOut to CompletedOut, which ends in Term.
 * _is_visible spans the time from In to Out and also tells whether the back key handler is
 * registered.
 */
using kx.frontend.asm;
using Zarvo.Engine;
using Priority = rna.OutGame.Priority;

namespace com.gui;

/// <summary>A canvas over the whole screen that plays in, with a jingle if it has one, and releases itself when it has played out.</summary>
public abstract class CutInBase : CanvasBase, backkey.IHandler
{
    public const string TriggerNameIn = "ui_in", TriggerNameOut = "ui_out";

    protected Action? _on_completed_load, _on_completed_in, _on_completed_out;
    protected ASM? _asm;
    protected bool _is_visible;

    string? _jingleName;
    bool _has_played_out, _is_terminated;

    /// <summary>Plays in as soon as it has loaded. Call it before that.</summary>
    public virtual void InAfterCompletedLoad(Action? on_completed_out) => _on_completed_load = () => In(on_completed_out, null);

    /// <summary>Plays in as soon as it has loaded, and then out by itself. Call it before it has loaded.</summary>
    public virtual void PlayAfterCompletedLoad(Action? on_completed_out) => _on_completed_load = () => In(on_completed_out, Out);

    public virtual void In(Action? on_completed_out, Action? on_completed_in = null)
    {
        // Without an animator, or while still shown, the call is dropped whole: neither action is
        // stored or run.
        if (_is_visible || canvas_base_animator_ == null) return;
        _is_visible = true;
        // Cleared so that the next exit from "ui_out" counts again, which matters when an override
        // of CompletedOut keeps the canvas for another run.
        _has_played_out = false;
        _on_completed_out = on_completed_out;
        _on_completed_in = on_completed_in;
        kernel.SceneManager.AddBackkeyHandler(this);
        SetActive(true);
        Play(TriggerNameIn);
        PlayStart();
    }

    public virtual void Out()
    {
        if (!_is_visible || canvas_base_animator_ == null) return;
        // Comes before the trigger, so the back key is released while the canvas is still playing
        // out, and a second Out stops at the check above.
        LeaveBackKey();
        Play(TriggerNameOut);
    }

    public void SetCamera(Camera? camera) => SetRenderModeScreenSpaceCamera(camera, Priority.CutInBackground, 10, "Default");

    public virtual int GetBackKeyHandlerPriority() => GetBackKeyPriorityForCutIn();
    public virtual bool HandleBackKey(out bool handled) => HandleBackKeyForCutIn(out handled);

    protected abstract string GetPrefabName();
    protected virtual string? GetJingleName() => null;
    protected virtual bool CutInBaseAfterLoad() => true;
    protected virtual void CutInBaseTerm() { }
    protected virtual int GetBackKeyPriorityForCutIn() => 300;

    protected virtual bool HandleBackKeyForCutIn(out bool handled)
    {
        Out();
        // The assignment yields true for both results, so the key counts as handled even when Out
        // had nothing to do.
        return handled = true;
    }

    protected virtual void PlayStart()
    {
        if (_jingleName != null) kernel.Global.soundmanager?.Jingle.Play(_jingleName);
    }

    protected virtual void CompletedOut()
    {
        // Must run before Term, which sets _on_completed_out to null and would lose the action.
        RunOnce(ref _on_completed_out);
        SetActive(false);
        Term();
    }

    protected void SetActive(bool active)
    {
        if (canvas_base_canvas_?.GetRootRectTransform() is not { } root) return;
        foreach (var child in root.Children.ToArray()) child.Active = active;
        canvas_base_canvas_.SetVisible(active);
    }

    protected override bool LoadRequest()
    {
        canvas_base_prefab_path_ = GetPrefabName();
        // A name already set means the jingle was requested before, so a repeated load does not
        // preload it twice against the single Unload in Term.
        if (_jingleName == null)
        {
            _jingleName = GetJingleName();
            if (_jingleName != null) kernel.Global.soundmanager?.Jingle.PreLoad(_jingleName);
        }
        return base.LoadRequest();
    }

    protected override bool AfterLoad()
    {
        if (canvas_base_canvas_ is not { } canvas) return false;
        if (canvas.TryGet(out _asm)) _asm.StateExitEvent += OnSequenceStateExit;
        else UiLog.Error($"ASM not attached. (in {canvas.Node.Name})");
        canvas.SetCanvasSortOrder((int)Priority.CutInBackground);
        canvas.AddStateExitEvent(TriggerNameIn, CompletedIn);
        canvas.AddStateExitEvent(TriggerNameOut, OnLeftOut);
        foreach (var particles in canvas.Node.All<ParticleSystem>()) particles.Order = (int)Priority.CutInParticle3D;
        // Hiding must precede the stored action: that action calls In, which shows the children
        // again, and the reverse order would leave a playing cut-in hidden.
        SetActive(false);
        RunOnce(ref _on_completed_load);
        return CutInBaseAfterLoad();
    }

    // Runs after playing out, and again when the owner shuts it down.
    protected override void Term()
    {
        if (_is_terminated) return;
        _is_terminated = true;
        if (_jingleName != null) kernel.Global.soundmanager?.Jingle.Unload(_jingleName);
        canvas_base_canvas_?.RemoveStateExitEvent(TriggerNameIn, CompletedIn);
        canvas_base_canvas_?.RemoveStateExitEvent(TriggerNameOut, OnLeftOut);
        _asm?.StateExitEvent -= OnSequenceStateExit;
        _asm = null;
        _on_completed_load = null;
        _on_completed_in = null;
        _on_completed_out = null;
        // Removes the handler only when the canvas is shut down while shown; after Out,
        // _is_visible is already false.
        LeaveBackKey();
        base.Term();
        CutInBaseTerm();
    }

    void Play(string trigger)
    {
        if (_asm?.animator != null) _asm.Play(trigger);
        else canvas_base_animator_?.Trigger(trigger);
    }

    void LeaveBackKey()
    {
        if (_is_visible) kernel.SceneManager.RemoveBackkeyHandler(this);
        _is_visible = false;
    }

    void OnSequenceStateExit(Animator animator, StateInfo state, int layer)
    {
        if (state.Is(TriggerNameOut)) OnLeftOut();
        else if (state.Is(TriggerNameIn)) CompletedIn();
    }

    /// <summary>
    /// Both reports of "ui_in" arrive here as well, and with no flag like _has_played_out a repeat
    /// rests on RunOnce and its ref argument.
    /// </summary>
    void CompletedIn() => RunOnce(ref _on_completed_in);

    // The canvas and the sequence both report the same exit.
    void OnLeftOut()
    {
        if (_has_played_out) return;
        _has_played_out = true;
        CompletedOut();
    }
}
