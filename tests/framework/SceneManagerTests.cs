/*
 * Drives a scene Manager frame by frame and reads from Screen.Journal what its scenes were asked
 * to do. The constructor registers a creator for each scene id; Show then requests scenes one
 * after another, runs one frame for each and empties the journal, so a test sees only what
 * follows. Screen writes a line per callback, and its subclasses SlowScreen, BrokenScreen and
 * ThrowingScreen make loading, set-up or a chosen step fail. A requested replacement happens in
 * Manager.Process, not in the request.
 */
using kx.gameplay.scene;
using Zarvo.Engine;

namespace Zarvo.Tests.framework;

public class SceneManagerTests : IDisposable
{
    const int A = 1, B = 2, C = 3, Slow = 4, Broken = 5, Throwing = 6;
    readonly App app = App.WithoutWindow();
    readonly Manager manager = new();

    public SceneManagerTests()
    {
        // The journal is static, while xUnit makes a new instance for each test, so leftovers of
        // the test before must go.
        Screen.Journal.Clear();
        manager.Init();
        manager.AddSceneCreator<Screen<A1>>(A);
        manager.AddSceneCreator<Screen<B1>>(B);
        manager.AddSceneCreator<Screen<C1>>(C);
        manager.AddSceneCreator<SlowScreen>(Slow);
        manager.AddSceneCreator<BrokenScreen>(Broken);
        manager.AddSceneCreator<ThrowingScreen>(Throwing);
    }

    public void Dispose()
    {
        manager.Term();
        app.Dispose();
    }

    [Fact]
    public void A_scene_that_loads_at_once_is_created_set_up_and_updated_in_one_frame()
    {
        manager.Process(0.1f);
        Assert.Equal(57005, manager.active_scene_id);
        // False does not mean failure here: the scene is created by the next Process.
        Assert.False(manager.SetupFirstScene(A));
        Assert.Equal("", Screen.Take());
        manager.Process(0.1f);
        // The scene's own Process is called once before SetupState and once after it, within one
        // frame.
        Assert.Equal("A first -1, A runs, A set up -1, A runs", Screen.Take());
        Assert.False(manager.GetRewindDestinationScene(out var id, out _, out _));
        Assert.Equal(57005, id);
    }

    [Fact]
    public void A_request_made_in_an_update_is_served_in_the_same_frame()
    {
        Show(A);
        ((Screen)manager.GetActiveScene()!).WhenRunning = () => manager.RequestReplaceScene(B, 7);
        manager.Process(0.1f);
        // The state 7 reaches both set-up methods, and A ends before B gets its first one.
        Assert.Equal("A runs, A ends, B first 7, B runs, B set up 7, B runs", Screen.Take());
    }

    [Fact]
    public void The_way_back_leads_over_the_scenes_that_were_left()
    {
        Show(A, B, C);
        Assert.True(manager.GetRewindDestinationScene(out var id, out var state, out _));
        Assert.Equal((B, -1), (id, state));
        // After A, B, C the way back is B, then A. Going back to B leaves A as the destination,
        // and from A there is none, so the last request returns false.
        Assert.True(manager.RequestRewindScene(B));
        manager.Process(0.1f);
        Assert.Equal(B, manager.active_scene_id);
        Assert.True(manager.GetRewindDestinationScene(out id, out _, out _));
        Assert.Equal(A, id);
        Assert.True(manager.RequestRewindScene());
        manager.Process(0.1f);
        Assert.Equal(A, manager.active_scene_id);
        Assert.False(manager.RequestRewindScene());
    }

    [Fact]
    public void A_refused_way_back_forgets_nothing()
    {
        Show(A, B);
        Assert.False(manager.RequestRewindScene(99));
        Assert.True(manager.GetRewindDestinationScene(out var id, out _, out _));
        Assert.Equal(A, id);
        // The history still grows as usual: B now comes before A on the way back.
        Show(C);
        Assert.True(manager.GetRewindDestinationScene(out id, out _, out _));
        Assert.Equal(B, id);
    }

    [Fact]
    public void A_scene_can_go_back_to_a_state_of_its_own()
    {
        Show(A, B);
        ((Screen)manager.GetActiveScene()!).Remember(3);
        Screen.Take();
        // A state remembered inside B comes before the scene A, and it is set up within the
        // request, without a Process.
        Assert.True(manager.RequestRewindScene());
        Assert.Equal("B set up 3", Screen.Take());
        Assert.True(manager.RequestRewindScene());
        manager.Process(0.1f);
        Assert.Equal(A, manager.active_scene_id);
    }

    [Fact]
    public void Only_one_request_waits_and_unknown_scenes_are_refused()
    {
        Show(A);
        Assert.False(manager.RequestReplaceScene(99));
        Assert.True(manager.RequestReplaceScene(B));
        // The refused id 99 leaves the place free for B; a second valid request throws instead of
        // returning false.
        Assert.StartsWith("Do already request replace scene", Assert.Throws<Exception>(() => manager.RequestReplaceScene(C)).Message);
    }

