/*
 * Registers the models and motions of the characters and shapes each model out of balls, tubes and
 * patches. Add passes functions to Assets that pick a Coat, run the method of the character and
 * build the Figure. Each such method begins with Start, which needs the places of the bones, and
 * then adds features to those bones. The helpers change the figure they are given and return it,
 * so calls can be nested, chained or have their result ignored. Places and pairs are given for the
 * right side; Figure mirrors them.
 */
using Zarvo.Engine;
using static Zarvo.Content.Figure;

namespace Zarvo.Content;

/// <summary>
/// The models of the six characters. Each has one colour and a few bold features that tell it from the others at a glance, even from behind.
/// </summary>
static class Characters
{
    static readonly Colour ink = Palette.Ink, white = Colour.White;

    /// <summary>The colours of each character: the usual ones, those of the sunset skin and those of the aurora skin.</summary>
    static readonly Coat[][] coats =
    [
        [new("#F47B32", "#B4511F", "#FFE2B8"), new("#E8455F", "#7A3FA8", "#FFD98A"), new("#4B5FD6", "#2FE0B0", "#DDFBF4")],
        [new("#7D5BE8", "#4C34A8", "#B7A2FF"), new("#E2552F", "#8A2A4A", "#FFC27A"), new("#27B99A", "#23347F", "#BFFFE6")],
        [new("#FFC928", "#FFB01F", "#FFFBEA"), new("#FF8F7A", "#D9508F", "#FFE58A"), new("#A6E9FF", "#7F8CF5", "#E9D6FF")],
        [new("#FF6C92", "#E5497A", "#FFD3DF"), new("#FFA63D", "#E8603C", "#FFF0C2"), new("#A98BFF", "#5F55D6", "#BFFFE6")],
        [new("#2FA9F0", "#1779C4", "#F2FBFF"), new("#C45AC8", "#FF8A3D", "#FFE9C9"), new("#3E54B0", "#3FE6B8", "#D6F4FF")],
        [new("#12B5A0", "#0B7F78", "#FFC233"), new("#FFC23D", "#D9453B", "#FF6C92"), new("#E4F1FF", "#6F7FC4", "#3FE6B8")],
    ];

    /// <summary>The colours of the body, of the bold features, and of face, belly or lamps.</summary>
    readonly record struct Coat(Colour Main, Colour Dark, Colour Light);

    /// <summary>
    /// The ids start at 1 and select a row of coats by id − 1, so a new character needs a row there
    /// as well as an entry here.
    /// </summary>
    public static void Add()
    {
        (int Id, Func<Coat, Figure> Make, Temper Temper)[] all =
        [
            (1, Bobongo, new(1, 1, 1)), (2, Gorongbo, new(0.8f, 0.7f, 0.8f)), (3, Mayo, new(1.1f, 1.2f, 0.8f)),
            (4, Paste, new(1.05f, 1.1f, 1.3f)), (5, Scheevoon, new(1.25f, 0.9f, 1.4f)), (6, Zipper, new(0.9f, 1.2f, 1.1f)),
        ];
        foreach (var (id, make, temper) in all)
        {
            // The position in the row is the skin: id 1 with skin 0 gives 0001001, id 6 with skin
            // 2 gives 0001206. The loop variables are new in each round, so every function keeps
            // its own coat.
            foreach (var (skin, coat) in coats[id - 1].Index())
                Assets.Add($"model/character/{1000 + skin * 100 + id:D7}", () => make(coat).Build());
            // Motions do not depend on the skin, so their path has the plain id, such as 0000001.
            Assets.Add($"motion/character/{id:D7}/controller", () => CharacterMotions.Make(temper));
            Assets.Add($"motion/character/{id:D7}/controller_for_thumbnail", () => CharacterMotions.Make(temper));
        }
    }

