/*
 * Runs the bottom bar: it plays the side buttons in and out, swaps the content of the centre
 * button, and shows the player's character. AfterLoad binds the view, and until then the play
 * methods only log an error. PlayInAnimation remembers the scene and looks up its kind of centre
 * content in a table; CreateFooterCenterButtonContent builds that content, gives it the centre
 * action and attaches it with the scene's caption. The character picture comes from a thumbnail
 * renderer through a callback, which is checked against the id requested last.
 */
using com.gui;
using kx.frontend.gui;
using scene;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;

namespace com.outgame.basic;

public enum FooterCeenterButtonType { Default, Home, Single, CharaSelect, Tour }

/// <summary>The bar at the bottom of the screens: back, a centre button that belongs to the screen, and the player's character.</summary>
public class Footer : CanvasBase
{
    public const string PrefabName = "ui/out_game_footer/out_game_footer";

    /// <summary>
    /// A scene without a row gets no centre content from PlayInAnimation. If content is created for
    /// it by a direct call, the caption falls back to the common play text.
    /// </summary>
    static readonly Dictionary<IDs, (FooterCeenterButtonType Type, Enum Text)> _footerCenterButtonTable = new()
    {
        [IDs.kHome] = (FooterCeenterButtonType.Home, TypeHome.e_Home_Main_Btn),
        [IDs.kCharaSelect] = (FooterCeenterButtonType.CharaSelect, TypeCharacterSelect.e_CharaChooseBtn),
        [IDs.kSingleCourseSelect] = (FooterCeenterButtonType.Single, TypeSingle.e_CourseChooseBtn),
        [IDs.kSingleStageSelect] = (FooterCeenterButtonType.Single, TypeSingle.e_StagePlayBtn),
        [IDs.kTourTop] = (FooterCeenterButtonType.Tour, TypeTour.e_TourTopJoinBtn),
        [IDs.kTourList] = (FooterCeenterButtonType.Tour, TypeTour.e_TourStageSelectPlayBtn),
        [IDs.kRoulette] = (FooterCeenterButtonType.Default, TypeRoulette.e_RouletteSpinBtn),
    };

    readonly character.ThumbnailRender _charaThumbnailRender = new();
    COMOutGameBasicFooterView? _footerView;
    FooterCharacterIcon? _charaIcon;
    /// <summary>
    /// The character requested last, whose picture may still be in the making.
    /// </summary>
    int _currentCharaId;
    IFooterCenterButtonContent? _currentCenterButton;
    IDs _currentSceneId;
    /// <summary>
    /// Fields behind the properties, because Utility.UseUp takes them by reference.
    /// </summary>
    Action? _onPressedButtonBack, _onPressedButtonCharacter;

    // What the next tap on each of the two buttons does. The tap clears it.
    public Action? OnPressedButtonBack { get => _onPressedButtonBack; set => _onPressedButtonBack = value; }
    public Action? OnPressedButtonCharacter { get => _onPressedButtonCharacter; set => _onPressedButtonCharacter = value; }

    /// <summary>The action that every new centre content starts with.</summary>
    public Action? OnPressedButtonCenter { get; set; }

    public bool IsCompletedLoad => _footerView != null;

    public bool IsValid() => canvas_base_canvas_ != null;
    public RootCanvasBase? GetRootCanvasBase() => canvas_base_canvas_;

    public void PlayInAnimation(bool left, bool center, bool right, IDs currentSceneId)
    {
        if (!HasView()) return;
        _currentCenterButton?.Term();
        // Cleared even when the new scene has no centre button, so that later calls do not reach
        // the previous scene's content.
        _currentCenterButton = null;
        // Set before the content is created, because the caption is looked up by this scene.
        _currentSceneId = currentSceneId;
        if (center && _footerCenterButtonTable.TryGetValue(currentSceneId, out var row)) CreateFooterCenterButtonContent(row.Type);
        PlaySides(left, right, "ui_in");
    }

    /// <param name="countdown">Has no effect: the countdown leaves with the centre button.</param>
    public void PlayOutAnimation(bool left, bool center, bool right, bool countdown)
    {
        if (!HasView()) return;
        PlaySides(left, right, "ui_out");
        // The reference stays, so the detached content is still returned by
        // GetCurrentFooterCenterButtonContent until a play-in or a swap replaces it.
        if (center) _currentCenterButton?.DetachContent();
    }

    /// <summary>Replaces the content of the centre button; its caption is that of the current scene.</summary>
    public IFooterCenterButtonContent CreateFooterCenterButtonContent(FooterCeenterButtonType type)
    {
        _currentCenterButton?.DetachContent();
        _currentCenterButton = type switch
        {
            FooterCeenterButtonType.Home => new HomeFooterCenterButtonContent(),
            FooterCeenterButtonType.Single => new SingleFooterCenterButtonContent(),
            FooterCeenterButtonType.CharaSelect => new CharaSelectFooterCenterButtonContent(),
            FooterCeenterButtonType.Tour => new TourFooterCenterButtonContent(),
            _ => new FooterCenterButtonContent(),
        };
        _currentCenterButton.SetCenterButtonAction(OnPressedButtonCenter);
        // Without a view the new content is still kept and returned with its action, but it is not
        // attached to any widgets.
        if (HasView()) _currentCenterButton.AttachContent(_footerView.FooterCenterButton, GetFooterCenterText(_currentSceneId));
        return _currentCenterButton;
    }

