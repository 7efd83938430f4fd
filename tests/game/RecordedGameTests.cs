/*
 * Plays games in the started program and checks that what they leave behind, a replay or the file
 * of an interrupted game, leads to the same course of events again. Golfer plays the shots and
 * records a trace, Golfer.Watch replays a result, and Resume continues from the bytes that
 * SavedGame reads. Both restart the program, and a Golfer keeps the game it was made for, so play
 * goes on with the one they return. RecordOneShot makes both recordings for the tests that damage
 * or outdate them.
 */
using apinetwork.enums;
using com.ingame.replay;
using com.tessarunvald;
using com.tessarunvald.command;
using com.tessarunvald.game;
using com.tessarunvald.game.result;
using rna.ingame.database.wind;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using DatabaseType = state.ingame.Database.DatabaseType;
using IDs = scene.IDs;
using Logger = multiplay.turnmanager.fix.turnbased.Logger;

namespace Zarvo.Tests.game;

/// <summary>Games in the real program, and the replays and rejoin files that are made of them.</summary>
public class RecordedGameTests
{
    /// <summary>
    /// These are ids of items, as a stage is opened with them and as results list them. UseItems
    /// takes slots instead, so with PowerShot and BigCup the slots are 0 and 1.
    /// </summary>
    const int BigCup = 2, LongGuide = 3, PowerShot = 4, CupFinder = 7, VacuumCup = 9;

    [Theory]
    [InlineData(new[] { PowerShot, BigCup })]
    [InlineData(new[] { VacuumCup })]
    public void A_game_with_wind_and_items_replays_to_the_last_bit_at_every_rate(int[] items)
    {
        using var player = Journey.Start(() => Golfer.Open(items, windy: true));
        var live = new Golfer(player);
        live.Aims();
        live.UseItems([.. Enumerable.Range(0, items.Length)]);
        var result = live.PlayToTheCup();
        Assert.True(live.Get<com.tessarunvald.simulation.Wind>(COMs.SimulationWind).IsBlowing(out var blowing) && blowing);
        Assert.Equal(items, result.usedItemIds);
        Assert.True(result.technicalPoint >= 1);

        // Rates change how many steps run in a frame, but the trace is taken per step of the
        // turns, so both rates must give the same entries.
        foreach (var rate in (int[])[1, 3]) live.AssertSameAs(Golfer.Watch(player, result, rate));
    }

