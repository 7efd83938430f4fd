namespace Zarvo.Engine;

/// <summary>Shines along its node's +z on the layers it claims. Layers that no light claims get a standard light.</summary>
public sealed class Light : Behaviour
{
    public Colour Colour { get; set; } = Colour.White;
    public float Strength { get; set; } = 1;
    public int LayerMask { get; set; } = Layers.All;

    // A light that is off still claims its layers: they go dark.
    protected override void OnCreated() => App.Current.Renderer.Lights.Add(this);
    protected override void OnDestroyed() => App.Current.Renderer.Lights.Remove(this);
}
