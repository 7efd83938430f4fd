using apinetwork;
using apinetwork.enums;
using apinetwork.logic;
using database.table;
using dna.database;

namespace com.data;

/// <summary>One item of the shop.</summary>
public sealed class ItemInfo
{
    public required MItem mItem;
    /// <summary>Null when the player never had the item.</summary>
    public IUserItem? iUserItem;
    /// <summary>Null when it cannot be bought.</summary>
    public MProductItem? mProductItem;
}

/// <summary>Lists the items and buys them for gems. Every failure of a purchase is reported as null.</summary>
public sealed class ItemStore
{
    public List<ItemInfo> GetItemList() =>
    [
        .. MItemData.GetMItemData().GetDNAInfoDict().Values.Select(item => new ItemInfo
        {
            mItem = item,
            iUserItem = IUserItemData.GetIUserItemData().GetDNAInfo(item.itemId),
            mProductItem = MProductItemData.GetMProductItemData().GetDNAInfo(new(item.defaultProductItemId)),
        }),
    ];

    /// <summary>
    /// Sends kept plays first, since they may have used items, and buys only when none has to wait for lives. One that the server found
    /// impossible is gone by then.
    /// </summary>
    public void RequestBuyItemWithSyncCheck(ItemInfo info, int count, Action<APIItemShopPurchaseResponse?> onDone)
    {
        var plays = new SoloPlayDataUpdate();
        if (!plays.IsSyncPlayData()) RequestBuyItem(info, count, onDone);
        else plays.SyncPlayData(response =>
        {
            if (response is { syncNgInfo: null or { syncNgType: (int)SoloSyncNgType.eInvalidPlayData } }) RequestBuyItem(info, count, onDone);
            else onDone(null);
        });
    }

    public void RequestBuyItem(ItemInfo info, int count, Action<APIItemShopPurchaseResponse?> onDone)
    {
        if (info.mProductItem is not { } product) onDone(null);
        else new APIItemShopPurchase().Send(new() { productItemId = product.productItemId, count = count, priceGem = product.priceGem }, response =>
        {
            CheckResponse(response);
            onDone(response);
        }, _ => onDone(null));
    }

    public void CheckResponse(APIItemShopPurchaseResponse response) =>
        UserRows.Write(response.userItemList, response.userMoney, response.userMoneyOsSpecific);
}
