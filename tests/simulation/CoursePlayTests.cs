using com.tessarunvald.level.file;
using dna.tessarunvald.level;
using kx.core.math;
using Zarvo.Content;

namespace Zarvo.Tests.simulation;

public class CoursePlayTests
{
    /// <summary>Where the ball rests, and how many rings it has got.</summary>
    readonly record struct Lie(Vector3 Place, int Rings);

    public static TheoryData<string> Names => [.. Courses.All.Select(course => course.Name)];

    [Theory]
    [MemberData(nameof(Names))]
    public void A_course_can_be_won_in_three_strokes(string name)
    {
        Assert.True(new Importer().ImportWithBinary(CourseFiles.Read(name), out var document));
        using var match = new Match(prepare: match =>
        {
            foreach (var ability in match.Game.database.ability!.parameters!.table!.Values) ability.physical_horizontal_power = ability.id == Match.Cancel ? 0 : 15;
        });
        Assert.True(match.Level.NotifyUpdateLandCollisionWithBinary(document!.mesh.land_collision));
        Vector3[] targets = [.. document.targets!.Select(target => new Vector3(target.world_x, target.world_y, target.world_z))];
        Assert.Equal(TargetAttributes.Goal, document.targets![^1].attribute);

        // Each stroke is tried from the ten best places that the one before has led to.
        List<Lie> lies = [new(targets[0], 0)];
        for (var stroke = 1; stroke <= 3; stroke++)
        {
            List<Lie> next = [];
            foreach (var lie in lies)
                foreach (var ability in (uint[])[Match.Roll, Match.Fly])
                    foreach (var power in (double[])[1, 0.7, 0.4, 0.2])
                        for (var turn = -40; turn <= 40; turn += 8)
                        {
                            if (Play(match, lie, targets, ability, power, turn) is not { } end) continue;
                            if (end.Rings == targets.Length - 1) return;
                            next.Add(end);
                        }
            lies = [.. next.OrderByDescending(lie => lie.Rings).ThenBy(lie => (targets[lie.Rings + 1] - lie.Place).Length()).Take(10)];
        }
        Assert.Fail($"{name}: the best ball lies at {lies[0].Place.x:0.#}, {lies[0].Place.z:0.#} with {lies[0].Rings} rings.");
    }

    /// <summary>Null for a lost ball. The cup is there from the stroke after the last ring on.</summary>
    static Lie? Play(Match match, Lie lie, Vector3[] targets, uint ability, double power, int turn)
    {
        var aim = targets[lie.Rings + 1] - lie.Place;
        var direction = new Vector3(aim.x, 0, aim.z);
        direction.Normalize();
        Matrix44.RotateY(Scalar.Radians(turn), out var matrix);
        Matrix44.ApplyRotation(matrix, direction, out direction);
        var rings = lie.Rings;
        match.Stops = 0;
        if (!match.Level.IntersectRayToLand(lie.Place + Vector3.up * 2, -Vector3.up, out _, out var place, out _)) return null;
        place.y += 0.501;
        match.Ball.AppearBall(0, place, Quat.identity);
        match.Shoot(ability, place, direction, power);
        for (var step = 0; step < 400 && match.Stops == 0 && rings < targets.Length - 1; step++)
        {
            match.Steps(1);
            var ball = match.Position();
            if (ball.y < 0.3) return null;
            var away = ball - targets[rings + 1];
            if (rings < targets.Length - 2 && away.Length() < 1.1) rings++;
            if (lie.Rings == targets.Length - 2 && new Vector3(away.x, 0, away.z).Length() < 0.65 && Math.Abs(away.y) < 0.6 && match.Velocity().Length() < 6) rings = targets.Length - 1;
        }
        return new(match.Position(), rings);
    }
}
