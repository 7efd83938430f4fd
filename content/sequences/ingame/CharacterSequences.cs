namespace Zarvo.Content;

/// <summary>The sequences that play the characters' animations, and the trails of the two kinds of shot.</summary>
static class CharacterSequences
{
    const string Ball = "character_00";

    static readonly string[] motions =
    [
        "001_yell", "appearance", "ball_loop", "damage_little", "damage_very", "fatigue_little", "fatigue_very", "guide_jump", "guide_l_loop",
        "guide_r_loop", "idle00_loop", "ready_loop", "skiped_idle_loop", "skiped_start", "skiped_stop", "spin_l_loop", "spin_r_loop", "wake_up",
        "win_loop",
    ];

    static readonly (string Name, string Trail)[] shots =
    [
        ("goro_idle_loop", "trail_dust"), ("goro_spin_l_loop", "trail_spin"), ("goro_spin_r_loop", "trail_spin"),
        ("fly_idle_loop", "trail_air"), ("fly_top_spin_loop", "trail_top_spin"), ("fly_back_spin_loop", "trail_back_spin"),
    ];

    /// <summary>For each character, the height at which its thumbnail's camera looks, and from how far.</summary>
    static readonly (float Height, float Distance)[] portraits =
        [(0.04f, 4.6f), (0.04f, 4.5f), (0.13f, 4.5f), (0.28f, 5.3f), (0.14f, 4.9f), (0.2f, 4.8f)];

    /// <summary>Each starts one animation and ends when that has played once. A looping animation goes on until the next one starts.</summary>
    [Sequence]
    public static Family Motions() => Family.Of(
        from character in Enumerable.Range(1, 6) from motion in motions select (character, motion),
        row => $"asm/character/{row.character:D7}/asm_{row.motion}",
        row => new Recipe(CharacterMotions.LengthOf(row.motion)).Motion(0, Ball, row.motion));

    /// <summary>Portraits, a little from the side and from above. Characters with long ears or feelers are seen from further away.</summary>
    [Sequence]
    public static Family Thumbnails() => Family.Of(
        portraits.Index(), row => $"asm/character/{row.Index + 1:D7}/asm_thumbnail", row => new Recipe(0.1f).Motion(0, Ball, "idle00_loop")
            .Camera(new CameraKey(0, new(0, row.Item.Height, 0), Yaw: 192, Pitch: 7, row.Item.Distance)));

    /// <summary>The trails of a rolling and a flying ball. The sequence follows the ball, while its particles stay behind in the world.</summary>
    [Sequence]
    public static Family Shots() => Family.Of(
        shots, shot => "asm/character/ability/" + shot.Name, shot => Recipe.Loop(1).Effect(0, "effect/ingame/" + shot.Trail));
}
