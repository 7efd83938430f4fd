using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Renders a character's model once into the texture image of its node, so that it can be shown among the pictures of a screen.</summary>
public sealed class Portrait : Behaviour
{
    /// <summary>The sides of the picture, and the height of the ground above its lower edge, both in diameters of the character's body.</summary>
    public const float Side = 1.8f, Ground = 0.08f;

    const float Distance = 8, Pitch = 9;

    /// <summary>Where the model is rendered, far from anything else that is drawn.</summary>
    static readonly Vec3 studio = new(0, -500, 0);

    RenderTarget? picture;

    public int ModelId { get; set; }
    /// <summary>How far the character looks to the right of the screen, in degrees.</summary>
    public float Turn { get; set; }

    protected override void OnStarted()
    {
        var pixels = (int)(((RectNode)Node).Size.X * Math.Max(1.5f, Screen.RealHeight / 1136f));
        picture = new(pixels, pixels, depthBits: 24, samples: 4);
        var layer = Layers.Find(gpu.Layers.kLayerNameOffScreen);
        var model = Assets.LoadNow<Template>($"model/character/{ModelId:D7}").Create();
        model.SetLayer(layer, all: true);
        model.Position = studio;
        model.Angles = new(0, -Turn, 0);
        kx.engineextensions.RendererExtensions.SetUniformWithVector3(model, "_LightDirection", new Vec3(-0.35f, -0.7f, -0.6f).Normalized);

        var eye = World.Add(new Node("portrait") { Angles = new(Pitch, 180, 0) }.With(new Camera
        {
            Enabled = false, Target = picture, Background = Colour.Clear, LayerMask = 1 << layer, Near = 1, Far = 2 * Distance,
            FieldOfView = 2 * float.RadiansToDegrees(MathF.Atan(Side / 2 / Distance)),
        }));
        eye.Position = studio + new Vec3(0, Side / 2 - Ground - 0.56f, 0) - eye.Forward * Distance;
        eye.Get<Camera>().Render();
        model.Active = false;
        model.Destroy();
        eye.Destroy();
        Get<TextureImage>().Texture = picture;
        Get<TextureImage>().Colour = Colour.White;
    }

    protected override void OnDestroyed() => picture?.Destroy();
}
