using com.gui;
using database.table;
using kx.gameplay.language;
using static apinetwork.APIGiftListGet;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;

namespace com.data.reward;

/// <summary>What is given instead of a character that the player has already.</summary>
public enum SubstituteType { kCoin = 1, kGem }

/// <summary>The names of rewards in the player's language. What has no name is logged and gives null.</summary>
public static class Utility
{
    const string kUnknownType = "該当するgiftTypeがみつかりません";

    /// <summary>The name of a gift: that of its item or character, or of its currency.</summary>
    public static TextMessage? GetRewardTextMessage(GiftType giftType, int giftId) => giftType switch
    {
        GiftType.kItem => MItemData.GetMItemData().GetDNAInfo(new(giftId)) is { } item
            ? new(TypeDefine.e_Item, item.nameTextId)
            : Missing("itemInfoがみつかりません"),
        GiftType.kAvatar => MCharacterData.GetMCharacterData().GetDNAInfo(new(giftId)) is { } character
            ? new(TypeDefine.e_Chara, character.nameTextId)
            : Missing("charaInfoがみつかりません"),
        _ => GetRewardTypeTextMessage(giftType),
    };

    /// <summary>The name of a kind of gift.</summary>
    public static TextMessage? GetRewardTypeTextMessage(GiftType giftType) => giftType switch
    {
        GiftType.kLife => TypeCommon.e_CommonLife,
        GiftType.kCoin => TypeCommon.e_CommonCoin,
        GiftType.kGem => TypeCommon.e_CommonGem,
        GiftType.kItem => TypeCommon.e_CommonItems,
        GiftType.kAvatar => TypeCommon.e_CommonFriends,
        _ => Missing(kUnknownType),
    };

    /// <summary>Empty for a gift without a name.</summary>
    public static string GetRewardName(GiftType giftType, int giftId) => GetRewardTextMessage(giftType, giftId)?.ToString() ?? "";
    /// <summary>The name and the number, as in "Coins × 100".</summary>
    public static string GetRewardCount(int giftType, int giftId, int count) =>
        $"{GetRewardName((GiftType)giftType, giftId)} {AppText.GetText(TypeCommon.e_CommonMultiplication)} {count}";

    public static string GetRewardCharaName(int charaId) => GetRewardName(GiftType.kAvatar, charaId);
    public static TextMessage GetRewardDescription(int giftMessageTextId) => new(TypeDefine.e_Gift, giftMessageTextId);

    public static TextMessage GetRewardSubstitute(SubstituteType type) => type switch
    {
        SubstituteType.kCoin => TypeCommon.e_CommonCoin,
        SubstituteType.kGem => TypeCommon.e_CommonGem,
        _ => TypeCommon.e_Common_Not_Yet_Play_Hyphen,
    };

    /// <summary>One line for each gift of a reward that has a name.</summary>
    public static List<PopupRewardList.ListData> GetPopupRewardListData(int commonRewardId, float probability)
    {
        var lines = new List<PopupRewardList.ListData>();
        foreach (var gift in Reward.GetRewards(commonRewardId))
        {
            var type = (GiftType)gift.giftType;
            if (type is < GiftType.kLife or > GiftType.kAvatar) Missing($"{kUnknownType}。giftType: {gift.giftType}");
            else if (GetRewardTextMessage(type, gift.giftId) is not { } name)
                Missing($"reward text message is null. giftType: {gift.giftType}  giftId: {gift.giftId}");
            else lines.Add(new() { type = type, content = name.ToString(), count = gift.count, probability = probability });
        }
        return lines;
    }

    static TextMessage? Missing(string message)
    {
        kx.Log.Fatal(dna.LogChannel.kCOM, message);
        return null;
    }
}
