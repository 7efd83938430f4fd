/*
 * Builds the node tree for one area on the map, and the animations that select, lock and release
 * it. Make puts the island and the name card under one button, adds a hidden dot beside it, and
 * attaches two views to the marker. Clips find their targets by path, so the node names in
 * IslandWithScenery and NameCard must agree with the path constants. The area, the trophy badge,
 * each group of sparkles and the dot have states of their own, with paths that start at their own
 * node.
 */
using view.outgame.single.areaselect.area;
using view.outgame.single.areaselect.route;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The template of every area on the world map: places for its island and scenery, its card, and the dots of its route.</summary>
static class AreaMarker
{
    /// <summary>
    /// SelectedScale is the end of the growing clip and the start of the shrinking one, so the
    /// island does not jump between them.
    /// </summary>
    const float CardWidth = 296, SelectedScale = 1.18f;
    // Paths from the node with the area's animator.
    const string Isle = "button_root/isle", Lock = "button_root/isle/lock", Clouds = "button_root/isle/clouds", Glow = "button_root/glow";
    /// <summary>
    /// The locked card and the ring lie over the plain card and stay unseen until a state raises
    /// their alpha.
    /// </summary>
    const string LockedCard = "button_root/label/plate/locked", Ring = "button_root/label/plate/ring";

    /// <summary>
    /// The name becomes that of the outermost node, which carries the canvas and both views. The
    /// animator sits one level lower, on "animator_area_root".
    /// </summary>
    public static RectNode Make(string name)
    {
        // The map is centred on the area's position. The island is below that, to leave room for the next one above.
        var button = Area("button_root", 300, 300).Shifted(down: 110).AsButton().WithChildren(
            Picture("glow", Halo, 560, 400).Unseen(), IslandWithScenery(), Area("label", 0, 0).Shifted(down: 64).WithChildren(NameCard()));
        // The view plays the tap sound itself, because some taps are ignored.
        button.Get<com.hud.ButtonAttribute>().Enabled = false;

        // The dot stays outside "animator_area_root", so the selection clips of the area do not
        // reach it.
        var marker = Area(name).With(new Canvas()).WithChildren(Area("animator_area_root").WithStates(States()).WithChildren(button), Dot());
        // These are found by name, so the tree must be complete by now, and renaming either node
        // breaks the search. The view receives them as the nodes that pinching should not scale.
        RectNode[] signs = [marker.FindAny<RectNode>("lock"), marker.FindAny<RectNode>("animator_state_badge")];
        return marker
            .WithView(new OutGameSingleAreaSelectAreaView { _canvas_list = [marker.Get<Canvas>()], _ignore_pinch_scaling_targets = signs })
            .WithView<OutGameSingleAreaSelectRouteView>();
    }

    /// <summary>
    /// The drawing has the same proportions as its picture in Make: 140 by 100 units, shown four
    /// times as large at 560 by 400.
    /// </summary>
    static Sprite Halo => Shapes.Draw("""
        <radialGradient id="halo">
          <stop stop-color="#FFFFFF" stop-opacity=".6"/><stop offset="1" stop-color="#FFFFFF" stop-opacity="0"/>
        </radialGradient>
        <ellipse cx="70" cy="50" rx="70" ry="50" fill="url(#halo)"/>
        """, 140, 100);

    // The position of the island is the middle of its turf.
    static RectNode IslandWithScenery() => Area("isle").WithChildren(
        Area("rainbow_effect_root").Hidden().WithChildren(
            Area("rainbow_effect_layout", 300, 240).Shifted(down: -100).With(new Column()).WithChildren(Drawing("", "rainbow", 300))),
        Picture("image_area_icon", null, 370, 160).Shifted(down: 24),
        Picture("image_around_object_upper_left", null, 200, 200).Shifted(-52, -89),
        Picture("image_around_object_upper_right", null, 150, 150).Shifted(72, -60),
        Picture("image_around_object_lower_left", null, 52, 52).Shifted(-8, 4),
        Picture("image_around_object_lower_right", null, 56, 56).Shifted(104, -10),
        Twinkles("particle_clear_root", Colour.White, new(-136, 56), new(140, 96)),
        Twinkles("particle_complete_root", "#FFDF7A", new(26, 150), new(-156, 118), new(164, 30)),
        Area("clouds").Unseen().WithChildren(Drawing("", "cloud", 130).Shifted(-124, 22), Drawing("", "cloud", 116).Shifted(130, 14)),
        PadlockBurst.Make("lock", 72).Shifted(down: -4));

