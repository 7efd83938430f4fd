/*
 * Shows file names as a sorted column of buttons and passes clicks on to its owner. The owner
 * creates it, sets the two delegates and calls SetFileNameList. The close button only calls the
 * owner's delegate, so the window stays until the owner calls Destroy.
 */
using kx.frontend.gui.dynamic;
using Zarvo.Engine;

namespace sample.debugstagedownload;

/// <summary>A list with a button for each file name.</summary>
public sealed class DebugStageList
{
    public const string kPrefabName = "work/sample/DebugStageDownload/debug_stage_list";

    const float kPitch = 164, kWidth = 320, kHeight = 64;

    readonly Node obj_ = DebugBehaviourBase.Instantiate(kPrefabName);
    readonly RectNode contentsObj_;
    bool showFlg_;
    OnClickCallback? onClick_;
    OnCloseCallback? onClose_;

    public delegate void OnClickCallback(string fileName);
    public delegate void OnCloseCallback();

    public DebugStageList()
    {
        contentsObj_ = obj_.FindAny<RectNode>("StageListContens");
        obj_.FindAny<Button>("CloseButton").Clicked += CloseBtn;
    }

    public void SetClickDelegate(OnClickCallback onClick) => onClick_ = onClick;
    public void SetCloseDelegate(OnCloseCallback onClose) => onClose_ = onClose;
    public void CloseBtn() => onClose_?.Invoke();

    /// <summary>Fills the list, once.</summary>
    public void SetFileNameList(IReadOnlyList<string> names)
    {
        if (showFlg_)
        {
            Log.Error("already settings");
            return;
        }
        // An empty list doesn't count as filled, so names can still be set afterwards.
        showFlg_ = names.Count > 0;
        // Rows run down from half above the middle. Three names give half = 246, a height of 692
        // and rows at 246, 82 and -82.
        var half = names.Count * kPitch / 2;
        contentsObj_.Size = new(640, 2 * half + 200);
        contentsObj_.Anchored = new(contentsObj_.Anchored.X, -half);
        foreach (var (i, name) in names.Order(StringComparer.OrdinalIgnoreCase).Index())
        {
            var row = new RectNode(name, kWidth, kHeight) { Anchored = new(20, half - i * kPitch), Layer = contentsObj_.Layer };
            contentsObj_.WithChildren(row);
            AddButton(row, name);
        }
    }

    public void Destroy()
    {
        // The delegates go first, so a click that still arrives finds nothing to call.
        onClick_ = null;
        onClose_ = null;
        obj_.Destroy();
    }

    void AddButton(Node row, string name)
    {
        var button = new ButtonBase();
        var text = new TextBase();
        button.Create(row);
        button.SetRect(kWidth, kHeight);
        // The delegate is read at the click, not when the button is made, so a later
        // SetClickDelegate counts for existing rows too.
        button.SetClickEvent(() =>
        {
            Log.Info(name);
            onClick_?.Invoke(name);
        });
        text.Create(button.game_object);
        text.SetFontSize(32);
        text.SetColor(0, 0, 0, 1);
        text.SetString(name);
        text.SetRect(kWidth, kHeight);
        text.SetFontAlignment(TextAlign.Middle);
    }
}
