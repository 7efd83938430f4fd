using Zarvo.Engine;
using Log = kx.Log;

namespace Zarvo.Tests.core;

public class LogTests
{
    const uint core = Log.kCoreChannel;

    public static TheoryData<Action, string[]> Lines => new()
    {
        { () => Log.Error(core, "a"), ["Error: a"] },
        { () => Log.LogFile("a"), ["Info: a"] },
        { () => Log.Error(0, "a"), [] },
        { () => Log.Warning(core, "a"), [] },
        { () => Log.Debug("a"), [] },
        { () => Log.OutOfRange(core, "a"), ["Error: OUT OF RANGE: a"] },
        { () => Log.DoAlready(core), ["Error: DO ALREADY"] },
        { Without(Log.Levels.Error, () => Log.LogFile(core, "a")), ["Info: a"] },
        { Without(Log.Levels.LogFile, () => Log.LogFile(core, "a")), [] },
        { () => { Log.DeactiveMaskChannel(dna.LogChannel.kRNA); Log.Error(dna.LogChannel.kAsm, "a"); Log.ActiveMaskChannel(dna.LogChannel.kRNA); },
            [] },
    };

    static Action Without(Log.Levels levels, Action log) => () =>
    {
        Log.DeactiveMaskLevel(levels);
        log();
        Log.ActiveMaskLevel(levels);
    };

    [Theory, MemberData(nameof(Lines))]
    public void Writes_what_level_and_channel_let_through(Action log, string[] expected)
    {
        using var lines = new LogLines();
        log();
        Assert.Equal(expected, lines);
    }

    [Fact]
    public void Halts_on_chosen_levels()
    {
        using var lines = new LogLines();
        Log.ActiveMaskLevel(Log.Levels.Warning);
        Log.ActiveUseHaltLevel(Log.Levels.Warning | Log.Levels.Error);
        try
        {
            Assert.StartsWith("ball 3 : ", Assert.Throws<Exception>(() => Log.Warning(core, $"ball {3}")).Message);
            Assert.StartsWith("b : ", Assert.Throws<Exception>(() => Log.Error("b")).Message);
            Log.Fatal("c");
        }
        finally
        {
            Log.DeactiveUseHaltLevel(Log.Levels.All);
            Log.DeactiveMaskLevel(Log.Levels.Warning);
        }
        Assert.Equal(["Error: c"], lines);
    }

    [Fact]
    public void Dropped_lines_never_build_their_text()
    {
        var built = 0;
        int Count() => ++built;
        Log.Warning(core, $"{Count()}");
        Log.Debug($"{Count()}");
        Assert.Equal(0, built);
    }

    [Fact]
    public void Assertions_carry_message_and_stack()
    {
        Morsk.Assert(true, "fine");
        var message = Assert.Throws<Exception>(() => Morsk.Assert(false, "not support")).Message;
        Assert.StartsWith("not support: ", message);
        Assert.Contains(nameof(Assertions_carry_message_and_stack), message);
    }

    sealed class Rows : List<string>, IOverlay
    {
        public void Box(Rectangle area, Colour colour) { }
        public void Text(Rectangle area, string text, Colour colour, float size) => Add($"{area.Max.Y} {text[^12..]}");
        public void Picture(Rectangle area, Texture texture) { }
    }

    [Fact]
    public void The_debug_window_keeps_the_newest_lines_and_is_full_of_them()
    {
        using var app = App.WithoutWindow();
        Morsk.SetOutputConsoleLog(false);
        for (var i = 0; i <= MorskLog.kMaxLogCount; i++) Morsk.DebugLog($"line {i % 100:00}");
        Rows hidden = [], shown = [];
        var area = new Rectangle(0, 0, 640, 70);
        MorskLog.DrawWindow(hidden, area);
        Morsk.SetLogVisible(true);
        MorskLog.DrawWindow(shown, area);
        Morsk.SetLogVisible(false);
        Morsk.SetOutputConsoleLog(true);
        Assert.Empty(hidden);
        Assert.Equal(["70 e 38(kDebug)", "50 e 39(kDebug)", "30 e 40(kDebug)"], shown);
    }
}
