/*
 * Builds the two roulettes from one layout and the clips that play a spin. Make assembles the
 * scene, the controls and a flash that covers the screen, then adds the states to the animator. A
 * spin goes through WindUp and then Spin, and each ends with an event that tells the shared
 * sequence to go on. Spin leaves the screen covered by the flash; AtRest puts the moved parts back
 * while the screen hides, and the entrance clip clears the flash. The clips address nodes by path,
 * so the names in Make and the constants belong together.
 */
using kx.frontend.asm;
using view;
using Zarvo.Engine;
using static com.outgame.roulette.UI;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>
/// The roulettes. Every spin looks the same, whatever the server has drawn, so the wheels hold closed presents: one comes up to the pointer,
/// grows, and opens in a flash.
/// </summary>
static class RouletteScreen
{
    const string SpinSound = "sound/se/common/se_roulette";
    /// <summary>
    /// Paths from the root, made of the names that Make gives to its nodes. If a node is renamed or
    /// moved there, its path must follow, or the clips lose their target.
    /// </summary>
    const string Stand = "scene/stand", Wheel = $"{Stand}/wheel", Pointer = $"{Stand}/pointer", Controls = "controls", Flash = "flash";
    /// <summary>The present at the pointer after a spin, and the one that then rises from its place.</summary>
    const string Chosen = $"{Wheel}/chosen", Opened = $"{Stand}/opened";
    const float PresentRadius = 132, PresentSize = 84;
    /// <summary>
    /// WindUp ends at WindUpDegrees and Spin starts there, so the wheel does not jump between the
    /// two clips. Of the 3 s of the spin, the wheel rolls for 2; the last second belongs to the
    /// present.
    /// </summary>
    const float WindUpSeconds = 0.9f, RollSeconds = 2, SpinSeconds = 3, WindUpDegrees = -200;
    /// <summary>Whole turns, so that the first present is at the pointer again.</summary>
    const float StopDegrees = -3 * 360;

    [Template("ui/roulette/roulette_1")]
    public static Node Island() => Make(Tone.Coral, 8, 1103, 1105);

    [Template("ui/roulette/roulette_2")]
    public static Node WindyWeek() => Make(Tone.Purple, 6, 1102, 1106);

    /// <param name="leftFriend">The model of a character that can be won; it stands beside the wheel.</param>
    static RectNode Make(Tone rim, int presents, int leftFriend, int rightFriend)
    {
        // The order decides what covers what. The hub and the pointer are beside the wheel and not
        // in it, so they do not turn with it. The invisible "opened" comes last, to rise above
        // everything else, and lies exactly over the present at the top of the wheel.
        var stand = Area("stand", 480, 480).WithChildren(
            Picture("", Foot(rim), 170, 100).AtBottom(-70), Picture("", Rim(rim), 480, 480).WithShadow(),
            Picture("wheel", Sectors(presents), 404, 404).WithChildren([.. Enumerable.Range(0, presents).Select(i => OnWheel(i, presents))]),
            Pill("", 100, 100, Colour.White).WithShadow(4).WithChildren(Treasure("", "star", 76)), Pin().AtTop(-46),
            Treasure("opened", "gift", PresentSize).Shifted(down: -PresentRadius).Unseen());
        var scene = Area("scene", 640, 640).Shifted(down: -20).Enters(Entrance.Grow, 0).WithChildren(
            Rays("", 1000), Drawing("", "island", 600).Shifted(down: 318), stand,
            Character(leftFriend, 120, 14, 0.3f).Shifted(right: -196, down: 230),
            Character(rightFriend, 120, -14, 0.8f).Shifted(right: 196, down: 230),
            Sparkle(246, -200, 40, 0.2f));
        var controls = Stretch(Controls).WithChildren(
            Pennant("", "", 400, Tone.Purple).TextNamed("TitleTxt"), Period().At(24, 196),
            Tile("ContentListBtn", Sticker("", "list-magnifying-glass", Palette.Attention), TypeRoulette.e_RoulettePrizesBtn)
                .AtTopRight(24, 108).Enters(Entrance.FromRight),
            Arrow("ArrowLeftBtn", pointsRight: false).AtLeft(12).Shifted(down: -20),
            Arrow("ArrowRightBtn", pointsRight: true).AtRight(12).Shifted(down: -20), Price().AtBottom(164).Enters(Entrance.Rise));
        // The root and the view get the same instance, so the events in the clips reach the
        // sequence that the view works with.
        var sequence = new ASM { sounds = [SpinSound] };
        var root = ScreenRoot(scene, controls, Stretch(Flash).With(IgnoreTouches(new Image())).Unseen()).With(sequence);

        // A spin ends with the flash at full strength. Without this, it would still cover the
        // screen at the next entrance.
        root.Get<Animator>().Controller!.Clips[kInAnimTriggerName].Hold(Flash, Animated.GroupAlpha, 0);
        // The event is at the very end of the clip, so the sequence ends only when the screen has
        // gone.
        var leaves = root.Get<Animator>().Controller!.Layers[0].First(state => state.Name == kOutAnimTriggerName).Clip!;
        leaves.AddEvent(leaves.Length, ASM.kAnimatorFunctionNameEndASM);
        // Both directions play the same spin, so one state takes both triggers. The wind-up and
        // the spin name no next state; another trigger has to lead on from them.
        return root.WithStates(
                new(kStartAnimTriggerName, WindUp()), new(kHorizontalAnimTriggerName, Spin()) { Triggers = [kVerticalAnimTriggerName] },
                new(kStandbyAnimTriggerName, AtRest(Motions.Fade(1, 0, Motions.OutSeconds))) { Next = "hidden" },
                new(kChangeAnimTriggerName, Change()) { Next = "shown" })
            .WithView(new OutGameRouletteView { RouletteASM = sequence });
    }

