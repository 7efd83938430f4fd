/*
 * Turns tables of timed ball positions into looping sequences, one for each obstacle and ability.
 * Scene builds the common part and samples the path into keys, then the row's Dress adds its
 * extras, and OfObstacles or OfAbilities puts in the model and its timed animations. Nothing is
 * simulated: the ball only follows its stops, so a row's times and places must be matched to its
 * models by hand. The position of a stop in its row matters too, because the second one, and for
 * abilities also the third, sets when things happen.
 */
using Zarvo.Engine;
using static Zarvo.Engine.Animated;

namespace Zarvo.Content;

/// <summary>The short films of the hint window: on a lawn, a ball shows what an obstacle or the ability of a ring does.</summary>
static class HintSequences
{
    /// <summary>
    /// Seconds added after the last stop, in which the ball rests and then shrinks away before the
    /// film repeats.
    /// </summary>
    const float Pause = 0.5f;

    /// <summary>The ball's position at a time in seconds. It gets there in a straight line, or in an arc with the height Hop.</summary>
    readonly record struct Stop(float Time, float X, float Z, float Y = 0, float Hop = 0)
    {
        /// <summary>
        /// Lets a row give a stop on the ground as three plain numbers; one with a height or a hop
        /// needs the constructor.
        /// </summary>
        public static implicit operator Stop((float Time, float X, float Z) stop) => new(stop.Time, stop.X, stop.Z);
    }

    /// <param name="Way">The path of the ball. The gimmick acts at the second stop.</param>
    /// <param name="Dress">Adds anything else that the film shows.</param>
    sealed record Film(string Name, Stop[] Way, float Size = 1, Action<Recipe>? Dress = null);

    /// <summary>
    /// Must stay above the tables that use it, since static fields are initialised from top to
    /// bottom.
    /// </summary>
    static readonly Stop start = (0, 0, -5);
    static readonly Stop[] bounce = [(0, -1.5f, -5), (0.9f, 0, -1.5f), (1.9f, 1.8f, -4.5f)], pass = [start, (1, 0, -0.6f), (2.2f, 0, 4.5f)];

    /// <summary>
    /// Times must ascend within a row, because Scene looks for the first stop that is not yet past.
    /// </summary>
    static readonly Film[] obstacles =
    [
        new("conveyor", [(0, -3, -4.5f), (0.9f, 0, -2), (2.2f, 0, 3), (2.8f, 0, 4.3f)], 2, Belts),
        new("dash", [start, (1.4f, 0, -0.6f), (1.8f, 0, 6)]),
        new("jump", [start, (1, 0, 0), new(2, 0, 4.5f, Hop: 3), new(2.4f, 0, 5.5f, Hop: 0.5f)]),
        new("curve", [(0, -3.4f, -3), (1, -0.8f, -0.7f), (1.25f, -0.2f, 0.1f), (1.5f, 0, 1), (2.5f, 0, 4.8f)]),
        new("air_curtain", [start, (1.1f, 0, -0.7f), new(1.9f, 0, 1, 3.2f), new(2.8f, 0, 4.5f, Hop: 1.6f)]),
        new("bunker", [start, (0.5f, 0, -1.8f), (0.8f, 0, -0.9f), (1.4f, 0, -0.5f), (2, 0, -0.5f)]),
        Warp("warp_red"), Warp("warp_blue"),
        new("tree", bounce), new("hut", bounce), new("crate", [(0, -1.5f, -5), (0.9f, 0, -1.25f), (1.9f, 1.8f, -4.5f)], 3),
        new("ice", [start, (1.2f, 0, -2), (2.6f, 0, 2), (3.2f, 0, 2.8f)]),
        new("thorns", [start, (1, 0, -0.4f), new(1.4f, 0, 1, Hop: 1), (2.4f, 0, 3.5f)], Dress: film => LoseHeart(film, 1)),
        new("whirl", [(0, 1.4f, -5), (0.9f, 1.4f, -0.4f), (1.15f, 1.1f, 0.8f), (1.4f, 0.2f, 1.4f), (1.65f, -1, 1.2f), (2.3f, -3.4f, -0.4f)]),
        new("jet", [(0, 0, -6.4f), new(0.7f, 0, -3.8f, 2.3f, 0.8f), new(1.5f, 0, 3.8f, 2.3f), new(2.1f, 0, 6.2f, Hop: 0.7f)]),
        new("cannon", [start, (1.1f, 0, 0), new(1.2f, 0, 0.6f, 1), new(2.1f, 0, 5.8f, Hop: 2.8f)]),
        new("gate", [(0, -3.4f, -0.6f), (1, 0, 0), (2.2f, 0, 5)]),
        new("puddle", [(0, -2.4f, -5), (0.9f, -0.4f, -0.8f), (2.3f, 0, 3.6f)], Dress: film => film
            .Effect(0, "effect/ingame/trail_spin", under: "ball", until: 0.9f)),
        new("drum", [(0, 0, -6), new(0.9f, 0, 0, 0.2f, 2), new(2, 0, 5.8f, Hop: 3.4f)]),
        new("mushroom", [(0, -0.8f, -5), (1.3f, 0, -1.2f), (1.7f, 1.5f, -6)]),
        new("ramp", [(0, 0, 5), (0.8f, 0, 1.2f), new(1.2f, 0, -1, 1.1f), new(1.9f, 0, -4.5f, Hop: 1)]),
        new("mound", [(0, 0, -6), (0.5f, 0, -3.2f), new(1.1f, 0, -1, 1.5f), new(2, 0, 1, 1.5f), (2.6f, 0, 3.2f), (3, 0, 5.5f)]),
        new("flowers", pass), new("pinwheel", pass), new("way", pass), new("bumper", [(0, 3, -3.5f), (0.9f, 0.65f, 0), (1.7f, 3, 3.5f)]),
    ];

