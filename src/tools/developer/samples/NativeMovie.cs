using Zarvo.Engine;

namespace sample;

/// <summary>The screen of <see cref="NativeMovie"/>.</summary>
public sealed class NativeMovieCreator : DebugBehaviourBase
{
    public const string PREFAB_NAME = "work/sample/NativeMovie/native_movie";

    public override string GetPrefabName() => PREFAB_NAME;

    protected override void OnAwake() => Create();
}

/// <summary>Plays the movie whose path is typed in, on the whole screen.</summary>
public sealed class NativeMovie : Behaviour
{
    public TextField? nameField;

    public void StartLocalPlay() => MoviePlay(false);
    public void StartDownloadPlay() => MoviePlay(true);

    public void MoviePlay(bool download)
    {
        if (nameField is not { Content: { Length: > 0 } path }) return;
        ToolSupport.ShowBusySign();
        kx.gameplay.movie.MoviePlay.PlayMovie(path, download, () => Log.Info("PlayMovie End"), () =>
        {
            Log.Info("PlayMovie Start");
            indicator.OSIndicator.Stop();
        });
    }

    protected override void OnCreated() => Node.BindButtons(StartLocalPlay, StartDownloadPlay);

    protected override void OnDestroyed() => kx.gameplay.movie.MoviePlay.Stop();
}
