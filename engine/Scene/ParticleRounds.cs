namespace Zarvo.Engine;

/// <summary>Phase 6: moves the particles of all systems.</summary>
sealed class ParticleRounds
{
    uint seed;

    /// <summary>The systems that are switched on.</summary>
    public List<ParticleSystem> Systems { get; } = [];

    /// <summary>The seed for a new system. Seeds are the same in each run, whatever random numbers the program draws.</summary>
    public uint NextSeed() => (++seed * 0x9E3779B9) | 1;

    public void Step()
    {
        foreach (var system in Systems) system.Advance(Time.Step * system.Speed);
    }
}
