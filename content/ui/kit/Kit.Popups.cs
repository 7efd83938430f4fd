using com.hud.popup;
using Zarvo.Engine;

namespace Zarvo.Content;

public static partial class Kit
{
    /// <summary>
    /// The widths of the popup frames: simple and separate, cute, and the one during a game. Contents need margins of 24 units within them.
    /// </summary>
    public const float SimpleWidth = 592, CuteWidth = 528, InGameWidth = 536;

    /// <summary>The root of a popup's content. The frame grows around it.</summary>
    public static RectNode PopupBody(float width, float height, params Node[] children) =>
        Area("", width, height).With(new PopupContent(), new LayoutItem { MinHeight = height }).WithChildren(children);

    /// <summary>The root of a popup's content whose children are stacked, so that the frame is as high as the visible ones.</summary>
    public static RectNode PopupStack(float width, float gap, params Node[] children) =>
        Stack("", width, gap, children).Padded(20, 24).With(new PopupContent(), new LayoutItem());

    /// <summary>Adds a sand-coloured band for buttons to a popup's content. Simple and separate frames show it at their bottom.</summary>
    public static RectNode WithFooter(this RectNode content, float height, params Node[] children)
    {
        var footer = Area("footer", content.Size.X, height).With(IgnoreTouches(Sliced(Shapes.FooterBand, Colour.White)), new PopupFooter());
        content.Get<PopupContent>().Footer = footer.Get<PopupFooter>();
        return content.WithChildren(Area("", content.Size.X, height).AtBottom(-height).Floating().WithChildren(footer.WithChildren(children)));
    }

    /// <summary>The root of a cut-in: a screen that also reports its states like an animation sequence.</summary>
    public static RectNode CutInRoot(params Node[] children) => ScreenRoot(children).With(new kx.frontend.asm.ASM());

    /// <summary>A cream panel that is as high as its stacked children and grows when it appears.</summary>
    public static RectNode PanelStack(string name, float width, params Node[] children) =>
        Stack(name, width, 0, children).Padded(0, 16).With(Sliced(Shapes.Panel, Colour.White)).Enters(Entrance.Grow, 0);
}
