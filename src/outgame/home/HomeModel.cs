/*
 * Holds the state behind home's carousel and answers through callbacks that its owner sets, so it
 * touches no widgets itself. Stepping left or right only asks for a toggle by index; the overload
 * that takes a page stores it and announces the change. The rest decides whether the tour scene
 * may be entered, reads and records tutorial progress in the local save, and starts and finishes
 * the tutorial's play through the session's systems.
 */
using apinetwork;
using com.data;
using com.fade;
using com.gui;
using scene;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;
using GamePlay = state.ingame.GamePlay;

namespace com.outgame.home;

/// <summary>The pages of home's carousel, which of them is shown, and whether its scene may be entered.</summary>
public class Model(Home.MainMenuNo page) : Component
{
    public const int kDefaultSinglePlaySoloStageId = 1;
    const int kBaseTutorialBit = 1;

    public Home.MainMenuNo MainMenuNo { get; set; } = page;
    public List<Home.MainMenuNo> MainMenuList { get; set; } = [];
    public bool DisableAllBtn { get; set; }

    public Action<TextMessage>? OnRequestShowMessage { private get; set; }
    public Action<Home.MainMenuNo>? OnRequestChangeMainMenu { private get; set; }
    /// <summary>Asks to turn on the toggle with this index.</summary>
    public Action<int>? OnRequestChangeMainMenuFotter { private get; set; }

    /// <summary>
    /// A new accessor each time, so progress is carried only by LoadData and SaveData.
    /// </summary>
    static rna.localdata.Tutorial TutorialSave => new();

    /// <summary>Asks for the next or the previous page; the carousel wraps.</summary>
    public void ChangeMainMenu(bool right)
    {
        // Adding count - 1 steps back without going negative. With four pages, left from index 0
        // gives (0 + 3) % 4 = 3, and right from 3 gives 0. A current page missing from the list
        // counts as index 0, and an empty list asks for nothing.
        if (MainMenuList.Count is > 0 and var count)
            OnRequestChangeMainMenuFotter?.Invoke((Math.Max(0, MainMenuList.IndexOf(MainMenuNo)) + (right ? 1 : count - 1)) % count);
    }

    public void ChangeMainMenu(Home.MainMenuNo page)
    {
        // Stored before the callback, so a handler that reads MainMenuNo sees the new page.
        MainMenuNo = page;
        OnRequestChangeMainMenu?.Invoke(page);
    }

    /// <summary>False, with a message, for the tours when there is none to show.</summary>
    public bool ChangeSceneCheck(IDs sceneId)
    {
        var tour = ActiveSession.System.tour;
        // Only the tour scene is restricted: it needs history data and a latest tour id other than
        // 0.
        if (sceneId != IDs.kTourTop || tour is { NoHistoryData: false, LatestTourId: not 0 }) return true;
        var message = tour.NoHistoryData ? TypeTour.e_NoTourHistory : TypeTour.e_TourHeadsUpDialog4Text;
        OnRequestShowMessage?.Invoke(message);
        return false;
    }

    public bool NeedBaseTutorial() => TutorialSave.LoadData().OutGameTypesForUITypes < 1;
    /// <summary>
    /// True while the bit is still unset: HomeTypes 0 or 2 gives true, 1 or 3 gives false. It turns
    /// false once FinishReturnBaseTutorial has saved.
    /// </summary>
    public bool IsEndBaseTutorialState() => (TutorialSave.LoadData().HomeTypes & kBaseTutorialBit) == 0;

    /// <summary>Records that the first tutorial is over, and sends its play behind the loading overlay.</summary>
    public void FinishReturnBaseTutorial()
    {
        var progress = TutorialSave.LoadData();
        // Sets just this bit in freshly loaded data, so other progress is kept: 2 becomes 3. It is
        // saved before sending, so a failed sync does not undo it.
        progress.HomeTypes |= kBaseTutorialBit;
        TutorialSave.SaveData(progress);

        var single = ActiveSession.System.single;
        var result = ActiveSession.System.ingame_result.GetData();
        var fades = kernel.Global.fademanager!;
        if (!single.PlayEnd(result)) UiLog.Error(result == null ? "dnaResult is null" : "Failed PlayEnd");
        else fades.RequestPlayOut(FadeTypes.LoadingCenter, () => single.RequestSyncResultData(_ => Uncover(), () =>
        {
            UiLog.Error("Failed RequestSyncResultData");
            Uncover();
        }));

        // Called on success and on failure alike, so the loading overlay is lifted in both cases.
        void Uncover() => fades.RequestPlayIn(FadeTypes.LoadingCenter, null);
    }

    /// <summary>Prepares the selected stage as a tutorial play that returns home.</summary>
    public void PlayIngame(GamePlay.OperationLimit ingameUIDisableTypes, Action? onTutorialEnd)
    {
        var single = ActiveSession.System.single;
        var game = ActiveSession.System.ingame_gameplay;
        // On failure neither PlayStart nor onTutorialEnd is called.
        if (!game.InitSingle(single.SelectStageId, []))
        {
            UiLog.Error($"The stage {single.SelectStageId} cannot be prepared.");
            return;
        }
        game.InitOperationLimit(ingameUIDisableTypes);
        game.InitResultSceneId(IDs.kHome);
        game.InitPlacement("チュートリアルフィールド", "エリア0", "ステージ0");
        game.InitWind(SoloStageStore.GetWindId(single.SelectStageId));
        game.InitStageMotif(SoloStageStore.GetMotifId(single.SelectStageId));
        single.PlayStart(single.SelectStageInfo);
        // Runs right after PlayStart returns, and does not wait for a result of the play.
        onTutorialEnd?.Invoke();
    }

    protected override bool AfterLoad()
    {
        // The push manager is optional; without it the tag is skipped and loading still succeeds.
        if (kernel.COM.TryGetCOM<notification.PushNotificationManager>(rna.GlobalCOM.Type.PushNotificationManager, out var push))
            push.SetAreaClearTag();
        return true;
    }

    protected override void Term()
    {
        OnRequestShowMessage = null;
        OnRequestChangeMainMenu = null;
        OnRequestChangeMainMenuFotter = null;
    }
}
