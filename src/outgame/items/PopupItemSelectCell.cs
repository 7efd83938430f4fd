using com.data;
using com.gui;
using com.outgame.gui;
using kx.frontend.gui;
using view;
using Zarvo.Engine;

namespace com.outgame.single.stageselect;

/// <summary>An item with the count that is left of it, or one of the slots of the bag.</summary>
public class PopupItemSelectCell
{
    readonly OutGamePopupItemSelectCellView _view;
    readonly UIAnimationPlayer _animation = new();

    public PopupItemSelectCell(Node root, Action onPressedCell)
    {
        _view = root.Get<OutGamePopupItemSelectCellView>();
        if (_view.CellAnimator != null) _animation.Initialize(_view.CellAnimator);
        GuiUtility.AddButtonClickEvent(_view.ButtonCell, onPressedCell);
    }

    public Node Root => _view.Node;
    /// <summary>What is pressed.</summary>
    public Node Button => _view.ButtonCell.Node;
    /// <summary>Null for a slot.</summary>
    public ItemInfo? ItemInfo { get; set; }
    public Texture? ThumbnailTexture => _view.RawImageThumbnail.Texture;

    public int ItemCount
    {
        get;
        set
        {
            field = value;
            _view.TextCount?.Content = $"{value}";
        }
    }

    /// <summary>Fills or empties a slot.</summary>
    public void SetVisible(bool isVisible) => _animation.Play(is_in: isVisible);
    public void SetThumbnailTexture(Texture? texture) => _view.RawImageThumbnail.Show(texture);
    public void Term() => _animation.Shutdown();
}
