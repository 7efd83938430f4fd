using kx.resource;
using Zarvo.Engine;

namespace com.capture;

/// <summary>
/// Makes an animated GIF of the frames of a play, with an overlay. One request at a time, one step in each late update; every request
/// is answered once.
/// </summary>
public sealed class Factory : Component
{
    bool _requested, _completedRender;
    RenderTarget[] _sourceRenderTextures = [];
    Node? _renderFramework;
    Camera? _camera;
    HUD? _hud;
    ProcessFunc? _process;

    /// <summary>One step of the work, which also chooses the next one. False means failure.</summary>
    new delegate bool ProcessFunc();

    /// <summary>Called with success and the bytes of the GIF. Set it right after the request.</summary>
    public Action<bool, byte[]?>? CompletedCreateGifAnimationCallback { get; set; }

    /// <summary>False while another request runs. The frames, all of one size, still belong to the caller and must live until the answer.</summary>
    public bool RequestCreateGifAnimation(string? hudPrefabFilename, RenderTarget[]? sourceRenderTextures)
    {
        if (sourceRenderTextures is not { Length: > 0 } || _requested) return false;
        _hud = new();
        if (!_hud.InitializeComponent()) return false;
        _hud.RequestHUD(hudPrefabFilename);
        _sourceRenderTextures = sourceRenderTextures;
        _requested = true;
        _completedRender = false;
        _process = CreateFrameworkPhase;
        return true;
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.LateUpdate, ProcessPhase);

    protected override void Finish()
    {
        CompletedCreateGifAnimationCallback = null;
        ShutdownFactory();
    }

    bool ProcessPhase(float time_step, out bool completed)
    {
        if (_process?.Invoke() == false) Deliver(false, null);
        return completed = true;
    }

    bool CreateFrameworkPhase()
    {
        _renderFramework = World.Add(new Node("capture-factory") { Layer = gpu.Layers.offscreen });
        _camera = _renderFramework.Add(new Camera { LayerMask = 1 << gpu.Layers.offscreen, Enabled = false });
        _renderFramework.Add<RenderFramework>();
        _process = WaitInitializedHUDPhase;
        return true;
    }

    bool WaitInitializedHUDPhase()
    {
        _hud!.Process(kFPS);
        if (_hud.IsFailed()) return false;
        if (!_hud.CheckInitialized()) return true;
        _hud.SetCamera(_camera);
        _process = RequestRenderPhase;
        return true;
    }

    bool RequestRenderPhase()
    {
        if (!_renderFramework.Exists() || !_renderFramework.TryGet<RenderFramework>(out var framework)) return false;
        framework.CompletedRenderCallback = () => _completedRender = true;
        framework.RequestCapture(_sourceRenderTextures);
        _camera!.Enabled = true;
        _process = WaitRenderPhase;
        return true;
    }

    bool WaitRenderPhase()
    {
        if (!_completedRender) return _renderFramework.Exists();
        DisposeOverlay();
        _process = CreateGifPhase;
        return true;
    }

    bool CreateGifPhase()
    {
        var frames = _sourceRenderTextures;
        _process = null;
        return new gpu.GifEncoder().RenderTextureToGif(frames, (success, bytes) =>
        {
            if (frames == _sourceRenderTextures) Deliver(success, bytes);
        });
    }

    /// <summary>Resets the factory before it answers, because the requester may make another request at once.</summary>
    void Deliver(bool success, byte[]? gifBinary)
    {
        ShutdownFactory();
        CompletedCreateGifAnimationCallback?.Invoke(success, gifBinary);
    }

    void ShutdownFactory()
    {
        DisposeOverlay();
        _sourceRenderTextures = [];
        _requested = false;
        _completedRender = false;
        _process = null;
    }

    void DisposeOverlay()
    {
        _hud?.Shutdown();
        Api.BehaviourDestroy(_renderFramework);
        _hud = null;
        _renderFramework = null;
        _camera = null;
    }
}
