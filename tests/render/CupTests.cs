/*
 * Tests the cup of the renderer: its opening, the pull of the vacuum item, its saved state, the
 * order of item scenes, and whether a rolling ball drops in. Most tests call the cup of a Match
 * directly and read the answer from an out parameter, while the returned bool only tells whether
 * the call succeeded. The last test runs the whole simulation, so there the cup has to appear in
 * both the simulation and the renderer.
 */
using kx.core.math;
using rna.tessarunvald.game;
using Zarvo.Tests.simulation;

namespace Zarvo.Tests.render;

public class CupTests
{
    static readonly Vector3 place = new(11, 0, 11);

    static Match WithCup(Vector3? normal = null)
    {
        // The pull lasts 0.09 seconds, less than the 0.1 that the vacuum test passes in one call.
        // A single pull therefore uses up the time of a ball.
        var match = new Match(prepare: match => match.Game.database.gameplay!.cup_absorption_time = 0.09f);
        Assert.True(match.RenderCup.AppearCup(place, normal ?? Vector3.up));
        return match;
    }

    [Fact]
    public void A_ball_passes_the_opening_while_it_stays_within_the_radius()
    {
        using var match = WithCup();
        var cup = match.RenderCup;
        // The radius is written as a float and widened, because 0.65 as a double is a slightly
        // different number and would spoil the cases exactly on the edge. Height counts in the
        // distance: 0.5 up and 0.41 aside make about 0.647, which passes, while 0.42 aside makes
        // about 0.653, which does not.
        var r = (double)0.65f;
        (Vector3 from, Vector3 way, bool passes)[] cases =
        [
            (new(-r, 0, 0), new(2 * r, 0, 0), true),
            (new(-r, 0, 0), new(2 * r + 1e-6, 0, 0), false),
            (new(0, 0.5, 0), new(0.41, 0, 0), true),
            (new(0, 0.5, 0), new(0.42, 0, 0), false),
            (new(0, r + 1e-6, 0), Vector3.zero, false),
            // Below the rim the ball stays in, at any speed.
            (new(0.2, -0.14, 0), new(0.6, 0, 0), true),
            (new(r + 1e-6, -0.14, 0), Vector3.zero, false),
        ];
        foreach (var (from, way, passes) in cases)
        {
            // The cup is at zero, where these sums are exact.
            cup.SetTransform(Vector3.zero, Vector3.up);
            Assert.True(cup.TestCirclePass(from, way, out var test));
            Assert.Equal(passes, test);
        }
        // Without a cup the test still succeeds, but even a ball resting at the centre does not
        // pass.
        cup.InitialState();
        Assert.True(cup.TestCirclePass(Vector3.zero, Vector3.zero, out var passed) && !passed);
    }

    [Fact]
    public void A_vacuum_cup_pulls_each_ball_for_a_while_after_each_aim()
    {
        using var match = WithCup();
        var cup = match.RenderCup;
        var reach = (double)match.Game.database.gameplay!.vacuum_radius;
        var strength = match.Game.database.gameplay.vacuum_velocity;
        // An ordinary cup does not pull, not even a ball at its very centre.
        Assert.True(cup.CalcAbsorption(0, 1, place, default, out var pull) && pull.Length2() == 0);
        Assert.True(cup.ReplaceVacuumCup());

        // A ball exactly at the reach is still pulled with full strength, towards the cup and
        // downwards. With 0.00001 more the pull is zero.
        Assert.True(cup.CalcAbsorption(1, 0.1, place + new Vector3(reach, 0, 0), default, out pull));
        Assert.Equal(strength, pull.Length(), 1e-5);
        Assert.True(pull.x < 0 && pull.y < 0);
        Assert.True(cup.CalcAbsorption(2, 0.1, place + new Vector3(reach + 1e-5, 0, 0), default, out pull) && pull.Length2() == 0);
        Assert.True(cup.CalcAbsorption(2, 0.1, place - new Vector3(0, 1.00005, 0), default, out pull) && pull.Length2() == 0);

        // Ball 1 has used up its time. Ball 2 was never pulled.
        Assert.False(cup.CalcAbsorption(1, 0.1, place, default, out pull));
        Assert.Equal(0, pull.Length2());
        Assert.True(cup.CalcAbsorption(2, 0.1, place, default, out pull) && pull.y == -strength);
        // A new aim gives each ball its time back, so ball 1 is pulled again.
        cup.NotifyStartAiming();
        Assert.True(cup.CalcAbsorption(1, 0.1, place, default, out pull) && pull.y == -strength);
    }

