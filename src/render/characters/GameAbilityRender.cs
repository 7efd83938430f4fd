/*
 * Keeps one User per player of the game, with the sequences of that character's ability, found
 * through the target row that has the same ability id. The start runs in order: wait for the
 * sequence manager, request the files by path, then create the sequences. PlayAbility stops the
 * user's player and starts the action or cancel sequences. It remembers the action in
 * last_ability_id, so that a cancel or a bounce only has an effect for the ability last shown.
 */
using CharacterRow = rna.ingame.database.character.Character;
using Sequence = kx.frontend.asm.ASM;

namespace com.tessarunvald.renderer.game;

/// <summary>Plays the sequences of each player's character ability: appearance and idle while it acts, disappearance when it is cancelled.</summary>
public sealed class Ability : AssetRender<string>
{
    User[] users_ = [];

    sealed class User(CharacterRow character)
    {
        public readonly CharacterRow character = character;
        public string[] action_paths = [], cancel_paths = [];
        public Sequence?[] action = [], cancel = [];
        /// <summary>
        /// Set when the action sequences start and reset by the cancel, so a second cancel in a row
        /// only stops the player.
        /// </summary>
        public uint last_ability_id;
        public asm.Player? player;
    }

    /// <summary>Stops what the user's player shows, then plays the ability or, for the cancel ability, its end.</summary>
    public bool PlayAbility(int user_index, uint ability_id)
    {
        if (!CheckUserIndex(user_index)) return false;
        var user = users_[user_index];
        StopASM(ref user.player);
        if (ability_id == user.character.cancel_ability && user.last_ability_id == user.character.ability)
        {
            user.last_ability_id = rna.UniqueObject.kInvalidID;
            if (user.cancel.Length > 0) user.player = PlayASM(null, user.cancel);
        }
        else if (ability_id == user.character.ability && user.action.Length > 0)
        {
            user.player = PlayASM(null, user.action);
            if (user.player != null) user.last_ability_id = ability_id;
        }
        // True means that the index was valid, even if nothing was played.
        return true;
    }

    /// <summary>Sets the trigger "contact" when the ball bounces during the ability that is shown.</summary>
    public bool NotifyBound(int user_index, uint ability_id)
    {
        if (!CheckUserIndex(user_index)) return false;
        if (users_[user_index].last_ability_id == ability_id) users_[user_index].player?.SetTrigger("contact");
        return true;
    }

    protected override bool SetupPhase() =>
        AddInitializePhases(WaitForASMManagerPhase) && AddLoadPhases() && AddInitializePhases(CreateAnimationPhase);

    protected override bool RequestResources()
    {
        var tables = gameplay_parameter.database;
        users_ = new User[gameplay_parameter.user.user_count];
        for (var index = 0; index < users_.Length; index++)
        {
            if (!tables.character!.GetCharacterByServerId((int)gameplay_parameter.user.character_ids![index], out var character)) return false;
            var user = users_[index] = new(character);
            if (character.ability == rna.UniqueObject.kInvalidID) continue;
            // A user without an ability or a matching target keeps empty arrays: nothing is loaded
            // for it, and PlayAbility only stops the player.
            if (tables.target!.table!.Values.FirstOrDefault(row => row.ability == character.ability) is not { } target) continue;
            user.action_paths = PathsOf(target.asm_ability_appearance, target.asm_ability_idle);
            user.cancel_paths = PathsOf(target.asm_ability_disappear);
        }
        // All stops at the first path that LoadASM refuses; with no paths at all it is true.
        return users_.SelectMany(user => user.action_paths.Concat(user.cancel_paths)).All(path => LoadASM(path, path));

        string[] PathsOf(params uint[] ids) => [.. ids.Select(id => AssetPath.OfSequence(gameplay_parameter, id)).OfType<string>()];
    }

    protected override void Shutdown()
    {
        users_ = [];
        base.Shutdown();
    }

    /// <summary>
    /// The cast folds both bounds into one test: -1 becomes 4294967295 and fails.
    /// </summary>
    bool CheckUserIndex(int user_index) => IsInitialized() && (uint)user_index < (uint)users_.Length;

    bool CreateAnimationPhase(double time_step, out bool completed)
    {
        foreach (var user in users_)
        {
            user.action = Array.ConvertAll(user.action_paths, CreateASM);
            user.cancel = Array.ConvertAll(user.cancel_paths, CreateASM);
        }
        // One missing sequence makes both completed and the return value false; a user with empty
        // arrays does not hold it up.
        return completed = !users_.Any(user => user.action.Contains(null) || user.cancel.Contains(null));
    }
}
