using Zarvo.Engine;
using Zarvo.Gallery;

namespace Zarvo.Tests.gallery;

public class GalleryTests
{
    public static TheoryData<string> Names => [.. Gallery.Gallery.Scenes.Select(scene => scene.Name)];

    [Theory, MemberData(nameof(Names))]
    public void Every_scene_opens_from_the_list_and_runs_without_a_fault(string name)
    {
        using var log = new LogLines();
        using var app = App.WithoutWindow(SceneList.Show);
        app.Step();
        var list = World.Find("rows")!;
        list.FindAny<Button>(name).Click();
        app.Step(60);
        Assert.True(World.Roots.Count > 1);
        Assert.False(list.ActiveInTree);
        Assert.DoesNotContain(log, line => line.StartsWith("Error"));
    }

    [Fact]
    public void A_file_of_touches_says_which_pictures_are_taken()
    {
        using TemporaryFolder folder = new();
        var touches = folder.File("touches");
        File.WriteAllText(touches, "wait list\n2 png first\n5 png second\n6 quit");
        Assert.Equal(0, Gallery.Gallery.Run(new() { Hidden = true, Fast = true, Pictures = folder.File("out"), Touches = touches }, "list"));
        Assert.Equal(["first.png", "second.png"], Directory.GetFiles(folder.File("out")).Select(Path.GetFileName).Order());
    }
}
