using com.gui;
using com.outgame.gui;
using Zarvo.Engine;

namespace com.hud.popup;

/// <summary>
/// The part of a popup that a screen writes. A subclass names its template, takes its view in <see cref="InitializeUI"/> and overrides
/// the notifications that it needs. It is opened and closed through <see cref="kernel.Popup"/>.
/// </summary>
public class Content : TemplatePiece, backkey.IHandler
{
    /// <summary>A set-up that has been refused for two seconds will not succeed any more.</summary>
    const int MostSetupTries = 2 * Time.Rate;
    const float LandscapeHeight = 320;

    public delegate void PlayInDelegate(Action? onCompleted);
    public delegate void PlayOutDelegate(Action? onCompleted);

    /// <summary>The popup that shows it now.</summary>
    protected Popup? _popup;
    /// <summary>For the subclass's own animations.</summary>
    protected readonly AnimationPlayer _animation_player = new();

    PopupContent? _view;
    Footer? _footer;
    bool _isSupportBackKey = true, _isTerminated;
    int _setupTries;

    // For owners; nothing here calls these two.
    public PlayInDelegate? PlayIn { get; set; }
    public PlayOutDelegate? PlayOut { get; set; }

    public Action? OnCompletedLoad { get; set; }
    public bool IsCompletedLoad { get; private set; }

    /// <summary>Whether it will never be ready, so that a popup waiting for it must be dropped.</summary>
    internal bool HasFailed => IsFailed() || _isTerminated;

    public bool ConnectPopup(Popup? popup)
    {
        if (popup?.Frame is not { } frame || !Connect(frame.GetContentLocale(out var locale) ? locale : null)) return false;
        _popup = popup;
        return true;
    }

    public bool DisconnectPopup()
    {
        _popup = null;
        return Disconnect();
    }

    /// <summary>The footer part of the template; null when it has none, and the answer is still true.</summary>
    public bool GetFooter(out Footer? footer)
    {
        footer = _footer;
        return IsReady;
    }

    public bool GetPopupContent([NotNullWhen(true)] out PopupContent? view) => (view = _view) != null;
    public bool SetOrientation(ScreenOrientation orientation) => IsReady && SetOrientationForFrame(orientation);

    /// <summary>Whether the back key acts on this content. If not, the key does nothing while it is open.</summary>
    public bool SetSupportBackKey(bool isSupport)
    {
        _isSupportBackKey = isSupport;
        return true;
    }

    public void TermFooter()
    {
        _footer?.Shutdown();
        _footer = null;
    }

    public void TermForPopupBase()
    {
        PlayIn = null;
        PlayOut = null;
        OnCompletedLoad = null;
        IsCompletedLoad = false;
    }

    /// <summary>Whether a purchase that was made here waits for the server's answer. Meanwhile the player cannot close the popup.</summary>
    public virtual bool IsWaitingForServer => false;

    public virtual int GetBackKeyHandlerPriority() => GetBackKeyPriorityForPopup();

    public virtual bool HandleBackKey(out bool handled)
    {
        // Only the top popup may act. This one can be asked before it, or after it when the top one ignores the key.
        if (kernel.Popup.Top?.Content is { } top && top != this)
        {
            handled = true;
            return top.HandleBackKey(out _);
        }
        // A scene below that got the key would go back, and take this popup with it.
        if (!_isSupportBackKey || IsWaitingForServer) return handled = true;
        if (!HandleBackKeyForPopup(out handled)) return false;
        kernel.Sound.NotifyCancel();
        return true;
    }

    // The frame's buttons. Only cancel closes the popup by itself.
    public virtual void NotifyClickCancelButton() { }
    public virtual void NotifyClickPositiveButton() { }
    public virtual void NotifyClickNegativeButton() { }

    // Each showing, in this order; the first comes just before the frame plays in.
    public virtual void NotifyCompletedLoadContent() { }
    public virtual void NotifyCompletedPlayIn() { }
    public virtual void NotifyCompletedPlayOut() { }

