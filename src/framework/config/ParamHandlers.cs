/*
 * Turns the server's messages about settings into ParamSync messages, which ParamConfigListener
 * hears and has written into the settings objects. Single settings, batches and packed sets each
 * have a handler, and they all send through SendParam. A packed set comes in pieces, so its
 * handler keeps state between messages until the last piece is there. The end message becomes
 * EndParamsSignal.
 */
using System.Text;
using Orb.Bingo.Logger.Network;
using Orb.Framework.Configs.Messages;
using Orb.Framework.Configs.Signals;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Framework.Configs.Messages
{
    /// <summary>One setting or text of the server. The handlers log it without secrets.</summary>
    public class ParamSync : Message, IMessageSync, IEmptyLogSignal
    {
        public string Key = "";
        public string? Value = "";

        public override void Clear() => Key = Value = "";
    }

    public class EndParamsSync : EmptyMessageSync;
}

namespace Orb.Framework.Configs.Signals
{
    /// <summary>All settings and texts of the server have arrived.</summary>
    public class EndParamsSignal : Signal;
}

// The server sends its settings one by one, in batches, and as packed sets together with the texts.
namespace Orb.Framework.Configs.Network
{
    public abstract class ParamsHandler<TMsg>(short id) : PlatformSyncHandler<ParamSync, TMsg>(id) where TMsg : Msg
    {
        protected void SendParam(string key, string? value)
        {
            var message = GetMessage();
            (message.Key, message.Value) = (key, value);
            Send(message);
        }

        /// <summary>Sends settings as they are read, and logs them in one line.</summary>
        protected void SendParams(IEnumerable<KeyValuePair<string, string?>> all)
        {
            // Without debug logging there is no builder, and the null-conditional Append below
            // then skips the formatting too.
            var line = OrbLog.IsLogIncluded(LogType.ConfigParam, LogLevel.Debug) ? new StringBuilder() : null;
            try
            {
                // The sequence may be read lazily and throw halfway. If the third pair is damaged,
                // the first two have already been sent, and the finally block still logs them.
                foreach (var (key, value) in all)
                {
                    SendParam(key, value);
                    line?.Append($" Param:{key}/{Secrets.Hide(key, value)}");
                }
            }
            finally
            {
                if (line != null) OrbLog.Log(LogType.ConfigParam, "Params: {0}", line.ToString());
            }
        }
    }

    public class ParamSyncHandler() : ParamsHandler<SParam>(Protocol.S_PARAM)
    {
        public override void Handle(SParam msg)
        {
            // A setting without a key can't be routed. A null value does go on, and
            // ConfigMapper.Process passes over it.
            if (msg.key == null) return;
            OrbLog.Log(LogType.ConfigParam, "Param: {0} / {1}", msg.key, Secrets.Hide(msg.key, msg.value));
            SendParam(msg.key, msg.value);
        }
    }

    public class ParamSyncBatchHandler() : ParamsHandler<SBatchMsg>(Protocol.S_BATCH_MSG)
    {
        public override void Handle(SBatchMsg msg) => SendParams(msg.parameters ?? []);
    }

    public class ParamsDataSyncHandler() : ParamsHandler<SParams>(Protocol.S_PARAMS)
    {
        /// <summary>
        /// Pieces that wait for the rest of their set, in order of arrival. ParameterSet.Read joins
        /// their bytes in that order before it unpacks them.
        /// </summary>
        readonly Dictionary<(int, sbyte), List<SParams>> paramsData = [];

        public override void Handle(SParams msg)
        {
            // The old form is for older clients alone.
            if (msg.format == 0) return;
            var set = (msg.timestamp, msg.format);
            if (!paramsData.TryGetValue(set, out var pieces)) paramsData[set] = pieces = [];
            pieces.Add(msg);
            if (!msg.last) return;
            // The local list still holds the pieces of this set, so the store can be emptied
            // before the decoding, and a set that fails to decode doesn't stay behind. Unfinished
            // sets go as well.
            paramsData.Clear();
            // Unpacking happens at the call, but the pairs are read inside SendParams, so the try
            // has to surround both.
            try { SendParams(ParameterSet.Read(pieces)!); }
            catch (Exception e) { OrbLog.LogError(LogType.Config, "Couldn't decode params {0}", e); }
        }
    }

    public class EndParamsSyncHandler() : EmptySyncHandler<EndParamsSync>(Protocol.S_END_PARAMS)
    {
        [Inject] readonly ISignalSender _signalSender = null!;

        public override void Handle(Msg msg) => _signalSender.SendEmpty<EndParamsSignal>();
    }
}
