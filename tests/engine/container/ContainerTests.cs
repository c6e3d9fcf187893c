namespace Orb.Engine.Tests.Containers;

public class ContainerTests
{
    // A feature: its interface, its service and the installer that binds them.
    interface IWallet
    {
        int Coins { get; }
    }

    class Wallet : IWallet
    {
        public int Coins => 7;
    }

    class Shop(IWallet wallet, string name = "shop") : IInitializable, ITickable, IDisposable
    {
        [Inject] readonly List<string> log = null!;
        [Inject(Optional = true)] public IDisposable? Missing { get; private set; } = new MemoryStream();
        public void Initialize() => log.Add($"{name} opens with {wallet.Coins}");
        public void Tick() => log.Add(name + " ticks");
        public void Dispose() => log.Add(name + " closes");
    }

    class ShopInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.Bind<Wallet>().Lazy();
            Container.Bind<Shop>();
        }
    }

    [Fact]
    public void Example()
    {
        using var world = new World();
        var log = new List<string>();
        var container = new Container();
        container.BindInstance(log);
        container.Install<ShopInstaller>();
        container.Start(world);
        world.Step(.01);
        container.Dispose();
        world.Step(.01);
        Assert.Equal(["shop opens with 7", "shop ticks", "shop closes"], log);
    }

    class First
    {
        [Inject] public Second Second = null!;
    }

    class Second(Third third)
    {
        public Third Third => third;
        [Inject] void Take(First first) => Taken = first;
        public First? Taken;
    }

    class Third
    {
        [Inject] public Second Second = null!;
        [Inject] public Lazy<First> First = null!;
    }

    [Fact]
    public void Features_can_need_each_other_in_circles()
    {
        var c = new Container();
        c.Bind<First>();
        c.Bind<Second>();
        c.Bind<Third>();
        // The third is made while the second waits for it, so its field is filled afterwards.
        var second = c.Resolve<Second>();
        Assert.Same(second, second.Third.Second);
        Assert.Same(second.Taken, second.Third.First.Value);
        Assert.Same(second, second.Taken!.Second);
    }

    interface ILink
    {
        ILink? Next { get; }
    }

    class Link<A, B, C> : ILink
    {
        [Inject(Optional = true)] public ILink? Next { get; private set; }
    }

    [Fact]
    public void Long_chains_of_services_don_t_exhaust_the_stack()
    {
        Type[] digits =
        [
            typeof(byte), typeof(sbyte), typeof(short), typeof(ushort), typeof(int), typeof(uint), typeof(long), typeof(ulong),
            typeof(float), typeof(double)
        ];
        var types = Enumerable.Range(0, 1000)
            .Select(i => typeof(Link<,,>).MakeGenericType(digits[i / 100], digits[i / 10 % 10], digits[i % 10])).ToArray();
        var c = new Container();
        for (var i = 1; i < types.Length; i++) c.Bind(types[i]).As<ILink>().OnlyFor(types[i - 1]);
        var count = 0;
        var thread = new Thread(() =>
        {
            for (var link = (ILink?)c.Create(types[0]); link != null; link = link.Next) count++;
        }, maxStackSize: 1 << 19);
        thread.Start();
        thread.Join();
        Assert.Equal(1000, count);
    }

    interface IPart { }

    class PartA : IPart { }

    class PartB(int size = 1) : IPart
    {
        public int Size => size;
    }

    class InertPart : IPart { }

    class User
    {
        [Inject] public IPart Part = null!;
    }

    class SpecialUser : User { }

    class Collector(IReadOnlyList<IPart> parts)
    {
        public IReadOnlyList<IPart> Parts => parts;
    }

    [Fact]
    public void Offers_go_by_receiver_fallback_and_binding_order()
    {
        var c = new Container();
        c.Bind<InertPart>().AsFallback<IPart>();
        Assert.IsType<InertPart>(c.Resolve<IPart>());
        c.Bind<PartA>();
        Assert.IsType<PartA>(c.Create<User>().Part);
        c.Bind<PartB>().OnlyFor<SpecialUser>().With(5);
        Assert.Equal(5, Assert.IsType<PartB>(c.Create<SpecialUser>().Part).Size);
        Assert.IsType<PartA>(c.Create<User>().Part);
        c.Bind<PartB>().As<IPart>().EachUse();
        Assert.Equal([typeof(PartA), typeof(PartB)], c.Create<Collector>().Parts.Select(p => p.GetType()));
        Assert.NotSame(c.All<IPart>()[1], c.All<IPart>()[1]);
        Assert.Same(c.All<IPart>()[0], c.All<IPart>()[0]);
        Assert.Contains("PartA and PartB are both bound as IPart", Assert.Throws<ContainerException>(() => c.Resolve<IPart>()).Message);
    }

    class Counter(List<string> log) : IInitializable, IFixedTickable, ILateTickable, IDisposable
    {
        public void Initialize() => log.Add("init");
        public void FixedTick() => log.Add("fixed");
        public void LateTick()
        {
            log.Add("late");
            throw new InvalidOperationException();
        }
        public void Dispose() => log.Add("end");
    }

    class Opener(Container container) : IInitializable
    {
        public void Initialize() => container.Bind<Counter>();
    }

    [Fact]
    public void Services_bound_late_join_in_and_a_failing_tick_stops_nobody()
    {
        using var world = new World();
        var (report, failures) = (World.Report, 0);
        World.Report = (_, _) => failures++;
        try
        {
            var log = new List<string>();
            var c = new Container();
            c.BindInstance(log);
            c.Bind<Opener>();
            c.Start(world);
            c.Resolve<Counter>();
            world.Step(.02);
            world.Step(.02);
            c.Dispose();
            Assert.Equal(["init", "fixed", "late", "fixed", "late", "end"], log);
            Assert.Equal(2, failures);
        }
        finally { World.Report = report; }
    }

    class Patient : IInitializable
    {
        public readonly TaskCompletionSource Answer = new();
        public int? Thread;

        public async void Initialize()
        {
            await Answer.Task;
            Thread = Environment.CurrentManagedThreadId;
        }
    }

    [Fact]
    public async Task What_is_awaited_at_the_start_comes_back_to_the_worlds_thread()
    {
        using var world = new World();
        var c = new Container();
        c.Bind<Patient>();
        c.Start(world);
        var patient = c.Resolve<Patient>();
        await Task.Run(patient.Answer.SetResult);
        Assert.Null(patient.Thread);
        world.Step(.01);
        Assert.Equal(Environment.CurrentManagedThreadId, patient.Thread);
    }

    class Top(Middle middle)
    {
        public Middle Middle => middle;
    }

    class Middle
    {
        [Inject] public IPart Bottom = null!;
    }

    class Self(Self self)
    {
        public Self Own => self;
    }

    class Broken
    {
        public Broken() => throw new IOException("disk");
    }

    class NeedsBroken(Broken broken)
    {
        public Broken Broken => broken;
    }

    [Theory]
    [InlineData(typeof(Top), "Nothing is bound as IPart", "IPart is needed by Middle (Bottom)", "Middle is needed by Top (middle)",
        "Top was asked for")]
    [InlineData(typeof(Self), "Self needs itself to be made")]
    [InlineData(typeof(NeedsBroken), "Broken could not be made: disk", "needed by NeedsBroken (broken)")]
    public void Errors_name_the_whole_path(Type wanted, params string[] said)
    {
        var c = new Container();
        foreach (var t in new[] { typeof(Top), typeof(Middle), typeof(Self), typeof(Broken), typeof(NeedsBroken) }) c.Bind(t);
        var message = Assert.ThrowsAny<ContainerException>(() => c.Resolve(wanted)).Message;
        foreach (var s in said) Assert.Contains(s, message);
    }

    class View : Component
    {
        [Inject] public IWallet Wallet = null!;
        public int Seen;
        protected override void OnWake() => Seen = Wallet.Coins;
    }

    [Fact]
    public void Components_are_filled_before_they_wake()
    {
        using var world = new World();
        var c = new Container();
        c.Bind<Wallet>();
        c.Bind<View>().OnNewNode();
        Assert.Equal(7, c.Resolve<View>().Seen);
        Assert.Equal("View", c.Resolve<View>().Node.Name);

        var panel = new Node("panel");
        var inner = new Node("inner", panel) { Active = false }.Add<View>();
        c.InjectTree(panel);
        Assert.Equal(7, inner.Wallet.Coins);
    }

    interface IHandler { }

    abstract class HandlerBase : IHandler { }

    class HandlerA : HandlerBase { }

    class HandlerB : HandlerBase { }

    [Fact]
    public void Binds_by_convention()
    {
        var c = new Container();
        c.BindAll<IHandler>();
        Assert.Equal([typeof(HandlerA), typeof(HandlerB)], c.All<IHandler>().Select(h => h.GetType()).OrderBy(t => t.Name));
    }
}
