/*
 * Fills each row with an item's texts at once and with its picture when the context delivers it,
 * using the remembered item id to match late pictures to the row's present item.
 */
using com.applicationtext;
using com.data;
using com.gui;
using com.table;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace view;

/// <summary>How the rows of the item explanation get their pictures.</summary>
public record PopupItemExplanationCellTableViewContext(Action<int, Action<bool, Texture?>> OnRequestGetItemThumbnail);

/// <summary>The table of the item explanation.</summary>
public class PopupItemExplanationCellTableViewController : SettlingTableViewController<ItemInfo, PopupItemExplanationCellTableViewContext>
{
    public const float CellHeight = 118;

    protected override float CellSizeAtIndex(int index) => CellHeight;
}

/// <summary>One item with its picture, name and description.</summary>
public class PopupItemExplanationCellView : TableViewCell<ItemInfo, PopupItemExplanationCellTableViewContext>
{
    public ApplicationText titleTxt = null!, contentTxt = null!;
    public TextureImage thumbIconImage = null!;

    PopupItemExplanationCellTableViewContext _context = null!;
    int _currentItemId = -1;

    public override void SetContext(PopupItemExplanationCellTableViewContext context) => _context = context;

    public override void UpdateContent(ItemInfo itemData)
    {
        var item = itemData.mItem;
        // Filling the cell again with the same item keeps its texts and picture and sends no
        // second request.
        if (item.itemId == _currentItemId) return;
        _currentItemId = item.itemId;
        titleTxt.SetTextId(e_Item, item.nameTextId);
        contentTxt.SetTextId(e_Item, item.descriptionMlId);
        // Otherwise the picture of the item before would stay beside the new texts until the new
        // one arrives.
        thumbIconImage.Show(null);
        _context.OnRequestGetItemThumbnail(item.itemId, (success, texture) =>
        {
            // A cell that asked for item 3 and now shows item 5 drops the picture of 3 here.
            if (success && item.itemId == _currentItemId) thumbIconImage.Show(texture);
        });
    }
}
