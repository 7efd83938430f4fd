/*
 * Turns the bytes of a rejoin file into a Rejoin record and decides whether the game can be
 * resumed from it. CreateDNA gives the elements to a new Reader, whose OnReadElement stores single
 * values in the record and collects the repeated ones. Finish then checks the whole, moves the
 * collected lists into the record and tries out the command log. The table versions come last, so
 * has_other_tables becomes true only for a file that has passed the other checks.
 */
using com.file;
using dna.tessarunvald.game;
using kx.core;

namespace com.tessarunvald.game;

/// <summary>Reads the file of an interrupted game.</summary>
public sealed class RejoinImporter : Component
{
    /// <summary>Whether the last file was refused because its game was played with other tables.</summary>
    public bool has_other_tables { get; private set; }

    /// <summary>
    /// Hands out what was read even after a failure. False for a file that is damaged or incomplete, and for a game that was played
    /// with other tables.
    /// </summary>
    public bool CreateDNA(byte[]? binary, out Rejoin dna_rejoin)
    {
        // A new reader for each call keeps the rows and counts of an earlier file out of this one.
        var reader = new Reader();
        // Handed out before anything is read. It is the same object that the reader fills, so
        // after a failure the caller sees whatever had arrived until then.
        dna_rejoin = reader.rejoin;
        // Reset before the early returns, which would otherwise leave the answer for the previous
        // file.
        has_other_tables = false;
        // Finish has to wait for a completed import, because lists and counts can be compared only
        // when no more elements will come.
        if (!BinaryImporter.TryImport(RejoinExporter.kFormat, binary, reader.OnReadElement) || !reader.Finish()) return false;
        var v = dna_rejoin.database_version;
        // Without loaded tables, or when the comparison itself fails, the result is false but
        // has_other_tables stays false, since nothing is known about the tables then. The versions
        // are plain ints, so a swapped pair would still compile and compare the wrong tables.
        // Their order here is that of the fields in DatabaseVersion, not that of the tags.
        if (kernel.Global.statesystem?.ingame_database is not { } tables || !tables.GetValidAllVersion(
            v.ability, v.asm, v.effect, v.map, v.physical, v.gimmick, v.character, v.gameplay, v.wind, v.rule, v.yale, out var valid)) return false;
        has_other_tables = !valid;
        return valid;
    }
}

