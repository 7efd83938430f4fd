namespace Zarvo.Engine;

/// <summary>Shines along its node's +z on the layers in its mask. Layers that are in no light's mask get a standard light.</summary>
public sealed class Light : Behaviour
{
    public Colour Colour { get; set; } = Colour.White;
    public float Strength { get; set; } = 1;
    public int LayerMask { get; set; } = Layers.All;

    // A light that is off still counts for the layers in its mask: they are dark.
    protected override void OnCreated() => App.Current.Renderer.Lights.Add(this);
    protected override void OnDestroyed() => App.Current.Renderer.Lights.Remove(this);
}
