/*
 * Reads a replay file into a Replay and refuses one that is incomplete, contradicts itself or,
 * unless allowed, was made with other tables. CreateDNA resets the shared fields, lets
 * BinaryImporter feed OnReadElement, fills in what a file may leave out and then checks users,
 * shots and log. Versions are compared while reading, so a mismatch shows up before those checks.
 * IsPlayable keeps no state and also serves the reader of rejoin files. An instance works on one
 * file at a time, because the record and the item rows live in its fields.
 */
using com.file;
using dna.ingame;
using kx.core;
using DatabaseType = state.ingame.Database.DatabaseType;
using Logger = multiplay.turnmanager.fix.turnbased.Logger;

namespace com.ingame.replay;

/// <summary>Reads a replay file. Replays come from other players, so one that could not be played is refused here.</summary>
/// <param name="takes_other_tables">Whether the game may have been played with other tables than those that are loaded now.</param>
public sealed class Importer(bool takes_other_tables = false)
{
    /// <summary>
    /// The most items one user may bring; a longer row makes the replay invalid.
    /// </summary>
    const int kCapacityItem = command.PlaySelectedItemsCommand.kMaxItemCount;

    /// <summary>
    /// Rows in file order, one per user, moved into the record once reading is done.
    /// </summary>
    readonly List<int[]> taken_items_ = [];
    Replay replay_ = new();
    /// <summary>
    /// Tells CreateDNA why the import failed: true for a version that differs, false for any other
    /// cause.
    /// </summary>
    bool version_error_;

    /// <summary>
    /// The values are bits and can be combined. Other tables give Failure | VersionError, 2 + 4 =
    /// 6, so compare by flag: a test for equality with Failure would miss that case.
    /// </summary>
    [Flags]
    public enum Results { Unknown = 0, Success = 1, Failure = 2, VersionError = 4 }

    /// <summary>Hands out what was read even after a failure. A file made with other tables fails with VersionError.</summary>
    public Results CreateDNA(byte[]? binary, out Replay dna_replay)
    {
        // A new record for each call, so a replay handed out earlier is not overwritten. The
        // caller holds the same object that is being filled.
        dna_replay = replay_ = new();
        version_error_ = false;
        taken_items_.Clear();
        if (!BinaryImporter.TryImport(Exporter.kFormat, binary, OnReadElement))
            return version_error_ ? Results.Failure | Results.VersionError : Results.Failure;

        // A file may leave out the items; then nobody brought any.
        var users = replay_.gameplay.user_id?.Length ?? 0;
        // Pads with empty rows up to the number of users: 2 users and the single row [4] give [4],
        // []. Without user ids the outcome is an empty array, never null, which HasUsers relies
        // on.
        replay_.gameplay.taken_item_id = [.. Enumerable.Range(0, users).Select(user => taken_items_.ElementAtOrDefault(user) ?? [])];
        // The short form of the exporter writes no capacity. This has to happen before HasUsers,
        // which refuses 0.
        if (replay_.gameplay.user_capacity == 0) replay_.gameplay.user_capacity = users;
        // The log is decoded last, after the cheaper checks on lengths.
        if (replay_.Valid() && HasUsers(replay_.gameplay) && HasShots(replay_.shot) && IsPlayable(replay_.logger_binary)) return Results.Success;
        kx.Log.Error(dna.LogChannel.kCOM, "The replay is incomplete or contradicts itself");
        return Results.Failure;
    }

    /// <summary>Whether the game was played with the tables that are loaded now.</summary>
    public bool ValidReplayVersion(Replay dna_replay) =>
        dna_replay.database_version is var v && kernel.Global.statesystem?.ingame_database is { } tables &&
        tables.GetValidAllVersion(
            v.ability, v.asm, v.effect, v.map, v.physical, v.gimmick, v.character, v.gameplay, v.wind, v.rule, v.yale, out var valid) && valid;

    /// <summary>Whether the bytes are a log whose batches follow each other and hold nothing but commands.</summary>
    internal static bool IsPlayable(byte[]? logger_binary)
    {
        // Works on a logger and generator of its own, so trying out a log leaves no trace in a
        // running game's objects.
        var logger = new Logger();
        var generator = new command.Generator();
        // The end of the previous batch, and so the lowest end the next one may have.
        var ready_turn = 0u;
        if (!logger.Init() || !logger.ImportBinary(logger_binary)) return false;
        try
        {
            foreach (var batch in logger.batches)
            {
                // Equal ends are allowed: 3, 3, 5 passes, while 3, 5, 4 fails at the third batch.
                // A log without batches passes.
                if (batch.end_turn < ready_turn) return false;
                ready_turn = batch.end_turn;
                // A trial run: the commands are dropped, and bytes that make the generator throw
                // lead to the catch below.
                generator.CreateCommands(batch.command_binary, batch.command_binary_length);
            }
            return true;
        }
        catch (Exception error)
        {
            // Whatever the exception, it becomes a plain false, so a broken log does not interrupt
            // the caller.
            kx.Log.Error(dna.LogChannel.kCOM, $"A command log cannot be read: {error.Message}");
            return false;
        }
    }

    /// <summary>
    /// The limits on the users: at least one, at least one life, no item row that is too long, and
    /// one entry per user in the six columns. With a capacity of 2, three names fail.
    /// </summary>
    static bool HasUsers(in Replay.GamePlay game) =>
        game.user_capacity > 0 && game.user_life_capacity > 0 && Array.TrueForAll(game.taken_item_id!, items => items.Length <= kCapacityItem) &&
        AreOfLength(game.user_capacity, game.user_id, game.client_id, game.user_character_id, game.user_name, game.user_team_id, game.user_order);

