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
}
