/*
 * Tests the preview that turns the binary file of a course into a level in play. Open starts a
 * preview, hands it the file, attaches listeners and runs the app until the preview is
 * initialized. Edit makes changed files by importing the test hole, altering the document and
 * exporting it again. The tests then look at the events raised, the values written into the shared
 * game parameter, or the error reported for a file that can't be played.
 */
using com.tessarunvald.level;
using com.tessarunvald.level.file;
using dna.tessarunvald.level;
using kx.core.math;
using kx.resource;
using rna.tessarunvald;
using Zarvo.Content;
using Zarvo.Engine;
using Document = dna.tessarunvald.level.Document;

namespace Zarvo.Tests.level;

public class PreviewTests : WithLevels
{
    readonly GameplayParameter game = Course.Game();

    /// <summary>
    /// The kinds of gimmicks must be in the database before Open passes the game to a preview.
    /// </summary>
    public PreviewTests() => IngameTables.ReferGimmicks(ref game.database);

    Preview Open(byte[] file, Action<Preview>? listen = null)
    {
        var preview = new Preview();
        Assert.True(preview.Initialize(null, game, null, null, null));
        App.Current.Step();
        preview.Process(0);
        // One round without a file must leave the preview unready, and asking for the ball gives
        // false with an angle of 0 and all ability bits set.
        Assert.False(preview.IsInitialized());
        Assert.False(preview.GetFirstShootBallTransform(out var angle, out var ability, out _, out _));
        Assert.Equal((0, 0xFFFFFFFF), (angle, ability));

        Assert.True(preview.RequestCreateLevelWithBinary(file, 1));
        preview.EnableAutoRequestCreateRenderer();
        // Listeners go on before the loop, as the events raised while it builds the course would
        // otherwise be missed.
        listen?.Invoke(preview);
        for (var i = 0; i < 10; i++)
        {
            App.Current.Step();
            preview.Process(0);
            preview.RealtimeUpdate(0);
        }
        // This holds for broken files too. Initialized means that the attempt is over; created
        // tells whether there is a level.
        Assert.True(preview.IsInitialized());
        return preview;
    }

    static byte[] Edit(Action<Document> edit)
    {
        new Importer().ImportWithBinary(TestHole.Make(), out var document);
        edit(document!);
        Assert.True(new Exporter().DocumentToBinary(document, out var file));
        return file!;
    }

    [Fact]
    public void A_game_learns_what_is_on_the_course()
    {
        List<(int, TargetAttributes, Vector3)> targets = [];
        byte[]? collision = null;
        var completed = 0;
        var preview = Open(TestHole.Make(), preview =>
        {
            preview.AddTargetEvent += (index, _, attribute, position, _, _) => targets.Add((index, attribute, position));
            preview.UpdateLandCollisionEvent += binary => collision = binary;
            preview.CompletedCreateEvent += () => completed++;
        });
        Assert.True(preview.created);
        Assert.Equal((1, 22810), (completed, collision!.Length));
        // The numbers are cells again: 3336 is 24 + 48 * (21 + 48), so tile (24, 1, 21), which
        // lies at world x 48 and z 42.
        Assert.Equal([(3336, 0, new(48, 3, 42)), (3480, 0, new(48, 3, 48)), (3624, TargetAttributes.Goal, new Vector3(48, 3, 54))], targets);
        Assert.Equal((new Vector3(48, 0, 48), new Vector3(46, 0, 40), new Vector3(50, 0, 56)), (game.level.center, game.level.min, game.level.max));
        Assert.Equal([new Vector3(48, 3, 42)], game.level.start_points!);
        // Three targets but two kinds, so each kind is listed once. Only the first use_id_count
        // entries are read.
        Assert.Equal([ID.ScrambleID(Ground.Start), ID.ScrambleID(Ground.Ring)], game.level.target.use_ids!.Take(game.level.target.use_id_count));
        // The last tile has its centre at z 56 and reaches to 57, which still counts. Off the
        // grid, at x -2, the call itself fails.
        Assert.True(preview.CheckOverGround(new(48, 9, 57), out var over) && over);
        Assert.True(preview.CheckOverGround(new(48, 9, 58), out over) && !over);
        Assert.False(preview.CheckOverGround(new(-2, 0, 0), out _));
        preview.GetFirstDefaultBallTransform(out var direction);
        Assert.Equal(Vector3.front, direction);
    }