    /// <summary>A monkey: round ears, a light face and a curled tail.</summary>
    static Figure Bobongo(Coat coat)
    {
        var (fur, dark, face) = coat;
        // The bone of an ear lies at its root, at x 0.43, while the ear's middle is at 0.52, so it
        // swings from where it is attached. The tail keeps its thickness until t is about 0.89 and
        // then narrows to a fifth at its tip.
        var figure = Start(fur, dark, new()
        {
            ["right"] = new(0.43f, 0.16f, 0), ["top"] = new(0, 0.46f, 0), ["tail"] = new(0, -0.1f, -0.47f),
        })
            .Pair("ear", new(0.52f, 0.19f, -0.02f), new(0.17f, 0.18f, 0.075f), Soft(fur), Quaternion.Euler(0, -12, -8))
            .Pair("ear", new(0.53f, 0.19f, 0.035f), new(0.105f, 0.115f, 0.04f), Soft("#FFB98A"), Quaternion.Euler(0, -12, -8))
            .Patch(null, 0, -14, 37, 27, Soft(face)).Patch(null, -15, 13, 20, 21, Soft(face)).Patch(null, 15, 13, 20, 21, Soft(face))
            .Blob("top", new(0, 0.51f, 0.03f), new(0.07f, 0.13f, 0.07f), Soft(dark), Quaternion.Euler(32, 0, 0), taper: 0.7f, bend: 0.06f)
            .Pair("top", new(0.055f, 0.5f, 0), new(0.055f, 0.1f, 0.055f), Soft(dark), Quaternion.Euler(5, 0, -32), taper: 0.7f)
            .Line("tail", t =>
                new(0.24f * MathF.Sin(t * 5.4f) * t, -0.16f + t * 0.52f - 0.1f * MathF.Sin(t * 3), -0.47f - 0.26f * MathF.Sin(t * 2.4f)),
                t => 0.058f * MathF.Min(1, (1.03f - t) * 7), (at, normal) => Soft(at.Y > 0.2f ? dark : fur)(at, normal), 32, 12);
        // The eyes have the same angles as the two upper light patches, ±15 and 13, so they sit in
        // the middle of them; move both together.
        return Smile(Eyes(figure, 15, 13, 0.068f, 0.104f), -13, 21, 13);
    }

    /// <summary>A bull: thick horns, heavy brows, fangs from below and a row of plates on the back.</summary>
    static Figure Gorongbo(Coat coat)
    {
        var (hide, dark, belly) = coat;
        // The horns change from tan to this colour by height: tan up to y 0.28, half mixed at 0.38
        // and fully this colour from 0.48. They hang on the ear bones and so swing with the ear
        // keys of the motions.
        Colour horn = "#FFF0CF";
        var figure = Start(hide, dark, new()
        {
            ["right"] = new(0.36f, 0.3f, 0), ["mouth"] = On(0, -14), ["tail"] = new(0, 0, -0.48f),
        })
            .Pair("ear", new(0.45f, 0.37f, 0.03f), new(0.115f, 0.25f, 0.115f), (at, normal) =>
                Soft(Colour.Lerp("#E8C48A", horn, Math.Clamp(at.Y * 5 - 1.4f, 0, 1)))(at, normal),
                Quaternion.Euler(8, 0, -52), taper: 0.85f, bend: 0.02f)
            .Patch(null, 0, -25, 33, 17, Soft(belly))
            .Pair("eyes", On(16, 22, 0.012f), new(0.135f, 0.05f, 0.06f), Soft(dark), Facing(16, 22) * Quaternion.Euler(0, 0, 14));
        // Yaw 180 is the middle of the back. Turning by 90 degrees about x points the plate's own
        // y away from the ball, so that it tapers outwards. All three are on the tail bone and wag
        // with it.
        foreach (var (pitch, size) in new[] { (66f, 0.13f), (30f, 0.17f), (-8f, 0.14f) })
            figure.Blob("tail", On(180, pitch, 0.02f), new(0.075f, size, size), Soft("#FFC94D"),
                Facing(180, pitch) * Quaternion.Euler(90, 0, 0), taper: 0.5f);
        // The fangs are on the mouth bone to move with the mouth. Taper thins the upper end, so
        // they point upwards.
        return Mouth(Eyes(figure, 17, 9, 0.062f, 0.074f), -16, 19, 6)
            .Pair("mouth", On(11, -13, 0.012f), new(0.034f, 0.062f, 0.03f), Soft(white), Facing(11, -13), taper: 0.8f);
    }

