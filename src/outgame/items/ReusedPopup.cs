using com.hud.popup;
using static kx.gameplay.language.MessageDefine;

namespace com.popup;

/// <summary>Owns one popup content, which loads with it and keeps its state from one opening to the next.</summary>
public abstract class ReusedPopup<TContent> : Component where TContent : Content, new()
{
    TContent? _content;

    /// <summary>Null until it has loaded, and after a failure.</summary>
    protected TContent? LoadedContent => _content is { IsCompletedLoad: true } ? _content : null;

    /// <summary>Connects the new content's actions.</summary>
    protected abstract void AttachEvents(TContent content);

    /// <summary>Opens the popup. False, and no callback, unless the content has loaded.</summary>
    protected bool Open(TypeSingle title, Action onClosed)
    {
        Popup? popup = null;
        return LoadedContent is { } content && kernel.Popup.RequestPlayIn(
            FrameType.Simple, HeaderType.Simple, content, () => popup!.Header!.SetTitle(title), null, onClosed,
            out popup);
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, AttachEventPhase);

    protected override void Term()
    {
        if (_content != null) kernel.Popup.DeleteContent(_content);
        _content = null;
    }

    // A content that fails does not hold up the owner; it only cannot be opened.
    bool AttachEventPhase(float time_step, out bool completed)
    {
        if (_content == null && kernel.Popup.AddContent(out _content)) AttachEvents(_content);
        completed = _content is { IsCompletedLoad: true } or { HasFailed: true };
        return true;
    }
}
