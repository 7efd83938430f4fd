/*
 * Builds the result of an abandoned play from the stored record alone: DNAToResult checks the
 * record, then copies the first user's data and the stored points into a new Result that is marked
 * as given up.
 */
using apinetwork.enums;
using dna.ingame;
using kx.gameplay.language;

namespace rna.tessarunvald.game;

/// <summary>Turns an interrupted game that is not resumed into a result.</summary>
public static class Rejoin
{
    /// <summary>The result of a play that was given up; false for an incomplete record.</summary>
    public static bool DNAToResult(dna.tessarunvald.game.Rejoin? dna_rejoin, [NotNullWhen(true)] out Result? result)
    {
        result = null;
        // A null record gives false too. The list pattern takes the first character and needs at
        // least one: [12, 7] gives 12, an empty array false.
        if (dna_rejoin?.Valid() != true || dna_rejoin.gameplay.user_character_id is not [var character, ..]) return false;
        var game = dna_rejoin.gameplay;
        var stored = dna_rejoin.result;
        // Valid has made the technical point arrays equally long, so index i fits all three. An
        // empty item row becomes null, not an empty list.
        result = new()
        {
            gameVersion = dna_rejoin.tessarunvald_version, placementStageId = dna_rejoin.level_placement.placement_stage_id,
            playDateTime = stored.play_date_time, charaId = character, shotCount = stored.shot_count, resultType = PlayResultType.eRejoinGiveUp,
            continueCount = game.continue_id?.Length ?? 0, continueIdList = [.. game.continue_id ?? []],
            usedItemIds = game.used_item_id is [{ Length: > 0 } used, ..] ? [.. used] : null,
            technicalPoint = new(stored.technical_point),
            technicalPointInfos = [.. stored.technical_point_score!.Select((score, i) => new Result.TechnicalPointInfo
            {
                score = new(score), descriptionTextId = stored.technical_point_text_id![i],
                descriptionTextType = (MessageDefine.TypeDefine)stored.technical_point_description_text_type![i],
            })],
        };
        return true;
    }
}
