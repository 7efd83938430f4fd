using Zarvo.Tools;

// Films one take for content/movies/make.sh, which cuts and packs them.
switch (args)
{
    case [var folder, "logo"]:
        LogoTake.Film(folder);
        return 0;
    case [var folder, var stage, var degrees, var power, var first, var frames]:
        new ShotTake(int.Parse(stage), int.Parse(degrees), float.Parse(power)).Film(folder, int.Parse(first), int.Parse(frames));
        return 0;
    default:
        Console.Error.WriteLine("Give FOLDER logo, or FOLDER STAGE DEGREES POWER FIRST_FRAME FRAMES.");
        return 2;
}
