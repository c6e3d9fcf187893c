using System.Xml;
using System.Xml.Linq;
using Orb.Bingo.Client.Logger;
using Orb.Bingo.Http;
using Orb.Bingo.InGameCom;
using Orb.Bingo.Login;
using Orb.Common.Gift;
using Orb.Common.Gift.Hourly;
using Orb.Common.Push;
using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.HttpClient;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Rest.Modifiers;
using Map = System.Collections.Generic.IDictionary<string, string?>;

namespace Orb.Common.Client.nio.ingamecom;

/// <summary>
/// The gateway: some requests to the game server are answered over the web. The server tells where, and the answer is a list of
/// actions, which are carried out in order. Whoever waits for an answer that never comes gets a refusal.
/// </summary>
public partial class Ingamecom(
    IGiftManager _giftManager,
    IHourlyGiftManager _hourlyGiftManager,
    IMessageSyncSender _messageSender,
    IMessageNotifySender _messageNotifySender,
    InGameComConfig _inGameComConfig,
    ILoginManager _loginManager,
    IHttpClient _httpClient,
    OneSignalConfig _oneSignalConfig,
    [Inject(Optional = true)] IRestHeadersModifier? _restHeadersModifier,
    [Inject(Optional = true)] ISessionInfo? _sessionInfo,
    WebAuthInfo _webAuthInfo)
{
    const string getName = "AGetClient";

    /// <summary>The last call whose answer told of gifts, or when the next one is due. Others must never be repeated.</summary>
    public SIngameComCallSync? GiftCall { get; set; }

    public virtual void run(SIngameComCallSync message)
    {
        var parent = message.ParentMsgId;
        // The message itself is used again for the next call.
        var call = new SIngameComCallSync { ParentMsgId = parent, Url = message.Url, Encrypted = message.Encrypted };
        var url = (_inGameComConfig.TryGetGameComUrlWithPostfix() + (message.Encrypted ? "params=" : "") + message.Url).AddHttps();
        OrbLog.Log(OrbLogType.AGet, "name: {0}, url {1}", getName, LoggedText.Address(url));
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address))
        {
            Failed("This is no address.");
            return;
        }
        Map headers = new Dictionary<string, string?>();
        AddHeaders(ref headers);
        _httpClient.Get(address, null, headers, response => Process(response.GetText() ?? "", call), response => Failed(response.Error));

        void Failed(string? error) => errorOccured(new WebException($"WWW {LoggedText.Address(url)} error: {error}"), parent);
    }

    public virtual void AddHeaders(ref Map headers)
        => headers = ContextHeaders.Add(headers, _webAuthInfo, _sessionInfo, _restHeadersModifier);

    void Process(string text, SIngameComCallSync call)
    {
        var parent = call.ParentMsgId;
        if (!RoomListParser.IsXML(text))
        {
            OrbLog.LogError(LogType.RoomList, "Response isn't XML!");
            errorOccured(new WebException("Response isn't XML!"), parent);
            return;
        }
        try
        {
            foreach (var element in Read(text).Elements("response").Elements("action"))
            {
                var action = ActionReader.ReadAction(element);
                if (action.type is ActionType.gift or ActionType.timedGiftTimer) GiftCall = call;
                processAction(action);
                if (action.updateBalance) updateBalance();
            }
        }
        catch (Exception e) { errorOccured(e, parent); }
        actionsProcessed();
    }

    /// <summary>A document from outside may not define entities.</summary>
    static XDocument Read(string text)
    {
        using var reader = XmlReader.Create(new StringReader(text.TrimStart()),
            new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit });
        return XDocument.Load(reader);
    }
}

/// <summary>The gateway can't be reached, or what came isn't from it.</summary>
public class WebException(string message) : Exception(message);

public class InGameComInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<Ingamecom>().Lazy();
}
