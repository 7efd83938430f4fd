using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Engine.Animated;

namespace Zarvo.Content;

/// <summary>The scenes that take over the camera. Their lengths must not change, since the timing of recorded games depends on them.</summary>
static class CinematicSequences
{
    const string Ball = "character_00", Carrier = "character_00/trans";

    /// <summary>The angle at which the aiming camera mostly looks down, in degrees.</summary>
    const float AimingPitch = 28;

    /// <summary>
    /// The yaw, in degrees, that lines a scene up with the world, where courses lead along +z. The game turns most scenes towards −x.
    /// </summary>
    const float WorldAxes = 90;

    /// <summary>The yaw, in degrees, that looks in the player's direction in the other scenes, which the game turns towards the camera.</summary>
    const float AsBefore = 180;

    /// <summary>From so low that the sky is seen behind the character.</summary>
    static readonly CameraKey closeUp = new(0, new(0, 0.9f, 0), Yaw: 152, Pitch: 8, Distance: 12);

    /// <summary>The camera swoops from high above the course to the front of the tee.</summary>
    [Sequence("asm/ingame/asm_game_start")]
    public static Recipe GameStart() => new Recipe(3, WorldAxes)
        .Camera(new(0, new(0, 0, 20), Yaw: 20, Pitch: 38, Distance: 95), closeUp with { Time = 2.9f })
        .LostBallNotice(0.4f, TypeIngame.e_InGameLostBallEnds);

    /// <summary>
    /// The character drops onto the tee, and the camera rises above the trees. Then the aiming camera takes over, and swings behind the
    /// character for the first aim.
    /// </summary>
    [Sequence("asm/character/mayo/asm_first_appear_for_character")]
    public static Recipe FirstAppearance() => new Recipe(2.4f, WorldAxes)
        .Camera(closeUp, closeUp with { Time = 0.8f }, closeUp with { Time = 1.3f, Yaw = 154, Pitch = 26, Distance = 13 })
        .Event(1.3f, "camera=leave")
        .Add(InView(new(0, 0.3f, 0), new(0, 1.5f, 0), new(-0.7f, 0.9f, 0), new(0.7f, 0.9f, 0), new(-1.4f, 0.9f, 0), new(1.4f, 0.9f, 0)))
        .Motion(0, Ball, "appearance").Visible(0.04f, Ball, true).Motion(1.1f, Ball, "idle00_loop")
        .Effect(0.3f, "effect/ingame/dust", new(0, 0.1f, 0), scale: 1.5f).Sound(0.3f, "sound/se/ingame/bound_landing")
        .StartWords(0.2f, TypeIngame.e_InGameTeeOff).Sound(0.2f, "sound/se/ingame/game_start");

    [Sequence("asm/ingame/asm_aim")]
    public static Recipe Aim() => new Recipe(0.6f, WorldAxes).Camera(new CameraKey(0, Vec3.Zero, Yaw: 0, AimingPitch, Distance: 35));

    [Sequence("asm/ingame/asm_shoot")]
    public static Recipe Shoot() => new Recipe(0.6f, WorldAxes).Camera(new CameraKey(0, Vec3.Zero, Yaw: 0, AimingPitch, Distance: 25));

    /// <summary>The camera comes nearer to the face of the character, on a line on which nothing stands.</summary>
    [Sequence("asm/ingame/asm_game_over")]
    public static Recipe GameOver() => new Recipe(2.8f, WorldAxes)
        .Camera(new(0, new(0, 1, 0), Yaw: 0, Pitch: 18, Distance: 18), new(2.8f, new(0, 1, 0), Yaw: 0, Pitch: 18, Distance: 13, Ease.Out))
        .Add(InView(new(0, 0.3f, 0), new(0, 1.5f, 0), new(-0.7f, 0.9f, 0), new(0.7f, 0.9f, 0)))
        .Motion(0, Ball, "lose_loop")
        .GameOverWords(0.3f, TypeIngame.e_InGameGameOver).Jingle(0.1f, "sound/jingle/game_over");

