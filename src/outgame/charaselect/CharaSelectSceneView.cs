/*
 * Binds the widgets of the screen to plain calls: a controller pushes character, favourite,
 * ability and skin count data in, and receives presses through callbacks. Initialize must succeed
 * first, since it stores the widgets that the other methods use and connects the buttons and the
 * tap gesture. Presses arrive by two routes: favourite and share are real buttons, while the
 * arrows are tested by hand against the position of a tap found by the touch manager. The
 * displayed character and the favourite id are both kept, because a change of either decides anew
 * whether the favourite mark shows.
 */
using apinetwork;
using com.data;
using com.gui;
using com.outgame.gui;
using database.table;
using hid.touch;
using view.outgame.charaselect;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace com.outgame.charaselect;

/// <summary>Shows the name, marks and ability of the character in the middle of the carousel, and reports taps on arrows and buttons.</summary>
public sealed class SceneView : Component
{
    const float kPlaneDistance = 150;

    readonly UIAnimationPlayer _uiAnimationPlayer = new(), _uiAnimationPlayerFavorite = new(), _uiAnimationPlayerFavoriteButton = new(),
        _uiAnimationPlayerCharacterAbility = new(), _uiAnimationPlayerLock = new(), _uiAnimationPlayerShare = new();
    readonly hid.touch.Manager _touchManager = new();
    CharaSelectUIComponent _ui = null!;
    Camera? _camera;
    Action? _onPressedButtonArrowLeft, _onPressedButtonArrowRight, _onPressedButtonFavorite, _onPressedButtonShare;
    CharaInfo? _displayCharaInfo;
    /// <summary>
    /// Kept apart from the displayed character, so that the mark can be judged again when the
    /// carousel moves on to another one.
    /// </summary>
    int _favoritedCharaId;
    bool _enableInteraction;

    /// <summary>Call it before anything else. It leaves the interaction switched off.</summary>
    public bool Initialize(CharaSelectUIComponent ui, Camera? camera)
    {
        _ui = ui;
        _camera = camera;
        // The chain stops at the first animator that is refused, and the early return then leaves
        // gesture and buttons unconnected.
        if (!(_uiAnimationPlayer.Initialize(ui.AnimatorScene) && _uiAnimationPlayerFavorite.Initialize(ui.AnimatorCharacterFavorite)
            && _uiAnimationPlayerFavoriteButton.Initialize(ui.AnimatorFavoriteButton) && _uiAnimationPlayerLock.Initialize(ui.AnimatorLock)
            && _uiAnimationPlayerCharacterAbility.Initialize(ui.AnimatorDescriptionCharacterAbility)
            && _uiAnimationPlayerShare.Initialize(ui.AnimatorShare)))
        {
            UiLog.Fatal("Failed initialize UIAnimationPlayer. maybe invalid animator.");
            return false;
        }
        GestureTap tap = new();
        tap.RecognizedEvent += recognized => OnTap(recognized.position);
        _touchManager.Init(1);
        _touchManager.AddGesture(tap);
        // The lambdas read the callback fields at the moment of the click, so callbacks may be
        // set, replaced or cleared with null after Initialize.
        ui.ButtonFavorite.Clicked += () => _onPressedButtonFavorite?.Invoke();
        ui.ButtonShare.Clicked += () => _onPressedButtonShare?.Invoke();
        EnableInteraction(false);
        return true;
    }

    /// <summary>
    /// Two switches have to move together: the widget group stops the real buttons, and the flag
    /// stops the arrows, which OnTap tests without asking the group.
    /// </summary>
    public void EnableInteraction(bool enable) => _ui.CanvasGroupRoot.TakesTouches = _enableInteraction = enable;

    public void OnPressedButtonArrowLeft(Action? callback) => _onPressedButtonArrowLeft = callback;
    public void OnPressedButtonArrowRight(Action? callback) => _onPressedButtonArrowRight = callback;
    public void OnPressedButtonFavorite(Action? callback) => _onPressedButtonFavorite = callback;
    public void OnPressedButtonShare(Action? callback) => _onPressedButtonShare = callback;

