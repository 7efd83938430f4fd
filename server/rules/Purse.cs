namespace Zarvo.Server;

/// <summary>
/// Takes payments. The client sends the price that it has shown. It is only compared with the real one, so that nobody pays another price.
/// </summary>
static class Purse
{
    public static void PayGems(Player player, int price, int expected) =>
        Pay(ref player.Money.freeGem, price, expected, GEM_COUNT_MISMATCH, GEM_SHORTAGE_ERROR);

    public static void PayCoins(Player player, int price, int expected) =>
        Pay(ref player.Money.coin, price, expected, COIN_COUNT_MISMATCH, COIN_SHORTAGE_ERROR);

    static void Pay(ref int balance, int price, int expected, Status mismatch, Status shortage)
    {
        Refusal.Unless(price == expected, mismatch);
        Refusal.Unless(balance >= price, shortage);
        balance -= price;
    }
}
