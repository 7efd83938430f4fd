using Zarvo.Engine;

namespace com.tessarunvald.ui;

/// <summary>A component of the editor, with the neighbours that most of them need. Those exist from the moment any of them starts.</summary>
public abstract class EditorCOM : HudCOM
{
    protected HID hid => Get<HID>(COMs.UIHID);
    protected tessarunvald.game.CameraWorkEdit camera_work => Get<tessarunvald.game.CameraWorkEdit>(COMs.GameCameraWorkEdit);
    protected level.System course => Get<level.System>(COMs.Level);
    protected level.System workspace => Get<level.System>(COMs.WorkspaceForLevel);

    protected static float Centimeters(float length) => kx.core.Display.GetCentimetersToPixels(length);

    /// <summary>An empty node on the game's layer, which the caller has to destroy.</summary>
    protected static Node CreateNode(string name, Node? parent)
    {
        var node = World.Add(new Node(name) { Layer = gpu.Layers.game });
        node.SetParent(parent, keepWorld: false);
        return node;
    }

    protected T Get<T>(COMs key) where T : COM =>
        coms.TryGet<T>(key, out var found) ? found : throw new InvalidOperationException($"{GetType().Name} needs {key}.");
}