    /// <summary>A chick of mayonnaise: a white swirl on the head and a small beak.</summary>
    static Figure Mayo(Coat coat)
    {
        var (yolk, feathers, cream) = coat;
        // Also given to Start as the colour of the feet, so beak and feet match.
        Colour beak = "#FF7A3D";
        // The wings use the ear bones, so there are no arms. The cream winds 17 radians, about 2.7
        // turns, while its radius shrinks from 0.235 to 0 and its height goes from 0.42 to 0.78;
        // that many turns need the 110 steps. Line also asks for points slightly before 0 and
        // after 1, so a path must work there too.
        var figure = Start(yolk, beak, hasArms: false, places: new()
        {
            ["top"] = new(0, 0.42f, 0), ["mouth"] = On(0, -3), ["right"] = new(0.46f, -0.02f, 0),
            ["tail"] = new(0, 0, -0.48f),
        })
            // One line of cream in a spiral that gets thinner towards its tip.
            .Line("top", t => new(MathF.Cos(t * 17) * 0.235f * (1 - t), 0.42f + t * 0.36f, MathF.Sin(t * 17) * 0.235f * (1 - t) + t * t * 0.03f),
                t => 0.095f * (1.02f - t) + 0.012f, Soft(cream), 110, 14)
            .Blob("top", new(0, 0.44f, 0), new(0.25f, 0.11f, 0.25f), Soft(cream))
            .Pair("ear", new(0.5f, -0.04f, -0.03f), new(0.06f, 0.19f, 0.14f), Soft(feathers), Quaternion.Euler(-14, 0, 158), taper: 0.45f)
            .Blob("mouth", On(0, -3, 0.03f), new(0.095f, 0.1f, 0.05f), Soft(beak), Facing(0, -3) * Quaternion.Euler(90, 0, 0), taper: 0.6f)
            .Blob("mouth", On(0, -10, 0.01f), new(0.065f, 0.07f, 0.035f), Soft("#D9542B"), Facing(0, -10) * Quaternion.Euler(96, 0, 0), taper: 0.5f);
        // The feathers stand closer together than they point: at −24 the root is at yaw 165.6 but
        // the direction is 156, which spreads them like a fan.
        foreach (var side in new[] { -24f, 0, 24 })
            figure.Blob("tail", On(180 + side * 0.6f, 4, 0.04f), new(0.05f, 0.14f, 0.04f), Soft(feathers),
                Facing(180 + side, 28) * Quaternion.Euler(90, 0, 0), taper: 0.4f);
        return Cheeks(Eyes(figure, 23, 7, 0.062f, 0.086f), 35, -8, "#FF9A6B");
    }

