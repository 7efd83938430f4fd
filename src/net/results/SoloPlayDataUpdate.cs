using apinetwork.enums;
using com.data;

namespace apinetwork.logic;

/// <summary>Sends the plays of the outbox in one request instead of one by one, without their replays.</summary>
public sealed class SoloPlayDataUpdate
{
    /// <summary>The longest list that the server takes.</summary>
    const int kMostPlays = 100;

    /// <summary>The answer is null when the request failed; the plays then stay.</summary>
    public delegate void FinishedSyncData(APISoloPlayDataSyncResponse? response);

    public bool IsSyncPlayData() => ActiveSession.SoloPlayData.GetData().playdataList.Count > 0;

    /// <summary>Reports once, after the lives have been recounted.</summary>
    public void SyncPlayData(FinishedSyncData? onDone)
    {
        var sent = ActiveSession.SoloPlayData.GetData().playdataList.Take(kMostPlays).ToList();
        new APISoloPlayDataSync().Send(new() { syncPlayDataInfoList = sent }, response =>
        {
            var rows = response.syncResultInfo;
            UserRows.Write(
                response.iUserStatus, rows?.iUserSoloAreaResultList, rows?.iUserSoloCourseResultList, rows?.iUserSoloStageResultList,
                rows?.iUserMoney, rows?.iUserMoneyOsSpecific, rows?.iUserCharacterList, rows?.iUserItemList);

            var type = (PlayDataSyncResultType)response.syncResultType;
            if (type == PlayDataSyncResultType.eSuccess) SoloOutbox.Remove(sent);
            else
            {
                var isRefusal = type is PlayDataSyncResultType.ePartiallySuccessful or PlayDataSyncResultType.eFailure;
                if (isRefusal && response.syncNgInfo is { } refusal) UpdateNgSoloPlayData(sent, refusal);
                kx.Log.Error(dna.LogChannel.kAPINetwork, $"PlayDataSyncResultType : {response.syncResultType}");
            }
            ActiveSession.System.single.ClearLists();
            ActiveSession.User.RequestLifeUpdate();

            if (type == PlayDataSyncResultType.eSuccess && IsSyncPlayData()) SyncPlayData(onDone);
            else onDone?.Invoke(response);
        }, _ => onDone?.Invoke(null));
    }

    /// <summary>Plays refused for lack of lives stay, dated one life apart; all others are settled.</summary>
    static void UpdateNgSoloPlayData(List<SoloPlayDataInfo> sent, SoloSyncNgInfo refusal)
    {
        kx.Log.Error(dna.LogChannel.kAPINetwork, $"UpdateNgSoloPlayData() syncNgType : {refusal.syncNgType}");
        var refused = refusal.syncNgType == (int)SoloSyncNgType.eLifeShortage ? refusal.syncNgPlayDataList ?? [] : [];
        SoloOutbox.Remove(sent.FindAll(play => !refused.Exists(kept => SoloOutbox.IsSame(kept, play))));
        var now = ActiveSession.Now;
        var interval = ActiveSession.Config.GetIntervalSecondForLifeRecovery();
        SoloOutbox.Redate(refused, i => now + (long)i * interval + 1);
    }
}
