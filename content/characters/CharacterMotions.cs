/*
 * Builds the clips that move the bones of a Figure and gathers them in one controller per Temper.
 * Make calls a method for each clip, which sets keys through the helpers Height, Ears, Arms and
 * Eyelids; Whole then fills in the parts left still. The temper is worked into the keys, except
 * for Speed, which is set on the idle and win motions. Clips meant to follow each other share
 * heights and lids at their ends, so change those together.
 */
using Zarvo.Engine;
using static Zarvo.Engine.Animated;

namespace Zarvo.Content;

/// <param name="Speed">How fast the character moves when it idles or cheers.</param>
/// <param name="Spring">How much the body squashes.</param>
/// <param name="Sway">How far ears and other features swing.</param>
readonly record struct Temper(float Speed, float Spring, float Sway);

/// <summary>The animations of the characters: they breathe, cheer, tire, cower and roll themselves up. All characters share them.</summary>
static class CharacterMotions
{
    /// <summary>
    /// These paths follow the bones that Figure creates, from "root" down. Renaming or moving a
    /// bone there means changing the path here. Left and Right are the bones of ears, horns, wings,
    /// fins or feelers, depending on the character.
    /// </summary>
    const string Body = "root/body", Eyes = "root/body/eyes", Mouth = "root/body/mouth", Top = "root/body/top", Tail = "root/body/tail";
    const string Left = "root/body/left", Right = "root/body/right";
    const string LeftArm = "root/body/arm_l", RightArm = "root/body/arm_r", LeftFoot = "root/foot_l", RightFoot = "root/foot_r";

    /// <summary>
    /// The lengths given to the clips do not depend on the temper, so one plain set, built on first
    /// use, answers for all characters.
    /// </summary>
    static readonly Lazy<IReadOnlyDictionary<string, Clip>> plain = new(() => Make(new(1, 1, 1)).Clips);

    /// <summary>How long a motion takes to play once, in seconds, at the speed of 1.</summary>
    public static float LengthOf(string motion) => plain.Value[motion].Length;

    public static AnimatorController Make(Temper temper)
    {
        var layer = new AnimatorLayer("Base Layer", "idle00_loop");
        Add("idle00_loop", Idle(temper), temper.Speed);
        Add("appearance", Appearance(temper), 1);
        Add("ready_loop", Ready(), 1);
        // The ball and both spins have the same look; the clip itself does not turn anything.
        Add("ball_loop", RolledUp(), 1);
        Add("spin_l_loop", RolledUp(), 1);
        Add("spin_r_loop", RolledUp(), 1);
        Add("guide_l_loop", Step(temper, -1), 1);
        Add("guide_r_loop", Step(temper, 1), 1);
        Add("guide_jump", Jump(temper, 0.6f, 0.5f, 0), 1);
        // A turn of 360 degrees ends in the pose it began with, so the loop joins without a jump.
        Add("win_loop", Jump(temper, 0.9f, 0.75f, 360), temper.Speed);
        Add("001_yell", Yell(temper), 1);
        Add("wake_up", WakeUp(temper), 1);
        Add("damage_little", Hit(temper, 0.7f, 14), 1);
        Add("damage_very", Hit(temper, 1.1f, 30), 1);
        Add("fatigue_little", Pant(1.5f, 0.9f), 1);
        Add("fatigue_very", Pant(1.1f, 0.8f), 1);
        Add("lose_loop", Pant(2.2f, 0.76f), 1);
        // The start goes from 1 to 0.84, the loops begin and end at 0.84, and the stop goes back
        // to 1, so each can follow the other smoothly.
        Add("skiped_start", Doze(0.5f, 1, 0.84f), 1);
        Add("skiped_idle_loop", Doze(2.6f, 0.84f, 0.84f), 1);
        Add("skiped_loop", Doze(2.6f, 0.84f, 0.84f), 1);
        Add("skiped_stop", Doze(0.5f, 0.84f, 1), 1);
        return new() { Layers = { layer } };

        // Whether a motion repeats depends on its name alone: "win_loop" does, "guide_jump" plays
        // once.
        void Add(string name, Clip clip, float speed) => layer.Add(new(name, Whole(clip)) { Loop = name.EndsWith("_loop"), Speed = speed });
    }

