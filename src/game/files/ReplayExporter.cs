/*
 * Writes a game into the tagged binary form that Importer reads back. Both ToBinary methods begin
 * a file, add the table versions and the command log, and give up when either is missing; users,
 * stage and shots follow through shared helpers. They differ in their source: the full form takes
 * the parameters of a game, the short one a session, and it leaves out the user capacity, the
 * items and the rules. Importer fills in the first two.
 */
using com.file;
using rna.tessarunvald;
using static dna.ingame.ReplayTags;
using DatabaseType = state.ingame.Database.DatabaseType;
using Logger = multiplay.turnmanager.fix.turnbased.Logger;
using Shot = dna.ingame.Replay.Shot;

namespace com.ingame.replay;

/// <summary>Writes the replay file of a game: its command log, and what is needed to set the same game up again.</summary>
public sealed class Exporter
{
    /// <summary>
    /// Importer passes the same constant when reading. Changing it changes the mark for both
    /// directions at once.
    /// </summary>
    internal const string kFormat = "INGAME-REPLAY";

    /// <summary>False while the game's tables or the log are missing.</summary>
    public bool ToBinary(Logger logger, GameplayParameter gameplay_parameter, in Shot dna_shoot, short version, out byte[]? binary)
    {
        // Set first, so that an early return leaves null.
        binary = null;
        var file = BinaryExporter.Begin(kFormat, version);
        if (!AddDatabase(file) || !AddLogger(logger, file)) return false;
        ref readonly var user = ref gameplay_parameter.user;
        ref readonly var level = ref gameplay_parameter.level;
        AddUsers(user, file);
        file.AddS32((short)StageID, level.level_id);
        file.AddS32((short)StageOptionID, level.level_option_id);
        // Must stay ahead of the item rows. The importer compares their number with this value
        // while reading, and without it the first row would be refused, as 1 is more than 0.
        file.AddS32((short)UserCapacity, user.user_ids!.Length);
        file.AddS32((short)MotifID, level.motif.value);
        // The position of a row tells its user, so a null row is written as an empty one; leaving
        // it out would give the next user's items to this user.
        foreach (var items in user.taken_item_ids ?? []) file.AddS32Array((short)TakenItemID, items ?? []);
        AddShotInfo(dna_shoot, file);
        file.AddS32((short)GameRules, (int)gameplay_parameter.rule);
        file.AddS32((short)GameRule, (int)(gameplay_parameter.rna_rule?.game_rule ?? 0));
        file.AddS32((short)GameRuleUserLifeConditions, (int)(gameplay_parameter.rna_rule?.user_life_condition ?? 0));
        return file.CreateBinary(out binary);
    }

    /// <summary>The short form, from a session instead of a running game. It has neither items nor rules.</summary>
    public bool ToBinary(Logger logger, state.ingame.GamePlay state_gameplay, ShotInfo com_shot_info, short version, out byte[]? binary)
    {
        binary = null;
        var game = state_gameplay;
        var file = BinaryExporter.Begin(kFormat, version);
        // The session is asked first because its arrays are dereferenced below. The shots must
        // convert before anything is added to the file.
        if (!game.IsInitialized() || !com_shot_info.ToDNA(out var shots) || !AddDatabase(file) || !AddLogger(logger, file)) return false;
        AddUsers(new()
        {
            capacity_life = game.user_life_capacity, user_ids = game.user_id, client_ids = game.client_id, names = game.user_name,
            character_ids = Array.ConvertAll(game.user_character_id!, id => (uint)id), team_ids = game.user_team_id, orders = game.user_order,
        }, file);
        file.AddS32((short)StageID, game.stage_map);
        file.AddS32((short)StageOptionID, game.stage_map_option_id);
        file.AddS32((short)MotifID, game.stage_motif);
        AddShotInfo(shots, file);
        return file.CreateBinary(out binary);
    }

    /// <summary>The version of one of the game's loaded tables; −1 and false without it.</summary>
    public static bool GetInGameDatabaseVersion(DatabaseType type, out int version)
    {
        // Assigned up front because the call below is skipped when there is no state system or
        // database, and version needs a value even then.
        version = rna.ingame.Database.kInvalidVersion;
        return kernel.Global.statesystem?.ingame_database?.GetDatabaseVersion(type, out version) ?? false;
    }

    static bool AddDatabase(BinaryExporter file)
    {
        foreach (var type in Enum.GetValues<DatabaseType>())
        {
            if (!GetInGameDatabaseVersion(type, out var version)) return false;
            // The tag is the first version tag plus the table's number, so a type of value 3 gets
            // DatabaseVersionAbility + 3. DatabaseType and the version tags must therefore keep
            // the same order; the importer subtracts to get the type back.
            file.AddS32((short)(DatabaseVersionAbility + (short)type), version);
        }
        return true;
    }

    /// <summary>
    /// The tag is written with its full name because plain Logger means the aliased class here.
    /// </summary>
    static bool AddLogger(Logger logger, BinaryExporter file) =>
        logger.CreateBinary(out var log) && file.AddByteArray((short)dna.ingame.ReplayTags.Logger, log);

    static void AddUsers(in GameplayParameter.User user, BinaryExporter file)
    {
        file.AddS32((short)UserLifeCapacity, user.capacity_life);
        file.AddS32Array((short)UserID, user.user_ids!);
        file.AddS32Array((short)ClientID, user.client_ids!);
        file.AddU32Array((short)UserCharacterID, user.character_ids!);
        file.AddS32Array((short)UserTeamID, user.team_ids!);
        file.AddS32Array((short)UserOrder, user.orders!);
        // A null name becomes an empty one and is not dropped, since the importer wants as many
        // names as users.
        file.AddStringArray((short)UserName, [.. user.names!.Select(name => name ?? "")]);
    }

    /// <summary>
    /// The arrays must not be null, and each needs turn_capacity entries, or the importer refuses
    /// the file.
    /// </summary>
    static void AddShotInfo(in Shot shot, BinaryExporter file)
    {
        file.AddS32((short)ShotTurnCapacity, shot.turn_capacity);
        file.AddU32Array((short)ShotTurn, shot.turn!);
        file.AddS32Array((short)ShotUserId, shot.userid!);
        file.AddVector3Array((short)ShotDirection, shot.direction!);
        file.AddFloatArray((short)ShotPowerRatio, shot.power_ratio!);
        file.AddFloatArray((short)ShotHorizontalSpin, shot.horizontal_spin!);
        file.AddFloatArray((short)ShotVerticalSpin, shot.vertical_spin!);
        file.AddU32Array((short)ShotAbilityId, shot.abilityid!);
    }
}
