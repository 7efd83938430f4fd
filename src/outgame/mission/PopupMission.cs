/*
 * Runs the mission popup: fetches the list of the selected tab, shows it, and handles details and
 * receipts. BeforeLoadContent registers the components, WaitLoadingContent processes them until
 * they are initialized, and InitializeUI finds the widgets; NotifyCompletedLoadContent needs all
 * of that, then wires the events and starts the first fetch. Server calls go through Request, and
 * UpdateCurrentMissionData keeps the list that later receipts are checked against. Protected
 * virtual members let a subclass choose another popup type, mission type and way of fetching.
 */
using apinetwork;
using apinetwork.enums;
using com.gui;
using com.hud.popup;
using com.popup;
using com.popup.gift;
using dna.database;
using kx.frontend.gui;
using kx.gameplay.com;
using view;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace com.outgame.popup.mission;

/// <summary>
/// None has to stay the zero value: SelectedTab gets it from a default tuple when no toggle is on.
/// </summary>
public enum Tab { None, Left, Center, Right }

public enum MissionPopupType { Single, Tour }

/// <summary>Lists the resident, daily and limited-time missions, and receives their rewards singly or all at once.</summary>
public class PopupMission : Content
{
    public const string PrefabName = "ui/popup/content/mission/content_mission";

    readonly Set<COM> _comSet = new();
    /// <summary>
    /// Set from InitializeUI to TermContent; Request takes null as the sign that the popup has
    /// gone.
    /// </summary>
    PopupMissionComponent? _uiComponent;
    MissionListData _currentMissionList;
    /// <summary>The tab that is shown or being fetched.</summary>
    Tab _currentSelected;
    bool _enableRecommendation = true;

    /// <summary>
    /// Max is the size given to the set in BeforeLoadContent, so it stays last.
    /// </summary>
    public enum COM { View, Store, GiftThumbnailStore, Max }

    /// <summary>Called when a receipt has left no ready reward.</summary>
    public Action? OnAllRewardReceive { get; set; }

    protected virtual MissionPopupType PopupType => MissionPopupType.Single;
    protected virtual int TourId => 0;

    // Null once the popup has gone; an answer of the server may come later.
    protected Store? Store => _comSet.Get<Store>(COM.Store);
    COMOutGamePopupMissionView? View => _comSet.Get<COMOutGamePopupMissionView>(COM.View);

    public static void Open(bool enableRecommendation, Action? onAllRewardReceive) =>
        PopupOpener.Simple<PopupMission>(TypeMission.e_HomeMissionTitle, (_, missions) =>
        {
            missions.SetEnableRecommendation(enableRecommendation);
            missions.OnAllRewardReceive = onAllRewardReceive;
        });

    /// <summary>Whether received coins may open the recommendation of the roulette.</summary>
    public void SetEnableRecommendation(bool enabled) => _enableRecommendation = enabled;

    public override void NotifyCompletedLoadContent()
    {
        var view = View!;
        var ui = _uiComponent!;
        var context = new PopupMissionTableViewContext { OnRequestOpenDetail = OpenDetail, OnRequestReceiveReward = ReceiveReward };
        view.Initialize(ui, PopupType);
        view.AddEventListenerOnChangedSelectedTab(ShowSelectedTab);
        ui.RecommendedMissionCell.SetContext(context);
        ui.TableViewController.SetContext(context);
        ui.BulkReceiveText.SetText(new(TypeMission.e_MissionBulkReceiveBtn, ActiveSession.Config.GetMissionMaxGiveCount()));
        ui.ButtonBulkReceive.Clicked += ReceiveAllRewards;
        // Before the first fetch _currentSelected is None, so a tab that is on gets fetched; with
        // no tab on, the two are equal and nothing is fetched.
        ShowSelectedTab(view.SelectedTab);
    }

    public override void NotifyClickCancelButton() => _uiComponent?.TableViewController.UpdateData([]);
    /// <summary>
    /// Otherwise the same tab would count as unchanged at the next call of ShowSelectedTab, and its
    /// list would not be fetched.
    /// </summary>
    public override void NotifyCompletedPlayOut() => _currentSelected = Tab.None;

