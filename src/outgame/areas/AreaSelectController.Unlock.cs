using apinetwork.enums;
using com.popup;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;
using static state.Single;

namespace com.outgame.single.areaselect;

// Areas that the last play has opened are first drawn locked, and then released one after the other.
public partial class Controller
{
    public const string ReleaseAreaSE = "sound/se/single/se_release_area";

    List<SingleAreaInfo> _unlockAreaInfos = [];

    /// <summary>The areas that the last play has opened, hardest first. Ends that play, so only the first call finds them.</summary>
    public static List<SingleAreaInfo> GetUnlockAreaInfos()
    {
        if (Single.PlayResultInfo is not { state: ResultState.ePlayEnd, openAreaInfoList: { } opened }) return [];
        Single.ResultEnd();
        return [.. opened.OrderByDescending(area => (area.mSoloArea.level, area.mSoloArea.soloAreaId))];
    }

    /// <summary>Call it before <see cref="Initialize"/>.</summary>
    public void SetUnlockAreaInfos(List<SingleAreaInfo> unlockAreaInfos) => _unlockAreaInfos = unlockAreaInfos;

    void ShowUnlockedAreas(Action? onCompleted)
    {
        var extraAreas = _unlockAreaInfos.FindAll(area => area.mSoloArea.areaType == (int)SoloAreaType.eExtraArea);
        var mapAreaIds = _unlockAreaInfos.Except(extraAreas).Select(area => area.mSoloArea.soloAreaId).ToList();
        PlayUnlockAnimation(new(mapAreaIds), () =>
        {
            if (mapAreaIds.Count > 0) SelectArea(mapAreaIds[^1], () => OpenExtraAreaPopup(extraAreas));
            else
            {
                OpenExtraAreaPopup(extraAreas);
                // The message sends the player there, and it may lie beyond the edge of the screen.
                if (GetStart(extraAreas[0]) is { } start) SelectArea(start.mSoloArea.soloAreaId, null);
            }
            onCompleted?.Invoke();
        });
    }

    void PlayUnlockAnimation(Queue<int> areaIds, Action onCompleted)
    {
        while (areaIds.TryDequeue(out var id))
        {
            // The area may belong to the other map.
            if (!_areaViews.TryGetValue(id, out var view) || !_routeViews.TryGetValue(id, out var route)) continue;
            _scrollView?.MoveToWorldPosition(view.GetWorldPosition(), kMoveSeconds, () => route.PlayOpenAnimation(() =>
            {
                kernel.Global.soundmanager?.SE.Play(ReleaseAreaSE);
                view.PlayUnlockAnimation(() => PlayUnlockAnimation(areaIds, onCompleted));
            }));
            return;
        }
        onCompleted();
    }

    static void OpenExtraAreaPopup(List<SingleAreaInfo> areas)
    {
        if (areas.Count > 0) PopupOpener.Tell(TypeSingle.e_HiddenIslands, GetUnLockExtraAreaMessage(areas));
    }

    /// <summary>Names the areas, and the islands whose courses lead to them.</summary>
    static TextMessage GetUnLockExtraAreaMessage(List<SingleAreaInfo> areas) => new(
        TypeSingle.e_HiddenIslandFound, ListNames(areas),
        ListNames(areas.Select(GetStart).OfType<SingleAreaInfo>()));

    /// <summary>The island from whose courses a hidden area is reached.</summary>
    static SingleAreaInfo? GetStart(SingleAreaInfo extraArea) =>
        Single.GetRelationArea(extraArea.mSoloArea.areaGroupId, SoloAreaType.eNormalArea);

    static TextMessage ListNames(IEnumerable<SingleAreaInfo> areas) =>
        areas.Select(NameOf).Aggregate((names, name) => new(TypeCommon.e_CommonListOfTwo, names, name));
}
