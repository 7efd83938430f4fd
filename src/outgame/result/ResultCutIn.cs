using com.gui;
using kx.frontend.gui;
using kx.resource;
using Zarvo.Engine;

namespace com.outgame.result;

/// <summary>A cut-in for which a sequence of results waits. One that cannot be shown is logged and skipped, and still reports its end.</summary>
public abstract class ResultCutIn : CutInBase
{
    const float MostLoadingSeconds = 20;

    Action? _on_skipped;
    float _loading_seconds;
    bool _has_failed;

    /// <summary>Whether something that it loads besides its template has failed.</summary>
    protected virtual bool HasFailedPart => false;

    protected override ResourceErrorAction ErrorAction => ResourceErrorAction.Nothing;

    public override void InAfterCompletedLoad(Action? on_completed_out)
    {
        _on_skipped = on_completed_out;
        base.InAfterCompletedLoad(on_completed_out);
    }
    public override void PlayAfterCompletedLoad(Action? on_completed_out)
    {
        _on_skipped = on_completed_out;
        base.PlayAfterCompletedLoad(on_completed_out);
    }

    /// <summary>Tells whoever waits that nothing was shown.</summary>
    protected virtual void ReportSkipped() => _on_skipped?.Invoke();

    protected override bool WaitLoading()
    {
        if (canvas_base_prefab_ is { load_finish: true } template && (template.load_failed || !CanReportStates(template.GetInstance())))
        {
            _has_failed = true;
            return true;
        }
        if (base.WaitLoading()) return true;
        _loading_seconds += kFPS;
        _has_failed = HasFailedPart || _loading_seconds > MostLoadingSeconds;
        return _has_failed;
    }

    // Always true, since a second call would build the parts twice.
    protected override bool AfterLoad()
    {
        if (!_has_failed && base.AfterLoad()) return true;
        UiLog.Error($"The cut-in \"{GetPrefabName()}\" cannot be shown and is skipped");
        ReportSkipped();
        Term();
        return true;
    }

    static bool CanReportStates(Node root) => root.TryGet<Animator>(out _) && root.TryGet<StateMachineBase>(out _);
}
