using System.Diagnostics;
using com.orbalt.common.nio;
using com.orbalt.common.nio.cmd;
using com.orbalt.nio;
using Orb.Engine;
using Orb.Framework.Core.Logger;
using Orb.Framework.Core.Signals;
using Orb.Framework.Network;
using Orb.Framework.Network.Messages;
using Orb.Framework.Network.Messages.Domain.Sync;
using Orb.Framework.Network.Messages.LogFormatter;
using Orb.Framework.Network.Messaging;
using Orb.Framework.PlatformNetClient.Handlers;
using Message = Orb.Framework.Network.Messages.Domain.Message;

namespace Orb.Benchmarks;

/// <summary>Plays the connection: a message handler and a feature that listens to it.</summary>
sealed class Handlers : INetClient
{
    class StatusSync : Message, IMessageSync
    {
        public int UserId, Status;
    }

    class StatusHandler() : PlatformSyncHandler<StatusSync, SUpdatePlayerStatus>(Protocol.S_UPDATE_PLAYER_STATUS)
    {
        protected override void Fill(StatusSync to, SUpdatePlayerStatus from) => (to.UserId, to.Status) = (from.uid, from.status);
    }

    readonly NetMessageDispatcher dispatcher = new();

    public static double HandOutMillion()
    {
        var net = new Handlers();
        using var container = new Container();
        container.BindInstance<INetClient>(net);
        container.Bind<LogFormatterResolver>();
        container.Bind<MessageManager>();
        container.Bind<StatusHandler>();
        container.Start();
        long sum = 0;
        container.Resolve<IMessageSubscriber>().Subscribe<StatusSync>(m => sum += m.Status);
        OrbLog.AddExcludeType(NetworkLogType.Message);
        var msg = new SUpdatePlayerStatus { uid = 1, status = 1 };
        for (int i = 0; i < 100_000; i++) net.dispatcher.Dispatch(msg);
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < 1_000_000; i++) net.dispatcher.Dispatch(msg);
        return sum == 1_100_000 ? Stopwatch.GetElapsedTime(start).TotalMilliseconds : double.PositiveInfinity;
    }

    public void Send(Msg msg) { }
    public TMsg GetMessageFromPool<TMsg>(short id) where TMsg : Msg => throw new NotSupportedException();
    public void Subscribe<TMsg>(short id, SignalHandler<TMsg> handler) where TMsg : Msg => dispatcher.Add(id, handler);
    public void Unsubscribe<TMsg>(short id, SignalHandler<TMsg> handler) where TMsg : Msg => dispatcher.Remove(id, handler);
}
