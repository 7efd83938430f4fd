using indicator;
using kx.gameplay.movie;
using kx.resource;
using Zarvo.Engine;

namespace scene;

/// <summary>Plays the maker's movie and the game's, then goes on to the title, or to the maintenance board.</summary>
public class StartingLogo : kx.gameplay.scene.Scene
{
    /// <summary>What is seen before, between and after the movies, until the title is there.</summary>
    public static readonly Colour kSky = "#8FD8FF";

    const string CanvasPath = "ui/bundle/starting_logo", LogoMovieFile = "korvexal_3sec.mp4", ZarvoMovieFile = "korvexal_zarvo_movie.mp4";
    const int kHiddenControls = 3, kCancelOnInput = 2;

    Instance<Node>? logo_;

    protected override bool LoadRequest() => (logo_ = Api.LoadRequest<Node>(CanvasPath, ResourceErrorAction.Title, null)) != null;

    protected override bool WaitLoading() => logo_!.load_finish;

    protected override bool AfterLoad()
    {
        logo_!.GetInstance();
        PlayLogoMovie();
        return true;
    }

    protected override void Term()
    {
        OSIndicator.Stop();
        Api.DisposeInstance(logo_);
        logo_ = null;
        base.Term();
    }

    void PlayLogoMovie() => PlayMovie(LogoMovieFile, kHiddenControls, PlayGameMovie);
    void PlayGameMovie() => PlayMovie(ZarvoMovieFile, kCancelOnInput, RequestNextScene);

    void PlayMovie(string file, int mode, Action next)
    {
        MoviePlay.SetMode(mode);
        OSIndicator.Set();
        OSIndicator.Start();
        MoviePlay.PlayMovie(file, download: false, () =>
        {
            // The movie outlives a scene that somebody else has replaced.
            if (logo_ != null) next();
        }, OSIndicator.Stop);
    }

    static void RequestNextScene() =>
        kernel.SceneManager.RequestReplaceScene(com.error.Handler.Current?.CheckTotalMaintenance() == true ? IDs.kMaintenance : IDs.kTitle);
}