    [Fact]
    public void A_restored_cup_stands_exactly_where_it_stood_also_on_a_slope()
    {
        // The normal has length one, since 0.36 and 0.64 add up to 1. That lets the dot product
        // below measure how well the direction was kept.
        Vector3 normal = new(0.6, 0.8, 0);
        using var match = WithCup(normal);
        Assert.True(match.RenderCup.SetRadius(0.95) && match.RenderCup.ReplaceVacuumCup());
        Assert.True(match.RenderCup.CreateCupBinary(out var written));

        match.Game.dna_rajoin = new() { latest_turn = new() { cup = written } };
        var cup = match.RenderCup;
        // The order matters. The cup is first cleared, which the check of appeared confirms, and
        // only then restored from the latest turn. Otherwise the old state could pass for a
        // restored one.
        Assert.True(cup.InitialState() && !cup.appeared && cup.InitialLatestTurnState() && cup.ResetLatestTurnState());
        Assert.True(cup.CreateCupBinary(out var again));
        Assert.Equal(written, again);
        Cup record = default;
        Assert.True(Cup.FromBinary(again, ref record) && record is { appeared: true, valid_vacuumcup: true, radius: 0.95 });
        Assert.Equal((place.x, place.y, place.z), (record.position.x, record.position.y, record.position.z));
        // The position must return exactly. The normal may lose a little precision, so only its
        // direction is compared.
        Assert.InRange(Vector3.Dot(normal, record.normal), 0.9999, 1);
    }

    [Fact]
    public void Items_that_were_used_early_play_one_after_the_other_when_the_cup_appears()
    {
        using var match = new Match();
        var cup = match.RenderCup;
        List<string> told = [];
        cup.RequestPlayBigCupEvent += () => told.Add("big");
        // The vacuum scene has to be requested while the normal model is still the active one. A
        // model swapped too soon shows up in the list as another word.
        cup.RequestPlayVacuumCupEvent += () => told.Add(cup.active_model == Normal() ? "vacuum" : "too late");
        cup.CompletedAppearCupEvent += () => told.Add("completed");
        cup.WaitedAppearCupEvent += () => told.Add("waited");

        // Both requests come before there is a cup, so they have to wait. The vacuum starts first,
        // the big cup follows it, and the appearance counts as completed only after both.
        cup.NotifyRequestVacuumCup();
        cup.NotifyRequestBigCup();
        cup.AppearCup(place, Vector3.up);
        cup.NotifyCompeltedVacuumCup();
        cup.NotifyCompeltedBigCup();
        Assert.Equal(["vacuum", "big", "completed"], told);

        cup.NotifyRequestBigCup();
        // The request to simulate comes while the item is still playing, so the answer must wait
        // for its end. It is reported as waited, not as a second completed.
        cup.NotifyRequestStartSimulateForAppearCup();
        cup.NotifyCompeltedBigCup();
        Assert.Equal(["big", "waited"], told[3..]);

        kx.lowlevelrender.Model? Normal() => cup.GetCupModel(out var model) ? model : null;
    }

    [Theory]
    [InlineData(0.475f, 0, 5, true)]
    [InlineData(0.575f, 0, 4, true)]
    [InlineData(0.525f, 0.3, 4, true)]
    [InlineData(0.575f, 0.45, 3, false)]
    [InlineData(0.475f, 0.7, 1, false)]
    [InlineData(0.575f, 0, 14, false)]
    public void A_ball_drops_in_when_it_comes_slowly_and_straight(float radius, double aside, double speed, bool drops)
    {
        // Tries balls that reach the edge at different moments of a step.
        for (var z = 8.0; z < 8.3; z += 0.07)
        {
            using var match = new Match(prepare: match =>
            {
                match.Game.database.character!.character!.table!.Values.Single().radius = radius;
                match.Game.cup.radius = 0.8f;
            });
            match.Cup.NotifyRequestAppearCup(place, Vector3.up);
            Assert.True(match.RenderCup.AppearCup(place, Vector3.up));
            Assert.True(match.Ball.AppearBall(0, new(11 + aside, radius, z), Quat.identity));
            // The shot comes first because it sets the ball rolling, and the velocity set below
            // then replaces its speed. For speed 5 from z 8 that is 8, of which 3 are lost on the
            // way to the middle of the cup at 11.
            match.Shoot(Match.Roll, new(11 + aside, radius + 0.001, z), Vector3.front);
            // A rolling ball loses as much speed as it covers distance.
            match.Physics.SetRigidBodyLinearVelocity((int)com.tessarunvald.simulation.PhysicsWorld.Roles.Ball, new(0, 0, speed + 11 - z));
            match.Steps(400);
            Assert.Equal(drops, match.Has(rna.tessarunvald.simulation.Ball.States.CupIn));
        }
    }
}
