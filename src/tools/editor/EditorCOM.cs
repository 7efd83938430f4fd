using kx.core.math;
using Zarvo.Engine;

namespace com.tessarunvald.ui;

/// <summary>A component of the editor, with the neighbours that most of them need. Those exist from the moment any of them starts.</summary>
public abstract class EditorCOM : HudCOM
{
    protected HID hid => Get<HID>(COMs.UIHID);
    protected tessarunvald.game.CameraWorkEdit camera_work => Get<tessarunvald.game.CameraWorkEdit>(COMs.GameCameraWorkEdit);
    protected level.System course => Get<level.System>(COMs.Level);
    protected level.System workspace => Get<level.System>(COMs.WorkspaceForLevel);

    /// <summary>Whether a finger hides what it drags. The pointer of a mouse doesn't.</summary>
    protected static bool is_finger_in_the_way => !Touches.HasMouse;

    protected static float Centimeters(float length) => kx.core.Display.GetCentimetersToPixels(length);

    /// <summary>Finds the point of the course under a point of the screen.</summary>
    /// <param name="normal">Zero beside the course, where the point lies at height 0.</param>
    protected bool PickGround(Vec2 screen, out Vector3 point, out Vector3 normal)
    {
        if (camera_work.ScreenToRay(screen, out Vector3 start, out var direction)
            && Get<simulation.Level>(COMs.SimulationLevel).IntersectRayToLand(start, direction, out _, out point, out normal)) return true;
        normal = Vector3.zero;
        return camera_work.ScreenToWorldPoint(screen, out point);
    }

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
