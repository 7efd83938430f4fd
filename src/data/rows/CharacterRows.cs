/*
 * Defines the rows of the master tables for characters, abilities, items and store products, each
 * paired with a small key type. The rows are plain data with public fields, and the keys are
 * immutable values that compare by content, so two keys made separately from the same ids are
 * equal and can serve in a dictionary. Tables whose rows need more than one column to tell them
 * apart have a key of several parts, with a hash of its own.
 */
using kx.gameplay.database;

namespace dna.database;

// Characters, their abilities, items, and what can be bought.

/// <summary>The playable characters.</summary>
public class MCharacter : CommonInfo
{
    public int charaId, charaGroupId, nameTextId, modelId, abilityId, baseAbilityId1, baseAbilityId2, cancelAbilityId;
    public float radius, weight, yaleIntervalTime, yaleExpirationTime;
    public int yaleId, yaleTrigger, motionControllerId;
    /// <summary>
    /// Text fields in these rows start empty rather than null, so they can be read before a value
    /// is assigned.
    /// </summary>
    public string movieUrl = "";
    public int orderNo;
    public bool freePriceFlag;
    public int priceCoin, priceGem;
    public long startDatetime, endDatetime;
    public int substituteType, substituteCount, modelVersion;
}

public readonly record struct MCharacterInfoKey(int charaId);

/// <summary>Groups of characters.</summary>
public class MCharacterGroup : CommonInfo
{
    public int charaGroupId, nameTextId, descriptionTextId, orderNo;
}

public readonly record struct MCharacterGroupInfoKey(int charaGroupId);

/// <summary>Character abilities.</summary>
public class MAbility : CommonInfo
{
    public int abilityId, nameTextId, descriptionTextId, abilityType;
    public string resourcePath = "";
}

public readonly record struct MAbilityInfoKey(int abilityId);

/// <summary>Items a player can hold and use.</summary>
public class MItem : CommonInfo
{
    public int itemId, nameTextId, descriptionMlId, possessionCountLimit;
    public string resourcePath = "";
    public int defaultProductItemId;
}

public readonly record struct MItemInfoKey(int itemId);

/// <summary>In-game shop products bought with gems.</summary>
public class MProductItem : CommonInfo
{
    public int productItemId, titleTextId, descriptionTextId, priceGem, purchaseCountLimit, orderNo;
    public bool discountFlg;
    public long startDatetime, endDatetime;
}

public readonly record struct MProductItemInfoKey(int productItemId);

/// <summary>The items a shop product contains.</summary>
public class MProductItemContent : CommonInfo
{
    /// <summary>
    /// One row for each item in a product, so a product with three items has three rows with the
    /// same productItemId.
    /// </summary>
    public int productItemId, itemId, count, orderNo;
}

public readonly record struct MProductItemContentInfoKey(int productItemId, int itemId)
{
    /// <summary>
    /// Xor ignores order, so the pairs (3, 5) and (5, 3) both hash to 6. They share a bucket but
    /// stay different keys, because equality still compares each part.
    /// </summary>
    public override int GetHashCode() => productItemId ^ itemId;
}

/// <summary>Products of the Android platform store.</summary>
public class MAndroidStoreProduct : CommonInfo
{
    public int productId;
    public string storeProductId = "";
    public int androidProductType, androidSubscriptionPeriodType, maxPurchaseCount, paidGameMoney, freeGameMoney, dispNo,
        nameTextId, descriptionTextId;
    public string imagePath = "";
    public long startDatetime, endDatetime;
}

/// <summary>
/// Has the same shape as the iOS key but is a type of its own, so product 7 of one store never
/// equals product 7 of the other.
/// </summary>
public readonly record struct MAndroidStoreProductInfoKey(int productId);

/// <summary>Products of the iOS platform store.</summary>
public class MIosStoreProduct : CommonInfo
{
    public int productId;
    public string storeProductId = "";
    public int tierStem, iosProductType, iosSubscriptionPeriodType, maxPurchaseCount, paidGameMoney, freeGameMoney, dispNo,
        nameTextId, descriptionTextId;
    public string imagePath = "";
    public long startDatetime, endDatetime;
}

public readonly record struct MIosStoreProductInfoKey(int productId);

/// <summary>Benefits granted by store subscriptions.</summary>
public class MSubscriptionGrantStatus : CommonInfo
{
    public int osType;
    public string storeProductId = "";
    public int subscriptionGrantStatus, statusParameter;
}

public readonly record struct MSubscriptionGrantStatusInfoKey(int osType, string storeProductId, int subscriptionGrantStatus)
{
    /// <summary>
    /// The product id must not be null, or hashing throws; a default key has null there. Swapping
    /// osType and subscriptionGrantStatus gives the same hash, and equality tells the two keys
    /// apart. String hashes can differ from one run to the next, so this number should not be
    /// stored.
    /// </summary>
    public override int GetHashCode() => osType ^ storeProductId.GetHashCode() ^ subscriptionGrantStatus;
}
