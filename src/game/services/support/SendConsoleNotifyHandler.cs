using System.IO.Compression;
using System.Text;
using Orb.Framework.Core.Network;
using Orb.Framework.Core.Signals;
using Orb.Framework.PlatformNetClient;
using Orb.Framework.SharedModels.Login;
using Orb.Framework.Support.Managers;
using Orb.Framework.Support.PlatformClient.Messages.Notify;
using Orb.Framework.Support.Signals;

namespace Orb.Framework.Support.PlatformClient.Handlers.Notify;

/// <summary>
/// Sends the packed log in pieces, a few at a time. The server forgets what came on a connection that is lost, so the report starts over
/// on the next one; without one it has failed after a minute.
/// </summary>
public abstract class SendConsoleNotifyHandler<TMessage>() : PlatformNotifyHandler<TMessage, CBugReport>(Protocol.C_BUG_REPORT)
    where TMessage : SendConsoleNotify
{
    public const int LimitTextLength = 30_000_000;
    const int Pause = 25;
    static readonly TimeSpan patience = TimeSpan.FromMinutes(1);

    [Inject] protected readonly ISignalSender _signalSender = null!;
    [Inject] readonly IPlatformNetClient _client = null!;
    [Inject] readonly ISharedLoginModel _login = null!;
    [Inject(Optional = true)] readonly IScreenshotManager? _screenshots = null;

    protected virtual string GetDescription(TMessage message) => "";
    protected virtual void OnMessageSend(string description) { }

    public override void Handle(TMessage message)
    {
        if (string.IsNullOrEmpty(message.LogText))
        {
            OrbLog.Log(SupportLogType.Support, "Tried sending log with no text");
            _signalSender.SendEmpty<SupportSendBugFailedSignal>();
            return;
        }
        // The message is used again as soon as this returns.
        var report = GetMessage();
        Fill(report, message);
        PackAndSend(report, GetDescription(message), message.LogText).ReportFailure();
    }

    async Task PackAndSend(CBugReport report, string description, string log)
    {
        try
        {
            if (log.Length > LimitTextLength) log = log[^LimitTextLength..];
            var (packed, length) = await Task.Run(() => Pack(description + log));
            var picture = _screenshots == null ? [] : await _screenshots.GetScreenshotBytes(ScreenshotManager.ImageEncodingFormat.PNG);
            (report.report, report.totalLength, report.textSize) = ([.. packed, .. picture], packed.Length + picture.Length, packed.Length);
            report.originalTextSize = length;
            report.descriptionSize = description.Length;
            report.pos = 0;
            report.complete = false;
            await SendPieces(report);
            OnMessageSend(description);
        }
        catch (Exception e)
        {
            OrbLog.LogException(e);
            _signalSender.SendEmpty<SupportSendBugFailedSignal>();
        }
    }

    async Task SendPieces(CBugReport report)
    {
        void StartAnew(DisconnectReason reason) => (report.pos, report.complete) = (0, false);
        _client.Disconnected += StartAnew;
        try
        {
            var connected = DateTime.UtcNow;
            while (!report.complete)
            {
                if (_client.IsConnected && _login.State.Value == LoginState.SignedInGameServerIdle)
                {
                    connected = DateTime.UtcNow;
                    Send(report);
                }
                else if (DateTime.UtcNow - connected > patience) throw new TimeoutException("There is no connection for the report.");
                await Task.Delay(Pause);
            }
        }
        finally { _client.Disconnected -= StartAnew; }
    }

    static (byte[] Packed, int Length) Pack(string text)
    {
        var plain = Encoding.UTF8.GetBytes(text);
        using var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Optimal)) gzip.Write(plain);
        return (packed.ToArray(), plain.Length);
    }
}

public class BugReportNotifyHandler : SendConsoleNotifyHandler<BugReportNotify>
{
    const string ReportType = "SUPPORT";

    protected override void Fill(CBugReport to, BugReportNotify from) => (to.reportType, to.language) = (ReportType, from.Language);
    protected override string GetDescription(BugReportNotify message) => message.Guid;

    protected override void OnMessageSend(string description)
    {
        var signal = _signalSender.GetSignal<SupportSendBugSuccessSignal>();
        signal.Guid = description;
        _signalSender.Send(signal);
    }
}

public class RequestConsoleNotifyHandler : SendConsoleNotifyHandler<RequestConsoleNotify>
{
    protected override void Fill(CBugReport to, RequestConsoleNotify from) => to.email = from.Email;
    protected override string GetDescription(RequestConsoleNotify message) => message.Description;
    protected override void OnMessageSend(string description) => _signalSender.SendEmpty<RequestConsoleSendSuccessSignal>();
}
