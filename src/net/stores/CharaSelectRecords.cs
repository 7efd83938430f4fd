using apinetwork;
using dna.database;

namespace com.data;

/// <summary>None is a character that the player owns but does not play with.</summary>
public enum CharaState { None, Used, Locked, NowLoading }

/// <summary>One cell of the character carousel.</summary>
public sealed class CharaInfo
{
    public required MCharacter MCharacter;
    public MAbility? MAbility;
    /// <summary>Whether its group shows this cell.</summary>
    public bool IsSelected;
    public CharaState State;
    public required UserCharaDisplayInfo UserCharaDisplayInfo;
    public int CharaGroupDisplayIndex;
    public bool AvailableForPurchase;
    public CharaTrasitionInfo? TrasitionInfo;
    public CharaGiftInfo? UserGift;
    public CharaRankingRewardInfo? RankingRewardInfo;
    public CharaMissionRewardInfo? MissionRewardInfo;
    public CharaRouletteRewardInfo? RouletteRewardInfo;
    public CharaSoloRewardInfo? SoloRewardInfo;
    public bool VisibleBadgeExclamationMark, VisibleBadgeNew, VisibleBadgeGet;
}

/// <summary>One character with all its skins.</summary>
public sealed class CharaGroupInfo
{
    public required MCharacterGroup MCharacterGroup;
    public List<CharaInfo> SortedCharaInfos = [];
    public int TotalCharaCount, HavingCharaCount;
}

/// <summary>The whole carousel.</summary>
public sealed class CharaSelectDisplayInfo
{
    public List<CharaGroupInfo> SortedCharaGroupInfos = [];
    /// <summary>The group of the character that the player plays with.</summary>
    public int InitialDisplayIndex;
}
