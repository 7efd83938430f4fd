/*
 * Builds the screen from a set of components and a character list fetched while the scene loads.
 * The carousel has one slot for each group, and when it stops UpdateDisplayByIndex fills the skin
 * table and focuses one skin of that group. A pressed cell takes a shorter way through SelectCell,
 * which leaves the table's data and the ability alone. Both end in Focus, which sets the skin that
 * the favourite, share and footer buttons act on. _sceneView stays null when the list or the view
 * could not be set up, and that is how the other methods recognise a screen without content.
 */
using apinetwork;
using com.data;
using com.gui;
using com.outgame.basic;
using com.outgame.charaselect;
using com.outgame.share;
using view.outgame.charaselect;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using Render = com.character.ThumbnailRender;

namespace scene;

/// <summary>The screen on which the player picks a character: a carousel of the friends, and the skins of the one in the middle.</summary>
public sealed partial class CharaSelect : outgame.Base
{
    public const string kPrefabName = "ui/chara_select/chara_select", kWaitSelecting = "WaitCharacterSelecting";
    const int _maxVisibleCount = 4, _characterLoadDistance = 5;

    readonly kx.gameplay.com.Set<COM> _comSet = new();
    /// <summary>
    /// Pictures are rendered one after another; _isThumbnailRequesting is true while one is under
    /// way.
    /// </summary>
    readonly Queue<CharacterThumbnailRequest> _thumbnailRequestQueue = [];
    CharaSelectDisplayInfo? _displayInfo;
    SceneView? _sceneView;
    /// <summary>The script that waits for the choice.</summary>
    com.tutorial.Player? _tutorialPlayer;
    /// <summary>
    /// This and the table's controller are set in InitializeUI, so they are usable only when
    /// _sceneView is not null.
    /// </summary>
    CharacterScrollPresenter _charaScrollPresenter = null!;
    SkinTableViewController _skinTableViewController = null!;
    /// <summary>The skin that is shown in the middle, on which the buttons act.</summary>
    CharaInfo _focusedCharacter = null!;
    bool _onCompletedRequestGetCharaInfo, _isThumbnailRequesting, _requestOpenFooterContent, _interactable;

    /// <summary>
    /// The values are the places in _comSet and Max is their number, so a new component goes before
    /// Max.
    /// </summary>
    public enum COM
    {
        PrefabLoader, SceneView, CharaScrollInputManager, Store, PopupDialog, ShareManager, CharaThumbnailRender, AbilityThumbnailRender,
        SelectingCharacterRender, Max,
    }

    readonly record struct CharacterThumbnailRequest(int CharacterId, Action<Texture?> AfterRenderingEvent);

    CharaSelectStore Store => _comSet.Get<CharaSelectStore>(COM.Store)!;
    AbilityThumbnailRender AbilityPicture => _comSet.Get<AbilityThumbnailRender>(COM.AbilityThumbnailRender)!;

    protected override bool SceneBaseBeforeLoad()
    {
        _comSet.Init((int)COM.Max);
        _comSet.Add<PrefabLoader>(COM.PrefabLoader, true)!.LoadInstance(kPrefabName, null);
        _comSet.Add<Render>(COM.CharaThumbnailRender, true)!.SetKernelThumbnailFactory();
        _comSet.Add<AbilityThumbnailRender>(COM.AbilityThumbnailRender, true);
        // Failure also sets the flag but leaves _displayInfo null. Loading can then finish, and
        // PlayIn reports the error.
        _comSet.Add<CharaSelectStore>(COM.Store, true)!.FetchCharacterDisplayList(
            list =>
            {
                _displayInfo = list;
                _onCompletedRequestGetCharaInfo = true;
            }, () => _onCompletedRequestGetCharaInfo = true);
        _comSet.Add<ShareManager>(COM.ShareManager, true);
        _comSet.Add<PopupDialog>(COM.PopupDialog, true);
        _comSet.Add<SelectingCharacterRender>(COM.SelectingCharacterRender, true);
        return true;
    }

    protected override bool SceneBaseWaitLoading()
    {
        _comSet.Process();
        return _onCompletedRequestGetCharaInfo && _comSet.IsAllComponentsInitialized();
    }

    protected override bool SceneBaseAfterLoad()
    {
        // An empty list is treated like a failed one, since the carousel needs a first character
        // to focus.
        if (_displayInfo is { SortedCharaGroupInfos.Count: > 0 }) InitializeUI(_displayInfo);
        // The script hands over its player here, and Choose resumes it once a character has been
        // picked.
        AddTutorialFunction(kWaitSelecting, (player, _) => _tutorialPlayer = player);
        return true;
    }

