/*
 * Opens a popup for one player, fetches that player's details once the content has loaded, and
 * hands the answer to the parts that draw it. Open stores the id, NotifyCompletedLoadContent sends
 * the request, and Show fills the view. The name, character and flag go through a UserInformation
 * component that this class must drive and shut down itself.
 */
using apinetwork;
using com.gui;
using static kx.gameplay.language.MessageDefine;

namespace com.popup.profile;

/// <summary>Shows one player: name, character, flag, the trophies of the areas and the places in tours.</summary>
public sealed class UserProfile() : ViewContent<UserProfilePopupView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/profile/content_profile_view";

    readonly UserInformation _userInformation = new();
    SingleProgress? _normalAreaProgress, _extraAreaProgress;
    int _userId;

    public Action? ClosePopupEvent { get; set; }

    public static void Open(int userId, Action? onClosed = null, bool isTutorial = false) =>
        PopupOpener.Simple<UserProfile>(TypeProfile.e_ProfileTitle, (popup, profile) =>
        {
            profile.SetUserId(userId);
            profile.ClosePopupEvent = onClosed;
            // Just above the tutorial's touch filter.
            if (isTutorial) popup.SetSortingOrder((int)tutorial.hud.Orders.Cutin);
        });

    /// <summary>
    /// Must be called before the content has finished loading, because the request reads the id at
    /// that moment.
    /// </summary>
    public void SetUserId(int userId) => _userId = userId;

    /// <summary>
    /// The request waits for the loaded content because Show writes straight into the view. A
    /// failed request only takes the cover away and leaves the popup open with nothing filled in.
    /// </summary>
    public override void NotifyCompletedLoadContent() =>
        LoadingCover.Show(() => new APIUserUserDetailInfoGet().Send(new() { userId = _userId }, Show, _ => LoadingCover.Hide()));

    public override void NotifyCompletedPlayOut() => ClosePopupEvent?.Invoke();

    protected override bool WaitLoadingContent()
    {
        // The component advances only when it is updated here, so without this call the wait would
        // not end. A failed component ends the wait too, and the popup then still opens.
        _userInformation.UpdateCOM();
        return _userInformation.condition == Conditions.Process || _userInformation.IsFailed();
    }

    protected override void InitializeView(UserProfilePopupView view)
    {
        _userInformation.InitializeView(view.user_information_view);
        _normalAreaProgress = new(view.single_progress_view);
        _extraAreaProgress = new(view.single_ex_progress_view);
    }

    protected override void ProcessContent()
    {
        _userInformation.UpdateCOM();
        _normalAreaProgress?.Process();
        _extraAreaProgress?.Process();
    }

    protected override void TermContent()
    {
        _userInformation.Shutdown();
        _normalAreaProgress = null;
        _extraAreaProgress = null;
        ClosePopupEvent = null;
    }

    void Show(APIUserUserDetailInfoGetResponse response)
    {
        LoadingCover.Hide();
        // The answer can arrive after the popup has closed, when there is no view left to fill.
        if (!HasView) return;
        if (response.userBasicInfo == null || !_userInformation.SetUser(response.userBasicInfo)) UiLog.Error("invalid response");
        _normalAreaProgress!.SetRecords(response.userSoloAreaResultList ?? []);
        _extraAreaProgress!.SetRecords(response.userSoloAreaExResultList ?? []);
        new TourResult(_view.tour_result_view).SetSegments(response.userTourRankingRangeList ?? []);
        // The id is shown only to its owner, on the player's own profile.
        if (_userId == state.User.GetUserId())
        {
            _view.user_id_container.Active = true;
            _view.user_id.Content = $"{_userId}";
        }
    }
}
