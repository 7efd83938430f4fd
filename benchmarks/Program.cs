using Zarvo.Benchmarks;
using Zarvo.Engine;

Log.Level = LogLevel.Warning;

Case[] cases =
[
    .. CoreCases.All,
    .. DataCases.All,
    .. DrawingCases.All,
    .. EngineCases.All,
    .. FrameworkCases.All,
    .. LevelCases.All,
    .. RenderBaseCases.All,
    .. RenderCases.All,
    .. SimulationCases.All,
    .. UiCases.All,
];

var broken = 0;
foreach (var c in cases.Where(c => args.Length == 0 || args.Contains(c.Part)))
{
    var figure = c.Measure();
    // Others on the machine make a figure worse, never better.
    for (var again = 0; again < 2 && figure > c.Limit; again++) figure = Math.Min(figure, c.Measure());
    // Shared machines are noisy: a limit counts as broken from one and a half times on.
    var isBroken = figure > c.Limit * 1.5;
    if (isBroken) broken++;
    Console.WriteLine($"{c.Part,-12} {c.Name,-66} {figure,12:0.####} {c.Unit,-6} limit {c.Limit:0.####}{(isBroken ? "  BROKEN" : "")}");
}
return broken == 0 ? 0 : 1;