    protected override void PlayIn(Action? onCompleted)
    {
        if (_sceneView != null)
        {
            _sceneView.PlayIn(onCompleted);
            return;
        }
        // The message leads back to the home scene when it is closed. The transition is still
        // completed below, so that whoever waits for it is not held up.
        PopupMessage.Open(TypeCharacterSelect.e_CharaListErrorTitle, TypeCharacterSelect.e_CharaListErrorText, () => RequestReplaceScene(IDs.kHome));
        onCompleted?.Invoke();
    }

    protected override void PlayOut(Action? onCompleted)
    {
        if (_sceneView == null) onCompleted?.Invoke();
        else _sceneView.PlayOut(onCompleted);
    }

    protected override void Process()
    {
        _comSet.Process();
        // The press is kept until interaction is on again, so one made just before a scroll opens
        // its popup when the carousel rests, for the skin then in focus. Clearing the flag first
        // gives one popup for one press.
        if (_requestOpenFooterContent && _interactable)
        {
            _requestOpenFooterContent = false;
            if (_focusedCharacter.State == CharaState.Locked) ShowUnlockPopup();
            else ShowConfirmPopup();
        }
        if (!_isThumbnailRequesting && _thumbnailRequestQueue.TryDequeue(out var request)) RenderThumbnail(request);
    }

    protected override void SceneBaseTerm() => _comSet.Term();

    void InitializeUI(CharaSelectDisplayInfo displayInfo)
    {
        var view = _comSet.Add<SceneView>(COM.SceneView, true)!;
        if (_comSet.Get<PrefabLoader>(COM.PrefabLoader)!.instance?.Get<CharaSelectUIComponent>() is not { } ui || !view.Initialize(ui, camera))
        {
            UiLog.Fatal("Failed initialize scene view.");
            return;
        }
        // Assigned only after the view has been initialized, because a non-null value tells the
        // rest of the scene that it can be used.
        _sceneView = view;
        _charaScrollPresenter = view.GetCharacterScrollPresenter();
        _skinTableViewController = view.GetSkinTableViewController();
        view.SetRenderModeScreenSpaceCamera(camera, rna.OutGame.Priority.StartContents);
        view.OnPressedButtonFavorite(OnPressedButtonFavorite);
        view.OnPressedButtonShare(ShareCharacter);
        AbilityPicture.SetImageAbilityRoot(ui.ImageAbilityRoot);
        _skinTableViewController.SetContext(new()
        {
            OnPressedCell = OnPressedCell, FavoritedCharaId = ActiveSession.User.GetFavoriteCharaId(),
            OnRequestGetCharaThumbnail = (charaId, onCompleted) => _thumbnailRequestQueue.Enqueue(new(charaId, onCompleted)),
        });
        // This already displays the first character, which uses _sceneView and both controllers,
        // so it has to follow their setup.
        InitializeCarousel(view, displayInfo);
        EnableInteraction(true);
        _footer.OnPressedButtonCenter(OnPressedButtonFooterCenter);

        var playing = _comSet.Get<SelectingCharacterRender>(COM.SelectingCharacterRender)!;
        playing.SetView(ui.ImageSelectingCharacter);
        playing.SetCharacterId(ActiveSession.User.PlayCharacterId);
    }

    void InitializeCarousel(SceneView view, CharaSelectDisplayInfo displayInfo)
    {
        // One id for each group in the order of the groups, so a slot of the carousel is also an
        // index into SortedCharaGroupInfos.
        int[] ids = [.. displayInfo.SortedCharaGroupInfos.Select(group => SelectedSkinOf(group).MCharacter.charaId)];
        _charaScrollPresenter.Initialize(_characterLoadDistance, ids);
        var input = _comSet.Add<CharaScrollInputManager>(COM.CharaScrollInputManager, true)!;
        input.Initialize(view.GetRectTransformCharacterScrollViewport(), camera, ids.Length, _maxVisibleCount, displayInfo.InitialDisplayIndex);
        input.OnChangedDisplayIndex(UpdateDisplayByIndex);
        input.OnChangedScrollPosition(_charaScrollPresenter.UpdateScrollPosition);
        // Buttons are off for the whole movement. At its end the new index is displayed first, and
        // only then does interaction return.
        input.OnBeganScroll(() => EnableInteraction(false));
        input.OnEndedScroll(() => EnableInteraction(true));
        // An arrow brings the character to which it points.
        view.OnPressedButtonArrowLeft(() => Step(input.ScrollToPrevIndex));
        view.OnPressedButtonArrowRight(() => Step(input.ScrollToNextIndex));
        // The input manager reports only changes, so the first character is displayed by hand.
        UpdateDisplayByIndex(displayInfo.InitialDisplayIndex);

        static void Step(Action scroll)
        {
            scroll();
            kernel.Sound.NotifyFocus();
        }
    }

