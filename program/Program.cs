using Zarvo.Engine;
using Zarvo.Gallery;

StartOptions options;
try { options = StartOptions.Parse(args); }
catch (ArgumentException e)
{
    Console.Error.WriteLine(e.Message);
    return 2;
}

// "gallery", and then the name of a scene.
return Gallery.Run(options, options.Rest.ElementAtOrDefault(1));
