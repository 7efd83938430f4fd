using kx.gameplay.com;
using Zarvo.Engine;
using static com.gui.UiLog;

namespace com.fade;

// To play a fade out covers the screen (the scene goes out); to play it in uncovers it (the next scene comes in).

public enum FadeTypes { None = 0, WipeToInGame = 1, WipeToOutGame = 2, LoadingRightBottom = 4, LoadingCenter = 8, FadeWithTips = 16 }

/// <summary>Owns the five fades and plays them one at a time, in the order of the requests.</summary>
public class Manager : Component
{
    readonly Set<FadeTypes> fade_list_ = new();
    readonly Queue<FadeAnimationInfo> queue_ = [];
    /// <summary>The fades that cover the screen or are moving, the newest last.</summary>
    readonly List<FadeTypes> shown_ = [];
    FadeAnimationInfo? playing_;
    Node? root_;

    sealed record FadeAnimationInfo(FadeTypes fade_type, FadeAnimation fade, Action? callback, bool is_in);

    /// <summary>The newest fade that covers the screen or is moving; None while the screen is uncovered.</summary>
    public FadeTypes current_fade_type => playing_?.fade_type ?? (shown_.Count > 0 ? shown_[^1] : FadeTypes.None);
    public FadeAnimation? current_fade => fade_list_.coms.GetValueOrDefault(current_fade_type) as FadeAnimation;

    /// <summary>A fade could not be loaded, so the manager will never be ready.</summary>
    public bool HasFailedFade => fade_list_.coms.Values.Any(fade => ((FadeAnimation)fade).HasFailed);

    public bool Init()
    {
        if (root_ != null) return Fail("do already initialized");
        root_ = World.Add(new Node("fade"));
        return fade_list_.Init(0);
    }

    public bool IsCompletedInitialization() => fade_list_.coms.Count > 0 && fade_list_.IsAllComponentsInitialized();

    /// <summary>Covers the screen, then calls the action.</summary>
    public bool RequestPlayOut(FadeTypes fade_type, Action? after_playout) => Request(fade_type, after_playout, is_in: false);

    /// <summary>Uncovers the screen, then calls the action. Dropped, with its action, when this fade is not shown at its turn.</summary>
    public bool RequestPlayIn(FadeTypes fade_type, Action? after_playin) => Request(fade_type, after_playin, is_in: true);

    /// <summary>Whether this fade covers the screen once all requests made so far are served.</summary>
    public bool WillCover(FadeTypes fade_type) =>
        queue_.Prepend(playing_).LastOrDefault(request => request?.fade_type == fade_type) is { } last ? !last.is_in : shown_.Contains(fade_type);

    protected override bool BeforeLoad() =>
        Add<WipeToInGame>(FadeTypes.WipeToInGame) && Add<WipeToOutGame>(FadeTypes.WipeToOutGame)
        && Add<FadeLoadingCenter>(FadeTypes.LoadingCenter) && Add<FadeLoadingRightBottom>(FadeTypes.LoadingRightBottom)
        && Add<FadeWithTips>(FadeTypes.FadeWithTips);

    protected override bool WaitLoading()
    {
        fade_list_.Process();
        return fade_list_.IsAllComponentsInitialized();
    }

    protected override void Process()
    {
        fade_list_.Process();
        if (playing_ == null && queue_.TryDequeue(out var request)) Serve(request);
    }

    protected override void Term()
    {
        playing_ = null;
        shown_.Clear();
        queue_.Clear();
        fade_list_.Term();
        root_?.Destroy();
        root_ = null;
    }

    bool Add<T>(FadeTypes type) where T : FadeAnimation, new() => fade_list_.Add<T>(type, true)?.Init(root_) ?? Fail("faild to allocate");

    bool Request(FadeTypes fade_type, Action? callback, bool is_in)
    {
        if (root_ == null) return Fail("do not initialized");
        if (fade_list_.coms.GetValueOrDefault(fade_type) is not FadeAnimation fade) return Fail("no fade animation found");
        queue_.Enqueue(new(fade_type, fade, callback, is_in));
        return true;
    }

    void Serve(FadeAnimationInfo request)
    {
        if (request.is_in && !shown_.Contains(request.fade_type)) return;
        if (request.is_in ? request.fade.PlayIn(OnFinished) : request.fade.PlayOut(OnFinished)) playing_ = request;
        else Fail(request.is_in ? "failed to play fade inanimation" : "failed to play fade out animation");
    }

    void OnFinished()
    {
        if (playing_ is not { } request) return;
        playing_ = null;
        shown_.Remove(request.fade_type);
        if (!request.is_in) shown_.Add(request.fade_type);
        request.callback?.Invoke();
    }
}
