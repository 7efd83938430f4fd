using com.gui;
using com.hud.popup;
using Zarvo.Engine;

namespace com.popup;

/// <summary>A popup's content that reads its widgets through one view on the root of its template.</summary>
public abstract class ViewContent<TView>(string prefabName) : Content where TView : Behaviour
{
    /// <summary>Set from <see cref="InitializeView(TView)"/> on.</summary>
    protected TView _view = null!;

    /// <summary>Whether the view can be used. An answer of the server may arrive after the popup has gone.</summary>
    protected bool HasView => _root != null && _view != null;

    /// <summary>Wires the widgets.</summary>
    protected virtual void InitializeView(TView view) { }

    protected override string GetPrefabName() => prefabName;

    protected sealed override bool InitializeUI()
    {
        if (GetView<TView>() is not { } view) return UiLog.Fail($"{typeof(TView).Name} is null");
        _view = view;
        InitializeView(view);
        return true;
    }
}
