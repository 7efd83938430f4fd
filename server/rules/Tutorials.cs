using kx.gameplay.apinetwork;

namespace Zarvo.Server;

/// <summary>Which tutorials a player has seen, one bit for each.</summary>
static class Tutorials
{
    /// <param name="takesBits">Whether to add the tutorials that the request reports first. Each new one pays its reward.</param>
    public static TutorialResultInfo Report(Call call, bool takesBits)
    {
        var player = call.Player;
        var added = takesBits ? call.Common.tutorialStatus & ~player.Status.tutorialStatus : 0;
        player.Status.tutorialStatus |= added;
        var isOverLimit = false;
        foreach (var tutorial in call.Book.Rows<MTutorial>().Where(row => (added & 1 << row.tutorialId - 1) != 0))
            isOverLimit |= Rewards.Pay(call, tutorial.commonRewardId);
        return new()
        {
            iUserStatus = player.Status, iUserMoney = player.Money, iUserMoneyOsSpecific = player.PaidMoney,
            iUserCharacterList = player.Characters, iUserItemList = player.Items, excessPossessionLimitFlag = isOverLimit,
        };
    }
}
