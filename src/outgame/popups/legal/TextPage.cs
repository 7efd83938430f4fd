using com.hud.popup;
using view.system;
using Zarvo.Engine;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;

namespace com.popup.other;

/// <summary>A page that scrolls over one long text: a legal notice, an answer of the help, a licence.</summary>
public class Template : Content
{
    public const string PrefabName = error.PartialMaintenancePopup.PrefabName;

    MaintenancePopupView? _view;
    TypeDefine _messageType;
    int _messageId;
    object[] _replaceStrings = [];

    /// <summary>Opens a page whose title and text are of one category.</summary>
    public static bool Open(TypeDefine type, int titleId, int textId, params object[] replaceStrings) =>
        kernel.Popup.RequestPlayIn<Template>(FrameType.Simple, HeaderType.Simple, (popup, page) =>
        {
            popup.Header!.SetTitle(new(type, titleId));
            page.SetDesc(type, textId, replaceStrings);
        });

    /// <summary>Call it before the popup plays in.</summary>
    public void SetDesc(TypeDefine type, int id, params object[]? replaceStrings)
    {
        _messageType = type;
        _messageId = id;
        _replaceStrings = replaceStrings ?? [];
    }

    public override void NotifyCompletedLoadContent()
    {
        if (_view?.view_controller is { } table && GetPopupContent(out var content))
            content.FitWindow((RectNode)table.Node, table.HeightOf($"{new TextMessage(_messageType, _messageId, _replaceStrings)}"));
        _view?.view_controller?.Initialize(_messageType, _messageId, _replaceStrings);
        _view?.scrollbar?.Value = 1;
    }

    protected override string GetPrefabName() => PrefabName;

    protected override bool InitializeUI() => (_view = GetView<MaintenancePopupView>()) != null;

    protected override bool SetOrientationForFrame(ScreenOrientation orientation) => FitHeightTo(orientation);
    protected override void TermContent() => _view = null;
}
