/*
 * Gives the names by which the set-up looks up images and texts on the canvas, and gathers them
 * into arrays and a table. The position in an array is the number of the slot or step that the
 * widget gets, so order matters as much as spelling. SetupSlot reads the slot arrays and SetupSpin
 * the table; either returns false when a lookup finds nothing, and WaitLoading then calls
 * FailLoading.
 */
namespace com.ingame.hud.legacy;

// The names of the template's nodes that come in rows.
public sealed partial class Gui
{
    public const string Energy0 = "energy_0", Energy1 = "energy_1", Energy2 = "energy_2";
    public const string Energy3 = "energy_3";
    public const string SlotBG0 = "slot_bg_0", SlotBG1 = "slot_bg_1", SlotBG2 = "slot_bg_2";
    public const string SlotBG3 = "slot_bg_3", SlotBG4 = "slot_bg_4", SlotBG5 = "slot_bg_5";
    public const string Slot0 = "slot_0", Slot1 = "slot_1", Slot2 = "slot_2";
    public const string Slot3 = "slot_3", Slot4 = "slot_4", Slot5 = "slot_5";
    public const string SlotText0 = "slot_text_0", SlotText1 = "slot_text_1", SlotText2 = "slot_text_2";
    public const string SlotText3 = "slot_text_3", SlotText4 = "slot_text_4", SlotText5 = "slot_text_5";

    /// <summary>
    /// BG becomes the background, which UpdateSpinType dims for up and down only; Top is the arrow
    /// that takes the clicks.
    /// </summary>
    public const string SpinLeftBG = "spin_left_bg", SpinLeftTop = "spin_left_top";
    /// <summary>
    /// The number is the order of lighting: UpdateSpinUI enables the steps whose number is below
    /// the spin, so a spin of 2 to the left lights 0 and 1.
    /// </summary>
    public const string SpinLeftGauge0 = "spin_left_gauge_0", SpinLeftGauge1 = "spin_left_gauge_1", SpinLeftGauge2 = "spin_left_gauge_2";
    public const string SpinLeftGauge3 = "spin_left_gauge_3", SpinLeftGauge4 = "spin_left_gauge_4", SpinLeftGauge5 = "spin_left_gauge_5";
    public const string SpinRightBG = "spin_right_bg", SpinRightTop = "spin_right_top";
    public const string SpinRightGauge0 = "spin_right_gauge_0", SpinRightGauge1 = "spin_right_gauge_1", SpinRightGauge2 = "spin_right_gauge_2";
    public const string SpinRightGauge3 = "spin_right_gauge_3", SpinRightGauge4 = "spin_right_gauge_4", SpinRightGauge5 = "spin_right_gauge_5";
    public const string SpinUpBG = "spin_up_bg", SpinUpTop = "spin_up_top";
    public const string SpinUpGauge0 = "spin_up_gauge_0", SpinUpGauge1 = "spin_up_gauge_1", SpinUpGauge2 = "spin_up_gauge_2";
    public const string SpinUpGauge3 = "spin_up_gauge_3", SpinUpGauge4 = "spin_up_gauge_4", SpinUpGauge5 = "spin_up_gauge_5";
    public const string SpinDownBG = "spin_down_bg", SpinDownTop = "spin_down_top";
    public const string SpinDownGauge0 = "spin_down_gauge_0", SpinDownGauge1 = "spin_down_gauge_1", SpinDownGauge2 = "spin_down_gauge_2";
    public const string SpinDownGauge3 = "spin_down_gauge_3", SpinDownGauge4 = "spin_down_gauge_4", SpinDownGauge5 = "spin_down_gauge_5";

    static readonly string[] kEnergyNames = [Energy0, Energy1, Energy2, Energy3];
    /// <summary>
    /// SetupSlot joins element i of this array and the next two into slot i, so the three must keep
    /// one order and have SlotNum entries.
    /// </summary>
    static readonly string[] kSlotBGNames = [SlotBG0, SlotBG1, SlotBG2, SlotBG3, SlotBG4, SlotBG5];
    static readonly string[] kSlotNames = [Slot0, Slot1, Slot2, Slot3, Slot4, Slot5];
    /// <summary>
    /// SetupSlot looks these up one by one, since FindAll takes images only.
    /// </summary>
    static readonly string[] kSlotTextNames = [SlotText0, SlotText1, SlotText2, SlotText3, SlotText4, SlotText5];

    /// <summary>The step that the arrow of each direction of the spin pad makes, and its nodes.</summary>
    static readonly (int Horizontal, int Vertical, string Background, string[] Steps, string Arrow)[] kSpinDirections =
    [
        (-1, 0, SpinLeftBG, [SpinLeftGauge0, SpinLeftGauge1, SpinLeftGauge2, SpinLeftGauge3, SpinLeftGauge4, SpinLeftGauge5], SpinLeftTop),
        (1, 0, SpinRightBG, [SpinRightGauge0, SpinRightGauge1, SpinRightGauge2, SpinRightGauge3, SpinRightGauge4, SpinRightGauge5], SpinRightTop),
        (0, 1, SpinUpBG, [SpinUpGauge0, SpinUpGauge1, SpinUpGauge2, SpinUpGauge3, SpinUpGauge4, SpinUpGauge5], SpinUpTop),
        (0, -1, SpinDownBG, [SpinDownGauge0, SpinDownGauge1, SpinDownGauge2, SpinDownGauge3, SpinDownGauge4, SpinDownGauge5], SpinDownTop),
    ];
}
