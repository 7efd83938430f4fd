using kx.gameplay.apinetwork;

namespace state;

/// <summary>The achieved missions that wait to be announced.</summary>
public class Mission
{
    /// <summary>The next home or menu screen is to open the mission popup.</summary>
    public bool NeedsOpenMissionPopup { get; set; }

    static User? user => kernel.Global.statesystem?.user;

    public void PushAchievedMissionInfos(List<AchievedMissionInfo>? missionInfos)
    {
        if (missionInfos is not { Count: > 0 }) return;
        user?.SaveUserAchievedMissionInfos(missionInfos.ConvertAll(info => new dna.UserAchievedMissionInfo
        {
            missionType = info.missionType, targetValue = info.targetValue, missionTitleTextId = info.missionTitleTextId, tourId = info.tourId,
        }));
    }

    /// <summary>Hands out each achievement once. Null when there is none, and during a tutorial, when they are kept for later.</summary>
    public List<AchievedMissionInfo>? GetAchievedMissionInfos()
    {
        if (kernel.Tutorial.HasTutorial() || user?.GetUserAchievedMissionInfos() is not { Count: > 0 } saved) return null;
        user.ClearUserAchievedMissionInfos();
        return saved.ConvertAll(info => new AchievedMissionInfo
        {
            missionType = info.missionType, targetValue = info.targetValue, missionTitleTextId = info.missionTitleTextId, tourId = info.tourId,
        });
    }
}