    /// <summary>
    /// The second stop lies at x 0 and z −3, where OfAbilities places the ring. The third is the
    /// moment at which the ability starts, so a row needs at least three stops.
    /// </summary>
    static readonly Film[] abilities =
    [
        new("rocket", [(0, 0, -6), (0.9f, 0, -3), new(1.4f, 0, -1.5f, 1.2f, 0.5f), new(1.9f, 0, 6, 1.2f)]),
        new("parasol", [(0, 0, -6), (0.7f, 0, -3), new(1.2f, 0, -1.5f, 2.8f, 0.6f), new(2.4f, 1, 1.5f, 1.6f), new(3.6f, -0.5f, 4.5f)]),
        new("hammer", [(0, 0, -6), (0.9f, 0, -3), (1.3f, 0, -1.8f), (1.7f, 0, 1.4f), (2.4f, 0, 5)], Dress: film => film
            .Add(Model("crate", 3, new(0, 0, 2.5f))).Show("crate", 0, 1.7f).Effect(1.7f, "effect/ingame/bound_bumper", new(0, 1, 2.5f), scale: 1.6f)),
        new("twist", [(0, 2, -6), (0.9f, 0, -3), (1.3f, -0.8f, -1.6f), (1.6f, -1.5f, 0.4f), (1.9f, -1, 2.2f), (2.2f, 0.6f, 3.4f), (2.6f, 3, 3.8f)]),
    ];

    [Sequence]
    public static Family OfObstacles() => Family.Of(obstacles, film => "asm/hint/obstacle/" + film.Name, film =>
    {
        // These three stand off the middle, to the side of the ball's line or behind the point
        // where it turns back.
        var stand = new Node("stand") { Scale = Vec3.One * film.Size, Position = film.Name is "tree" or "hut" or "ramp" ? new(1, 0, 1) : default };
        return Scene(film).Add(stand).Model(0, "model", PathOf(film.Name), "idle_loop", "stand").Model(film.Way[1].Time, "model", "", "action");
    });

    [Sequence]
    public static Family OfAbilities() => Family.Of(abilities, film => "asm/hint/ability/" + film.Name, film =>
    {
        var path = $"{Targets.Folder}ability_{film.Name}";
        // With the rocket, the ring vanishes at 0.9 s, the worn model shows at 1.4 s and its
        // action starts at 1.45 s. The worn model hangs under "ball" and not under "ball/roll", so
        // it does not turn with the rolling.
        return Scene(film).Add(new Node("stand") { Position = new(0, 0.5f, -3) }).Model(0, "ring", path, "target_idle_loop", "stand")
            .Show("stand", 0, film.Way[1].Time).Effect(film.Way[1].Time, "effect/ingame/get_hoop", new(0, 1, -3))
            .Model(0, "worn", path, "ability_disappear", "ball/wears").Show("ball/wears", film.Way[2].Time)
            .Model(film.Way[2].Time + 0.05f, "worn", path, "ability_action");
    });

    /// <summary>The ball sinks into one door and comes out of the other.</summary>
    static Film Warp(string name) => new(name,
        [(0, 0, -4), (1, 0, 0), new(1.2f, 0, 0, -1.2f), new(1.6f, 2.4f, 2.8f, -1.2f), (1.8f, 2.4f, 2.8f), (2.6f, 2.4f, 5.6f)],
        Dress: film => film.Add(Model(name, 1, new(2.4f, 0, 2.8f))));

    /// <summary>
    /// With the one on the stand at z 0, these make a row of three.
    /// </summary>
    static void Belts(Recipe film) => film.Add(Model("conveyor", 2, new(0, 0, -2))).Add(Model("conveyor", 2, new(0, 0, 2)));

