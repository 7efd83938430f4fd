/*
 * Builds the popups for choosing, buying and explaining items and for refilling lives. Bag
 * combines numbered slots at the top with a grid below, whose single hidden Item is placed by
 * GridOfThree once it or other children are active. Slot and Item carry the same view class
 * although their parts differ, and each gives WithView the name of the part it lacks. Thumbnail
 * gives the items one look in the bag, the shop and the explanations.
 */
using com.outgame.single.stageselect;
using com.popup.item;
using kx.frontend.gui;
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;
using Role = com.hud.ButtonAttribute.Attribute;

namespace Zarvo.Content;

/// <summary>The popups before a play: the bag, the item shop, the list of items, and the refill of lives.</summary>
static class ItemContents
{
    /// <summary>
    /// The slab of the bag and the slots in it share these colours, so the slots look cut into the
    /// same leather.
    /// </summary>
    static readonly Colour Leather = "#DBAA68", LeatherShade = "#B9854A";

    /// <summary>
    /// The number of slots comes from MaxSelectItemCount, and their names count from 1. The grid
    /// area of 544 by 432 holds exactly three rows of cells 136 high with two gaps of 12, so a
    /// fourth row would stick out below.
    /// </summary>
    [Template(PopupItemSelect.PrefabName)]
    public static Node Bag() => PopupBody(SimpleWidth, 796,
        Area("", 544, 172).AtTop(20).With(IgnoreTouches(Sliced(Shapes.Slab(new(Leather, LeatherShade), 28, 6), Colour.White))).WithChildren(
            Picture("", Shapes.Draw("""
                <rect x="2" y="2" width="524" height="146" rx="20" fill="none" stroke="#F6E6C3" stroke-width="3" stroke-dasharray="7 6"/>
                """, 528, 150), 528, 150).AtTop(8),
            Row("", 32, [.. Enumerable.Range(1, PopupItemSelect.MaxSelectItemCount).Select(Slot)]).AtTop(18)),
        Area("", 544, 432).AtTop(214).With(new GridOfThree()).WithChildren(Item().Hidden()),
        RoundButton("ButtonHelp", "question-mark", 80).AtBottomLeft(28, 22),
        PushButton("ButtonGO", TypeSingle.e_ItemSelectGoBtn, Tone.Green, 320, 112, 48).Sounds(Role.PlayTessarunvald).AtBottom(16),
        HeldBalloon(500))
        .WithView<OutGamePopupItemSelectView>();

    /// <summary>
    /// The lower row is filled from the left: minus 0 to 72, the count 84 to 188, plus 200 to 272.
    /// The gem counter is 176 wide and starts at 304.
    /// </summary>
    [Template(PopupItemPurchase.PrefabName)]
    public static Node Shop() => PopupBody(CuteWidth, 340,
        Card("", 480, 180, Tone.OnCream).AtTop(16).WithChildren(
            Thumbnail("RawImageItemThumbnail", 128).AtLeft(16).Shifted(down: -2),
            Label("TextItemName", "", Heavy(28).Left, 304).At(160, 16),
            Label("TextItemDescription", "", Regular(22).Left, 304, lines: 3).At(160, 60)),
        Area("", 480, 96).AtTop(216).WithChildren(
            Stepper("ButtonMinus", "minus").AtLeft(0), Stepper("ButtonPlus", "plus").AtLeft(200),
            Well("", 104, 72, onCream: true).AtLeft(84).WithChildren(Label("TextItemPurchaseCount", "", Heavy(40), 100)),
            Counter("", "gem", 176).TextNamed("TextGemCount").AtRight(0)))
        .WithView<OutGamePopupItemPurchaseView>();

    /// <summary>
    /// The cell is built before the table because TableList takes it as an argument.
    /// </summary>
    [Template(ItemExplanation.kPrefabName)]
    public static Node Explanations()
    {
        // The height comes from the controller, so the drawn row and the row height in the table
        // cannot drift apart.
        var cell = Card("", 532, PopupItemExplanationCellTableViewController.CellHeight, Tone.OnCream).WithChildren(
            Thumbnail("thumbIconImage", 92).AtLeft(12).Shifted(down: -2),
            Label("titleTxt", "", Heavy(28).Left, 400).At(118, 8), Label("contentTxt", "", Regular(22).Left, 400, lines: 2).At(118, 46))
            .WithView<PopupItemExplanationCellView>();
        // The list is 728 high, which is the body's 760 less the inset of 16 at both ends. These
        // numbers must change together.
        return PopupBody(SimpleWidth, 760,
            TableList<PopupItemExplanationCellTableViewController>("TableViewController", SimpleWidth, 728, cell).Inset(0, 16, 0, 16))
            .WithView<PopupItemExplanationView>();
    }

