/*
 * Takes the chosen courses one at a time: makes the course file, solves the cases demanded of it,
 * writes the level if it differs from the shipped one, and merges the solutions into the shared
 * text file. Solve serves the fresh file as "level/draft", so strokes are tested on the new course
 * and not on the shipped one. Save comes after Solve, which reads the known solutions from the
 * file that Save rewrites. An unsolved case does not stop the run, but it makes the exit code 1.
 */
using kx.resource;
using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Fixtures;
using Zarvo.Tools;

// Builds the courses, finds solutions where they are missing or no longer work, and writes both to content/levels.
// From the repository's root: dotnet run -c Release --project tools/courses -- [--calm] [--anew] [--quick | --thorough] [NAME ...]
const string Folder = "content/levels", SolutionFile = Folder + "/solutions.txt";
// A par solution whose first stroke is weaker than this gets a compass stroke as well: 0.85 does,
// 0.9 does not.
const float FullPower = 0.9f;

var isCalm = args.Contains("--calm");
var isAnew = args.Contains("--anew");
// The number also seeds the solver's random strokes, so the same option repeats the same search.
var tries = args.Contains("--thorough") ? 5000 : args.Contains("--quick") ? 300 : 1200;
var names = args.Where(word => !word.StartsWith("--")).ToArray();
var failures = 0;
foreach (var course in Courses.All.Where(course => names.Length == 0 || names.Contains(course.Name)))
{
    var file = CourseFiles.Make(course.Build);
    var solutions = CourseDemands.Names.Contains(course.Name) ? Solve(course.Name, file) : [];
    if (!IsShipped(course.Name, file, solutions)) CourseFiles.Write(Folder, course.Name, CourseFiles.AddHelp(file, solutions, example: null));
    Save(course.Name, solutions);
}
return failures == 0 ? 0 : 1;

List<Solution> Solve(string name, byte[] file)
{
    using var app = App.WithoutWindow(() =>
    {
        GameContent.Add();
        Assets.Add("level/draft", () => new Bytes(file));
    });
    Manager.CreateResourceManager(512);
    Caddie caddie = new(app, "draft");
    CourseDemands demands = new(name);
    var known = isAnew ? [] : Solution.ParseAll(File.ReadAllText(SolutionFile)).FindAll(solution => solution.Course == name);
    List<Solution> found = [];

    foreach (var fly in demands.IsSolo ? (bool[])[false, true] : [])
        if (caddie.CountFullShots(fly, demands.Par) is { } count)
            Console.WriteLine($"{name}: TOO EASY, won by {count} full {(fly ? "flights" : "rolls")} straight at the target");

    foreach (var (kind, limit) in demands.Cases(caddie).Where(demand => !isCalm || !demand.Case.StartsWith(Solution.Wind)))
    {
        // The solver and Holds both play through this caddie, so it must be set to the case before
        // either is used.
        caddie.Prepare(kind);
        var usesAbilities = caddie.HasAbilityRings && kind != Solution.Safe;
        var keepsGoal = kind is Solution.Par or Solution.Ace;
        Solver solver = new(caddie, tries, usesAbilities, keepsGoal);
        // Known strokes for the case come first, then those found for earlier cases, so one plan
        // can serve several. Only if none holds does the search begin, from the strokes stored as
        // the case's "opening"; with one of these and a limit of 3, it looks for a second and a
        // third.
        var strokes = known.Where(solution => solution.Case == kind).Concat(found).Select(solution => solution.Strokes).FirstOrDefault(Holds) ??
            solver.Solve(known.Find(solution => solution.Case == kind + " opening")?.Strokes ?? [], limit,
                prefersRolls: kind != Solution.Safe);
        if (solver.Endless is { } endless) Console.WriteLine($"{name}, {kind}: NEVER RESTS after {string.Join("; ", endless)}");
        if (strokes == null)
        {
            failures++;
            Console.WriteLine($"{name}, {kind}: NOT SOLVED in {limit}{string.Concat(solver.Report.Select(line => "\n    " + line))}");
            continue;
        }
        found.Add(new(name, kind, strokes));
        // Gives one leeway for each beginning of the plan: how many of twelve small changes to its
        // last stroke do no harm.
        Console.WriteLine($"{found[^1]}    ({strokes.Length} of {limit}; leeway {string.Join(' ', Beginnings(strokes).Select(solver.Leeway))})");

        bool Holds(PlannedStroke[] plan) => plan.Length <= limit && (usesAbilities || plan.All(stroke => stroke.AbilityStep == 0)) &&
            caddie.Play(plan) is { IsInCup: true } end && !(keepsGoal && end.IsGoalTaken) && Beginnings(plan).All(caddie.Forgives);
    }

    caddie.Prepare(Solution.Compass);
    // Without a par solution the comparison with null is false, and no compass stroke is added. A
    // known one is kept only while the first solution still reads the same as a stored line.
    if (found.Find(solution => solution.Case == Solution.Par)?.Strokes[0].Power < FullPower)
        found.Add(known.Find(solution => solution.Case == Solution.Compass && known.Any(old => $"{old}" == $"{found[0]}")) ??
            new(name, Solution.Compass, [new Solver(caddie, tries, usesAbilities: false, keepsGoal: true).FindFullStroke()]));
    caddie.Close();
    Manager.DisposeResourceManager();
    return found;
}

// A course that has not changed keeps its example play.
static bool IsShipped(string name, byte[] file, List<Solution> solutions) =>
    typeof(Courses).Assembly.GetManifestResourceInfo($"levels/{name}.bytes.gz") != null && CourseFiles.Read(name) is var shipped &&
    new com.tessarunvald.level.file.Importer().ImportWithBinary(shipped, out var document) &&
    shipped.AsSpan().SequenceEqual(CourseFiles.AddHelp(file, solutions, document!.replay.example));

// Strokes a, b, c give [a], [a, b] and [a, b, c]. The empty plan is left out, because Leeway needs
// a last stroke.
static IEnumerable<PlannedStroke[]> Beginnings(PlannedStroke[] strokes) => Enumerable.Range(1, strokes.Length).Select(count => strokes[..count]);

// Several of these programs may run at the same time for different courses, so the file is read again before it is written.
static void Save(string name, List<Solution> solutions)
{
    // A named mutex is shared between processes. Reading, merging and writing must all happen
    // while it is held, or one program would overwrite the solutions of another.
    using var turn = new Mutex(false, @"Global\zarvo-solutions");
    turn.WaitOne();
    var text = File.ReadAllText(SolutionFile);
    var byCourse = Solution.ParseAll(text).Where(solution => solution.Course != name).Concat(solutions).ToLookup(solution => solution.Course);
    // The order comes from the list of courses, so it does not depend on which program saves
    // first.
    var groups = Courses.All.Where(course => byCourse.Contains(course.Name)).Select(course => string.Join('\n', byCourse[course.Name]));
    var head = string.Join('\n', text.Split('\n').TakeWhile(line => line.StartsWith('#')));
    File.WriteAllText(SolutionFile, string.Join("\n\n", groups.Prepend(head)) + "\n");
    turn.ReleaseMutex();
}
