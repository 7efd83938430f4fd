/*
 * Starts the program in the way that the first word of the command line selects. The options are
 * parsed first, then the word is looked up in a table, and the chosen function's result becomes
 * the exit code. A word that is not in the table leads to the list of ways and options instead,
 * and bad arguments end with code 2.
 */
using Zarvo;
using Zarvo.Engine;
using Zarvo.Gallery;

// The ways to start the program: the first word of the command line, its arguments, a description, and the code that runs.
(string Word, string Arguments, string Text, Func<StartOptions, string[], int> Run)[] ways =
[
    ("", "", "Plays the game.", (options, _) => Game.Run(options)),
    ("stage", "[ID [ITEM ...]]", "Plays one stage without the screens before it, with saves of its own.", PlayStage),
    ("edit", "[FILE | COURSE]", "Opens the level editor. Hold the mouse button still for its menus.",
        (options, words) => Game.Run(options, () => EditorLauncher.Open(words.FirstOrDefault()))),
    ("thumbnails", "", "Shows the thumbnails of the items.",
        (options, _) => Game.Run(options, () => World.Add(new Node("item thumbnails").With(new ItemThumbnailMain())))),
    ("dev", "", "Opens the developer tools, with saves and a server of their own.", (options, _) => DeveloperStart.Run(options)),
    ("server", "[--name HOST]", "Runs a server for friends: for this machine, or with a name for all. Also --port N, --certificate PEM.",
        (options, _) => Hosting.RunServer(options)),
    ("gallery", "[NAME | all]", "Shows every visible thing by itself; \"all\" writes a picture of each.",
        (options, words) => Gallery.Run(options, string.Join(' ', words))),
];

StartOptions parsed;
// An ArgumentException from either call ends the program with its message alone, before anything
// has started.
try { parsed = Hosting.Join(StartOptions.Parse(args)); }
catch (ArgumentException e)
{
    Console.Error.WriteLine(e.Message);
    return 2;
}

var word = parsed.Rest is [var first, ..] ? first : "";
// When no entry matches, Find returns a default tuple whose Run is null, so the pattern fails and
// control goes on to the help below.
if (Array.Find(ways, way => way.Word == word).Run is { } run) return run(parsed, [.. parsed.Rest.Skip(1)]);

// Help that was asked for goes to standard output with code 0; after an unknown word the same list
// goes to the error output with code 2.
var isAsked = word is "--help" or "-h";
var output = isAsked ? Console.Out : Console.Error;
if (!isAsked) output.WriteLine($"There is no \"{word}\".");
foreach (var way in ways) output.WriteLine($"{$"{Game.Command} {way.Word} {way.Arguments}",-32}{way.Text}");
output.WriteLine("""

    --data DIR                      Keeps all saved files in this folder.
    --touches FILE                  Plays the touches of a script.
    --png DIR                       Writes the script's pictures to this folder.
    --server URL                    Plays on a friend's server, with saves of its own.
    --trust FILE                    Trusts one more certificate.
    --samples N                     Smooths edges with this many samples.
    --fast                          Runs as fast as the machine allows.
    --hidden                        Draws, but shows no window.
    """);
return isAsked ? 0 : 2;

static int PlayStage(StartOptions options, string[] words)
{
    List<int> numbers = [];
    // All words are checked before the game starts, so "stage 5 x" ends here with code 2.
    foreach (var word in words)
    {
        if (!int.TryParse(word, out var number))
        {
            Console.Error.WriteLine($"\"{word}\" is not a number.");
            return 2;
        }
        numbers.Add(number);
    }
    // With saves of its own, since a trial must neither count as a play nor take the place of one that was interrupted.
    options = options with { Data = Path.Combine(options.Data ?? Folders.UsualData, "trial") };
    // The first number is the stage, or 1 if there is none, and the rest are items: "stage 5 2 3"
    // opens stage 5 with items 2 and 3.
    return Game.Run(options, () => StageLauncher.Open(numbers.FirstOrDefault(1), [.. numbers.Skip(1)]));
}
