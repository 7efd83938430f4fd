/*
 * Photographs one node at a time into a reusable render target and hands the result to a listener.
 * After Initialize, a picture needs ReserveRenderTexture and SetTarget, then Take, which returns
 * false if either is missing. Take only arms the camera; AfterRender reads the pixels back once
 * they are drawn and raises the event. OffscreenRenderQueue drives these calls and releases the
 * target when no request is left.
 */
using Zarvo.Engine;

namespace gpu;

/// <summary>A camera that takes pictures of single nodes. It draws with all others at the end of a step, and reads back then.</summary>
public sealed class RenderTexture : Behaviour
{
    public static readonly int MaxWidth = 256;
    public static readonly int MaxHeight = 256;

    int width_, height_;
    RenderTarget? render_texture_;
    Camera? camera_;
    Node? target_;
    /// <summary>
    /// True from a successful Take until AfterRender, so a second Take in between is refused.
    /// </summary>
    bool wait_taking_;

    /// <summary>Raised with the picture, which the listener then owns, and true; or with null and false.</summary>
    public event Action<Texture?, bool>? FinishedTakingEvent;

    public bool Initialize()
    {
        if (camera_ != null) return false;
        camera_ = Node.Add(new Camera { Enabled = false, Background = Colour.Clear, LayerMask = 1 << Layers.offscreen });
        kx.lowlevelrender.Layer.SetLayer(Node, Layers.offscreen);
        return true;
    }

    public bool IsReserved() => render_texture_ != null;

    public bool ReserveRenderTexture()
    {
        if (camera_ == null) return false;
        // Made at full size once and reused, since smaller pictures fill only part of it.
        camera_.Target = render_texture_ ??= new(MaxWidth, MaxHeight, depthBits: 24, samples: 2);
        return true;
    }

    public void ReleaseRenderTexture()
    {
        if (camera_ != null)
        {
            camera_.Enabled = false;
            // Detached first, so that the camera does not keep a destroyed target.
            camera_.Target = null;
        }
        render_texture_?.Destroy();
        render_texture_ = null;
    }

    /// <summary>Sets what the camera looks at, and from where. Canvases in the target are shown by this camera.</summary>
    public bool SetTarget(Node? target, Vec3 camera_position, Quaternion camera_orientation, float near, float far, float fov)
    {
        if (camera_ == null || !target.Exists()) return false;
        camera_.Near = near;
        camera_.Far = far;
        camera_.FieldOfView = fov;
        camera_.Enabled = false;
        Node.WorldPosition = camera_position;
        Node.WorldRotation = camera_orientation;
        foreach (var canvas in target.All<Canvas>())
        {
            canvas.Mode = CanvasMode.Camera;
            canvas.Camera = camera_;
        }
        target_ = target;
        return true;
    }

    public bool Take(int width, int height)
    {
        if (!target_.Exists() || camera_ == null || render_texture_ == null) return false;
        if (wait_taking_)
        {
            kx.Log.Error(dna.LogChannel.kGPU, "now taking");
            return false;
        }
        width_ = width;
        height_ = height;
        // The viewport is a fraction of the target: a width of 128 gives 128 / 256 = 0.5, matching
        // the 128 pixels that AfterRender reads.
        camera_.Viewport = new(0, 0, (float)width / MaxWidth, (float)height / MaxHeight);
        kx.lowlevelrender.Layer.SetLayer(target_, Layers.offscreen);
        wait_taking_ = true;
        camera_.Enabled = true;
        return true;
    }

    protected override void AfterRender(Camera camera)
    {
        if (!wait_taking_) return;
        // Reset before the event is raised, so that a listener may call Take again from its
        // handler.
        wait_taking_ = false;
        camera.Enabled = false;
        Texture? picture = null;
        // A target destroyed since Take yields null and false.
        if (render_texture_ != null && target_.Exists()) picture = render_texture_.Read(new(0, 0, width_, height_));
        else kx.Log.Fatal(dna.LogChannel.kGPU, "not initialized");
        FinishedTakingEvent?.Invoke(picture, picture != null);
    }

    protected override void OnDestroyed()
    {
        // Listeners go first, so a picture still pending is not reported.
        FinishedTakingEvent = null;
        ReleaseRenderTexture();
        camera_ = null;
        target_ = null;
        wait_taking_ = false;
    }
}
