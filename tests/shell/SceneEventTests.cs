/*
 * Tests two parts of the shell's scene events. The first test runs a chain of handlers after a
 * scene has loaded, where a text collects who was called and when the chain ended. The second
 * turns a text of keys and values into a map and then into the parameter of a scene.
 */
using scene;
using scene.eventhandler;
using scene.transition;
using static scene.IDs;

namespace Zarvo.Tests.shell;

public class SceneEventTests
{
    [Fact]
    public void A_chain_waits_for_a_slow_handler_and_passes_over_those_that_refuse_or_throw()
    {
        using var log = new LogLines();
        var events = new global::scene.eventhandler.Manager();
        var told = "";
        Action? finishSlowly = null;
        events.InitializeComponent();
        events.CompletedHandlingEvent = _ => told += "!";
        // The first handler refuses, the second accepts and keeps its callback for later, and the
        // third throws.
        Func<Action, bool>[] handlers = [_ => false, done => (finishSlowly = done) != null, _ => throw new InvalidOperationException()];
        foreach (var (index, handler) in handlers.Index())
        {
            events.AddPostLoadEventHandler(new Handler(done =>
            {
                told += index;
                return handler(done);
            }));
        }

        events.NotifyToPostLoadSceneEventHandlers(kHome);
        // Several updates show that the chain really waits at handler 1 and does not just need
        // more time.
        for (var i = 0; i < 3; i++) events.RealtimeUpdate(0);
        Assert.Equal("01", told);
        finishSlowly!();
        events.RealtimeUpdate(0);
        Assert.Equal("012!", told);
        // The refusal and the exception are both logged, and neither stops the chain.
        Assert.Equal(2, log.Count(line => line.Contains("failed to notify to a handler")));
    }

    /// <summary>
    /// Empty parts and the odd x=1=2 do no harm, and of two equal keys the first wins, so the stage
    /// is 7 and not 8. Parsing succeeds for each row; a missing stage, another scene or a value
    /// that is no number is refused only by Build.
    /// </summary>
    [Theory]
    [InlineData("sceneId=15;;x=1=2;singleStageId=7;singleStageId=8", 7)]
    [InlineData("sceneId=15", null)]
    [InlineData("sceneId=8;singleStageId=7", null)]
    [InlineData("sceneId=home;singleStageId=7", null)]
    [InlineData("sceneId=15;singleStageId=seven", null)]
    public void A_text_names_the_stage_to_return_to(string text, int? stage)
    {
        Assert.True(new StringParameterParser().Parse(text, out var map));
        Assert.Equal(stage != null, new ParameterBuilder().Build(map, out var parameter));
        Assert.Equal(stage, (parameter as ParameterForSingleStageSelect)?.SingleStageId);
    }

    sealed class Handler(Func<Action, bool> notify) : IPostLoadSceneEventHandler
    {
        public bool NotifyPostLoadScene(IDs next, Action onCompleted) => notify(onCompleted);
    }
}
