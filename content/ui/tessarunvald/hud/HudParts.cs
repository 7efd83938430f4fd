/*
 * Supplies the widgets of the HUD and the animator layers that move them. The widget methods build
 * named nodes, and Layers returns clips that reach these nodes by path, so a caller has to place
 * the widgets where the paths expect them. Most widgets have an outer node that sets the place and
 * an inner one that slides, so the animation never overwrites the layout. The table of slots feeds
 * the ability buttons as well as their layers, which keeps the two in step.
 */
using com.hud;
using com.tessarunvald.ui.game.hud00;
using Zarvo.Engine;
using static Zarvo.Content.HudKit;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The widgets that both versions of the HUD have, each with its animations.</summary>
static class HudParts
{
    /// <summary>
    /// These paths repeat the node names that Abilities and TargetBar give, and have to change with
    /// them.
    /// </summary>
    const string Slots = "ability_button_root/ability_button", Rings = "target_bar/target_bar_root/content_root";
    /// <summary>
    /// A scale, not a length: 52 / 112 is about 0.46, at which a slot of 112 looks 52 wide.
    /// </summary>
    const float SlotSize = 112, SmallSlot = 52 / SlotSize;

    /// <summary>
    /// For each slot, its node and the names of its two layers. The order counts, because
    /// SpreadLayer computes a slot's place from its index.
    /// </summary>
    static readonly (string Node, string Trigger, string Colour)[] slots =
    [
        ("abilitylist_01_root", "ability_01", "ability_1_color"), ("abilitylist_02_root", "ability_02", "ability_2_color"),
        ("abilitylist_03_root", "ability_03", "ability_3_color"), ("abilitylist_chara_root", "ability_character", "ability_character_color"),
    ];

    /// <param name="points">The path of the bar with the points.</param>
    public static AnimatorLayer[] Layers(string points) =>
    [
        Slides("ability_list", FromBottom, Slots), Slides("item", FromRight, "item/item_root"),
        Slides("pause", FromRight, "pause_button/button_root"),
        Slides("target_bar", FromLeft, "target_bar/target_bar_root"), WindLayer(), Slides("zoom", default),
        new("tp_update") { new("idle"), new("ui_in", Pop(points + "/medal", points + "/header_pt_base_number")) { Next = "idle" } },
        RingLayer(), SpreadLayer(), .. slots.SelectMany(SlotLayers),
        new("slidepad")
        {
            new("hidden", Alphas(0, "slidepad")),
            new("slidepad_in", Fades(0, 1, "slidepad")), new("slidepad_out", Fades(1, 0, "slidepad")),
        },
    ];

    /// <summary>
    /// The slots get no place here; SpreadLayer sets it in each of its states. The grey disc comes
    /// last so that it covers the thumbnail.
    /// </summary>
    public static RectNode Abilities() => Area("ability_button_root", 0, 0).AtBottom(0).WithChildren(Stretch("ability_button").WithChildren(
    [
        .. slots.Select(slot => Area(slot.Node, SlotSize, SlotSize).WithChildren(
            Area("button", SlotSize, SlotSize).With(TouchArea(), new ImageButton(), new HudPress()).WithChildren(
                Disc("", SlotSize, Tone.White.Edge, 0).Shifted(down: 5), Disc("", SlotSize, Palette.WallLip, 8)),
            Picture("thumbnail", null, 98, 98), Disc("grey", 98, "#AEB9CF", 0))),
    ]));

    /// <summary>
    /// The icon is larger than its tile on purpose. Centred, the tile covers 16 to 104 of the
    /// icon's 120 units, while the red disc drawn by ItemIcon reaches 96 + 18 = 114, so it sticks
    /// out at the corner.
    /// </summary>
    public static RectNode Item() =>
        Area("item", 88, 88).WithChildren(Stretch("item_root").WithChildren(TileButton(88, Picture("icon", null, 120, 120))));

    public static RectNode Pause() => Area("pause_button", 88, 88).AtTopRight(Margin, Margin).WithChildren(Stretch("button_root").WithChildren(
        TileButton(88, Pill("", 12, 36, Palette.Ink).Shifted(-12, -3), Pill("", 12, 36, Palette.Ink).Shifted(12, -3))));

    /// <summary>
    /// The "tp_update" layer looks for the medal and the number directly below the path given to
    /// Layers, so these nodes must be children of that node, without another one between.
    /// </summary>
    public static Node[] Points() =>
    [
        InkPill("", 172, 56).AtRight(0), Drawing("medal", "medal", 60).At(0, -5),
        Label("header_pt_base_number", "0", Heavy(34).White.Right, 118).AtRight(18),
    ];

