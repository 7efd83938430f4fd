using com.gui;
using kx.frontend.asm;
using kx.resource;
using Zarvo.Engine;

namespace com.outgame.single.stageselect.cutin;

/// <summary>A short sequence that a cut-in places among its widgets and plays once.</summary>
public abstract class CutInSequence(string playState) : Component
{
    readonly resource.Resource<ASM> _resourceForASM = new();
    ASM? _asm;
    Action? _onCompletedPlayIn;

    protected string? PathForASM { get; set; }

    /// <summary>False before it has loaded, and without a place.</summary>
    public bool SetLocale(Node? locale)
    {
        if (_asm == null || locale == null) return false;
        _asm.root.SetParent(locale, keepWorld: false);
        return true;
    }

    public bool PlayIn(Action? onComplete)
    {
        _onCompletedPlayIn = onComplete;
        return Play(playState);
    }

    protected bool Play(string state) => _asm?.Play(state) ?? false;

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, RequestLoadingPhase) && AddPhase(PhaseCategories.Initialize, CreateSequencePhase);

    protected override void Term()
    {
        kernel.Global.asmmanager?.DestroyASM(_asm);
        _resourceForASM.Term();
        _asm = null;
        _onCompletedPlayIn = null;
    }

    bool RequestLoadingPhase(float time_step, out bool completed) =>
        completed = PathForASM != null && _resourceForASM.LoadRequest(PathForASM, ResourceErrorAction.Nothing) || UiLog.Fail("failed to load");

    bool CreateSequencePhase(float time_step, out bool completed)
    {
        completed = !_resourceForASM.IsLoading();
        if (!completed) return true;
        if (!kernel.ASM.GetManager(out var manager) || !manager.CreateASM(_resourceForASM, out _asm)) return UiLog.Fail("failed to create asm");
        _asm.OnEndAnimation += _ =>
        {
            var report = _onCompletedPlayIn;
            _onCompletedPlayIn = null;
            report?.Invoke();
        };
        return true;
    }
}

/// <summary>One of the two stars above the result of a stage.</summary>
public class StageClearStar() : CutInSequence(CutInBase.TriggerNameIn)
{
    public const string LitState = "ui_in_complete";

    /// <summary>Names its sequence, once and before its first update.</summary>
    public bool Initialize(string filepath)
    {
        if (PathForASM != null || filepath == "") return false;
        PathForASM = filepath;
        return true;
    }

    /// <summary>Shows a star that was earned before.</summary>
    public bool PlayWait() => Play(LitState);
}

/// <summary>The stamp that hits an earned reward.</summary>
public class AreaRewardStamp : CutInSequence
{
    public const string Path = "ui/popup/result/cutin_reward/reward_effect";

    public AreaRewardStamp() : base(ASM.kPlayStateName) => PathForASM = Path;
}
