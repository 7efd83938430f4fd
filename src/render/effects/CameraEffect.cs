using Zarvo.Engine;

namespace com.tessarunvald.renderer.effect;

/// <summary>An effect on what a camera draws. It sits on the same node as the camera and its <see cref="framework.Framework"/>.</summary>
public abstract class Effect : Behaviour
{
    framework.Framework? _framework;
    Camera? _camera;

    public bool GetFramework([NotNullWhen(true)] out framework.Framework? framework) => (framework = _framework) != null;
    public bool GetCamera([NotNullWhen(true)] out Camera? camera) => (camera = _camera) != null;

    /// <summary>Finds the framework and the camera, where they are still missing.</summary>
    public void ResetRenderer()
    {
        if (_framework == null) Node.TryGet(out _framework);
        if (_camera == null) Node.TryGet(out _camera);
    }

    protected abstract bool OnAwakeEffect();
    protected abstract bool OnEnableEffect();
    protected abstract void OnDestroyEffect();

    protected override void OnCreated()
    {
        ResetRenderer();
        OnAwakeEffect();
    }

    protected override void OnEnabled() => OnEnableEffect();
    protected override void OnDestroyed() => OnDestroyEffect();
}
