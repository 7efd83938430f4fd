/*
 * Edits the player's name and country in one popup and stores them through a server request. Open
 * prepares the popup, InitializeView fills it from the session's user, and both the button and the
 * text field's submit lead to OnSetProfile and on to Send. While a request runs, connecting_ holds
 * back further input; updated_ carries its success to NotifyCompletedPlayOut, which reports it
 * through ClosePopupEvent.
 */
using apinetwork;
using com.gui;
using view.common;
using view.popup.option;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;

namespace com.popup.option;

/// <summary>Lets the player set name and country, and sends both to the server.</summary>
public sealed class ProfileSettings() : ViewContent<PopupProfileView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/option/content_profile";

    /// <summary>Just above the tutorial's touch filter, and so above the loading cover too.</summary>
    const int kTutorialOrder = 9002;

    TextField nameInputField_ = null!;
    int countryId_;
    bool isTutorialPlay_, connecting_, updated_, remindsOfName_;

    /// <summary>Called after the popup has closed, with whether the server took the profile.</summary>
    public Action<bool>? ClosePopupEvent { get; set; }

    /// <param name="isTutorial">In a tutorial the popup closes only when the profile is stored.</param>
    /// <param name="onUpdated">Runs when the message about the new profile has closed.</param>
    public static void Open(bool isTutorial, Action? onUpdated = null) =>
        PopupOpener.Simple<ProfileSettings>(TypeOption.e_Option_ProfileSettings_Title, (popup, content) =>
        {
            popup.Frame!.SetEnableCancelButton(!isTutorial);
            if (isTutorial) popup.SetSortingOrder(kTutorialOrder);
            content.SetTutorialPlay(isTutorial);
            content.ClosePopupEvent = updated =>
            {
                if (updated) PopupMessage.Open(TypeProfile.e_ProfileTitle, TypeProfile.e_NicknameDialogFinishing, onUpdated);
            };
        });

    public void SetTutorialPlay(bool isTutorialPlay) => isTutorialPlay_ = isTutorialPlay;

    /// <summary>
    /// Judges the stored name, not the text in the field: for a new player, a name typed but never
    /// sent still brings the reminder.
    /// </summary>
    public override void NotifyClickCancelButton() => remindsOfName_ = ActiveSession.User.GetUserName() == "";

    // A new player has a name to type. Everybody else may have come for the flag.
    public override void NotifyCompletedPlayIn()
    {
        if (nameInputField_.Content == "") nameInputField_.Focus();
    }

    public override void NotifyCompletedPlayOut()
    {
        if (remindsOfName_) PopupMessage.Open(TypeProfile.e_NicknameDialogTitle, TypeProfile.e_NicknameDialogText);
        ClosePopupEvent?.Invoke(updated_);
        // Reset last, since the lines above still read these flags.
        isTutorialPlay_ = updated_ = remindsOfName_ = false;
    }

    protected override void InitializeView(PopupProfileView view)
    {
        view.PopupCommonBtn.Clicked += OnSetProfile;
        view.LeftRoot.All<Button>()[0].Clicked += OnClickNatioanFlagButton;
        nameInputField_ = view.NameRoot.All<TextField>()[0];
        nameInputField_.Content = ActiveSession.User.GetUserName();
        nameInputField_.Submitted += _ => OnSetProfile();
        // Goes through the same method as a later pick, so countryId_ and the icon start out in
        // step.
        OnSelectNationalFlag(ActiveSession.User.GetSelectedCountryId());
    }

    protected override int GetBackKeyPriorityForPopup() => isTutorialPlay_ ? 100 : 400;

    protected override bool HandleBackKeyForPopup(out bool handled)
    {
        // In a tutorial the key is reported as unhandled; during a request it is swallowed without
        // closing; otherwise the result of RequestPlayOut decides.
        handled = !isTutorialPlay_ && (connecting_ || kernel.Popup.RequestPlayOut());
        return true;
    }

    protected override void TermContent() => ClosePopupEvent = null;

    void OnClickNatioanFlagButton()
    {
        if (connecting_) kernel.SceneManager.ResetButtonControl();
        else PopupOpener.Cute<NationalFlag>(TypeProfile.e_ProfileSelectCountryTitle, PopupOpener.Ok, null, (popup, flags) =>
        {
            flags.ClickDecideButton += OnSelectNationalFlag;
            // Hands over the present country, so confirming without a tap returns that one instead
            // of kNoneSelectedId.
            flags.SetChosen(countryId_);
            // 9002 + 1 puts the list above this popup, which Open raised to 9002 for the tutorial.
            if (isTutorialPlay_) popup.SetSortingOrder(kTutorialOrder + 1);
        });
    }

    void OnSelectNationalFlag(int countryId)
    {
        countryId_ = countryId;
        _view.CountryIcon.Get<NationalFlagView>().SetId(countryId);
    }

    void OnSetProfile()
    {
        // An empty name is not sent; the message's callback puts the focus back in the field.
        if (connecting_) kernel.SceneManager.ResetButtonControl();
        else if (nameInputField_.Content == "") PopupMessage.Open(
            TypeProfile.e_NicknameDialogTitle, TypeProfile.e_NicknameDialogEntryformError, nameInputField_.Focus);
        else Send(new() { name = nameInputField_.Content, countryId = countryId_ });
    }

    void Send(APIUserProfileUpdateRequest request)
    {
        // Set before the cover appears and cleared only in the callback of its hiding, so
        // OnSetProfile starts no second request in between.
        connecting_ = true;
        LoadingCover.Show(() => new APIUserProfileUpdate().Send(request, response =>
        {
            UserRows.Write(response.iUser);
            LoadingCover.Hide(() =>
            {
                connecting_ = false;
                // Must precede the play-out, whose completion reports updated_. The failure path
                // clears connecting_ alone, so the popup stays open with its input for another
                // try.
                updated_ = true;
                kernel.Popup.RequestPlayOut(this);
            });
        }, _ => LoadingCover.Hide(() => connecting_ = false)));
    }
}
