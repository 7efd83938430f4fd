using database.table;

namespace com.review;

/// <summary>Knows after which stages the player is invited to review the game, and whether they have done so.</summary>
public sealed class ReviewStore
{
    readonly rna.localdata.ReviewPromote save = new();

    public bool HasReviewed() => save.LoadData().hasReviewed;
    public void Reviewed() => save.SaveData(new() { hasReviewed = true });
    public bool IsTargetSoloStage(int soloStageId) => MSoloReviewPromoteData.GetMSoloReviewPromoteData().GetDNAInfo(new(soloStageId)) != null;
}
