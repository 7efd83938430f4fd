/*
 * Builds the scrolling credits and the animated picture that pops up around them. Make stacks an
 * island drawing and six text sections in a scroll area, then hands the view the drag component of
 * that area and six sprites. Five nodes named locale mark places near the edges, and the states
 * from Appearance move and scale the picture.
 */
using com.popup.credit;
using kx.frontend.gui;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine.TypeDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The text of the credits, and the places around it where pictures pop up.</summary>
static class CreditContent
{
    /// <summary>
    /// A section takes two consecutive messages, heading first: index 0 uses 1201 and 1202, index 5
    /// uses 1211 and 1212. Another section therefore needs the next two messages.
    /// </summary>
    const int FirstText = 1201, Sections = 6;
    const float Seconds = 2.4f;

    [Template(Credit.PrefabName)]
    public static Node Make()
    {
        var page = ScrollArea("scrollRect", SimpleWidth, 720, 64,
            [Drawing("", "island", 360).WithChildren(Drawing("", "mayo", 150).Shifted(down: -76)), .. Enumerable.Range(0, Sections).Select(Section)]);
        // The null-forgiving mark relies on ScrollArea having set Content.
        page.Get<ScrollView>().Content!.Padded(150, 300);
        var view = new PopupCreditView
        {
            dragBase = page.Add(new EventDragBase()),
            charaSprites = [.. new[] { "mayo", "monkey", "star", "heart", "coin", "gem" }.Select(Art.Drawing)],
        };
        return PopupBody(SimpleWidth, 744, page.AtTop(8),
            Area("locale1").AtLeft(-8), Area("locale2").AtTopRight(4, 60), Area("locale3").AtBottomRight(4, 30), Area("locale4").At(0, 20),
            Area("locale5").AtBottomLeft(0, 20),
            Picture("ccreditCharaImage", null, 84, 84).Hidden().WithStates(
                new("resting", new Clip(Time.Step).Hold("", Animated.Scale, 0)), Appearance("scale", 0), Appearance("upper_move", 120),
                Appearance("under_move", -120)))
            .WithView(view);
    }

    static RectNode Section(int index) => Stack("", 440, 8,
        Label("", (e_Option, FirstText + 2 * index), Heavy(32).In(Tone.Blue.Edge), 420),
            Paragraph("", (e_Option, FirstText + 2 * index + 1), Regular(26), 400));

    /// <summary>
    /// The scale grows to 1 within 0.3 seconds, holds until 2.2 and is back at 0 at 2.4, which is
    /// also the scale that resting holds. Meanwhile the height runs from -rise to rise: upper_move
    /// goes from -120 to 120, under_move the other way, and scale stays in place.
    /// </summary>
    static AnimatorState Appearance(string name, float rise) => new(name, new Clip(Seconds)
        .Move("", Animated.Scale, (0, 0), (0.3f, 1, Ease.Back), (Seconds - 0.2f, 1), (Seconds, 0, Ease.In))
        .Move("", Animated.Anchored, (0, new Vec2(0, -rise)), (Seconds, new Vec2(0, rise))))
    { Next = "resting" };
}
