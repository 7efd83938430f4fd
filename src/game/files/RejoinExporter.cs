/*
 * Builds one tagged binary in a fixed order: the database versions, the log, the setup of the
 * game, the snapshots of its components and the result. ToBinary is a single chain of conditions
 * in which a component is fetched from the set, asked for its snapshot and added; the first step
 * that fails ends the chain. The local functions Add and AddAll store one snapshot or a counted
 * series, and the static methods write the plain values. The finished bytes are handed out by the
 * last step alone.
 */
using com.file;
using dna.tessarunvald.game;
using rna.tessarunvald;
using static dna.tessarunvald.game.RejoinTags;
using DatabaseType = state.ingame.Database.DatabaseType;
using Logger = multiplay.turnmanager.fix.turnbased.Logger;

namespace com.tessarunvald.game;

/// <summary>
/// Writes the file from which a game is resumed: how it was set up, its log, the snapshots of its components and its result so far.
/// </summary>
public sealed class RejoinExporter : Component
{
    internal const string kFormat = "INGAME-REJOIN";

    /// <summary>
    /// Pairs the tag in the file with the table whose version it stores. AddDatabase goes through
    /// the pairs in this order.
    /// </summary>
    static readonly (RejoinTags tag, DatabaseType type)[] kVersions =
    [
        (DatabaseVersionAbility, DatabaseType.Ability), (DatabaseVersionASM, DatabaseType.ASM), (DatabaseVersionEffect, DatabaseType.Effect),
        (DatabaseVersionMap, DatabaseType.Map), (DatabaseVersionPhysical, DatabaseType.Physical), (DatabaseVersionGimmick, DatabaseType.Gimmick),
        (DatabaseVersionCharacter, DatabaseType.Character), (DatabaseVersionGameplay, DatabaseType.GamePlay),
        (DatabaseVersionWind, DatabaseType.Wind), (DatabaseVersionRule, DatabaseType.Rule), (DatabaseVersionYale, DatabaseType.Yale),
    ];

    /// <summary>
    /// Func cannot describe out parameters, so the snapshot methods of the components need delegate
    /// types of their own.
    /// </summary>
    delegate bool CreateSnapshot(out byte[]? binary);
    delegate bool CreateSnapshots(out int count, out byte[][]? binaries);

    /// <summary>False when a component of the game is missing or cannot give its snapshot.</summary>
    public bool ToBinary(Logger logger, GameplayParameter gameplay_parameter, Set coms,
        dna.ingame.Result dna_result, short version, out byte[]? binary)
    {
        binary = null;
        var file = BinaryExporter.Begin(kFormat, version);
        // The order of the conditions matters: the ball must be fetched before AddGamePlay, which
        // asks it for the continue ids and the used items. CreateBinary stands last, so that a
        // failed step leaves the result null.
        return AddDatabase(file) && Add(RejoinTags.Logger, logger.CreateBinary) &&
            coms.TryGet(COMs.SimulationBall, out simulation.Ball? ball) && AddGamePlay(gameplay_parameter, ball, file) &&
            AddAll(LatestTurnBallCount, LatestTurnBallBinary, ball.CreateBallBinary) &&
            coms.TryGet(COMs.SimulationTarget, out simulation.Target? target) && Add(LatestTurnTargetInfoBinary, target.CreateTargetInfoBinary) &&
            AddAll(LatestTurnTargetCount, LatestTurnTargetBinary, target.CreateTargetBinary) &&
            coms.TryGet(COMs.SimulationObstacle, out simulation.Obstacle? obstacle) &&
            AddAll(LatestTurnObstacleCount, LatestTurnObstacleBinary, obstacle.CreateObstacleBinary) &&
            coms.TryGet(COMs.GameTurnbase, out Turnbase? turnbase) && Add(LatestTurnTurnbaseBinary, turnbase.CreateTurnbaseBinary) &&
            coms.TryGet(COMs.GameScore, out Score? score) && Add(LatestTurnScoreBinary, score.CreateScoreBinary) &&
            coms.TryGet(COMs.GameResultPlayCollection, out result.PlayCollection? counters) &&
            Add(LatestTurnResultPlayCollectionBinary, counters.CreateBinary) &&
            coms.TryGet(COMs.RenderCup, out renderer.game.RenderCup? cup) && Add(LatestTurnCupBinary, cup.CreateCupBinary) &&
            coms.TryGet(COMs.GameItem, out Item? item) && Add(LatestTurnItemBinary, item.CreateItemBinary) &&
            coms.TryGet(COMs.GameTurn, out Turn? turn) && Add(LatestTurnTurnBinary, turn.CreateTurnBinary) &&
            coms.TryGet(COMs.SimulationWind, out simulation.Wind? wind) && Add(LatestTurnWindBinary, wind.CreateWindBinary) &&
            AddResult(dna_result, file) && file.CreateBinary(out binary);

        // The snapshot is taken as set once its creator has returned true; after false it is not
        // looked at.
        bool Add(RejoinTags tag, CreateSnapshot create) => create(out var snapshot) && file.AddByteArray((short)tag, snapshot!);

        // With a count of 0 neither tag is written, so a missing count tag stands for none. With a
        // count of 3, the count is followed by three entries under the same tag. The entries come
        // from the array itself, so its length has to agree with the count.
        bool AddAll(RejoinTags count_tag, RejoinTags tag, CreateSnapshots create) =>
            create(out var count, out var snapshots) &&
            (count == 0 || file.AddS32((short)count_tag, count) && Array.TrueForAll(snapshots!, one => file.AddByteArray((short)tag, one)));
    }

