using Zarvo.Benchmarks;
using Zarvo.Engine;

Log.Level = LogLevel.Warning;
if (WholeCases.Answer(args)) return 0;

// The cases are in the static property "All" of any class that has one.
var cases = typeof(Case).Assembly.GetTypes().OrderBy(type => type.Name)
    .SelectMany(type => type.GetProperty("All")?.GetValue(null) as IEnumerable<Case> ?? []);

// A case whose work fails only measures how fast it fails, and such a failure is logged.
var complaints = 0;
Log.Written += (level, _) => complaints += level >= LogLevel.Warning ? 1 : 0;

var broken = 0;
foreach (var c in cases.Where(c => args.Length == 0 || args.Contains(c.Part)))
{
    complaints = 0;
    var median = new[] { c.Measure(), c.Measure(), c.Measure() }.Order().ElementAt(1);
    // Shared machines are noisy, so the run only fails when a value is more than one and a half times its limit.
    var isBroken = median > c.Limit * 1.5 || complaints > 0;
    if (isBroken) broken++;
    var mark = complaints > 0 ? $"  FAILED with {complaints} lines in the log" : isBroken ? "  BROKEN" : median > c.Limit ? "  over" : "";
    Console.WriteLine($"{c.Part,-12} {c.Name,-66} {median,12:0.####} {c.Unit,-6} limit {c.Limit:0.####}{mark}");
}
return broken == 0 ? 0 : 1;
