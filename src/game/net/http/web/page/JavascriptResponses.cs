using System.Globalization;
using System.Text.Json;
using Orb.Bingo.Advertisement;
using Orb.Bingo.Booklets;
using Orb.Bingo.Collections;
using Orb.Bingo.GameItemsShop;
using Orb.Bingo.Missions.Teams;
using Orb.Common.Client;
using Orb.Common.Facebook;
using Orb.Common.News;
using Orb.Common.Promotions;
using Orb.Common.Room;
using Orb.Common.Util.support;
using Orb.Framework.Core.Signals;
using Orb.Framework.HttpClient;
using Orb.Framework.Missions.Daily.UI;
using static Orb.Common.Client.Features;
using Data = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace Orb.Bingo.Javascript.Response;

public enum LogType { JavascriptResponse = 0 }

/// <summary>What a hosting web page says to the game.</summary>
public interface IJavascriptResponseManager
{
    /// <summary>An event's name and data; nobody here need know it.</summary>
    event Action<string, Data>? EventDispatched;
    event Action? AppletParamsUpdated;

    /// <summary>An object with "name" and "data".</summary>
    void DispatchEvent(string json);
    void JoinRoom(string port);

    /// <summary>"True" or "False".</summary>
    void SetMute(string json);

    /// <summary>New parameters; the client starts with them.</summary>
    void SetAppletParams(string parameters);
}

public class JavascriptResponseManager : IJavascriptResponseManager
{
    readonly ISignalSender _signalSender;
    readonly Dictionary<string, Action<Data>> _events;

    public event Action<string, Data>? EventDispatched;
    public event Action? AppletParamsUpdated;

    public JavascriptResponseManager(ICollectionsManager collections, IGameItemsShopManager shop, IAdvertisementManager advertisement,
        INewsManager news, IPromotionsManager promotions,
        ISignalSender signalSender, ITeamsManager teams, IDailyMissionManager missions, IBookletsManager booklets)
    {
        _signalSender = signalSender;
        _events = new()
        {
            ["openStampsInventory"] = _ => booklets.OpenBookletPopUp(),
            ["openCollection"] = data => collections.ShowCollectionInventory(Number(data, "collectionID"), null, -1),
            ["openEvent"] = _ => Pane.ShowScreenEvent(false),
            ["openDialog"] = data =>
            {
                if (Number(data, "id") == 1) Pane.ShowScreenEvent(true);
            },
            ["openNews"] = data => news.ShowNewsDialog(Number(data, "articleID", 0)),
            ["openGameItemShop"] = _ => shop.ShowShopDauber(null),
            ["openDauberById"] = data => shop.ShowShopDauber(Number(data, "id")),
            ["openDaubersCategory"] = data => shop.ShowShopDaubersCategory(Number(data, "id")),
            ["openSkinsById"] = data => shop.ShowShopCardSkin(Number(data, "id")),
            ["openSkinsCategory"] = data => shop.ShowCardSkinsShopCategory(Number(data, "id")),
            ["openAvatarsById"] = data => shop.ShowShopAvatarFrame(Number(data, "id", -1)),
            ["openAvatarsCategory"] = data => shop.ShowShopAvatarFramesCategory(Number(data, "id", -1)),
            ["personalPromotion"] = _ => promotions.SendUpdatePromotionsRequest(),
            ["setVideoAdEnabled"] = advertisement.UpdateVideo,
            ["openDailyMissions"] = _ => missions.OpenMissionsPopUp(),
            ["openDailyMissionDialog"] = _ => teams.OpenTeamsWindow(),
        };
        new Node("Client", World.Current.Root).Add<JavaScriptResponseHandler>().Init(this);
    }

    static int Number(Data data, string name, int? absent = null) =>
        data.TryGetValue(name, out var value)
            ? Convert.ToInt32(value, CultureInfo.InvariantCulture)
            : absent ?? throw new KeyNotFoundException($"The event has no {name}.");

    public void DispatchEvent(string json)
    {
        OrbLog.Log(LogType.JavascriptResponse, "DispatchEvent: {0}", LoggedText.Body(json));
        using var document = JsonDocument.Parse(json);
        var name = document.RootElement.GetProperty("name").GetString()!;
        var members = document.RootElement.GetProperty("data");
        var data = members.ValueKind == JsonValueKind.Null ? [] : members.EnumerateObject().ToDictionary(m => m.Name, m => Value(m.Value));
        EventDispatched?.Invoke(name, data);
        if (_events.TryGetValue(name, out var action)) action(data);
        else OrbLog.LogWarning(LogType.JavascriptResponse, "unknown js event: {0}, json: {1}", name, LoggedText.Body(json));
    }

    static object? Value(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.String => value.GetString(),
        JsonValueKind.Number => value.TryGetInt64(out var whole) ? whole : value.GetDouble(),
        JsonValueKind.True or JsonValueKind.False => value.GetBoolean(),
        JsonValueKind.Null => null,
        _ => value.GetRawText(),
    };

    public void JoinRoom(string port)
    {
        if (!int.TryParse(port, CultureInfo.InvariantCulture, out var number))
        {
            OrbLog.Log(LogType.JavascriptResponse, "JoinRoom : Can't parse given parameter as int: {0}", port);
            return;
        }
        var signal = _signalSender.GetSignal<JoinRoomSignal>();
        signal.Port = number;
        _signalSender.Send(signal);
    }

    public void SetMute(string json)
    {
        if (json is "True" or "False") Features.Sounds.MuteTopGroups(json == "True");
    }

    public void SetAppletParams(string parameters)
    {
        Configuration.ParseArgs(parameters);
        AppletParamsUpdated?.Invoke();
        Env.GetClient().Init(Env.GetClient().parentBehaviour.RoomListParser);
        Service<IFacebookManager>().Init();
    }
}

/// <summary>The end of the bridge that a page's messages reach: the scene's node "Client".</summary>
public class JavaScriptResponseHandler : Component
{
    IJavascriptResponseManager _javascriptResponseManager = null!;

    public void Init(IJavascriptResponseManager manager) => _javascriptResponseManager = manager;

    /// <summary>Returns the answer to a question. Messages that mean nothing here are passed over.</summary>
    public object? Receive(string message, string argument = "")
    {
        switch (message)
        {
            case "dispatchEvent": _javascriptResponseManager.DispatchEvent(argument); break;
            case "joinRoom": _javascriptResponseManager.JoinRoom(argument); break;
            case "setMute": _javascriptResponseManager.SetMute(argument); break;
            case "SetAppletParams": _javascriptResponseManager.SetAppletParams(argument); break;
            case "ssoLogin": Service<IFacebookManager>().OnExternalLoginResult(argument); break;
            case "forceNormalScreenMode": Service<Layout.ILayoutManager>().FullScreen = false; break;
            case "isFullScreenMode": return Service<Layout.ILayoutManager>().FullScreen;
        }
        return null;
    }
}

public class JavascriptResponseInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<JavascriptResponseManager>();
}
