using System.Text;
using System.Text.Json;
using Orb.Common.Client;
using Orb.Common.Game;
using Orb.Framework.Core.Signals;

// The server has functions of the hosting page called. Features of the game stand in for some of them.
namespace Orb.Bingo.Javascript.Request
{
    public abstract class CallJavascriptSyncBase : Message, IMessageSync
    {
        /// <summary>Not while a round is played.</summary>
        public bool CallAfterFinishRound;
    }

    /// <summary>Holds the calls back until the player can see what comes of them.</summary>
    public abstract class SCallJSSyncHandlerBase<T>() : PlatformSyncHandler<T, SCallJS>(Protocol.S_CALL_JS) where T : CallJavascriptSyncBase
    {
        [Inject] readonly ISignalSubscriber _signals = null!;
        protected readonly List<T> JavascriptFunctionQueue = [];

        protected virtual int CurrentStateId => Env.GetClient().StateId;

        protected override void OnInitialize() => _signals.Subscribe<StateChangeSignal>(TrySendQueue);
        protected override void OnDispose() => _signals.UnsubscribeAll(this);

        public override void Handle(SCallJS msg)
        {
            var text = Encoding.UTF8.GetString(Convert.FromBase64String(msg.jsf ?? ""));
            var message = GetMessage();
            message.CallAfterFinishRound = msg.callAfterFinishRound;
            Read(text, message);
            JavascriptFunctionQueue.Add(message);
            TrySendQueue(CurrentStateId);
        }

        protected abstract void Read(string call, T message);

        void TrySendQueue(StateChangeSignal signal) => TrySendQueue(signal.StateId);

        void TrySendQueue(int state)
        {
            if (state is Protocol.STATE_LOADING or Protocol.STATE_RELOADING) return;
            foreach (var message in JavascriptFunctionQueue.ToArray())
            {
                if (state == Protocol.STATE_GAME_YOU_MOVE && message.CallAfterFinishRound) continue;
                // What a call brings about may already have sent the next one.
                if (JavascriptFunctionQueue.Remove(message)) Send(message);
            }
        }
    }
}

namespace Orb.Bingo.Javascript.Request.Web
{
    public class CallJavascriptSyncWeb : CallJavascriptSyncBase
    {
        public string JavascriptFunction = "";
    }

    public class SCallJSSyncHandlerWeb : SCallJSSyncHandlerBase<CallJavascriptSyncWeb>
    {
        protected override void Read(string call, CallJavascriptSyncWeb message) => message.JavascriptFunction = call;
    }
}

namespace Orb.Bingo.Javascript.Request.Mobile
{
    public class CallJavascriptSyncMobile : CallJavascriptSyncBase
    {
        public string MethodName = "";

        /// <summary>Null for a call without any.</summary>
        public Dictionary<string, string>? Parameters;
    }

    public class SCallJSSyncHandlerMobile : SCallJSSyncHandlerBase<CallJavascriptSyncMobile>
    {
        public override void Handle(SCallJS msg)
        {
            if (!Env.IsWeb) base.Handle(msg);
        }

        protected override void Read(string call, CallJavascriptSyncMobile message)
        {
            message.MethodName = call.Split('(')[0];
            var (begin, end) = (call.IndexOf('{') + 1, call.LastIndexOf('}'));
            message.Parameters = end < begin ? null : ReadObject($"{{{call[begin..end]}}}") ?? ReadPairs(call[begin..end]);
            if (message.Parameters == null) OrbLog.Log(LogType.JavascriptRequest, "No params SCallJS {0}", message.MethodName);
        }

        static Dictionary<string, string>? ReadObject(string text)
        {
            try
            {
                using var json = JsonDocument.Parse(text);
                return json.RootElement.EnumerateObject().ToDictionary(p => p.Name, p => p.Value.ToString());
            }
            catch (Exception e) when (e is JsonException or ArgumentException) { return null; }
        }

        /// <summary>For what only resembles an object, as with names or values without quotes.</summary>
        static Dictionary<string, string> ReadPairs(string text)
        {
            var found = new Dictionary<string, string>();
            foreach (var piece in text.Replace("\"", "").Split(','))
                if (piece.Split(':') is [var key, var value, ..])
                    found[key] = value;
            return found;
        }
    }
}
