/*
 * Declares the tables for characters, abilities, items and store products. Each class gives
 * TableBase its row type and a function that builds the key of a row, and adds a static getter
 * that calls the inherited Get with the class itself. Only the character table adds its own check
 * of the rows.
 */
using dna.database;
using kx.gameplay.database;

namespace database.table;

/// <summary>
/// An empty list fails the check, as the default character is missing. The range patterns also turn
/// away NaN, and the sum of the two yale times is finite only if neither of them is NaN or
/// infinite.
/// </summary>
public sealed class MCharacterData() : TableBase<MCharacter, MCharacterInfoKey>(row => new(row.charaId))
{
    public static MCharacterData GetMCharacterData() => Get<MCharacterData>();

    /// <summary>The default character is there, and every ball has a size and a weight with which its shots end.</summary>
    protected override bool IsUsable(List<MCharacter> rows) =>
        rows.Exists(row => row.charaId == rna.ingame.database.Character.kFirstCharacter) &&
        rows.TrueForAll(row => row is { radius: >= 0.05f and <= 5, weight: >= 0.05f and <= 20 } &&
            float.IsFinite(row.yaleIntervalTime + row.yaleExpirationTime));
}

public sealed class MCharacterGroupData() : TableBase<MCharacterGroup, MCharacterGroupInfoKey>(row => new(row.charaGroupId))
{
    public static MCharacterGroupData GetMCharacterGroupData() => Get<MCharacterGroupData>();
}

public sealed class MAbilityData() : TableBase<MAbility, MAbilityInfoKey>(row => new(row.abilityId))
{
    public static MAbilityData GetMAbilityData() => Get<MAbilityData>();
}

public sealed class MItemData() : TableBase<MItem, MItemInfoKey>(row => new(row.itemId))
{
    public static MItemData GetMItemData() => Get<MItemData>();
}

public sealed class MProductItemData() : TableBase<MProductItem, MProductItemInfoKey>(row => new(row.productItemId))
{
    public static MProductItemData GetMProductItemData() => Get<MProductItemData>();
}

/// <summary>
/// The key needs both ids, since one product item can hold several items: product item 1 with items
/// 5 and 6 makes two rows with different keys.
/// </summary>
public sealed class MProductItemContentData() : TableBase<MProductItemContent, MProductItemContentInfoKey>(
    row => new(row.productItemId, row.itemId))
{
    public static MProductItemContentData GetMProductItemContentData() => Get<MProductItemContentData>();
}

public sealed class MAndroidStoreProductData() : TableBase<MAndroidStoreProduct, MAndroidStoreProductInfoKey>(
    row => new(row.productId))
{
    public static MAndroidStoreProductData GetMAndroidStoreProductData() => Get<MAndroidStoreProductData>();
}

public sealed class MIosStoreProductData() : TableBase<MIosStoreProduct, MIosStoreProductInfoKey>(row => new(row.productId))
{
    public static MIosStoreProductData GetMIosStoreProductData() => Get<MIosStoreProductData>();
}

/// <summary>
/// The same store product id may occur for several values of osType and of the grant status, so all
/// three fields form the key.
/// </summary>
public sealed class MSubscriptionGrantStatusData() : TableBase<MSubscriptionGrantStatus, MSubscriptionGrantStatusInfoKey>(
    row => new(row.osType, row.storeProductId, row.subscriptionGrantStatus))
{
    public static MSubscriptionGrantStatusData GetMSubscriptionGrantStatusData() => Get<MSubscriptionGrantStatusData>();
}