    /// <summary>Adds the usual pose for all parts that a clip does not move; they would keep the pose of the clip before.</summary>
    static Clip Whole(Clip clip)
    {
        // A bone missing from this list gets no usual pose, so a clip that moves a further bone
        // needs its path added here.
        foreach (var path in new[] { "root", Body, Eyes, Mouth, Top, Tail, Left, Right, LeftArm, RightArm, LeftFoot, RightFoot })
        {
            Fill(path, Angles, 0, AngleX, AngleY, AngleZ);
            Fill(path, Scale, 1, ScaleX, ScaleY, ScaleZ);
        }
        Fill("root", Position, 0, Y);
        return clip;

        void Fill(string path, Animated whole, float rest, params ReadOnlySpan<Animated> parts)
        {
            // A key on the whole property already covers x, y and z. Otherwise just the missing
            // parts are held: Idle turns the body by AngleY, so AngleX and AngleZ are held at 0.
            if (Has(whole)) return;
            foreach (var part in parts)
                if (!Has(part)) clip.Hold(path, part, rest);

            bool Has(Animated property) => clip.Curves.Any(curve => curve.Path == path && curve.Property == property);
        }
    }

    /// <summary>
    /// Two breaths, with their peaks at 0.6 and 1.8. The ears peak 0.1 later, so they seem to trail
    /// behind the body. First and last keys are equal because the clip loops.
    /// </summary>
    static Clip Idle(Temper temper) => new Clip(2.4f)
        .Height((0, 1), (0.6f, 1 + 0.035f * temper.Spring), (1.2f, 1), (1.8f, 1 + 0.035f * temper.Spring), (2.4f, 1))
        .Move(Body, AngleY, (0, -4), (1.2f, 4), (2.4f, -4))
        .Move(Tail, AngleY, (0, 10), (0.6f, -10), (1.2f, 10), (1.8f, -10), (2.4f, 10))
        .Move(Top, Angles, (0, new Vec3(-4, 0, 3) * temper.Sway), (1.3f, new Vec3(4, 0, -3) * temper.Sway), (2.4f, new Vec3(-4, 0, 3) * temper.Sway))
        .Eyelids((0, 1), (0.66f, 1), (0.72f, 0.08f), (0.8f, 1), (0.88f, 1), (0.94f, 0.08f), (1.02f, 1), (2.4f, 1))
        .Ears(temper.Sway, (0.1f, 0), (0.7f, 7), (1.3f, 0), (1.9f, 7), (2.4f, 0))
        .Arms((0, 6), (0.6f, 18), (1.2f, 6), (1.8f, 18), (2.4f, 6));

    /// <summary>Drops in, squashes and settles with a look around.</summary>
    static Clip Appearance(Temper temper) => new Clip(1.1f)
        .Move("root", Position, (0, new Vec3(0, 3, 0)), (0.3f, Vec3.Zero, Ease.In))
        .Move("root", Angles, (0, new Vec3(0, -200, 0)), (0.45f, Vec3.Zero, Ease.Out))
        .Move("root", Scale, (0, 0.4f), (0.22f, 1, Ease.Out))
        .Height((0, 1.25f), (0.28f, 1.25f), (0.38f, 1 - 0.34f * temper.Spring, Ease.Out), (1.05f, 1, Ease.Spring))
        .Ears(temper.Sway, (0, -18), (0.28f, -22), (0.45f, 26, Ease.Out), (1.1f, 0, Ease.Spring))
        .Arms((0, 70), (0.3f, 80), (0.5f, -10, Ease.Out), (1.1f, 6, Ease.Spring));

    /// <summary>Leans back for the shot. The game sets the time of this clip: from 0 for upright to a half for leaning back fully.</summary>
    static Clip Ready() => new Clip(1)
        .Height((0, 1, Ease.Linear), (0.5f, 0.72f, Ease.Linear), (1, 1, Ease.Linear))
        .Move(Body, Angles, (0, Vec3.Zero), (0.5f, new Vec3(-24, 0, 0), Ease.Linear), (1, Vec3.Zero, Ease.Linear))
        .Move(Left, Angles, (0, Vec3.Zero), (0.5f, new Vec3(-34, 0, 12), Ease.Linear), (1, Vec3.Zero, Ease.Linear))
        .Move(Right, Angles, (0, Vec3.Zero), (0.5f, new Vec3(-34, 0, -12), Ease.Linear), (1, Vec3.Zero, Ease.Linear))
        .Arms((0, 0), (0.5f, -40, Ease.Linear), (1, 0, Ease.Linear))
        .Eyelids((0, 1), (0.5f, 0.6f, Ease.Linear), (1, 1, Ease.Linear));

