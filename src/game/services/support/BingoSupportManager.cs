using Orb.Bingo.Client.Logger;
using Orb.Bingo.Http;
using Orb.Bingo.Window.Waiting;
using Orb.Common.Build;
using Orb.Common.Client;
using Orb.Common.Client.data.tracking;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Logger.Strategies.FileStrategies;
using Orb.Framework.Core.Timers;
using Orb.Framework.Support.Services;
using Orb.Framework.Support.Signals;
using Orb.Framework.Support.Strategies;
using Orb.Framework.WindowSystem;
using static Orb.Common.Client.Features;

namespace Orb.Bingo.Support;

public enum LogType { Support = 0 }

public class SupportConfig : Config
{
    [Config(Name = "ENABLE_SUPPORT_SEND_LOG")]
    public bool SendLogEnabled { get; set; }

    /// <summary>Minutes between two descriptions; 0 for any number.</summary>
    [Config(Name = "CMD_SEND_JAVA_CONSOLE_RECAST_TIME")]
    public long RecastTime { get; set; } = 3;

    [Config(Name = "BUG_REPORT_DIALOG_MIN_WORDS_COUNT")]
    public int BugReportDialogMinWordsCount { get; set; } = 10;

    public long GetRecastTime() => RecastTime * 60_000;
}

/// <summary>The player's way to the support.</summary>
public class BingoSupportManager : SupportService, IBingoSupportManager
{
    const int NoticeWidth = 220;

    [Inject] readonly SupportConfig _config = null!;
    [Inject] readonly HttpConfig _httpConfig = null!;
    WindowWaitingController? _waiting;

    /// <summary>A letter is on its way, and the player waits for it.</summary>
    bool _contact;
    long _lastReport;

    public event Action? OnConsoleLogSent, OnConsoleLogOnlySent, OnConsoleLogFailed;

    static long Now => Epoch.Device.GetUtcNow().ToUnixTimeMilliseconds();

    public override void Initialize()
    {
        base.Initialize();
        _signalSubscriber.Subscribe<SupportSendBugSuccessSignal>(OnSent);
        _signalSubscriber.Subscribe<RequestConsoleSendSuccessSignal>(OnOnlySent);
        _signalSubscriber.Subscribe<SupportSendBugFailedSignal>(OnFailed);
    }

    public void Init()
    {
        _supportConfig.FeedBackEmailAddress = _httpConfig.GetFeedbackAddress(Language);
        if (string.IsNullOrEmpty(_supportConfig.MailToSupport)) _supportConfig.MailToSupport = _supportConfig.FeedBackEmailAddress;
    }

    // ---- letters

    public void SendConsoleLog()
    {
        if (Env.IsReconnecting())
        {
            Notice.Open(null, Text("LB_SEND_LOG_CONNECTING_LOST"), NoticeWidth, Notice.Ok());
            return;
        }
        if (_config.SendLogEnabled)
        {
            OrbLog.Log(LogType.Support, LogLevel.Info, "Start sending to Support");
            _contact = true;
            _waiting = Windows.ForceOpen<WindowWaitingController>();
            Tracker.OnConsoleLogSent();
        }
        else OrbLog.Log(LogType.Support, LogLevel.Info, "Start sending to Support without console log");
        var signal = _signalSender.GetSignal<SupportSendSignal>();
        signal.IncludeLog = _config.SendLogEnabled;
        _signalSender.Send(signal);
    }

    public void SendFeedback() => Env.GetClient().SendFeedback();

    void OnSent(SupportSendBugSuccessSignal signal)
    {
        OrbLog.Log(OrbLogType.Support, LogLevel.Info, "Bug Report sent successfully with guid {0}", signal.Guid);
        StopWaiting();
        OnConsoleLogSent?.Invoke();
    }

    void OnFailed(SupportSendBugFailedSignal signal)
    {
        OrbLog.Log(OrbLogType.Support, LogLevel.Info, "Sending Bug Report Failed");
        // The window of descriptions tells it itself.
        if (_contact) Notice.Open(null, Text("LB_SEND_LOG_FAILED"), NoticeWidth, Notice.Ok());
        StopWaiting();
        OnConsoleLogFailed?.Invoke();
    }

    /// <summary>Other windows of its layer may tell of a lost connection, and stay.</summary>
    void StopWaiting()
    {
        _contact = false;
        if (_waiting is { IsOpen: true }) _waiting.Close();
        _waiting = null;
    }

    // ---- descriptions

    public void SendConsoleLogOnly(string description, string? email) => SendRequestConsoleNotify(email, description);

    void OnOnlySent(RequestConsoleSendSuccessSignal signal)
    {
        OrbLog.Log(OrbLogType.Support, LogLevel.Info, "Bug Report Log Only sent successfully");
        OnConsoleLogOnlySent?.Invoke();
    }

    public void StartTimeLimit() => _lastReport = Now;

    public void ShowBugReportDialog()
    {
        if (_config.RecastTime != 0 && Now - _lastReport <= _config.GetRecastTime())
            ChatHistory.AddInfoMessage(Text("LB_POPUP_SEND_JAVA_CONSOLE_RECAST_TEXT").Replace("<num>", _config.RecastTime.ToString()));
        else Windows.ForceOpen<WindowBugReportController>();
    }
}

/// <summary>Tells the support which game, release and device a letter is about, and who wrote it.</summary>
public class BingoSupportEmailSubjectStrategy : IEmailSubjectStrategy
{
    static string SystemInfo
        => $" [{Text("LB_GAME_NAME")}] - [{BuildConfig.ReleaseInfo}] - [{Environment.OSVersion.Platform}] - [{UserName.Name}]";

    public string GetEmailSubject() => Text("LB_SUPPORT_EMAIL_SUBJECT") + SystemInfo;
    public string GetRequestConsoleSubject() => "Requested by admin" + SystemInfo;
}

public class BingoSupportParamsStrategy : IEmailParamsStrategy
{
    public string GetLanguage() => Language;
}

public class SupportInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindWindow<WindowBugReportController>("overlays/dialog_bug_report");
        Container.Bind(c =>
        {
            var manager = c.Create<BingoSupportManager>();
            manager.RegisterLogFileStrategy(c.Resolve<FileLogStrategy>());
            manager.RegisterEmailSubjectStrategy(new BingoSupportEmailSubjectStrategy());
            manager.RegisterParamsSubjectStrategy(new BingoSupportParamsStrategy());
            return manager;
        });
    }
}