    /// <summary>The number of rings that are left. Later the flag, and a pointer to it, take their place.</summary>
    public static RectNode TargetBar(params Node[] more)
    {
        // The pointer is 44 above the middle of "rotation", which has the same place and size as
        // the flag. Turning "rotation" therefore moves the pointer around the flag in a circle.
        var pointer = Drawing("gradation", "pointer", 36).Shifted(down: -44);
        pointer.Get<Image>().Material = SeeThrough("pointer");
        return Area("target_bar", 112, 56).At(Margin, 120).WithChildren(Stretch("target_bar_root").WithChildren(
        [
            Stretch("content_root").WithChildren(
                Stretch("rings").WithChildren(InkPill("", 96, 52).AtRight(0), Drawing("", "ring", 56).AtLeft(2)),
                Label("number", "", Heavy(32).White, 48).AtRight(6), Drawing("goal", "goal", 72).At(2, 16),
                Area("rotation", 72, 72).At(2, 16).WithChildren(pointer)),
            .. more,
        ]));
    }

    /// <summary>
    /// WindLayer slides "wind_root", and it scales and switches "wind_position". The node
    /// "rotation" is below both, so turning the arrow does not interfere with either.
    /// </summary>
    public static RectNode Wind() => Area("wind", 132, 52).AtTopRight(Margin, 126).WithChildren(Stretch("wind_root").WithChildren(
        InkPill("", 132, 52), Icon("", "wind", "#BFE9FF", 28).AtLeft(11),
        Area("txt_root", 30, 52).AtLeft(40).WithChildren(Label("wind_txt", "", Heavy(30).White, 30)),
        Area("wind_position", 0, 0).AtRight(30).WithChildren(new Node("rotation").WithChildren(HudModels.WindArrow()))));

    public static RectNode SlidePad()
    {
        // Made before the tree because the drop needs it as the sibling to point at. With the
        // stick straight to the right, PointsAtSibling gives -90 degrees, which turns the drop's
        // top to the right.
        var stick = Disc("slidepad_icon", 68, Palette.Gem, 7).WithShadow(3);
        // The pad's own radius decides the size, so the picture matches the area in which the
        // stick counts.
        var size = 2 * com.ui.SlidePad.GetRadiusPixels();
        return Stretch("slidepad").WithChildren(Picture("slidepad_bg", null, size, size).WithChildren(
            Drawing("", "drop", size * 1.45f).With(new PointsAtSibling { Sibling = stick }), stick));
    }

    /// <summary>A heart for one life. Those that the next shot costs are larger and have a white rim.</summary>
    [Template("ui/tessarunvald/hud/stamina")]
    [Template("ui/tessarunvald/hud/stamina01")]
    public static Node Heart() => Area("", 30, 30).WithChildren(Stretch("frame").WithChildren(
            Icon("", "heart-fill", "#7B8AA3", 30), Icon("use", "heart-fill", Colour.White, 41).Shifted(down: 0.5f), Treasure("content", "heart", 29)))
        .WithLayers(
            new("frame") { new("frame_out", Alphas(1, "frame")), new("frame_in") },
            new("content") { new("content_out", Alphas(0, "frame/content")), new("content_in", Alphas(1, "frame/content")) },
            new("use")
            {
                new("frame_not_use", Alphas(0, "frame/use").Hold("frame", Animated.Scale, 1)),
                new("frame_use",
                    new Clip(1.2f).Alphas(1, "frame/use").Move("frame", Animated.Scale, (0, 1), (0.2f, 1.1f), (0.6f, 1))) { Loop = true },
            });

    /// <summary>The backpack with the number of items that can be used.</summary>
    [Template("texture/tessarunvald/item_icon01", "M92 17L97 13V29")]
    [Template("texture/tessarunvald/item_icon02", "M91 16C92 11 101 12 101 17C101 21 95 24 91 28H101")]
    [Template("texture/tessarunvald/item_icon03", "M91 14C102 10 104 20 95 20C105 20 103 32 91 28")]
    public static Sprite ItemIcon(string digit) => Shapes.Draw($"""
        <g stroke="#22304A" stroke-width="3.5" stroke-linejoin="round" stroke-linecap="round" fill="#FFB52E">
          <path d="M53 40V35Q53 32 56 32H64Q67 32 67 35V40" fill="none"/>
          <path d="M40 79V52Q40 39 53 39H67Q80 39 80 52V79Q80 83 76 83H44Q40 83 40 79Z"/>
          <path d="M49 83V67Q49 63 53 63H67Q71 63 71 67V83M49 71H71M63 71V75M56 51H64"/>
        </g>
        <circle cx="96" cy="21" r="18" fill="#FF5E5B" stroke="#FFFFFF" stroke-width="3"/>
        <path d="{digit}" fill="none" stroke="#FFFFFF" stroke-width="4" stroke-linejoin="round" stroke-linecap="round"/>
        """, 120, 120);

