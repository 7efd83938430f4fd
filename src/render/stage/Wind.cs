/*
 * Loads three breeze sequences and plays the one that fits the wind's strength. Setup requires the
 * ASM manager first, then loads the sequences and creates them in the order of kPaths. PlayWind
 * places the chosen breeze upwind of the course, facing along the wind, and AllStop ends those
 * that are active.
 */
using kx.core.math;
using Zarvo.Engine;
using Sequence = kx.frontend.asm.ASM;

namespace com.tessarunvald.renderer.game;

/// <summary>Shows the wind as one of three breezes that blow over the course.</summary>
public sealed class Wind : AssetRender<Wind.Resources>
{
    public enum Resources { ASMBreezeForLow, ASMBreezeForMid, ASMBreezeForHigh, Max }
    public enum WindModes { Low, Mid, Hight, Max }

    /// <summary>
    /// The order must match Resources and WindModes, because positions in this array are cast to
    /// the former and breezes_ is indexed by the latter.
    /// </summary>
    static readonly string[] kPaths = ["asm/wind/breeze_low", "asm/wind/breeze_mid", "asm/wind/breeze_high"];

    /// <summary>The sequences by wind mode.</summary>
    Sequence[] breezes_ = [];

    /// <param name="wind_power">From 1 to 6; 0 stops the wind.</param>
    public bool PlayWind(int wind_power, Vector3 direction)
    {
        if (wind_power == 0) return AllStop();
        if (breezes_.Length == 0) return false;
        var level = gameplay_parameter.level;
        // Two strengths share a breeze: 1 and 2 give 0, 3 and 4 give 1, 5 and 6 give 2. Other
        // values fall back to Low, as 7 would index past the end.
        var breeze = breezes_[wind_power is >= 1 and <= 6 ? (wind_power - 1) / 2 : (int)WindModes.Low];
        // Starts half the level's diagonal before the centre: 25 for a flat level of 30 by 40.
        // This expects a direction of length 1.
        Place(breeze, (level.center - direction * ((level.max - level.min).Length() / 2)).ToEngine(), Quaternion.Look(direction.ToEngine()));
        breeze.Play(kPlay);
        return true;
    }

    public bool AllStop()
    {
        foreach (var breeze in breezes_)
            if (breeze.root.Active) breeze.Stop();
        return breezes_.Length > 0;
    }

    protected override bool IsDecoration() => true;
    protected override bool SetupPhase() =>
        AddInitializePhases(RequireASMManagerPhase) && AddLoadPhases() && AddInitializePhases(CreateBreezePhase);
    protected override bool RequestResources() => kPaths.Index().All(path => LoadASM((Resources)path.Index, path.Item));

    protected override void Shutdown()
    {
        breezes_ = [];
        base.Shutdown();
    }

    bool CreateBreezePhase(double time_step, out bool completed)
    {
        breezes_ = [.. kPaths.Select((_, i) => CreateASM((Resources)i)).OfType<Sequence>()];
        // OfType drops sequences that could not be created, which would shift the later ones, so a
        // shorter array fails the phase.
        return completed = breezes_.Length == kPaths.Length;
    }
}
