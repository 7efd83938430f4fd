/*
 * Checks how the resource manager shares loaded assets, counts their users and gives them up. The
 * constructor registers five names, each as Bytes and as a Template, and Make notes in the list
 * made whenever one is really built, which tells a new load from a reused one. Requests only
 * progress in app.Step, so the number of steps between two lines is part of what is tested.
 */
using kx.resource;
using Zarvo.Engine;

namespace Zarvo.Tests.render_base;

public class ManagerTests : IDisposable
{
    readonly LogLines log = new();
    readonly App app = App.WithoutWindow();
    /// <summary>
    /// The pool holds four objects, few enough for the five names to overfill it.
    /// </summary>
    readonly Loading loading = Loading.Start(4);
    readonly List<string> made = [];

    public ManagerTests()
    {
        foreach (var name in (string[])["a", "b", "c", "d", "e"])
        {
            // The name is noted when the asset is built, not here where the function is
            // registered.
            Assets.Add(name, () => Make(name, new Bytes([1])));
            Assets.Add(name, () => Make(name + " template", new Template(new Node("root").WithChildren(new Node("child")))));
        }
    }

    T Make<T>(string name, T asset)
    {
        made.Add(name);
        return asset;
    }

    public void Dispose()
    {
        loading.Dispose();
        app.Dispose();
        log.Dispose();
    }

    static Instance<Bytes> Load(string name, Action? done = null, ResourceErrorAction action = default) =>
        Api.LoadRequest<Bytes>(name, action, done)!;

    [Fact]
    public void One_asset_serves_all_handles_and_goes_with_the_last_of_them()
    {
        var first = Load("a");
        Assert.True(Api.IsLoading() && !first.load_finish);
        var second = Load("a");
        var tree = Api.LoadRequest<Node>("a", default, null)!;
        app.Step(3);
        Assert.True(!Api.IsLoading() && first.load_finish && !first.load_failed);
        // Three requests build two assets: both Bytes handles share one, and the Node needs the
        // template of the same name.
        Assert.Equal(["a", "a template"], made);
        Assert.Same(first.resource_object, second.resource_object);
        Assert.Equal(2, first.resource_object!.reference_count);
        Assert.NotSame(tree.resource_object, first.resource_object);

        var shared = first.resource_object;
        Api.DisposeInstance(first);
        app.Step();
        Assert.False(shared.IsFree());
        Api.DisposeInstance(second);
        // The last handle is gone, but the object is only given up in a step. The Load that
        // follows comes before that, finds it ready and brings its count back to 1.
        Assert.False(shared.IsFree());
        Assert.True(Load("a").load_finish);
        app.Step();
        Assert.Equal((1, false), (shared.reference_count, shared.IsFree()));
    }

    [Fact]
    public void A_handle_has_a_copy_of_its_own_that_goes_with_it()
    {
        var handle = Api.LoadRequest<Node>("a", default, null)!;
        Assert.StartsWith("Not initialized", Assert.Throws<Exception>(handle.GetInstance).Message);
        app.Step(3);
        var own = handle.GetInstance();
        // CreateInstance makes a further copy that the handle does not own, so it outlives the
        // handle. GetInstance returns the handle's own copy each time.
        var other = handle.CreateInstance()!;
        Assert.Same(own, handle.GetInstance());
        Assert.NotSame(own, other);
        Assert.NotNull(own.Child("child"));
        Api.DisposeInstance(handle);
        app.Step();
        Assert.Equal((false, true), (own.Exists(), other.Exists()));
    }

    [Fact]
    public void A_failed_load_is_reported_before_its_callbacks_in_the_same_step_and_earlier_ones_to_the_first_listener()
    {
        var events = new List<string>();
        // Nothing is registered under this name, so the load fails while nobody listens. The error
        // is kept and reaches the first listener added below.
        Load("early", () => events.Add("early done"));
        app.Step(3);
        Manager.GetInstance()!.OnResourceLoadError += failed => events.Add($"{failed.filename} failed, {failed.ErrorAction}");
        var handle = Load("missing", () => events.Add("missing done"), ResourceErrorAction.Reload);
        app.Step(3);
        Assert.Equal(["early done", "early failed, Nothing", "missing failed, Reload", "missing done"], events);
        Assert.True(handle.load_finish && handle.load_failed);
        Assert.Single(log, line => line.Contains("リソースがありません: missing"));
    }

    [Fact]
    public void A_callback_that_comes_late_is_called_once_in_the_next_step()
    {
        int early = 0, late = 0;
        Load("a", () => early++);
        app.Step(3);
        Load("a", () => late++);
        // The asset is already loaded, yet the callback does not run inside LoadRequest. It waits
        // for a step, and the first callback is not repeated.
        Assert.Equal(0, late);
        app.Step(3);
        Assert.Equal((1, 1), (early, late));
    }

    [Fact]
    public void A_full_pool_gives_up_what_nobody_holds_and_refuses_more()
    {
        var manager = Manager.GetInstance()!;
        // The prefetch holds "a" without a handle. Together with "b", "c" and "d" it fills all
        // four places with objects in use, so "e" is refused while a further handle for "b" needs
        // no place.
        manager.PrefetchObject<Bytes>("a");
        var handles = new InstanceUtility<Bytes>();
        Assert.True(handles.LoadRequest(["b", "c", "d"]));
        app.Step(3);
        Assert.Equal(3, handles.GetInstancesArray()!.Length);
        Assert.Throws<Exception>(() => Load("e"));
        Assert.True(Load("b").load_finish);
        manager.ReleaseObject<Bytes>("a");
        app.Step();
        // After its release "a" stays in the pool until its place is needed, so this load is
        // finished at once. It also holds "a" again, which is why a second release must come
        // before "e" can take the place.
        Assert.True(Load("a").load_finish);
        manager.ReleaseObject<Bytes>("a");
        Load("e");
        handles.Term();
        app.Step(3);
        Load("c");
        Load("d");
        // Each asset was built once: "c" and "d" were still in the pool after Term and were
        // reused.
        Assert.Equal(["a", "b", "c", "d", "e"], made);
    }

    [Fact]
    public void Without_a_manager_there_is_nothing_to_wait_for()
    {
        Manager.DisposeResourceManager();
        Assert.Null(Api.LoadRequest<Bytes>("a", default, null));
        Assert.False(Api.IsLoading());
        Assert.Throws<Exception>(() => Manager.DisposeResourceManager());
        // A new manager may be created only after the old one is disposed; a second one beside it
        // throws.
        Manager.CreateResourceManager(1);
        Assert.Throws<Exception>(() => Manager.CreateResourceManager(1));
    }
}
