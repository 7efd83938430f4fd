using com.applicationtext;
using Zarvo.Engine;

namespace com.hud.popup;

public enum FrameType { Cute, Simple, Tessarunvald, Separate, Max }

/// <summary>The canvas of a popup: background, motions, up to three buttons, and places for header, content and footer.</summary>
public abstract class Frame : TemplatePiece
{
    /// <summary><see cref="DisableCancel"/> is the union of the other two, so a frame has either a cancel button or the other two.</summary>
    [Flags]
    public enum Options { None = 0, EnablePositive = 1, EnableNegative = 2, DisableCancel = 3 }

    PopupFrame? _view;
    Options _options;

    // The popup sets these; a content may add to the click handlers. All are cleared when the frame goes back to its pool.
    public Action? CompletedPlayInEvent { get; set; }
    public Action? CompletedPlayOutEvent { get; set; }
    public Action? ClickPositiveButtonEvent { get; set; }
    public Action? ClickNegativeButtonEvent { get; set; }
    public Action? ClickCancelButtonEvent { get; set; }
    public Action? SetRenderModeAsScreenSpaceOverlayEvent { get; set; }
    public Action<Camera, float>? SetRenderModeAsCameraSpaceEvent { get; set; }
    public Action<int>? SetSortingOrderEvent { get; set; }

    public Button? PositiveButton => _view?.PositiveButton;
    public Button? NegativeButton => _view?.NegativeButton;
    public Button? CancelButton => _view?.CancelButton;

    /// <summary>How opaque the filter below the popup is, from 0 to 1.</summary>
    public virtual float Dimming => 0.85f;

    /// <summary>The canvas in a wide window; the larger it is, the smaller is the popup.</summary>
    protected virtual Vec2 LandscapeSize => new(1136, 640);

    /// <summary>How much higher than the popup this canvas is at least.</summary>
    protected virtual float LandscapeMargin => 32;

    public abstract FrameType GetFrameType();

    public bool PlayIn() => Trigger("ui_in");
    public bool PlayOut() => Trigger("ui_out");

    public bool SetSortingOrder(int sortingOrder)
    {
        if (_view == null) return false;
        _view.Canvas.Order = sortingOrder;
        SetSortingOrderEvent?.Invoke(sortingOrder);
        return true;
    }

    public bool SetRenderAsScreenSpaceOverlay()
    {
        if (_view == null) return false;
        _view.Canvas.Mode = CanvasMode.Overlay;
        _view.Canvas.Camera = null;
        SetRenderModeAsScreenSpaceOverlayEvent?.Invoke();
        return true;
    }

    public bool SetRenderModeAsCameraSpace(Camera camera, float distanceToPlane)
    {
        if (_view == null) return false;
        _view.Canvas.Mode = CanvasMode.Camera;
        _view.Canvas.Camera = camera;
        _view.Canvas.Distance = distanceToPlane;
        SetRenderModeAsCameraSpaceEvent?.Invoke(camera, distanceToPlane);
        return true;
    }

    public bool SetLayer(int layer)
    {
        _root?.SetLayer(layer, all: true);
        return _root != null;
    }

    // Each is false when the frame has no such button.
    public bool SetEnablePositiveButton(bool enabled) => Show(PositiveButton, enabled) && SetOption(Options.EnablePositive, enabled);
    public bool SetEnableNegativeButton(bool enabled) => Show(NegativeButton, enabled) && SetOption(Options.EnableNegative, enabled);
    public bool SetEnableCancelButton(bool enabled) => Show(CancelButton, enabled) && SetOption(Options.DisableCancel, !enabled);
    public bool SetPositiveButtonText(ApplicationText.TextMessage? message) => SetButtonText(PositiveButton, message);
    public bool SetNegativeButtonText(ApplicationText.TextMessage? message) => SetButtonText(NegativeButton, message);

    public bool GetRoot([NotNullWhen(true)] out Node? transform) => (transform = _view?.Node) != null;
    public bool GetHeaderLocale([NotNullWhen(true)] out RectNode? locale) => (locale = _view?.HeaderLocale) != null;
    public bool GetContentLocale([NotNullWhen(true)] out RectNode? locale) => (locale = _view?.ContentLocale) != null;
    public bool GetFooterLocale([NotNullWhen(true)] out RectNode? locale) => (locale = _view?.FooterLocale) != null;

