/*
 * Loads an overlay prefab, creates an instance and puts it on the offscreen layer, which the
 * capture camera draws. The factory initializes the component, names the file with RequestHUD,
 * calls Process until the component is initialized, then calls SetCamera. Finish destroys the
 * instance and ends the resource.
 */
using kx.resource;
using Zarvo.Engine;
using resource;

namespace com.capture;

/// <summary>What is drawn over every frame of a capture, such as a logo. Without a file nothing is drawn.</summary>
public sealed class HUD : Component
{
    bool _requested;
    string _hudPrefabFilename = "";
    Resource<Node>? _hudPrefabResource;
    Node? _hudPrefab;

    public void RequestHUD(string? hudPrefabFilename)
    {
        _requested = true;
        _hudPrefabFilename = hudPrefabFilename ?? "";
    }

    /// <summary>
    /// Does nothing while there is no instance or when it has no Canvas, so call it after
    /// initialization.
    /// </summary>
    public void SetCamera(Camera? camera)
    {
        if (camera != null && _hudPrefab != null && _hudPrefab.TryGet<Canvas>(out var canvas))
        {
            canvas.Mode = CanvasMode.Camera;
            canvas.Camera = camera;
        }
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, LoadPhase) && AddPhase(PhaseCategories.Initialize, CreateHUDPrefabPhase);

    protected override void Finish()
    {
        Api.BehaviourDestroy(_hudPrefab);
        _hudPrefabResource?.Term();
        _hudPrefab = null;
        _hudPrefabResource = null;
        _hudPrefabFilename = "";
        _requested = false;
    }

    bool LoadPhase(float time_step, out bool completed)
    {
        if (_requested && _hudPrefabFilename != "" && _hudPrefabResource == null)
        {
            _hudPrefabResource = new();
            _hudPrefabResource.LoadRequest(_hudPrefabFilename, ResourceErrorAction.Title);
        }
        // Holds the phase until RequestHUD, which comes after initialization has begun. With an
        // empty name the resource stays null, null != true holds, and the phase completes at once.
        completed = _requested && _hudPrefabResource?.IsLoading() != true;
        return true;
    }

    bool CreateHUDPrefabPhase(float time_step, out bool completed)
    {
        completed = true;
        if (_hudPrefabResource == null) return true;
        _hudPrefab = _hudPrefabResource.CreateGenericInstance();
        kx.lowlevelrender.Layer.SetLayer(_hudPrefab, gpu.Layers.offscreen);
        return _hudPrefab != null;
    }
}
