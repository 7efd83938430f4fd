namespace sample.particle2d;

/// <summary>Particles behind a canvas and in front of it, each with a button that switches it.</summary>
public sealed class SampleParticle2DView() : SampleParticleView(kCanvas, sortingOrder: 1, kBackParticle, kFrontParticle)
{
    public const string kCanvas = "work/sample/Particle2D/sample_2d_particle_base";
    public const string kBackParticle = "work/sample/Particle2D/back_particle", kFrontParticle = "work/sample/Particle2D/front_particle";

    protected override bool SetupCanvas() =>
        AddCanvasButtonClickEvent("button_back", () => GetParticle(0).Active ^= true, 0, kClickSound)
        && AddCanvasButtonClickEvent("button_front", () => GetParticle(1).Active ^= true, 0, kClickSound);
}
