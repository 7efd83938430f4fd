/*
 * Update drives a round through its moments: Loading, Aiming, Pulling when the caddie plays,
 * Rolling, then Resting and back to Aiming, or InCup and on to Leave. Open builds a stage and a
 * range, and Begin adds ball, dots and caddie once the range is ready. Handlers on the range turn
 * its events into dots, effects and the recorded place of the ball. The hand, the view and the
 * signs outlive a course, while Leave replaces the stage and the range together.
 */
using kx.core.math;
using kx.resource;
using Zarvo.Content;
using Zarvo.Engine;
using Quaternion = Zarvo.Engine.Quaternion;
using States = rna.tessarunvald.simulation.Ball.States;

namespace Zarvo.Gallery;

/// <summary>
/// A course with one ball that is shot again and again until it lies in the cup: by <see cref="Caddie"/>, or by the player from his
/// first touch or key on. White dots show where the ball will go, yellow ones where it went.
/// </summary>
sealed class Shots(int course, bool goesOn) : Behaviour
{
    /// <summary>
    /// Lengths in updates, compared with step. Party counts from the end of the roll, so it
    /// includes Sinking and the last ten updates, in which the veil closes.
    /// </summary>
    const int Pull = 24, Wait = 20, Party = 130, Sinking = 9, Veil = 10;

    enum Moment { Loading, Aiming, Pulling, Rolling, Resting, InCup }

    readonly Hand hand = new();
    readonly Dictionary<int, Node> rings = [];
    DrivingRange range = null!;
    Follower view = null!;
    Signs signs = null!;
    Caddie caddie = null!;
    Roller ball = null!;
    Dots ahead = null!, behind = null!;
    Node stage = null!;
    Moment moment;
    Stroke stroke, planned;
    /// <summary>
    /// Roll reads it just before the range turns, so the handlers for impacts and walls can compare
    /// with the velocity ahead of the bounce.
    /// </summary>
    Vector3 velocity;
    (Vector3 Place, Quaternion Turned) shown;
    int step, strokes, character;

    protected override void OnCreated()
    {
        Manager.CreateResourceManager(64);
        view = new();
        Surroundings.Place();
        signs = new(() => (hand.HasPlayed, stroke) = (true, stroke.Switch()), () => Leave(goesOn: true));
        World.Add(signs.Root);
        Open();
    }

    protected override void OnDestroyed()
    {
        // The resource manager was created first and goes last, after the range and the view.
        range.Close();
        view.Close();
        Manager.DisposeResourceManager();
    }

    protected override void Update()
    {
        range.Process();
        if (!range.IsReady) return;
        if (moment == Moment.Loading) Begin();
        step++;
        // Also while the ball still rolls: then the next pull may begin.
        var aim = stroke;
        // Stroke is a struct, so aim is a copy: what the hand changes counts once Aim stores it,
        // and is dropped in other moments.
        var shoots = hand.Aim(ref aim, view.Heading);
        range.Cup.RealtimeUpdate(Time.Step);
        foreach (var ring in rings.Values) ring.Children[1].Angles += new Vec3(0, 3, 0);
        signs.Show(course + 1, strokes, stroke);
        signs.HasHint = !hand.HasPlayed && moment is (Moment.Aiming or Moment.Pulling);
        // Steps 121 to 130 in the cup add 0.1 each, so the veil is closed in the update in which
        // Celebrate leaves. Otherwise it falls by 0.1, and the setter stops it at 0.
        signs.Veil += moment == Moment.InCup && step > Party - Veil ? 1f / Veil : -1f / Veil;
        switch (moment)
        {
            case Moment.Aiming or Moment.Pulling: Aim(aim, shoots); break;
            case Moment.Rolling: Roll(); break;
            case Moment.Resting when step > Wait: TakeAim(); break;
            case Moment.InCup: Celebrate(); break;
        }
    }

    void Open()
    {
        // The handler below hangs rings on the stage, so the stage must exist before the range.
        stage = World.Add(new Node("stage"));
        rings.Clear();
        moment = Moment.Loading;
        range = new(Courses.All[course].Name, 1001 + character, preview => preview.AddTargetEvent += (tile, id, _, position, _, _) =>
        {
            if (ID.ScrambleID(id) == Ground.Start) return;
            rings[tile] = Props.Place(ID.ScrambleID(id), 0, position.ToEngine());
            rings[tile].SetParent(stage);
        });
    }

