/*
 * Keeps the open popups last in, first out, up to the given capacity. A refused push or pop is
 * logged and reported through the return value, not thrown.
 */
using com.gui;
using Zarvo.Engine;

namespace com.hud.popup;

/// <summary>The open popups, the newest on top.</summary>
public class Stack(int capacity)
{
    readonly Stack<Popup> _popupStack = [];

    public int Count => _popupStack.Count;
    public Popup? Top => _popupStack.TryPeek(out var popup) ? popup : null;

    /// <summary>
    /// Enumeration starts at the top, so the newest match wins.
    /// </summary>
    public Popup? Find(Content content) => _popupStack.FirstOrDefault(popup => popup.Content == content);

    public bool PushPopup(Popup? popup)
    {
        // With a capacity of 3, the fourth push leaves the stack unchanged.
        if (popup == null || Count == capacity) return UiLog.Fail("popup stack is over");
        _popupStack.Push(popup);
        return true;
    }

    public bool PopPopup([NotNullWhen(true)] out Popup? popup) => _popupStack.TryPop(out popup) || UiLog.Fail("popup stack is empty");

    public void NotifyUpdateScreenOrientation(ScreenOrientation orientation)
    {
        foreach (var popup in _popupStack) popup.NotifyUpdateScreenOrientation(orientation);
    }
}
