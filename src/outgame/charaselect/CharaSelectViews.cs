/*
 * Holds references to widgets for the select screen, the unlock popup and the confirm dialog, with
 * no logic of its own. The properties start as null in spite of their types, so they have to be
 * assigned before a view or popup reads them. Texts come in two kinds: ApplicationText is given a
 * text id, while Text is given a finished string.
 */
using com.applicationtext;
using Zarvo.Engine;

namespace view.outgame.charaselect;

/// <summary>The widgets of the character select screen.</summary>
public sealed class CharaSelectUIComponent : Behaviour
{
    public Canvas Canvas { get; set; } = null!;
    public Animator AnimatorScene { get; set; } = null!;
    /// <summary>
    /// Its TakesTouches is switched by SceneView.EnableInteraction, which covers the buttons but
    /// not the arrows.
    /// </summary>
    public WidgetGroup CanvasGroupRoot { get; set; } = null!;
    public ApplicationText TextCharacterName { get; set; } = null!;
    public ApplicationText TextAbilityTitle { get; set; } = null!;
    public ApplicationText TextAbilityDescription { get; set; } = null!;
    /// <summary>
    /// Filled together with the two counts around it, so that 3 owned of 10 reads as "3", "/" and
    /// "10" in three separate texts.
    /// </summary>
    public Text TextDelimiterForCountSkin { get; set; } = null!;
    public Text TextCountTotalSkin { get; set; } = null!;
    public Text TextCountHavingSkin { get; set; } = null!;
    /// <summary>
    /// SceneView gives this animator and the four below, like AnimatorScene, a player each; a
    /// single one that is refused makes its Initialize return false.
    /// </summary>
    public Animator AnimatorCharacterFavorite { get; set; } = null!;
    public Animator AnimatorDescriptionCharacterAbility { get; set; } = null!;
    public Animator AnimatorShare { get; set; } = null!;
    public Animator AnimatorLock { get; set; } = null!;
    public Animator AnimatorFavoriteButton { get; set; } = null!;
    /// <summary>
    /// The arrows are plain rectangles instead of buttons, since SceneView compares tap positions
    /// with them. They also need an Animator on the same node for the "PointerUp" trigger.
    /// </summary>
    public RectNode ButtonArrowLeft { get; set; } = null!;
    public RectNode ButtonArrowRight { get; set; } = null!;
    public RectNode CharaScrollViewport { get; set; } = null!;
    public Button ButtonFavorite { get; set; } = null!;
    public Button ButtonShare { get; set; } = null!;
    public CharacterScrollPresenter CharacterScrollPresenter { get; set; } = null!;
    public SkinTableViewController SkinTableViewController { get; set; } = null!;
    public Image ImageAbilityRoot { get; set; } = null!;
    public TextureImage ImageSelectingCharacter { get; set; } = null!;
}

/// <summary>The widgets of the popup that offers the ways to get a character.</summary>
public sealed class CharaSelectPopupUIComponent : Behaviour
{
    /// <summary>
    /// PopupUnlock uses only its TransformModelContainer, as the parent of the model.
    /// </summary>
    public CharacterView CharacterViewTemplate { get; set; } = null!;
    public ApplicationText TextCharacterName { get; set; } = null!;
    public ApplicationText TextUnlockCondition { get; set; } = null!;
    public ApplicationText TextUnlockConditionVal { get; set; } = null!;
    public ApplicationText TextConductingTitle { get; set; } = null!;
    public Text TextConditionTargetCount { get; set; } = null!;
    public Text TextConditionCurrentCount { get; set; } = null!;
    public Button ButtonReceived { get; set; } = null!;
    public Button ButtonConducting { get; set; } = null!;
    public Slider MissionProgressBar { get; set; } = null!;
    public Node ConductingRoot { get; set; } = null!;
    public Node UnlockMeansRoot { get; set; } = null!;
    public Node WideFooterObject { get; set; } = null!;
    public UnlockCell UnlockWithCoins { get; set; } = null!;
    public UnlockCell UnlockWithGems { get; set; } = null!;

    /// <summary>A button with a price above it.</summary>
    public sealed class UnlockCell : Behaviour
    {
        public Button ButtonUnlock { get; set; } = null!;
        public ApplicationText TextButtonDescription { get; set; } = null!;
        public Node PriceObjectRoot { get; set; } = null!;
        public Text TextPriceToUnlock { get; set; } = null!;
    }
}

/// <summary>The widgets of the dialog that confirms a character.</summary>
public sealed class PopupContentConfirmView : Behaviour
{
    public ApplicationText TextForSkinName { get; set; } = null!;
    /// <summary>
    /// The model becomes a child of this node without keeping its world placement, so moving,
    /// turning or scaling the node does the same to the character.
    /// </summary>
    public Node LocaleForCharacter { get; set; } = null!;
}
