namespace Zarvo.Engine;

public enum CameraClear { Colour, Depth, Nothing }

/// <summary>
/// Looks along its node's +z. Cameras draw in ascending <see cref="Depth"/>, equal ones in order of creation, and only the
/// layers in their mask.
/// </summary>
public sealed class Camera : Behaviour
{
    public float Depth { get; set; }
    public CameraClear Clear { get; set; }
    public Colour Background { get; set; } = Colour.Black;
    public int LayerMask { get; set; } = Layers.All;

    /// <summary>Vertical field of view in degrees.</summary>
    public float FieldOfView { get; set; } = 60;
    public bool IsParallel { get; set; }
    /// <summary>Half the height of a parallel view.</summary>
    public float HalfHeight { get; set; } = 5;
    public float Near { get; set; } = 0.3f;
    public float Far { get; set; } = 1000;

    /// <summary>Fractions of the screen or target, from the bottom left.</summary>
    public Rectangle Viewport { get; set; } = Rectangle.Unit;
    /// <summary>Width by height, from the viewport unless set.</summary>
    public float Aspect { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public void ResetAspect() => throw new NotImplementedException();

    /// <summary>Null is the screen.</summary>
    public RenderTarget? Target { get; set; }
    /// <summary>Takes depth from another target than colour.</summary>
    public RenderTarget? DepthTarget { get; set; }

    /// <summary>View space looks along −z; clip depth runs from −w to w.</summary>
    public Matrix View => throw new NotImplementedException();
    public Matrix Projection => throw new NotImplementedException();
    /// <summary>Stays in force, whatever field of view or planes are set later, until <see cref="ResetProjection"/>.</summary>
    public void SetProjection(Matrix matrix) => throw new NotImplementedException();
    public void ResetProjection() => throw new NotImplementedException();

    /// <summary>Draws everything with one shader: materials whose shader has the same tag.</summary>
    public Shader? Replacement { get; set; }

    /// <summary>Draws at once, besides the regular drawing.</summary>
    public void Render() => throw new NotImplementedException();

    // Screen points are pixels of the virtual screen; z is the distance along the view.
    public Vec3 WorldToScreen(Vec3 point) => throw new NotImplementedException();
    public Vec3 ScreenToWorld(Vec3 point) => throw new NotImplementedException();
    /// <summary>Starts on the near plane.</summary>
    public Ray RayThrough(Vec2 screenPoint) => throw new NotImplementedException();
}