    [Fact]
    public void A_scene_that_does_not_load_is_named_in_the_log_and_can_be_left()
    {
        using var log = new LogLines();
        Show(Slow);
        Assets.Load<Bytes>("course");
        for (var i = 0; i < 70; i++)
        {
            // Seventy frames of 0.1 must give one log line only. SlowScreen.FixedProcess throws,
            // so the manager's FixedProcess must not reach a scene that is still loading.
            manager.Process(0.1f);
            manager.FixedProcess(0.1f);
        }
        Assert.EndsWith("SlowScreen / WaitLoading, Bytes \"course\"", Assert.Single(log.Take()));
        Show(B);
        Assert.Equal(B, manager.active_scene_id);
    }

    [Fact]
    public void A_scene_is_shown_when_nothing_loads_any_more()
    {
        using var loading = Loading.Start();
        Assets.Add("a", () => new Bytes([]));
        kx.resource.Api.LoadRequest<Bytes>("a", default, null);
        Show(A);
        var scene = manager.GetActiveScene()!;
        // Scene A adds no loading condition of its own; the pending request for the asset holds it
        // back.
        Assert.Equal(kx.gameplay.com.Component.Conditions.WaitLoading, scene.condition);
        app.Step(3);
        manager.Process(0.1f);
        Assert.Equal(kx.gameplay.com.Component.Conditions.Process, scene.condition);
    }

    [Fact]
    public void A_scene_whose_set_up_fails_is_never_run_but_reported()
    {
        using var log = new LogLines();
        var reports = 0;
        manager.FailedLoadingSceneEvent = () => reports++;
        Show(Broken);
        manager.Process(0.1f);
        Assert.Equal(1, reports);
        Assert.DoesNotContain("runs", Screen.Take());
        Assert.Single(log.Take());
    }

    [Theory, InlineData("constructor", true), InlineData("first", true), InlineData("set up", true), InlineData("runs", false)]
    public void A_scene_that_throws_is_reported_once_and_can_be_left(string place, bool at_once)
    {
        using var log = new LogLines();
        var reports = 0;
        manager.FailedLoadingSceneEvent = () => reports++;
        Show(A);
        // Set before Show, because the constructor already reads it.
        ThrowingScreen.Place = place;
        Show(Throwing);
        // A throw in the constructor or in set-up is reported within the frame of Show; one in
        // Process is reported only in a later frame, hence 0. The 99 further frames must bring the
        // total to exactly 1 in each case.
        Assert.Equal(at_once ? 1 : 0, reports);
        for (var i = 0; i < 99; i++) manager.Process(0.1f);
        Assert.Equal(1, reports);
        Assert.Contains(log.Take(), line => line.Contains(place));
        Screen.Take();
        Assert.True(manager.RequestReplaceScene(B));
        manager.Process(0.1f);
        Assert.Contains("B runs", Screen.Take());
    }

    /// <summary>
    /// Uses SetupFirstScene while no scene is active; later ids replace the active one and so
    /// extend the way back.
    /// </summary>
    void Show(params int[] scenes)
    {
        foreach (var scene in scenes)
        {
            if (manager.GetActiveScene() == null) manager.SetupFirstScene(scene);
            else manager.RequestReplaceScene(scene);
            manager.Process(0.1f);
        }
        Screen.Take();
    }

    abstract class Screen : Scene
    {
        public static readonly List<string> Journal = [];
        public Action? WhenRunning;

        public static string Take()
        {
            var text = string.Join(", ", Journal);
            Journal.Clear();
            return text;
        }

        protected abstract string Name { get; }

        public void Remember(int state) => PushState(state, null);
        protected override void SetupFirstState(int state, object? data) => Journal.Add($"{Name} first {state}");
        protected override void SetupState(int state, object? data) => Journal.Add($"{Name} set up {state}");
        protected override void Term() => Journal.Add($"{Name} ends");

        protected override void Process()
        {
            Journal.Add($"{Name} runs");
            WhenRunning?.Invoke();
        }
    }

    /// <summary>
    /// The 1 avoids a clash with the constants A, B and C; Name cuts it off, so A1 is written as A.
    /// </summary>
    class A1; class B1; class C1;

    sealed class Screen<T> : Screen
    {
        protected override string Name => typeof(T).Name[..1];
    }

    sealed class SlowScreen : Screen
    {
        protected override string Name => "Slow";
        protected override bool WaitLoading() => false;
        protected override void FixedProcess() => throw new InvalidOperationException("It is still loading.");
    }

    sealed class ThrowingScreen : Screen
    {
        public static string Place = "";

        public ThrowingScreen() => ThrowIn("constructor");
        protected override string Name => "Throwing";
        protected override void SetupFirstState(int state, object? data) => ThrowIn("first");
        protected override void SetupState(int state, object? data) => ThrowIn("set up");

        protected override void Process()
        {
            // Process also runs before set-up is done, so without this check the "runs" case would
            // throw too early.
            if (condition == Conditions.Process) ThrowIn("runs");
        }

        static void ThrowIn(string place)
        {
            if (Place == place) throw new InvalidOperationException(place);
        }
    }

    sealed class BrokenScreen : Screen
    {
        protected override string Name => "Broken";
        protected override bool SetupPhase() => false;
    }
}
