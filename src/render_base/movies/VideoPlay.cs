using Zarvo.Engine;

namespace kx.gameplay.movie;

/// <summary>
/// Plays a movie in front of a camera. Whatever ending its name has, the movie is the animated WebP of that stem, and its sound the
/// Ogg beside it. One that is missing or damaged reports an error and ends at once.
/// </summary>
public sealed class VideoPlay : Behaviour
{
    internal const string kPictureExtension = ".webp", kSoundExtension = ".ogg";

    const string kName = "Movie_";

    Canvas _canvas = null!;
    TextureImage _screen = null!;
    AudioSource _audioSource = null!;
    Movie? _movie;
    bool _tapSkip, _loop, _started, _enabled = true;
    double _time;
    // Counts the loads, so that the answer to an earlier one is dropped.
    int _loads;
    bool _reading;

    public enum PlayState { Stoped, Loading, Loaded, Playing, Paused }

    public PlayState State { get; private set; }

    public Action<string>? OnErrorReceived { get; set; }
    public Action? OnPrepareCompleted { get; set; }
    public new Action? OnStarted { get; set; }
    /// <summary>Called at the end of each pass, and when it is stopped.</summary>
    public Action? OnEnd { get; set; }

    /// <param name="camera">Shows it on its near plane. Without one it covers the whole screen, on black.</param>
    public static VideoPlay Create(Camera? camera)
    {
        var canvas = new Canvas { Order = (int)gpu.HUDLayers.Max, Enabled = false };
        var screen = new TextureImage { TakesTouches = false };
        var node = new RectNode(kName).With(canvas);
        if (camera == null)
        {
            node.Add(new Image { Colour = Colour.Black });
        }
        else
        {
            canvas.Mode = CanvasMode.Camera;
            canvas.Camera = camera;
            canvas.Distance = camera.Near * 1.01f;
        }
        node.WithChildren(new RectNode("screen").With(screen));
        if (camera != null) node.SetLayer(int.TrailingZeroCount(camera.LayerMask) % 32, all: true);
        return World.Add(node).Add(new VideoPlay { _canvas = canvas, _screen = screen, _audioSource = node.Add<AudioSource>() });
    }

    public void Preload(string filePath)
    {
        State = PlayState.Loading;
        Load(filePath);
    }

    public void PlayPrepared(bool loop, bool tapSkip)
    {
        if (State == PlayState.Loaded) Start(loop, tapSkip);
        else OnErrorReceived?.Invoke("not Prepared");
    }

    /// <param name="filePath">Absolute, or below the program's folder.</param>
    public void Play(string filePath, bool loop, bool tapSkip)
    {
        if (State is PlayState.Loading or PlayState.Loaded) OnErrorReceived?.Invoke("already Prepared");
        else if (State is PlayState.Playing or PlayState.Paused) OnErrorReceived?.Invoke("already playing");
        else
        {
            Start(loop, tapSkip);
            Load(filePath);
        }
    }

    public void Stop()
    {
        if (State == PlayState.Stoped) return;
        _audioSource.Stop();
        State = PlayState.Stoped;
        _canvas.Enabled = false;
        OnEnd?.Invoke();
    }

    public void Pause()
    {
        if (State == PlayState.Playing) State = PlayState.Paused;
        _audioSource.Pause();
    }

    public void Resume()
    {
        if (State == PlayState.Paused) State = PlayState.Playing;
    }

    /// <summary>A disabled player is hidden and silent, and its time stands still.</summary>
    public void SetEnabled(bool enabled)
    {
        _enabled = enabled;
        if (enabled) return;
        _canvas.Enabled = false;
        _audioSource.Pause();
    }

    public void Dispose()
    {
        OnErrorReceived = null;
        OnPrepareCompleted = null;
        OnStarted = null;
        OnEnd = null;
        Node.Destroy();
    }

    protected override void OnDestroyed()
    {
        State = PlayState.Stoped;
        Unload();
    }

    protected override void Update()
    {
        if (!_enabled || _reading) return;
        if (State == PlayState.Loading)
        {
            State = PlayState.Loaded;
            OnPrepareCompleted?.Invoke();
        }
        else if (State == PlayState.Playing && _tapSkip && Touches.All is [{ Phase: TouchPhase.Ended }, ..]) Stop();
        else if (State == PlayState.Playing) Advance();
    }

    void Start(bool loop, bool tapSkip)
    {
        _loop = loop;
        _tapSkip = tapSkip;
        _time = 0;
        _started = false;
        // A movie is as loud as the player wants music to be.
        _audioSource.Volume = kernel.Global.soundmanager?.BGM.GetMasterVolume() ?? 1;
        State = PlayState.Playing;
    }

    void Load(string filePath)
    {
        Unload();
        var load = _loads;
        var path = Path.Combine(Folders.Package, filePath);
        _reading = true;
        Files.Read(Path.ChangeExtension(path, kPictureExtension), pictures => Files.Read(Path.ChangeExtension(path, kSoundExtension), sound =>
        {
            if (load != _loads) return;
            _reading = false;
            _movie = pictures == null ? null : Movie.FromWebP(pictures);
            _audioSource.Clip = sound == null ? null : AudioClip.FromOgg(sound);
            _screen.Texture = _movie?.Texture;
        }));
    }

    void Unload()
    {
        _loads++;
        _movie?.Dispose();
        _movie = null;
        _screen.Texture = null;
    }

    void Advance()
    {
        if (_movie == null || !_movie.Show(_time))
        {
            OnErrorReceived?.Invoke("the movie is missing or damaged");
            Stop();
            return;
        }
        if (_time >= _movie.Length)
        {
            if (!_loop)
            {
                Stop();
                return;
            }
            _time = 0;
            OnEnd?.Invoke();
            return;
        }
        Vec2 size = new(_movie.Texture.Width, _movie.Texture.Height), room = ((RectNode)Node).Area.Size;
        _screen.Rect.Size = size * MathF.Min(room.X / size.X, room.Y / size.Y);
        _canvas.Enabled = true;
        if (_time == 0) _audioSource.Play();
        else _audioSource.Resume();
        _time += Time.Step;
        if (_started) return;
        _started = true;
        OnStarted?.Invoke();
    }
}