    /// <summary>
    /// The gem button is a blank one with a label at the left and the price at the right, while the
    /// video button below it uses the ready layout with an icon.
    /// </summary>
    [Template(PopupLifeRecover.PrefabName)]
    public static Node Lives() => PopupBody(SimpleWidth, 560,
        Treasure("", "heart", 148).AtTop(28).Idles(Idle.Swell),
        Label("", TypeSingle.e_LifeRecoverText, Regular(28), 520, lines: 3).AtTop(184),
        BlankButton("ButtonGem", Tone.Green, 480, 104, 24,
            Label("", TypeSingle.e_LifeRecoverAllBtn, Heavy(32).On(Tone.Green), 260).AtLeft(24),
            Counter("", "gem").TextNamed("TextRecoverGem").AtRight(24))
            .AtBottom(136),
        PushButton("ButtonWatchCM", TypeSingle.e_LifeRecoverVideoBtn, Tone.Blue, 480, icon: "film-slate").AtBottom(24))
        .WithView<OutGameSingleCommonPopupLifeRecoverView>();

    /// <summary>
    /// Equal width and height make the pill a circle. The name goes to the texture slot inside it,
    /// not to the pill.
    /// </summary>
    static RectNode Thumbnail(string name, float size) => Pill("", size, size, "#DDF1FD").WithChildren(TextureSlot(name, size, size));

    /// <summary>
    /// Minus and plus both come from here, so they alike do without the lock and carry the pointer
    /// component.
    /// </summary>
    static RectNode Stepper(string name, string icon) => RoundButton(name, icon, 72, Tone.Blue).WithoutLock().With(new EventPointerUpDownBase());

    /// <summary>
    /// The number lies in the frame and the card comes after it, so the card hides the number while
    /// it is in and uncovers it when it fades out. The card is opaque after 0.1 seconds but grows
    /// from half size until 0.25.
    /// </summary>
    static RectNode Slot(int number) =>
        Area($"RectTransformSelectItemCell{number}", 136, 130).With(IgnoreTouches(Sliced(Shapes.Well(LeatherShade, "#9A6A3C", 24), Colour.White)))
            .WithChildren(
                Label("", $"{number}", Heavy(44).In(Leather), 100),
                Stretch("CellAnimator").WithAnimator(Motions.InOut(
                    Motions.Fade(0, 1, 0.1f, length: 0.25f).Move("", Animated.Scale, (0, 0.5f), (0.25f, 1, Ease.Back)), Motions.Fade(1, 0, 0.1f)))
                    .WithChildren(Card("ButtonCell", 136, 130, Tone.OnCream).AsButton().Sounds(Role.Cancel)
                        .WithChildren(Thumbnail("RawImageThumbnail", 108).Shifted(down: -2))))
            .WithView<OutGamePopupItemSelectCellView>("TextCount");

    /// <summary>An item with its count, or with a plus when there are none left.</summary>
    static RectNode Item()
    {
        // Kept in a local because it is both a child of the pill and the source that ShownByText
        // reads.
        var count = Label("TextCount", "", Heavy(26).White, 50);
        // It has the same size as the pill around the count, 52 by 42, so it covers the "0" when
        // it is shown.
        var plus = Pill("", 52, 42, Palette.Gem).WithChildren(Icon("", "plus", Colour.White, 22));
        return Area("RectTransformItemCell", 172, 136)
            .With(new ShownByText { Source = count.Get<Text>(), Content = "0", WhenEqual = true, Piece = plus })
            .WithChildren(Card("ButtonCell", 172, 136, Tone.OnCream).AsButton().WithChildren(
                Thumbnail("RawImageThumbnail", 104).AtLeft(20).Shifted(down: -2),
                Pill("", 52, 42, Palette.Ink).AtBottomRight(8, 12).WithChildren(count, plus)))
            .WithView<OutGamePopupItemSelectCellView>("CellAnimator");
    }

    /// <summary>Arranges the active children of its node in rows of three, over its whole width.</summary>
    sealed class GridOfThree : Behaviour
    {
        /// <summary>
        /// The space between rows. The space between columns follows from the width instead: cells
        /// of 172 in 544 leave 14.
        /// </summary>
        const float Gap = 12;

        /// <summary>
        /// Positions are worked out anew at each step, so cells that are added, shown or hidden
        /// fall into place without a call from outside.
        /// </summary>
        protected override void LateStep()
        {
            var area = ((RectNode)Node).Area;
            // Counts the cells placed so far, apart from the child index, so a hidden child leaves
            // no hole in the grid.
            var place = 0;
            for (var i = 0; i < Node.Children.Count; i++)
            {
                // Passes over inactive children, such as the hidden model cell, and nodes that are
                // not a RectNode.
                if (Node.Children[i] is not RectNode { Active: true } cell) continue;
                // The fourth active cell has place 3, which gives row 1 and column 0.
                var (row, column) = Math.DivRem(place++, 3);
                // Offsets are from the centre of the area, with Y upwards. For cells of 172 by 136
                // in 544 by 432 the columns lie at -186, 0 and 186 and the rows at 148, 0 and
                // -148, so the fourth cell gets (-186, 0).
                cell.Anchored = new((column - 1) * (area.Width - cell.Size.X) / 2, (area.Height - cell.Size.Y) / 2 - row * (cell.Size.Y + Gap));
            }
        }
    }
}
