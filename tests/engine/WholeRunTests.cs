using System.Diagnostics;
using System.Text;
using Zarvo.Engine;

namespace Zarvo.Tests.engine;

[Trait("Runs", "alone")]
public class WholeRunTests
{
    const int Steps = 1800;

    [Fact]
    public void A_minute_of_scrolling_is_the_same_twice_and_takes_less_than_a_second()
    {
        var file = Path.GetTempFileName();
        try
        {
            // A fling every two seconds, up and down in turn, and a tap on the row that is then in the middle.
            var script = new StringBuilder("wait list\n");
            for (var step = 10; step < Steps - 60; step += 60)
            {
                var (from, to) = step % 180 == 10 ? (800, 300) : (300, 900);
                script.AppendLine($"{step} down 0 320 {from}\n{step}-{step + 4} move 0 320 {to}\n{step + 5} up 0\n{step + 50} tap face");
            }
            File.WriteAllText(file, script.ToString());

            var (first, _) = Run(file);
            Assert.True(first.Count > 500, $"{first.Count} lines");
            // Other programs may slow one run down, but hardly all of them.
            var time = TimeSpan.MaxValue;
            for (var run = 0; run < 5 && time > TimeSpan.FromSeconds(1); run++)
            {
                (var again, time) = Run(file);
                Assert.Equal(first, again);
            }
            Assert.True(time < TimeSpan.FromSeconds(1), $"{time}");
        }
        finally { File.Delete(file); }
    }

    /// <summary>Runs the gallery's list with these touches. Returns what the list reports and what the engine logs.</summary>
    static (List<string> Lines, TimeSpan Time) Run(string touches)
    {
        var watch = Stopwatch.StartNew();
        List<string> lines = [];
        var sink = Log.Sink;
        Log.Sink = (level, text) => lines.Add($"{level}: {text}");
        try
        {
            using var app = App.WithoutWindow(Gallery.Gallery.Scenes.First(scene => scene.Name == "list").Start, new() { Touches = touches });
            var list = World.Find("list")!.Get<ScrollView>();
            list.Scrolled += part => lines.Add($"{Time.Steps}: {part.Y:R}, {list.Content!.Anchored.Y:R}, {list.Content.Children[3].Name}");
            app.Step(Steps);
        }
        finally { Log.Sink = sink; }
        return (lines, watch.Elapsed);
    }
}
