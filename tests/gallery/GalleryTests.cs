/*
 * Runs the gallery in an app without a window: each scene by itself, the way from the front page
 * to a scene and back, and a run steered by a file of touches. The node "sheet" tells the two
 * kinds of page apart, as it is found on the front page and is null within a scene.
 */
using Zarvo.Engine;
using Zarvo.Gallery;

namespace Zarvo.Tests.gallery;

public class GalleryTests
{
    /// <summary>
    /// The cases carry names instead of scenes, so each is listed by its name and looks its scene
    /// up again.
    /// </summary>
    public static TheoryData<string> Names => [.. Gallery.Gallery.Scenes.Select(scene => scene.Name)];

    [Theory, MemberData(nameof(Names))]
    public void Every_scene_runs_without_a_fault_and_leads_to_the_front_page(string name)
    {
        using var log = new LogLines();
        using var app = App.WithoutWindow(() => FrontPage.Show(Gallery.Gallery.Scenes.First(scene => scene.Name == name)));
        app.Step(60);
        Assert.True(World.Roots.Count > 1);
        app.Tap("back");
        app.Step();
        Assert.NotNull(World.Find("sheet"));
        Assert.DoesNotContain(log, line => line.StartsWith("Error"));
    }

    [Fact]
    public void The_front_page_opens_a_scene_and_Escape_comes_back()
    {
        using var app = App.WithoutWindow(() => FrontPage.Show());
        app.Step();
        app.Tap(Gallery.Gallery.Scenes[0].Name);
        app.Step();
        Assert.Null(World.Find("sheet"));
        app.Touches.Keys.Put(KeyCode.Escape, true);
        app.Touches.Keys.Put(KeyCode.Escape, false);
        app.Step(2);
        Assert.NotNull(World.Find("sheet"));
    }

    [Fact]
    public void A_file_of_touches_says_which_pictures_are_taken()
    {
        using TemporaryFolder folder = new();
        var touches = folder.File("touches");
        File.WriteAllText(touches, "wait list\n2 png first\n5 png second\n6 quit");
        Assert.Equal(0, Gallery.Gallery.Run(new() { Hidden = true, Fast = true, Pictures = folder.File("out"), Touches = touches }, "list"));
        // Sorted, because GetFiles promises no order. The names come from the png lines of the
        // touches.
        Assert.Equal(["first.png", "second.png"], Directory.GetFiles(folder.File("out")).Select(Path.GetFileName).Order());
    }
}
