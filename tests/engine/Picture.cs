/*
 * Runs the app until Reader has waited the given steps, read the whole screen in real pixels and
 * quit. Of blocks until then; build runs at the start, and after runs while the app is still
 * alive.
 */
using Zarvo.Engine;

namespace Zarvo.Tests.engine;

/// <summary>Draws a scene in a hidden window and reads the screen.</summary>
static class Picture
{
    public static Texture Of(Action build, int steps = 2, Action? after = null)
    {
        Texture? picture = null;
        var code = App.Run(new() { Hidden = true, Fast = true }, () =>
        {
            build();
            World.Add(new Node("reader")).Add(new Reader
            {
                After = steps, Done = read =>
            {
                picture = read;
                after?.Invoke();
            }
            });
        });
        Assert.Equal(0, code);
        return picture!;
    }

    sealed class Reader : Behaviour
    {
        public required int After;
        public required Action<Texture> Done;

        protected override void Update()
        {
            // With 2, two Updates return and the third reads, so two whole steps have gone by
            // before it.
            if (After-- > 0) return;
            Done(Graphics.Read(new(0, 0, Screen.RealWidth, Screen.RealHeight)));
            App.Quit();
        }
    }
}
