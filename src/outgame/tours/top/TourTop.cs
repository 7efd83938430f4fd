/*
 * Sets up the tour top's canvas and answers its events with the store, the thumbnail renderer, the
 * user store and the cut-ins. Loading first creates these components, then sends a result left on
 * the device, if there is one, and only then connects the canvas in SetupUI. That connection lets
 * the canvas fetch its first page, and the scene goes on loading until the canvas reports that it
 * is complete.
 */
using apinetwork;
using com.data.tour;
using com.outgame.basic;
using com.outgame.gui;
using com.outgame.ranking;
using com.outgame.tour.top;
using com.outgame.tour.top.cutin;
using Zarvo.Engine;
using Store = com.outgame.tour.top.Store;

namespace scene;

/// <summary>The entrance of tours. It always opens on the latest one, and owns the services that its canvas asks for.</summary>
public class TourTop : outgame.Base
{
    public enum COM { UI, Store, Thumbnail, UserBasicInfoStore, TourEntry, TourDayFinish, CountdownTimer, TourResult, Max }

    readonly kx.gameplay.com.Set<COM> _com_set = new();
    UI _ui = null!;
    Store _store = null!;
    com.character.ThumbnailRender _chara_thumb = null!;
    UserBasicInfoStore _user_info_store = null!;
    CountdownTimer _countdown_timer = null!;

    protected override bool SceneBaseBeforeLoad()
    {
        // The method returns false until the thumbnail factory is set and may therefore run more
        // than once. The check keeps these two components from being added again.
        if (_com_set.Init((int)COM.Max))
        {
            _store = Add<Store>(COM.Store, process: false);
            _chara_thumb = Add<com.character.ThumbnailRender>(COM.Thumbnail);
        }
        if (!_chara_thumb.SetKernelThumbnailFactory()) return false;
        camera?.Background = Colour.Black;
        _user_info_store = Add<UserBasicInfoStore>(COM.UserBasicInfoStore, process: false);
        _countdown_timer = Add<CountdownTimer>(COM.CountdownTimer);
        _ui = Add<UI>(COM.UI);
        _ui.Initialize(ActiveSession.System.tour.LatestTourId, _chara_thumb, _footer);

        // A result that is still on the device goes first, so that the page counts it. The screen opens whatever comes of that.
        var result = Add<Result>(COM.TourResult, process: false);
        // The canvas holds back its first fetch until SetupUI gives it a handler. Success and
        // failure must both get there, or IsCompletedLoad would stay false and the scene would not
        // finish loading.
        if (result.HasLocalData()) result.SaveInGameResultFromLocalData(SetupUI, _ => SetupUI(), maintenanceFunctionToHome: true);
        else SetupUI();
        return true;
    }

    protected override bool SceneBaseWaitLoading()
    {
        _com_set.Process();
        return _ui.IsCompletedLoad;
    }

    protected override void PlayIn(Action? onCompleted) => _ui.PlayIn(() =>
    {
        // The store writes LastTourInfo with each answer, so after a normal load this is the tour
        // of the first page. The timer is skipped when the footer's centre holds other content.
        if (ActiveSession.System.tour.LastTourInfo is { } tour)
            (_footer.GetCurrentFooterCenterButtonContent() as TourFooterCenterButtonContent)?.SetTimer(_countdown_timer, tour.tourEndDateTime);
        onCompleted?.Invoke();
    });

    protected override void PlayOut(Action? onCompleted) => _ui.PlayOut(onCompleted);
    protected override void Process() => _com_set.Process();
    protected override void SceneBaseTerm() => _com_set.Term();

    T Add<T>(COM key, bool process = true) where T : kx.gameplay.com.Component, new() => _com_set.Add<T>(key, process)!;

    void SetupUI()
    {
        _ui.SetRenderModeScreenSpaceCamera(camera, rna.OutGame.Priority.StartContents, rna.OutGame.Particle3DPlaneDistance, "Default");
        // This handler sets the first fetch going, at the canvas's next CanvasProcess after it has
        // loaded. The handlers are not taken off here, since the canvas clears its events when it
        // ends.
        _ui.OnFetchTourInfo += _store.FetchTourInfo;
        _ui.OnFetchLatestTourInfo += _store.FetchLatestTourInfo;
        _ui.OnFetchNextTourInfo += _store.FetchNextTourInfo;
        _ui.OnFetchPrevTourInfo += _store.FetchPrevTourInfo;
        _ui.OnRequestUserThumbnail += OnRequestUserThumbnail;
        _ui.OnRequestUser += OnRequestUser;
        _ui.OnRequestReplaceSceneEvent += RequestReplaceScene;
        _ui.OnPlayCutInEntry += PlayCutInEntry;
        _ui.OnPlayCutInDayFinish += PlayCutInDayFinish;
    }

    void PlayCutInEntry(int tour_id)
    {
        // The entry is made before the cut-in loads, so it does not depend on the cut-in being
        // played to its end.
        Entry.EntryTour(tour_id);
        var cutIn = Add<TourEntry>(COM.TourEntry);
        cutIn.SetCamera(camera);
        cutIn.PlayAfterCompletedLoad(null);
    }

    void PlayCutInDayFinish(TourInfo tour_info, Action on_completed)
    {
        var cutIn = Add<TourDayFinish>(COM.TourDayFinish);
        cutIn.SetCamera(camera);
        // The days come from the record of the last play, not from the tour's current day in
        // tour_info.
        cutIn.SetDays(Entry.ReadLastPlayDays(tour_info.tourId));
        cutIn.PlayAfterCompletedLoad(on_completed);
    }

    /// <summary>
    /// The returned bool is the renderer's own; the canvas ignores it and relies on on_finish.
    /// </summary>
    bool OnRequestUserThumbnail(Action<bool, Texture?> on_finish) =>
        _chara_thumb.RequestCreatingThumbnail(ActiveSession.User.GetFavoriteCharaId(), on_finish);

    void OnRequestUser(Action<UserBasicInfo> on_complete)
    {
        // Fetch takes the callback first, and SendRequest follows.
        _user_info_store.Fetch(global::state.User.GetUserId(), on_complete);
        _user_info_store.SendRequest();
    }
}
