/*
 * Builds the bodies of five popups, each under its own template name. All of them pass through
 * Body, which adds the title and places the children below the popup's waves. The small helpers at
 * the end make the buttons and derive the names of inner widgets from a prefix, so a changed
 * prefix also changes what a lookup has to ask for. Replay confirmation and life recovery
 * additionally get entrance states.
 */
using com.popup;
using kx.frontend.gui;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The contents of the small popup. Code writes their labels, and finds their widgets by name.</summary>
static class SmallContents
{
    /// <summary>
    /// Entering a room number has no cost pill, while creating a room and matching each have one.
    /// The prefix given to Cost is not the button's name: "matching_button" goes with
    /// "matching_pay_bg".
    /// </summary>
    [Template(com.popup.freematch.Content.PrefabName)]
    public static Node FreeMatch() => Body("free_match_title", Row("", 14,
        Way("room_input_button", "numpad", Tone.Blue), Way("room_create_button", "door-open", Tone.Purple, Cost("room_create")),
        Way("matching_button", "users-three", Tone.Green, Cost("matching"))).AtBottom(38));

    /// <summary>
    /// The touch area spans the whole row, so a tap between two digits counts as well. Subtracting
    /// 2 centres a row of five: the wells stand at -192 to 192 and take 468 of the 480 units. The
    /// cursor begins under the digit of the middle well.
    /// </summary>
    [Template(com.popup.roominput.Content.PrefabName)]
    public static Node RoomInput() => Body("room_input_title",
        Area("room_input_bg", 480, 96).With(TouchArea(), new EventPointerClickBase()).AtTop(160).WithChildren(
        [
            .. Enumerable.Range(0, com.popup.roominput.Content.InputNum).Select(i => Well($"room_input_{i}", 84, 96, onCream: true)
                .Shifted(right: (i - 2) * 96).WithChildren(Label($"room_input_{i}_text", "", Heavy(56), 80))),
            Plate("room_input_cursor", 44, 6, 3, Tone.Blue.Face).Shifted(down: 30),
        ]),
        Action("room_input_join", Tone.Green, 300).AtBottom(16));

    [Template(com.popup.roomopen.Content.PrefabName)]
    public static Node RoomOpen() =>
        Body("room_open_title", Label("room_open_text", "", Regular(28), 512, lines: 3).AtTop(140),
            Action("room_open_ok", Tone.Green, 300).AtBottom(16));

    /// <summary>
    /// The four result labels get their names by joining the prefix to each entry, as in
    /// "replay_comfirm_result_info_stage". Their order in the array is their order in the row.
    /// </summary>
    [Template(com.popup.replaycomfirm.Content.PrefabName)]
    public static Node ReplayConfirmation() => Body("replay_comfirm_title",
        Label("replay_comfirm_sub_title_text", "", Heavy(26).Muted, 512).AtTop(110),
        Row("", 8, [.. new[] { "player_info_name", "result_info_stage", "result_info_shot_text", "result_info_score_text" }
            .Select(name => Label($"replay_comfirm_{name}", "", Heavy(26), 126))]).AtTop(200),
        Row("", 16, Action("replay_comfirm_close", Tone.OnCream, 200), Action("replay_comfirm_play", Tone.Green, 280)).AtBottom(16))
        .WithEntrance();

    /// <summary>
    /// The three ways to refill differ only in their caption: the first two have a text, the last a
    /// gem with a price.
    /// </summary>
    [Template(com.popup.liferecovery.Content.PrefabName)]
    public static Node LifeRecovery() => Body("heart_recovery_title",
        Row("", 12, Label("heart_recovery_sub_title_text", "", Regular(24).Right, 200),
            Label("heart_recovery_sub_title_time", "", Heavy(28).Left, 140)).AtTop(100),
        Row("", 12, Refill("heart_recovery_movie", Label("heart_recovery_movie_text", "", Heavy(22), 160)),
            Refill("heart_recovery_request", Label("heart_recovery_request_text", "", Heavy(22), 160)),
            Refill("heart_recovery_buy", Row("", 4, Treasure("", "gem", 30), Label("heart_recovery_buy_price_number", "", Heavy(22), 50))))
                .AtTop(190),
        PushButton("heart_recovery_close", "", Tone.OnCream, 260).WithoutLock().AtBottom(12))
        .WithEntrance();

    /// <summary>The title stands on the waves of the popup, which end 70 units below the top of the body.</summary>
    static RectNode Body(string title, params Node[] children) => Area("", SimpleWidth, 480).Shifted(down: -Small.OffsetY)
        .WithChildren([Label(title, "", Heavy(36).On(Tone.Blue), 440).AtTop(-15), .. children]);

    /// <summary>
    /// UiReady has no next state, so the contents stay hidden until UiIn is played. That fades them
    /// in and moves on to "shown", which has no clip.
    /// </summary>
    static RectNode WithEntrance(this RectNode root) => root.WithStates(
        new("shown"), new(ContentBasic.UiReady, Motions.Hidden), new(ContentBasic.UiIn, Motions.Fade(0, 1, Motions.InSeconds)) { Next = "shown" });

    static RectNode Action(string name, Tone tone, float width) => PushButton(name, "", tone, width).WithoutLock();

    /// <summary>
    /// The label's name is the button's name with "_text" added. Cost may be empty, and the button
    /// then has just its sticker and label.
    /// </summary>
    static RectNode Way(string name, string icon, Tone tone, params RectNode[] cost) => BlankButton(name, tone, 172, 300, 24,
        [Sticker("", icon, Palette.Attention, 104).AtTop(26), Label($"{name}_text", "", Heavy(26).On(tone), 160, lines: 2).Shifted(down: 44),
            .. cost]).WithoutLock();

    /// <summary>
    /// Starts hidden, so a choice shows no price until the pill is switched on by its name.
    /// </summary>
    static RectNode Cost(string choice) => Pill($"{choice}_pay_bg", 132, 40, Palette.Ink).AtBottom(24).Hidden().WithChildren(
        Treasure($"{choice}_pay_icon", "coin", 36).AtLeft(4), Label($"{choice}_pay_text", "", Heavy(24).White, 80).AtRight(10));

    /// <summary>
    /// The number beside the heart is named after the button, as in "heart_recovery_buy_number".
    /// This keeps it apart from the price in the caption, "heart_recovery_buy_price_number".
    /// </summary>
    static RectNode Refill(string name, RectNode caption) => BlankButton(name, Tone.OnCream, 172, 116, 24,
        Row("", 4, Treasure("", "heart", 44), Label($"{name}_number", "", Heavy(32), 52)).AtTop(16), caption.AtBottom(14)).WithoutLock();
}
