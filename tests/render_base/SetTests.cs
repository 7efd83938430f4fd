/*
 * Follows one Set of resources from before Init to after Term. IsLoading is true until Process has
 * seen every added load end, whether well or badly, and becomes true again with each later Add.
 */
using resource;
using Zarvo.Engine;

namespace Zarvo.Tests.render_base;

public class SetTests
{
    [Fact]
    public void A_set_is_ready_one_step_after_it_has_seen_the_end_of_all_loads()
    {
        using var log = new LogLines();
        using var app = App.WithoutWindow(() => Assets.Add("a", () => new Bytes([1])));
        using var loading = Loading.Start();
        var set = new Set<int>();
        Assert.True(set.IsLoading());
        // Before Init an Add throws, and IsLoading is already true, so waiting for a set that was
        // never initialised would not end.
        Assert.StartsWith("not initialized", Assert.Throws<Exception>(() => set.Add<Bytes>(1, "a", default)).Message);
        Assert.True(set.Init());
        Assert.False(set.Init());
        set.Add<Bytes>(1, "a", default);
        set.Add<Bytes>(2, "missing", default);
        Assert.StartsWith("invalid variables", Assert.Throws<Exception>(() => set.Add<Bytes>(1, "b", default)).Message);
        var steps = 0;
        for (; set.IsLoading(); steps++)
        {
            app.Step();
            set.Process();
        }
        Assert.InRange(steps, 1, 3);
        // The entries come in the order 1, 2. The missing asset counts as ended, with its failure
        // kept in the resource.
        Assert.Equal([false, true], set.resources.Values.Select(resource => resource.IsLoadFailed()));

        set.Add<Bytes>(3, "a", default);
        Assert.True(set.IsLoading());
        // No step is needed, because "a" was loaded before.
        set.Process();
        Assert.False(set.IsLoading());

        // GetInstance is true as soon as the key exists, even if the type does not fit and the
        // result is null. TryGet also demands the type.
        Assert.True(set.GetInstance<Texture>(1, out var wrong));
        Assert.Null(wrong);
        Assert.False(set.TryGet<Texture>(1, out _));
        Assert.True(set.TryGet<Bytes>(1, out var right));
        Assert.Equal([1], right.GetAsset()!.Data);

        set.Add<Bytes>(4, "a", default);
        // Deleting the one entry that was still pending makes the set ready without another
        // Process.
        Assert.True(set.Delete(4) && !set.IsLoading() && !set.Delete(4));
        Assert.True(set.AllCancelProcess());
        set.Term();
        Assert.True(set.IsLoading() && set.resources.Count == 0);
    }
}