    protected override string GetPrefabName() => PrefabName;

    protected override bool BeforeLoadContent()
    {
        _comSet.Init((int)COM.Max);
        _comSet.Add<COMOutGamePopupMissionView>(COM.View, true);
        _comSet.Add<Store>(COM.Store, true);
        _comSet.Add<GiftThumbnailStore>(COM.GiftThumbnailStore, true);
        return true;
    }

    protected override bool WaitLoadingContent()
    {
        _comSet.Process();
        return _comSet.IsAllComponentsInitialized();
    }

    protected override bool InitializeUI()
    {
        _uiComponent = GetView<PopupMissionComponent>();
        return _uiComponent != null || UiLog.Fail("PopupMissionComponent not found");
    }

    protected override void ProcessContent() => _comSet.Process();

    protected override void TermContent()
    {
        _comSet.Term();
        _currentMissionList.Term();
        OnAllRewardReceive = null;
        _uiComponent = null;
    }

    protected virtual MissionType GetMissionType() => COMOutGamePopupMissionView.TypeOf(_currentSelected);

    /// <summary>Whether any reward still waits, also in the other tabs.</summary>
    protected virtual bool HasMissionRewardReceiveableInfo(MissionListData data) =>
        data.BadgeInfoList?.Exists(badge => badge.missionRewardCount > 0) == true;

    protected virtual void ShowSelectedTab(Tab tab)
    {
        if (tab == _currentSelected)
        {
            kernel.SceneManager.ResetButtonControl();
            return;
        }
        // A failed fetch goes back to the tab whose rows are still shown, so that another tap tries again.
        var shown = _currentSelected;
        // Set before the request, because FetchSelectedTab chooses by it and a second event for
        // the same tab must return above.
        _currentSelected = tab;
        FetchSelectedTab(() =>
        {
            // Put back before SelectTab, so that a toggle event set off there finds its tab
            // already current and starts no new fetch. If the very first fetch fails, this is None
            // and all tabs go off.
            _currentSelected = shown;
            View?.SelectTab(shown);
        });
    }

    void FetchSelectedTab(Action? onFailed = null) => Request(_currentSelected switch
    {
        Tab.Left => Store!.FetchResidentMissionInfo,
        Tab.Center => Store!.FetchDailyMissionInfo,
        _ => Store!.FetchLimitedTimeMissionInfo,
    }, ShowFromTop, onFailed);

    /// <summary>Makes a request behind the loading cover, which goes whatever the outcome.</summary>
    protected void Request(Action<Action<MissionListData>, Action> send, Action<MissionListData> onSuccess, Action? onFailed = null) =>
        LoadingCover.Show(() => send(data =>
        {
            // An answer that comes after TermContent is dropped, since the success callbacks use
            // the widgets unchecked.
            if (_uiComponent != null) onSuccess(data);
            LoadingCover.Hide();
        }, () =>
        {
            // Runs even when the popup has gone, so a failure callback has to bear a null View.
            onFailed?.Invoke();
            LoadingCover.Hide();
        }));

    protected void ShowFromTop(MissionListData data)
    {
        // Receipts call UpdateCurrentMissionData directly and so do not scroll.
        _uiComponent!.TableViewController.ScrollToTop();
        UpdateCurrentMissionData(data);
    }

    void UpdateCurrentMissionData(MissionListData data)
    {
        _currentMissionList = data;
        View!.Show(data);
        // Quiet while neither a row nor the recommended mission is ready. ReceiveAllRewards checks
        // again for itself and explains with a message.
        GuiUtility.ShowQuiet(_uiComponent!.ButtonBulkReceive, !data.IsExistsDataCanBeReceived());
    }

    /// <summary>
    /// The cell passes on only missions that were valid when shown, so the rewards and the
    /// condition are not null.
    /// </summary>
    void OpenDetail(MissionData mission) => OpenRewardDialog(
        TypeMission.e_MissionDetailsTitle, mission.RewardDetailList!, new(e_Mission, mission.ConditionInfo!.missionDescriptionTextId), null);

