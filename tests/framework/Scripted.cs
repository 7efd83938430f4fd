using com.tessarunvald;

namespace Zarvo.Tests.framework;

/// <summary>A component whose phases are given as texts. Each letter is one call, "." asks to be called again, and "!" fails.</summary>
class Scripted : COM
{
    public List<(PhaseCategories Category, string Script)> Phases = [];
    public string Calls = "";
    public int Accepted, Shutdowns;

    protected override bool SetupPhase()
    {
        foreach (var (category, script) in Phases)
        {
            var left = script.Count(c => c == '.');
            Accepted += AddPhase(category, (double _, out bool completed) =>
            {
                Calls += script[0];
                if (script[0] == '?') throw new InvalidOperationException("thrown");
                completed = left-- <= 0;
                return script[0] != '!';
            }) ? 1 : 0;
        }
        return true;
    }

    protected override void Shutdown() => Shutdowns++;
}
