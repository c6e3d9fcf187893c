using Orb.Common.Core;

namespace Orb.Game.Tests.Net;

public sealed class MessageTests : IDisposable
{
    // From the server: a domain message and the handler that fills it.
    class StatusSync : Message, IMessageSync
    {
        public int UserId, Status;
        public override void Clear() => (UserId, Status) = (0, 0);
    }

    class StatusHandler() : PlatformSyncHandler<StatusSync, SUpdatePlayerStatus>(Protocol.S_UPDATE_PLAYER_STATUS)
    {
        protected override void Fill(StatusSync to, SUpdatePlayerStatus from) => (to.UserId, to.Status) = (from.uid, from.status);
    }

    // To the server: the same the other way round.
    class JoinNotify : Message, IMessageNotify
    {
        public int Room;
    }

    class JoinHandler() : PlatformNotifyHandler<JoinNotify, Msg.Int>(Protocol.C_JOIN)
    {
        protected override void Fill(Msg.Int to, JoinNotify from) => to.Value = from.Room;
    }

    readonly World world = new();
    readonly LogCapture log = new();
    readonly FakeServer server = new();
    readonly List<string> seen = [];
    IMessageSubscriber Bus => server.Container.Resolve<IMessageSubscriber>();

    public void Dispose()
    {
        server.Dispose();
        log.Dispose();
        world.Dispose();
    }

    void Start(params Type[] handlers)
    {
        foreach (var type in handlers) server.Container.Bind(type);
        server.Container.Start();
    }

    [Fact]
    public void Features_hear_the_server_and_answer_it()
    {
        Start(typeof(StatusHandler), typeof(JoinHandler));
        Bus.Subscribe<StatusSync>(m =>
        {
            seen.Add($"{m.UserId} is {m.Status}");
            server.Notify<JoinNotify>(n => n.Room = m.UserId);
        });
        server.Say(new SUpdatePlayerStatus { uid = 7, status = 3 });
        Assert.Equal(["7 is 3"], seen);
        Assert.Equal((Protocol.C_JOIN, 7), (server.Told.Single().MessageId, ((Msg.Int)server.Told[0]).Value));
        Assert.Contains(log.Lines, l => l.Contains("Message: StatusSync {") && l.Contains("\"UserId\":7"));

        server.Dispose();
        server.Say(new SUpdatePlayerStatus { uid = 8 });
        Assert.Single(seen);
    }

    [Fact]
    public void A_copy_outlives_the_delivery()
    {
        StatusSync? kept = null, delivered = null;
        Start(typeof(StatusHandler));
        Bus.Subscribe<StatusSync>(m => (kept, delivered) = (m.Clone(), m));
        server.Say(new SUpdatePlayerStatus { uid = 7 });
        Assert.Equal((7, 0), (kept!.UserId, delivered!.UserId));
    }

    class Failing() : PlatformSyncHandler<StatusSync, SUpdatePlayerStatus>(Protocol.S_UPDATE_PLAYER_STATUS)
    {
        public override void Handle(SUpdatePlayerStatus msg) => throw new IOException("oops");
    }

    class OtherClass() : EmptySyncHandler<SLogoutSync>(Protocol.S_UPDATE_PLAYER_STATUS);

    [Fact]
    public void Handlers_of_one_message_do_not_disturb_each_other()
    {
        Start(typeof(Failing), typeof(StatusHandler));
        Bus.Subscribe<IMessageSync>(m => seen.Add(m.GetType().Name));
        server.Say(new SUpdatePlayerStatus());
        server.Say(new Msg(Protocol.S_LOGOUT)); // nobody cares
        Assert.Equal(["StatusSync"], seen);
        Assert.Single(log.Of(CommonLogType.Error), l => l.Contains("SUpdatePlayerStatus") && l.Contains("oops"));
        Assert.Contains("OtherClass takes message 212 as Msg",
            Assert.ThrowsAny<ContainerException>(() => Start(typeof(OtherClass))).Message);
    }

    [Fact]
    public void The_loaded_message_tells_later_times_from_the_first()
    {
        Start(typeof(SLoadedSyncHandler), typeof(SLogoutHandler));
        Bus.Subscribe<SLoadedSync>(m => seen.Add($"{m.Reconnection} {m.IsReloading}"));
        Bus.Subscribe<SLogoutSync>(_ => seen.Add("out"));
        server.Say(new Msg.Bool(Protocol.S_LOADED, false));
        server.Say(new Msg.Bool(Protocol.S_LOADED, true));
        server.Say(new Msg(Protocol.S_LOGOUT));
        Assert.Equal(["True True", "out"], seen.Skip(1));
    }
}
