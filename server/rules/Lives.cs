namespace Zarvo.Server;

/// <summary>The lives that plays cost.</summary>
static class Lives
{
    /// <summary>
    /// Takes the lives for a play that began at <paramref name="playTime"/>. False when there are too few, even counting those refilled since.
    /// </summary>
    public static bool TrySpend(Player player, Rulebook book, int lives, long playTime, long now)
    {
        var status = player.Status;
        if (playTime < status.infiniteExpirationDatetime) return true;
        var additional = Math.Min(status.additionalLife, lives);
        if (book.Lives.Count(status.maxLifeRecoveryTime - now) < lives - additional) return false;
        status.additionalLife -= additional;
        if (lives > additional) status.maxLifeRecoveryTime = book.Lives.Spend(status.maxLifeRecoveryTime, playTime, lives - additional);
        KeepInRange(player, book, now);
        return true;
    }

    /// <summary>Keeps the time of the next full refill within the longest possible one, in case the clock was set back.</summary>
    public static void KeepInRange(Player player, Rulebook book, long now) =>
        player.Status.maxLifeRecoveryTime = Math.Min(player.Status.maxLifeRecoveryTime, book.Lives.Spend(0, now, book.Lives.MaxLife));

    public static APIUserLifeFullrecoverResponse Refill(Call call, APIUserLifeFullrecoverRequest request)
    {
        var player = call.Player;
        Purse.PayGems(player, call.Book.Number(ConfigKey.kAmountOfGemForFullLifeRecovery), request.useGem);
        player.Status.maxLifeRecoveryTime = 0;
        return new() { iUserMoney = player.Money, iUserMoneyOsSpecific = player.PaidMoney, iUserStatus = player.Status };
    }
}
