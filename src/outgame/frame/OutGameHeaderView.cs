/*
 * Groups the header's widgets in one behaviour and lets a caller check through IsValid that the
 * required ones are assigned before using them.
 */
using Zarvo.Engine;

namespace view.outgame.basic;

/// <summary>The widgets of the header.</summary>
public class OutGameHeaderView : Behaviour
{
    public Text EnergyNumber { get; set; } = null!;
    public Text CoinNumber { get; set; } = null!;
    public Text GemNumber { get; set; } = null!;
    public Text EnergyTimer { get; set; } = null!;
    public Button HomeButton { get; set; } = null!;
    public Image? HomeButtonImage { get; set; }
    public Button GemButton { get; set; } = null!;
    public Image? GemButtonImage { get; set; }
    public Animator AnimatorController { get; set; } = null!;
    /// <summary>Covers the lives while they are unlimited.</summary>
    public Node InfinityBase { get; set; } = null!;

    /// <summary>
    /// Passes only when all eight listed widgets are set. The two button images are left out, as
    /// their nullable types suggest, so code that uses them must check for null itself.
    /// </summary>
    public bool IsValid() =>
        !new object?[] { EnergyNumber, CoinNumber, GemNumber, EnergyTimer, HomeButton, GemButton, AnimatorController, InfinityBase }
        .Contains(null);
}