    /// <summary>A rabbit: two long ears and a white tail.</summary>
    static Figure Paste(Coat coat)
    {
        var (rose, feet, light) = coat;
        // The light inner ear repeats the turn, taper, bend and tip of the outer one and lies
        // 0.042 further forward, so change both alike. Pair only checks whether a tip is given and
        // takes "right_tip" and "left_tip" itself. The mouth line touches pitch −12 at both ends
        // and in the middle and hangs to −15.4 between, which makes two arcs.
        var figure = Start(rose, feet, new()
        {
            ["right"] = new(0.17f, 0.44f, 0), ["right_tip"] = new(0.25f, 0.82f, -0.03f), ["mouth"] = On(0, -10),
            ["tail"] = new(0, -0.12f, -0.5f),
        })
            .Pair("ear", new(0.235f, 0.73f, -0.02f), new(0.115f, 0.37f, 0.065f), Soft(rose), Quaternion.Euler(-4, 0, -14),
                taper: 0.12f, bend: -0.05f, tip: "tip", detail: 24)
            .Pair("ear", new(0.235f, 0.73f, 0.022f), new(0.066f, 0.28f, 0.04f), Soft(light), Quaternion.Euler(-4, 0, -14),
                taper: 0.12f, bend: -0.05f, tip: "tip", detail: 24)
            .Patch(null, 0, -18, 25, 19, Soft(light))
            .Blob("tail", new(0, -0.12f, -0.54f), new(0.135f, 0.135f, 0.12f), Soft(white))
            .Blob("mouth", On(0, -4.5f, 0.008f), new(0.042f, 0.03f, 0.025f), Soft("#D93A6C"), Facing(0, -4))
            // A cat's mouth and two teeth.
            .Line("mouth", t => On(-9 + t * 18, -12 - 3.4f * MathF.Abs(MathF.Sin(t * MathF.Tau)), 0.008f), _ => 0.009f, Soft("#A12B52"), 28)
            .Patch("mouth", 0, -17.5f, 4.2f, 3.4f, Soft(white), a => Square(a, 0.25f), above: 0.012f);
        return Cheeks(Eyes(figure, 20, 8, 0.066f, 0.108f), 34, -9, "#FF9DB5");
    }

    /// <summary>A shark: a tall fin, two side fins and a grin full of teeth.</summary>
    static Figure Scheevoon(Coat coat)
    {
        var (skin, dark, light) = coat;
        // The side fins are on the ear bones in place of arms, so they move with the ear keys.
        var figure = Start(skin, dark, hasArms: false, places: new()
        {
            ["top"] = new(0, 0.42f, -0.1f), ["right"] = new(0.46f, -0.06f, -0.05f), ["mouth"] = On(0, -15),
            ["tail"] = new(0, 0.02f, -0.48f),
        })
            .Blob("top", new(0, 0.53f, -0.15f), new(0.085f, 0.32f, 0.22f), Soft(dark), Quaternion.Euler(-18, 0, 0),
                taper: 0.75f, bend: -0.14f, detail: 24)
            .Pair("ear", new(0.56f, -0.1f, -0.08f), new(0.125f, 0.21f, 0.038f), Soft(dark), Quaternion.Euler(14, 20, -112), taper: 0.6f, bend: -0.06f)
            .Patch(null, 0, -28, 42, 31, Soft(light));
        // Angles of −34 and −146 mirror each other about the horizontal: one half of the tail fin
        // points up and back, the other down and back.
        foreach (var up in new[] { 1, -1 })
            figure.Blob("tail", new(0, 0.03f + up * 0.13f, -0.66f), new(0.06f, 0.23f, 0.1f), Soft(dark),
                Quaternion.Euler(up > 0 ? -34 : -146, 0, 0), taper: 0.6f);
        // Fills the gap between the ball and the two halves of the tail fin.
        figure.Blob("tail", new(0, 0.02f, -0.54f), new(0.06f, 0.09f, 0.13f), Soft(skin));
        // The mouth lies 0.01 above the ball and the teeth 0.014, so that the teeth show in front
        // of it.
        Mouth(Eyes(figure, 21, 11, 0.062f, 0.086f), -13, 24, 10);
        // Teeth along the upper lip.
        for (var i = -2; i <= 2; i++)
            figure.Patch("mouth", i * 8.2f, -12.2f, 4.1f, 5.6f, Soft(white), a => Triangle(a), above: 0.014f);
        // The brows rise from pitch 22.5 near the nose to 26.5 outside. Line adds one side only,
        // so the yaw is mirrored by hand. On the eyes bone, they move along when the lids close.
        return figure.Line("eyes", t => On(12 + t * 20, 22.5f + t * 4, 0.008f), _ => 0.019f, Soft(dark))
            .Line("eyes", t => On(-12 - t * 20, 22.5f + t * 4, 0.008f), _ => 0.019f, Soft(dark));
    }

