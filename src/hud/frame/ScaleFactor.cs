using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud;

/// <summary>The scale of the HUD's canvases, which are laid out for 640 × 1136.</summary>
public static class ScaleFactor
{
    static readonly Vec2 kReference = new(640, 1136);

    /// <summary>Screen pixels for each canvas unit. Turning the screen does not shrink the HUD, and a longer screen does not enlarge it.</summary>
    public static float GetResolutionScale()
    {
        float shorter = Math.Min(Screen.Width, Screen.Height), longer = Math.Max(Screen.Width, Screen.Height);
        return Math.Min(shorter / kReference.X, longer / kReference.Y);
    }

    /// <summary>Screen pixels for each unit of an upright canvas that fits into the screen as it is.</summary>
    public static float GetUprightScale() => Math.Min(Screen.Width / kReference.X, Screen.Height / kReference.Y);

    public static Vec2 GetReferenceResolution(float scaleFactor) => scaleFactor <= 1e-4f ? kReference : kReference / scaleFactor;

    /// <summary>Puts a tree on a render layer, and its canvas, if it has one, in front of a camera.</summary>
    public static void Attach(Node instance, Camera camera, int layer)
    {
        instance.SetLayer(layer, all: true);
        if (!instance.TryGet<Canvas>(out var canvas)) return;
        canvas.Camera = camera;
        canvas.Distance = (float)CameraPlaneDistance.GameHUD;
        canvas.ScaleFactor = GetResolutionScale();
        canvas.Reference = GetReferenceResolution(GetResolutionScale());
    }
}
