using com.gui;
using Zarvo.Engine;
using static kx.gameplay.com.Component;

namespace com.hud.popup;

/// <summary>One showing of a content, with the frame and header that the manager lends it while it is open.</summary>
public class Popup
{
    int _sortingOrder;
    Camera? _camera;
    float _distanceToPlane;

    /// <summary>Whether the manager deletes the content when the popup has played out.</summary>
    public bool MarkDeletingAfterPlayOut { get; set; }

    public Action<Popup>? BeforePlayInEvent { get; set; }
    public Action<Popup>? CompletedPlayInEvent { get; set; }
    public Action<Popup>? CompletedPlayOutEvent { get; set; }
    public Action<Popup>? ClickPositiveButtonEvent { get; set; }
    public Action<Popup>? ClickNegativeButtonEvent { get; set; }
    public Action<Popup>? ClickCancelButtonEvent { get; set; }

    public Content? Content { get; private set; }
    /// <summary>Set, like the header, when the callback for the loaded content runs.</summary>
    public Frame? Frame { get; private set; }
    public Header? Header { get; private set; }
    public Footer? Footer { get; private set; }

    internal int SortingOrder => _sortingOrder;

    /// <summary>The lowest order at which it still lies above the popup that was open before it.</summary>
    internal int MinSortingOrder { get; set; }

    /// <summary>Whether it closes as soon as it is the top one.</summary>
    internal bool MustClose { get; set; }

    public bool Initialize(Content? content)
    {
        if (Content != null) return false;
        Content = content;
        return content != null;
    }

    [MemberNotNullWhen(true, nameof(Content))]
    public bool IsInitialized() => Content != null;
    public bool CheckInitialized() => IsInitialized();

    public bool SetFrame(Frame? frame)
    {
        if (!IsInitialized() || frame == null) return false;
        Frame = frame;
        return true;
    }

    public bool SetHeader(Header? header)
    {
        if (!IsInitialized() || header == null) return false;
        Header = header;
        return true;
    }

    public bool IsPlayable(out bool isPlayable)
    {
        isPlayable = Content?.condition == Conditions.Process && Frame?.condition == Conditions.Process && Header?.condition == Conditions.Process;
        return IsInitialized();
    }

    /// <summary>Puts the pieces together and starts the frame's entrance.</summary>
    public bool PlayIn()
    {
        if (!IsPlayable(out var isPlayable) || !isPlayable) return false;
        if (!Header!.ConnectFrame(Frame)) return UiLog.Fail("failed to connect to the header");
        if (!Content!.ConnectPopup(this)) UiLog.Error("failed to connect to the content");
        if (Frame!.GetFooterLocale(out _) && Content.GetFooter(out var footer)) Footer = footer;
        if (Footer?.ConnectFrame(Frame) == false) return UiLog.Fail("failed to attach the footer");

        Frame.CompletedPlayInEvent = OnCompletedPlayIn;
        Frame.CompletedPlayOutEvent = OnCompletedPlayOut;
        Frame.ClickPositiveButtonEvent = OnClickPositiveButton;
        Frame.ClickNegativeButtonEvent = OnClickNegativeButton;
        Frame.ClickCancelButtonEvent = OnClickCancelButton;
        BeforePlayInEvent?.Invoke(this);
        return Frame.PlayIn() || UiLog.Fail("failed to play in the frame");
    }

    public bool PlayOut() => IsInitialized() && Frame != null && (Frame.PlayOut() || UiLog.Fail("failed to play out the frame"));

    /// <summary>Sets the sorting order, though never below that of the popups that were open before.</summary>
    public bool SetSortingOrder(int sortingOrder)
    {
        if (!HasFrame()) return false;
        _sortingOrder = Math.Max(sortingOrder, MinSortingOrder);
        return Frame.SetSortingOrder(_sortingOrder);
    }

    public bool SetRenderAsScreenSpaceOverlay()
    {
        _camera = null;
        return HasFrame() && Frame.SetRenderAsScreenSpaceOverlay();
    }

    /// <summary>Draws the popup through a camera, for contents that show models in front of the frame.</summary>
    public bool SetRenderModeAsCameraSpace(Camera camera, float distanceToPlane)
    {
        if (!HasFrame()) return false;
        _camera = camera;
        _distanceToPlane = distanceToPlane;
        return Frame.SetRenderModeAsCameraSpace(camera, distanceToPlane);
    }

    /// <summary>Applies order and mode again, which also moves the filter below this popup.</summary>
    public bool ApplyCurrentRenderMode() => SetSortingOrder(_sortingOrder)
        && (_camera == null ? SetRenderAsScreenSpaceOverlay() : SetRenderModeAsCameraSpace(_camera, _distanceToPlane));

    public bool NotifyUpdateScreenOrientation(ScreenOrientation orientation) =>
        IsInitialized() && Frame != null && Frame.SetOrientation(orientation) && Content.SetOrientation(orientation);

    public void OnCompletedPlayIn() => CompletedPlayInEvent?.Invoke(this);
    public void OnCompletedPlayOut() => CompletedPlayOutEvent?.Invoke(this);
    public void OnClickPositiveButton() => ClickPositiveButtonEvent?.Invoke(this);
    public void OnClickNegativeButton() => ClickNegativeButtonEvent?.Invoke(this);
    public void OnClickCancelButton() => ClickCancelButtonEvent?.Invoke(this);

    public void Term()
    {
        BeforePlayInEvent = CompletedPlayInEvent = CompletedPlayOutEvent = null;
        ClickPositiveButtonEvent = ClickNegativeButtonEvent = ClickCancelButtonEvent = null;
        Header = null;
        Footer = null;
        Content = null;
    }

    /// <summary>Lets go of frame and header, which the next popup may get.</summary>
    internal void ForgetPieces()
    {
        Frame = null;
        Header = null;
        Footer = null;
    }

    [MemberNotNullWhen(true, nameof(Frame))]
    bool HasFrame()
    {
        if (IsInitialized() && Frame == null) UiLog.Error("Frame have not set yet");
        return IsInitialized() && Frame != null;
    }
}