    /// <summary>When the day of the shown missions is over, says so and fetches the new ones. Those of a tour can still be received.</summary>
    bool ReplaceEndedMissions()
    {
        // Only the first row is checked, as it has the earliest end. The end itself counts as
        // over: with an end of 1000, a receipt goes on at 999, while 1000 opens the message and
        // fetches. True tells the caller to drop its receipt.
        if (_currentMissionList.MissionList is not [{ MissionType: not MissionType.eTour, EndDateTime: var end }, ..] || ActiveSession.Now < end)
            return false;
        PopupMessage.Open(TypeMission.e_MissionEndedTitle, new(TypeMission.e_MissionEndedText, PopupTimes.Format(end, PopupTimes.kTimeFormat)));
        FetchSelectedTab();
        return true;
    }

    void ReceiveReward(MissionData mission)
    {
        if (ReplaceEndedMissions()) return;
        // Taken now, because the request is sent from a callback of the loading cover, and Store
        // turns null once the popup has gone.
        var store = Store!;
        Request((done, failed) => store.RequestRewardReceive(mission.DetailInfo!.missionId, mission.MissionType, done, failed), data =>
        {
            ShowAfterReceipt(data);
            OpenRewardDialog(TypeGift.e_GiftFromMissionTitle, data.PaidGifts!, null, () => CountCoins(data.PaidGifts!));
        });
    }

    void ReceiveAllRewards()
    {
        // Comes before the readiness check, which would otherwise judge a list whose day is over.
        if (ReplaceEndedMissions()) return;
        if (!_currentMissionList.IsExistsDataCanBeReceived())
        {
            PopupMessage.Open(TypeError.e_RewardNotReadyTitle, TypeError.e_RewardNotReadyText);
            return;
        }
        var store = Store!;
        Request((done, failed) => store.RequestRewardBulkReceive(GetMissionType(), TourId, done, failed), list =>
        {
            ShowAfterReceipt(list);
            GiftReceivedMessage.Open(message => message.UpdateText(list.PaidGifts!), () => CountCoins(list.PaidGifts!));
        });
    }

    void ShowAfterReceipt(MissionListData data)
    {
        UpdateCurrentMissionData(data);
        (basic.Utility.InternalGetComponent(rna.GlobalCOM.Type.OutGameHeader) as basic.Header)?.UpdateHeaderInfo();
        if (!HasMissionRewardReceiveableInfo(data)) OnAllRewardReceive?.Invoke();
    }

    void OpenRewardDialog(TextMessage title, List<MCommonRewardDetail> gifts, TextMessage? body, Action? onClosed) =>
        PopupOpener.Cute<ThumbnailDialog>(title, PopupOpener.Ok, null, (_, dialog) =>
        {
            dialog.InitializeText(body);
            foreach (var (slot, gift) in gifts.Index())
            {
                _comSet.Get<GiftThumbnailStore>(COM.GiftThumbnailStore)?.CreateOrGetTexture(gift.giftType, gift.giftId, texture =>
                {
                    // The texture may arrive after the dialog has closed; then there is nothing
                    // left to fill. The count is set here too, so it appears together with its
                    // picture.
                    if (!dialog.CheckValidView()) return;
                    dialog.SetTextureThumbnail(slot, texture);
                    dialog.SetTextCountInThumbnail(slot, gift.count);
                }, () => UiLog.Error("failed!!!"));
            }
        }, onClosed: onClosed);

    /// <summary>
    /// Other gifts are left out: coins of 100 and 50 beside 3 of an item pass 150. Without coins
    /// the call still goes out, with 0.
    /// </summary>
    void CountCoins(IEnumerable<MCommonRewardDetail> gifts) => RouletteRecommendController.CountCoins(
        gifts.Where(gift => gift.giftType == (int)APIGiftListGet.GiftType.kCoin).Sum(gift => gift.count), _enableRecommendation);
}
