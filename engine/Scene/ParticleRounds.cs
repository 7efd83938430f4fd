namespace Zarvo.Engine;

/// <summary>Phase 6: moves the particles that live.</summary>
sealed class ParticleRounds
{
    public void Step() { }
}
