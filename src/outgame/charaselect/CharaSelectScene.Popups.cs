/*
 * Runs the dialogs of the character screen and carries their results back into it. A press on the
 * footer only sets a flag, which Process turns into one of the two popups by the state of the
 * focused skin. Confirming saves the character and leaves the scene, while unlocking updates the
 * shared skin and group data and selects the skin again. Every path that ends without leaving has
 * to give back interaction and rearm the pressed button.
 */
using apinetwork;
using com.data;
using com.gui;
using com.hud.popup;
using com.outgame.charaselect;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeCharacterSelect;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace scene;

// What the buttons open: the question for a new favourite, and behind the footer's button the confirmation or the ways to unlock.
public sealed partial class CharaSelect
{
    void OnPressedButtonFavorite()
    {
        var wanted = _focusedCharacter.MCharacter.charaId;
        var before = _skinTableViewController.FavoritedCharaId;
        // Only an owned skin that is not yet the favourite leads to the question. Otherwise the
        // button is just made ready again.
        if (!_focusedCharacter.UserCharaDisplayInfo.possessionFlag || wanted == before)
        {
            ResetButtonControl();
            return;
        }
        EnableInteraction(false);
        var dialog = _comSet.Get<PopupDialog>(COM.PopupDialog)!;
        dialog.InitializeAllText(
            TypeCommon.e_YesBtn, TypeCommon.e_NoBtn,
            e_Chara_Favorite, e_Chara_FavoriteMessage);
        dialog.OnPressedNo = () =>
        {
            // The back key leaves the closing to this action.
            dialog.Close();
            EnableInteraction(true);
        };
        dialog.OnPressedYes = () =>
        {
            // The new favourite is shown before the server has answered, and the failure action
            // puts the old one back. Interaction stays off until either answer, so no second
            // change can overlap this one.
            ShowFavorite(wanted);
            Store.RequestUpdateFavoriteCharacter(wanted, () => EnableInteraction(true), () =>
            {
                ShowFavorite(before);
                EnableInteraction(true);
            });
        };
        dialog.InitializeOptions(PopupDialog.Options.ControlNoButton);
        dialog.Open();
    }

    void ShowFavorite(int charaId)
    {
        // The table's value is the one that is read back later, as the old favourite and whenever
        // a skin gets the focus, so it must change together with the view.
        _skinTableViewController.FavoritedCharaId = charaId;
        _skinTableViewController.UpdateContents(false);
        _sceneView!.UpdateFavoritedCharaId(charaId);
    }

    // Waits until the carousel stands still.
    void OnPressedButtonFooterCenter() => _requestOpenFooterContent = true;

    void RearmFooter()
    {
        _footer.ResetPressCenterButtonAction(OnPressedButtonFooterCenter);
        ResetButtonControl();
    }

    void ShowConfirmPopup()
    {
        if (!kernel.Popup.RequestPlayIn<PopupContentConfirm>(FrameType.Cute, HeaderType.Cute, null, null, RearmFooter, out var popup))
        {
            UiLog.Error("failed to open");
            // No popup is there to call this when it closes, so the footer is rearmed by hand.
            RearmFooter();
            return;
        }
        var content = (PopupContentConfirm)popup.Content!;
        // The popup and its answer keep to this skin, even if the focus changes in the meantime.
        var chosen = _focusedCharacter;
        content.InitializeContent(camera, chosen);
        content.SetNegativeButtonHandler(() => kernel.Popup.RequestPlayOut());
        content.SetPositiveButtonHandler(() =>
        {
            // The player has backed out while the character cheered.
            if (!kernel.Popup.IsClosable(out var isOpen) || !isOpen) return;
            kernel.Popup.RequestPlayOut(content);
            Choose(chosen);
        });
    }

    void Choose(CharaInfo skin)
    {
        // The state is read again at the moment of the choice, and a locked skin is neither saved
        // nor leaves the scene.
        if (skin.State == CharaState.Locked)
        {
            PopupMessage.Open(e_CharaReleaseErrorTitle, e_CharaReleaseErrorText);
            return;
        }
        ActiveSession.User.SavePlayCharacterId(skin.MCharacter.charaId);
        _tutorialPlayer?.Resume();
        kernel.SceneManager.RequestRewindScene();
    }

    void ShowUnlockPopup()
    {
        EnableInteraction(false);
        if (!kernel.Popup.RequestPlayIn<PopupUnlock>(
            FrameType.Simple, HeaderType.Simple, null, () => EnableInteraction(true), RearmFooter, out var popup))
        {
            UiLog.Error("Failed to request opening popup");
            // Interaction was switched off above, and both steps were handed to the popup that did
            // not open. Without them here the screen would stay unusable.
            EnableInteraction(true);
            RearmFooter();
            return;
        }
        var content = (PopupUnlock)popup.Content!;
        content.InitializeRenderCamera(camera);
        content.InitializeCharacter(_focusedCharacter);
        content.OnRequestUpdateHeaderInfo(() => _header.UpdateHeaderInfo());
        content.OnRequestTransitionScene(RequestReplaceScene);
        content.OnCompletedUnlockCharacter(OnUnlocked);
    }

    void OnUnlocked(CharaInfo skin)
    {
        // The skin is updated before SelectCell, because Focus picks the footer's text by State.
        skin.State = CharaState.None;
        skin.UserCharaDisplayInfo.possessionFlag = true;
        skin.VisibleBadgeGet = true;
        skin.VisibleBadgeNew = false;
        skin.VisibleBadgeExclamationMark = false;
        var group = _displayInfo!.SortedCharaGroupInfos[skin.CharaGroupDisplayIndex];
        // Counts one more owned skin, so this must run once for each unlocking.
        group.HavingCharaCount++;
        _sceneView!.UpdateCountHavingSkin(group);
        SelectCell(skin);
    }
}
