/*
 * Loads the background prefab, finds its image and canvas, and switches the image on or off.
 * LoadRequest starts the load, WaitLoading takes over the instance and marks it Initialized, and
 * Process hands a waiting camera to the canvas. PlayIn and PlayOut are refused until Initialized
 * is set; before that, SetDefaultState decides whether the picture starts visible.
 */
using kx.frontend.gui;
using kx.resource;
using Zarvo.Engine;

namespace com.outgame.basic;

/// <summary>The picture behind every screen outside of play.</summary>
public class BG : Component
{
    public const string PrefabName = "ui/common/common_bg/common_bg";
    const float FarPlaneMargin = 0.1f;

    Instance<Node>? _prefab;
    RootCanvasBase? _canvas;
    Image? _bg_image;
    /// <summary>The camera to show the picture with, until the next update has applied it.</summary>
    Camera? _camera;
    State _state;
    bool _set_default_play_in;

    [Flags]
    public enum State { None = 0, Initialized = 1, In = 2 }

    public bool IsState(State state) => _state.HasFlag(state);
    public bool IsBGInitialized() => IsState(State.Initialized);

    /// <summary>Sets whether it appears as soon as it has loaded. False once it has.</summary>
    public bool SetDefaultState(bool is_play_in)
    {
        if (IsBGInitialized()) return false;
        _set_default_play_in = is_play_in;
        return true;
    }

    public bool SetCamera(Camera? camera)
    {
        if (camera == null) return false;
        _camera = camera;
        return true;
    }

    // False until it has loaded.
    public bool PlayIn() => Show(true);
    public bool PlayOut() => Show(false);

    protected override bool LoadRequest() => (_prefab = Api.LoadRequest<Node>(PrefabName, ResourceErrorAction.Title, null)) != null;

    protected override bool WaitLoading()
    {
        if (_prefab is not { load_finish: true, load_failed: false }) return false;
        var instance = _prefab.GetInstance();
        _bg_image = instance.All<Image>().FirstOrDefault();
        if (_bg_image == null) return false;
        if (!instance.TryGet(out _canvas)) _canvas = instance.Add<RootCanvasBase>();
        _canvas.SetCanvasSortOrder(-1);
        // Has to precede Show, which returns false until Initialized is set and would make this
        // method report that loading is unfinished.
        _state = State.Initialized;
        return Show(_set_default_play_in);
    }

    protected override void Process()
    {
        // The camera is kept until the canvas accepts it, so a refused call is repeated in the
        // next update. The distance lies just inside the far plane, 99.9 for a Far of 100, which
        // puts the picture behind nearer things without being clipped.
        if (_camera != null
            && _canvas!.SetRenderModeScreenSpaceCamera(_camera, (int)rna.OutGame.Priority.BG, _camera.Far - FarPlaneMargin, "Default"))
            _camera = null;
    }

    protected override void Term()
    {
        Api.DisposeInstance(_prefab);
        _state = State.None;
        _prefab = null;
        _canvas = null;
        _bg_image = null;
        _camera = null;
    }

    bool Show(bool isShown)
    {
        if (!IsBGInitialized()) return false;
        _bg_image!.Enabled = isShown;
        _state = isShown ? State.Initialized | State.In : State.Initialized;
        return true;
    }
}
