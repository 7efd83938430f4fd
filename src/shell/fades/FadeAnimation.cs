using kx.frontend.asm;
using kx.frontend.gui;
using kx.resource;
using Zarvo.Engine;
using static com.gui.UiLog;

namespace com.fade;

/// <summary>Something that covers the screen (out) and uncovers it (in). Both are false while it is moving.</summary>
public interface ITransition
{
    bool PlayIn(Action? on_finish);
    bool PlayOut(Action? on_finish);
}

/// <summary>A fade: a sequence with a canvas, whose state "ui_in" covers the screen and whose state "ui_out" uncovers it.</summary>
public abstract class FadeAnimation(string asm_path) : Component, ITransition
{
    const string kInAnimationTriggerName = "ui_in", kOutAnimationTriggerName = "ui_out";
    const string kProgressBarName = "gauge", kProgressTextName = "dl_percent_txt", kProgressTextSuffix = "%";
    /// <summary>The most that the progress bar moves in a frame, as a fraction of its length.</summary>
    const float kProgressBarDelta = 0.05f;

    protected RootCanvasBase? root_canvas_base_;

    readonly resource.Resource<ASM> resource_asm_ = new();
    Node? parent_;
    ASM? asm_;
    bool is_playing_;
    Action? on_finish_;
    float progress_;
    Slider? progress_bar_;
    Text? progress_text_;

    [Flags]
    public enum SupportProgress { None = 0, Text = 1, Bar = 2 }

    /// <summary>Its template cannot be used, so it never becomes ready.</summary>
    public bool HasFailed { get; private set; }

    public bool Init(Node? parent)
    {
        parent_ = parent;
        return Setup() || Fail("Failed to setup");
    }

    public bool PlayOut(Action? on_finish)
    {
        if (!Play(kInAnimationTriggerName, on_finish)) return false;
        // Among canvases of the same order, the one that got it last lies on top.
        root_canvas_base_!.SetCanvasSortOrder((int)gpu.HUDLayers.Loading);
        SetProgress(0, true);
        SetProgressActive(true);
        OnPlayOut();
        return true;
    }

    public bool PlayIn(Action? on_finish)
    {
        if (!Play(kOutAnimationTriggerName, on_finish)) return false;
        OnPlayIn();
        return true;
    }

    public bool IsSupportedProgressBar() => GetSupportProgress().HasFlag(SupportProgress.Bar);
    public bool IsSupportedProgressText() => GetSupportProgress().HasFlag(SupportProgress.Text);

    /// <param name="progress">From 0 to 1.</param>
    /// <param name="force_update">Shows it at once; otherwise the bar moves there.</param>
    public bool SetProgress(double progress, bool force_update)
    {
        progress_ = (float)Math.Clamp(progress, 0, 1);
        if (force_update) ShowProgress(progress_);
        return true;
    }

    public bool SetProgressActive(bool is_active)
    {
        progress_bar_?.Node.Active = is_active && IsSupportedProgressBar();
        progress_text_?.Node.Active = is_active && IsSupportedProgressText();
        return true;
    }

    protected virtual bool Setup() => true;
    protected virtual void OnPlayIn() { }
    protected virtual void OnPlayInFinish() { }
    protected virtual void OnPlayOut() { }
    protected virtual bool VirtualBeforeLoad() => true;
    protected virtual bool VirtualWaitLoading() => true;
    protected virtual bool VirtualAfterLoad() => true;
    protected virtual void VirtualTerm() { }
    protected virtual void VirtualProcess() { }
    protected virtual SupportProgress GetSupportProgress() => SupportProgress.None;

    protected override bool BeforeLoad() => VirtualBeforeLoad() && resource_asm_.LoadRequest(asm_path, ResourceErrorAction.Title);
    protected override bool LoadRequest() => !resource_asm_.IsLoading() && VirtualWaitLoading();

    protected override bool AfterLoad()
    {
        if (HasFailed) return false;
        HasFailed = !(SetupComponents() && VirtualAfterLoad());
        return !HasFailed || Fail($"Failed to setup components: {asm_path}");
    }

    protected override void Process()
    {
        if (progress_bar_ != null && progress_ - progress_bar_.Value is var way && MathF.Abs(way) >= 1e-4f)
            ShowProgress(progress_bar_.Value + Math.Clamp(way, -kProgressBarDelta, kProgressBarDelta));
        VirtualProcess();
    }

    protected override void Term()
    {
        VirtualTerm();
        if (asm_ != null) kernel.Global.asmmanager?.DestroyASM(asm_);
        resource_asm_.Term();
        asm_ = null;
        root_canvas_base_ = null;
        progress_bar_ = null;
        progress_text_ = null;
        on_finish_ = null;
    }

    bool SetupComponents()
    {
        if (kernel.Global.asmmanager is not { } sequences) return Fail("ASMManager not initialized");
        if (!sequences.CreateASM(resource_asm_, out asm_)) return Fail("Failed to add ASM");
        if (asm_.animator == null) return Fail("Animator not found");
        var root = asm_.root;
        if (!root.TryGet(out root_canvas_base_)) root_canvas_base_ = root.Add<RootCanvasBase>();
        root.Active = true;
        root.SetParent(parent_, keepWorld: false);
        if (!root_canvas_base_.AddStateExitEvent(kInAnimationTriggerName, Finished)
            || !root_canvas_base_.AddStateExitEvent(kOutAnimationTriggerName, OnFinishPlayIn)) return Fail("Failed to set callback method");
        if (!root.TryFindAny(kProgressBarName, out progress_bar_) && IsSupportedProgressBar()) return false;
        if (!root.TryFindAny(kProgressTextName, out progress_text_) && IsSupportedProgressText()) return false;
        SetProgressActive(false);
        root_canvas_base_.SetVisible(false);

        var filter = new RectNode("filter", 0, 0) { AnchorMin = Vec2.Zero, AnchorMax = Vec2.One }.With(new Image { Colour = Colour.Clear });
        filter.SetParent(root, keepWorld: false);
        filter.Index = 0;
        return true;
    }

    bool Play(string trigger, Action? on_finish)
    {
        if (asm_ == null || root_canvas_base_ == null) return Fail("Do not initialized");
        if (is_playing_) return Fail("Invalid state");
        is_playing_ = true;
        on_finish_ = on_finish;
        root_canvas_base_.SetVisible(true);
        return asm_.Play(trigger);
    }

    void OnFinishPlayIn()
    {
        root_canvas_base_?.SetVisible(false);
        SetProgress(0, true);
        SetProgressActive(false);
        OnPlayInFinish();
        Finished();
    }

    void Finished()
    {
        var on_finish = on_finish_;
        is_playing_ = false;
        on_finish_ = null;
        on_finish?.Invoke();
    }

    void ShowProgress(float bar)
    {
        progress_bar_?.Value = bar;
        progress_text_?.Content = $"{(int)(progress_ * 100)}{kProgressTextSuffix}";
    }
}
