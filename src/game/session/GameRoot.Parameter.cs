/*
 * Builds the GameplayParameter that a game runs on, from defaults alone or from defaults
 * overwritten with the values of a GamePlay session. StateGameplayToGameParameter first calls
 * CreateDefaultGameplayParameter, then loads the stage, then copies the players and rules over.
 * Both methods return true together with a parameter or false together with null. Session arrays
 * that are null arrive as empty ones.
 */
using rna.tessarunvald;
using state.ingame;

namespace cinematic;

// From the session, which screens write, to the parameter, which components read.
public partial class Tessarunvald
{
    public static bool CreateDefaultGameplayParameter([NotNullWhen(true)] out GameplayParameter? parameter)
    {
        parameter = new();
        if (!parameter.CreateDefaultForEdit()) parameter = null;
        return parameter != null;
    }

    /// <summary>Rates, capacities and the size of the cup keep their defaults.</summary>
    public static bool StateGameplayToGameParameter(GamePlay play, [NotNullWhen(true)] out GameplayParameter? parameter)
    {
        // The values are collected in the local game, and parameter is set just before the end. An
        // early return therefore hands out null and not a half-filled object.
        parameter = null;
        if (!CreateDefaultGameplayParameter(out var game)) return false;
        // Binary and Edit both read stage_binary, and FilePath reads stage_filename. Another type
        // counts as success and leaves the level as the defaults made it.
        var has_level = play.stage_filetype switch
        {
            GamePlay.StageFileTypes.Binary or GamePlay.StageFileTypes.Edit => game.level.SetFileWithBinary(play.stage_binary),
            GamePlay.StageFileTypes.FilePath => game.level.SetFileWithFilepath(play.stage_filename),
            _ => true,
        };
        if (!has_level) return false;
        // A motif of 0 becomes 1; a motif of 3 stays 3.
        game.level.motif = (ID)(play.stage_motif == 0 ? 1 : play.stage_motif);
        game.level.level_id = play.stage_map;
        game.level.placement = new()
        {
            area_text = play.stage_area_text, segment_text = play.stage_segment_text, stage_text = play.stage_stage_text,
            placement_id = play.stage_placement_id, placement_stage_id = play.stage_placement_stage_id,
        };

        // The session of a resumed game has no players; they come from its file.
        game.user = game.user with
        {
            user_count = play.user_capacity,
            capacity_life = play.user_life_capacity,
            use_items = play.user_use_items,
            user_ids = [.. play.user_id ?? []],
            client_ids = [.. play.client_id ?? []],
            names = [.. play.user_name ?? []],
            character_ids = Array.ConvertAll(play.user_character_id ?? [], id => (uint)id),
            team_ids = [.. play.user_team_id ?? []],
            orders = [.. play.user_order ?? []],
            taken_item_ids = [.. play.user_taken_item_id ?? []],
            ads_continue_count = new int[play.user_capacity],
            mine_client_id = play.mine_client_id,
            mine_user_index = play.mine_user_index,
            mine_user_id = play.mine_user_id,
        };
        // Without multiplay the matchmake value of the defaults stays in place.
        if (play.matchmake_multiplay)
            game.matchmake = new() { mode = GameplayParameter.MatchmakeModes.Online, mine_client_id = (uint)play.mine_client_id };

        // The casts carry over the number and not the name, so the session's values have to match
        // the numbering of Rules, Options and TutorialOptions.
        game.rule = (GameplayParameter.Rules)play.rule;
        game.rna_rule = play.rna_rule;
        game.option = (GameplayParameter.Options)play.operation_limit;
        game.dna_replay = play.dna_replay;
        game.rejoin_data = play.rejoin_data;
        game.simulation.wind_id = play.wind_id;
        game.play_rule = new() { date = play.stage_date, tour_id = play.stage_tour_id };
        game.tutorial_option = (GameplayParameter.TutorialOptions)play.tutorialOption;
        parameter = game;
        return true;
    }
}
