using kx.core.math;
using Zarvo.Engine;

namespace com.map;

/// <summary>Takes pictures of the course from the light, one for each request, and keeps the matrices with which they were taken.</summary>
public sealed class RendererShadowMap : Behaviour
{
    public const int kTextureWidth = 1024, kTextureHeight = 1024;

    /// <summary>How far from the pictured sphere the light stands.</summary>
    const float kClearance = 110;

    static readonly Vec3 kLightDirection = new Vec3(-0.5f, -1, -0.5f).Normalized;

    RenderTarget? render_texture_;
    Camera? camera_;

    /// <summary>Raised when a picture has been taken.</summary>
    public event Action<bool>? TakedEvent;

    public Texture? texture { get; private set; }
    public Matrix light_view { get; private set; }
    public Matrix light_projection { get; private set; }

    public bool IsInitialized() => texture != null && render_texture_ != null && camera_ != null;

    /// <summary>Requests a picture of a sphere; it is taken with the next frame.</summary>
    public bool Take(Vector3 center, float radius)
    {
        if (!IsInitialized()) return false;
        Node.Active = true;
        Node.Position = center.ToEngine() - kLightDirection * (radius + kClearance);
        Node.LookAt(center.ToEngine());
        return true;
    }

    protected override void OnCreated()
    {
        render_texture_ = new(kTextureWidth, kTextureHeight, 24);
        texture = new(kTextureWidth, kTextureHeight) { Wrap = TextureWrap.Clamp };
        camera_ = Node.Add(new Camera
        {
            Target = render_texture_, Background = Colour.White, Near = 1, Far = 200, FieldOfView = 30,
            Replacement = Assets.LoadNow<Shader>("zarvo/shadowmap"),
        });
        Node.Position = new(-10, 0, -10);
        Node.Rotation = Quaternion.Identity;
        Node.Active = false;
    }

    protected override void AfterRender(Camera camera)
    {
        if (!IsInitialized()) return;
        texture!.SetPixels(render_texture_!.Pixels);
        light_view = camera.View;
        light_projection = camera.Projection;
        Node.Active = false;
        TakedEvent?.Invoke(true);
    }

    protected override void OnDestroyed()
    {
        texture?.Destroy();
        render_texture_?.Destroy();
        texture = null;
        render_texture_ = null;
        camera_ = null;
        TakedEvent = null;
    }
}
