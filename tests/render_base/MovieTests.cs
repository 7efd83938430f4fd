using kx.gameplay.movie;
using Zarvo.Engine;
using static kx.gameplay.movie.VideoPlay.PlayState;
using Path = kx.core.Path;

namespace Zarvo.Tests.render_base;

public class MovieTests
{
    [Fact]
    public void A_movie_begins_and_ends_a_second_later_and_only_a_whole_one_is_kept()
    {
        using var server = new FileServer();
        using var app = App.WithoutWindow();
        Path.ResourcePath = server.Address;
        server.Files["b.mp4"] = [1, 2];
        List<string> told = [];
        foreach (var name in (string[])["a.mp4", "b.mp4", "../c.mp4"])
            MoviePlay.PlayMovie(name, true, () => told.Add("end " + name), () => told.Add("start " + name));
        app.Step(10);
        Assert.Equal(3, told.Count);
        app.Step(40);
        Assert.Equal(6, told.Count);
        var cache = Path.GetRootPath(Path.PathType.eTemporaryCache);
        Assert.Equal((false, true), (File.Exists(cache + "a.mp4"), File.Exists(cache + "b.mp4")));
        Assert.Equal(2, server.Asked.Count);
        MoviePlay.PlayMovie("b.mp4", true, null, null);
        app.Step(3);
        Assert.Equal(2, server.Asked.Count);
        Path.ResourcePath = null;
    }

    [Fact]
    public void A_movie_in_a_scene_goes_through_its_states()
    {
        using var app = App.WithoutWindow();
        var movie = VideoPlay.Create(World.Add(new Node("camera")).Add<Camera>());
        List<string> told = [];
        movie.OnErrorReceived = told.Add;
        movie.OnPrepareCompleted = () => told.Add("ready");
        movie.OnStarted = () => told.Add("start");
        movie.OnEnd = () => told.Add("end");
        movie.Stop();
        movie.PlayPrepared(false, false);
        movie.Preload("a.mp4");
        movie.Play("a.mp4", false, false);
        app.Step();
        movie.PlayPrepared(false, true);
        movie.Play("a.mp4", false, false);
        app.Step();
        movie.Pause();
        app.Step(60);
        Assert.Equal(Paused, movie.State);
        movie.Resume();
        app.Touch(0, TouchPhase.Began, new(1, 1));
        app.Step();
        app.Touch(0, TouchPhase.Ended, new(1, 1));
        app.Step();
        Assert.Equal((Stoped, "not Prepared, already Prepared, ready, already playing, start, end"), (movie.State, string.Join(", ", told)));
    }
}
