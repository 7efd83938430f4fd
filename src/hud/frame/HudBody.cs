using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud;

/// <summary>Loads and instantiates the templates of one version of the HUD; the widgets find their nodes in them.</summary>
public abstract class Body : HudCOM
{
    readonly resource.Set<Resources> _resources = new();
    readonly Node?[] _bodies = new Node?[(int)Bodies.Max];
    Animator? _animator;

    public enum Resources { Body, Gauge, IconFly, IconGrounder, IconShoot, LocaleLandscape, LocalePortrait, PieceBig, PieceSmall, Pull, Stamina, Max }
    public enum Bodies { Body, Gauge, IconFly, IconGrounder, IconShoot, LocaleLandscape, LocalePortrait, Pull, Max }

    public bool GetResource(Resources resource, [NotNullWhen(true)] out resource.Resource<Node>? instance) =>
        _resources.TryGet(resource, out instance);

    /// <summary>Finds the root of a template; false when this version of the HUD does not have it.</summary>
    public bool GetBody(Bodies body, [NotNullWhen(true)] out Node? node) => (node = _bodies[(int)body]) != null;

    /// <summary>The main animator, which has a layer for each widget.</summary>
    public bool GetAnimator([NotNullWhen(true)] out Animator? animator) => (animator = _animator) != null;

    public bool GetAnimator(Bodies body, [NotNullWhen(true)] out Animator? animator)
    {
        animator = null;
        return GetBody(body, out var node) && node.TryGet(out animator);
    }

    public void SetCanvasPlaneDistance(Bodies body, double distance)
    {
        if (GetBody(body, out var node) && node.TryGet<Canvas>(out var canvas)) canvas.Distance = (float)distance;
    }

    public double GetResolutionScale() => ScaleFactor.GetResolutionScale();

    protected abstract bool OnRequestResourceLoad();
    protected abstract bool OnRequestCreateBodyInstance();

    protected bool AddResource(Resources id, string name) => name != "" && Request<Resources, Node>(_resources, id, "ui/tessarunvald/hud/" + name);

    protected bool CreateBodyInstance(Resources resource_id, Camera camera, int layer, Bodies body_id)
    {
        if (!Instantiate(_resources, resource_id, out Node instance)) return false;
        ScaleFactor.Attach(instance, camera, layer);
        // In a replay the widgets only show what the player did. An item popup that the viewer opened would cost the next shot.
        if (gameplay_parameter.IsReplay() && instance.TryGet<Canvas>(out var canvas)) canvas.TakesTouches = false;
        _bodies[(int)body_id] = instance;
        return true;
    }

    protected override bool SetupPhase() =>
        AddLoad(_resources, OnRequestResourceLoad) && AddSetup(OnRequestCreateBodyInstance, () => Find<Animator>(_bodies[0], "", out _animator));

    protected override void Shutdown()
    {
        _animator = null;
        foreach (var body in _bodies) body?.Destroy();
        Array.Clear(_bodies);
        _resources.Term();
    }
}