    /// <summary>
    /// Ends at the first table that has no version to give, and the export then fails.
    /// </summary>
    static bool AddDatabase(BinaryExporter file) => Array.TrueForAll(kVersions,
        table => ingame.replay.Exporter.GetInGameDatabaseVersion(table.type, out var version) && file.AddS32((short)table.tag, version));

    static bool AddGamePlay(GameplayParameter game, simulation.Ball ball, BinaryExporter file)
    {
        // The tokens of paid continues are secrets of the session, and stay out of the file.
        if (!ball.GetContinue(0, out _, out var continue_ids, out _, out _) || !ball.CreateUsedItemId(out var used_items)) return false;
        var user = game.user;
        var level = game.level;
        // Without an rna_rule, the game rule and the life condition are both written as 0.
        file.AddS32((short)GameRule, (int)(game.rna_rule?.game_rule ?? 0));
        file.AddS32((short)UserLifeCapacity, user.capacity_life);
        file.AddS32((short)UserLifeCondition, (int)(game.rna_rule?.user_life_condition ?? 0));
        file.AddS32Array((short)UserID, user.user_ids!);
        file.AddS32((short)MineUserID, user.mine_user_id);
        file.AddS32Array((short)ClientID, user.client_ids!);
        file.AddS32((short)MineClientID, user.mine_client_id);
        file.AddU32Array((short)UserCharacterID, user.character_ids!);
        file.AddS32Array((short)UserTeamID, user.team_ids!);
        file.AddS32Array((short)UserOrder, user.orders!);
        // A missing name becomes an empty text instead of being left out, so that the names keep
        // the same positions as the ids.
        file.AddStringArray((short)UserName, [.. user.names!.Select(name => name ?? "")]);
        file.AddS32((short)UserCapacity, user.user_ids!.Length);
        // Without counts, a zero is written for each user: four users give four zeros.
        file.AddS32Array((short)CountOfAdsPlayed, user.ads_continue_count ?? new int[user.user_ids.Length]);
        file.AddU32((short)WindID, game.simulation.wind_id);
        // The tag is left out when there are no continue ids, so a reader must accept its absence.
        if (continue_ids is { Count: > 0 }) file.AddStringArray((short)UserContinueID, [.. continue_ids]);
        // Each list is an entry of its own under the same tag, and its position tells whose it is.
        // A null list is therefore written as an empty one: if the second of three is null, there
        // are still three entries. If there are no lists at all, the tag is absent.
        foreach (var items in user.taken_item_ids ?? []) file.AddS32Array((short)TakenItemID, items ?? []);
        foreach (var items in used_items) file.AddS32Array((short)UsedItemID, items);
        file.AddS32((short)LevelStageID, level.level_id);
        file.AddS32((short)LevelStageOptionID, level.level_option_id);
        file.AddS32((short)LevelMotifID, level.motif.value);
        file.AddS32((short)LevelPlacementPlacementID, level.placement.placement_id);
        file.AddS32((short)LevelPlacementPlacementStageID, level.placement.placement_stage_id);
        file.AddString((short)LevelPlacementAreaText, level.placement.area_text ?? "");
        file.AddString((short)LevelPlacementSegmentText, level.placement.segment_text ?? "");
        file.AddString((short)LevelPlacementStageText, level.placement.stage_text ?? "");
        file.AddS32((short)Rule, (int)game.rule);
        file.AddS32((short)Date, game.play_rule.date);
        return file.AddS32((short)TourID, game.play_rule.tour_id);
    }

    static bool AddResult(dna.ingame.Result result, BinaryExporter file)
    {
        // The lines are stored as three parallel arrays, in which the same index belongs to the
        // same line. Without any lines, three empty arrays are written, so the tags are there in
        // either case.
        var lines = result.technicalPointInfos ?? [];
        file.AddString((short)TessarunvaldVersion, result.gameVersion ?? "");
        file.AddS64((short)ResultPlayDateTime, result.playDateTime);
        file.AddS32((short)ResultShotCount, result.shotCount);
        file.AddS32((short)ResultTechnicalPoint, result.technicalPoint.GetComposite());
        // The names of these two tags are swapped; what they hold is as the readers expect it.
        file.AddS32Array((short)ResultTechnicalPointDescriptionTextType, Array.ConvertAll(lines, line => line.score.GetComposite()));
        file.AddS32Array((short)ResultTechnicalPointScore, Array.ConvertAll(lines, line => (int)line.descriptionTextType));
        return file.AddS32Array((short)ResultTechnicalPointTextId, Array.ConvertAll(lines, line => line.descriptionTextId));
    }
}