    /// <summary>
    /// The game raises the cup after one second. The camera looks from high above, over trees and walls, and is back before the ball rolls on.
    /// </summary>
    [Sequence("asm/ingame/asm_appear_for_cup")]
    public static Recipe CupAppears() => new Recipe(3)
        .Camera(
            new(0, Vec3.Zero, AsBefore, AimingPitch, Distance: 26), new(1, new(0, 0.4f, 0), AsBefore, 68, Distance: 18),
            new(2.5f, new(0, 0.4f, 0), AsBefore, 68, Distance: 17))
        .Event(2.5f, "camera=leave")
        .Effect(0.95f, "effect/ingame/flash", new(0, 0.8f, 0)).Effect(1, "effect/ingame/get_hoop", new(0, 1.2f, 0))
        .Effect(1, "effect/ingame/dust", scale: 2.2f).Sound(0.95f, "sound/se/ingame/cup_appear");

    [Sequence("asm/ingame/asm_cup_in")]
    public static Recipe CupIn() => JumpOut(2.9f).CupInWords(0.6f, TypeIngame.e_InGameCupIn).Jingle(0.5f, "sound/jingle/cup_in");

    [Sequence("asm/ingame/asm_hole_in_one")]
    public static Recipe HoleInOne() => JumpOut(4)
        .HoleInOneWords(0.6f, TypeIngame.e_InGameHoleIn, TypeIngame.e_InGameOne).Jingle(0.5f, "sound/jingle/hole_in_one")
        .Effect(1.3f, "effect/outgame/alp_paper_firework", new(-1.6f, 0, 1)).Effect(1.5f, "effect/outgame/alp_paper_firework", new(1.2f, 0, 1));

    [Sequence("asm/ingame/asm_target_introduction")]
    public static Recipe TargetIntroduction() => new Recipe(1.4f)
        .Camera(new(0, Vec3.Zero, AsBefore, AimingPitch, Distance: 24), new(1.3f, new(0, -0.6f, 0), AsBefore, 22, Distance: 16))
        .Effect(0.8f, "effect/ingame/bound_pole", scale: 1.6f);

    /// <summary>The character leaps out of the cup, lands beside it and cheers towards the camera.</summary>
    static Recipe JumpOut(float seconds) => new Recipe(seconds, WorldAxes)
        .Camera(new(0, new(-0.4f, 1.1f, 0), Yaw: -6, Pitch: 27, Distance: 16), new(seconds, new(-0.5f, 1.3f, 0), Yaw: -2, Pitch: 25, 13.5f, Ease.Out))
        .Add(InView(
            new(0, 0.15f, 0), new(0.5f, 0.15f, 0),
            new(-1.25f, 0.3f, -0.8f), new(-1.85f, 0.4f, -0.8f), new(-1.25f, 0.4f, -1.3f), new(-1.25f, 0.7f, -0.8f), new(-1.4f, 0.9f, -0.8f)))
        .Visible(0, Ball, false).Visible(0.5f, Ball, true).Motion(0, Ball, "ball_loop").Motion(0.55f, Ball, "001_yell").Motion(1.2f, Ball, "win_loop")
        .Move(Carrier, X, (0.5f, 0), (1.2f, -1.25f, Ease.Linear))
        .Move(Carrier, Z, (0.5f, 0), (1.2f, -0.8f, Ease.Linear))
        .Move(Carrier, Y, (0.5f, -0.4f), (0.85f, 1.9f, Ease.Out), (1.2f, 0, Ease.In))
        .Move(Carrier, AngleY, (0.5f, -190), (1.15f, 170, Ease.Out))
        .Effect(0.5f, "effect/ingame/bound_bumper", new(0, 1.1f, 0)).Effect(1.2f, "effect/ingame/dust", new(-1.25f, 0.1f, -0.8f))
        .Event(seconds - 0.5f, "cup=leave");

    /// <summary>Marks points that nothing on the course should hide. The game turns the scene until the camera sees them.</summary>
    static Node InView(params Vec3[] points) => new Node(com.tessarunvald.renderer.scene.Player.kInViewName)
        .WithChildren([.. points.Select(point => new Node("point") { Position = point })]);
}