    void Begin()
    {
        range.Ball.GetRadius(0, out var radius);
        ball = new(stage, character, (float)radius);
        ahead = new(stage, "#FFFFFF", 0.11f, 0.75f);
        behind = new(stage, Palette.Attention, 0.09f, 0.5f);
        caddie = new(range);
        strokes = 0;

        range.Ball.EndShootSimulateEvent += _ =>
        {
            if (moment is Moment.Aiming or Moment.Pulling && !caddie.IsThinking) ahead.Lead(Foot());
        };
        range.Ball.UpdateTransformBallEvent += (_, place, turned, _, _) => shown = (place, turned.ToEngine());
        range.Ball.BeganImpactCallback += _ =>
        {
            var speed = (float)Scalar.Abs(velocity.y);
            if (speed < 1.5f) return;
            ball.Hit(Vec3.Up, speed / 8);
            ball.Stir(speed > 4 ? "ingame/bound_ground" : "ingame/dust", Foot());
        };
        range.Ball.ContactAttributeCallback += (_, attribute) =>
        {
            if ((attribute & rna.tessarunvald.level.Attributes.Wall00) == 0) return;
            range.Ball.GetNowVelocity(0, out var now);
            // The change of velocity points away from the wall. A ball that arrives at 3 and
            // leaves straight back at 2 changes by 5, which gives a hit of 5/12. The effect
            // appears one radius the other way, where ball and wall touch.
            var hit = (now - velocity).ToEngine();
            if (hit.Length < 1.5f) return;
            ball.Hit(hit.Normalized, hit.Length / 12);
            ball.Stir("ingame/bound_pole", ball.Position - hit.Normalized * (float)radius);
        };
        range.Ball.OBBallEvent += _ => ball.Stir("ingame/splash", ball.Position with { Y = 0.3f });
        range.Target.PreAcquiredTargetEvent += (target, _) => Take(target, "ingame/get_hoop");
        range.Target.ChangeCupTargetEvent += target => Take(target, "outgame/flash");

        TakeAim();
        view.Follow(ball.Position, stroke.Degrees, 15, turn: 1);
    }

    void Take(int target, string effect)
    {
        // A target without a ring, such as the start that Open leaves out, ends here. A taken ring
        // is hidden but stays in the dictionary until the next Open.
        if (!range.Target.GetTargetTilePointIndex(target, out var tile) || !rings.TryGetValue(tile, out var ring)) return;
        ring.Active = false;
        ball.Stir(effect, ring.Position + new Vec3(0, 1.1f, 0));
    }

    /// <summary>Towards the next target, for a start.</summary>
    void TakeAim()
    {
        behind.Clear();
        range.Aim();
        // Keeps the kind of shot, while power and both spins go back to 0.
        stroke = new(stroke.Type, range.Heading, 0);
        (moment, step) = (Moment.Aiming, 0);
        if (!hand.HasPlayed) caddie.Begin();
        Look();
        Stand();
    }

    void Aim(Stroke aim, bool shoots)
    {
        if (hand.HasPlayed)
        {
            // The player may break in during the caddie's pull; going back to Aiming drops it.
            caddie.Stop();
            (moment, stroke) = (Moment.Aiming, aim);
            if (shoots) Shoot();
            else Look();
        }
        else if (moment == Moment.Aiming)
        {
            if (caddie.Think(out planned)) (moment, step) = (Moment.Pulling, 0);
        }
        else
        {
            var part = Math.Min(1, (double)step / Pull);
            // Eases in and out: step 6, a quarter of the time, gives 0.16 of the power, and step
            // 12 gives half.
            part = part * part * (3 - 2 * part);
            // Takes the shorter way round: from 10 to 350 degrees, 340 becomes −20, and this
            // update turns by −6.
            var turn = Math.IEEERemainder(planned.Degrees - stroke.Degrees, 360);
            stroke = planned with { Degrees = stroke.Degrees + turn * 0.3, Power = planned.Power * part };
            if (step < Pull + 10) Look();
            else
            {
                // Turning by 0.3 of the remainder does not quite arrive, so the exact plan is set
                // before the shot.
                stroke = planned;
                Shoot();
            }
        }
        Stand();
        view.Follow(ball.Position, stroke.Degrees, 15, hand.IsPulling ? 0 : 0.08f);
    }

