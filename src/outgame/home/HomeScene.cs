using apinetwork;
using apinetwork.enums;
using com.data;
using com.fade;
using com.gui;
using com.outgame.gui;
using com.popup;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace scene;

/// <summary>The hub of the game: it logs in, shows the carousel and the menus, and settles an interrupted play.</summary>
public partial class Home : outgame.Base
{
    const string kTourDayFormat = "M/d";
    const int kSecondsPerDay = 24 * 60 * 60;

    readonly com.outgame.home.Model model_ = new(MainMenuNo.eSingle) { MainMenuList = [MainMenuNo.eSingle, MainMenuNo.eTour] };
    readonly com.outgame.playresult.Manager resultManager_ = new();
    readonly CountdownTimer tourCountdownTimer_ = new(), lifeInfiniteCountdownTimer_ = new();
    /// <summary>The components that the scene updates.</summary>
    readonly List<com.Component> comList_ = [];
    HomeStore homeStore_ = new();
    com.outgame.home.UI ui_ = null!;
    bool hasSettledPlay_ = true, isGreetingDue_;

    /// <summary>The pages of the carousel. Each has the number of the scene that it leads to.</summary>
    public enum MainMenuNo { eSingle = IDs.kSingleAreaSelect, eTour = IDs.kTourTop }

    /// <summary>The scene's state; eGameStart is the arrival from the title.</summary>
    public enum HomeState { eOther, eGameStart }

    static global::State.System Session => ActiveSession.System;
    static kx.gameplay.unixtime.Manager Clock => kx.gameplay.unixtime.Manager.GetInstance();

    /// <summary>The player is first asked about an interrupted play, and then taught.</summary>
    public override bool DelaysTutorial => !hasSettledPlay_;

    bool IsGameStart => state == (int)HomeState.eGameStart;
    /// <summary>Whether home is still shown. An answer of the server may come after the player has left.</summary>
    bool IsInFront => kernel.Global.scenemanager is { IsLeaving: false } scenes && scenes.active_scene == this;

    /// <summary>Changes the scene, unless the model refuses; then the buttons work again.</summary>
    public void EventRequestChangeScene(IDs sceneId)
    {
        if (!model_.ChangeSceneCheck(sceneId)) ui_.ResetButton();
        else if (sceneId == IDs.kBattlePreLoad) PopupMessage.Open(TypeHome.e_Home_Main_BattleTitle, TypeHome.e_Home_Main_ComingSoon);
        else RequestReplaceScene(sceneId, sceneId == IDs.kTourTop ? Session.tour.LatestTourId : kFirstSetupState);
    }

    /// <summary>What the badge of a page says: that there are new areas, or when the tour is.</summary>
    public List<TextMessage>? GetBadgeStrings(MainMenuNo mainMenuNo)
    {
        if (mainMenuNo == MainMenuNo.eSingle)
        {
            List<TextMessage> texts = [];
            if (HasNewArea(SoloAreaType.eNormalArea)) texts.Add(TypeHome.e_Home_Main_SingleBadge);
            if (HasNewArea(SoloAreaType.eEventArea)) texts.Add(TypeHome.e_HomeMainSingleEventBadge);
            return texts;
        }
        if (mainMenuNo != MainMenuNo.eTour || homeStore_.LatestTourBasicInfo is not { startDateTime: var start, endDateTime: var end }) return null;
        return
        [
            new(TypeHome.e_HomeMainTourPeriod, PopupTimes.Format(start, kTourDayFormat), PopupTimes.FormatLast(end, kTourDayFormat)),
            Clock.IsBetweenNowTime(start, end) ? TypeHome.e_Home_Main_TourPlaying : TypeHome.e_Home_Main_TourResult,
        ];

        static bool HasNewArea(SoloAreaType type) => Session.single.GetAreaInfo()
            .Exists(area => area.newArea && area.mSoloArea.areaType == (int)type && !Clock.IsAfterNowTime(area.mSoloArea.areaStartDatetime));
    }