    [Template("Material/ingame/zarvo_ingame_slidepad")]
    public static Material SlidePadMaterial() => SeeThrough(null);

    // A model does not fade with the widgets around it, so the arrow is made small instead.
    static AnimatorLayer WindLayer()
    {
        const string arrow = "wind/wind_root/wind_position";
        var layer = Slides("wind", FromRight, "wind/wind_root");
        // The indices follow the order in HudKit.InOut: 0 is "hidden", 1 is "ui_in" and 2 is
        // "ui_out". If that order changes, these lines change the wrong clips.
        layer.States[0].Clip!.Move(arrow, Animated.Active, (0, false));
        layer.States[1].Clip!.Move(arrow, Animated.Active, (0, true)).Scales(0.1f, 1, arrow);
        // The arrow is switched off at 0.14, just before the clip ends at 0.15. The last pose is
        // kept, so a small arrow would otherwise remain.
        layer.States[2].Clip!.Move(arrow, Animated.Active, (0, true), (0.14f, false)).Scales(1, 0.1f, arrow);
        return layer;
    }

    /// <summary>
    /// Shows either the count or the goal. Each state sets the alphas of both groups, so they
    /// cannot stay visible together. "goal_in" has no next state and thus keeps the flag; the count
    /// vanishes at once while the flag grows.
    /// </summary>
    static AnimatorLayer RingLayer()
    {
        string[] count = [Rings + "/rings", Rings + "/number"], goal = [Rings + "/goal", Rings + "/rotation"];
        return new("target_update")
        {
            new("idle", Alphas(1, count).Alphas(0, goal)),
            new("ui_in", Pop(count).Alphas(1, count).Alphas(0, goal)) { Next = "idle" },
            new("goal_in", Fades(0, 1, goal).Scales(0.3f, 1, goal).Alphas(0, count)),
        };
    }

    static AnimatorLayer SpreadLayer()
    {
        // The slots start 0.04 seconds apart and take 0.25 each, so the last of four ends at 3 *
        // 0.04 + 0.25 = 0.37. A fifth slot would need 0.41.
        Clip gathered = new(), spreads = new(0.37f), gathers = new(0.15f);
        for (var i = 0; i < slots.Length; i++)
        {
            var path = $"{Slots}/{slots[i].Node}";
            var start = i * 0.04f;
            // Gathered slots are 56 apart, which leaves 4 between widths of 52. Spread ones are
            // 136 apart, at -204, -68, 68 and 204, which leaves 24 between widths of 112.
            Vec2 small = new(-77 + 56 * i, 54), large = new(-204 + 136 * i, 82);
            gathered.Move(path, Animated.Anchored, (0, small)).Hold(path, Animated.Scale, SmallSlot);
            spreads.Move(path, Animated.Anchored, (start, small), (start + 0.25f, large, Ease.Back))
                .Move(path, Animated.Scale, (start, SmallSlot), (start + 0.25f, 1, Ease.Back));
            // All slots return at the same time. Scales runs over the whole clip, so the 0.15 of
            // the movement has to equal the length given above.
            gathers.Move(path, Animated.Anchored, (0, large), (0.15f, small)).Scales(1, SmallSlot, path);
        }
        return new("ability_spread") { new("gathered", gathered), new("ability_spread", spreads), new("ability_spread_out", gathers) };
    }

    /// <summary>
    /// Gives a slot two independent layers, one for its presence and one for its grey cover, so
    /// that it can turn grey without being shown or hidden again.
    /// </summary>
    static AnimatorLayer[] SlotLayers((string Node, string Trigger, string Colour) slot)
    {
        var path = $"{Slots}/{slot.Node}";
        return
        [
            new(slot.Trigger)
            {
                // Only the thumbnail grows, because the scale of the slot itself belongs to
                // SpreadLayer and two layers would compete for it. Alphas and Fades also switch
                // touches, so an empty slot takes none, and a leaving one stops taking them as
                // soon as its fade begins.
                new("empty", Alphas(0, path)), new(slot.Trigger + "_in", Fades(0, 1, path).Scales(0.4f, 1, path + "/thumbnail")),
                new(slot.Trigger + "_out", Fades(1, 0, path)),
            },
            // This layer fades the grey cover of a slot, so "ui_in" shows the grey.
            new(slot.Colour) { new("ui_out", Fades(0.75f, 0, path + "/grey")), new("ui_in", Fades(0, 0.75f, path + "/grey")) },
        ];
    }
}
