using Zarvo.Engine;
using RenderTarget = Zarvo.Engine.RenderTarget;

namespace kx.lowlevelrender.offscreen;

/// <summary>
/// Draws what stands on the off-screen layer into a picture, once. Create it, put nodes on its layer, give it a picture and a camera,
/// call <see cref="BeginRender"/> each frame until it says yes, and wait for <see cref="render_finish"/>. One picture is drawn at a
/// time in the whole program, since all share the layer.
/// </summary>
public sealed class RenderTextureBase : Behaviour
{
    public const string RENDER_TEXTURE_ROOT_NAME = "RenderTextureRoot";
    public const string RENDER_TEXTURE_BASE_NAME = "RenderTextureInstance";
    public const string OFF_SCREEN_LAYER_NAME = "OffScreen";

    static uint game_object_count_;
    static Node? root_game_object_;
    static RenderTextureBase? execute_render_texture_;

    public static int layer => Layers.Find(OFF_SCREEN_LAYER_NAME);

    public RenderTarget? render_texture { get; private set; }
    public Zarvo.Engine.Camera? render_camera { get; private set; }
    public bool render_finish { get; private set; }

    // A picture whose node was destroyed or switched off must not hold up the others.
    static bool IsBusy => execute_render_texture_ is { IsRunning: true, render_finish: false };

    public static RenderTextureBase Create()
    {
        if (!root_game_object_.Exists()) root_game_object_ = World.Add(new Node(RENDER_TEXTURE_ROOT_NAME) { Layer = layer });
        var node = new Node(RENDER_TEXTURE_BASE_NAME + game_object_count_++) { Layer = layer };
        node.SetParent(root_game_object_, keepWorld: false);
        return node.Add<RenderTextureBase>();
    }

    public static void Clear(ref RenderTextureBase? instance)
    {
        if (!instance.Exists() || instance.Node.Parent != root_game_object_) return;
        instance.Node.Destroy();
        instance = null;
    }

    public static void AllClear()
    {
        root_game_object_?.Destroy();
        root_game_object_ = null;
    }

    /// <summary>False when there is a picture already.</summary>
    public bool CreateRenderTexture(int width, int height, int depthBuffer, int antiAliasing = 1)
    {
        if (render_texture != null) return false;
        render_texture = new(width, height, depthBuffer, samples: antiAliasing);
        if (render_camera != null) render_camera.Target = render_texture;
        return true;
    }

    /// <summary>
    /// Creates the camera of the off-screen layer. All present cameras stop showing that layer, unless their own node is on it, like the
    /// thumbnails' camera.
    /// </summary>
    public bool CreateCamera()
    {
        if (render_camera != null) return false;
        foreach (var camera in World.Cameras)
            if (layer >= 0 && camera.Node.Layer != layer) camera.LayerMask &= ~(1 << layer);
        render_camera = Node.Add(new Zarvo.Engine.Camera
        {
            Enabled = false, LayerMask = 1 << layer, Background = Colour.Clear, Target = render_texture,
        });
        return true;
    }

    public bool SetLayerGameObject(Node? obj)
    {
        if (layer < 0 || !obj.Exists()) return false;
        Layer.SetLayer(obj, layer);
        return true;
    }

    public bool BeginRender()
    {
        if (render_finish || render_camera == null || IsBusy) return false;
        execute_render_texture_ = this;
        render_camera.Enabled = true;
        return true;
    }

    public void Term()
    {
        render_camera?.Destroy();
        render_texture?.Destroy();
        render_camera = null;
        render_texture = null;
    }

    protected override void AfterRender(Zarvo.Engine.Camera camera)
    {
        if (camera != render_camera || !camera.Enabled || render_finish) return;
        camera.Enabled = false;
        render_finish = true;
    }

    protected override void OnDestroyed() => Term();
}