    /// <summary>Draws the way ahead.</summary>
    void Look()
    {
        // The old dots go first, since LookAhead brings new ones through the handler in Begin.
        ahead.Clear();
        range.Aim(stroke);
        if (stroke.Power > 0 && !caddie.IsThinking) range.LookAhead();
        if (stroke.Power > 0) ball.Play("ready_loop", (float)stroke.Power * 0.5f);
        else ball.Play("idle00_loop");
    }

    void Stand()
    {
        range.Ball.GetAimingPosition(0, out Vec3 place);
        ball.Place(place, Quaternion.Euler(0, (float)stroke.Degrees, 0), range.Level);
    }

    void Shoot()
    {
        // Aim skips Look when it shoots, so the range still has to be given this last stroke.
        range.Aim(stroke);
        (moment, step) = (Moment.Rolling, 0);
        strokes++;
        range.Shoot();
        ball.Play("ball_loop");
        ball.Stir("ingame/dust", Foot());
        ball.Hit(Vec3.Up, 0.5f);
    }

    void Roll()
    {
        range.Ball.GetNowVelocity(0, out velocity);
        range.Turn();
        behind.Lead(Foot());
        ahead.Take(Foot());
        ball.Place(shown.Place.ToEngine(), shown.Turned, range.Level);
        view.Follow(ball.Position, stroke.Degrees, stroke.Flies ? 19 : 16, 0.03f);
        if (!range.IsOver) return;
        step = 0;
        moment = range.Is(States.CupIn) ? Moment.InCup : Moment.Resting;
        ahead.Clear();
        if (moment == Moment.Resting) ball.Play(range.Is(States.OB) ? "damage_very" : "wake_up");
    }

    /// <summary>The ball sinks, and its character jumps out for joy.</summary>
    void Celebrate()
    {
        range.Cup.GetCupPosition(out var at);
        var cup = at.ToEngine();
        if (step == Sinking)
        {
            ball.Stir("outgame/flash", cup + new Vec3(0, 0.5f, 0));
            ball.Stir("outgame/alp_paper_firework", cup);
            signs.Cheer(strokes == 1 ? "Hole in one!" : $"{strokes} strokes!");
            ball.Play("win_loop");
        }
        // The heading asked for stays 1.1 ahead of the present one, so the view circles the cup.
        // The side is taken from the same heading, so the character moves round with it.
        var heading = view.Heading + 1.1f;
        var side = Quaternion.Euler(0, view.Heading, 0) * new Vec3(-1.05f, 0, -0.9f);
        if (step < Sinking) ball.Place(Vec3.Lerp(ball.Position, cup - new Vec3(0, 0.8f, 0), 0.3f), Quaternion.Identity, range.Level);
        else
        {
            // The jump lasts from step 9 to 20. Its arc, 8 × part × (1 − part), is 0 at both ends
            // and 2 halfway, and the landing at step 20 gives the hit.
            var part = Math.Min(1, (step - Sinking) / 11f);
            var place = cup + side * part + new Vec3(0, 0.53f + 8 * part * (1 - part), 0);
            ball.Place(place, Quaternion.Euler(0, view.Heading + 180, 0), range.Level);
            if (step == Sinking + 11) ball.Hit(Vec3.Up, 0.8f);
        }
        view.Follow(cup + side * 0.45f, heading, 12, 0.9f);
        if (step >= Party) Leave(goesOn);
    }

    void Leave(bool goesOn)
    {
        signs.Cheer(null);
        // Hides the change at once, also when the sign at the top cuts a course short. Update
        // returns early until the new range is ready, so the veil stays closed that long.
        signs.Veil = 1;
        stage.Destroy();
        range.Close();
        if (goesOn) course = (course + 1) % Courses.All.Count;
        character = (character + 1) % 6;
        Open();
    }

    /// <summary>Where the ball touches the ground.</summary>
    Vec3 Foot()
    {
        range.Ball.GetRadius(0, out var radius);
        return range.Place.ToEngine() - new Vec3(0, (float)radius - 0.08f, 0);
    }
}
