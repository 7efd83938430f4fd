/*
 * Spreads a pair of characters over an upper and a lower cell and hands both the same context,
 * through which they report presses and request thumbnails.
 */
using com.gui;
using com.table;
using Zarvo.Engine;

namespace view.outgame.charaselect;

/// <summary>One column of the skin table.</summary>
public sealed class CharaSelectSkinTableViewCell : TableViewCell<CharaInfoPair, SkinTableViewContext?>
{
    public Animator AnimatorCell { get; set; } = null!;
    public CharaSelectSkinCellUIComponent UpperCellView { get; set; } = null!;
    public CharaSelectSkinCellUIComponent UnderCellView { get; set; } = null!;

    public override void SetContext(SkinTableViewContext? context)
    {
        if (context == null)
        {
            UiLog.Error("context が null なのでセルで発生したイベント等を受け取れません");
            return;
        }
        UpperCellView.SetContext(context);
        UnderCellView.SetContext(context);
    }

    public override void UpdateContent(CharaInfoPair itemData)
    {
        // Without a lower character the upper cell grows over both places, and the null passed on
        // below hides the lower cell beneath it.
        UpperCellView.SetTall(itemData.Under == null);
        UpperCellView.UpdateContent(itemData.Upper);
        UnderCellView.UpdateContent(itemData.Under);
        new CharaSelectSkinCellUIComponent.Badge(AnimatorCell).PlayIn();
    }
}