    public bool IsSupportFooter(out bool supported)
    {
        supported = GetFooterLocale(out _);
        return _view != null;
    }

    public bool SetOrientation(ScreenOrientation orientation)
    {
        if (_view == null) return false;
        if (orientation == ScreenOrientation.Portrait) _view.SetCanvasSize(new(640, 1136), 0);
        else _view.SetCanvasSize(LandscapeSize, LandscapeMargin);
        return SetOrientationForFrame(orientation);
    }

    /// <summary>Takes touches from now on, and hides the buttons that the options do not allow.</summary>
    public void NotifyCompletedPlayIn()
    {
        _view?.Canvas.TakesTouches = true;
        if (!_options.HasFlag(Options.EnablePositive)) Show(PositiveButton, false);
        if (!_options.HasFlag(Options.EnableNegative)) Show(NegativeButton, false);
        if (_options.HasFlag(Options.DisableCancel)) Show(CancelButton, false);
    }

    public void NotifyCompletedPlayOut() => _options = Options.None;

    /// <summary>Forgets its last popup: no handlers, all buttons shown with the template's labels, upright and as an overlay.</summary>
    internal void Reset()
    {
        CompletedPlayInEvent = CompletedPlayOutEvent = ClickPositiveButtonEvent = ClickNegativeButtonEvent = ClickCancelButtonEvent = null;
        SetRenderModeAsScreenSpaceOverlayEvent = null;
        SetRenderModeAsCameraSpaceEvent = null;
        SetSortingOrderEvent = null;
        SetEnablePositiveButton(true);
        SetEnableNegativeButton(true);
        SetEnableCancelButton(true);
        foreach (var button in (ReadOnlySpan<Button?>)[PositiveButton, NegativeButton, CancelButton])
        {
            button?.Interactable = true;
            LabelOf(button)?.SetEmpty();
            LabelOf(button)?.LoadFromSerialization();
        }
        SetOrientation(ScreenOrientation.Portrait);
        SetRenderAsScreenSpaceOverlay();
    }

    internal bool PutAway() => Disconnect();

    protected abstract string GetFrameResourcePath();
    protected virtual bool SetOrientationForFrame(ScreenOrientation orientation) => true;
    protected virtual bool SetupViewEventForFrame(Node root) => true;

    private protected override string TemplatePath => GetFrameResourcePath();

    private protected override bool InitializeView(Node root)
    {
        if (!Require<PopupFrame>(out var view, "a component not found") || !view.Initialize()) return false;
        _view = view;
        view.StateMachine.on_state_exit_ += OnStateExit;
        PositiveButton?.Clicked += () => ClickPositiveButtonEvent?.Invoke();
        NegativeButton?.Clicked += () => ClickNegativeButtonEvent?.Invoke();
        CancelButton?.Clicked += () => ClickCancelButtonEvent?.Invoke();
        return SetupViewEventForFrame(root);
    }

    protected override void Term()
    {
        _view = null;
        base.Term();
    }

    void OnStateExit(Animator animator, StateInfo state, int layer)
    {
        if (state.Is("ui_in")) CompletedPlayInEvent?.Invoke();
        else if (state.Is("ui_out")) CompletedPlayOutEvent?.Invoke();
    }

    // A dialog lies above the manager's touch filter. Tapped while it moves, it would run an action whose close is then dropped.
    bool Trigger(string trigger)
    {
        _view?.Canvas.TakesTouches = false;
        _view?.Animator.Trigger(trigger);
        return _view != null;
    }

    bool SetOption(Options option, bool isSet)
    {
        _options = isSet ? _options | option : _options & ~option;
        return true;
    }

    static bool Show(Button? button, bool isShown)
    {
        button?.Node.Active = isShown;
        return button != null;
    }

    static bool SetButtonText(Button? button, ApplicationText.TextMessage? message)
    {
        if (message == null || LabelOf(button) is not { } label) return false;
        label.SetText(message);
        return true;
    }

    static ApplicationText? LabelOf(Button? button) => button?.Node.All<ApplicationText>().FirstOrDefault();
}
