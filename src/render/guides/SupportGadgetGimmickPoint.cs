/*
 * Draws the arrows over the tutorial's targets. AddPoint only queues a request, and ProcessPhase
 * drains the queue in the realtime update: it asks the locale child whether the target may be
 * pointed at, then creates the model and its arrow. The start of aiming plays the arrows in and
 * the start of the simulation plays them out. Both walk the same dictionary, which is keyed by
 * tile index.
 */
using kx.core.math;
using Zarvo.Engine;

namespace com.tessarunvald.renderer.game;

/// <summary>The arrows that mark the targets in the tutorial's free play. They come in with the aim and go out with the shot.</summary>
public sealed class SupportGadgetGimmickPoint : AssetRender<SupportGadgetGimmickPoint.ResourceType>
{
    public enum COMType { Locale, Max }
    public enum ResourceType { Model, Animation, Max }

    /// <summary>
    /// Requests can arrive as soon as the locale child exists, before the model and material are
    /// loaded, so they wait here.
    /// </summary>
    readonly Queue<(int tilePointIndex, Vector3 position)> _phases = [];
    readonly Dictionary<int, ArrowPoint> _arrows = [];
    SupportGadgetGimmickPointLocale? _locale;
    Zarvo.Engine.Material? _material;

    /// <summary>Queues a target; it gets its arrow in the next update.</summary>
    public bool AddPoint(int tilePointIndex, Vector3 position)
    {
        if (_locale != null) _phases.Enqueue((tilePointIndex, position));
        return _locale != null;
    }

    public bool PlayInAll()
    {
        // The locale is asked again each time, because a target can stop being valid after its
        // arrow was made; that arrow is passed over. With the default radius of 2, a target at
        // height 1 gets its arrow at height 3.
        foreach (var (tile, arrow) in _arrows)
            if (_locale!.GetValidLocale(tile, out var locale) && locale != null && arrow.SetPosition(locale.position + Vector3.up * locale.radius))
                arrow.PlayIn();
        return true;
    }

    public bool PlayOutAll()
    {
        // No validity check here, so an arrow still goes out when its target became invalid after
        // it came in.
        foreach (var arrow in _arrows.Values) arrow.PlayOut();
        return true;
    }

    public bool NotifyAddTarget(int tilePointIndex, Vector3 worldPosition) => AddPoint(tilePointIndex, worldPosition);
    public bool NotifyStartAiming() => IsInitialized() && PlayInAll();
    public bool NotifyStartSimulate() => IsInitialized() && PlayOutAll();

    protected override bool IsDecoration() => true;
    protected override int GetCapacityChild() => (int)COMType.Max;
    protected override bool AddChildPhase() => (_locale = AddChild<SupportGadgetGimmickPointLocale>((int)COMType.Locale)) != null;

    protected override bool SetupPhase() =>
        AddLoadPhases() && AddInitializePhases(SetupMaterialPhase) && AddPhase(PhaseCategories.RealtimeUpdate, ProcessPhase);

    protected override bool RequestResources() =>
        Load<Node>(ResourceType.Model, "model/tessarunvald/gimmick_point")
        && Load<AnimatorController>(ResourceType.Animation, "motion/tessarunvald/gimmick_point/controller");

    protected override void Shutdown()
    {
        foreach (var arrow in _arrows.Values) arrow.Shutdown();
        _arrows.Clear();
        _phases.Clear();
        _locale = null;
        _material = null;
        base.Shutdown();
    }

    bool SetupMaterialPhase(double time_step, out bool completed)
    {
        // True with completed false means still waiting; only a material that is missing after
        // loading makes the phase fail.
        completed = !SharedMaterial.IsLoading;
        if (!completed) return true;
        _material = SharedMaterial.Get(render.Materials.GimmickNonLight);
        return _material != null;
    }

    /// <summary>A request that is refused is dropped, so that it never holds up the others.</summary>
    bool ProcessPhase(double time_step, out bool completed)
    {
        while (_phases.TryDequeue(out var request))
        {
            // The locale refuses an index it already knows, so a second request for a tile neither
            // creates a model nor replaces the arrow. It is asked first, so that a refused request
            // creates nothing.
            if (!_locale!.AddLocale(request.tilePointIndex, request.position, out var added) || !added
                || CreateModel(ResourceType.Model, root, GetResource<AnimatorController>(ResourceType.Animation)) is not { } model) continue;
            model.SetMaterial(_material!);
            (_arrows[request.tilePointIndex] = new()).InitializeModel(model);
        }
        return completed = true;
    }
}
