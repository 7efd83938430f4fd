using com.tutorial;
using kx.resource;
using Zarvo.Engine;

namespace com;

/// <summary>Something that a tutorial shows on a canvas of its own, made from one template and inactive until it is first needed.</summary>
public abstract class GuideWidget(string path) : Component
{
    Instance<Node>? template_;
    int? hud_order_;

    /// <summary>Present from <see cref="FindParts"/> on.</summary>
    protected Node root { get; private set; } = null!;

    /// <summary>Sets the order of the canvas. The start waits for this call.</summary>
    public bool InitializeOrder(int order)
    {
        hud_order_ = order;
        return true;
    }

    protected abstract bool FindParts();

    /// <summary>Runs in each frame once the widget has started.</summary>
    protected virtual void Step() { }

    /// <summary>Finds a node of the template, or a behaviour on it; the empty path is the root.</summary>
    protected bool Find<T>(string part_path, out T part) where T : class
    {
        part = null!;
        if ((part_path == "" ? root : root.Find(part_path)) is not { } node) return TutorialLog.Fail($"not found {part_path} transform");
        return node.TryGet(out part!) || TutorialLog.Fail($"not found {typeof(T).Name} at \"{part_path}\" in {path}");
    }

    protected sealed override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, LoadPhase) && AddPhase(PhaseCategories.Initialize, InstancePhase)
        && AddPhase(PhaseCategories.RealtimeUpdate, StepPhase);

    protected override void Finish()
    {
        Api.DisposeInstance(template_);
        template_ = null;
        hud_order_ = null;
    }

    bool LoadPhase(float time_step, out bool completed)
    {
        template_ ??= Api.LoadRequest<Node>(path, ResourceErrorAction.Title, null);
        completed = template_ is { load_finish: true } && hud_order_ != null;
        return template_ is { load_failed: false };
    }

    bool InstancePhase(float time_step, out bool completed)
    {
        root = template_!.GetInstance();
        root.Active = false;
        completed = Find<Canvas>("", out var canvas) && FindParts();
        if (completed) canvas.Order = hud_order_;
        return completed;
    }

    bool StepPhase(float time_step, out bool completed)
    {
        Step();
        return completed = true;
    }
}