    /// <summary>
    /// Without a selected skin the first one stands for the group, so a group must hold at least
    /// one.
    /// </summary>
    static CharaInfo SelectedSkinOf(CharaGroupInfo group) => group.SortedCharaInfos.Find(skin => skin.IsSelected) ?? group.SortedCharaInfos[0];

    void EnableInteraction(bool interactable)
    {
        // Kept here too, because Process checks it before it opens a popup for the footer.
        _interactable = interactable;
        _sceneView?.EnableInteraction(interactable);
        _footer.EnableInteraction(interactable);
    }

    void UpdateDisplayByIndex(int index)
    {
        _charaScrollPresenter.UpdateDisplayIndex(index);
        // After a glide across the seam the last reported position lies outside the list, for
        // example 5 with five groups, while the index is 0. This moves the content to the matching
        // slot.
        _charaScrollPresenter.UpdateScrollPosition(index);
        // Drops the waiting pictures of the previous character. It comes before UpdateData, so
        // that requests made for the new cells are kept. A picture already being rendered still
        // reaches its receiver.
        _thumbnailRequestQueue.Clear();
        var group = _displayInfo!.SortedCharaGroupInfos[index];
        _skinTableViewController.UpdateData(group.SortedCharaInfos);
        Focus(SelectedSkinOf(group));
        // The ability is read from the focused skin, so Focus has to run first.
        AbilityPicture.UpdateAbilityThumbnail(_focusedCharacter.MCharacter.abilityId);
        _sceneView!.UpdateAbilityData(_focusedCharacter.MCharacter.abilityId);
        _sceneView.UpdateCountHavingSkin(group);
    }

    void OnPressedCell(CharaInfo? skin)
    {
        if (skin != null)
        {
            // Looking at a skin removes its badges at once, and the store is told its id as well.
            skin.VisibleBadgeNew = skin.VisibleBadgeGet = skin.VisibleBadgeExclamationMark = false;
            Store.AddInvisibleNewBadgeCharaId(skin.MCharacter.charaId);
            SelectCell(skin);
        }
        ResetButtonControl();
    }

    /// <summary>
    /// Keeps the table, the carousel's slot and the focused skin in agreement; changing only one of
    /// them would show a different skin from the one the buttons use.
    /// </summary>
    void SelectCell(CharaInfo skin)
    {
        _skinTableViewController.SetSelected(skin.MCharacter.charaId);
        _charaScrollPresenter.UpdateSkin(skin.CharaGroupDisplayIndex, skin.MCharacter.charaId);
        Focus(skin);
    }

    void Focus(CharaInfo skin)
    {
        _focusedCharacter = skin;
        _sceneView!.UpdateCharaData(skin);
        _sceneView.UpdateFavoritedCharaId(_skinTableViewController.FavoritedCharaId);
        (_footer.GetCurrentFooterCenterButtonContent() as CharaSelectFooterCenterButtonContent)?.SwitchCenterTextByCharaState(skin.State);
    }

    void RenderThumbnail(CharacterThumbnailRequest request)
    {
        // Set before the request, because Finish clears it. If the callback ran within the call,
        // setting it afterwards would block the queue for good.
        _isThumbnailRequesting = true;
        // A refused request is finished by hand with no texture, so that the queue moves on and
        // the receiver still gets its answer.
        if (!_comSet.Get<Render>(COM.CharaThumbnailRender)!.RequestCreatingThumbnail(request.CharacterId, Finish)) Finish(false, null);

        void Finish(bool success, Texture? texture)
        {
            _isThumbnailRequesting = false;
            request.AfterRenderingEvent(texture);
        }
    }

    void ShareCharacter()
    {
        // A locked or still loading skin is not shared; the button is only made ready for the next
        // press.
        if (_focusedCharacter.State is CharaState.Locked or CharaState.NowLoading)
        {
            ResetButtonControl();
            return;
        }
        var share = _comSet.Get<ShareManager>(COM.ShareManager)!;
        share.Initialize(new ShareManager.CharaSelectSkinGetShareParam(_focusedCharacter.MCharacter.charaId));
        share.OnPressedShare();
    }
}
