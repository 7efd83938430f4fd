namespace Zarvo.Server;

/// <summary>Sells items for gems, and characters for coins or gems.</summary>
static class Shop
{
    public static APIItemShopPurchaseResponse BuyItems(Call call, APIItemShopPurchaseRequest request)
    {
        var player = call.Player;
        var id = request.productItemId;
        var count = request.count;
        var product = call.Book.Rows<MProductItem>().FirstOrDefault(row => row.productItemId == id) ?? throw new Refusal(ITEM_SHOP_NOT_FOUND);
        Refusal.Unless(call.Now >= product.startDatetime && call.Now < product.endDatetime, ITEM_SHOP_OUT_OF_TERM);
        Refusal.Unless(request.priceGem == product.priceGem, ITEM_SHOP_MISMATCH_PRICE);
        // The limit counts for each purchase. If it counted for all time, the item would be sold out for this player some day.
        Refusal.Unless(count >= 1 && count <= product.purchaseCountLimit, ITEM_SHOP_PURCHASE_LIMIT);
        Refusal.Unless(player.Money.freeGem >= (long)count * product.priceGem, ITEM_SHOP_LUCK_OF_MONEY);

        player.Money.freeGem -= count * product.priceGem;
        foreach (var content in call.Book.Rows<MProductItemContent>().Where(row => row.productItemId == id))
            Refusal.Unless(!Rewards.Pay(call, GiftType.kItem, content.itemId, count * content.count), ITEM_POSSESSION_COUNT_LIMIT_OVER);
        var bought = player.Purchases.FindOrAdd(row => row.productItemId == id, new() { userId = player.Id, productItemId = id });
        bought.count += count;
        return new() { userPurchaseCount = bought, userItemList = player.Items, userMoney = player.Money, userMoneyOsSpecific = player.PaidMoney };
    }

    public static bool IsForSale(MCharacter character, long now) =>
        (character.freePriceFlag || character.priceCoin > 0 || character.priceGem > 0)
            && now >= character.startDatetime && now < character.endDatetime;

    public static APICharacterUserCharaPurchaseResponse BuyCharacter(Call call, APICharacterUserCharaPurchaseRequest request)
    {
        var player = call.Player;
        var character = call.Book.Characters.FirstOrDefault(row => row.charaId == request.charaId);
        Refusal.Unless(character != null && IsForSale(character, call.Now), CHARA_PURCHASE_CAN_NOT_BUY);
        Refusal.Unless(!player.Owns(character.charaId), CHARA_PURCHASE_CHARA_ACQUIRED);
        switch ((CharaPurchaseType)request.purchaseType)
        {
            case CharaPurchaseType.eCoin when character.priceCoin > 0: Purse.PayCoins(player, character.priceCoin, request.price); break;
            case CharaPurchaseType.eGem when character.priceGem > 0 || character.freePriceFlag:
                Purse.PayGems(player, character.priceGem, request.price);
                break;
            default: throw new Refusal(CHARA_PURCHASE_CAN_NOT_BUY);
        }
        Rewards.Pay(call, GiftType.kAvatar, character.charaId, 1);
        return new() { iUserCharacter = player.Characters[^1], iUserMoney = player.Money, iUserMoneyOsSpecific = player.PaidMoney };
    }
}
