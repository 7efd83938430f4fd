using kx.core.math;

namespace dna.ingame;

/// <summary>A recorded game. Arrays of players have one entry for each.</summary>
public class Replay
{
    /// <summary>The log of all turn commands.</summary>
    public byte[]? logger_binary;
    public DatabaseVersion database_version;
    public GamePlay gameplay;
    public Shot shot;
    public Rule rule;

    public bool Valid() => logger_binary != null && gameplay is
    {
        user_id: not null, client_id: not null, user_character_id: not null,
        user_name: not null, user_team_id: not null, user_order: not null,
    };

    /// <summary>The tables that the game was played with.</summary>
    public struct DatabaseVersion
    {
        public int ability, asm, effect, map, physical, gimmick, character, gameplay, wind, rule, yale;
    }

    public struct GamePlay
    {
        public int user_capacity, user_life_capacity, total_turn;
        public int[]? user_id, client_id, user_character_id;
        public string[]? user_name;
        public int[]? user_team_id, user_order;
        public int stage_id, stage_option_id, motif_id;
        public int[][]? taken_item_id;
    }

    public struct Shot
    {
        public int turn_capacity;
        public uint[]? turn;
        public int[]? userid;
        public Vector3[]? direction;
        public float[]? power_ratio, horizontal_spin, vertical_spin;
        public uint[]? abilityid;
        // One entry for each shot and player.
        public Vector3[]? user_position;
        public int[]? user_life, user_turn, user_stroke_count, user_point;
        public uint[]? user_base_ability, user_has_ability_id;
        public int[]? user_has_ability_order;
        // One entry for each shot.
        public ushort[]? obstacle_state, target_state;
    }

    public struct Rule
    {
        public int rules, rule, user_life_condition;
    }
}

/// <summary>The elements of a replay file. Files hold these numbers.</summary>
public enum ReplayTags : short
{
    Logger, DatabaseVersionAbility, DatabaseVersionASM, DatabaseVersionEffect, DatabaseVersionMap, DatabaseVersionPhysical,
    DatabaseVersionGimmick = 6, DatabaseVersionCharacter, DatabaseVersionGameplay, DatabaseVersionWind, DatabaseVersionRule, DatabaseVersionYale,
    UserLifeCapacity = 12, UserID, ClientID, UserCharacterID, UserTeamID, UserOrder, UserName,
    ShotTurnCapacity = 19, ShotTurn, ShotUserId, ShotDirection, ShotPowerRatio, ShotHorizontalSpin, ShotVerticalSpin, ShotAbilityId,
    StageID = 27, StageOptionID, UserCapacity, TakenItemID, MotifID, GameRules, GameRule, GameRuleUserLifeConditions,
}
