/*
 * Shows the best plays of one stage, steps through the stages of the selection, and starts replays
 * or the model play. SceneBaseAfterLoad joins the loaded prefab to the View, sorts the stages and
 * calls ShowStage, which fetches the plays and hands them to ShowPlays. The methods share
 * _currentStageOrderNo, a position counted from 1 in _sortedStageInfos. Touches are off during a
 * fetch; ShowPlays or GiveControlBack turns them on again.
 */
using apinetwork;
using com.data;
using com.gui;
using com.outgame.ranking;
using com.outgame.superplaylist;
using Zarvo.Engine;
using static state.Single;

namespace scene;

/// <summary>The best plays of a stage, whose replays can be watched; arrows lead to the other stages of its course.</summary>
public class SuperPlayList : outgame.Base
{
    public const string PrefabName = "ui/s_playlist/s_playlist";

    public enum COM { PrefabLoader, ThumbnailRender, UserBasicInfoStore, Store, View, Max }

    readonly kx.gameplay.com.Set<COM> _comSet = new();
    readonly rna.localdata.SingleSuperPlay rna_super_play = new();
    /// <summary>
    /// Stays null when the setup in SceneBaseAfterLoad fails. PlayIn and PlayOut test it; the
    /// methods behind the buttons need not, because those are connected only after it is set.
    /// </summary>
    View? _view;
    PrefabLoader _prefabLoader = null!;
    com.character.ThumbnailRender _thumbnails = null!;
    SuperPlayListStore _store = null!;
    UserBasicInfoStore _userInfoStore = null!;
    OutGameSuperPlayListTableViewController _tableViewController = null!;
    List<SingleStageInfo> _sortedStageInfos = [];
    /// <summary>
    /// Is -1 until ShowStage accepts a number, then lies between 1 and the count of
    /// _sortedStageInfos.
    /// </summary>
    int _currentStageOrderNo = -1;
    bool _isTourArea;

    static global::state.Single Solo => ActiveSession.System.single;
    /// <summary>
    /// Number 1 is index 0. Valid only after ShowStage has accepted a number, as the initial -1
    /// would give index -2.
    /// </summary>
    int CurrentStageId => _sortedStageInfos[_currentStageOrderNo - 1].mSoloStage.soloStageId;

    protected override bool SceneBaseBeforeLoad()
    {
        _comSet.Init((int)COM.Max);
        _thumbnails = _comSet.Add<com.character.ThumbnailRender>(COM.ThumbnailRender, true)!;
        _thumbnails.SetKernelThumbnailFactory();
        _store = _comSet.Add<SuperPlayListStore>(COM.Store, true)!;
        _userInfoStore = _comSet.Add<UserBasicInfoStore>(COM.UserBasicInfoStore, true)!;
        _prefabLoader = _comSet.Add<PrefabLoader>(COM.PrefabLoader, true)!;
        _prefabLoader.LoadInstance(PrefabName, null);
        return true;
    }

    protected override bool SceneBaseWaitLoading()
    {
        _comSet.Process();
        return _comSet.IsAllComponentsInitialized();
    }

    // Without a view the screen stays empty, and the footer leads away from it.
    protected override bool SceneBaseAfterLoad()
    {
        var list = _comSet.Add<View>(COM.View, true)!;
        // A failed check is logged and leaves _view null; the method still returns true, so the
        // scene opens without a list.
        if (Solo.SelectSuperPlayStageInAreaInfo is not { infoList: { } stages } selection) UiLog.Error("No stage is selected for the best plays");
        else if (_prefabLoader.instance?.TryGet<OutGameSuperPlayListView>(out var ui) != true || !list.Initialize(ui!)) UiLog.Error("ui is null.");
        else
        {
            _view = list;
            _tableViewController = ui!.TableViewController;
            _isTourArea = selection.areaInfo?.tourArea ?? false;
            // From here on a stage is addressed by its place in this order, not by the value of
            // orderNo: with the values 10, 20 and 30, the stage with 20 is number 2.
            _sortedStageInfos = [.. stages.OrderBy(stage => stage.mSoloStage.orderNo)];
            list.SetRenderModeScreenSpaceCamera(camera, rna.OutGame.Priority.StartContents);
            list.SetStageInAreaInfo(selection);
            // Has to come before ShowStage, because the right arrow is shown only while the stage
            // number is below this count.
            list.SetStageCount(stages.Count);
            ConnectButtons(list);
            ShowStage(TakeFirstOrderNo(), withAnimate: false);
        }
        return true;
    }

    protected override void PlayIn(Action? onCompleted)
    {
        // There is nothing to animate without a view, but the caller waits for its completion all
        // the same.
        if (_view == null) onCompleted?.Invoke();
        else _view.PlayIn(onCompleted);
    }

    protected override void PlayOut(Action? onCompleted)
    {
        if (_view == null) onCompleted?.Invoke();
        else _view.PlayOut(onCompleted);
    }

    protected override void Process() => _comSet.Process();

    /// <summary>All rows that asked for a player in this frame are served by one batch.</summary>
    protected override void LateProcess() => _userInfoStore.SendRequest();

    protected override void SceneBaseTerm() => _comSet.Term();

