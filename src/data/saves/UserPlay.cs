/*
 * Carries a play between the game and a file: UserPlay holds the setup, the state and a
 * PlayResult, which is a flat copy of the game's Result in plain numbers, texts and arrays.
 * CopyFrom fills that copy, and GetDNAResult builds a new Result from it. The technical points are
 * split into three arrays that belong together by index, so IsSound has to hold before
 * GetDNAResult joins them again.
 */
using apinetwork.enums;
using dna.ingame;

namespace dna.localdata;

/// <summary>The play that is set up or runs, and its result until somebody has taken it. The order of the fields is the form of the file.</summary>
public class UserPlay : kx.core.ICheckedRecord
{
    public GameplayParameter? GameplayParameter;
    public PlayResult? Result;
    public UserPlayState State;

    /// <summary>
    /// Without a result or without scores there is nothing to join, so the record passes. Otherwise
    /// both description arrays must be as long as the scores: 3 scores with 3 ids but 2 types give
    /// false, and so does a missing array, because null never equals a count.
    /// </summary>
    public bool IsSound() => Result?.TechnicalPointInfosScore is not { Length: var count } ||
        Result.TechnicalPointInfosDescriptionTextId?.Length == count && Result.TechnicalPointInfosDescriptionTextType?.Length == count;

    /// <summary>
    /// What a file keeps of a <see cref="ingame.Result"/>. The ids and counts of the technical points, the counters of the play
    /// and the capture are lost; scores stay masked.
    /// </summary>
    public class PlayResult
    {
        public int CharacterId;
        public bool ClearFlag;
        public int ContinueCount;
        public string[]? ContinueIdList;
        public int ContinueWithAdCount;
        public string? GameVersion;
        public int PlacementStageId;
        public long PlayDateTime;
        public byte[]? ReplayData;
        public int ResultType;
        public int ShotCount;
        /// <summary>
        /// Holds the raw form of an Integer, as CopyFrom stores it and FromRaw expects it. The
        /// start value is therefore the raw form of 0 and not a plain 0.
        /// </summary>
        public int TechnicalPoint = new Integer(0).GetRaw();
        /// <summary>
        /// Index i in each of the first three arrays describes the same technical point.
        /// </summary>
        public int[]? TechnicalPointInfosDescriptionTextId, TechnicalPointInfosDescriptionTextType, TechnicalPointInfosScore;
        public int[]? UsedItemIds;

        /// <summary>
        /// Returns false for null and leaves the fields as they were. Lists and arrays are copied,
        /// so later changes to the play's own collections do not reach this record.
        /// </summary>
        public bool CopyFrom(Result? playResult)
        {
            if (playResult == null) return false;
            PlacementStageId = playResult.placementStageId;
            PlayDateTime = playResult.playDateTime;
            CharacterId = playResult.charaId;
            ShotCount = playResult.shotCount;
            TechnicalPoint = playResult.technicalPoint.GetRaw();
            ContinueCount = playResult.continueCount;
            ContinueWithAdCount = playResult.continueWithAdCount;
            ClearFlag = playResult.clearFlg;
            ResultType = (int)playResult.resultType;
            ContinueIdList = playResult.continueIdList?.ToArray();
            ReplayData = playResult.replayData?.ToArray();
            // When the play has no technical points, the three arrays keep what they held before;
            // a reused object can thus carry points of an earlier play.
            if (playResult.technicalPointInfos is { } points)
            {
                TechnicalPointInfosScore = Array.ConvertAll(points, point => point.score.GetRaw());
                TechnicalPointInfosDescriptionTextId = Array.ConvertAll(points, point => point.descriptionTextId);
                TechnicalPointInfosDescriptionTextType = Array.ConvertAll(points, point => (int)point.descriptionTextType);
            }
            // Null keeps the item ids that are already here, while an empty collection replaces
            // them.
            UsedItemIds = playResult.usedItemIds?.ToArray() ?? UsedItemIds;
            GameVersion = playResult.gameVersion;
            return true;
        }

        /// <summary>
        /// Returns true in every case, so the answer says nothing about the content. Scores without
        /// matching description arrays make the indexing below throw; null scores simply give a
        /// result with null technicalPointInfos.
        /// </summary>
        public bool GetDNAResult(out Result result)
        {
            result = new()
            {
                placementStageId = PlacementStageId,
                playDateTime = PlayDateTime,
                charaId = CharacterId,
                shotCount = ShotCount,
                technicalPoint = Integer.FromRaw(TechnicalPoint),
                continueCount = ContinueCount,
                continueWithAdCount = ContinueWithAdCount,
                clearFlg = ClearFlag,
                resultType = (PlayResultType)ResultType,
                continueIdList = ContinueIdList?.ToList(),
                replayData = ReplayData?.ToArray(),
                technicalPointInfos = TechnicalPointInfosScore?.Select((score, i) => new Result.TechnicalPointInfo
                {
                    score = Integer.FromRaw(score),
                    descriptionTextId = TechnicalPointInfosDescriptionTextId![i],
                    descriptionTextType = (kx.gameplay.language.MessageDefine.TypeDefine)TechnicalPointInfosDescriptionTextType![i],
                }).ToArray(),
                usedItemIds = UsedItemIds?.ToArray(),
                gameVersion = GameVersion,
            };
            return true;
        }

        /// <summary>Drops everything but the numbers.</summary>
        public void Dispose()
        {
            ContinueIdList = null;
            ReplayData = null;
            // The three point arrays go together, which keeps IsSound true: it accepts a result
            // without scores.
            TechnicalPointInfosScore = TechnicalPointInfosDescriptionTextId = TechnicalPointInfosDescriptionTextType = UsedItemIds = null;
            GameVersion = null;
        }
    }
}
