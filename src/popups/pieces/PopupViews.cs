using com.applicationtext;
using Zarvo.Engine;

namespace com.hud.popup;

/// <summary>The view on the root of a header's template.</summary>
public class PopupHeader : Behaviour
{
    public ApplicationText TitleText { get; set; } = null!;
}

/// <summary>Marks the footer part of a content's template.</summary>
public class PopupFooter : Behaviour;

/// <summary>The view on the root of a content's template.</summary>
public class PopupContent : Behaviour
{
    float _initialMinHeight;

    public PopupFooter? Footer { get; set; }
    public LayoutItem? LayoutElement => TryGet<LayoutItem>(out var item) ? item : null;

    /// <summary>Sets the height that the frame keeps for the content; false without a layout item.</summary>
    public bool SetMinHeight(float minHeight)
    {
        LayoutElement?.MinHeight = minHeight;
        return LayoutElement != null;
    }

    /// <summary>Lowers the content when a window that fills it has less to show.</summary>
    /// <param name="needed">The height of what the window shows.</param>
    public void FitWindow(RectNode window, float needed)
    {
        var spare = window.Area.Height - needed;
        if (spare > 0)
        {
            _initialMinHeight -= spare;
            SetMinHeight(_initialMinHeight);
        }
    }

    public bool ResetMinHeight() => SetMinHeight(_initialMinHeight);

    protected override void OnCreated() => _initialMinHeight = LayoutElement?.MinHeight ?? 0;
}
