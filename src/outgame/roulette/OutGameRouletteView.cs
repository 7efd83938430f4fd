/*
 * Holds the references to a roulette's widgets and switches the groups that belong together.
 * Content checks IsValid after loading, then fills the texts and calls the switching methods for
 * the period, the sale and the currency icon.
 */
using apinetwork.enums;
using com.applicationtext;
using kx.frontend.asm;
using Zarvo.Engine;
using static kx.frontend.Utility;

namespace view;

/// <summary>The widgets of one roulette.</summary>
public class OutGameRouletteView : Behaviour
{
    public ASM RouletteASM { get; set; } = null!;
    public ApplicationText TitleTxt { get; set; } = null!;
    public Button ContentListBtn { get; set; } = null!;
    public Button ArrowRightBtn { get; set; } = null!;
    public Button ArrowLeftBtn { get; set; } = null!;
    public Text PriceTxt { get; set; } = null!;
    public Image IconCoin { get; set; } = null!;
    /// <summary>Never shown; it holds the sprite of a gem.</summary>
    public Image IconRuby { get; set; } = null!;

    // Shown during a sale.
    public Node CrossOutLineObj { get; set; } = null!;
    public Node SaleTxtObj { get; set; } = null!;
    public Node AllowTxtObj { get; set; } = null!;
    public Text SalePriceTxt { get; set; } = null!;
    /// <summary>The time that is left, on a plate that is its parent.</summary>
    public Text LeftTxt { get; set; } = null!;
    public Animator SaleAnimator { get; set; } = null!;

    // Shown for a limited-time roulette.
    public Node PeriodRoot { get; set; } = null!;
    public Text StartDayTxt { get; set; } = null!;
    public Text EndDayTxt { get; set; } = null!;

    /// <summary>
    /// Content refuses to load when one of these is missing, so its later code uses them without
    /// null checks.
    /// </summary>
    public bool IsValid() => IsPeriodValid() && IsNotNull(
        RouletteASM, TitleTxt, ContentListBtn, ArrowRightBtn, ArrowLeftBtn, PriceTxt, CrossOutLineObj, SaleTxtObj, AllowTxtObj, SalePriceTxt, LeftTxt,
        SaleAnimator);

    public bool IsPeriodValid() => IsNotNull(PeriodRoot, StartDayTxt, EndDayTxt);
    public void SetActivePeriod(bool active) => PeriodRoot.Active = active;

    /// <summary>
    /// The plate behind LeftTxt has to go on and off with the rest, which is why its parent is
    /// switched and not the text itself.
    /// </summary>
    public void SetActiveSale(bool active) =>
        CrossOutLineObj.Active = SaleTxtObj.Active = AllowTxtObj.Active = SalePriceTxt.Node.Active = LeftTxt.Node.Parent!.Active = active;

    /// <summary>
    /// Overwrites the coin's sprite for a gem price and leaves it alone for other types, so the
    /// prefab must start out with the coin.
    /// </summary>
    public void ChangeMoneyIcon(RoulettePurchaseType type)
    {
        if (type == RoulettePurchaseType.eGem) IconCoin.Sprite = IconRuby.Sprite;
    }
}