    /// <summary>
    /// The wheel first swings back to 24 degrees, then speeds up the other way to -200. The sound
    /// starts at 0.4 s, at the turning point.
    /// </summary>
    static Clip WindUp() => new Clip(WindUpSeconds)
        .Move(Controls, Animated.GroupAlpha, (0, 1), (0.2f, 0))
        .Move(Wheel, Animated.Angles, (0, Turned(0)), (0.4f, Turned(24), Ease.Out), (WindUpSeconds, Turned(WindUpDegrees), Ease.In))
        .AddEvent(0.4f, nameof(ASM.PlaySound), SpinSound).AddEvent(WindUpSeconds, ASM.kAnimatorFunctionNameEndASM);

    /// <summary>
    /// The wheel slows down from -200 to -1080 degrees. The pointer swings between 0 and 18 degrees
    /// at 19 keys, the last of them at 0: its first swing takes about 0.06 s, its last about 0.47
    /// s. At 2.15 s "chosen" and "opened" change places in one step, unnoticed because they match
    /// in place and size. The present then grows in the middle, shakes from 2.6 to 2.96 s by 0, -8,
    /// 0, 8, 0, -8, 0 degrees, and the flash is complete when the sequence goes on.
    /// </summary>
    static Clip Spin() => new Clip(SpinSeconds)
        .Hold(Controls, Animated.GroupAlpha, 0)
        .Move(Wheel, Animated.Angles, (0, Turned(WindUpDegrees)), (RollSeconds, Turned(StopDegrees), Ease.Out))
        .Move(Pointer, Animated.Angles, [.. Enumerable.Range(0, 19).Select(i => (Key)(TimeOfTick(i / 18f), Turned(i % 2 * 18), Ease.Linear))])
        .Move(Chosen, Animated.GroupAlpha, (0, 1), (RollSeconds + 0.15f, 0, Ease.Step))
        .Move(Opened, Animated.GroupAlpha, (0, 0), (RollSeconds + 0.15f, 1, Ease.Step))
        .Move(Opened, Animated.Anchored, (0, OnTop), (RollSeconds + 0.15f, OnTop), (RollSeconds + 0.6f, Vec2.Zero, Ease.Back))
        .Move(Opened, Animated.Scale, (0, 1), (RollSeconds + 0.15f, 1), (RollSeconds + 0.6f, 3, Ease.Back), (SpinSeconds, 3.6f, Ease.In))
        .Move(Opened, Animated.AngleZ, [.. Enumerable.Range(0, 7).Select(i => (Key)(RollSeconds + 0.6f + i * 0.06f, i % 2 * (i % 4 - 2) * 8f))])
        .Move(Flash, Animated.GroupAlpha, (SpinSeconds - 0.3f, 0), (SpinSeconds, 1, Ease.In))
        .AddEvent(SpinSeconds, ASM.kAnimatorFunctionNameEndASM);

