using kx.engineextensions;
using Zarvo.Engine;

namespace Zarvo.Tests.core;

public class ExtensionTests
{
    enum Kind { None = 0, Ball = 3, Last = -2 }

    [Fact]
    public void Numbers_and_enumerations_are_checked()
    {
        using var log = new LogLines();
        Assert.True(EnumExtensions.TryIntToEnum<Kind>(3, out var kind));
        Assert.Equal(Kind.Ball, kind);
        Assert.False(EnumExtensions.TryIntToEnum(4, out kind));
        Assert.Equal(-1, (int)kind);
        Assert.Equal(-2, Kind.Last.SafeEnumToInt());
        Assert.Empty(log);
        Assert.Equal(0, ((Kind)7).SafeEnumToInt());
        Assert.Equal(["Error: Enumのキャストに失敗しました。: 7"], log);
    }

    [Theory]
    [InlineData("near", false, true)]
    [InlineData("near", true, false)] // it is switched off
    [InlineData("deep", false, true)]
    [InlineData("hidden", false, false)] // below the first level everything must be active
    [InlineData("nowhere", false, false)]
    public void Finds_nodes_by_name(string name, bool isActive, bool isFound)
    {
        using var app = App.WithoutWindow();
        var root = new Node("root").WithChildren(
            new Node("near") { Active = false },
            new Node("a").WithChildren(new Node("b").WithChildren(new Node("deep")), new Node("hidden") { Active = false }));
        Assert.Equal(isFound, root.SearchRecursively(name, isActive) != null);
    }

    [Fact]
    public void Sets_one_value_and_keeps_the_others()
    {
        using var app = App.WithoutWindow();
        var rect = new RectNode("a") { Scale = new(2, 3, 4), Anchored = new(5, 6) };
        rect.SetScaleY(7);
        rect.TranslateX(10);
        rect.SetPositionZ(8);
        Assert.Equal(new(2, 7, 1), rect.Scale);
        Assert.Equal(new(15, 6), rect.Anchored);
        Assert.Equal(8, rect.Position.Z);
    }

    [Fact]
    public void Hides_everything_below_a_node()
    {
        using var app = App.WithoutWindow();
        var deep = new MeshDrawer();
        var image = new Image();
        var root = new Node("root").WithChildren(new Node("a").WithChildren(new Node("b").With(deep)), new RectNode("c").With(image));
        root.SetVisible(false);
        ((Node?)null).SetVisible(false);
        Assert.False(deep.Enabled || image.Enabled);
        RendererExtensions.SetLayer(root, 5);
        Assert.Equal(5, deep.Node.Layer);
    }
}
