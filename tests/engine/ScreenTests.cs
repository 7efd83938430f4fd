/*
 * Builds a small yes-or-no panel and checks when it answers and when it takes touches. Register
 * adds the template, App.WithoutWindow runs it, and Create returns its Confirm. Open starts the
 * fade in, a tapped button stores the answer and starts the fade out, and Answered is raised only
 * when that state is left.
 */
using Zarvo.Content;
using Zarvo.Engine;
using static Zarvo.Content.Kit;
using static Zarvo.Content.Motions;

namespace Zarvo.Tests.engine;

/// <summary>Shows how a screen is written: a template, the code that uses it, and a test that taps.</summary>
public class ScreenTests
{
    static void Register() =>
        Assets.Add<Template>("ui/sample/confirm", () => new(Card("confirm", 520, 360)
            .With(new Canvas { Order = 3000 }, new Animator { Controller = InOut(Fade(0, 1, 0.3f), Fade(1, 0, 0.3f)) }, new Confirm())
            .WithChildren(
                Label("title", "", Regular(28), 400).Shifted(down: -100),
                PushButton("yes", "Yes", Tone.Green).TextNamed("label").Shifted(-140), PushButton("no", "No", Tone.White).Shifted(140))));

    sealed class Confirm : Behaviour
    {
        public event Action<bool>? Answered;
        bool answer;

        protected override void OnCreated()
        {
            Node.FindAny<Button>("yes").Clicked += () => Close(true);
            Node.FindAny<Button>("no").Clicked += () => Close(false);
            Get<Animator>().Layers[0].StateLeft += OnStateLeft;
        }

        public void Open() => Get<Animator>().Trigger("ui_in");

        void Close(bool yes) { answer = yes; Get<Animator>().Trigger("ui_out"); }

        void OnStateLeft(Animator animator, StateInfo state, int layer)
        {
            // The event also comes for other states, such as the end of the fade in, which must
            // not close the panel.
            if (!state.Is("ui_out")) return;
            Node.Destroy();
            Answered?.Invoke(answer);
        }
    }

    [Fact]
    public void Answers_when_the_panel_has_gone()
    {
        using var app = App.WithoutWindow(Register);
        var confirm = app.Create<Confirm>("ui/sample/confirm");
        bool? answer = null;
        confirm.Answered += yes => answer = yes;
        confirm.Open();
        app.Step(10);
        app.Tap("yes");
        app.Step(8);
        // The fade out lasts 0.3 s, which is 9 steps at 30 steps a second: after 8 there is no
        // answer yet, and the next step brings it.
        Assert.Null(answer);
        app.Step();
        Assert.True(answer);
    }

    [Fact]
    public void A_hidden_panel_lets_touches_through()
    {
        using var app = App.WithoutWindow(Register);
        var confirm = app.Create<Confirm>("ui/sample/confirm");
        app.Step();
        var yes = confirm.Node.FindAny<Image>("yes");
        Assert.DoesNotContain(yes, Pointer.HitAll(new(200, 568)));
        confirm.Open();
        app.Step();
        // The same point missed the button before Open. One step is enough, so the panel takes
        // touches while it is still fading in.
        Assert.Contains(yes, Pointer.HitAll(new(200, 568)));
    }
}