    public void PlayIn(Action? onCompleted) => _uiAnimationPlayer.PlayIn(onCompleted);
    public void PlayOut(Action? onCompleted) => _uiAnimationPlayer.PlayOut(onCompleted);

    public void SetRenderModeScreenSpaceCamera(Camera? camera, rna.OutGame.Priority priority)
    {
        _ui.Canvas.Mode = CanvasMode.Camera;
        _ui.Canvas.Camera = camera;
        _ui.Canvas.Distance = kPlaneDistance;
        _ui.Canvas.Order = (int)priority;
    }

    public CharacterScrollPresenter GetCharacterScrollPresenter() => _ui.CharacterScrollPresenter;
    public RectNode GetRectTransformCharacterScrollViewport() => _ui.CharaScrollViewport;
    public SkinTableViewController GetSkinTableViewController() => _ui.SkinTableViewController;

    public void UpdateCharaData(CharaInfo info)
    {
        // Must be stored before UpdateFavoritedCharaId runs below, which compares the favourite id
        // with this character and would otherwise judge the previous one.
        _displayCharaInfo = info;
        _ui.TextCharacterName.SetTextId(e_Chara, info.MCharacter.nameTextId);
        UpdateFavoritedCharaId(_favoritedCharaId);
        var isLocked = info.State == CharaState.Locked;
        _uiAnimationPlayerLock.Play(isLocked);
        _uiAnimationPlayerShare.Play(!isLocked);
        _uiAnimationPlayerFavoriteButton.Play(!isLocked);
    }

    /// <summary>
    /// Stores the id and compares it in one go: favourite 12 with character 12 displayed gives
    /// true, with 15 displayed false. Before the first UpdateCharaData the right side is null,
    /// which equals no id, so the mark stays off.
    /// </summary>
    public void UpdateFavoritedCharaId(int charaId) => UpdateFavorited((_favoritedCharaId = charaId) == _displayCharaInfo?.MCharacter.charaId);
    public void UpdateFavorited(bool isFavorite) => _uiAnimationPlayerFavorite.Play(isFavorite);

    public void UpdateAbilityData(int abilityId)
    {
        // An unknown id leaves the previous title and description in place and plays nothing.
        if (MAbilityData.GetMAbilityData().GetDNAInfo(new(abilityId)) is not { } ability)
        {
            UiLog.Error("ability text data not found");
            return;
        }
        _uiAnimationPlayerCharacterAbility.PlayIn();
        _ui.TextAbilityTitle.SetTextId(e_Chara, ability.nameTextId);
        _ui.TextAbilityDescription.SetTextId(e_Chara, ability.descriptionTextId);
    }

    public void UpdateCountHavingSkin(CharaGroupInfo group)
    {
        _ui.TextCountHavingSkin.Content = $"{group.HavingCharaCount}";
        _ui.TextDelimiterForCountSkin.Content = "/";
        _ui.TextCountTotalSkin.Content = $"{group.TotalCharaCount}";
    }

    protected override void Process() => _touchManager.Process();
    protected override void Term() => _touchManager.Term();

    // The arrows take no touches, so that a drag may begin on them. A gesture never sees a touch that begins on one of the two buttons.
    void OnTap(Vec2 position)
    {
        // The flag is read anew for each arrow, so a left callback that switches the interaction
        // off also stops the test of the right arrow.
        Press(_ui.ButtonArrowLeft, _onPressedButtonArrowLeft);
        Press(_ui.ButtonArrowRight, _onPressedButtonArrowRight);

        void Press(RectNode arrow, Action? callback)
        {
            // The camera is the one given to Initialize; SetRenderModeScreenSpaceCamera does not
            // change it.
            if (!_enableInteraction || !arrow.Contains(position, _camera)) return;
            callback?.Invoke();
            arrow.Get<Animator>().Trigger("PointerUp");
        }
    }
}
