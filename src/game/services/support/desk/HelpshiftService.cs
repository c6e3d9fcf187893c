using System.Security.Cryptography;
using System.Text;
using Orb.Framework.CloudMessaging.Firebase;
using Orb.Framework.Configs.Signals;
using Orb.Framework.Core.Signals;
using Orb.Framework.FirebaseSignals;
using Orb.Framework.Helpshift.Configs;
using Orb.Framework.Helpshift.Signals;

namespace Orb.Framework.Helpshift;

/// <summary>The operator's account at the desk.</summary>
public class HelpshiftInitializationSettings
{
    /// <summary>Signs the player's id. No key is shipped: whoever has it can speak for any player.</summary>
    public string SecretKey { get; set; } = "";

    /// <summary>Seconds between two questions for unread answers; below 1 nobody asks.</summary>
    public int UnreadMessagesPingInterval { get; set; } = 30;
    public bool UnreadMessagesRequestAsync { get; set; } = true;
}

public interface IHelpshiftMetadataProvider
{
    /// <summary>What the support should know of the player's game.</summary>
    Dictionary<string, string> GetMetadata();
}

/// <summary>Installs the desk once the server wants it, and signs the player in there.</summary>
public class HelpshiftService : IHelpshiftService, IInitializable, IDisposable
{
    public const string DefaultConversationConfig = "DefaultConversationConfig";
    const string On = "yes";

    [Inject] readonly ISupportDesk _supportDesk = null!;
    [Inject] readonly HelpshiftMainConfig _mainConfig = null!;
    [Inject] readonly HelpshiftSdkConfig _sdkConfig = null!;
    [Inject] readonly HelpshiftConversationConfig _conversationConfig = null!;
    [Inject] readonly HelpshiftInitializationSettings _settings = null!;
    [Inject(Optional = true)] readonly IHelpshiftMetadataProvider? _metadataProvider = null;
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly ISignalSubscriber _signalSubscriber = null!;
    readonly Dictionary<string, Dictionary<string, object?>> _customConfigs = [];

    /// <summary>Null until it is installed.</summary>
    ISupportDesk? _desk;
    bool _tokenRegistered;

    public void Initialize()
    {
        _signalSubscriber.Subscribe<EndParamsSignal>(OnEndParams);
        _signalSubscriber.Subscribe<FirebasePushTokenReceivedSignal>(OnPushToken);
        _signalSubscriber.Subscribe<HelpshiftRequestUnreadMessagesSignal>(OnRequestUnread);
        _signalSubscriber.Subscribe<HelpshiftCheckConversationSignal>(OnCheckConversation);
    }

    public void Dispose()
    {
        _desk = null;
        _signalSubscriber.UnsubscribeAll(this);
    }

    void OnEndParams(EndParamsSignal signal)
    {
        if (!_mainConfig.EnableHelpshift || _desk != null) return;
        _desk = _supportDesk;
        _desk.Install(new Dictionary<string, object?>
        {
            ["enableInAppNotification"] = _sdkConfig.EnableInAppNotification == On, ["enableLogging"] = _sdkConfig.EnableLogging == On,
        }, new HelpshiftListener(_signalSender));
        _signalSender.SendEmpty<HelpshiftServiceInitializedSignal>();
        TryRegisterPushToken();
    }

    void OnPushToken(FirebasePushTokenReceivedSignal signal) => TryRegisterPushToken();
    void OnRequestUnread(HelpshiftRequestUnreadMessagesSignal signal) => _desk?.RequestUnreadMessagesCount(signal.IsAsync);
    void OnCheckConversation(HelpshiftCheckConversationSignal signal) => _desk?.RequestUnreadMessagesCount(true);

    void TryRegisterPushToken()
    {
        var token = Preferences.GetText(FirebaseCloudMessaging.FirebaseTokenKey);
        if (_tokenRegistered || token == "" || _desk == null) return;
        _tokenRegistered = true;
        OrbLog.Log(LogType.Helpshift, "Register the push token");
        _desk.RegisterPushToken(token);
    }

    // ---- the player

    public void Login(long userId, string? userName, string? email, bool shouldClearAnonymousUser)
    {
        if (_desk == null) return;
        OrbLog.Log(LogType.Helpshift, "Full privacy enabled: {0}", _conversationConfig.EnableFullPrivacy == On);
        OrbLog.Log(LogType.Helpshift, "Log in {0}", userId);
        _desk.ClearAnonymousUserOnLogin(shouldClearAnonymousUser);
        _desk.Login(Describe(userId.ToString(), userName, email, _settings.SecretKey));
        _signalSender.SendEmpty<HelpshiftChangeUserSignal>();
    }

    /// <summary>What the desk is told of a player. Without a key nothing proves who he is.</summary>
    public static Dictionary<string, string> Describe(string userId, string? userName, string? email, string secretKey)
    {
        var user = new Dictionary<string, string> { ["userId"] = userId, ["userName"] = userName ?? "" };
        if (secretKey != "")
            user["userAuthToken"] =
                Convert.ToBase64String(HMACSHA256.HashData(Encoding.ASCII.GetBytes(secretKey), Encoding.ASCII.GetBytes(userId)));
        if (!string.IsNullOrWhiteSpace(email) && !email.Equals("false", StringComparison.OrdinalIgnoreCase)) user["userEmail"] = email;
        return user;
    }

    public void Logout()
    {
        _desk?.Logout();
        _signalSender.SendEmpty<HelpshiftChangeUserSignal>();
    }

    // ---- what he sees

    public void AddCustomConfig(string name, Dictionary<string, object?> options) => _customConfigs[name] = options;

    Dictionary<string, object?>? Custom(string? name) => name == null ? null : _customConfigs.GetValueOrDefault(name);

    public void ShowConversation(string? configName)
    {
        var options = string.IsNullOrEmpty(configName) || configName == DefaultConversationConfig
            ? new Dictionary<string, object?> { ["fullPrivacy"] = _conversationConfig.EnableFullPrivacy == On }
            : new Dictionary<string, object?>(_customConfigs[configName]);
        if (_metadataProvider != null) options["customMetadata"] = _metadataProvider.GetMetadata();
        _desk?.ShowConversation(options);
    }

    public void ShowFAQs(string? faqConfigName) => _desk?.ShowFAQs(Custom(faqConfigName));
    public void ShowFAQSection(string? faqConfigName, string sectionId) => _desk?.ShowFAQSection(sectionId, Custom(faqConfigName));
    public void ShowSingleFAQ(string? faqConfigName, string faqId) => _desk?.ShowSingleFAQ(faqId, Custom(faqConfigName));
    public void ClearAnonymousUserOnLogin(bool shouldClear) => _desk?.ClearAnonymousUserOnLogin(shouldClear);
    public void LeaveBreadCrumb(string breadCrumb) => _desk?.LeaveBreadCrumb(breadCrumb);
    public void ClearBreadCrumbs() => _desk?.ClearBreadCrumbs();
    public void SetLanguage(string locale) => _desk?.SetLanguage(locale);
}
