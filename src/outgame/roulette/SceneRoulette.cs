/*
 * Takes the roulette screen through its phases: fetch the list, wait for the answer, build and
 * bind the UI, then process the components until they are ready. The store is added first because
 * the UI phase reads its data and hands its methods to the UI. A failed fetch does not stop the
 * phases; they finish without a UI, and PlayIn then reports the failure and leads home.
 */
using com.gui;
using com.outgame.roulette;
using kx.gameplay.com;

namespace scene;

/// <summary>Fetches the roulettes and connects their screen to their store. Its state is the id of the roulette to show first.</summary>
public class SceneRoulette : outgame.Base
{
    readonly Set<COM> _comSet = new();
    UI? _ui;
    Store _store = null!;
    bool _isFetchFailed, _initializeFetchPhase;

    public enum COM { UI, Store, Max }

    /// <summary>
    /// Null while anything is loading and after a failed fetch; PlayIn and PlayOut then complete at
    /// once.
    /// </summary>
    UI? ReadyUI => _comSet.IsAllComponentsInitialized() ? _ui : null;

    /// <summary>
    /// ProcessPhase is added twice: during initialization it waits for the components, and in the
    /// realtime update it keeps them running.
    /// </summary>
    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, InitializeFetchPhase) && AddPhase(PhaseCategories.Initialize, WaitInitializeFetchPhase)
        && AddPhase(PhaseCategories.Initialize, InitializeUIPhase) && AddPhase(PhaseCategories.Initialize, ProcessPhase)
        && AddPhase(PhaseCategories.RealtimeUpdate, ProcessPhase);

    protected override void PlayIn(Action? onCompleted)
    {
        if (_isFetchFailed) com.popup.PopupOpener.TellFailure(() => RequestReplaceScene(IDs.kHome));
        if (ReadyUI is { } ui) ui.PlayIn(onCompleted);
        else onCompleted?.Invoke();
    }

    protected override void PlayOut(Action? onCompleted)
    {
        if (ReadyUI is { } ui) ui.PlayOut(onCompleted);
        else onCompleted?.Invoke();
    }

    // A paid spin is shown to its end.
    protected override bool HandleBackKeyForScene(out bool handled)
    {
        // During a spin the key counts as handled and the base class is not asked.
        handled = _ui?.IsSpinning == true;
        return handled || base.HandleBackKeyForScene(out handled);
    }

    protected override void SceneBaseTerm()
    {
        _comSet.Term();
        _ui = null;
    }

    bool InitializeFetchPhase(float time_step, out bool completed)
    {
        _comSet.Init((int)COM.Max);
        _store = _comSet.Add<Store>(COM.Store, false)!;
        _store.FetchRouletteShopList(() => _initializeFetchPhase = true, () =>
        {
            UiLog.Error("failed FetchRouletteShopList.");
            _isFetchFailed = true;
        });
        return completed = true;
    }

    bool WaitInitializeFetchPhase(float time_step, out bool completed)
    {
        // Either answer ends the wait, so a failed fetch cannot hold the scene here.
        completed = _initializeFetchPhase || _isFetchFailed;
        return true;
    }

    bool InitializeUIPhase(float time_step, out bool completed)
    {
        if (_isFetchFailed) return completed = true;
        _ui = _comSet.Add<UI>(COM.UI, true)!;
        // The delegates are bound before InitializeRouletteUI, which calls this one for each
        // roulette.
        _ui.OnGetRouletteContentInfoList = _store.GetRouletteContentInfoList;
        _ui.OnCanPlayRoulette = _store.CanPlayRoulette;
        _ui.OnRouletteShopSupportCoinRewardReceive = _store.FetchRouletteShopSupportCoinRewardReceive;
        _ui.OnRouletteShopPurchase = _store.FetchRouletteShopPurchase;
        _ui.OnGetUserRouletteInfo = _store.GetUserRouletteInfo;
        _ui.OnCanReciveRewardSupport = _store.CanReciveRewardSupport;
        _ui.OnGetUserRouletteSupportCoinRewardStatus = _store.GetUserRouletteSupportCoinRewardStatus;
        _ui.OnGetUserSupportCoinReceivedCount = _store.GetUserSupportCoinReceivedCount;
        // Completion and result share one value, so a missing list or a failed step makes the
        // phase return false.
        return completed = _store.GetUserRouletteInfoList() is { } roulettes
            && _ui.InitializeRouletteUI(roulettes, camera, _header, _footer, state) && _ui.InitializeAdsRewardMovie();
    }

    bool ProcessPhase(float time_step, out bool completed)
    {
        _comSet.Process();
        completed = _comSet.IsAllComponentsInitialized();
        return true;
    }
}
