/*
 * Builds one node in the initialize phase that carries the camera, a drawing component and, where
 * a depth render texture is supported, a capture effect. The camera and the effects are handed out
 * only while this object is initialized. A low memory warning removes the capture, and only
 * another run of the phase brings it back.
 */
using com.tessarunvald.renderer.framework;
using kx.resource;
using Zarvo.Engine;

namespace com.tessarunvald.renderer;

/// <summary>The camera of a game, with the way its pictures reach the screen.</summary>
public sealed class Framework : COM
{
    Node? _root;
    Camera? _camera;
    bool _supportCapture;

    public bool GetCamera([NotNullWhen(true)] out Camera? camera) => (camera = IsInitialized() ? _camera : null) != null;

    /// <summary>False from a warning of low memory on.</summary>
    public bool IsSupportCapture() => _supportCapture;

    public bool GetEffect<T>([NotNullWhen(true)] out T? effect) where T : effect.Effect
    {
        effect = null;
        return IsInitialized() && _root.Exists() && _root.TryGet(out effect);
    }

    public override void NotifyLowMemoryWarning()
    {
        if (!_supportCapture) return;
        // Cleared before the capture is destroyed, so a second warning returns early and does not
        // touch it again.
        _supportCapture = false;
        if (_root.Exists() && _root.TryGet<effect.Capture>(out var capture)) Api.BehaviourDestroy(capture);
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, CreateRootPhase);

    protected override void Shutdown()
    {
        _supportCapture = false;
        DisposeGameObject(_root);
        _root = null;
        _camera = null;
    }

    bool CreateRootPhase(double time_step, out bool completed)
    {
        completed = CreateGameObjectWithGameLayer("renderer_framework", out _root);
        // Without a node there is nothing to carry the camera, so the phase fails.
        if (!completed) return false;
        _camera = _root!.Add(new Camera { LayerMask = 1 << gpu.Layers.game });
        if (Low.IsSupport())
        {
            _root.Add<Low>();
            _root.Add<effect.Capture>();
            _supportCapture = true;
        }
        else _root.Add<Standard>();
        return true;
    }
}