    /// <summary>The rolling ball: feet and hands are hidden, and ears and other features lie close.</summary>
    static Clip RolledUp()
    {
        // Height is not used here, so Whole holds the body at scale 1 and the ball stays round.
        var clip = new Clip(0.4f);
        // Feet and hands are in the same mesh as the ball, so they are hidden by shrinking their
        // bones, not by switching off a node.
        foreach (var part in new[] { LeftFoot, RightFoot, LeftArm, RightArm }) clip.Hold(part, Scale, 0.01f);
        foreach (var part in new[] { Left, Right, Top, Tail }) clip.Move(part, Scale, (0, new Vec3(0.85f, 0.55f, 0.85f)));
        return clip.Move(Eyes, Scale, (0, new Vec3(1.06f, 0.72f, 1)), (0.2f, new Vec3(1.1f, 0.6f, 1)), (0.4f, new Vec3(1.06f, 0.72f, 1)));
    }

    /// <summary>Hops to one side and looks there.</summary>
    static Clip Step(Temper temper, int side) => new Clip(0.4f)
        .Height((0, 1), (0.08f, 0.86f), (0.2f, 1.12f), (0.32f, 1 - 0.14f * temper.Spring), (0.4f, 1))
        .Move("root", Y, (0, 0), (0.08f, 0), (0.2f, 0.16f, Ease.Out), (0.32f, 0, Ease.In))
        .Move("root", AngleZ, (0, 0), (0.2f, side * -12), (0.4f, 0))
        .Ears(temper.Sway, (0, 0), (0.22f, 16), (0.4f, 0));

    /// <summary>
    /// Height is how far the root rises, and turn is how many degrees it spins while in the air.
    /// </summary>
    static Clip Jump(Temper temper, float length, float height, float turn)
    {
        // Crouching ends at up, the highest point is at top, and landing is at down. For a length
        // of 0.6 these are 0.12, 0.276 and 0.432. Some keys below come a fixed 0.06 to 0.08 later,
        // so a length under about 0.31 would put keys out of order.
        float up = length * 0.2f, top = length * 0.46f, down = length * 0.72f;
        return new Clip(length)
            .Height(
                (0, 1), (up * 0.8f, 1 - 0.28f * temper.Spring), (up + 0.06f, 1.2f, Ease.Out), (top, 1.02f), (down, 1.14f),
                (down + 0.07f, 1 - 0.26f * temper.Spring, Ease.Out), (length, 1, Ease.Back))
            .Move("root", Y, (0, 0), (up, 0), (top, height, Ease.Out), (down, 0, Ease.In))
            .Move("root", AngleY, (0, 0), (up, 0), (down, turn))
            .Move(Mouth, Scale, (0, 1), (top, new Vec3(1.1f, 1.35f, 1)), (length, 1))
            .Ears(temper.Sway, (0, 0), (up, 10), (up + 0.08f, 26, Ease.Out), (top, -12), (down + 0.08f, 28), (length, 0, Ease.Back))
            .Arms((0, 0), (up, -25), (top, 115, Ease.Out), (down, 95), (length, 0));
    }

    /// <summary>Swells up and shouts.</summary>
    static Clip Yell(Temper temper) => new Clip(0.7f)
        .Height((0, 1), (0.12f, 0.8f), (0.22f, 1.16f, Ease.Back), (0.5f, 1.1f), (0.7f, 1, Ease.Back))
        .Move(Mouth, Scale, (0, 1), (0.12f, 0.7f), (0.22f, new Vec3(1.35f, 1.9f, 1.02f), Ease.Back), (0.5f, new Vec3(1.3f, 1.7f, 1.02f)), (0.7f, 1))
        .Move(Body, AngleX, (0, 0), (0.12f, 12), (0.22f, -14, Ease.Out), (0.5f, -10), (0.7f, 0))
        .Eyelids((0, 1), (0.14f, 0.3f), (0.5f, 0.35f), (0.7f, 1))
        .Ears(temper.Sway, (0, 0), (0.12f, -14), (0.24f, 20, Ease.Back), (0.7f, 0))
        .Arms((0, 0), (0.12f, -20), (0.24f, 120, Ease.Back), (0.5f, 110), (0.7f, 0));

    /// <summary>
    /// Begins low and with lids at 0.1, close to the pose in which Doze sleeps, then shakes itself
    /// once the eyes are open.
    /// </summary>
    static Clip WakeUp(Temper temper) => new Clip(1)
        .Height((0, 0.82f), (0.25f, 0.78f), (0.5f, 1.14f, Ease.Back), (1, 1, Ease.Spring))
        .Move(Body, AngleZ, (0, 0), (0.55f, 0), (0.63f, 9), (0.71f, -9), (0.79f, 6), (0.9f, 0))
        .Eyelids((0, 0.1f), (0.3f, 0.1f), (0.42f, 1.15f, Ease.Out), (0.6f, 1))
        .Arms((0, 0), (0.3f, 0), (0.5f, 110 * temper.Spring, Ease.Back), (1, 0));

