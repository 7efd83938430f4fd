using com.applicationtext;
using com.hud.popup;
using kx.resource;
using view;
using Zarvo.Engine;

namespace com.gui;

/// <summary>One choice of a <see cref="PopupSelected"/>.</summary>
public class PopupSelectedCell
{
    /// <summary>Any path shows the film icon; an empty one shows none.</summary>
    public string? IconSpritePath { get; set; }
    public ApplicationText.TextMessage? CellTextMessage { get; set; }
    public Action? OnTap { get; set; }

    public bool IsValid() => CellTextMessage != null && OnTap != null;
}

/// <summary>Offers a list of choices. Their actions decide whether the popup closes; the frame's buttons close it.</summary>
public class PopupSelected : Content
{
    public const string PrefabName = "ui/popup/content/common/content_dialog_selected";

    const string IconPath = "texture/icon_movie";

    readonly List<PopupDialogSelectedCellBaseView> _cellViews = [];
    IReadOnlyList<PopupSelectedCell> _selectedCellList = [];
    Instance<Sprite>? _icon;

    /// <summary>Sets the choices. Call it before the content has loaded.</summary>
    public void SetupCell(IReadOnlyList<PopupSelectedCell> selectedCellList)
    {
        _selectedCellList = selectedCellList;
        if (selectedCellList.Any(HasIcon)) _icon ??= Api.LoadRequest<Sprite>(IconPath, ResourceErrorAction.Title, null);
    }

    public void SetActiveCell(int index, bool isActive) => _cellViews.ElementAtOrDefault(index)?.Node.Active = isActive;

    public override void NotifyClickPositiveButton() => kernel.Popup.RequestPlayOut();
    public override void NotifyClickNegativeButton() => kernel.Popup.RequestPlayOut();

    protected override string GetPrefabName() => PrefabName;
    protected override bool WaitLoadingContent() => _icon?.load_finish ?? true;

    // The cells are checked first, so that a set-up that fails and is tried again leaves no copies behind.
    protected override bool InitializeUI()
    {
        if (GetView<PopupDialogSelectedView>() is not { } view || !view.IsValid()) return UiLog.Fail("PopupDialogSelectedView not found.");
        if (!_selectedCellList.All(cell => cell.IsValid())) return UiLog.Fail("PopupSelected Invalid InitializeContent.");
        foreach (var cell in _selectedCellList)
        {
            var cellView = view.CellBase.Copy(_root);
            cellView.Node.Active = true;
            cellView.CellIcon.Node.Active = HasIcon(cell);
            cellView.CellIcon.Sprite = _icon?.CreateInstance();
            cellView.CellTxt.SetText(cell.CellTextMessage);
            cellView.CellButton.Clicked += cell.OnTap;
            _cellViews.Add(cellView);
        }
        return true;
    }

    protected override void TermContent()
    {
        Api.DisposeInstance(_icon);
        _cellViews.Clear();
        _icon = null;
        _selectedCellList = [];
    }

    static bool HasIcon(PopupSelectedCell cell) => !string.IsNullOrEmpty(cell.IconSpritePath);
}
