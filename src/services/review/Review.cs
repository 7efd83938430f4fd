using apinetwork.enums;

namespace com.review;

/// <summary>Invites the player to review the game after the first clear of chosen stages, until they have.</summary>
public sealed class Review : Component
{
    readonly ReviewStore _store = new();
    ReviewPopup? _popup;

    /// <remarks>Never without a store page.</remarks>
    public bool ShouldRequestByResultInfo(state.Single.ResultInfo resultInfo) =>
        Qon.Library.Review.Requestor.HasStorePage && resultInfo.networkInfo is { playResultType: (int)PlayResultType.eSuccess } play &&
        !apinetwork.rules.SoloRules.IsCleared(resultInfo.recordInfo?.prevStageResult) && _store.IsTargetSoloStage(play.soloStageId);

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