    /// <summary>
    /// The locked card is 148 high, and its upper 84 units lie exactly over the plain card. Its
    /// dark plate covers 76 to 136 units from the top (148 - 12 - 60 = 76), which leaves the upper
    /// part for the name and the level. Those two labels come later in the list, so they are drawn
    /// over either card.
    /// </summary>
    static RectNode NameCard() => Area("plate", CardWidth, 84).AtTop(0).WithChildren(
        Card("", CardWidth, 84),
        TimerPill("rect_transform_countdown_timer_root", 260).AtBottom(-54).TextNamed("TextCountdownTimer"),
        Card("locked", CardWidth, 148, Tone.Locked).AtTop(0).Unseen().WithChildren(
            Plate("", CardWidth - 16, 60, 16, "#5B6B88").AtBottom(12)
                .WithChildren(Label("TextUnlockCondition", "", Heavy(22).White, CardWidth - 32, lines: 2))),
        Area("ring", CardWidth, 84).AtTop(0).Unseen().WithChildren(SelectionRing("")),
        Label("TextAreaName", "", Heavy(28), CardWidth - 32).AtTop(8),
        Label("TextLevelNamber", "", Heavy(22).Muted, CardWidth - 32).AtTop(43),
        Area("animator_state_badge", 0, 0).AtLeft(12)
            .WithStates(Badge("badge_none", null), Badge("badge_clear", "silver"), Badge("badge_complete", "gold"))
            .WithChildren(Trophy("silver"), Trophy("gold")),
        Tag("image_badge_tour", TypeSingle.e_TourBadge, 88, Tone.Purple).At(-14, -26).Tilted(6),
        Tag("image_badge_superplay", TypeSingle.e_ReplayBadge, 112, Tone.Blue).AtTop(-30),
        Tag("new_icon_root", TypeSingle.e_AreaNewBadge, 84).AtTopRight(-14, -26).Tilted(-6));

    // A trophy is anchored on the right, so that it does not grow over the card when the map is zoomed out.
    static RectNode Trophy(string metal) => Treasure(metal, $"trophy_{metal}", 72).AtRight(0).Tilted(8);

    /// <summary>
    /// Each state sets both trophies, so none is left over from the state before. For "badge_none"
    /// the trophy is null, which equals neither name, and both are switched off.
    /// </summary>
    static AnimatorState Badge(string name, string? trophy) =>
        new(name, new Clip().Hold("silver", Animated.Active, trophy == "silver" ? 1 : 0).Hold("gold", Animated.Active, trophy == "gold" ? 1 : 0));

    /// <summary>
    /// Each place is measured from the middle of the island with Y up, one sparkle for each. The
    /// root stays hidden until something else shows it.
    /// </summary>
    static RectNode Twinkles(string name, Colour colour, params Vec2[] places)
    {
        // A sparkle starts before 1.2 seconds and lasts 1.2 seconds, so all of them finish within
        // this length. A longer delay or pulse needs a longer clip.
        const float seconds = 2.4f;
        var root = Area(name).Hidden();
        var clip = new Clip(seconds);
        foreach (var (i, place) in places.Index())
        {
            // The name carries the index because the clip finds each sparkle by it. Y is negated
            // because Shifted counts downwards.
            root.WithChildren(Picture($"sparkle{i}", Art.Drawing("sparkle"), 36, 36, colour).Shifted(place.X, -place.Y));
            // Spreads the starts evenly over 1.2 seconds: three places start at 0, 0.4 and 0.8,
            // and the last pulse ends at 2.0.
            var start = i * 1.2f / places.Length;
            // The pulse ends at the alpha it began with, so the loop repeats without a jump.
            clip.Move($"sparkle{i}", Animated.Alpha, (start, 0.15f), (start + 0.4f, 1), (start + 1.2f, 0.15f));
        }
        return root.WithStates(new AnimatorState("twinkle", clip) { Loop = true });
    }

