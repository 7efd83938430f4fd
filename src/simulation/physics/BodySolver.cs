namespace kx.physics.baselevel.solver;

/// <summary>Solves contacts between moving bodies, of which there are none: balls pass through each other.</summary>
public class Solver
{
    public void DoSolverBody() { }
}