    /// <summary>
    /// Upwards is positive here, so this is the same place as the shift down by -PresentRadius in
    /// Make.
    /// </summary>
    static Vec2 OnTop => new(0, PresentRadius);

    /// <summary>When the pointer clicks, for a wheel that slows down evenly.</summary>
    /// <param name="way">How much of its way the wheel has done, from 0 to 1.</param>
    static float TimeOfTick(float way) => RollSeconds * (1 - MathF.Sqrt(1 - way));

    /// <summary>
    /// Shows the screen with the wheel swinging in from a quarter turn. Clears the flash too, in
    /// case one is left.
    /// </summary>
    static Clip Change() => Motions.Fade(0, 1, Motions.OutSeconds, length: 0.5f)
        .Move(Wheel, Animated.Angles, (0, Turned(90)), (0.5f, Turned(0), Ease.Back))
        .Hold(Flash, Animated.GroupAlpha, 0);

    /// <summary>
    /// Adds to a clip that hides the screen: puts everything back that a spin has moved. The flash covers that, and goes when the screen is shown
    /// again.
    /// </summary>
    static Clip AtRest(Clip hides) => hides
        .Move(Wheel, Animated.Angles, (0, Turned(0))).Hold(Controls, Animated.GroupAlpha, 1)
        .Hold(Chosen, Animated.GroupAlpha, 1).Hold(Opened, Animated.GroupAlpha, 0);

    /// <summary>
    /// The degrees are not reduced to one turn: the spin needs -1080 to differ from 0.
    /// </summary>
    static Vec3 Turned(float degrees) => new(0, 0, degrees);

    /// <summary>
    /// The area has its centre on that of the wheel, so tilting it carries the present around the
    /// rim. Of 8 presents, the one with index 2 gets -90 degrees. Index 0 is not tilted and is at
    /// the pointer; only it has a name, because the clips hide it.
    /// </summary>
    static RectNode OnWheel(int index, int count) => Area(index == 0 ? "chosen" : "").Tilted(-360f * index / count)
        .WithChildren(Treasure("", "gift", PresentSize).Shifted(down: -PresentRadius));

    static RectNode Period() => Pill("PeriodRoot", 372, 38, Palette.Ink).Hidden().WithChildren(
        Icon("", "calendar-dots-fill", Colour.White, 24).AtLeft(14),
        Label("StartDayTxt", "", Heavy(22).White, 148).AtLeft(42), Label("", "–", Heavy(22).White, 24).AtLeft(188),
        Label("EndDayTxt", "", Heavy(22).White, 148).AtRight(12));

    /// <summary>
    /// Starts as a plain price in coins. The line through the price, the arrow, the sale price, the
    /// tag, the time left and the gem are hidden at first. The line is a child of the old price, so
    /// it stays on it.
    /// </summary>
    static RectNode Price() => Card("", 352, 92).WithChildren(
        Row("", 10,
            Treasure("IconCoin", "coin", 58),
            Label("PriceTxt", "", Heavy(40), 92).WithChildren(Pill("CrossOutLineObj", 76, 6, Tone.Coral.Face).Tilted(12).Hidden()),
            Icon("AllowTxtObj", "caret-right-fill", Palette.Muted, 24).Hidden(),
            Label("SalePriceTxt", "", Heavy(56).In(Tone.Coral.Edge), 112).Hidden()).Shifted(down: -2),
        Treasure("IconRuby", "gem").Hidden(),
        Stretch("SaleAnimator").WithAnimator(Motions.InOut()).WithChildren(
            Tag("SaleTxtObj", TypeRoulette.e_RouletteSale, 100).At(-12, -24).Tilted(8).Hidden(),
            Pill("", 176, 36, Palette.Ink).AtTopRight(-4, -28).Hidden().WithChildren(Label("LeftTxt", "", Heavy(22).White, 164))));