    /// <summary>
    /// Direction 1 stands for 90 degrees, and the local turn snaps to steps of 45. The limit
    /// between 90 and 135 is 112.5, so 112 gives 180 in all and 113 gives 225. Direction 255 adds
    /// no turn.
    /// </summary>
    [Theory]
    [InlineData(1, 100, 180)]
    [InlineData(1, 112, 180)]
    [InlineData(1, 113, 225)]
    [InlineData(255, 0, 0)]
    public void Obstacles_turn_in_eighths(byte direction, int local_rotate, int degrees)
    {
        Vector3 front = default;
        Open(Edit(document =>
        {
            document.obstacle_count = 1;
            document.obstacles =
                [new() { point_x = 24, point_y = 0, point_z = 22, up_y = 1, direction = direction,
                local_rotate = local_rotate, obstacle_id = 7, stage_scale = 1 }];
        }), preview => preview.AddObstacleEvent += (_, _, _, ahead, _, _) => front = ahead);
        // A turn of 0 looks along z and 90 degrees along x, hence sine for x and cosine for z.
        var turn = degrees * Math.PI / 180;
        Assert.True(Vector3.FuzzyEqual(new(Math.Sin(turn), 0, Math.Cos(turn)), front, 1e-4), front.ToString());
    }

    static void AddObstacle(Document document, DocumentObstacle obstacle)
    {
        document.obstacle_count = 1;
        document.obstacles = [obstacle];
    }

    /// <summary>
    /// Each entry spoils one thing in a file that otherwise plays. The value 3e38 is still a finite
    /// float, whose largest is about 3.4e38, so looking for infinity alone wouldn't catch it.
    /// </summary>
    public static TheoryData<string, Action<Document>> Broken => new()
    {
        { "no ground to see", document => document.mesh.land_mesh = null },
        { "ground that can't be drawn", document => document.mesh.land_mesh = [.. document.mesh.land_mesh![..^1]] },
        { "no ground to stand on", document => document.mesh.land_collision = null },
        { "damaged ground", document => document.mesh.land_collision = [.. document.mesh.land_collision![..^1]] },
        { "a land far below the sea", document => document.lands![0].point_y = -100000 },
        { "a ring far away", document => document.targets![1].world_x = 3e38f },
        { "an obstacle below the sea", document => AddObstacle(document, new() { world_y = -50, up_y = 1, stage_scale = 1 }) },
        { "an obstacle of negative size", document => AddObstacle(document, new() { up_y = 1, stage_scale = -2000000 }) },
        { "an obstacle with a huge axis", document => AddObstacle(document, new() { up_y = 3e38f, stage_scale = 1 }) },
        {
            "a belt with too few segments", document =>
            {
                // Three points need two segments between them, and this belt has one.
                document.conveyor_count = 1;
                document.conveyors = [new() { point_count = 3, points = [default, default, default], segment_count = 1, segments = [default] }];
            }
        },
    };

    [Theory]
    [MemberData(nameof(Broken))]
    public void A_file_that_cannot_be_played_is_reported_once(string what, Action<Document> damage)
    {
        using var log = new LogLines();
        var reports = 0;
        // Counts only failures that lead back to the title. One broken file must give exactly one
        // of them, along with one line in the log.
        Manager.GetInstance()!.OnResourceLoadError += failed => reports += failed.ErrorAction == ResourceErrorAction.Title ? 1 : 0;
        var preview = Open(Edit(damage));
        Assert.Equal((what, 1, false), (what, reports, preview.created));
        Assert.Single(log, line => line.Contains("can't be played"));
    }

    [Fact]
    public void Players_need_a_start()
    {
        // The file is intact, but its kind of start is gone from the database, so with one user
        // the level must not be created.
        game.database.target!.DeleteObject(ID.ScrambleID(Ground.Start));
        using var log = new LogLines();
        game.user.user_count = 1;
        Assert.False(Open(TestHole.Make()).created);
    }
}
