using System.Text;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Logger.Strategies.FileStrategies;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Url;
using Orb.Framework.Packages.Support.Runtime.Source;
using Orb.Framework.Support.PlatformClient.Messages.Notify;
using Orb.Framework.Support.PlatformClient.Messages.Sync;
using Orb.Framework.Support.Signals;
using Orb.Framework.Support.Strategies;

namespace Orb.Framework.Packages.Support.Runtime.Source
{
    public class SupportConfig : Config
    {
        [Config(Name = "BUG_REPORT_MAIL_TO_SUPPORT")]
        public string MailToSupport { get; set; } = "";

        [Config(Name = "FEEDBACK_EMAIL_ADDRESS")]
        public string FeedBackEmailAddress { get; set; } = "";
    }
}

namespace Orb.Framework.Support.Strategies
{
    public interface IEmailSubjectStrategy
    {
        string GetEmailSubject();

        /// <summary>When the operator has asked for the log.</summary>
        string GetRequestConsoleSubject();
    }

    public interface IEmailParamsStrategy
    {
        string GetLanguage();
    }
}

namespace Orb.Framework.Support.Services
{
    public interface ISupportService
    {
        void RegisterLogFileStrategy(FileLogStrategy strategy);
        void RegisterEmailSubjectStrategy(IEmailSubjectStrategy strategy);
        void RegisterParamsSubjectStrategy(IEmailParamsStrategy strategy);
    }

    /// <summary>Sends the log to the operator, and opens the letter to his support.</summary>
    public class SupportService : ISupportService, IInitializable, IDisposable
    {
        const string MailUrlTemplate = "mailto:{0}?subject={1}&body={2}", MailBodyTemplate = "Log guid: {0}";

        [Inject] protected readonly ISignalSubscriber _signalSubscriber = null!;
        [Inject] protected readonly ISignalSender _signalSender = null!;
        [Inject] readonly IMessageNotifySender _notifySender = null!;
        [Inject] readonly IMessageSubscriber _messageSubscriber = null!;
        [Inject] readonly IUrlHelper _urlHelper = null!;
        [Inject] protected readonly SupportConfig _supportConfig = null!;
        FileLogStrategy? _fileLogStrategy;
        IEmailSubjectStrategy? _subjectStrategy;
        IEmailParamsStrategy? _paramsStrategy;

        protected virtual int SessionCount => 2;
        protected virtual float MaxLogSizeKb => 25000;
        protected virtual string AddExtraMailInfo(string body) => body;

        public void RegisterLogFileStrategy(FileLogStrategy strategy) => _fileLogStrategy = strategy;
        public void RegisterEmailSubjectStrategy(IEmailSubjectStrategy strategy) => _subjectStrategy = strategy;
        public void RegisterParamsSubjectStrategy(IEmailParamsStrategy strategy) => _paramsStrategy = strategy;

        public virtual void Initialize()
        {
            _signalSubscriber.Subscribe<SupportSendSignal>(OnSupportSendSignal);
            _signalSubscriber.Subscribe<SupportSendBugSuccessSignal>(OnSupportSendEmailSignal);
            _messageSubscriber.Subscribe<RequestConsoleSync>(OnRequestConsole);
        }

        public virtual void Dispose()
        {
            _signalSubscriber.UnsubscribeAll(this);
            _messageSubscriber.UnsubscribeAll(this);
        }

        void OnSupportSendSignal(SupportSendSignal signal)
        {
            if (signal.IncludeLog) SendSupportEmail();
            else _urlHelper.OpenUrl(GetMailUrl(""));
        }

        void OnSupportSendEmailSignal(SupportSendBugSuccessSignal signal)
            => _urlHelper.OpenUrl(GetMailUrl(AddExtraMailInfo(string.Format(MailBodyTemplate, signal.Guid))));

        void OnRequestConsole(RequestConsoleSync message)
            => SendRequestConsoleNotify(message.Email, _subjectStrategy?.GetRequestConsoleSubject() ?? "");

        protected string GetMailUrl(string body) => string.Format(MailUrlTemplate, _supportConfig.MailToSupport,
            _urlHelper.MyEscapeURL(_subjectStrategy?.GetEmailSubject()), _urlHelper.MyEscapeURL(body));

        protected void SendSupportEmail()
        {
            var (guid, language) = (Guid.NewGuid().ToString(), _paramsStrategy?.GetLanguage() ?? "");
            SendBugReport<BugReportNotify>(report => (report.Guid, report.Language) = (guid, language));
        }

        /// <param name="email">Where the answer goes; the operator's own address if there is none.</param>
        protected void SendRequestConsoleNotify(string? email, string description)
        {
            var to = string.IsNullOrEmpty(email) ? _supportConfig.FeedBackEmailAddress : email;
            SendBugReport<RequestConsoleNotify>(report => (report.Email, report.Description) = (to, description));
        }

        async void SendBugReport<T>(Action<T> fill) where T : SendConsoleNotify
        {
            try
            {
                var log = await GetFile();
                var report = _notifySender.GetMessage<T>();
                fill(report);
                report.LogText = log;
                _notifySender.Send(report);
            }
            catch (Exception e)
            {
                OrbLog.LogException(e);
                _signalSender.SendEmpty<SupportSendBugFailedSignal>();
            }
        }

        /// <summary>The newest file comes first. What can't be read ends the text.</summary>
        Task<string> GetFile()
        {
            if (_fileLogStrategy is not { } files) return Task.FromResult("");
            return Task.Run(() =>
            {
                var text = new StringBuilder();
                try
                {
                    foreach (var path in files.GetFilesFromLatestSessions(SessionCount, MaxLogSizeKb))
                    {
                        files.Flush();
                        using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
                        using var reader = new StreamReader(file, Encoding.ASCII);
                        text.Append(reader.ReadToEnd());
                    }
                }
                catch (Exception e) { OrbLog.LogException(e); }
                return text.ToString();
            });
        }
    }
}
