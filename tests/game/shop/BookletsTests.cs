using Orb.Bingo.Booklets;
using Orb.Bingo.CurrentUser.Stamps;
using Orb.Framework.Core.Signals;
using Orb.Framework.Shop;
using Orb.Framework.Shop.Data.Entities;
using Orb.Framework.Shop.Signals;
using Orb.Framework.WindowSystem;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net;
using R3;

namespace Orb.Game.Tests.Shop;

public sealed class BookletsTests : IDisposable
{
    readonly FakeServer server = new();
    readonly Purse purse = new();
    readonly ReactiveProperty<bool> catalogue = new();
    readonly Root root = new();
    readonly Orb.Framework.Shop.Data.Entities.Item price = new(5) { Amount = 10 };
    readonly List<object?> bought = [];
    readonly BookletsManager booklets;

    public BookletsTests()
    {
        ShopEntity at = root;
        foreach (var next in new ShopEntity[]
            { new Category(1), new Category(2), new Category(3) { Type = 10205 }, new Bundle(4), new Price(6), price })
        {
            at.Children.Add(next);
            at = next;
        }
        var c = server.Container;
        c.BindInstance<ICurrentUserStampsManager>(purse);
        c.BindInstance(Fake.Of<IShopModel>(("RootCategories", _ => root.Categories)));
        c.BindInstance(Fake.Of<IShopService>(("Initialized", _ => catalogue), ("Buy", a =>
        {
            bought.Add(((IBundle)a[0]!).Id);
            return null;
        }
        )));
        c.BindInstance(Fake.Of<IWindowManager>());
        foreach (var part in new[] { typeof(BookletsConfig), typeof(BookletsManager) }) c.Bind(part);
        c.BindInstance(new BookletUserConfig());
        c.Start();
        booklets = c.Resolve<BookletsManager>();
    }

    public void Dispose() => server.Dispose();

    void Answer(bool success)
    {
        var signals = server.Container.Resolve<ISignalSender>();
        var signal = signals.GetSignal<BuyCompleteSignal>();
        (signal.ProductId, signal.Success) = (4, success);
        signals.Send(signal);
    }

    [Fact]
    public void Stamps_are_swapped_for_one_booklet_after_the_other()
    {
        purse.Set(25);
        Assert.Equal((0, 0), (bought.Count, booklets.BookletPrice));
        catalogue.Value = true;
        Assert.Equal((1, 10), (bought.Count, booklets.BookletPrice));

        // More stamps while the answer is under way, and the payment before the answer.
        purse.Set(27);
        purse.Set(17);
        Assert.Single(bought);
        Answer(true);
        Assert.Equal(2, bought.Count);
        purse.Set(7);
        Answer(true);
        Assert.Equal([4L, 4L], bought);
    }

    [Fact]
    public void A_refusal_is_not_asked_for_again_until_there_are_other_stamps()
    {
        catalogue.Value = true;
        purse.Set(10);
        Answer(false);
        Assert.Single(bought);
        purse.Set(11);
        Assert.Equal(2, bought.Count);
    }

    sealed class Purse : ICurrentUserStampsManager
    {
        long stamps;
        public event Action<long>? CurrentUserStampsAmountChanged;
        public long GetCurrentUserStamps() => stamps;
        public void Set(long count)
        {
            stamps = count;
            CurrentUserStampsAmountChanged?.Invoke(count);
        }
        public void Clear() { }
        public void Dispose() { }
    }
}
