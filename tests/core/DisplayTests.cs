using kx.core;
using Zarvo.Engine;

namespace Zarvo.Tests.core;

public class DisplayTests
{
    [Fact]
    public void Tells_when_the_screen_turns_while_it_may()
    {
        using var app = App.WithoutWindow();
        var turns = new List<string>();
        void Turned(ScreenOrientation before, ScreenOrientation now) => turns.Add($"{before} {now}");
        void Process() { for (var i = 0; i < 2; i++) Display.ProcessScreenOrientationEvent(); }

        Display.InitScreenOrientation();
        Display.UpdateScreenOrientationEvent += Turned;
        Screen.Resize(1600, 900);
        Process();
        Assert.Empty(turns);
        for (var game = 1; game <= 2; game++)
        {
            Display.SetScreenOrientationAutoRotation();
            Process();
            Assert.Equal(Enumerable.Repeat("Portrait Landscape", game), turns);
            Display.SetScreenOrientationPortrait();
            Process();
        }
        Display.UpdateScreenOrientationEvent -= Turned;
        Assert.Equal(360, Display.GetCentimetersToPixels(2), 0.01);
    }
}
