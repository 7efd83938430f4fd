using com.data;
using Zarvo.Engine;

namespace sample.apitest;

/// <summary>Buys one of every item for gems, and logs the list before and after.</summary>
public sealed class ItemTest
{
    public void Run()
    {
        var items = new ItemStore().GetItemList();
        var answers = 0;
        foreach (var item in items)
        {
            LogInfo(item);
            new ItemStore().RequestBuyItemWithSyncCheck(item, 1, response =>
            {
                if (response == null) Log.Error("APIItemShopPurchaseResponse is null");
                if (++answers < items.Count) return;
                Log.Warning("complete!!!");
                LogItemList();
            });
        }
    }

    public void LogItemList() => new ItemStore().GetItemList().ForEach(LogInfo);

    public void LogInfo(ItemInfo info)
    {
        Log.Info($"info.mItem.itemId : {info.mItem.itemId}");
        Log.Info($"info.mItem.nameTextId : {info.mItem.nameTextId}");
        Log.Info($"info.mItem.possessionCountLimit : {info.mItem.possessionCountLimit}");
        if (info.iUserItem is { } owned) Log.Info($"info.iUserItem.count : {owned.count}");
        if (info.mProductItem is not { } product) return;
        Log.Info($"info.mProductItem.productItemId : {product.productItemId}");
        Log.Info($"info.mProductItem.priceGem : {product.priceGem}");
    }
}