    /// <summary>
    /// No shots at all is fine: a capacity of 0 goes with seven empty arrays, but the arrays must
    /// be there.
    /// </summary>
    static bool HasShots(in Replay.Shot shot) => AreOfLength(
        shot.turn_capacity, shot.turn, shot.userid, shot.direction, shot.power_ratio, shot.horizontal_spin, shot.vertical_spin, shot.abilityid);

    /// <summary>
    /// A null column fails even for length 0, because null == 0 is false.
    /// </summary>
    static bool AreOfLength(int length, params Array?[] columns) => Array.TrueForAll(columns, column => column?.Length == length);

    /// <summary>
    /// Stores one element in the record. False comes from an unknown tag, unreadable vectors, too
    /// many item rows or a version that does not fit.
    /// </summary>
    bool OnReadElement(short tag, BinaryStream stream)
    {
        // Refs into the record's structs; plain locals would be copies, and the values would be
        // lost.
        ref var version = ref replay_.database_version;
        ref var game = ref replay_.gameplay;
        ref var shot = ref replay_.shot;
        switch ((ReplayTags)tag)
        {
            case ReplayTags.Logger: replay_.logger_binary = stream.TakeByteArray(); break;
            case ReplayTags.DatabaseVersionAbility: return TakeVersion(out version.ability);
            case ReplayTags.DatabaseVersionASM: return TakeVersion(out version.asm);
            case ReplayTags.DatabaseVersionEffect: return TakeVersion(out version.effect);
            case ReplayTags.DatabaseVersionMap: return TakeVersion(out version.map);
            case ReplayTags.DatabaseVersionPhysical: return TakeVersion(out version.physical);
            case ReplayTags.DatabaseVersionGimmick: return TakeVersion(out version.gimmick);
            case ReplayTags.DatabaseVersionCharacter: return TakeVersion(out version.character);
            case ReplayTags.DatabaseVersionGameplay: return TakeVersion(out version.gameplay);
            case ReplayTags.DatabaseVersionWind: return TakeVersion(out version.wind);
            case ReplayTags.DatabaseVersionRule: return TakeVersion(out version.rule);
            case ReplayTags.DatabaseVersionYale: return TakeVersion(out version.yale);
            case ReplayTags.UserLifeCapacity: game.user_life_capacity = stream.TakeInt32(); break;
            case ReplayTags.UserID: game.user_id = stream.TakeInt32Array(); break;
            case ReplayTags.ClientID: game.client_id = stream.TakeInt32Array(); break;
            case ReplayTags.UserCharacterID: game.user_character_id = stream.TakeInt32Array(); break;
            case ReplayTags.UserTeamID: game.user_team_id = stream.TakeInt32Array(); break;
            case ReplayTags.UserOrder: game.user_order = stream.TakeInt32Array(); break;
            case ReplayTags.UserName: game.user_name = stream.TakeStringArray(); break;
            case ReplayTags.ShotTurnCapacity: shot.turn_capacity = stream.TakeInt32(); break;
            case ReplayTags.ShotTurn: shot.turn = stream.TakeUInt32Array(); break;
            case ReplayTags.ShotUserId: shot.userid = stream.TakeInt32Array(); break;
            case ReplayTags.ShotDirection: return BinaryImporter.TakeVector3(stream, out shot.direction);
            case ReplayTags.ShotPowerRatio: shot.power_ratio = stream.TakeFloatArray(); break;
            case ReplayTags.ShotHorizontalSpin: shot.horizontal_spin = stream.TakeFloatArray(); break;
            case ReplayTags.ShotVerticalSpin: shot.vertical_spin = stream.TakeFloatArray(); break;
            case ReplayTags.ShotAbilityId: shot.abilityid = stream.TakeUInt32Array(); break;
            case ReplayTags.StageID: game.stage_id = stream.TakeInt32(); break;
            case ReplayTags.StageOptionID: game.stage_option_id = stream.TakeInt32(); break;
            case ReplayTags.UserCapacity: game.user_capacity = stream.TakeInt32(); break;
            // Checked on arrival, so the list cannot grow past the number of users. It needs the
            // capacity to be read already: while that is 0, the first row fails.
            case ReplayTags.TakenItemID:
                taken_items_.Add(stream.TakeInt32Array());
                return taken_items_.Count <= game.user_capacity;
            case ReplayTags.MotifID: game.motif_id = stream.TakeInt32(); break;
            case ReplayTags.GameRules: replay_.rule.rules = stream.TakeInt32(); break;
            case ReplayTags.GameRule: replay_.rule.rule = stream.TakeInt32(); break;
            case ReplayTags.GameRuleUserLifeConditions: replay_.rule.user_life_condition = stream.TakeInt32(); break;
            default:
                kx.Log.Fatal(dna.LogChannel.kCOM, "not support!!!!!!!!!");
                return false;
        }
        return true;

        // Stores the version first, so the record shows it even when it is refused.
        bool TakeVersion(out int stored)
        {
            stored = stream.TakeInt32();
            // Reverses the exporter's sum: DatabaseVersionAbility itself gives 0, the tag after it
            // 1.
            var type = (DatabaseType)(tag - (short)ReplayTags.DatabaseVersionAbility);
            // The comparison is left to the caller, who can ask ValidReplayVersion about the
            // finished record.
            if (takes_other_tables) return true;
            // A stored 12 against a loaded 13 sets the flag and returns false. A later version
            // that fits would clear it again, so the flag depends on reading ending at the first
            // false.
            if (Exporter.GetInGameDatabaseVersion(type, out var loaded)) version_error_ = stored != loaded;
            else kx.Log.Error(dna.LogChannel.kCOM, "failed to check database version");
            return !version_error_;
        }
    }
}
