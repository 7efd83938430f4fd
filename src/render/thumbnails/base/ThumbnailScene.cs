using kx.frontend.asm;
using kx.resource;
using resource;
using Zarvo.Engine;

namespace com.thumbnail;

/// <summary>
/// Something to take a picture of. It loads a sequence, plays it once off screen, and then tells what to look at and where the
/// sequence left its camera. The sequence must last at least one step. A scene is used once.
/// </summary>
public abstract class RenderScene : Component
{
    public const int kInvalidResourceId = -1, kFallbackVersion = 1;

    int _lastResourceId = kInvalidResourceId, _sceneResourceId = kInvalidResourceId;
    Set<int>? _resourceSet;
    bool _isValidCameraTransform;
    asm.CameraPlayer? _cameraPlayer;
    asm.Player? _player;

    /// <summary>Differs after every update of the program, which may change how models, scenes and light look.</summary>
    public static int ContentVersion { get; set; } = kFallbackVersion;

    /// <summary>The name of the picture's file. Without a name the picture is not saved.</summary>
    public virtual bool GetCacheFilename(out string? filename)
    {
        filename = null;
        return true;
    }

    /// <summary>The version of what the scene shows. When it changes, the picture is taken again.</summary>
    public virtual bool GetVersion(out int version)
    {
        version = ContentVersion;
        return true;
    }

    /// <summary>Starts the sequence. When it returns false, it is called again in the next frame.</summary>
    public virtual bool Play()
    {
        if (!CheckInitialized() || !TryGetASMManager(out var manager) || !manager.PlayASM(_player) || !_cameraPlayer!.AttachPlayer(_player))
            return false;
        foreach (var sequence in _player!.asms)
        {
            sequence.root.Position = Vec3.Zero;
            sequence.root.Rotation = Quaternion.Identity;
        }
        _player.CompletedPlayEvent += OnCompletedPlay;
        return true;
    }

    public virtual bool GetTarget([NotNullWhen(true)] out Node? target) =>
        (target = CheckInitialized() && _player?.asms is [var first, ..] ? first.root : null) != null;

    public virtual bool GetCameraTransform(out Vec3 position, out Quaternion orientation)
    {
        var camera = CheckInitialized() ? _cameraPlayer : null;
        position = camera?.active_position ?? Vec3.Zero;
        orientation = camera?.active_orientation ?? Quaternion.Identity;
        return camera != null;
    }

    /// <summary>Whether the camera has reached its final pose, which is at the end of the sequence.</summary>
    public virtual bool IsValidCameraTransform(out bool isValid)
    {
        isValid = CheckInitialized() && _isValidCameraTransform;
        return CheckInitialized();
    }

    /// <summary>The player of the sequence, from <see cref="AfterLoadScenePhase"/> on. Bind the scene's own characters and models to it.</summary>
    protected asm.Player? player => _player;

    /// <summary>The path of the sequence.</summary>
    protected virtual string? GetSceneFilename() => null;

    // The steps of a subclass, in their order: prepare, request more assets, wait for them, and finish once the sequence exists.
    protected virtual bool InitializeScenePhase(float timeStep, out bool completed) => completed = true;
    protected virtual bool LoadSceneResourcePhase(float timeStep, out bool completed) => completed = true;
    protected virtual bool WaitSceneResourcePhase(float timeStep, out bool completed) => completed = true;
    protected virtual bool AfterLoadScenePhase(float timeStep, out bool completed) => completed = true;
    protected virtual void TermScene() { }

    /// <summary>Requests an asset under the next id.</summary>
    protected bool AddResource<T>(string filename, out int resourceId) where T : class
    {
        resourceId = kInvalidResourceId;
        if (_resourceSet == null) return false;
        if (_resourceSet.Add<T>(_lastResourceId + 1, filename, ResourceErrorAction.Title) == null) return Refuse("failed to add resource");
        resourceId = ++_lastResourceId;
        return true;
    }

    protected bool TryGetResource<T>(int resourceId, [NotNullWhen(true)] out Resource<T>? resource) where T : class
    {
        resource = null;
        if (_resourceSet?.TryGet(resourceId, out resource) == false) Refuse("failed to get resource");
        return resource != null;
    }

    protected static bool TryGetASMManager([NotNullWhen(true)] out asm.Manager? asmManager)
    {
        if (!kernel.ASM.GetManager(out asmManager)) kx.Log.Fatal(dna.LogChannel.kCOM, "not initialized asmmanager");
        return asmManager != null;
    }

    protected override bool SetupPhase()
    {
        Phase[] steps =
        [
            CreateResourceSetPhase, InitializeScenePhase, LoadTemplatePhase, LoadSceneResourcePhase, WaitResourcePhase, WaitSceneResourcePhase,
            CreateSequencePhase, AfterLoadScenePhase,
        ];
        return steps.All(step => AddPhase(PhaseCategories.Initialize, step)) && AddPhase(PhaseCategories.LateUpdate, FollowCameraPhase);
    }

    protected override void Term()
    {
        TermScene();
        _cameraPlayer?.Shutdown();
        if (_player != null && kernel.ASM.GetManager(out var manager))
        {
            foreach (var sequence in _player.asms) manager.DestroyASM(sequence);
            manager.DisposePlayASM(_player.id);
        }
        _resourceSet?.Term();
        _cameraPlayer = null;
        _player = null;
        _resourceSet = null;
        _isValidCameraTransform = false;
        _lastResourceId = _sceneResourceId = kInvalidResourceId;
    }

    bool CreateResourceSetPhase(float timeStep, out bool completed)
    {
        _resourceSet = new();
        _lastResourceId = 0;
        return completed = _resourceSet.Init();
    }

    bool LoadTemplatePhase(float timeStep, out bool completed) => completed = GetSceneFilename() is { Length: > 0 } name
        ? AddResource<ASM>(name, out _sceneResourceId) || Refuse("failed to load resource")
        : Refuse("invalid scene name");

    bool WaitResourcePhase(float timeStep, out bool completed)
    {
        _resourceSet!.Process();
        completed = !_resourceSet.IsLoading();
        return true;
    }

    bool CreateSequencePhase(float timeStep, out bool completed)
    {
        completed = (_cameraPlayer = new()).Initialize(null);
        if (!TryGetASMManager(out var manager)) return Refuse("failed to get asm");
        if (!TryGetResource<ASM>(_sceneResourceId, out var template)) return false;
        if (!manager.CreateASM(template, out var sequence)) return Refuse("failed to create resource");
        sequence.SetLayer(gpu.Layers.offscreen);
        return manager.CreatePlayASM([sequence], null, out _player) || Refuse("failed to create play asm");
    }

    bool FollowCameraPhase(float timeStep, out bool completed)
    {
        _player?.UpdateCOM();
        _player?.LateUpdate();
        return completed = _cameraPlayer!.LateUpdate(timeStep);
    }

    void OnCompletedPlay(asm.Player completed)
    {
        completed.CompletedPlayEvent -= OnCompletedPlay;
        // The last pose is set in the very step that reports the end.
        _cameraPlayer!.LateUpdate(0);
        _isValidCameraTransform = _cameraPlayer.DetachPlayer(completed);
    }

    protected static bool Refuse(string message)
    {
        kx.Log.Error(dna.LogChannel.kCOM, message);
        return false;
    }
}
