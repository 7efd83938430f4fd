/*
 * Plays one short movie in two ways and checks what a viewer and the calling code would notice.
 * The first test goes through MoviePlay with a local file server, so it covers the download, the
 * pictures on a TextureImage, the end callbacks and a restart of the program. The second drives a
 * VideoPlay by hand and collects its callbacks in one list, whose order is the proof. In both,
 * nothing moves on until the app is stepped.
 */
using kx.gameplay.movie;
using Zarvo.Engine;
using static kx.gameplay.movie.VideoPlay.PlayState;
using Path = kx.core.Path;

namespace Zarvo.Tests.render_base;

public class MovieTests
{
    /// <summary>A movie of 4 × 2 pixels, which is red, green and blue for half a second each.</summary>
    static readonly string kMovie = System.IO.Path.Combine(AppContext.BaseDirectory, "render_base", "colours.mp4");

    [Fact]
    public void A_movie_is_downloaded_once_and_shown_frame_by_frame_and_a_missing_or_damaged_one_ends_at_once()
    {
        using var server = new FileServer();
        using var app = App.WithoutWindow();
        Path.ResourcePath = server.Address;
        server.Files["good.webp"] = File.ReadAllBytes(System.IO.Path.ChangeExtension(kMovie, ".webp"));
        // The first 40 bytes arrive without an error from the server, so the damage shows when the
        // file is read, not when it is fetched.
        server.Files["damaged.webp"] = server.Files["good.webp"][..40];
        List<string> ended = [];
        foreach (var name in (string[])["good", "missing", "damaged", "../outside"])
            MoviePlay.PlayMovie(name + ".mp4", true, () => ended.Add(name), null);

        List<Colour> shown = [];
        var stepsSince = 0;
        // The limit of 100 steps ends the loop should the end of the good movie never be told.
        for (var step = 0; step < 100 && !ended.Contains("good"); step++)
        {
            app.Step();
            stepsSince++;
            // A picture whose first pixel has no alpha counts as nothing shown. Such steps still
            // raise stepsSince, which at the end holds the steps between the last picture and the
            // callback.
            if (World.All<TextureImage>().Find(image => image.Texture != null) is not { } screen || screen.Texture![0].A == 0) continue;
            shown.Add(screen.Texture![0]);
            stepsSince = 0;
        }
        // Distinct keeps the order of first appearance, so this also proves that the colours came
        // in order.
        Assert.Equal([new(1, 0, 0), new(0, 1, 0), new(0, 0, 1)], shown.Distinct());
        // One colour is noted for each step, so half a second of green gives 15 at 30 steps a
        // second.
        Assert.Equal(15, shown.Count(colour => colour.G == 1));
        // Whoever waits for the end goes on at once, such as the title with its music.
        Assert.InRange(stepsSince, 0, 2);
        // The three that fail may end in any order, so they are sorted; the last entry is left out
        // here and must be the good one.
        Assert.Equal(["../outside", "damaged", "missing"], ended.SkipLast(1).Order(StringComparer.Ordinal));
        Assert.Equal("good", ended[^1]);
        Assert.Empty(World.All<VideoPlay>());

        MoviePlay.PlayMovie("good.mp4", true, null, null);
        app.Step(10);
        // The server's list covers both plays, so a second download would make two entries.
        Assert.Single(server.Asked, asked => asked.Contains("good.webp"));
        Path.ResourcePath = null;

        // It ends with the program, and leaves nothing for the next one.
        app.Dispose();
        using var next = App.WithoutWindow();
        using var log = new LogLines();
        MoviePlay.Stop();
        Assert.Empty(log);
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
        // A stop before anything is loaded tells nothing. The next call reports "not Prepared",
        // and the Play after Preload reports "already Prepared".
        movie.Stop();
        movie.PlayPrepared(false, false);
        movie.Preload(kMovie);
        movie.Play(kMovie, false, false);
        app.Step(3);
        movie.PlayPrepared(false, true);
        movie.Play(kMovie, false, false);
        app.Step();
        movie.Pause();
        // 60 steps are more than the 45 that the whole movie of 1.5 seconds takes, so a pause that
        // did not hold would have reached the end.
        app.Step(60);
        Assert.Equal(Paused, movie.State);
        movie.Resume();
        // Two steps are too few for the rest of the movie to run out, so the "end" in the list
        // comes from this touch.
        app.Touch(0, TouchPhase.Began, new(1, 1));
        app.Step();
        app.Touch(0, TouchPhase.Ended, new(1, 1));
        app.Step();
        Assert.Equal((Stoped, "not Prepared, already Prepared, ready, already playing, start, end"), (movie.State, string.Join(", ", told)));
    }
}
