using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The tutorial's arrow. Its tip is at the node "arrow_position", and it nods towards that.</summary>
static class GuideArrow
{
    const string Picture = "arrow_position/picture";
    const float Rest = 46;

    [Template("ui/arrow/arrow")]
    public static Node Make()
    {
        var nods = new Clip(0.8f).Move(Picture, Animated.AnchoredY, (0, Rest), (0.4f, Rest + 16), (0.8f, Rest));
        return CanvasRoot(Area("arrow_position", 0, 0).WithChildren(Kit.Picture("picture", Drawing, 65, 84).WithShadow(3))).WithStates(
            new("hidden", Motions.Hidden),
            new("arrow_in", Motions.Fade(0, 1, 0.15f, Motions.InSeconds)
                .Move(Picture, Animated.AnchoredY, (0, Rest + 60), (Motions.InSeconds, Rest, Ease.Back)))
            { Next = "nods" },
            new("nods", nods) { Loop = true },
            new("arrow_out", Motions.Fade(1, 0, Motions.OutSeconds)) { Next = "hidden" });
    }

    static Sprite Drawing => Shapes.Draw("""
        <path d="M26 6H54V54H73L40 97L7 54H26Z" fill="#FFC233" stroke="#22304A" stroke-width="6" stroke-linejoin="round"/>
        <path d="M34 15V50" stroke="#FFF1B8" stroke-width="6" stroke-linecap="round"/>
        """, 80, 104);
}