    public IFooterCenterButtonContent? GetCurrentFooterCenterButtonContent() => _currentCenterButton;
    public void SetPressCenterButtonAction(Action? action) => _currentCenterButton?.SetCenterButtonAction(action);
    public void SetInteractableButtonCenter(bool interactable) => _currentCenterButton?.SetInteractableButtonCenter(interactable);

    /// <summary>Shows the character with whom the player plays.</summary>
    public void UpdateCharacterIcon()
    {
        var id = apinetwork.ActiveSession.User.PlayCharacterId;
        // Before the icon exists this leaves without recording the id; otherwise the call in
        // AfterLoad would take the character for one already shown and skip it.
        if (_charaIcon == null || id == _currentCharaId) return;
        _currentCharaId = id;
        _charaIcon.Wait();
        if (!_charaThumbnailRender.RequestCreatingThumbnail(id, Show)) Show(false, null);

        void Show(bool success, Texture? texture)
        {
            // Drops late results. If the player changes from character 3 to 5 while 3 is being
            // drawn, the picture of 3 arrives with id 3 against a current 5 and is ignored, and
            // the spinner runs on until 5 is answered.
            if (id == _currentCharaId) _charaIcon?.Show(success ? texture : null);
        }
    }

    /// <summary>Whether the footer's texts are complete.</summary>
    public bool UpdateLanguage() =>
        languagestring.Manager.GetLanguageString(languagestring.Category.OutGameFooter)?.Length == (int)languagestring.Kind.OutGameFooter.Max;

    /// <summary>Puts the footer just behind the camera's near plane, where no model covers it.</summary>
    public void SetCamera(Camera? camera) =>
        SetRenderModeScreenSpaceCamera(camera, rna.OutGame.Priority.Header, (camera?.Near ?? 0) + rna.OutGame.PlaneDistanceOffset, "Default");

    public void RemoveAllDelegates() => OnPressedButtonBack = OnPressedButtonCenter = OnPressedButtonCharacter = null;

    protected override bool BeforeLoad()
    {
        canvas_base_prefab_path_ = PrefabName;
        _charaThumbnailRender.InitializeComponent();
        if (!_charaThumbnailRender.SetKernelThumbnailFactory()) return false;
        _charaThumbnailRender.UpdateCOM();
        return true;
    }

    protected override bool AfterLoad()
    {
        if (!UpdateLanguage()) return UiLog.Fail("Failed setup text.");
        _footerView = canvas_base_canvas_!.Get<COMOutGameBasicFooterView>();
        // The field is read at the tap and not here, so actions assigned later take effect without
        // subscribing again.
        _footerView.ButtonBack.Clicked += () => Utility.UseUp(ref _onPressedButtonBack);
        _footerView.ButtonCharacter.Clicked += () => Utility.UseUp(ref _onPressedButtonCharacter);
        _charaIcon = new(_footerView.RawImageCharaIcon, _footerView.CharaIconStandIn);
        canvas_base_canvas_.SetVisible(true);
        // Works only after the icon has been created above.
        UpdateCharacterIcon();
        return true;
    }

    protected override void CanvasProcess() => _charaIcon!.Process();

    protected override void CanvasTerm()
    {
        RemoveAllDelegates();
        _currentCenterButton?.Term();
        _charaIcon?.Term();
        _charaThumbnailRender.Shutdown();
        _currentCenterButton = null;
        _footerView = null;
        // A thumbnail that arrives after this finds no icon and is ignored.
        _charaIcon = null;
    }

    static applicationtext.ApplicationText.TextMessage GetFooterCenterText(IDs scene_id) =>
        _footerCenterButtonTable.TryGetValue(scene_id, out var row) ? row.Text : TypeCommon.e_CommonPlay;

    /// <summary>
    /// Left is the back button and right the character button; a side passed as false is left as it
    /// is. Callers check HasView first, as the view is used here without a test.
    /// </summary>
    void PlaySides(bool left, bool right, string state)
    {
        if (right) _footerView!.AnimatorbuttonCharacter.Play(state);
        if (left) _footerView!.AnimatorbuttonBackRoot.Play(state);
    }

    /// <summary>
    /// The attribute lets callers use the view without a null check after a true result.
    /// </summary>
    [MemberNotNullWhen(true, nameof(_footerView))]
    bool HasView()
    {
        if (_footerView == null) UiLog.Error("canvas_base_canvas_ is null.");
        return _footerView != null;
    }
}