/// <summary>Fills one record. Repeated elements are collected first and compared with their counts at the end.</summary>
file sealed class Reader
{
    /// <summary>
    /// The readonly holds for the reference; the structs inside the record stay writable, and the
    /// methods below fill them through refs.
    /// </summary>
    public readonly Rejoin rejoin = new();

    /// <summary>
    /// One row for each element, in file order. The position tells the user: the second TakenItemID
    /// belongs to user 1.
    /// </summary>
    readonly List<int[]> taken_items_ = [], used_items_ = [];
    readonly List<byte[]> balls_ = [], targets_ = [], obstacles_ = [];
    /// <summary>
    /// The counts as the file states them. A missing count stays 0 and then fits only a file
    /// without such snapshots.
    /// </summary>
    int ball_count_, target_count_, obstacle_count_;

    /// <summary>
    /// Checks what cannot be judged element by element, then completes the record. After a failed
    /// check the item rows and snapshot lists in the record are still null; a log that turns out
    /// unreadable comes later and leaves them filled.
    /// </summary>
    public bool Finish()
    {
        // GamePlay is a struct: without the ref, the item rows would be assigned to a copy and
        // lost.
        ref var game = ref rejoin.gameplay;
        // Copied to a local because the local function below cannot use a ref local such as game.
        var users = game.user_capacity;
        // Valid goes first, as it rules out the null user_id that is dereferenced next. Item rows
        // may be fewer than the users but not more, while snapshots must match their counts
        // exactly. With 2 users, one taken row passes and three fail; a ball count of 3 with two
        // ball elements fails.
        if (!rejoin.Valid() || users < 1 || game.user_id!.Length != users || taken_items_.Count > users || used_items_.Count > users ||
            balls_.Count != ball_count_ || targets_.Count != target_count_ || obstacles_.Count != obstacle_count_) return false;
        game.taken_item_id = ForEachUser(taken_items_);
        game.used_item_id = ForEachUser(used_items_);
        rejoin.latest_turn.balls = [.. balls_];
        rejoin.latest_turn.targets = [.. targets_];
        rejoin.latest_turn.obstacles = [.. obstacles_];
        // Decodes the whole log, so it runs after the cheaper checks.
        return com.ingame.replay.Importer.IsPlayable(rejoin.logger_binary);

        // Pads the rows to one per user. With 3 users and the rows [5] and [7, 8],
        // ElementAtOrDefault gives null for user 2, and the outcome is [5], [7, 8], [].
        int[][] ForEachUser(List<int[]> rows) => [.. Enumerable.Range(0, users).Select(user => rows.ElementAtOrDefault(user) ?? [])];
    }

    /// <summary>
    /// Single values overwrite, so the last of a repeated tag counts, while item rows and snapshots
    /// add up. False reports an element that cannot be used.
    /// </summary>
    public bool OnReadElement(short tag, BinaryStream stream)
    {
        ref var version = ref rejoin.database_version;
        ref var game = ref rejoin.gameplay;
        ref var result = ref rejoin.result;
        ref var latest = ref rejoin.latest_turn;
        switch ((RejoinTags)tag)
        {
            case RejoinTags.ClientID: game.client_id = stream.TakeInt32Array(); break;
            case RejoinTags.DatabaseVersionAbility: version.ability = stream.TakeInt32(); break;
            case RejoinTags.DatabaseVersionASM: version.asm = stream.TakeInt32(); break;
            case RejoinTags.DatabaseVersionCharacter: version.character = stream.TakeInt32(); break;
            case RejoinTags.DatabaseVersionEffect: version.effect = stream.TakeInt32(); break;
            case RejoinTags.DatabaseVersionGameplay: version.gameplay = stream.TakeInt32(); break;
            case RejoinTags.DatabaseVersionGimmick: version.gimmick = stream.TakeInt32(); break;
            case RejoinTags.DatabaseVersionMap: version.map = stream.TakeInt32(); break;
            case RejoinTags.DatabaseVersionPhysical: version.physical = stream.TakeInt32(); break;
            case RejoinTags.DatabaseVersionRule: version.rule = stream.TakeInt32(); break;
            case RejoinTags.DatabaseVersionWind: version.wind = stream.TakeInt32(); break;
            case RejoinTags.DatabaseVersionYale: version.yale = stream.TakeInt32(); break;
            case RejoinTags.Date: game.date = stream.TakeInt32(); break;
            case RejoinTags.Logger: rejoin.logger_binary = stream.TakeByteArray(); break;
            case RejoinTags.ResultPlayDateTime: result.play_date_time = stream.TakeInt64(); break;
            case RejoinTags.ResultResult: result.result = stream.TakeInt32(); break;
            case RejoinTags.ResultShotCount: result.shot_count = stream.TakeInt32(); break;
            case RejoinTags.ResultTechnicalPoint: result.technical_point = stream.TakeInt32(); break;
            // Tag 18 carries the scores and tag 19 the text types, so this case and the next cross
            // their names. Matching them to the names would swap the two in files that exist
            // already.
            case RejoinTags.ResultTechnicalPointDescriptionTextType: result.technical_point_score = stream.TakeInt32Array(); break;
            case RejoinTags.ResultTechnicalPointScore: result.technical_point_description_text_type = stream.TakeInt32Array(); break;
            case RejoinTags.ResultTechnicalPointTextId: result.technical_point_text_id = stream.TakeInt32Array(); break;
            case RejoinTags.Rule: game.rule = stream.TakeInt32(); break;
            case RejoinTags.ShotAbilityId: rejoin.shot.abilityid = stream.TakeUInt32Array(); break;
            // The helper can fail, so its answer is returned in place of the true at the end.
            case RejoinTags.ShotDirection: return BinaryImporter.TakeVector3(stream, out rejoin.shot.direction);
            case RejoinTags.ShotHorizontalSpin: rejoin.shot.horizontal_spin = stream.TakeFloatArray(); break;
            case RejoinTags.ShotPowerRatio: rejoin.shot.power_ratio = stream.TakeFloatArray(); break;
            case RejoinTags.ShotTurn: rejoin.shot.turn = stream.TakeUInt32Array(); break;
            case RejoinTags.ShotTurnCapacity: rejoin.shot.turn_capacity = stream.TakeInt32(); break;
            case RejoinTags.ShotUserId: rejoin.shot.userid = stream.TakeInt32Array(); break;
            case RejoinTags.ShotVerticalSpin: rejoin.shot.vertical_spin = stream.TakeFloatArray(); break;
            case RejoinTags.TakenItemID: taken_items_.Add(stream.TakeInt32Array()); break;
            case RejoinTags.TourID: game.tour_id = stream.TakeInt32(); break;
            case RejoinTags.UsedItemID: used_items_.Add(stream.TakeInt32Array()); break;
            case RejoinTags.UserCapacity: game.user_capacity = stream.TakeInt32(); break;
            case RejoinTags.UserCharacterID: game.user_character_id = stream.TakeInt32Array(); break;
            case RejoinTags.UserContinueID: game.continue_id = stream.TakeStringArray(); break;
            case RejoinTags.UserContinueToken: game.continue_token = stream.TakeStringArray(); break;
            case RejoinTags.UserID: game.user_id = stream.TakeInt32Array(); break;
            case RejoinTags.UserLifeCapacity: game.user_life_capacity = stream.TakeInt32(); break;
            case RejoinTags.UserLifeCondition: game.rule_user_life_condition = stream.TakeInt32(); break;
            case RejoinTags.UserName: game.user_name = stream.TakeStringArray(); break;
            case RejoinTags.UserOrder: game.user_order = stream.TakeInt32Array(); break;
            case RejoinTags.UserTeamID: game.user_team_id = stream.TakeInt32Array(); break;
            case RejoinTags.WindID: game.wind_id = stream.TakeUInt32(); break;
            case RejoinTags.LevelStageID: rejoin.level.stage_id = stream.TakeInt32(); break;
            case RejoinTags.LevelStageOptionID: rejoin.level.stage_option_id = stream.TakeInt32(); break;
            case RejoinTags.LevelMotifID: rejoin.level.motif_id = stream.TakeInt32(); break;
            case RejoinTags.LevelPlacementAreaText: rejoin.level_placement.area_text = stream.TakeString(); break;
            case RejoinTags.LevelPlacementSegmentText: rejoin.level_placement.segment_text = stream.TakeString(); break;
            case RejoinTags.LevelPlacementStageText: rejoin.level_placement.stage_text = stream.TakeString(); break;
            case RejoinTags.LevelPlacementPlacementID: rejoin.level_placement.placement_id = stream.TakeInt32(); break;
            case RejoinTags.LevelPlacementPlacementStageID: rejoin.level_placement.placement_stage_id = stream.TakeInt32(); break;
            case RejoinTags.MineClientID: game.mine_client_id = stream.TakeInt32(); break;
            case RejoinTags.MineUserID: game.mine_user_id = stream.TakeInt32(); break;
            case RejoinTags.GameRule: game.game_rule = stream.TakeInt32(); break;
            case RejoinTags.CountOfAdsPlayed: game.count_of_ads_played = stream.TakeInt32Array(); break;
            case RejoinTags.LatestTurnTurnbaseBinary: latest.turnbase = stream.TakeByteArray(); break;
            // A count may come before or after its elements, because the two meet only in Finish.
            case RejoinTags.LatestTurnBallCount: ball_count_ = stream.TakeInt32(); break;
            case RejoinTags.LatestTurnBallBinary: balls_.Add(stream.TakeByteArray()); break;
            case RejoinTags.LatestTurnTargetCount: target_count_ = stream.TakeInt32(); break;
            case RejoinTags.LatestTurnTargetBinary: targets_.Add(stream.TakeByteArray()); break;
            case RejoinTags.LatestTurnTargetInfoBinary: latest.target_info = stream.TakeByteArray(); break;
            case RejoinTags.LatestTurnObstacleCount: obstacle_count_ = stream.TakeInt32(); break;
            case RejoinTags.LatestTurnObstacleBinary: obstacles_.Add(stream.TakeByteArray()); break;
            case RejoinTags.LatestTurnCupBinary: latest.cup = stream.TakeByteArray(); break;
            case RejoinTags.LatestTurnScoreBinary: latest.score = stream.TakeByteArray(); break;
            case RejoinTags.LatestTurnWindBinary: latest.wind = stream.TakeByteArray(); break;
            case RejoinTags.LatestTurnItemBinary: latest.item = stream.TakeByteArray(); break;
            case RejoinTags.LatestTurnTurnBinary: latest.turn = stream.TakeByteArray(); break;
            case RejoinTags.LatestTurnResultPlayCollectionBinary: latest.result_play_collection = stream.TakeByteArray(); break;
            case RejoinTags.TessarunvaldVersion: rejoin.tessarunvald_version = stream.TakeString(); break;
            default:
                kx.Log.Fatal(dna.LogChannel.kCOM, $"not support!!!!!!!!!{(RejoinTags)tag}");
                // An unknown element is reported as a failure and not skipped, so a new tag needs
                // a case here before files that hold it can be read.
                return false;
        }
        return true;
    }
}
