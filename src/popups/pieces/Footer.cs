using com.gui;
using Zarvo.Engine;

namespace com.hud.popup;

/// <summary>The part of a content's tree that a frame shows in its footer. The tree stays the content's.</summary>
public class Footer : Component
{
    Node? _root, _parent;

    public bool InitializeFooterRoot(Node? root)
    {
        if (_root != null || root == null) return false;
        _root = root;
        _parent = root.Parent;
        return true;
    }

    public bool ConnectFrame(Frame? frame)
    {
        if (_root == null || frame == null) return false;
        if (!frame.GetFooterLocale(out var locale)) return UiLog.Fail("Failed to get the locale");
        _root.SetParent(locale, keepWorld: false);
        return true;
    }

    public bool DisconnectFrame()
    {
        if (_root.Exists() && _parent.Exists()) _root.SetParent(_parent, keepWorld: false);
        return _root != null;
    }

    protected override void Term()
    {
        DisconnectFrame();
        _root = _parent = null;
    }
}
