using com.popup;
using kx.frontend.gui;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The popup whose animations a screen controls itself. Its background is a top, a bottom, and copies of a thin middle piece.</summary>
static class CanvasPopup
{
    const float MiddleHeight = 10;

    [Template(Base.PrefabName)]
    public static Node Make() => CanvasRoot(
        Dimmer(""),
        Area(Base.PopupRoot).WithChildren(
            Area("MiddlePart", SimpleWidth, MiddleHeight).With(new Image { Colour = Palette.WallLip }),
            End("BottomPart", isTop: false),
            End("TopPart", isTop: true).WithChildren(
                Drawing("", "header_waves", SimpleWidth).AtTop(0), CloseButton(Base.PopupClose).WithoutLock()),
            Area(Base.PopupBase))
            .WithView(new COMPopupRepeatComponent { RepeatNum = 35 }))
        .WithAnimator(Motions.InOut(
            Motions.Fade(0, 1, Motions.OutSeconds, Motions.InSeconds)
                .Move(Base.PopupRoot, Animated.Scale, (0, 0.9f), (Motions.InSeconds, 1, Ease.Back))
                .AddEvent(Motions.InSeconds, nameof(AnimationEventBase.EventArgumentString), Base.AnimationEventStringFinishOpen),
            Motions.Fade(1, 0, Motions.OutSeconds)
                .AddEvent(Motions.OutSeconds, nameof(AnimationEventBase.EventArgumentString), Base.AnimationEventStringFinishClose)))
        .With(new RootCanvasBase());

    /// <summary>One end of the panel's drawing, with its pivot on the side that touches the middle.</summary>
    static RectNode End(string name, bool isTop)
    {
        var end = Area(name, SimpleWidth, isTop ? 40 : 56).With(Sliced(Shapes.PanelEnd(isTop), Colour.White));
        end.Pivot = new(0.5f, isTop ? 0 : 1);
        return end;
    }
}
