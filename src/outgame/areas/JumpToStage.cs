using apinetwork;

namespace com.outgame.single;

/// <summary>Selects a stage with its course and area, so that stage select can open on it without the way over the map.</summary>
public static class JumpToStage
{
    /// <param name="orderNo">The stage's place in its course; -1 for an unknown stage.</param>
    public static bool TrySetupInfo(int soloStageId, out int orderNo)
    {
        var single = ActiveSession.System.single;
        orderNo = -1;
        if (single.GetStageInfo(soloStageId) is not { areaInfo: not null, courseInfo: not null, infoList.Count: > 0 })
        {
            kx.Log.Error(dna.LogChannel.kKernel, "StageInAreaInfo関連がありません。 soloStageId: " + soloStageId);
            return false;
        }
        if (!single.InitSingleStage(soloStageId)) return false;
        single.ShowSelectedAreaOnMap();
        orderNo = single.SelectStageInfo!.mSoloStage.orderNo;
        return true;
    }

    public static void SetupInfo(int soloStageId) => TrySetupInfo(soloStageId, out _);

    public static void RequestReplaceStageSelectScene(int soloStageId)
    {
        if (TrySetupInfo(soloStageId, out var orderNo)) kernel.SceneManager.RequestReplaceScene(scene.IDs.kSingleStageSelect, orderNo);
    }
}
