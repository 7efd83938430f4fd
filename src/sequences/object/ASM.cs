using kx.engineextensions;
using Zarvo.Engine;

namespace kx.frontend.asm;

/// <summary>
/// An animation sequence: the behaviour on the root of a template whose clip moves nodes and, at set times, plays the effects,
/// models and sounds of the lists below. The trigger "play" starts it and <see cref="OnEndAnimation"/> reports its end.
/// </summary>
public sealed partial class ASM : Behaviour
{
    public const int kASMLayer = 0;
    public const string kPlayStateName = "play", kStopStateName = "stop", kAnimatorFunctionNameEndASM = "EndASM";
    /// <summary>The state in which a sequence rests before its start and after a stop.</summary>
    public const string kRestStateName = "unknown";

    Animator? animator_;
    PlayedLayer? layer_;
    OrderedDictionary<SourceType, List<Source>>? sources_;
    float? play_time_length_;
    bool has_ended_;

    /// <summary>Raised once for each run: at the clip's "EndASM", or else when the animator leaves its state machine.</summary>
    public event Action<ASM>? OnEndAnimation;
    public event StateNotice? StateExitEvent;
    public event Action<ASM, string>? PlayEventEvent, StopEventEvent;
    public event Action<SourceType, Source, string?>? PlaySourceEvent;
    public event Action<SourceType, Source>? StopSourceEvent;
    // Sequences cannot be paused, so these two are never raised.
    public event Action<SourceType, Source>? ResumeSourceEvent { add { } remove { } }
    public event Action<SourceType, Source>? PauseSourceEvent { add { } remove { } }

    // What the template's author lists.
    public List<Node> nodes { get; set; } = [];
    public List<Node> effects { get; set; } = [];
    public List<Node> models { get; set; } = [];
    public List<string> sounds { get; set; } = [];
    public List<string> sound_jingles { get; set; } = [];
    public List<Canvas> canvases { get; set; } = [];

    /// <summary>The number that the manager has given to the sequence; 0 before that.</summary>
    [NotCopied] public uint id { get; set; }
    public Node root => Node;
    public Animator? animator => animator_;
    /// <summary>The state reporters beside the animator, if the template has any. The sequence itself listens to the animator.</summary>
    public IReadOnlyList<gui.StateMachineBase> state_machine_base_list => [.. Node.Behaviours.OfType<gui.StateMachineBase>()];
    public gui.StateMachineBase? state_machine_base => state_machine_base_list.FirstOrDefault();
    public IReadOnlyDictionary<SourceType, List<Source>>? sources => sources_;

    /// <summary>Builds the sources and finds the animator. Runs by itself when the sequence first becomes active.</summary>
    public bool Setup()
    {
        if (sources_ != null)
        {
            Refuse("ASM sources are already initialized");
            Term();
            return Refuse("failed to setup sources");
        }
        SetupSources();
        if (Node is not RectNode)
        {
            Node.WorldPosition = Vec3.Zero;
            Node.WorldRotation = Quaternion.Identity;
        }
        if (!TryGet(out animator_)) return Refuse("root gameobject should have Animator");
        SetupEvent();
        layer_ = animator_.Layers.ElementAtOrDefault(kASMLayer);
        if (layer_ == null) return true;
        layer_.StateEntered += OnStateEnter;
        layer_.StateLeft += OnStateExit;
        layer_.MachineLeft += OnMachineExit;
        return true;
    }

    /// <summary>Releases the sources and the listeners to the end. Runs by itself when the node is destroyed.</summary>
    public void Term()
    {
        if (layer_ != null)
        {
            layer_.StateEntered -= OnStateEnter;
            layer_.StateLeft -= OnStateExit;
            layer_.MachineLeft -= OnMachineExit;
        }
        play_time_length_ = null;
        animator_ = null;
        layer_ = null;
        OnEndAnimation = null;
        PlaySourceEvent = null;
        StopSourceEvent = null;
        foreach (var source in sources_?.Values.SelectMany(list => list) ?? []) source.Term();
        sources_ = null;
    }

    /// <summary>Switches the sequence on and sets a trigger.</summary>
    public bool Play(string state = kPlayStateName) => (animator_ == null || SetActive(true)) && SetTrigger(state);

    public bool SetTrigger(string state)
    {
        if (animator_ == null) return Refuse("Do not initialized");
        animator_.Trigger(state);
        return true;
    }

    /// <summary>Stops the clip, effects and jingles and switches the models off. Sound effects play out.</summary>
    public bool Stop()
    {
        if (animator_ == null || sources_ == null) return Refuse("Do not initialized");
        has_ended_ = true;
        animator_.Play(kRestStateName);
        foreach (var (type, list) in sources_)
            if (type != SourceType.kSound) list.ForEach(static source => source.Stop());
        return true;
    }

