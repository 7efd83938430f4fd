using com.outgame.tour.top;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The page of one tour: its dates, and its first prize on an island.</summary>
static class TourPage
{
    /// <summary>The node with the model. Models do not fade with the widgets around them, so it is made small instead.</summary>
    const string Stand = "stand";
    const float Gone = 0.001f;

    [Template(Pickup.PrefabName)]
    public static Node Make()
    {
        var root = Area("tour_content", 640, 1136).WithChildren(
            Period().AtTopRight(24, 104),
            Drawing("", "island", 396).AtTop(416),
            Area(Stand).AtTop(442).Enters(Entrance.None).WithChildren(Shadow()),
            Sparkle(-130, 228, 36, 0.1f), Sparkle(150, 138, 28, 0.2f),
            Tag("", TypeTour.e_TourTopPrize, 144, Tone.Gold).TextNamed("badge_txt").AtTopRight(80, 312).Tilted(-8).Enters(Entrance.Pop),
            Card("", 592, 108, Tone.Purple with { Face = "#7C58F0", Edge = "#472C9E" }).AtTop(576).WithChildren(
                Label("name_txt", "", Heavy(36).Like(Tone.Gold) with { Outline = Tone.Purple.Outline }, 560).AtTop(8),
                Label("content_txt", "", Regular(26).White, 560).AtTop(58)),
            Tag("event_finish", TypeTour.e_TourTopFinished, 144).At(92, 312).Tilted(8).Enters(Entrance.Drop));
        var motions = Motions.InOut(root);
        motions.Clips["ui_in"].Move(Stand, Animated.Scale, (0, Gone), (Motions.InSeconds, 1, Ease.Back));
        motions.Clips["ui_out"].Hold(Stand, Animated.Scale, Gone);
        motions.Clips["ui_normal"].Hold(Stand, Animated.Scale, Gone);
        return root.WithAnimator(motions);
    }

    static RectNode Period() => Card("", 360, 84).WithChildren(
        Label("term_title", TypeTour.e_TourTopPeriod, Heavy(22).Muted.Left, 200).At(20, 8),
        Area("", 210, 36).At(20, 36).With(new Sentence()).WithChildren(
            Label("left_number", "", Heavy(26), 90), Label("", "–", Heavy(26), 24), Label("right_number", "", Heavy(26), 90)),
        Plate("day_title", 114, 60, 18, Tone.Purple.Face).AtTopRight(10, 10).WithChildren(Label("day_txt", "", Heavy(28).On(Tone.Purple), 106)));

    /// <summary>The shadow below a coin, gem or heart. Code places the model on it.</summary>
    static RectNode Shadow() =>
        Picture("chara_raw", Shapes.Draw("""<ellipse cx="50" cy="13" rx="50" ry="13" fill="#22304A" fill-opacity="0.2"/>""", 100, 26), 120, 31);
}
