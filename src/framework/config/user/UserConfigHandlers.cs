using System.Text;
using Orb.Framework.Core.Signals;
using Orb.Framework.UserConfig.Core.Network.Messages;
using Orb.Framework.UserConfig.Signals;

namespace Orb.Framework.UserConfig.Core.Network.Messages
{
    public abstract class UserConfig : Message
    {
        public string? Key = "", Value = "";

        public override void Clear() => Key = Value = "";
    }

    /// <summary>The player has changed a setting.</summary>
    public class UserConfigNotify : UserConfig, IMessageNotify
    {
        public bool IsCommon;

        public override void Clear()
        {
            base.Clear();
            IsCommon = false;
        }
    }

    /// <summary>One of the player's settings as the server has kept it.</summary>
    public class UserConfigSync : UserConfig, IMessageSync;

    public class EndUserConfigsSync : EmptyMessageSync;

    public class LoadedSync : EmptyMessageSync;
}

namespace Orb.Framework.UserConfig.Core.Network.Handlers
{
    public class LoadedSyncHandler() : PlatformSyncHandler<LoadedSync, Msg.Bool>(Protocol.S_LOADED)
    {
        [Inject] readonly ISignalSender _signalSender = null!;

        public override void Handle(Msg.Bool msg)
        {
            var signal = _signalSender.GetSignal<ClientLoadedSignal>();
            signal.RestoreGame = msg.Value;
            _signalSender.Send(signal);
        }
    }

    public class UserConfigSyncHandler() : PlatformMultipleSyncHandler<SUserConfig>(Protocol.S_USER_CONFIG)
    {
        public override void Handle(SUserConfig msg)
        {
            var line = new StringBuilder();
            foreach (var (key, value) in msg.values ?? [])
            {
                if (key == "" || string.IsNullOrEmpty(value)) continue;
                line.Append($" User key:{key}/{Secrets.Hide(key, value)}");
                var message = GetMessage<UserConfigSync>();
                (message.Key, message.Value) = (key, value);
                Send(message);
            }
            Send(GetMessage<EndUserConfigsSync>());
            OrbLog.Log(LogType.UserConfig, "User configs: {0}", line.ToString());
        }
    }

    public class UserConfigNotifyHandler() : PlatformNotifyHandler<UserConfigNotify, CSetUserValue>(Protocol.C_SET_USER_VALUE)
    {
        protected override void Fill(CSetUserValue to, UserConfigNotify from)
            => (to.key, to.value, to.common) = (from.Key, from.Value, from.IsCommon);
    }
}
