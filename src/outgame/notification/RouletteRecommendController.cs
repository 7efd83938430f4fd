using com.data;
using com.popup;
using static kx.gameplay.language.MessageDefine;

namespace com.outgame.popup;

/// <summary>Counts the coins that the player earns, and recommends the roulette whenever enough have come together.</summary>
public class RouletteRecommendController : Component
{
    /// <summary>The session's controller; the first call creates it.</summary>
    public static RouletteRecommendController? Current =>
        basic.Utility.GetComponent<RouletteRecommendController>(rna.GlobalCOM.Type.PopupRouletteRecommendController);

    /// <summary>Counts coins from gifts and missions. They count towards a later recommendation even when none may open now.</summary>
    public static void CountCoins(int coins, bool mayRecommend)
    {
        if (coins > 0 && mayRecommend) Current?.CheckAndOpenRouletteRecommend(coins);
        else apinetwork.ActiveSession.User.IncrementRouletteRecommendCheckCoins(coins);
    }

    /// <summary>The n-th recommendation waits for the coins of the n-th row of the table; those beyond it for the last row's.</summary>
    public void CheckAndOpenRouletteRecommend(int earnCoins)
    {
        var user = apinetwork.ActiveSession.User;
        user.IncrementRouletteRecommendCheckCoins(earnCoins);
        if (RouletteAppeal.GetData(user.GetRouletteRecommendCount(), out var limitOver) is not { } appeal
            || user.GetCoin() < RouletteAppeal.GetRouletteMinimumPossessionOfCoin()
            || user.GetRouletteRecommendCheckCoins() < appeal.thresholdCoin) return;
        if (!limitOver) user.IncrementRouletteRecommendCount();
        user.ResetRouletteRecommendCheckCoins();
        PopupOpener.Simple<RouletteRecommend>(TypeCommon.e_CommonCoinsAccumulated);
    }
}
