/*
 * Builds two popup bodies around a character stand from CharaSelectScreen. Confirm adds a turned
 * and enlarged node to the stand, while Unlock stacks the stand above the condition, the two
 * offers and the receive button. Offer builds a price with its button and binds both in an
 * UnlockCell, so the popup view can treat coins and gems alike.
 */
using view.outgame.charaselect;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The popups that confirm a character and that offer the ways to get one.</summary>
static class CharacterPopups
{
    /// <summary>
    /// The stand is built first because a node has to be added inside it before it goes into the
    /// body.
    /// </summary>
    [Template("ui/popup/content/chara_select/content_character_dialog")]
    public static Node Confirm()
    {
        // The second argument names the inner node that the next line looks up. If the two names
        // differ, Child finds nothing and the line after this fails on null.
        var stand = CharaSelectScreen.Stand("", "place", 1.6f);
        stand.Child("place")!.WithChildren(new Node("LocaleForCharacter") { Angles = new(0, 180, 0), Scale = Vec3.One * 100 });
        return PopupBody(CuteWidth, 400, stand.AtTop(24), Label("TextForSkinName", "", Heavy(36), 480).AtBottom(14))
            .WithView<PopupContentConfirmView>();
    }

    /// <summary>
    /// The labels of the progress bar are 100 wide and shifted by 62, so the current count ends at
    /// -12 and the target starts at 12, leaving room for the slash. The two offers fill the row
    /// exactly: 264 + 16 + 264 = 544.
    /// </summary>
    [Template("ui/popup/content/chara_select/content_character_unlock")]
    public static Node Unlock() => PopupStack(SimpleWidth, 12,
        Area("", 544, 0),
        CharaSelectScreen.Stand("CharacterViewTemplate", "TransformModelContainer", 1.45f).WithView<CharacterView>("AnimatorScroll"),
        Label("TextCharacterName", "", Heavy(36), 544),
        Stack("ConductingRoot", 544, 6,
            Label("TextUnlockCondition", TypeCharacterSelect.e_CharaUnlockCondition, Heavy(22).Muted, 496),
            Paragraph("TextUnlockConditionVal", "", Heavy(28), 496),
            Progress("MissionProgressBar", 440, figure: "/").WithChildren(
                Label("TextConditionCurrentCount", "", Heavy(22).Outlined.Right, 100).Shifted(right: -62),
                Label("TextConditionTargetCount", "", Heavy(22).Outlined.Left, 100).Shifted(right: 62)),
            PushButton("ButtonConducting", "", Tone.Blue, 360, 88).TextNamed("TextConductingTitle"))
            .Padded(14, 22).With(IgnoreTouches(Sliced(Shapes.Slab(Tone.OnCream), Colour.White))),
        Row("UnlockMeansRoot", 16, Offer("UnlockWithCoins", "coin", Tone.Gold), Offer("UnlockWithGems", "gem", Tone.Purple)),
        Area("WideFooterObject", 544, 104).WithChildren(PushButton("ButtonReceived", TypeCharacterSelect.e_CharaReceiveBtn, Tone.Green, 400)))
        .WithView<CharaSelectPopupUIComponent>();

    /// <summary>
    /// The name is the prefix of both parts: "UnlockWithCoins" gives "UnlockWithCoinsButton" and
    /// "UnlockWithCoinsPrice".
    /// </summary>
    static RectNode Offer(string name, string treasure, Tone tone)
    {
        // The cell takes the first ApplicationText of this button and the first Text of the price.
        // Another text placed before them would be bound instead, and a part without one would
        // throw.
        var button = PushButton($"{name}Button", "", tone, 264, size: 28).AtBottom(0);
        var price = Counter($"{name}Price", treasure, 152).AtTop(0);
        return Area(name, 264, 156).WithChildren(price, button).With(new CharaSelectPopupUIComponent.UnlockCell
        {
            ButtonUnlock = button.Get<Button>(), TextButtonDescription = button.All<com.applicationtext.ApplicationText>()[0],
            PriceObjectRoot = price, TextPriceToUnlock = price.All<Text>()[0],
        });
    }
}
