using kx.resource;
using Zarvo.Engine;
using static com.tutorial.TutorialLog;

namespace com.tutorial;

/// <summary>
/// Plays the script of a tutorial: the events of the one clip on a template's animator. The clip itself never plays; the player counts
/// one frame in each update, and an event that waits for the user pauses it until somebody calls <see cref="Resume"/>.
/// </summary>
public partial class Player : Component
{
    const float kFrameRate = 30;

    /// <summary>The steps of each frame that has any. A step that answers false ends its frame.</summary>
    readonly Dictionary<int, List<Func<bool>>> _animation_events = [];
    int _end_frame, frame_;
    bool dispatched_, request_detach_fileter_, playing_, pause_;
    string? filename_;
    Instance<Node>? template_;
    Node? script_object_;
    RectangleFilter? filter_;

    public enum Childs { Filter, Max }

    public delegate void StartDelegate();
    public delegate void CompletedDelegate();
    public delegate void CompletedInDetailDelegate(string[] names, string[] ids);

    /// <summary>Raised once, with the first frame that has events.</summary>
    public StartDelegate? StartEvent { get; set; }
    public CompletedDelegate? CompletedEvent { get; set; }
    /// <summary>Raised for each sampling point.</summary>
    public CompletedInDetailDelegate? CompletedInDetailEvent { get; set; }

    /// <summary>Whether the user cannot act: before the first event, and while the filter is up.</summary>
    public bool IsBlocking => !dispatched_ || filter_?.IsBlocking == true;

    /// <summary>The frame that is dispatched next.</summary>
    public int frame => frame_;

    /// <summary>The frame that is nearest to a time; halves go to the even frame.</summary>
    /// <param name="time">In seconds.</param>
    public static int TimeToFrame(float time) => (int)kx.core.math.Scalar.Round(time * kFrameRate);

    public bool InitializeWithFilename(string? filename)
    {
        if (string.IsNullOrEmpty(filename)) return false;
        filename_ = filename;
        return true;
    }

    /// <summary>Starts the component on a script that exists already; it stays the caller's.</summary>
    public bool InitializeWithTutorialObject(Node? script_object)
    {
        if (script_object == null) return false;
        InitializeComponent();
        script_object_ = script_object;
        return true;
    }

    public bool Play()
    {
        if (!GetRoot(out var root)) return false;
        playing_ = true;
        root.Active = true;
        return true;
    }

    public void Pause() => pause_ |= IsInitialized();

    public bool Resume()
    {
        pause_ = false;
        return IsInitialized();
    }

    public bool GetRoot([NotNullWhen(true)] out Node? root) => (root = IsInitialized() ? script_object_ : null) != null;
    public bool IsCompletedFrame(int frame) => frame >= _end_frame;

    public bool FilteringScreen() => IsInitialized() && (filter_?.FilteringScreen() ?? true);
    public bool DetachFilter() => IsInitialized() && (filter_?.DetachFilter() ?? true);
    public bool FilteringWithCanvas(string canvasname, string objectname) =>
        IsInitialized() && (filter_?.FilteringWithCanvas(canvasname, objectname) ?? true);

    public bool SetClickFilteringObjectCallback(Action? callback)
    {
        if (IsInitialized()) filter_?.ClickFilteringObjectCallback = callback;
        return IsInitialized();
    }

    /// <summary>The filter falls with the next frame that has events.</summary>
    public bool RequestDetachFilter() => request_detach_fileter_ = IsInitialized();

    protected override int GetCapacityChild() => (int)Childs.Max;
    protected override bool AddChildPhase() => (filter_ = AddChild<RectangleFilter>((int)Childs.Filter)) != null;

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, LoadPhase) && AddPhase(PhaseCategories.Initialize, ReadScriptPhase)
        && AddPhase(PhaseCategories.Initialize, WaitCallbacksPhase) && AddPhase(PhaseCategories.RealtimeUpdate, StepPhase);

    protected override void Finish()
    {
        StartEvent = null;
        CompletedEvent = null;
        CompletedInDetailEvent = null;
        RequestPlayTalkCallback = null;
        CanResumeGeneric = null;
        callbacks_.Clear();
        _animation_events.Clear();
        Api.DisposeInstance(template_);
        template_ = null;
        script_object_ = null;
        filename_ = null;
        filter_ = null;
        playing_ = false;
    }

    // A missing script only fails its tutorial. A restart from the title would come back to the same scene, and fail again.
    bool LoadPhase(float time_step, out bool completed)
    {
        completed = script_object_ != null;
        if (completed || filename_ == null) return true;
        template_ ??= Api.LoadRequest<Node>(filename_, ResourceErrorAction.Nothing, null);
        if (template_ is { load_finish: false }) return true;
        if (template_ is not { load_failed: false }) return Fatal($"failed to create the script {filename_}");
        script_object_ = template_.GetInstance();
        script_object_.Active = false;
        return completed = true;
    }

    bool StepPhase(float time_step, out bool completed)
    {
        completed = true;
        if (!playing_ || pause_) return true;
        if (_animation_events.TryGetValue(frame_, out var steps)) Dispatch(steps);
        if (pause_ || !IsCompletedFrame(frame_)) frame_++;
        else
        {
            playing_ = false;
            CompletedEvent?.Invoke();
        }
        return true;
    }

    void Dispatch(List<Func<bool>> steps)
    {
        if (!dispatched_) StartEvent?.Invoke();
        if (request_detach_fileter_) DetachFilter();
        dispatched_ = true;
        request_detach_fileter_ = false;
        foreach (var step in steps)
            if (!step()) return;
    }
}
