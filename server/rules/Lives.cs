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

    /// <summary>
    /// Keeps the time of the next full refill within the longest possible one. If the clock was set back since lives were last spent, the
    /// player has as many as were left then.
    /// </summary>
    public static void KeepInRange(Player player, Rulebook book, long now)
    {
        var status = player.Status;
        if (now < player.LatestSave)
        {
            status.maxLifeRecoveryTime = now + Math.Max(0, status.maxLifeRecoveryTime - player.LatestSave);
            player.LatestSave = now;
        }
        status.maxLifeRecoveryTime = Math.Min(status.maxLifeRecoveryTime, book.Lives.Spend(0, now, book.Lives.MaxLife));
    }

    public static APIUserLifeFullrecoverResponse Refill(Call call, APIUserLifeFullrecoverRequest request)
    {
        var player = call.Player;
        Purse.PayGems(player, call.Book.Number(ConfigKey.kAmountOfGemForFullLifeRecovery), request.useGem);
        player.Status.maxLifeRecoveryTime = 0;
        return new() { iUserMoney = player.Money, iUserMoneyOsSpecific = player.PaidMoney, iUserStatus = player.Status };
    }
}
