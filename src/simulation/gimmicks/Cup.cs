using kx.core.math;
using kx.physics.baselevel.collision;

namespace com.tessarunvald.simulation;

/// <summary>Knows where the cup stands, so that a ball that comes near is stepped more finely. What a ball touches is drawn elsewhere.</summary>
public class Cup : COM
{
    const double kTerritoryRadius = 1.1f;

    Vector3 position_;
    bool appeared_;

    public bool NotifyRequestAppearCup(Vector3 position, Vector3 normal)
    {
        if (!IsInitialized()) return false;
        appeared_ = true;
        position_ = position;
        return true;
    }

    /// <param name="velocity">The way of one step.</param>
    public bool TestTerritoryCup(Vector3 center, double radius, Vector3 velocity)
    {
        double t = 0;
        return appeared_ && IntersectSphereSphere.Detect(center, radius, velocity, position_, kTerritoryRadius, Vector3.zero, ref t);
    }

    public override bool InitialState()
    {
        appeared_ = false;
        return true;
    }

    /// <summary>Takes the cup's place from the snapshot of the drawn cup. Without it, a resumed game would halve other steps than before.</summary>
    public override bool InitialLatestTurnState()
    {
        rna.tessarunvald.game.Cup cup = default;
        if (!rna.tessarunvald.game.Cup.FromBinary(gameplay_parameter.dna_rajoin?.latest_turn.cup, ref cup)) return false;
        appeared_ = cup.appeared;
        position_ = cup.position;
        return true;
    }

    protected override bool SetupPhase() => true;
}
