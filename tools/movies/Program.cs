/*
 * Picks the movie by the shape of the arguments; the words of a stroke arrive separately and are
 * joined again for parsing. Other shapes print the usage and return 2.
 */
using Zarvo.Content;
using Zarvo.Tools;

// Records one movie for content/movies/make.sh, which cuts and compresses them.
switch (args)
{
    case [var folder, "logo"]:
        LogoTake.Film(folder);
        return 0;
    case [var folder, var stage, var first, var frames, .. var stroke]:
        new ShotTake(int.Parse(stage), PlannedStroke.Parse(string.Join(' ', stroke))).Film(folder, int.Parse(first), int.Parse(frames));
        return 0;
    default:
        Console.Error.WriteLine("Give FOLDER logo, or FOLDER STAGE FIRST_FRAME FRAMES STROKE.");
        return 2;
}
