/*
 * Lists the rules that paid for the result screen, and saves and restores the state of scoring.
 * CreateTechnicalPoints hands its list to CheckTechnicalPoint, which compares nothing itself but
 * passes the sum, the count and the single scores to the validator. CreateScoreBinary and
 * InitialLatestTurnState mirror each other: both go by target, then by the place of the rule in
 * its slot, so a change to one needs the same change in the other. Points held back and rates are
 * not written.
 */
using kx.gameplay.language;
using Record = rna.tessarunvald.game.TechnicalPoint;
using TechnicalPointInfo = dna.ingame.Result.TechnicalPointInfo;

namespace com.tessarunvald.game;

// What leaves the score keeper: the lines of a result, whose numbers are masked, and its snapshot, whose numbers are plain.

public partial class Score
{
    /// <summary>Lists the rules that have given points; null when none has. False when the validator refuses the list.</summary>
    public bool CreateTechnicalPoints(int user_index, out TechnicalPointInfo[]? points)
    {
        points = null;
        // The index only has to be valid. Rules keep one set of figures for all balls, so the list
        // does not depend on the user.
        if (!CheckUserIndex(user_index)) return false;
        TechnicalPointInfo[] lines = [.. calculators.Where(rule => rule.total_point != 0).Select(rule => new TechnicalPointInfo
        {
            technicalPointId = new Integer(rule.point.point_id).GetRaw(), achieveNum = rule.decision_count.GetRaw(), score = rule.total_point,
            descriptionTextType = MessageDefine.TypeDefine.e_Ingame, descriptionTextId = rule.point.text_id,
        })];
        if (lines.Length == 0) return true;
        if (CheckTechnicalPoint(lines, out var valid) && valid) points = lines;
        return valid;
    }

    public static bool CheckTechnicalPoint(TechnicalPointInfo[]? technicalPoints, out bool valid)
    {
        // The result tells whether there was a list, and valid whether the validator accepted it.
        // Null gives false for both; an empty list does reach the validator, with a count of 0.
        valid = technicalPoints != null && technicalpoint.Validator.ValidationTechnicalPoint(
            Sum(technicalPoints).GetRaw(), technicalPoints.Length, Array.ConvertAll(technicalPoints, line => line.score.GetRaw())) != 0;
        return technicalPoints != null;
    }

    public bool CreateScoreBinary(out byte[]? binary)
    {
        binary = null;
        return IsInitialized() && new Record
        {
            target_count = score_calculators_.Length,
            user_scores = Array.ConvertAll(users_, user => user.score.GetComposite()),
            calculate_counts = Array.ConvertAll(score_calculators_, slot => slot.Count),
            calculate_decision_counts = Rows(rule => rule.decision_count.GetComposite()),
            calculate_total_points = Rows(rule => rule.total_point.GetComposite()),
            calculate_latest_points = Rows(rule => rule.latest_point.GetComposite()),
            calculate_latest_success = Rows(rule => rule.latest_success_calculate),
        }.ToBinary(Record.kVersion, out binary);

        // Makes a row for every slot, empty ones too, so that row i, column j belongs to
        // score_calculators_[i][j].
        T[][] Rows<T>(Func<ScoreCalculator, T> figure) => Array.ConvertAll(score_calculators_, slot => slot.Select(figure).ToArray());
    }

    /// <summary>Takes over the snapshot. False, and nothing changes, when it is of a game with other users or rules.</summary>
    public override bool InitialLatestTurnState()
    {
        var read = new Record();
        // All checks come before the first write. Only the numbers of rules are compared, not
        // their ids: saved counts of 2, 0, 1 are refused against 2, 1, 0, but rules swapped within
        // a slot go unnoticed, so the table must keep its order.
        if (!IsInitialized() || !Record.FromBinary(gameplay_parameter.dna_rajoin?.latest_turn.score, ref read) ||
            read.user_scores.Length != users_.Length || !read.calculate_counts.SequenceEqual(score_calculators_.Select(slot => slot.Count)))
            return false;
        for (var i = 0; i < score_calculators_.Length; i++)
            for (var j = 0; j < score_calculators_[i].Count; j++)
                score_calculators_[i][j].ResetCalculator(new(read.calculate_decision_counts[i][j]), new(read.calculate_total_points[i][j]),
                    new(read.calculate_latest_points[i][j]), read.calculate_latest_success[i][j]);
        // Written directly rather than by SetScore, so UpdateScoreEvent is not raised for points
        // that were earned before.
        for (var i = 0; i < users_.Length; i++) users_[i].score = new(read.user_scores[i]);
        return true;
    }

    internal static Integer Sum(TechnicalPointInfo[]? lines) => (lines ?? []).Aggregate(new Integer(0), (sum, line) => sum + line.score);
}