    /// <summary>One large eye, feelers with lamps, and a zip for a mouth.</summary>
    static Figure Zipper(Coat coat)
    {
        var (felt, dark, lamp) = coat;
        var figure = Start(felt, dark, new()
        {
            ["right"] = new(0.16f, 0.45f, 0), ["right_tip"] = new(0.3f, 0.76f, 0), ["eyes"] = On(0, 14),
            ["mouth"] = On(0, -21),
        });
        // Feelers need a loop because Line has no mirrored form. Each stem ends at y 0.77, inside
        // its lamp, which reaches down to 0.725, so no open end of the tube shows.
        foreach (var side in new[] { -1, 1 })
        {
            var bone = side < 0 ? "left" : "right";
            figure.Line(bone, t => new(side * (0.15f + t * t * 0.17f), 0.43f + t * 0.34f, 0), t => 0.032f, Soft(dark), 14, 10)
                .Blob(bone, new(side * 0.33f, 0.82f, 0), new(0.095f, 0.095f, 0.095f), Soft(lamp));
        }
        // The layers of the eye stack outwards: at their middles white reaches 0.05 above the
        // ball, the pupil 0.063 and the highlight 0.074. Changing one depth can bury the next. The
        // eyes bone is at the same angles, so the lid keys close the eye towards its middle.
        figure.Blob("eyes", On(0, 14, -0.035f), new(0.205f, 0.205f, 0.085f), Soft(white), Facing(0, 14), detail: 30)
            .Blob("eyes", On(0, 13, 0.035f), new(0.1f, 0.115f, 0.028f), Soft(ink), Facing(0, 13), detail: 24)
            .Blob("eyes", On(5, 19, 0.062f), new(0.03f, 0.035f, 0.012f), (_, _) => white, Facing(5, 19), detail: 12)
            .Patch("mouth", 0, -21, 28, 7.4f, Soft("#07535A"), a => Square(a, 0.7f));
        // Stitches on the back.
        for (var i = 0; i < 4; i++)
            figure.Line("body", t => On(180 - 9 + t * 18, 34 - i * 15, 0.006f), _ => 0.024f, Soft(dark));
        // The seam runs from pitch 44 down to −21 and crosses the four stitches at 34, 19, 4 and
        // −11. It is thinner and lies lower than they do, so they stand out over it.
        figure.Line("body", t => On(180, 44 - t * 65, 0.004f), _ => 0.017f, Soft(dark));
        // Applies to what is added from here on and puts it into a mesh of its own, so all parts
        // of felt must come before this line.
        figure.Material = "metal";
        // Six teeth at yaw −21 to 19, in steps of 8, lie in turn at pitch −18 and −24, so the two
        // rows interlock.
        for (var i = 0; i < 6; i++)
            figure.Blob("mouth", On(-21 + i * 8, -21 + (i % 2 == 0 ? 3 : -3), 0.012f), new(0.03f, 0.042f, 0.022f), Soft(white),
                Facing(-21 + i * 8, -21), detail: 12);
        // The slider follows the last tooth, at yaw 27, and its tab hangs below it. Both are on
        // the mouth bone and stretch with it.
        figure.Blob("mouth", On(27, -21, 0.018f), new(0.042f, 0.046f, 0.026f), Soft("#FFD978"), Facing(27, -21), detail: 14)
            .Blob("mouth", On(30, -32, 0.022f), new(0.034f, 0.078f, 0.018f), Soft("#FFD978"),
                Facing(30, -32) * Quaternion.Euler(0, 0, 10), detail: 14);
        return figure;
    }