    [Fact]
    public void A_resumed_game_ends_like_the_uninterrupted_one_and_its_replay_is_whole()
    {
        // The wind is drawn once, so only the saved game knows it.
        using var player = Journey.Start(() =>
        {
            Golfer.Open([BigCup], windy: true);
            Golfer.ChangingWind.phase = SwitchPhase.StartGame;
        });
        var whole = new Golfer(player);
        whole.Aims();
        whole.UseItems(0);
        whole.ShootAtNextTarget();
        whole.Aims();
        // The file is taken at the second aim, with one shot played. The length of the trace at
        // this moment marks where the resumed game has to begin to agree.
        var file = SavedGame(player);
        var turns_before = whole.Trace.Count;
        var expected = whole.PlayToTheCup();

        var resumed = Resume(player, file);
        var result = resumed.PlayToTheCup();
        whole.Trace.AssertSameAs(resumed.Trace, from: turns_before, except: "turn");
        // The game's time goes on while the player thinks, which took different times in the two games.
        Assert.Equal(Golfer.Summary(expected, PlayIDs.Mission23), Golfer.Summary(result, PlayIDs.Mission23));
        // The resumed game keeps the date of the first one, and its replay also holds the shot
        // from before the interruption: the number of recorded turns equals all strokes. Watching
        // it must reproduce Mission23 too, which was left out above.
        Assert.Equal(expected.playDateTime, result.playDateTime);
        new Importer().CreateDNA(result.replayData, out var replay);
        Assert.Equal(result.shotCount, replay.shot.turn_capacity);
        Assert.Equal(Golfer.Summary(result), Golfer.Summary(Golfer.Watch(player, result, 3).Result!));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_resumed_game_has_its_abilities_and_either_the_effects_of_its_items_or_the_items(bool haveTakenEffect)
    {
        int[] items = [PowerShot, BigCup, LongGuide];
        using var player = Journey.Start(() => Golfer.Open(items));
        var golfer = new Golfer(player);
        golfer.Aims();
        // The guide is measured before any item is used, as the length that LongGuide has to
        // exceed later.
        var short_guide = GuideSteps(golfer);
        // The command is sent directly because UseItems would wait until all the items are
        // finished, and one case has to stop after the first. The wait below ends with three used
        // ids or with one.
        golfer.Do(new SimulationItemRequestPlaySelectedItem(3, [0, 1, 2]));
        player.Until(() => golfer.Ball.GetUsedItemIds(0, out var used) && used?.Length == (haveTakenEffect ? 3 : 1));
        player.Step(4);

        Golfer.Session.user.SetItemSelectSkip(false);
        golfer = Resume(player, SavedGame(player));
        golfer.Aims();
        player.Photograph("resumed");
        // An interruption among the items counts as if none had been used: slot 0 is free again
        // and the guide is short. If all three had taken effect, both the used slot and the longer
        // guide come back.
        Assert.Equal((haveTakenEffect, haveTakenEffect), (golfer.Get<Item>(COMs.GameItem).IsUsed(0, 0), GuideSteps(golfer) > short_guide));
        Assert.True(golfer.Ball.gameplay_parameter.user.use_items);
        golfer.ShootAtNextTarget();
        // The shot is already running, since Shoot returns in the Simulate state, so this tap uses
        // the ability during the roll. The replay compared below has to repeat it.
        player.Tap("abilitylist_chara_root/button");
        var result = golfer.PlayToTheCup();
        // Without used items the result holds null here, not an empty list.
        Assert.Equal(haveTakenEffect ? items : null, result.usedItemIds);
        golfer.AssertSameAs(Golfer.Watch(player, result, 3));

        static int GuideSteps(Golfer golfer) =>
            golfer.Get<com.tessarunvald.simulation.ShootSimulator>(COMs.SimulationShootSimulator).GetSimulationStep(out var steps) ? steps : 0;
    }

    /// <summary>
    /// A full roll at the marked ring takes it on one course. On the other it takes only the ring before, so the marked one becomes the cup.
    /// </summary>
    [Theory]
    [InlineData(8, false)]
    [InlineData(1, true)]
    public void The_cup_finder_marks_its_ring_also_in_a_resumed_game_until_that_is_taken_or_becomes_the_cup(int stage, bool becomesCup)
    {
        using var player = Journey.Start(() => StageLauncher.Open(stage, [CupFinder]));
        var golfer = new Golfer(player);
        golfer.Aims();
        golfer.UseItems(0);
        player.Wait(3);
        // Exactly one ring may be marked. Its place is kept to compare it with the mark after the
        // restart and to aim at it.
        var place = Assert.Single(Marks());
        golfer = Resume(player, SavedGame(player));
        golfer.Aims();
        player.Wait(2);
        player.Photograph("marked");
        Assert.Equal(place, Assert.Single(Marks()));

        golfer.Ball.GetAimingPosition(0, out kx.core.math.Vector3 from);
        // Only the horizontal direction is given. Shoot normalizes it, so the distance to the ring
        // has no influence on the power.
        golfer.Shoot(new(place.X - from.x, 0, place.Z - from.z), power: 1);
        golfer.Aims();
        player.Photograph("taken");
        Assert.Equal(becomesCup, golfer.Get<com.tessarunvald.renderer.game.RenderCup>(COMs.RenderCup).appeared);
        Assert.Empty(Marks());
        // The game is saved and resumed once more after the mark has gone, because it must not
        // come back from the file either.
        Resume(player, SavedGame(player)).Aims();
        player.Wait(2);
        Assert.Empty(Marks());

        // Looks through the nodes of the world on each call, so it also fits the world after a
        // restart. A mark counts only while one of its active meshes is drawn, so a hidden copy is
        // not taken for one.
        static IEnumerable<Vec3> Marks() => World.Roots.SelectMany(root => root.All<Node>()).Where(IsMark).Select(mark => mark.WorldPosition);
        static bool IsMark(Node node) =>
            node.Name == "asm_item_idle_loop(Clone)" && node.All<MeshDrawer>(activeOnly: true).Exists(mesh => mesh.Enabled);
    }

    [Fact]
    public void A_replay_or_rejoin_file_that_is_cut_off_is_refused()
    {
        using var player = Journey.Start(() => Golfer.Open([BigCup]));
        var (replay, rejoin) = RecordOneShot(player);

        Assert.Equal(Importer.Results.Success, new Importer().CreateDNA(replay, out var read));
        Assert.Equal((1, 1, BigCup), (read.gameplay.stage_id, read.shot.turn_capacity, read.gameplay.taken_item_id![0][0]));
        // The short form of the record is made from the session. It has no items and rules.
        var logger = new Logger();
        var shots = new com.ingame.ShotInfo();
        // The component stands outside a game, so it is updated by hand until it reaches the
        // Process condition, and only then gets a shot. Its spins 6 and -6 differ in sign, so that
        // an exchange of the two would be noticed below.
        shots.InitializeComponent();
        while (shots.condition < kx.gameplay.com.Component.Conditions.Process) shots.UpdateCOM();
        Assert.True(logger.Init() && logger.ImportBinary(read.logger_binary) && shots.AddShotInfo(new(default, default, 0.5f, 6, -6, 2)));
        Assert.True(new Exporter().ToBinary(logger, Golfer.Session.ingame_gameplay, shots, 0, out var brief));
        Assert.Equal(Importer.Results.Success, new Importer().CreateDNA(brief, out var played));
        Assert.Equal((read.gameplay.stage_id, 6, -6), (played.gameplay.stage_id, played.shot.horizontal_spin![0], played.shot.vertical_spin![0]));

        // An interrupted game can also be turned into a result without being played on. It then
        // counts as given up, on the stage of the file.
        Assert.True(new RejoinImporter().CreateDNA(rejoin, out var saved));
        Assert.True(rna.tessarunvald.game.Rejoin.DNAToResult(saved, out var given_up));
        Assert.Equal((PlayResultType.eRejoinGiveUp, 1), (given_up.resultType, given_up.placementStageId));

        using var log = new LogLines();
        // The last three numbers, which belong to the rule, may be missing in a file.
        for (var length = 0; length < replay.Length - 18; length++)
            Assert.Equal(Importer.Results.Failure, new Importer().CreateDNA(replay[..length], out _));
        // The replay is tried at every length that lacks at least 19 bytes, the rejoin file at
        // every seventh length. Both begin with no bytes at all.
        for (var length = 0; length < rejoin.Length; length += 7) Assert.False(new RejoinImporter().CreateDNA(rejoin[..length], out _));
    }

    [Fact]
    public void A_game_recorded_before_a_course_changed_is_refused_with_the_reason()
    {
        using var player = Journey.Start(() => Golfer.Open([]));
        var (replay, rejoin) = RecordOneShot(player);
        var tables = kernel.Global.statesystem!.ingame_database;
        // Both files were recorded with the present versions. Each table must have one, or a
        // change to it could not be noticed.
        Assert.All(Enum.GetValues<DatabaseType>(), type => Assert.True(tables.GetDatabaseVersion(type, out var version) && version > 0));

        // A redrawn course changes this file, as does any other change of what the game is played with.
        tables.GetDatabase<rna.ingame.database.Map>(DatabaseType.Map)!.SetVersion([1]);

        // The result combines flags, so the reason stands beside the failure. The same bytes are
        // accepted when the importer is told to take other tables, which shows that the version
        // alone caused the refusal.
        Assert.Equal(Importer.Results.Failure | Importer.Results.VersionError, new Importer().CreateDNA(replay, out _));
        Assert.Equal(Importer.Results.Success, new Importer(takes_other_tables: true).CreateDNA(replay, out _));
        var reader = new RejoinImporter();
        Assert.False(reader.CreateDNA(rejoin, out _));
        // CreateDNA only answers false for a rejoin file, and this property tells old tables from
        // a damaged file.
        Assert.True(reader.has_other_tables);
        Golfer.Session.replay.Set(replay);
        Golfer.Enter(IDs.kTessarunvaldForReplay);
        player.Sees("before the courses changed");
    }

    /// <summary>
    /// The file is handed over inside the restart, before the game's scene is requested, and a
    /// refused file fails the test there. The former Golfer must not be used afterwards.
    /// </summary>
    internal static Golfer Resume(Journey player, byte[] file)
    {
        player.StartAgain(() => Assert.True(Golfer.Session.ingame_gameplay.InitRejoin(file) && Golfer.Enter(IDs.kTessarunvald)));
        return new(player);
    }

    /// <summary>Shoots once, and takes the replay and the file of the interrupted game.</summary>
    static (byte[] Replay, byte[] Rejoin) RecordOneShot(Journey player)
    {
        var golfer = new Golfer(player);
        golfer.Aims();
        golfer.ShootAtNextTarget();
        // Waits for the end of the shot, so both recordings contain one complete stroke.
        golfer.Aims();
        var rejoin = SavedGame(player);
        Assert.True(golfer.Get<Turnbase>(COMs.GameTurnbase).CreatePlayData(out var replay));
        return (replay!, rejoin);
    }

    /// <summary>
    /// Reads the file of the interrupted game from the running program. Load only begins the
    /// reading, so the program has to run on until the bytes are there.
    /// </summary>
    internal static byte[] SavedGame(Journey player)
    {
        var file = new RejoinFile();
        Assert.True(file.Initialize() && file.Load());
        player.Until(() => file.load_binary != null);
        return file.load_binary!;
    }
}
