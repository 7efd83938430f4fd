/*
 * Holds an interrupted game in memory as plain data and numbers the elements of its file. The
 * reader fills the nested structs in place through refs, which works with fields but not with
 * properties. Valid tells whether the parts that later code dereferences are present; the reader
 * and the conversion into a result both ask it first. What it does not check may be null or 0 when
 * the file left it out.
 */
using kx.core.math;

namespace dna.tessarunvald.game;

/// <summary>An interrupted game, as its file tells it. Arrays of users have one entry for each.</summary>
public class Rejoin
{
    /// <summary>
    /// Not required by Valid: a file without this element gives null, which is passed on as the
    /// game version of the result.
    /// </summary>
    public string? tessarunvald_version;
    /// <summary>The log of all turn commands.</summary>
    public byte[]? logger_binary;
    public DatabaseVersion database_version;
    public GamePlay gameplay;
    public Shot shot;
    public Result result;
    public Level level;
    public LevelPlacement level_placement;
    public LatestTurn latest_turn;

    /// <summary>
    /// The technical point arrays must be of one length, because they are read side by side by
    /// index. Lengths of 3, 3 and 2 fail, three empty arrays pass, and a null score array fails
    /// since { } does not match null. Empty user arrays pass as well, so code that wants the first
    /// user has to look for one itself.
    /// </summary>
    public bool Valid() =>
        logger_binary != null && gameplay is
        {
            // Items, continue ids and ad counts are not asked for, so code that uses them must
            // expect null.
            user_id: not null, client_id: not null, user_character_id: not null,
            user_name: not null, user_team_id: not null, user_order: not null,
        } &&
        result.technical_point_score?.Length is { } count &&
        result.technical_point_description_text_type?.Length == count && result.technical_point_text_id?.Length == count;

    public struct DatabaseVersion
    {
        /// <summary>
        /// The same order as the arguments of GetValidAllVersion. The tags are numbered in another
        /// order.
        /// </summary>
        public int ability, asm, effect, map, physical, gimmick, character, gameplay, wind, rule, yale;
    }

    public struct GamePlay
    {
        /// <summary>
        /// The reader accepts a user_capacity of at least 1 that equals the length of user_id.
        /// </summary>
        public int user_capacity, user_life_capacity;
        public int[]? user_id, client_id, user_character_id, user_team_id, user_order;
        public string[]? user_name;
        /// <summary>
        /// The first index is the user, the second the item. Set at the end of reading, with an
        /// empty row for a user without items; null when the import failed before that.
        /// </summary>
        public int[][]? taken_item_id, used_item_id;
        public int rule, game_rule, date, tour_id;
        /// <summary>The tokens are secrets: never log them.</summary>
        public string[]? continue_id, continue_token;
        public int mine_client_id, mine_user_id;
        public uint wind_id;
        public int rule_user_life_condition;
        public int[]? count_of_ads_played;
        // Not in the file, so 0 in a record read from one.
        public int total_turn, mine_user_index, operation_limit;
    }

    /// <summary>The shots, which only older files hold. No file holds the arrays after <see cref="abilityid"/>.</summary>
    public struct Shot
    {
        public int turn_capacity;
        public uint[]? turn;
        public int[]? userid;
        public Vector3[]? direction;
        public float[]? power_ratio, horizontal_spin, vertical_spin;
        public uint[]? abilityid;
        public Vector3[]? user_position;
        public int[]? user_life, user_turn, user_stroke_count, user_point;
        public uint[]? user_base_ability, user_has_ability_id;
        public int[]? user_has_ability_order;
        public ushort[]? obstacle_state, target_state;
    }

    public struct Result
    {
        /// <summary>When the game was played, in Unix seconds.</summary>
        public long play_date_time;
        public int shot_count, technical_point, result;
        /// <summary>
        /// Columns of one table: index i means the same entry in all three.
        /// </summary>
        public int[]? technical_point_score, technical_point_description_text_type, technical_point_text_id;
    }

    public struct Level
    {
        public int stage_id, stage_option_id, motif_id;
    }

    public struct LevelPlacement
    {
        public string? area_text, segment_text, stage_text;
        public int placement_id, placement_stage_id;
    }

    /// <summary>Snapshots from the end of the latest turn.</summary>
    public struct LatestTurn
    {
        public byte[]? turnbase;
        /// <summary>
        /// One byte array for each object. The outer arrays are set only after their lengths have
        /// matched the counts in the file.
        /// </summary>
        public byte[]?[]? balls, targets;
        public byte[]? target_info;
        public byte[]?[]? obstacles;
        public byte[]? cup, score, result_play_collection, wind, item, turn;
    }
}

/// <summary>The elements of a rejoin file. Files hold these numbers; 18 holds the scores and 19 the text types, despite their names.</summary>
public enum RejoinTags : short
{
    /// <summary>
    /// Counting starts at ClientID = 0, and the written numbers repeat what counting gives: Rule is
    /// 9, Wind 10. A member inserted before Rule would push it to 10, the number of Wind, and old
    /// files would be misread. New members therefore belong at the end.
    /// </summary>
    ClientID, DatabaseVersionAbility, DatabaseVersionASM, DatabaseVersionCharacter, DatabaseVersionEffect, DatabaseVersionGameplay,
    DatabaseVersionGimmick, DatabaseVersionMap, DatabaseVersionPhysical, DatabaseVersionRule, DatabaseVersionWind = 10, DatabaseVersionYale,
    Date, Logger, ResultPlayDateTime, ResultResult, ResultShotCount, ResultTechnicalPoint, ResultTechnicalPointDescriptionTextType,
    ResultTechnicalPointScore, ResultTechnicalPointTextId = 20, Rule, ShotAbilityId, ShotDirection, ShotHorizontalSpin, ShotPowerRatio,
    ShotTurn, ShotTurnCapacity, ShotUserId, ShotVerticalSpin, TakenItemID = 30, TourID, UsedItemID, UserCapacity, UserCharacterID,
    UserContinueID, UserContinueToken, UserID, UserLifeCapacity, UserLifeCondition, UserName = 40, UserOrder, UserTeamID, WindID, Version,
    LevelStageID, LevelStageOptionID, LevelMotifID, LevelPlacementAreaText, LevelPlacementSegmentText, LevelPlacementStageText = 50,
    LevelPlacementPlacementID, LevelPlacementPlacementStageID, MineClientID, MineUserID, GameRule, CountOfAdsPlayed,
    LatestTurnTurnbaseBinary, LatestTurnBallCount, LatestTurnBallBinary, LatestTurnTargetCount = 60, LatestTurnTargetBinary,
    LatestTurnTargetInfoBinary, LatestTurnObstacleCount, LatestTurnObstacleBinary, LatestTurnCupBinary, LatestTurnScoreBinary,
    /// <summary>
    /// This one is 71, so the next new element gets 72.
    /// </summary>
    LatestTurnWindBinary, LatestTurnItemBinary, LatestTurnTurnBinary, LatestTurnResultPlayCollectionBinary = 70, TessarunvaldVersion,
}
