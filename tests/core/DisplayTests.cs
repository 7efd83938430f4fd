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

    [Fact]
    public void A_fixed_orientation_holds_whatever_the_shape_of_the_window()
    {
        using var app = App.WithoutWindow();
        Screen.Resize(900, 1600);
        Display.SetScreenOrientationLandscape();
        Assert.Equal((ScreenOrientation.Landscape, 1136), (Display.GetScreenOrientation(), Screen.Width));
        Display.SetScreenOrientationAutoRotation();
        Assert.Equal((null, 640), (Display.GetScreenOrientation(), Screen.Width));
        Screen.Resize(1600, 900);
        Display.SetScreenOrientationPortrait();
        Assert.Equal((ScreenOrientation.Portrait, 640), (Display.GetScreenOrientation(), Screen.Width));
    }
}
