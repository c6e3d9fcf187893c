using Orb.Bingo.Client.Logger;
using Orb.Bingo.Http;
using Orb.Bingo.Network;
using Orb.Common.Client;
using Orb.Common.Client.gui;
using Orb.Framework.Core.Signals;
using Orb.Framework.HttpClient;
using Orb.Framework.HttpClient.Signals;
using Orb.Framework.Localization.Core;

namespace Orb.Common.NameChecker;

public class NameChecker(ISignalSender _signalSender, HttpConfig _httpConfig, NetworkConfig _networkConfig) : INameChecker
{
    public void Check(string name, NameCheckHandler? completed)
    {
        var query = UIUtils.format(Env.GetString("URL_CHECK_PLAYER_NAME"), "<name>", Uri.EscapeDataString(name), "<lang>",
            Env.GetString("GAME_LANGUAGE"));
        var request = _signalSender.GetSignal<NameCheckerRequest>();
        (request.NameUrl, request.OnNameCheckCompleted) = (_httpConfig.MobileBaseUrl + _networkConfig.WebScriptsPath + query, completed);
        _signalSender.Send(request);
    }
}

public class NameCheckerRequest : HttpRequestSignal
{
    public string NameUrl { get; set; } = "";
    public NameCheckHandler? OnNameCheckCompleted { get; set; }

    public override void Clear() => (NameUrl, OnNameCheckCompleted) = ("", null);
}

/// <summary>Fetches the operator's answer: "1", "0:reason", or "0:name:free names".</summary>
public class NameCheckerProxy(IHttpClient _httpClient, ISignalSubscriber _signalSubscriber, ILocalizationManager _localizationManager)
    : IInitializable, IDisposable
{
    public void Initialize() => _signalSubscriber.Subscribe<NameCheckerRequest>(NameCheckerRequestHandler);
    public void Dispose() => _signalSubscriber.UnsubscribeAll(this);

    public void NameCheckerRequestHandler(NameCheckerRequest request)
    {
        OrbLog.Log(OrbLogType.AccountManagement, "NameChecker request: " + request.NameUrl);
        var completed = request.OnNameCheckCompleted;
        _httpClient.Get(request.NameUrl, null, null, response =>
        {
            OrbLog.Log(OrbLogType.AccountManagement, "NameChecker response: {0}", response.StatusCode);
            Answer(response.GetText(), completed);
        }, response =>
        {
            OrbLog.LogError(OrbLogType.AccountManagement, "NameChecker error: " + response.Error);
            completed?.Invoke(false, INameChecker.UnknownError, "");
        });
    }

    void Answer(string? text, NameCheckHandler? completed)
    {
        if (string.IsNullOrEmpty(text)) OrbLog.LogError(OrbLogType.AccountManagement, "Name check Null");
        switch (text?.Split(':'))
        {
            case ["1", ..]:
                OrbLog.Log(OrbLogType.AccountManagement, "Name check OK");
                completed?.Invoke(true, null, "");
                break;
            case [_, var name, { Length: > 0 } free, ..]:
                var error = UIUtils.insert(UIUtils.StripTagsFromBlackList(_localizationManager.GetTextValue("LB_PLAYER_NAME_EXISTS_ERROR")),
                    name, free);
                completed?.Invoke(false, error, free.Split(',')[0]);
                break;
            case [_, var reason, ..]:
                completed?.Invoke(false, reason, "");
                break;
            default:
                completed?.Invoke(false, INameChecker.UnknownError, "");
                break;
        }
    }
}

public class NameCheckerInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<NameCheckerProxy>();
        Container.Bind<NameChecker>().Lazy();
    }
}