    public void ShowMessage(TextMessage message) => PopupMessage.Open(TypeCommon.e_CommonMessage, message);

    /// <summary>Asks whether to return to the title.</summary>
    public void ToTitle(Action? onPressYes) => kernel.Popup.RequestPlayInDialogTextMessage(
        e_Common, (int)TypeCommon.e_CommonConfirm, e_Common, (int)TypeCommon.e_CommonTitleReturn, com.popup.Dialog.Options.None, () =>
        {
            onPressYes?.Invoke();
            EventRequestChangeScene(IDs.kTitle);
        }, null);

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, InitializeHomeStore);

    protected override bool SceneBaseBeforeLoad()
    {
        ClearRewindStack();
        ui_ = new(MainMenuNo.eSingle, _footer, EventRequestChangeScene, model_.ChangeMainMenu, model_.ChangeMainMenu);
        ui_.SetRenderModeScreenSpaceCamera(camera!, rna.OutGame.Priority.StartContents);
        model_.OnRequestShowMessage = ShowMessage;
        model_.OnRequestChangeMainMenu = page => ui_.SetCurrentMenu(page, GetBadgeStrings(page));
        model_.OnRequestChangeMainMenuFotter = ui_.ChangeToggle;
        com.outgame.popup.notification.NotificationController.Current?.OnRequestReplaceScene = id => kernel.SceneManager.RequestReplaceScene(id);
        dailyBonusContent_.SetRenderModeScreenSpaceCamera(camera, rna.OutGame.Priority.PopupBase, 10, "Default");
        comList_.AddRange(model_, ui_, resultManager_, tourCountdownTimer_, lifeInfiniteCountdownTimer_);
        comList_.AddRange(rewardCountdownTimer_, dailyBonusContent_, shareManager_);
        foreach (var component in comList_) component.InitializeComponent();
        return true;
    }

    protected override bool SceneBaseWaitLoading()
    {
        UpdateComList();
        return !homeStore_.IsLoading && comList_.TrueForAll(component => component.condition == Conditions.Process);
    }

    protected override bool SceneBaseAfterLoad()
    {
        // A broken row of the tutorials must not keep the player from home.
        if (!kernel.SceneManager.GetInterruptedTutorial(out var interrupted)) Fail("Faile to get tutorial status");
        AddTutorialFunctions();
        SetupDailyBonus();
        SetupSubMenu();
        ui_.Start(GetBadgeStrings(model_.MainMenuNo));
        _footer.OnPressedButtonCenter(EventGoMainMenuScene);
        // The end of today may be the first second of tomorrow.
        if (Session.user.TodaysEndDateTime - 1 - homeStore_.LatestTourBasicInfo?.startDateTime is >= 0 and var seconds)
            Session.tour.TodaysTourDates = (int)(seconds / kSecondsPerDay) + 1;

        resultManager_.ProceedToStartGameEvent = StartStoredGame;
        resultManager_.ProceedToRejoinEvent = RejoinGame;
        // An interrupted lesson of another scene leads there at once.
        if (interrupted == null || (IDs)interrupted.sceneId == IDs.kHome)
        {
            resultManager_.FinishedProcessingEvent = () =>
            {
                hasSettledPlay_ = true;
                if (!IsInFront) return;
                // Otherwise a result that was on its way when the program ended would wait for the player to open the tour, and miss its end.
                if (IsGameStart) new com.data.tour.Result().SaveInGameResultFromLocalData(null, null, maintenanceFunctionToHome: false);
                kernel.Global.scenemanager!.PlayDelayedTutorial();
                if (isGreetingDue_) Greet();
            };
            hasSettledPlay_ = !Session.config.GetUserPlayState(out var play) || play == dna.ingame.UserPlayState.Unknown;
            resultManager_.StartChecking();
        }
        com.error.Handler.Current?.NotifyTransitionToHome();
        return true;
    }

    protected override void PlayIn(Action? onCompleted) => ui_.PlayIn(() =>
    {
        onCompleted?.Invoke();
        ui_.SetLifeInfineteCountdownInfo(lifeInfiniteCountdownTimer_);
        if (homeStore_.LatestTourBasicInfo is { } tour) ui_.SetTourCountdownInfo(tourCountdownTimer_, tour.endDateTime);
        isGreetingDue_ = true;
        if (hasSettledPlay_) Greet();
    });

    protected override void PlayOut(Action? onCompleted) => ui_.PlayOut(onCompleted);
    protected override void Process() => UpdateComList();

    protected override void SceneBaseTerm()
    {
        adsRewardMovie_.Term();
        foreach (var component in comList_) component.Shutdown();
        comList_.Clear();
    }

    protected override bool HandleBackKeyForScene(out bool handled)
    {
        ToTitle(null);
        return handled = true;
    }

    bool InitializeHomeStore(float time_step, out bool completed)
    {
        // The title has begun to log in.
        if (IsGameStart && kernel.Global.statesystem?.home.TakeEarlyLogIn() is { } early) homeStore_ = early;
        else homeStore_.RequestHomeData(skipGameStart: !IsGameStart, null);
        return completed = true;
    }

    // By index: the reward cut-in joins and leaves the list on the way.
    void UpdateComList()
    {
        for (var i = 0; i < comList_.Count; i++) comList_[i].UpdateCOM();
    }

    /// <summary>Opens what waits for the player. The question about an interrupted play comes first, and no other popup covers it.</summary>
    void Greet()
    {
        isGreetingDue_ = false;
        if (IsGameStart && Session.user.MayBeInBattle()) OfferRunningBattle(otherwise: OpenEntryPopup);
        else OpenEntryPopup();
    }

    /// <summary>
    /// Leads back into a battle in which the program ended, as long as the server keeps the player's place. After that it tells who has won.
    /// </summary>
    void OfferRunningBattle(Action otherwise) => new APIMultiplayRoomRejoin().Send(new(), answer =>
    {
        if (!IsInFront) return;
        if (answer.rejoinInfo is { battleStarted: true }) PopupOpener.Ask(
            TypeBattle.e_Battle_Title, TypeBattle.e_Battle_StillRuns, TypeBattle.e_Battle_Return,
            () => RequestReplaceScene(IDs.kBattlePreLoad));
        else multiplay.BattleReport.FetchOutcome(outcome =>
        {
            // Not earlier: who closes the game because the server is silent, or before the news is read, asks again at the next start.
            if (outcome == BattleRewardType.eNone)
            {
                Session.user.SetMayBeInBattle(false);
                otherwise();
            }
            else PopupOpener.Tell(
                TypeBattle.e_Battle_Title,
                outcome == BattleRewardType.eVictory ? TypeBattle.e_Battle_WonWhileAway : TypeBattle.e_Battle_LostWhileAway,
                multiplay.BattleReport.NoteKnownEnd + otherwise);
        });
    });

    void EventGoMainMenuScene()
    {
        if (model_.MainMenuNo != MainMenuNo.eSingle)
        {
            EventRequestChangeScene((IDs)model_.MainMenuNo);
            _footer.ResetPressCenterButtonAction(EventGoMainMenuScene);
            return;
        }
        // The map shows what the server knows, so stored plays go first.
        var fades = kernel.Global.fademanager!;
        fades.RequestPlayOut(FadeTypes.LoadingCenter, () => SoloResultStore.RequestSync(false, result =>
        {
            Session.single.ClearData();
            fades.RequestPlayIn(FadeTypes.LoadingCenter, null);
            if (result == SoloResultStore.ResultType.Success) EventRequestChangeScene((IDs)MainMenuNo.eSingle);
            else ResetButtonControl();
            _footer.ResetPressCenterButtonAction(EventGoMainMenuScene);
        }));
    }

    static bool Fail(string message)
    {
        kx.Log.Error(dna.LogChannel.kScene, message);
        return false;
    }
}
