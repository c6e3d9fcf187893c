using System.Text;
using System.Xml;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Http;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Build;
using Orb.Common.CurrentUser;
using Orb.Framework.Core.Signals;
using Orb.Framework.HttpClient;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.IAP;

public interface IInGameProductsProxy
{
    /// <summary>Fetches the catalogue; it comes as a signal.</summary>
    void UpdateInGameProducts();
}

public class InGameProductsXMLProxy(
    IHttpClient _httpClient,
    IAPConfig _config,
    ICurrentUserManager _currentUserManager,
    ICurrentUserMembershipManager _membershipManager,
    ILocalizationManager _localizationManager,
    IWindowManager _windowManager,
    ISignalSender _signalSender) : IInGameProductsProxy
{
    public enum SupportedPlatforms { android = 0, webgl = 5 }

    /// <summary>Seconds.</summary>
    const double Retry = 10;

    readonly CatalogueReader _reader = new(_localizationManager);
    Delay? _retry;

    public void UpdateInGameProducts()
    {
        OrbLog.Log(LogType.IAP, "RequestOrbaltProducts");
        _retry?.Cancel();
        var userId = _currentUserManager.Id;
        if (userId < 1) ReportMissingUser();
        var url = _config.ProductsUrl.Replace("<uid>", userId.ToString()).Replace("<payType>", nameof(SupportedPlatforms.android))
            .Replace("<gameId>", Protocol.GAME_ID_BINGO.ToString())
            .Replace("<clientVersion>", BuildConfig.ReleaseInfo)
            .Replace("<lang>", _localizationManager.CurrentCulture?.TwoLetterISOLanguageName).AddHttps();
        OrbLog.Log(LogType.IAP, "Request product URL: {0}", url);
        _httpClient.Get(url, null, null, answer =>
        {
            // The next player has his own catalogue.
            if (_currentUserManager.Id == userId) Take(Encoding.UTF8.GetString(answer.GetData() ?? []));
        }, _ =>
        {
            // Without the catalogue the shop stays empty, and nobody else asks for it before the next sign-in.
            _retry?.Cancel();
            _retry = Delay.Call(Retry, () =>
            {
                if (_currentUserManager.Id == userId) UpdateInGameProducts();
            });
        });
    }

    void Take(string document)
    {
        OrbLog.Log(LogType.IAP, "RequestOrbaltProducts - response Received");
        try
        {
            if (_reader.Read(document) is not var (enabled, disabled)) return;
            OrbLog.Log(LogType.IAP, "Products were got from the XML in count of: {0}", enabled.Count);
            var signal = _signalSender.GetSignal<InGameProductsUpdatedSignal>();
            (signal.Products, signal.DisabledProducts) = (enabled, disabled);
            _signalSender.Send(signal);
        }
        catch (XmlException e) { OrbLog.LogException(e); }
    }

    /// <summary>Asked too early. The operator's people see where from.</summary>
    void ReportMissingUser()
    {
        var trace = Environment.StackTrace;
        OrbLog.LogError(LogType.IAP, "userId = -1 {0}", trace);
        if (!_membershipManager.CurrentUserMembership.HasFlag(Membership.Membership.Admin)) return;
        _windowManager.Open<WindowConfirmationController>(new WindowConfirmationParameters
        {
            Title = "UserId == -1(getProducts request)", Content = trace[Math.Min(100, trace.Length)..Math.Min(700, trace.Length)],
            Buttons = [new() { Label = _localizationManager.GetTextValue("LB_OK") }],
        });
    }
}
