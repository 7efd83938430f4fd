/*
 * Films the logo by computing each picture from the time of its step. Film builds the scene once;
 * then, for every step, it sets scales and positions, starts the sounds that are due, and lets the
 * recorder run and save the step. The landing time ties the fall, the squash, the sparkles and two
 * of the sounds together.
 */
using Zarvo.Content;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Tools;

/// <summary>The movie of the logo: our name appears letter by letter, and Mayo lands on the ring that is its "o".</summary>
static class LogoTake
{
    const float Seconds = 1.6f, LetterGap = 0.04f, Landing = 0.7f, RingX = -156;

    static readonly (string Text, float X, float Y)[] letters =
        [("K", -244, 10), ("r", -72, 0), ("v", -6, 0), ("e", 66, 0), ("x", 138, 0), ("a", 209, 0), ("l", 262, 11)];

    static readonly (float Time, string Effect)[] sounds =
        [(0, "single/se_release_stage"), (Landing, "ingame/bound_landing"), (Landing, "ingame/cup_appear")];

    public static void Film(string folder)
    {
        using var recorder = new Recorder(folder, GameContent.Add);
        var word = Array.ConvertAll(letters, letter => Lettering.Word("", letter.Text, 112, letter.X, letter.Y, rim: false));
        var ring = Treasure("", "ring", 92).Shifted(RingX);
        var friend = Drawing("", "mayo", 130);
        RectNode[] sparkles = [.. Enumerable.Range(0, 5).Select(_ => Treasure("", "sparkle", 44))];
        friend.Pivot = new(0.5f, 0);
        var speaker = World.Add(CanvasRoot(
            [Stretch("").With(new Image { Colour = Palette.SkyTop }), Rays("", 1400), .. word, ring, friend, .. sparkles])).Add<AudioSource>();

        for (var step = 0; step < Time.StepsIn(Seconds); step++)
        {
            var now = step * Time.Step;
            // Sorting by X puts the ring second, between the letters at -244 and -72. The last of
            // the eight pieces starts at 0.28 s and is full at 0.53 s, before the landing.
            foreach (var (i, piece) in word.Append(ring).OrderBy(piece => piece.Anchored.X).Index())
                piece.Scale = Vec3.One * Pop((now - i * LetterGap) / 0.25f);

            var since = now - Landing;
            // Negative is tall and thin, positive is flat and wide. It jumps from -0.12 to 0.3 at
            // the landing, is back near -0.09 after 0.1 s, and fades out.
            var squash = since < 0 ? -0.12f : 0.3f * MathF.Exp(-7 * since) * MathF.Cos(22 * since);
            // The fall takes the last 0.4 s before the landing and speeds up: 700 above the ring's
            // spot at first, 525 at half time, then 0.
            friend.Anchored = new(ring.Anchored.X, 38 + (since < 0 ? 700 * (1 - MathF.Pow(Math.Max(0, 1 + since / 0.4f), 2)) : 0));
            friend.Scale = new(1 + squash, 1 - squash, 1);
            // This multiplies the scale that the loop above has just set afresh, so it must follow
            // it and does not build up over the steps.
            ring.Scale *= since < 0 ? 1 : 1 + squash / 3;

            var burst = Math.Clamp(since / 0.7f, 0, 1);
            foreach (var (i, sparkle) in sparkles.Index())
            {
                var (sin, cos) = MathF.SinCos((i - 2) * 0.6f);
                sparkle.Anchored = new Vec2(ring.Anchored.X, 90) + new Vec2(sin, cos) * (60 + 80 * MathF.Sqrt(burst));
                // The sine is 0 at both ends of the burst, which hides the sparkles before the
                // landing and after it.
                sparkle.Scale = Vec3.One * MathF.Sin(MathF.PI * burst);
            }

            foreach (var sound in sounds.Where(sound => Time.StepsIn(sound.Time) == step))
                speaker.PlayOnce(Assets.LoadNow<AudioClip>("sound/se/" + sound.Effect), 0.6f);
            recorder.FilmStep();
        }
    }

    /// <summary>An animation curve from 0 to 1 that overshoots once.</summary>
    static float Pop(float progress)
    {
        // With rest running from -1 to 0, the curve starts at 0, peaks near 1.13 at progress 5/9
        // and ends at 1.
        var rest = Math.Clamp(progress, 0, 1) - 1;
        return 1 + rest * rest * (3 * rest + 2);
    }
}
