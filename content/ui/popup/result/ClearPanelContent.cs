/*
 * Builds the panel for a cleared stage and, as templates of their own, the two stars that belong
 * to it. Make lays out the places for the stars, the figures, the list of awards and the buttons,
 * and delays their entrances by Wipe so that they are not played unseen. It then hands the two
 * star places to the sequence of the root. Each star has its own sequence and states, and stays
 * invisible until its "ui_in" or its lit state is played.
 */
using com.outgame.result;
using com.outgame.single.stageselect.cutin;
using kx.frontend.asm;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;
using static Zarvo.Engine.Animated;
using Colour = Zarvo.Engine.Colour;

namespace Zarvo.Content;

/// <summary>The panel that appears after a cleared stage, and its stars.</summary>
static class ClearPanelContent
{
    const float StarSize = 212;
    /// <summary>For how many seconds after the start of "ui_in" the wipe from the game still covers the screen.</summary>
    const float Wipe = 0.4f;

    [Template(ClearPanel.PrefabName)]
    public static Node Make()
    {
        var root = CutInRoot(TapAnywhere(ClearPanel.ButtonOK,
            Spotlight(330), Confetti(),
            Area("", 640, 1136).WithChildren(
                Sparkle(-216, 438, 48, Wipe + 0.2f), Sparkle(2, 472, 28, Wipe + 0.3f), Sparkle(220, 458, 38, Wipe + 0.4f),
                Area(ClearPanel.StarRoot, 420, StarSize).AtTop(110).Enters(Entrance.Pop, Wipe + 0.1f)
                    .WithChildren(StarPlace(StageClear.LeftStarAnchor, -1), StarPlace(StageClear.RightStarAnchor, 1)),
                Figures().Shifted(down: 114).Enters(Entrance.Grow, Wipe),
                Ribbon("", TypeSingle.e_ResultStageClear, 500, height: 96, size: 56).AtTop(316).Enters(Entrance.Unroll, Wipe),
                PushButton(ClearPanel.ButtonShare, TypeCommon.e_CommonShowFriends, Tone.Blue, 368, 88, 28, "share-network")
                    .AtTop(974).Enters(Entrance.Rise, Wipe + 0.3f),
                Area(ClearPanel.AnimatorPleaseTapScreen, 400, 48).AtTop(1074).WithAnimator(Motions.InOut()).WithChildren(
                    Label("", TypeSingle.e_ResultClickToGoOn, Heavy(30).White, 340).Shifted(right: 20).Idles(Idle.Swell)
                        .WithChildren(Icon("", "hand-tap-fill", Colour.White).With(new LeadingIcon()))))));
        // The places can be looked up only now that the tree is complete. Their order is left,
        // then right; whatever addresses them by index depends on it.
        root.Get<ASM>().nodes = [root.FindAny<Node>(StageClear.LeftStarAnchor), root.FindAny<Node>(StageClear.RightStarAnchor)];
        return root;
    }

    /// <summary>A star that drops from twice its size, squashes and sparkles.</summary>
    [Template(StageClear.LeftStarName, -1)]
    [Template(StageClear.RightStarName, 1)]
    public static Node Star(int side)
    {
        // EndASM comes at 0.3 s, though the clip runs to 0.7 s, so the sequence ends while the
        // star is still settling and the sparkle is turning. The group alpha is held at 1 because
        // the rest state has set it to 0. With side -1 the sparkle turns to -90 degrees, with 1 to
        // 90, so the two stars mirror each other.
        var drops = new Clip(0.7f).AddEvent(0.3f, nameof(ASM.EndASM)).Hold("", GroupAlpha, 1)
            .Move("star", Alpha, (0, 0), (0.08f, 1))
            .Move("star", Scale, (0, 2), (0.15f, 1, Ease.In), (0.22f, new Vec3(1.14f, 0.84f, 1), Ease.Out), (0.45f, 1, Ease.Back))
            .Move("flash", Scale, (0.14f, 0), (0.3f, 1, Ease.Out), (0.7f, 0, Ease.In)).Move("flash", AngleZ, (0.14f, 0), (0.7f, side * 90));
        // The rest state hides the star with a clip of a single step. The lit state shows it at
        // once without the drop, and holds the sparkle at scale 0 so that none is left over it.
        return Area("", StarSize, StarSize)
            .WithChildren(Treasure("star", "star", StarSize), Drawing("flash", "sparkle", 110).Shifted(side * 62, -66))
            .WithStates(
                new(ASM.kRestStateName, new Clip(Time.Step).Hold("", GroupAlpha, 0)), new("ui_in", drops) { Next = "lit" }, new("lit"),
                new(StageClearStar.LitState, new Clip(Time.Step).Hold("", GroupAlpha, 1).Hold("flash", Scale, 0)))
            .With(new ASM());
    }

