namespace Zarvo.Benchmarks;

/// <summary>One figure that must stay below its limit.</summary>
/// <param name="Part">The room it belongs to, as in "./bench engine".</param>
/// <param name="Measure">Sets the scene, measures and returns the figure in <paramref name="Unit"/>.</param>
public sealed record Case(string Part, string Name, double Limit, string Unit, Func<double> Measure);
