/*
 * Turns the server's flat list of characters into the sorted groups and cells of the carousel.
 * MapAPIResponseToModel groups the entries, CreateGroup joins each group with its master row, and
 * CreateCell does so for each character; both return null for a missing row, which their callers
 * filter out. The mapping also reads the session's user and the locally saved badge ids, so the
 * result is a snapshot that does not follow later changes to them.
 */
using apinetwork;
using database.table;
using dna.database;

namespace com.data;

/// <summary>Fetches the characters for the carousel, sends the choice of a favourite, and remembers which "new" badges were seen.</summary>
public sealed class CharaSelectStore : Component
{
    readonly rna.localdata.CharaSelectSkinStatus _rnaSkinStatus = new();

    public void FetchCharacterDisplayList(Action<CharaSelectDisplayInfo> onDone, Action? onFailed) =>
        new APICharacterDisplayListGet().Send(new(), response =>
        {
            // An answer without a list counts as a failure, although the request itself succeeded.
            if (MapAPIResponseToModel(response.userCharaDisplayList) is { } model) onDone(model);
            else onFailed?.Invoke();
        }, _ => onFailed?.Invoke());

    /// <summary>Arranges the characters for the carousel; null without a list. Those that the master tables lack are logged and left out.</summary>
    public CharaSelectDisplayInfo? MapAPIResponseToModel(List<UserCharaDisplayInfo>? entries)
    {
        if (entries == null)
        {
            kx.Log.Error(dna.LogChannel.kCOM, "response is null.");
            return null;
        }
        var groups = entries.GroupBy(entry => entry.charaGourpId).Select(group => CreateGroup(group.Key, group)).OfType<CharaGroupInfo>()
            .OrderBy(group => group.MCharacterGroup.orderNo).ToList();
        // Numbered after filtering and sorting, so that the index is the position in the final
        // list: when the second of three groups is left out, the third gets 1.
        for (var i = 0; i < groups.Count; i++)
            foreach (var cell in groups[i].SortedCharaInfos) cell.CharaGroupDisplayIndex = i;
        var played = groups.FindIndex(group => group.SortedCharaInfos.Exists(cell => cell.State == CharaState.Used));
        // FindIndex gives -1 when no cell is in use, for instance when the played character was
        // left out, and the carousel then starts at 0. That is also the index for an empty list.
        return new() { SortedCharaGroupInfos = groups, InitialDisplayIndex = Math.Max(played, 0) };
    }

    public void RequestUpdateFavoriteCharacter(int charaId, Action? onDone, Action? onFailed) =>
        new APIUserCharaFavoriteUpdate().Send(new() { charaId = charaId }, response =>
        {
            // The row is written before the callback, so onDone can already read it. An answer
            // without a user row is reported as failed.
            UserRows.Write(response.iUser);
            (response.iUser != null ? onDone : onFailed)?.Invoke();
        }, _ => onFailed?.Invoke());

    public MCharacter? GetMCharacter(int charaId) => MCharacterData.GetMCharacterData().GetDNAInfo(new(charaId));

    public bool IsInvisibleNewBadge(int charaId) => _rnaSkinStatus.LoadData().invisibleNewBadgeCharaIds.Contains(charaId);

    public void AddInvisibleNewBadgeCharaId(int charaId)
    {
        // Keeps each id in the list once and saves only when the list grows.
        if (IsInvisibleNewBadge(charaId)) return;
        var status = _rnaSkinStatus.LoadData();
        status.invisibleNewBadgeCharaIds.Add(charaId);
        _rnaSkinStatus.SaveData(status);
    }

    CharaGroupInfo? CreateGroup(int groupId, IEnumerable<UserCharaDisplayInfo> entries)
    {
        if (MCharacterGroupData.GetMCharacterGroupData().GetDNAInfo(new(groupId)) is not { } group)
        {
            kx.Log.Error(dna.LogChannel.kCOM, "MCharacterGroup not found!!!!!! : " + groupId);
            return null;
        }
        var cells = entries.Select(CreateCell).OfType<CharaInfo>().OrderBy(cell => cell.MCharacter.orderNo).ToList();
        // The selection below falls back to the first cell and would throw on an empty list. Past
        // this point exactly one cell is selected: the played character, or else the first in
        // order.
        if (cells.Count == 0) return null;
        (cells.Find(cell => cell.State == CharaState.Used) ?? cells[0]).IsSelected = true;
        // Both counts cover the remaining cells only, so an entry without a master row lowers the
        // total too.
        return new()
        {
            MCharacterGroup = group,
            SortedCharaInfos = cells,
            TotalCharaCount = cells.Count,
            HavingCharaCount = cells.Count(cell => cell.UserCharaDisplayInfo.possessionFlag),
        };
    }

    CharaInfo? CreateCell(UserCharaDisplayInfo entry)
    {
        if (GetMCharacter(entry.charaId) is not { } character)
        {
            kx.Log.Error(dna.LogChannel.kCOM, "MCharacter not found : " + entry.charaId);
            return null;
        }
        // The played character is Used whatever its possession flag says, and it never gets the
        // "new" badge. Any other character, owned or locked, keeps that badge until its id has
        // been saved as seen.
        var isPlayed = entry.charaId == ActiveSession.User.PlayCharacterId;
        return new()
        {
            MCharacter = character,
            MAbility = MAbilityData.GetMAbilityData().GetDNAInfo(new(character.abilityId)),
            State = isPlayed ? CharaState.Used : entry.possessionFlag ? CharaState.None : CharaState.Locked,
            UserCharaDisplayInfo = entry,
            AvailableForPurchase = entry.purchaseFlag,
            TrasitionInfo = entry.charaTrasitionInfo,
            UserGift = entry.charaGiftInfo,
            RankingRewardInfo = entry.charaRankingRewardInfo,
            MissionRewardInfo = entry.charaMissionRewardInfo,
            RouletteRewardInfo = entry.charaRouletteRewardInfo,
            SoloRewardInfo = entry.charaSoloRewardInfo,
            VisibleBadgeExclamationMark = entry.charaGiftInfo != null,
            VisibleBadgeNew = !isPlayed && !IsInvisibleNewBadge(entry.charaId),
        };
    }
}
