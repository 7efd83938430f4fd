using Zarvo.Engine;

namespace com.tessarunvald.ui;

/// <summary>Owns the node under which the editor's panels and palettes live.</summary>
public sealed class Root : EditorCOM
{
    Node? root_ui_;

    public bool GetRootUI([NotNullWhen(true)] out Node? root_ui) => (root_ui = root_ui_) != null;

    protected override bool SetupPhase() => AddSetup(() => (root_ui_ = CreateNode("ui", root)) != null);

    protected override void Shutdown()
    {
        DisposeGameObject(root_ui_);
        root_ui_ = null;
    }
}