    // For contents written against PopupBase: these two only log, and nothing calls the four below.
    public virtual void Open(Action? onComplete) => LogLegacyCall("RequestPlayIn");
    public virtual void Close(Action? onComplete) => LogLegacyCall("RequestPlayOut");
    protected virtual void OnCompleteOpen() { }
    protected virtual void OnCompleteClose() { }
    protected virtual bool PopupBaseAfterLoad() => true;
    protected virtual void PopupBaseTerm() { }

    protected virtual string GetPrefabName() => "";
    protected virtual string GetContentResourcePath() => GetPrefabName();
    protected virtual bool SetupContentPhase() => true;

    // Loading, in this order, after the template was created as _root. False is asked again in the next frame.
    protected virtual bool BeforeLoadContent() => true;
    protected virtual bool LoadRequestContent() => true;
    protected virtual bool WaitLoadingContent() => true;
    protected virtual bool AfterLoadContent() => true;
    protected virtual bool InitializeUI() => true;

    /// <summary>Runs every frame once it has loaded, whether it is shown or not.</summary>
    protected virtual void ProcessContent() { }
    protected virtual void TermContent() { }
    protected virtual bool SetOrientationForFrame(ScreenOrientation orientation) => true;
    protected virtual int GetBackKeyPriorityForPopup() => 400;
    protected virtual bool HandleBackKeyForPopup(out bool handled) => handled = kernel.Popup.RequestPlayOut();

    /// <summary>The view on the template's root, for <see cref="InitializeUI"/>.</summary>
    protected T? GetView<T>() where T : class => _root != null && _root.TryGet<T>(out var view) ? view : null;

    /// <summary>Fits the height of a content that is lower in landscape; for use in <see cref="SetOrientationForFrame"/>.</summary>
    protected bool FitHeightTo(ScreenOrientation orientation) => GetPopupContent(out var content)
        && (orientation == ScreenOrientation.Portrait ? content.ResetMinHeight() : content.SetMinHeight(LandscapeHeight));

    private protected override string TemplatePath => GetContentResourcePath();

    private protected override bool InitializeView(Node root)
    {
        if (!Require(out _view, "a component not found")) return false;
        if (_view.Footer != null) (_footer = new()).InitializeFooterRoot(_view.Footer.Node);
        return true;
    }

    protected override bool SetupPhase() => base.SetupPhase() && AddPhase(PhaseCategories.RealtimeUpdate, ProcessPhase) && SetupContentPhase();
    protected override bool BeforeLoad() => TryLoading(() => BeforeLoadContent() || CountRefusal("Failed to BeforeLoadContent"));
    protected override bool LoadRequest() => TryLoading(() => LoadRequestContent() || CountRefusal("Failed to LoadRequest"));
    protected override bool WaitLoading() => TryLoading(WaitLoadingContent);

    protected override bool AfterLoad() => TryLoading(() =>
    {
        if (!AfterLoadContent() || !(InitializeUI() || CountRefusal(null))) return false;
        IsCompletedLoad = true;
        OnCompletedLoad?.Invoke();
        return true;
    });

    protected override void Term()
    {
        _isTerminated = true;
        TermForPopupBase();
        TermFooter();
        DisconnectPopup();
        _view = null;
        TermContent();
        base.Term();
    }

    // An exception would otherwise come again in every frame, and keep the manager and all later services from running.
    bool TryLoading(Func<bool> step)
    {
        var isDone = false;
        return UiLog.Try(() => isDone = step()) ? isDone : FailLoading();
    }

    bool CountRefusal(string? message)
    {
        if (message != null) UiLog.Error(message);
        return ++_setupTries >= MostSetupTries && FailLoading();
    }

    bool ProcessPhase(float time_step, out bool completed)
    {
        ProcessContent();
        return completed = true;
    }

    static void LogLegacyCall(string instead)
    {
        UiLog.Fatal("legacy method called");
        UiLog.Fatal($"should use kernel.Popup.{instead}");
    }
}
