/*
 * Lets a test script a component's children, phases and loading through public fields, then read
 * the course of its life from Calls as one string. Setup reads Children and Phases, so a test has
 * to fill them before the component is set up.
 */
namespace Zarvo.Tests.framework;

/// <summary>
/// Writes down its calls: phases as letters ("." asks to be called again, "!" fails), P, F and T for Process, Finish and Term.
/// </summary>
class Staged : kx.gameplay.com.Component
{
    public List<(PhaseCategories Category, string Script)> Phases = [];
    public string Calls = "";
    public int Accepted, Children, LoadCalls = 1;
    public Action? WhenRunning;

    public Staged? FirstChild => GetChild<Staged>(0);

    protected override int GetCapacityChild() => Children;

    protected override bool AddChildPhase()
    {
        for (var key = 0; key < Children; key++) AddChild<Staged>(key);
        return true;
    }

    protected override bool SetupPhase()
    {
        foreach (var (category, script) in Phases)
        {
            if (script == "refuse") return false;
            // Each phase has its own count, kept between its calls: for "a.." left goes 2, 1, 0,
            // so two calls report incomplete and the third completes.
            var left = script.Count(c => c == '.');
            Accepted += AddPhase(category, (float _, out bool completed) =>
            {
                Calls += script[0];
                completed = left-- <= 0;
                return script[0] != '!';
            }) ? 1 : 0;
        }
        return true;
    }

    /// <summary>
    /// The default of 1 ends the wait at the first call; 3 gives false twice and then true.
    /// </summary>
    protected override bool WaitLoading() => --LoadCalls <= 0;
    protected override void Finish() => Calls += "F";
    protected override void Term() => Calls += "T";

    protected override void Process()
    {
        Calls += "P";
        WhenRunning?.Invoke();
    }
}
