using rna.ingame.database.rule;
using Document = dna.tessarunvald.level.Document;

namespace state.ingame;

// Games that are played back: stored replays, and the example plays inside level files. Both come from other people's machines.
public partial class GamePlay
{
    int _single_stage_id;

    public bool InitReplay(dna.ingame.Replay? dna_replay)
    {
        if (dna_replay?.Valid() != true) return false;
        this.dna_replay = dna_replay;
        return InitializeReplayRule() && InitializeReplayStageWithStageId() && SetupReplayRules();
    }

    /// <summary>Names the level file whose example play is to be shown.</summary>
    public bool InitExampleWithSingle(int single_stage_id)
    {
        Init(Rules.SingleTour);
        if (FindSoloStage(single_stage_id) is not { } stage || !StageIdToStageFilename(stage.stageId, out var filename)) return false;
        example_stage_filename = filename;
        _single_stage_id = single_stage_id;
        return true;
    }

    public bool InitReplayWithExample(byte[]? level_binary)
    {
        if (!CreateLevelDocument(level_binary, out var document) || !GetExampleReplay(document, out var example) ||
            !CreateDNAReplay(example, out var replay)) return false;
        dna_replay = replay;
        if (!InitializeReplayRule() || !InitializeReplayStageWithLevelBinary(level_binary) || !SetupReplayRules()) return false;
        var stage = FindSoloStage(_single_stage_id);
        if (IsSingleRuleForOB(stage, out var ob) && GetSingleStageMotifId(stage, out var motif)) return InitStageMotif(motif) && SetupOB(ob);
        return true;
    }

    public bool InitializeReplayRule() => dna_replay != null && Init((Rules)dna_replay.rule.rules);

    public bool InitializeReplayStageWithStageId() => dna_replay?.gameplay is { } game &&
        InitStage(game.stage_id, game.stage_option_id, kInvalidPlacementId, kInvalidPlacementStageId, -1, kInvalidTourId);

    public bool InitializeReplayStageWithLevelBinary(byte[]? level_binary) => InitStage(level_binary);

    /// <summary>Takes the players and the rules from the record. None of the players is the one at this device.</summary>
    public bool SetupReplayRules()
    {
        if (dna_replay is not { gameplay: var game, rule: var rules } || rna_rule == null || !HasSoundPlayers(game)) return false;
        stage_motif = game.motif_id;
        turn = 0;
        max_turn = 0;
        team_capacity = 1;
        if (!InitOfflineMachmake()) return false;
        InitUser(game.user_id!.Length, game.user_life_capacity);
        for (var i = 0; i < user_capacity; i++)
        {
            InitUser(i, game.user_id[i], game.client_id![i], game.user_character_id![i], game.user_name![i], game.user_team_id![i],
                game.user_order![i], false, game.taken_item_id?[i] ?? []);
        }
        rna_rule.game_rule = (GameRules)rules.rule;
        rna_rule.user_life_condition = (Parameter.UserLifeConditions)rules.user_life_condition;
        return true;
    }

    /// <summary>Reads a level file. Without bytes there is no document, and the answer is still true.</summary>
    public static bool CreateLevelDocument(byte[]? level_binary, out Document? document)
    {
        document = null;
        return level_binary == null || new com.tessarunvald.level.file.Importer().ImportWithBinary(level_binary, out document);
    }

    /// <summary>Finds the example play of a level; false when it has none. Without a document it is null, and the answer true.</summary>
    public static bool GetExampleReplay(Document? document, out byte[]? example)
    {
        example = document?.replay.example;
        return example != null || document == null;
    }

    /// <summary>Reads an example play. It may be older than the tables; the tests see to it that it still reaches the cup.</summary>
    public static bool CreateDNAReplay(byte[]? replay_binary, out dna.ingame.Replay? replay)
    {
        replay = null;
        var importer = new com.ingame.replay.Importer(takes_other_tables: true);
        return replay_binary != null && importer.CreateDNA(replay_binary, out replay) == com.ingame.replay.Importer.Results.Success;
    }

    static bool HasSoundPlayers(dna.ingame.Replay.GamePlay game) =>
        game is { user_id.Length: >= 1 and <= rna.tessarunvald.GameplayParameter.kBallCapacity and var count, user_life_capacity: >= 1 } &&
        Array.TrueForAll<Array?>([game.client_id, game.user_character_id, game.user_name, game.user_team_id, game.user_order],
            column => column?.Length == count) &&
        (game.taken_item_id is not { } items || items.Length == count && Array.TrueForAll(items, slots => (slots?.Length ?? 0) <= kItemCapacity));
}