    static RectNode Pin()
    {
        var pin = Picture("pointer", Shapes.Draw("""
            <path d="M32 88 L7 40 A27 27 0 1 1 57 40 Z" fill="#FFC233" stroke="#9A5A0C" stroke-width="4" stroke-linejoin="round"/>
            <circle cx="32" cy="30" r="9" fill="#FFFFFF"/>
            """, 64, 92), 64, 92);
        // Puts the axis in the white hole, so that the pointer swings around it: the hole is 30
        // below the top of 92, which is about 0.67 from the bottom.
        pin.Pivot = new(0.5f, 0.67f);
        return pin;
    }

    static Sprite Foot(Tone tone) => Shapes.Draw($"""
        <path d="M26 6 H144 L162 92 H8 Z" fill="{Shapes.Hex(tone.Edge)}" stroke="{Shapes.Hex(tone.Edge)}" stroke-width="12" stroke-linejoin="round"/>
        """, 170, 100);

    static Sprite Rim(Tone tone)
    {
        // Sixteen lamps, 22.5 degrees apart. They start at 11.25, half a step, so that none is
        // hidden behind the pointer at the top. The invariant format is needed because a decimal
        // comma would spoil the SVG.
        var lamps = Enumerable.Range(0, 16).Select(i => FormattableString.Invariant(
            $"""<circle cy="-222" r="7.5" fill="{(i % 2 == 0 ? "#FFD23F" : "#FFFFFF")}" transform="rotate({11.25 + 22.5 * i})"/>"""));
        return Shapes.Draw($"""
            <g transform="translate(240 238)">
              <circle cy="4" r="238" fill="{Shapes.Hex(tone.Edge)}"/><circle r="238" fill="{Shapes.Hex(tone.Face)}"/>
              <circle cy="2" r="208" fill="#FFD23F"/>{string.Concat(lamps)}
            </g>
            """, 480, 480);
    }

    /// <summary>
    /// Draws the sectors of the wheel. The count must be 6 or 8: anything but 6 takes the eight
    /// colours, and the number of colours decides how many sectors are drawn.
    /// </summary>
    static Sprite Sectors(int count)
    {
        string[] colours = count == 6
            ? ["#FFE08A", "#FFF6E3", "#7FD0FF", "#FFF6E3", "#A5E36F", "#FFF6E3"]
            : ["#FF8E8B", "#FFF6E3", "#7FD0FF", "#FFF6E3", "#B9A2FF", "#FFF6E3", "#A5E36F", "#FFF6E3"];
        // Half a sector to each side of the upright, so that a sector is centred on its present.
        // For 6 sectors, half is 30 degrees, which gives x = 100 and y = 173.2.
        var y = 200 * MathF.Cos(MathF.PI / count);
        var x = 200 * MathF.Sin(MathF.PI / count);
        // Each sector is drawn at the top and then turned. The division is in whole numbers, which
        // is exact for steps of 60 and 45 degrees.
        var sectors = colours.Select((colour, i) => FormattableString.Invariant($"""
            <path d="M0 0 L{-x} {-y} A200 200 0 0 1 {x} {-y} Z" fill="{colour}" stroke="#FFFFFF" stroke-width="3"
                  transform="rotate({360 * i / count})"/>
            """));
        // The middle is at 202 and the radius is 200, which leaves room for the outer half of the
        // white outline, 1.5 wide.
        return Shapes.Draw($"""
            <g transform="translate(202 202)">
              {string.Concat(sectors)}<circle r="195" fill="none" stroke="#22304A" stroke-opacity="0.1" stroke-width="12"/>
            </g>
            """, 404, 404);
    }
}
