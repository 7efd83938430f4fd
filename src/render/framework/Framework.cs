/*
 * Keeps a camera, two lists of callbacks sorted by priority, and the textures made on its behalf.
 * Enabling looks up the camera on the same node and then lets the subclass set itself up;
 * callbacks can be added only from then on, and run when InvokePreRenders or InvokePostRenders is
 * called. Disabling drops the camera but keeps the lists, and destruction clears them and destroys
 * the listed textures.
 */
using Zarvo.Engine;

namespace com.tessarunvald.renderer.framework;

/// <summary>On a camera's node: decides where that camera draws to, and tells others before and after each picture.</summary>
public abstract class Framework : Behaviour
{
    public static readonly int DefaultRenderPriority = 10;

    readonly List<RenderCallback> _preRenderCallbacks = [], _postRenderCallbacks = [];
    readonly List<RenderTarget> _renderTextures = [];
    int _layer;
    Camera? _camera;

    public delegate void RenderDelegate();

    readonly record struct RenderCallback(int priority, RenderDelegate callback);

    public static bool IsSupportRenderTexture(PixelFormat format) => Graphics.Supports(format);

    public bool IsInitialized() => _camera != null;

    public bool GetCamera([NotNullWhen(true)] out Camera? camera) => (camera = _camera) != null;
    public void SetCamera(Camera? camera) => _camera = camera;

    public int GetRenderLayer() => _layer;
    /// <summary>Without effect on the camera.</summary>
    public void SetRenderLayer(int layer) => _layer = layer;

    /// <summary>The camera shows this layer alone.</summary>
    public bool SetCameraLayer(int layer)
    {
        if (_camera == null) return false;
        _layer = layer;
        // One bit per layer: layer 3 gives the mask 8. The shift uses only the low five bits of
        // the number, so the layer must lie between 0 and 31.
        _camera.LayerMask = 1 << layer;
        return true;
    }

    // Lower priorities first. Ignored without a camera.
    public void AddCallbackPreRender(RenderDelegate? callback) => AddCallbackPreRender(callback, DefaultRenderPriority);
    public void AddCallbackPreRender(RenderDelegate? callback, int priority) => Add(_preRenderCallbacks, callback, priority);
    public void AddCallbackPostRender(RenderDelegate? callback) => AddCallbackPostRender(callback, DefaultRenderPriority);
    public void AddCallbackPostRender(RenderDelegate? callback, int priority) => Add(_postRenderCallbacks, callback, priority);

    public void InvokePreRenders() => Invoke(_preRenderCallbacks);
    public void InvokePostRenders() => Invoke(_postRenderCallbacks);

    public bool CreateRenderTexture(int width, int height, int depth, PixelFormat format, [NotNullWhen(true)] out RenderTarget? texture) =>
        CreateRenderTexture(width, height, depth, format, false, out texture);

    /// <param name="omit_release">It does not go with the framework.</param>
    public bool CreateRenderTexture(int width, int height, int depth, PixelFormat format, bool omit_release, [NotNullWhen(true)] out RenderTarget? texture)
    {
        texture = IsSupportRenderTexture(format) ? new(width, height, depth, format) { Filter = TextureFilter.Sharp } : null;
        // Listed textures are destroyed in OnDestroyed; with omit_release that duty falls to the
        // caller.
        if (texture != null && !omit_release) _renderTextures.Add(texture);
        return texture != null;
    }

    /// <summary>The first that the device has.</summary>
    public static bool GetSupportedRenderTextureFormat(out PixelFormat format, params PixelFormat[] formats)
    {
        var found = Array.FindIndex(formats, IsSupportRenderTexture);
        // When none is supported the format is merely the default value, so callers must check the
        // result before using it.
        format = found < 0 ? default : formats[found];
        return found >= 0;
    }

    /// <summary>The picture that this draws into, if it is not the screen.</summary>
    public abstract bool GetColorBuffer(out RenderTarget? colorBuffer);
    protected abstract bool OnEnableFramework();
    protected abstract void OnDestroyFramework();

    protected override void OnEnabled()
    {
        gpu.Layers.Init();
        TryGet(out _camera);
        // Logging does not end the start: OnEnableFramework runs all the same and must cope with a
        // missing camera.
        if (_camera == null) kx.Log.Fatal(dna.LogChannel.kCOM, "not found camera");
        OnEnableFramework();
    }

    /// <summary>
    /// Callbacks already added stay and still run if invoked, but new ones are ignored until a
    /// camera is set again.
    /// </summary>
    protected override void OnDisabled() => _camera = null;

    protected override void OnDestroyed()
    {
        // Comes first, while the subclass can still use the textures and callbacks.
        OnDestroyFramework();
        foreach (var texture in _renderTextures) texture.Destroy();
        _renderTextures.Clear();
        _preRenderCallbacks.Clear();
        _postRenderCallbacks.Clear();
    }

    void Add(List<RenderCallback> callbacks, RenderDelegate? callback, int priority)
    {
        if (!IsInitialized() || callback == null) return;
        // Inserting before the first higher priority keeps the list sorted, and equal ones in
        // order of arrival: 10 added to 5, 10, 20 lands at index 2.
        var place = callbacks.FindIndex(other => other.priority > priority);
        callbacks.Insert(place < 0 ? callbacks.Count : place, new(priority, callback));
    }

    static void Invoke(List<RenderCallback> callbacks)
    {
        // Count is read anew each round, so a callback may add to this list, where a foreach would
        // throw; one appended at the end still runs in the same pass.
        for (var i = 0; i < callbacks.Count; i++) callbacks[i].callback();
    }
}
