/*
 * Lists the scenes with motion and builds the panel scene itself. Panels shows four frozen copies
 * of one panel beside a live copy, and a button plays the live one in or out. Moment and Live
 * share Question, so the frozen and the moving panels have the same parts.
 */
using Zarvo.Content;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Gallery;

/// <summary>Scenes with animations and sounds.</summary>
static class MotionScenes
{
    public static IEnumerable<Scene> All =>
    [
        new("animator", Panels),
        new("sequence", Hop.Show, 46),
        new("model", ModelScene.Show, 12),
        new("sound", SoundDesk.Show, 40),
    ];

    /// <summary>A panel at four moments of its animation, and one that plays it.</summary>
    static void Panels()
    {
        var live = Question("live", 0, -330);
        UiScenes.Screenful(
            Moment("ui_in", 0.25f, -152, 330), Moment("ui_in", 0.6f, 152, 330), Moment("shown", 1, -152, 40), Moment("ui_out", 0.5f, 152, 40),
            live, PushButton("again", "Again", y: -500));
        live.Get<Animator>().Trigger("ui_in");
        // The current state picks the direction: from "shown" the panel leaves, from any other
        // state it enters. The lookup by name needs the button in the world, so it follows
        // Screenful.
        World.Find("again")!.Get<Button>().Clicked += () =>
            live.Get<Animator>().Trigger(live.Get<Animator>().State().Is("shown") ? "ui_out" : "ui_in");

        static RectNode Moment(string state, float time, float x, float y)
        {
            var panel = Question(state, 0, 18);
            var animator = panel.Get<Animator>();
            // With speed 0 the animator stays at the moment that Play sets, so 0.25 remains a
            // quarter of the way in and is labelled "25%".
            animator.Speed = 0;
            animator.Play(state, 0, time);
            return Area("moment", 288, 270, x, y).With(IgnoreTouches(Sliced(Shapes.Card, "#FFFFFF66"))).WithChildren(
                panel, Label("when", state == "shown" ? state : $"{state}, {time:0%}", y: -108, size: 24, width: 280));
        }

        static RectNode Question(string name, float x, float y) => Area(name, 260, 180, x, y)
            .With(new Animator { Controller = Motions.InOut() })
            .WithChildren(Card("card", 256, 180).WithChildren(
                Label("title", "Play again?", y: 46, size: 30, width: 240, bold: true),
                PushButton("yes", "Yes", -60, -34, 108, 80), QuietButton("no", "No", 60, -34, 108, 80)));
    }
}
