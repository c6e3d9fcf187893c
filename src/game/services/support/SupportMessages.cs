using System.Text.Json.Serialization;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Framework.Support
{
    public enum SupportLogType { Support = 0 }
}

namespace Orb.Framework.Support.Signals
{
    /// <summary>The player wants to write to the support.</summary>
    public class SupportSendSignal : Signal
    {
        public bool IncludeLog { get; set; }
        public override void Clear() => IncludeLog = false;
    }

    public class SupportSendBugSuccessSignal : Signal
    {
        public string Guid { get; set; } = "";
        public override void Clear() => Guid = "";
    }

    public class RequestConsoleSendSuccessSignal : Signal;

    public class SupportSendBugFailedSignal : Signal;
}

namespace Orb.Framework.Support.PlatformClient.Messages.Notify
{
    /// <summary>The client's log, for the operator.</summary>
    public abstract class SendConsoleNotify : Message, IMessageNotify
    {
        /// <summary>Not to be logged: each report would carry those before it, too.</summary>
        [JsonIgnore] public string LogText = "";

        public override void Clear() => LogText = "";
        public override string ToString() => GetType().Name;
    }

    /// <summary>Its id is in the letter that the player writes.</summary>
    public class BugReportNotify : SendConsoleNotify
    {
        public string Guid = "", Language = "";

        public override void Clear()
        {
            base.Clear();
            Guid = Language = "";
        }
    }

    public class RequestConsoleNotify : SendConsoleNotify
    {
        public string Email = "", Description = "";

        public override void Clear()
        {
            base.Clear();
            Email = Description = "";
        }
    }
}

namespace Orb.Framework.Support.PlatformClient.Messages.Sync
{
    /// <summary>Somebody of the operator wants to see the log.</summary>
    public class RequestConsoleSync : Message, IMessageSync
    {
        public string? Email;
        public override void Clear() => Email = null;
    }
}

namespace Orb.Framework.Support.PlatformClient.Handlers.Sync
{
    public class RequestConsoleSyncHandler() : PlatformSyncHandler<Messages.Sync.RequestConsoleSync, Msg.Str>(Protocol.S_REQ_JAVACONSOLE)
    {
        protected override void Fill(Messages.Sync.RequestConsoleSync to, Msg.Str from) => to.Email = from.Value;
    }
}
