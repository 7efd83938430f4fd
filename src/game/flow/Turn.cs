/*
 * Keeps the turn number and whether the turn belongs to this player. PlayStartATurn updates both,
 * asking the ball that the Initialize phase looked up. InitialState sets the number to 0, so the
 * first start makes it 1.
 */
namespace com.tessarunvald.game;

/// <summary>Counts the turns of a game, from 1.</summary>
public class Turn : COM
{
    rna.tessarunvald.game.Turn rna_turn_;
    com.tessarunvald.simulation.Ball? simulation_ball_;

    public int turn => rna_turn_.turn;
    /// <summary>It is the turn of the player at this device.</summary>
    public bool mine_turn { get; private set; }

    public bool PlayStartATurn()
    {
        if (!IsInitialized()) return false;
        rna_turn_.turn++;
        simulation_ball_!.ActiveUserToMineUser(out var mine);
        mine_turn = mine;
        return true;
    }

    public bool CreateTurnBinary(out byte[]? binary)
    {
        binary = null;
        return IsInitialized() && rna_turn_.ToBinary(rna.tessarunvald.game.Turn.kVersion, out binary!);
    }

    public override bool InitialState()
    {
        rna_turn_.turn = 0;
        mine_turn = false;
        return true;
    }

    /// <summary>
    /// Reads the number back from the snapshot of a resumed game: after a saved 5, the next start
    /// gives 6. mine_turn is not restored here.
    /// </summary>
    public override bool InitialLatestTurnState() =>
        rna.tessarunvald.game.Turn.FromBinary(gameplay_parameter.dna_rajoin?.latest_turn.turn, ref rna_turn_);

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, WaitForBallPhase);

    protected override void Shutdown()
    {
        rna_turn_.turn = 0;
        mine_turn = false;
        simulation_ball_ = null;
    }

    bool WaitForBallPhase(double time_step, out bool completed)
    {
        // Stays incomplete until the ball is found, because PlayStartATurn uses it without a null
        // check.
        completed = coms.TryGet(COMs.SimulationBall, out simulation_ball_);
        return true;
    }
}