    /// <summary>
    /// The dark shape of a star that is not earned. The centres lie 104 to each side, so two places
    /// of 212 span 208 + 212 = 420, the width of the area that holds them. The shape is 12 smaller
    /// than a star, so a star at the same place covers it.
    /// </summary>
    static RectNode StarPlace(string name, int side) => Area(name, StarSize, StarSize, x: side * 104).Tilted(side * -11)
        .WithChildren(Picture("", Art.Icon("star-fill"), StarSize - 12, StarSize - 12, ((Colour)"#0F3568").WithAlpha(0.4f)));

    /// <summary>
    /// The two cards fill the width of 544: 24 + 200, a gap of 16, 280, and 24 again. The list is
    /// 206 high and an award 38, so five take 190 and 16 are left for the sixth. The note about an
    /// unsent result starts hidden.
    /// </summary>
    static RectNode Figures() => PanelStack("", 544,
        Area("", 544, 224).WithChildren(
            Figure(ClearPanel.TextShotCount, Tone.Blue, TypeCommon.e_Common_Shot_Count, 200).At(24, 60),
            Figure(ClearPanel.TextTechnicalPoint, Tone.Gold, TypeCommon.e_Common_Tech_Point, 280).At(240, 60)),
        // Most plays earn up to five awards. Of a sixth a part is seen, so that it is looked for.
        Well("", 496, 220, onCream: true).WithChildren(
            ScrollArea("awards", 496, 206, 0, Award()).Renamed(("awards_content", ClearPanel.RectTransformTechnicalPointCellContainer))),
        Area(ClearPanel.RewardRoot, 544, 84).WithChildren(
            Treasure("", "coin", 48).Shifted(-90, 18), Treasure("", "coin", 60).Shifted(-64, 12),
            Label("", "+", Heavy(48), 36).Shifted(-2, 10),
            Label(StageClear.TextRewardCoin, "", Heavy(48).Left, 200).Shifted(116, 10).With(new CountingUp { Delay = Wipe + 0.4f })),
        Label(StageClear.TextUnsentNote, TypeSingle.e_ResultKeptUnsent, Regular(26), 496, lines: 3).Hidden(),
        Area("", 544, 16));

    static RectNode Figure(string name, Tone tone, Words unit, float width)
    {
        var number = Label(name, "", Heavy(76).Like(tone), width - 24).AtTop(8).With(new CountingUp { Delay = Wipe + 0.2f });
        return Card("", width, 152, Tone.OnCream).WithChildren(number, Unit("", unit, number, Heavy(22).Muted, width).AtBottom(10));
    }

    /// <summary>
    /// The entrance moves the inner "row" and not the root of the cell, so it does not disturb the
    /// position that the list gives to the cell.
    /// </summary>
    static RectNode Award() => Area(ClearPanel.RectTransformTechnicalPointCellRoot, 496, 38).WithChildren(Stretch("row").WithChildren(
            Icon("", "seal-check-fill", Tone.Gold.Edge, 28).AtLeft(20),
            Label(ClearPanel.TextTechnicalPointCellDescription, "", Regular(26).Left, 316).AtLeft(60),
            Label(ClearPanel.TextTechnicalPointCellScore, "", Heavy(26).Right, 100).AtRight(28)
                .WithChildren(Label("", "+", Heavy(26), 22).With(new LeadingSign()))))
        .WithAnimator(Motions.InOut(
            Motions.Fade(0, 1, 0.15f, length: 0.3f).Move("row", AnchoredX, (0, 24), (0.3f, 0, Ease.Back)), Motions.Fade(1, 0, Motions.OutSeconds)));

    /// <summary>Keeps its node directly before the right-aligned text of its parent.</summary>
    sealed class LeadingSign : Behaviour
    {
        /// <summary>
        /// Runs in every late step, so the sign follows when the text changes. The parent must be a
        /// RectNode with a Text.
        /// </summary>
        protected override void LateStep()
        {
            // The first term puts the right edge of the sign on that of the parent; the width of
            // the text then moves it left. With a parent of 100, a sign of 22 and a text of 40, x
            // is 39 - 40 = -1, so the sign ends at 10, where the text begins. A text that is too
            // wide counts as 100, which keeps the sign just outside the box.
            var sign = (RectNode)Node;
            var figure = (RectNode)Node.Parent!;
            sign.Anchored = new((figure.Size.X - sign.Size.X) / 2 - MathF.Min(figure.Get<Text>().Needed.X, figure.Size.X), 0);
        }
    }
}
