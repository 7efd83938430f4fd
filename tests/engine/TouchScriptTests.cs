/*
 * Runs touch scripts from a temporary file and checks the step in which each line acts and how the
 * program ends. Run already makes the first step, so Time.Steps is 1 when a test goes on.
 */
using Zarvo.Engine;

namespace Zarvo.Tests.engine;

public class TouchScriptTests
{
    static App Run(string script)
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, script);
        var app = App.WithoutWindow(options: new() { Touches = file });
        app.Step();
        File.Delete(file);
        return app;
    }

    [Fact]
    public void Steps_count_from_the_moment_a_node_is_active()
    {
        using var app = Run("""
            wait screen       # comes in step 11
            2   down 0 100 200
            2-6 move 0 300 200
            7   up 0
            9   key Escape
            """);
        app.Step(9);
        World.Add(new RectNode("screen").With(new Canvas()));
        List<string> seen = [];
        for (var i = 0; i < 12; i++)
        {
            app.Step();
            if (Touches.All.Count > 0) seen.Add($"{Time.Steps} {Touches.All[0].Phase} {Touches.All[0].Position.X}");
            if (Keys.Released(KeyCode.Escape)) seen.Add($"{Time.Steps} back");
        }
        // The node is found in step 11, and script steps count from there: down at 11 + 2 = 13.
        // The move from 100 to 300 takes the four steps after it, 50 each. The key of step 20 is
        // released in 21.
        Assert.Equal(["13 Began 100", "14 Moved 150", "15 Moved 200", "16 Moved 250", "17 Moved 300", "18 Ended 300", "21 back"], seen);
    }

    [Theory]
    [InlineData("wait nobody\n5 quit", 1801, 1)]
    [InlineData("5 tap nobody", 5, 1)]
    [InlineData("5 down 0 320", 1, 1)]
    [InlineData("5 quit", 5, 0)]
    public void It_ends_the_program(string script, int step, int code)
    {
        using var lines = new LogLines();
        using var app = Run(script);
        while (App.Current.ExitCode is null && Time.Steps < 3000) app.Step();
        // A failure gives code 1 and one log line, success gives 0 and none, so code serves for
        // both.
        Assert.Equal((step, code, code), (Time.Steps, App.Current.ExitCode, lines.Count()));
    }
}