    /// <summary>Begins a character with what all of them have: the ball, feet and, mostly, hands.</summary>
    static Figure Start(Colour skin, Colour feet, Dictionary<string, Vec3> places, bool hasArms = true)
    {
        // The constructor of Figure reads the places, so they must be complete before it runs.
        // TryAdd keeps what the caller chose, such as the lower centre of a single eye, while the
        // foot is the same for all. This changes the caller's dictionary, so each character passes
        // a new one.
        places.TryAdd("eyes", On(0, 10));
        places.TryAdd("arm_r", new(0.46f, -0.12f, 0.08f));
        places["foot_r"] = new(0.17f, -0.46f, 0.05f);
        var figure = new Figure(places).Body(Soft(skin))
            .Pair("foot", new(0.18f, -0.45f, 0.1f), new(0.115f, 0.055f, 0.16f), Soft(feet), Quaternion.Euler(0, 12, 0));
        // Without arms only the shapes are left out; Figure still creates the arm bones, so the
        // shared motions find them.
        if (hasArms) figure.Pair("arm", new(0.51f, -0.13f, 0.12f), new(0.075f, 0.115f, 0.075f), Soft(skin), Quaternion.Euler(28, 0, 148));
        return figure;
    }

    /// <summary>
    /// Yaw and pitch are degrees, but width and height are radii in units of the model, unlike
    /// those of Mouth and Cheeks, which are degrees.
    /// </summary>
    static Figure Eyes(Figure figure, float yaw, float pitch, float width, float height)
    {
        figure.Pair("eyes", On(yaw, pitch, 0), new(width, height, 0.028f), (_, _) => ink, Facing(yaw, pitch), detail: 24);
        // Highlights, on the same side of both eyes.
        foreach (var side in new[] { -1, 1 })
            figure.Blob("eyes", On(side * yaw + 2.6f, pitch + 4.2f, 0.024f), new(width * 0.36f, height * 0.32f, 0.012f),
                (_, _) => white, Facing(side * yaw + 2.6f, pitch + 4.2f), detail: 12);
        return figure;
    }

    /// <summary>
    /// Patches have no mirrored form, so the second one gets the negative yaw. They follow the body
    /// bone alone, whereas a patch without a bone is tied to the cage of the ball.
    /// </summary>
    static Figure Cheeks(Figure figure, float yaw, float pitch, Colour colour) =>
        figure.Patch("body", yaw, pitch, 6.5f, 4.2f, Soft(colour)).Patch("body", -yaw, pitch, 6.5f, 4.2f, Soft(colour));

    /// <summary>An open mouth with a tongue.</summary>
    static Figure Smile(Figure figure, float pitch, float width, float height) => Mouth(figure, pitch, width, height)
        .Patch("mouth", 0, pitch - height * 0.62f, width * 0.46f, height * 0.3f, Soft("#FF7D8E"), above: 0.013f);

    /// <summary>A mouth with a straight upper and a round lower edge.</summary>
    static Figure Mouth(Figure figure, float pitch, float width, float height) =>
        figure.Patch("mouth", 0, pitch, width, height, Soft("#6B1F33"), a => MathF.Sin(a) > 0 ? 1 / MathF.Max(1, MathF.Sin(a) * 5) : 1, above: 0.01f);

    /// <summary>The outline of a rectangle with round corners, for <see cref="Figure.Patch"/>.</summary>
    static float Square(float angle, float round)
    {
        var (sine, cosine) = MathF.SinCos(angle);
        // The distance to the edge of a square: 1 at the middle of a side, 1.41 at a corner. The
        // larger of sine and cosine is never zero, so the division is sound.
        var box = 1 / MathF.Max(MathF.Abs(sine), MathF.Abs(cosine));
        // Corners are capped at 1.25 and then drawn in by round, while the sides stay at 1. A
        // round of 0.25 leaves about 1.22 at the corner, and 0.7 leaves about 1.16.
        return 1 + (MathF.Min(box, 1.25f) - 1) * (1 - round * 0.5f);
    }

    /// <summary>The outline of a triangle that points down.</summary>
    static float Triangle(float angle)
    {
        var (sine, cosine) = MathF.SinCos(angle);
        // The first term gives the flat top at half the height, the second the two slanting sides.
        // Straight up is 0.5, sideways about 0.91 and straight down about 1.11. One of the terms
        // is above zero at every angle.
        return 1 / MathF.Max(sine * 2, MathF.Abs(cosine) * 1.1f - sine * 0.9f);
    }
}
