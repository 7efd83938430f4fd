using apinetwork.enums;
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

/// <summary>Invites the player to review the game after the first clear of chosen stages, until they have.</summary>
public sealed class Review : Component
{
    readonly ReviewStore _store = new();
    ReviewPopup? _popup;

    /// <summary>Ask before the result sequence renews the selected stage: a first clear is known by its state "next".</summary>
    /// <remarks>Never without a store page.</remarks>
    public bool ShouldRequestByResultInfo(state.Single.ResultInfo resultInfo) =>
        Qon.Library.Review.Requestor.HasStorePage && resultInfo.networkInfo is { playResultType: (int)PlayResultType.eSuccess } play &&
        apinetwork.ActiveSession.System.single.SelectStageInfo?.state == state.Single.StageState.eNext && _store.IsTargetSoloStage(play.soloStageId);

    /// <summary>Opens the invitation, unless the player has reviewed the game.</summary>
    public void Request()
    {
        if (_store.HasReviewed()) return;
        if (_popup == null) (_popup = new(_store)).InitializeComponent();
        _popup.Open(null);
    }

    protected override void Process() => _popup?.UpdateCOM();

    protected override void Term()
    {
        _popup?.Shutdown();
        _popup = null;
    }
}