    /// <summary>The stage from which the player left for a replay, else the one chosen in the stage list.</summary>
    int TakeFirstOrderNo()
    {
        var orderNo = Solo.SelectSuperPlayStageOrderNo;
        // Cleared once read, so that a later visit from the stage list is not sent to the stage of
        // an old replay.
        Solo.SelectSuperPlayStageOrderNo = -1;
        // A stage found at index 2 gives number 3. A stage that is not found gives -1 + 1 = 0,
        // which Max raises to 1, the first stage.
        return orderNo >= 1 ? orderNo
            : Math.Max(1, 1 + _sortedStageInfos.FindIndex(stage => stage.mSoloStage.soloStageId == Solo.SelectSuperPlaySoloStageId));
    }

    void ConnectButtons(View list)
    {
        list.OnPressedButtonLeft = () => ShowStage(_currentStageOrderNo - 1, withAnimate: true);
        list.OnPressedButtonRight = () => ShowStage(_currentStageOrderNo + 1, withAnimate: true);
        list.OnPressButtonModelPlay = ExecuteModelPlay;
        _tableViewController.OnSlowDown(_tableViewController.UpdateContents);
        // The context must exist before the first ShowStage, because ShowPlays writes the last
        // display time into it.
        _tableViewController.SetContext(new()
        {
            OnPressedButtonPlay = OnRequestReplay,
            OnRequestOpenScoreboard = OpenPopupScoreboard,
            OnRequestOpenUserProfile = userId => com.popup.profile.UserProfile.Open(userId),
            OnRequestGetUserBasicInfo = _userInfoStore.Fetch,
            OnRequestGetCharaThumbnail = GetCharacterThumbnail,
        });
    }

    void OpenPopupScoreboard(int userId) => com.outgame.single.scoreboard.PopupScoreboard.Open(
        userId, _sortedStageInfos[_currentStageOrderNo - 1].mSoloStage.soloCourseId, _thumbnails, IDs.kSingleStageSelect,
        id => RequestReplaceScene(id));

    void GetCharacterThumbnail(int charaId, Action<Texture?> onCompleted) =>
        _thumbnails.RequestCreatingThumbnail(charaId, (success, texture) => onCompleted(success ? texture : null));

    void ShowStage(int orderNo, bool withAnimate)
    {
        // Done before the range check, so that a press which leads to no stage still gives the
        // buttons back.
        ResetButtonControl();
        if (orderNo < 1 || orderNo > _sortedStageInfos.Count) return;
        _currentStageOrderNo = orderNo;
        _view!.SetStageNumber(orderNo);
        // Keeps the player from starting a second fetch or a replay until this answer has come.
        _view.EnableInteraction(false);
        // Held in a local, so that the answer is saved under the stage it was requested for.
        var stageId = CurrentStageId;
        // After a failure the rows of the stage before must not stand under this one's name.
        _store.FetchSuperPlayList(stageId, plays => ShowPlays(stageId, plays, withAnimate), () =>
        {
            if (_view.IsAlive) _view.SetVisibleCellContainer(false);
            GiveControlBack();
        });
    }

    void ShowPlays(int stageId, List<SoloStageSuperPlayInfo> plays, bool withAnimate)
    {
        if (!_view!.IsAlive) return;
        var save = rna_super_play.LoadData();
        _view.SetEmpty(plays.Count == 0, _isTourArea);
        _view.SetVisibleCellContainer(true);
        // The time of the previous visit must be in place before UpdateData, because the rows
        // compare their plays with it. A stage without an entry gives 0, so its plays with any
        // later time count as new.
        _tableViewController.SetLastDisplayDateTime(save.lastDisplayDateTimeTable.GetValueOrDefault(stageId));
        _tableViewController.StopMovement();
        _tableViewController.InitializeScrollPosition(Vec2.Zero);
        _tableViewController.UpdateData(plays);
        _view.EnableInteraction(true);
        if (withAnimate) _view.PlayTableViewIn(null);
        // Keeps the newest time: 100, 300 and 200 give 300. DefaultIfEmpty supplies 0 for an empty
        // list, on which Max would throw. The rows just filled keep the older time, so their marks
        // last for this visit.
        save.lastDisplayDateTimeTable[stageId] = plays.Select(play => play.superPlayDatetime).DefaultIfEmpty().Max();
        rna_super_play.SaveData(save);
    }

    void ExecuteModelPlay()
    {
        // The stage is remembered only when the model play really starts; TakeFirstOrderNo reads
        // it when the player returns.
        if (Solo.ExecuteModelPlay(CurrentStageId, IDs.kSuperPlayList)) Solo.SelectSuperPlayStageOrderNo = _currentStageOrderNo;
        else ResetButtonControl();
    }

    void OnRequestReplay(SoloStageSuperPlayInfo play)
    {
        // Stays off until Watch has the answer, and on success until the scene is left.
        _view!.EnableInteraction(false);
        ReplayDownload.Fetch(
            play.replayDataPath,
            new() { replayType = play.replayType, replayUserId = play.userId, replayStageId = CurrentStageId, replayVersion = play.replayVersion },
            Watch);
    }

    void Watch(byte[]? replay)
    {
        // A missing replay gives control back for another try; if the screen is gone,
        // GiveControlBack returns without touching it.
        if (replay == null || !_view!.IsAlive)
        {
            GiveControlBack();
            return;
        }
        Solo.SelectSuperPlayStageOrderNo = _currentStageOrderNo;
        // The replay is handed over before the scene is replaced, along with the scene to which it
        // shall return.
        ReplayDownload.HandOver(replay, IDs.kSuperPlayList);
        RequestReplaceScene(IDs.kTessarunvaldForReplay);
    }

    void GiveControlBack()
    {
        if (!_view!.IsAlive) return;
        _view.EnableInteraction(true);
        ResetButtonControl();
    }
}
