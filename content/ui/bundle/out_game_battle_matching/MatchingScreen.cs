using com.outgame.battle.matching;
using kx.frontend.gui;
using Zarvo.Engine;
using static com.outgame.battle.common.Base;
using static Zarvo.Content.Kit;
using Role = com.hud.ButtonAttribute.Attribute;

namespace Zarvo.Content;

/// <summary>Everything over the split stadium before and after a battle. Code switches the widgets on and off one by one.</summary>
static class MatchingScreen
{
    const string Gold = "#FFB52E";

    [Template(PrefabNameRank)]
    public static Node Ranked() => Make();

    [Template(PrefabNameFree)]
    public static Node Friendly() => Make(
        Card("room_bg", 280, 100).AtTopRight(24, 100).WithChildren(
        [
            Label("room_title", "", Heavy(22).Muted, 240).AtTop(2),
            .. Free.Digits.Select((digit, place) =>
                Well("", 46, 54).AtBottomRight(15 + place * 51, 11).WithChildren(Label(digit, "", Heavy(40), 46))),
            PushButton("room_button", "", Tone.Blue, 136, 88, 26).WithoutLock().AtTopRight(0, 240),
        ]),
        BlankButton("open_button", Tone.Blue, 136, 128, 24, Pill("open_button_base", 52, 52, Colour.White).Shifted(down: -28),
            Sticker("open_button_icon", "door-open", Palette.Attention, 38).Shifted(down: -28),
            Label("open_text", "", Heavy(22).White, 124, lines: 2).Shifted(down: 28)).WithoutLock().AtBottomRight(24, 184),
        Plate("on_matching_base", 136, 120, 24, Palette.Ink.WithAlpha(0.72f)).AtBottomRight(24, 188).WithChildren(
            Icon("on_matching_icon", "users-three-fill", Palette.Attention, 44).Shifted(down: -28).Idles(Idle.Swell),
            Label("on_matching_text", "", Heavy(22).White, 124, lines: 2).Shifted(down: 26)));

    static RectNode Make(params Node[] room) => ScreenRoot(
    [
        Stretch("center_root").WithChildren(Picture("center_bg", Band(), 660, 130)),
        Pennant("top_title", "", 300, Tone.Purple),
        .. room,
        Stretch("").WithChildren(
            Letters("vs_root", VSLetters, "VS", 150, Gold, 4),
            Letters("finish_root", FinishLetters, "FINISH", 104, Gold, 4, FinishAnimEventEnd),
            Letters("win_root", WinLetters, "WIN", 84, Gold, 8, right: 200),
            Letters("lose_root", LoseLetters, "LOSE", 60, "#A9BAD2", -8, right: 208),
            Info(), OkButton(), Celebration()),
        BlankButton("back_button", Tone.White, 96, 104, 48, Pill("back_button_base", 72, 72, Colour.Clear),
            Icon("back_button_icon", "arrow-left", Palette.Sea, 48)).Sounds(Role.Cancel).WithoutLock().AtBottomLeft(24, 30),
        Picture("button_lock", LockFace(), 92, 92).AtBottomLeft(26, 40).WithChildren(Label("button_lock_text", "", Heavy(28), 80).Shifted(down: 20)),
        Label("back_text", "", Heavy(22).Outlined, 136).AtBottomLeft(4, 6),
    ]);

    /// <summary>A slanted band. The slant is part of the drawing, so that it gets flatter when the band is narrowed.</summary>
    static Sprite Band()
    {
        var arrows = string.Concat(Enumerable.Range(0, 3).Select(i =>
            $"""<path d="M{56 + i * 60} 50l20 15l-20 15M{604 - i * 60} 50l-20 15l20 15"/>"""));
        return Shapes.Draw($"""
            <g transform="translate(330 65) skewY(-3.8) translate(-330 -65)">
              <rect y="23" width="660" height="84" fill="#FFFFFF"/><rect y="29" width="660" height="72" fill="#22304A"/>
              <g fill="none" stroke="#FFD23F" stroke-width="8" stroke-linecap="round" stroke-linejoin="round">{arrows}</g>
            </g>
            """, 660, 130);
    }

    static Sprite LockFace() => Shapes.Draw("""
        <circle cx="46" cy="46" r="46" fill="#CCD2DF"/>
        <path d="M39 26V21A7 7 0 0 1 53 21V26" fill="none" stroke="#22304A" stroke-width="3.5"/>
        <rect x="32" y="25" width="28" height="21" rx="5" fill="#FFC233" stroke="#22304A" stroke-width="3"/>
        <circle cx="46" cy="35" r="3" fill="#22304A"/>
        """, 92, 92);

    /// <summary>A word whose letters drop in one after the other.</summary>
    /// <param name="endEvent">Raised when the word has stood for a while.</param>
    static RectNode Letters(string name, string[] names, string text, float size, string foot, float tilt, string? endEvent = null, float right = 0)
    {
        const float stagger = 0.08f, rest = 1, overlap = 0.3f;
        var letters = names.Select((letter, i) => Lettering.Word(letter, $"{text[i]}", size, foot: foot)).ToArray();
        var clip = new Clip(letters.Length * stagger + Motions.InSeconds + rest);
        var x = -letters.Sum(Advance) / 2;
        foreach (var (i, letter) in letters.Index())
        {
            letter.Anchored = new(x + Advance(letter) / 2, 0);
            x += Advance(letter);
            var path = $"word/{letter.Name}";
            var start = i * stagger;
            clip.Move(path, Animated.Alpha, (start, 0), (start + 0.1f, 1)).Move(path, Animated.Scale,
                (start, 2), (start + 0.15f, new Vec3(1.12f, 0.84f, 1), Ease.In), (start + Motions.InSeconds, 1, Ease.Back));
        }
        if (endEvent != null) clip.Raises(clip.Length, endEvent);
        return Area(name).WithChildren(Area("word", x: right).Tilted(tilt).WithChildren(letters)).WithStates(new("rest"), new("ui_in", clip));

        float Advance(RectNode letter) => letter.Size.X - size * overlap;
    }

    static RectNode Info() => Area("info_root", 480, 120).AtBottomRight(24, 24).WithChildren(
        Card("info_bg", 420, 90).AtBottomRight(0, 6), Drawing("info_chara", "mayo", 112).AtBottomLeft(4, 0).Idles(Idle.Bob),
        Label("info_text", "", Heavy(28), 352).AtBottomRight(10, 34))
        .WithStates(new("rest"), new("ui_out", new Clip(0.8f).Move("", Animated.GroupAlpha, (0.6f, 1), (0.75f, 0)).Raises(0.8f, InfoAnimEventEnd)));

    static RectNode OkButton() => Area("button_ok_root", 320, 116).AtBottom(32)
        .WithChildren(PushButton("button_ok", "", Tone.Green, 320, 116, 48))
        .WithStates(new("rest"), new("ui_in", new Clip(Motions.InSeconds).Move("", Animated.Scale, (0, 0.1f), (Motions.InSeconds, 1, Ease.Back))));

    /// <summary>An invisible node whose clip events set the timing in the winner's stadium.</summary>
    static RectNode Celebration() => Area("result_anim").WithStates(new("rest"), new("result_anim", new Clip(6)
        .Raises(0.05f, ResultAnimEventFW).Raises(0.1f, ResultAnimEventFlash).Raises(0.2f, ResultAnimEventSB).Raises(1.6f, ResultAnimEventFW)
        .Raises(6, ResultAnimEventStopFlash)));

    static Clip Raises(this Clip clip, float time, string name) => clip.AddEvent(time, nameof(AnimationEventBase.EventArgumentString), name);
}
