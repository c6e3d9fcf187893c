using Orb.Framework.Core.Logger;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Network.Messages.LogFormatter;

namespace Orb.Game.Tests.Framework;

public sealed class SignalTests : IDisposable
{
    interface IMarked : ISignal { }

    class Base : Signal { }

    class Won : Base, IMarked
    {
        public int Coins;
        public override void Clear() => Coins = 0;
    }

    class Other : Base { }

    readonly LogCapture log = new();
    readonly LogFormatterResolver formatters = new();
    readonly SignalManager bus;
    readonly List<string> seen = [];

    public SignalTests() => bus = new(formatters);
    public void Dispose() => log.Dispose();

    void Send(int coins)
    {
        var s = bus.GetSignal<Won>();
        s.Coins = coins;
        bus.Send(s);
    }

    [Fact]
    public void Reaches_interfaces_then_the_class_then_its_bases()
    {
        bus.Subscribe<Signal>(_ => seen.Add("root"));
        bus.Subscribe<Base>(_ => seen.Add("base"));
        bus.Subscribe<Won>(s => seen.Add("class " + s.Coins));
        bus.Subscribe<IMarked>(_ => seen.Add("interface"));
        bus.Subscribe<Other>(_ => seen.Add("other"));
        Send(5);
        Assert.Equal(["interface", "class 5", "base", "root"], seen);
        Assert.Equal("""Log        SignalDispatch Signal: Won {"Coins":5}""", log.Lines.Single());
    }

    [Fact]
    public void Signals_are_cleared_and_used_again()
    {
        Won? first = null;
        bus.Subscribe<Won>(s => first = s);
        Send(5);
        Assert.Equal(0, first!.Coins);
        Assert.Same(first, bus.GetSignal<Won>());
        Assert.NotSame(first, bus.GetSignal<Won>());
        Assert.Equal("ISignal Signal  is not supported", Assert.Throws<NotSupportedException>(() => bus.GetSignal<Signal>()).Message);
    }

    void Late(Won s) => seen.Add("late " + s.Coins);
    void Once(Won s)
    {
        seen.Add("once " + s.Coins);
        bus.Unsubscribe<Won>(Once);
        bus.Unsubscribe<Won>(Late);
    }

    [Fact]
    public void Changes_during_a_delivery_count_from_the_next_one()
    {
        bus.Subscribe<Won>(Once);
        bus.Subscribe<Won>(Late);
        Send(1);
        Send(2);
        Assert.Equal(["once 1", "late 1"], seen);

        seen.Clear();
        SignalHandler<Won> subscriber = _ =>
        {
            bus.Subscribe<Won>(Late);
            bus.Unsubscribe<Won>(Late);
            bus.Subscribe<Won>(Late);
        };
        bus.Subscribe(subscriber);
        Send(3);
        bus.Unsubscribe(subscriber);
        Send(4);
        Assert.Equal(["late 4"], seen);
        bus.Subscribe<Won>(Late);
        Assert.Single(log.Of(CommonLogType.Warning), l => l.Contains("Duplicate subscription"));
    }

    [Fact]
    public void A_nested_send_of_the_same_class_disturbs_nobody()
    {
        bus.Subscribe<Won>(s =>
        {
            if (s.Coins == 1)
            {
                bus.Unsubscribe<Won>(Late);
                Send(2);
            }
        });
        bus.Subscribe<Won>(Late);
        Send(1);
        Assert.Equal(["late 2", "late 1"], seen);
        Send(3);
        Assert.Equal(2, seen.Count);
    }

    [Fact]
    public void A_failing_handler_stops_nobody()
    {
        bus.Subscribe<Won>(_ => throw new InvalidOperationException("oops"));
        bus.Subscribe<Won>(Late);
        bus.Subscribe<Base>(_ => seen.Add("base"));
        Send(1);
        Assert.Equal(["late 1", "base"], seen);
        Assert.Single(log.Of(CommonLogType.Error), l => l.Contains("Won") && l.Contains("oops"));
    }
}