    /// <summary>
    /// The heights passed to Selection are those of the two cards, 84 for an open area and 148 for
    /// a locked one. "ui_lock" names no next state, while the selection states and "ui_release" go
    /// on to "rest", which animates nothing. In "ui_release" the card and the clouds start to fade
    /// at 0.55 seconds, the moment the padlock bursts, and the clouds are gone at 1.05, when the
    /// clip ends.
    /// </summary>
    static AnimatorState[] States() =>
    [
        new("rest"),
        new("ui_in", Selection(true, 84)) { Next = "rest" },
        new("ui_out", Selection(false, 84)) { Next = "rest" },
        new("ui_with_lock_in", Selection(true, 148).Move(Lock, Animated.AngleZ, (0, 0), (0.1f, 10), (0.2f, -8), (0.3f, 0))) { Next = "rest" },
        new("ui_with_lock_out", Selection(false, 148)) { Next = "rest" },
        new("ui_lock", new Clip().Hold(LockedCard, Animated.GroupAlpha, 1).Hold(Clouds, Animated.GroupAlpha, 1)
            .Hold($"{Lock}/padlock", Animated.GroupAlpha, 1)),
        new("ui_release", new Clip(PadlockBurst.Ends).BurstPadlock(Lock)
            .Move(LockedCard, Animated.GroupAlpha, (PadlockBurst.Bursts, 1), (PadlockBurst.Bursts + 0.2f, 0))
            .Move(Clouds, Animated.GroupAlpha, (PadlockBurst.Bursts, 1), (PadlockBurst.Ends, 0))
            .Move(Clouds, Animated.ScaleX, (PadlockBurst.Bursts, 1), (PadlockBurst.Ends, 1.4f, Ease.Out))) { Next = "rest" },
    ];

    /// <summary>
    /// Makes both directions from one description, so that selecting and deselecting stay mirror
    /// images.
    /// </summary>
    static Clip Selection(bool isSelected, float cardHeight)
    {
        // Here 0 means unselected and 1 selected. Lerp turns them into scales: selecting goes from
        // 1 to 1.18, and deselecting from 1.18 to 1.
        var (seconds, from, to) = isSelected ? (Motions.InSeconds, 0f, 1f) : (Motions.OutSeconds, 1f, 0f);
        // The ring fades over OutSeconds in both directions, unlike the glow. Its height and
        // position change together: a height of 84 puts it at -42 and 148 at -74, so its upper
        // edge stays on that of the card.
        return new Clip(seconds)
            .Move(Isle, Animated.Scale, (0, float.Lerp(1, SelectedScale, from)), (seconds, float.Lerp(1, SelectedScale, to), Ease.Back))
            .Move(Glow, Animated.GroupAlpha, (0, from), (seconds, to))
            .Move(Ring, Animated.GroupAlpha, (0, from), (Motions.OutSeconds, to))
            .Hold(Ring, Animated.Height, cardHeight).Hold(Ring, Animated.AnchoredY, -cardHeight / 2);
    }

    // A dot is dark while the route is closed, and white when it is open.
    static RectNode Dot() => Pill("dot_template", 14, 14, ((Colour)"#0E5C94").WithAlpha(0.45f)).Hidden().WithStates(
        new AnimatorState("closed"),
        new("ui_wait", new Clip().Move("", Animated.Colour, (0, Colour.White))),
        new("ui_in", new Clip(0.3f).Move("", Animated.Colour, (0, Colour.White)).Move("", Animated.Scale, (0, 2), (0.3f, 1))) { Next = "ui_wait" });
}
