/*
 * Gives each feat of a play its message and its score. InitializeDummyTechnicalPoint builds the
 * table from kScores, GetPoint reads it by the number of the feat, and Shutdown drops it so that
 * it can be built again.
 */
using static kx.gameplay.language.MessageDefine;

namespace rna;

/// <summary>The feats of a play that score.</summary>
public enum TechnicalPoints
{
    OneStroke, TwoStroke, ThreeStroke, PlayTargetAbility, PlayCharacterAbility, SprintBonus, LongDistance, FastestShoot, ComboTargets,
    Continue, FirstShootTime, CupInAHorizontalSpin, CupInANoneBound, CupInAOneBound, CupInATwoBound, ContactBumperCount, Max,
}

/// <summary>What each feat is called and worth.</summary>
public class TechnicalPoint
{
    public const int kInvalidScore = -1;
    const int kFirstTextId = (int)TypeIngame.e_TP_Detail_1;

    /// <summary>
    /// In the order of TechnicalPoints, one score for each member before Max: ComboTargets is 8 and
    /// scores 10. A member added in between needs its score at the same place, and its text at the
    /// same place among the message ids.
    /// </summary>
    static readonly int[] kScores = [550, 300, 100, 1, 1, 20, 20, 50, 10, -50, 25, 30, 50, 30, 20, 3];

    Point[]? points_;

    public struct Point
    {
        public TypeDefine text_type;
        public int text_id;
        public Integer score;
    }

    public bool InitializeDummyTechnicalPoint()
    {
        if (points_ != null) return false;
        points_ = [.. kScores.Select((score, i) =>
            new Point { text_type = TypeDefine.e_Ingame, text_id = kFirstTextId + i, score = new(score) })];
        return true;
    }

    public bool GetPoint(TechnicalPoints point, out TypeDefine text_type, out int text_id, out Integer score)
    {
        text_type = TypeDefine.e_None;
        text_id = -1;
        score = new(kInvalidScore);
        // The cast turns a negative number into a huge one, so one comparison refuses both ends,
        // Max included. Callers should go by the returned bool, since real scores can be negative
        // too, such as −50 for Continue.
        if (points_ == null || (uint)point >= points_.Length) return false;
        var found = points_[(int)point];
        text_type = found.text_type;
        text_id = found.text_id;
        score = found.score;
        return true;
    }

    public void Shutdown() => points_ = null;
}