    /// <summary>
    /// The body tips back by lean and sideways by 0.4 of it: 30 gives 12 degrees to the side. The
    /// eyes stay shut until 0.6 of the length, which must be well above the fixed early keys.
    /// </summary>
    static Clip Hit(Temper temper, float length, float lean) => new Clip(length)
        .Height((0, 1), (0.07f, 0.7f, Ease.Out), (length * 0.7f, 1, Ease.Spring))
        .Move(Body, Angles, (0, Vec3.Zero), (0.09f, new Vec3(-lean, 0, lean * 0.4f), Ease.Out), (length, Vec3.Zero, Ease.Spring))
        .Eyelids((0, 1), (0.05f, 0.12f), (length * 0.6f, 0.12f), (length * 0.75f, 1))
        .Ears(temper.Sway, (0, 0), (0.1f, 30, Ease.Out), (length, 0, Ease.Spring))
        .Arms((0, 0), (0.1f, 70, Ease.Out), (length, 0));

    /// <summary>
    /// Breathes in during the first 35% and out more slowly. With a height of 0.8 the body swells
    /// to 0.87 and sinks back, ending as it began.
    /// </summary>
    static Clip Pant(float length, float height) => new Clip(length)
        .Height((0, height), (length * 0.35f, height + 0.07f), (length, height))
        .Move(Body, AngleX, (0, 13), (length * 0.35f, 7), (length, 13))
        .Move(Mouth, ScaleY, (0, 0.8f), (length * 0.35f, 1.35f), (length, 0.8f))
        .Eyelids((0, 0.45f), (length * 0.35f, 0.55f), (length, 0.45f))
        .Ears(1, (0, 34), (length * 0.4f, 29), (length, 34));

    /// <summary>
    /// The middle key lies 0.04 above the mean, so even equal ends give a breath: 0.84 rises to
    /// 0.88 and returns. The ears hang by 180 degrees times the lost height, which is 28.8 at 0.84.
    /// </summary>
    static Clip Doze(float length, float from, float to) => new Clip(length)
        .Height((0, from), (length * 0.5f, (from + to) * 0.5f + 0.04f), (length, to))
        .Eyelids((0, Lid(from)), (length, Lid(to)))
        .Ears(1, (0, (1 - from) * 180), (length, (1 - to) * 180));

    /// <summary>
    /// The limit lies between the two heights that Doze is given: 1 has open eyes, 0.84 has nearly
    /// closed ones.
    /// </summary>
    static float Lid(float height) => height > 0.9f ? 1 : 0.1f;

    /// <summary>Squashes and stretches the ball on its feet; what it loses in height it gains in width.</summary>
    static Clip Height(this Clip clip, params ReadOnlySpan<Key> heights)
    {
        var sizes = new Key[heights.Length];
        var places = new Key[heights.Length];
        for (var i = 0; i < heights.Length; i++)
        {
            var height = heights[i].Value.X;
            // Width squared times height stays 1, so the volume is kept: a height of 0.72 gives a
            // width of about 1.18. Heights must be above zero.
            var width = 1 / MathF.Sqrt(height);
            sizes[i] = heights[i] with { Value = new(width, height, width, 0) };
            // Scaling works from the centre of the ball, whose radius is 0.5, so the body moves by
            // half the change to keep its underside at −0.5. At 0.72 it sinks by 0.14.
            places[i] = heights[i] with { Value = new((height - 1) * 0.5f, 0, 0, 0) };
        }
        return clip.Move(Body, Scale, sizes).Move(Body, Y, places);
    }

    /// <summary>Lets both ears fall to the sides by these angles.</summary>
    static Clip Ears(this Clip clip, float sway, params ReadOnlySpan<Key> degrees) =>
        clip.Move(Left, AngleZ, Times(degrees, sway)).Move(Right, AngleZ, Times(degrees, -sway));

    /// <summary>Raises both arms by these angles.</summary>
    static Clip Arms(this Clip clip, params ReadOnlySpan<Key> degrees) =>
        clip.Move(LeftArm, AngleZ, Times(degrees, -1)).Move(RightArm, AngleZ, Times(degrees, 1));

    /// <summary>
    /// Scales the eyes in height alone, where 1 is open; Whole holds their width and depth.
    /// </summary>
    static Clip Eyelids(this Clip clip, params Key[] open) => clip.Move(Eyes, ScaleY, open);

    static Key[] Times(ReadOnlySpan<Key> keys, float factor)
    {
        // Works on a copy, because Ears and Arms use the same keys twice, with opposite signs for
        // the two sides.
        var result = keys.ToArray();
        foreach (ref var key in result.AsSpan()) key = key with { Value = key.Value * factor };
        return result;
    }
}
