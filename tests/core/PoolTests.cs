/*
 * Checks that an object pool and a list pool hand back the instance released last, that a double
 * release stores it once, and that a reused list has lost its items.
 */
using kx.core;

namespace Zarvo.Tests.core;

public class PoolTests
{
    [Fact]
    public void Hands_out_released_objects_again_and_takes_none_twice_in_a_row()
    {
        var pool = new ObjectPool<object>(null, null);
        var first = pool.Get();
        pool.Release(first);
        pool.Release(first);
        // Although released twice, the object counts once: one made, one waiting, none in use.
        Assert.Equal((1, 1, 0), (pool.countAll, pool.countInactive, pool.countActive));
        Assert.Same(first, pool.Get());
        Assert.NotSame(first, pool.Get());
    }

    [Fact]
    public void Lists_come_back_empty()
    {
        var list = ListPool<string>.Get();
        list.Add("a");
        ListPool<string>.Release(list);
        Assert.Same(list, ListPool<string>.Get());
        Assert.Empty(list);
    }
}