    public bool Resume() => Refuse("Resume method is not supported");
    public bool Pause() => Refuse("Pause method is not supported");

    public bool SetActive(bool active)
    {
        if (Node.Exists()) Node.Active = active;
        return Node.Exists();
    }

    /// <summary>Shows or hides all meshes and images.</summary>
    public bool SetVisible(bool visible)
    {
        Node.SetVisible(visible);
        return true;
    }

    public bool SetPlaySpeed(float speed)
    {
        animator_?.Speed = speed;
        return animator_ != null;
    }

    public bool SetLayer(int layer)
    {
        RendererExtensions.SetLayer(Node, layer);
        return Node.Exists();
    }

    /// <summary>The time of the clip's "EndASM" in seconds. Known only when the controller has exactly one clip.</summary>
    public bool GetPlayTimeLength(out float length)
    {
        length = play_time_length_ ?? 0;
        return play_time_length_ != null;
    }

    /// <summary>Gives the canvases their camera; null leaves them as they are.</summary>
    public bool SetCamera(Camera? camera)
    {
        if (sources_ == null) return Refuse("not initialized");
        foreach (var source in sources_[SourceType.kCanvas])
        {
            if (source is not SourceCanvas canvas) return Refuse("not found canvas");
            canvas.SetCamera(camera);
        }
        return true;
    }

    public bool SetCanvasCamera(Camera? camera) => SetCanvases(canvas => canvas.Camera = camera);
    public bool SetCanvasLayer(int layer) => SetCanvases(canvas => canvas.Node.SetLayer(layer, all: true));
    public bool SetCanvasPlaneDistance(float distance) => distance > 1e-4f && SetCanvases(canvas => canvas.Distance = distance);

    /// <summary>Sets the factor of canvases with a constant scale. No canvas is measured in inches, so the densities have no effect.</summary>
    public bool SetCanvasScale(float scale, float fallback_dpi, float default_sprite_dpi) => SetCanvases(canvas => canvas.ScaleFactor = scale);

    /// <summary>Adds a node to the list; after the set-up it gets no source.</summary>
    public bool AddNode(Node? node)
    {
        if (node == null) return Refuse("Failed to setup");
        nodes.Add(node);
        return true;
    }

    protected override void OnCreated()
    {
        if (sources_ == null && !Setup()) Refuse("Failed to setup");
    }

    protected override void OnDestroyed() => Term();

    void SetupSources()
    {
        sources_ = new()
        {
            [SourceType.kNode] = Make(nodes, (SourceNode source, Node node) => source.Create(node)),
            [SourceType.kEffect] = Make(effects, (SourceEffect source, Node node) => source.Create(node)),
            [SourceType.kModel] = Make(models, (SourceModel source, Node node) => source.Create(node)),
            [SourceType.kSound] = Make(sounds, (SourceSound source, string path) => source.Create(path)),
            [SourceType.kSoundJingle] = Make(sound_jingles, (SourceSoundJingle source, string path) => source.Create(path)),
            [SourceType.kCanvas] = Make(canvases, (SourceCanvas source, Canvas canvas) => source.Create(canvas)),
        };

        static List<Source> Make<TSource, T>(List<T> listed, Func<TSource, T, bool> create) where TSource : Source, new()
        {
            List<Source> made = [];
            foreach (var item in listed)
                if (new TSource() is var source && create(source, item)) made.Add(source);
            return made;
        }
    }

    void SetupEvent()
    {
        var clips = animator_!.Controller?.Clips.Values.ToArray() ?? [];
        foreach (var e in clips.SelectMany(clip => clip.Events))
        {
            if (e.Argument is string text) Split(text);
            if (clips.Length == 1 && e.Name == kAnimatorFunctionNameEndASM) play_time_length_ = e.Time;
        }
    }

    void OnStateEnter(Animator animator, StateInfo state, int layer) => has_ended_ &= state.Is(kRestStateName);
    void OnStateExit(Animator animator, StateInfo state, int layer) => StateExitEvent?.Invoke(animator, state, layer);

    void OnMachineExit(Animator animator, int layer)
    {
        if (!has_ended_) EndASM();
    }

    bool SetCanvases(Action<Canvas> set)
    {
        foreach (var canvas in canvases)
            if (canvas.Exists()) set(canvas);
        return true;
    }

    static bool Refuse(string message)
    {
        Log.Error(Log.kFrontEndChannel, message);
        return false;
    }
}
