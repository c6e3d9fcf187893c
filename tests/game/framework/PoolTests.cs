using Orb.Framework.Core.Collections;
using Orb.Framework.Core.Pool;

namespace Orb.Game.Tests.Framework;

public class PoolTests
{
    class Item : Component { }

    [Fact]
    public void Lends_the_longest_waiting_first_and_takes_each_back_once()
    {
        var pool = new ExpandablePool<object>(() => new object(), 2);
        var (a, b, c) = (pool.Get()!, pool.Get()!, pool.Get()!);
        Assert.Equal(0, pool.Size);
        pool.Put(b);
        pool.Put(a);
        pool.Put(b);
        Assert.Equal(2, pool.Size);
        Assert.Same(b, pool.Get());
        Assert.Same(a, pool.Get());
        Assert.NotSame(c, pool.Get());
    }

    [Fact]
    public void A_limited_pool_runs_out()
    {
        var pool = new NonExpandablePool<object>(() => new object(), 2, 1);
        var first = pool.Get()!;
        Assert.NotNull(pool.Get());
        Assert.Null(pool.Get());
        pool.Put(first);
        Assert.Same(first, pool.Get());
        pool.Clear();
        Assert.NotNull(pool.Get());
        Assert.Equal("Max items less then preCreation items.",
            Assert.Throws<ArgumentException>(() => new NonExpandablePool<object>(() => new object(), 1, 2)).Message);
    }

    [Fact]
    public void Components_wait_inactive_and_are_destroyed_only_while_waiting()
    {
        using var world = new World();
        var pool = new ComponentExpandablePool<Item>(parent => new Node("item", parent).Add<Item>(), world.Root, 2);
        var lent = pool.Get()!;
        var waiting = world.Root.Children.Single(n => n != lent.Node);
        Assert.True(lent.Node.Active);
        Assert.False(waiting.Active);
        pool.Clear();
        Assert.True(lent.Exists());
        Assert.False(waiting.Exists());
        var shelf = new Node("shelf", world.Root);
        Assert.Same(shelf, pool.Get(shelf)!.Node.Parent);
    }

    [Theory]
    [InlineData(3, new[] { 2, 3, 4 })]
    [InlineData(0, new int[0])]
    public void Fixed_size_queues_keep_the_newest(int size, int[] kept)
    {
        var queue = new FixedSizedQueue<int>(size);
        var shared = new FixedSizedConcurrentQueue<int>(size);
        for (var i = 1; i <= 4; i++)
        {
            queue.Enqueue(i);
            shared.Enqueue(i);
        }
        Assert.Equal(kept, queue);
        Assert.Equal(kept, shared);
    }
}
