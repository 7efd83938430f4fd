using Zarvo.Engine;

namespace Zarvo.Gallery;

/// <summary>
/// Runs the gallery. "./play gallery" opens the list of scenes, "./play gallery NAME" opens one scene, and "./play gallery all" saves a
/// picture of each. With "--png DIR" a picture of the named scene is saved too, unless "--touches FILE" says which pictures to take.
/// </summary>
public static class Gallery
{
    /// <summary>All scenes. Those of the game come first, those of the engine last.</summary>
    public static IReadOnlyList<Scene> Scenes { get; } =
    [
        .. GameScenes.All,
        .. CourseScenes.All,
        .. GimmickScenes.All,
        .. StudioScenes.All,
        .. PieceScenes.All,
        .. PopupScenes.All,
        .. LegacyScenes.All,
        .. UiScenes.All,
        .. MotionScenes.All,
        .. DrawingScenes.All,
        .. EngineScenes.All,
    ];

    public static int Run(StartOptions options, string name)
    {
        if (name == "") return App.Run(options, () => FrontPage.Show(hasBackButton: options.Pictures is null));
        // A name also opens all scenes that begin with the same word.
        var wanted = Scenes.Where(scene => name == "all" || scene.Name == name || scene.Name.StartsWith(name + " ")).ToArray();
        if (wanted.Length == 0)
        {
            Console.Error.WriteLine($"There is no scene \"{name}\". There are: {string.Join(", ", Scenes.Select(scene => scene.Name))}.");
            return 1;
        }
        var isPhotographed = name == "all" || options is { Pictures: not null, Touches: null };
        if (isPhotographed) return wanted.Max(scene => WritePicture(options, scene));
        return App.Run(options, () => FrontPage.Show(wanted[0], hasBackButton: options.Pictures is null));
    }

    static int WritePicture(StartOptions options, Scene scene) => App.Run(options with
    {
        // Draws every step, however slow the machine is.
        Fast = true,
        Pictures = options.Pictures ?? "out/gallery",
        Touches = scene.Touches is { } file ? Path.Combine(AppContext.BaseDirectory, file) : null,
    }, () =>
    {
        scene.Start();
        World.Add(new Node("photographer")).Add(new Photographer(scene));
    });

    sealed class Photographer(Scene scene) : Behaviour
    {
        protected override void Update()
        {
            if (Time.Steps != scene.PictureStep) return;
            App.SavePicture(scene.Name);
            App.Quit();
        }
    }
}