    /// <summary>
    /// The time has to equal that of the film's second stop, so that the heart rises as the
    /// obstacle acts.
    /// </summary>
    static void LoseHeart(Recipe film, float time) => film
        .Add(Toy.Piece("heart", new Shaper().At(0, 0, 0, tilt: -90, turn: -55).Slab(Contour.Heart(0.45f), -0.1f, 0.1f, Palette.Heart)))
        .Show("heart", time).Move("heart", Y, (time, 1), (time + 1.2f, 3.4f, Ease.Out)).Move("heart", Scale, (time + 0.8f, 1), (time + 1.3f, 0));

    /// <summary>
    /// Prefers the model in the common folder and otherwise takes the one of a single fixed area.
    /// </summary>
    static string PathOf(string obstacle) =>
        Obstacles.Folder + (Assets.Has<Template>($"{Obstacles.Folder}obstacle_{obstacle}") ? "" : Motif.SunnyIsle.Area + "/")
            + "obstacle_" + obstacle;

    static Node Model(string obstacle, float size, Vec3 at)
    {
        var model = Toy.Animate(PathOf(obstacle));
        // Show and Move find nodes by name, as the hammer's film does with "crate".
        model.Name = obstacle;
        model.Position = at;
        model.Scale = Vec3.One * size;
        return model;
    }

    /// <summary>Builds a film: sea, lawn, camera and the moving ball.</summary>
    static Recipe Scene(Film film)
    {
        // The slab ends 0.02 below the stripes, so that the two surfaces do not flicker. Seven
        // stripes of 1.94, centred from −5.82 to 5.82, leave a rim of about 0.4 all around.
        var lawn = new Shaper().Face(Contour.Circle(70), -1.3f, Palette.Shallows)
            .Slab(Contour.Rounded(8.4f, 14.4f, 0.8f), -1.4f, -0.02f, Palette.WallLip, Palette.WallBand, 0.12f)
            .Repeat(7, (stripe, i) => stripe.At(0, 0, i * 1.94f - 5.82f)
                .Face(Contour.Rounded(7.6f, 1.94f, 0.01f, 1), 0, i % 2 == 0 ? Palette.Turf : Palette.TurfStripe));
        var end = film.Way[^1].Time;
        // Thirty keys a second. The extra one makes sure that the end is reached if the cast
        // rounds down, and its 0.001 keeps it later than a frame that falls exactly on the end.
        var times = Enumerable.Range(0, (int)(end * 30) + 1).Select(frame => frame / 30f).Append(end + 0.001f).ToArray();
        // Summed up while the keys are made, so they must be made once and in order. Only movement
        // along z counts, at 80 degrees a unit: 4.4 units turn the ball by 352 degrees.
        var rolled = 0f;
        // The ball grows at the start and shrinks at the end, which hides its jump back to the
        // first stop.
        var recipe = Recipe.Loop(end + Pause).Add(Toy.Piece("lawn", lawn))
            .Add(Assets.LoadNow<Template>("model/character/0001001").Part(), "ball/roll")
            .Camera(new CameraKey(0, new(0, 1.1f, 0), Yaw: -52, Pitch: 31, Distance: 22))
            .Move("ball", Position, [.. times.Select(time => (Key)(time, At(time), Ease.Linear))])
            .Move("ball/roll", AngleX, [.. times.Select(time => (Key)(time, rolled += (At(time).Z - At(time - 1 / 30f).Z) * 80, Ease.Linear))])
            .Move("ball", Scale, (0, 0), (0.2f, 1, Ease.Back), (end + Pause - 0.2f, 1), (end + Pause, 0, Ease.In));
        // Runs after the ball is added, since a Dress may attach something to it.
        film.Dress?.Invoke(recipe);
        return recipe;

        Vec3 At(float time)
        {
            // At least 1, so that there is a stop before it even at time 0.
            var next = Math.Max(Array.FindIndex(film.Way, stop => stop.Time >= MathF.Min(time, end)), 1);
            var from = film.Way[next - 1];
            var to = film.Way[next];
            var t = Math.Clamp((time - from.Time) / (to.Time - from.Time), 0, 1);
            // The 0.5 lifts the ball's centre above the turf. The hop is a parabola that peaks
            // halfway: from height 0 to 2.3 with a hop of 0.8, the middle is at 1.15 + 0.8 + 0.5 =
            // 2.45.
            return Vec3.Lerp(new(from.X, from.Y, from.Z), new(to.X, to.Y, to.Z), t) + Vec3.Up * (0.5f + 4 * to.Hop * t * (1 - t));
        }
    }
}
