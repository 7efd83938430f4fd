using Zarvo.Engine;
using Zarvo.Gallery;

StartOptions options;
try { options = StartOptions.Parse(args); }
catch (ArgumentException e)
{
    Console.Error.WriteLine(e.Message);
    return 2;
}

if (options.Rest is not ([] or ["gallery", ..]))
{
    Console.Error.WriteLine("After \"gallery\" comes the name of a scene, or \"all\" for a picture of each. Options: "
        + "--touches FILE, --png DIR, --data DIR, --trust FILE, --samples N, --fast, --hidden.");
    return 2;
}
// Some scenes have names of two words.
return Gallery.Run(options, string.Join(' ', options.Rest.Skip(1)));
