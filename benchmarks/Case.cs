namespace Zarvo.Benchmarks;

/// <summary>One measured value that must stay below its limit.</summary>
/// <param name="Part">The part of the project to which it belongs, as in "./bench engine".</param>
/// <param name="Measure">Prepares everything, measures, and returns the value in <paramref name="Unit"/>.</param>
public sealed record Case(string Part, string Name, double Limit, string Unit, Func<double> Measure);
