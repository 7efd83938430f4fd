using Zarvo.Engine;

namespace com.tessarunvald.renderer.framework;

/// <summary>Sits on a camera's node, decides where that camera draws to, and tells others before and after each picture.</summary>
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
    /// <summary>Stores a layer, without changing what the camera shows.</summary>
    public void SetRenderLayer(int layer) => _layer = layer;

    /// <summary>Lets the camera show only this layer.</summary>
    public bool SetCameraLayer(int layer)
    {
        if (_camera == null) return false;
        _layer = layer;
        _camera.LayerMask = 1 << layer;
        return true;
    }

    // Callbacks with lower priorities run first. Without a camera none is added.
    public void AddCallbackPreRender(RenderDelegate? callback) => AddCallbackPreRender(callback, DefaultRenderPriority);
    public void AddCallbackPreRender(RenderDelegate? callback, int priority) => Add(_preRenderCallbacks, callback, priority);
    public void AddCallbackPostRender(RenderDelegate? callback) => AddCallbackPostRender(callback, DefaultRenderPriority);
    public void AddCallbackPostRender(RenderDelegate? callback, int priority) => Add(_postRenderCallbacks, callback, priority);

    public void InvokePreRenders() => Invoke(_preRenderCallbacks);
    public void InvokePostRenders() => Invoke(_postRenderCallbacks);

    public bool CreateRenderTexture(int width, int height, int depth, PixelFormat format, [NotNullWhen(true)] out RenderTarget? texture) =>
        CreateRenderTexture(width, height, depth, format, false, out texture);

    /// <param name="omit_release">Keeps the texture when the framework is destroyed.</param>
    public bool CreateRenderTexture(
        int width, int height, int depth, PixelFormat format, bool omit_release, [NotNullWhen(true)] out RenderTarget? texture, int samples = 1)
    {
        texture = IsSupportRenderTexture(format) ? new(width, height, depth, format, samples) { Filter = TextureFilter.Sharp } : null;
        if (texture != null && !omit_release) _renderTextures.Add(texture);
        return texture != null;
    }

    /// <summary>Finds the first of these formats that the device supports.</summary>
    public static bool GetSupportedRenderTextureFormat(out PixelFormat format, params PixelFormat[] formats)
    {
        var found = Array.FindIndex(formats, IsSupportRenderTexture);
        format = found < 0 ? default : formats[found];
        return found >= 0;
    }

    /// <summary>
    /// The view of a game. It widens with the screen: a height of 1136 gives 31.3 degrees. There is no far end, and what is nearer than
    /// a third of a unit is cut off.
    /// </summary>
    public static bool CalcProjection(float width, float height, out Matrix projection)
    {
        projection = Matrix.Identity;
        float w = width / 4096, h = height / 4096;
        if (w == 0 || h == 0) return false;
        projection = new(
            2 / w, 0, 0, 0,
            0, 2 / h, 0, 0,
            0, 0, -101f / 99, -1,
            0, 0, -200f / 99, 0);
        return true;
    }

    /// <summary>The picture that the camera draws into. False when it is the screen.</summary>
    public abstract bool GetColorBuffer(out RenderTarget? colorBuffer);
    protected abstract bool OnEnableFramework();
    protected abstract void OnDestroyFramework();

    protected override void OnEnabled()
    {
        gpu.Layers.Init();
        TryGet(out _camera);
        if (_camera == null) kx.Log.Fatal(dna.LogChannel.kCOM, "not found camera");
        OnEnableFramework();
    }

    protected override void OnDisabled() => _camera = null;

    protected override void OnDestroyed()
    {
        OnDestroyFramework();
        foreach (var texture in _renderTextures) texture.Destroy();
        _renderTextures.Clear();
        _preRenderCallbacks.Clear();
        _postRenderCallbacks.Clear();
    }

    protected bool SetupDefaultCamera()
    {
        if (_camera == null) return false;
        _camera.Clear = CameraClear.Colour;
        _camera.Background = Colour.Clear;
        _camera.Depth = 0;
        _camera.IsParallel = false;
        _camera.Near = 1;
        _camera.Far = 100;
        _camera.FieldOfView = 30;
        return SetCameraLayer(gpu.Layers.game);
    }

    /// <summary>
    /// Sets the projection for a screen that is 1136 high, whatever the window is: the game's cameras expect a view of about 30 degrees.
    /// </summary>
    protected void SetProjection()
    {
        const float height = gpu.Application.kScreenHeight;
        if (_camera != null && CalcProjection(height * Screen.Width / Screen.Height, height, out var projection)) _camera.SetProjection(projection);
    }

    protected void ReleaseRenderTexture(RenderTarget? texture)
    {
        if (texture != null && _renderTextures.Remove(texture)) texture.Destroy();
    }

    void Add(List<RenderCallback> callbacks, RenderDelegate? callback, int priority)
    {
        if (!IsInitialized() || callback == null) return;
        var place = callbacks.FindIndex(other => other.priority > priority);
        callbacks.Insert(place < 0 ? callbacks.Count : place, new(priority, callback));
    }

    static void Invoke(List<RenderCallback> callbacks)
    {
        for (var i = 0; i < callbacks.Count; i++) callbacks[i].callback();
    }
}
