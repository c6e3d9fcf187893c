using Orb.Common.Chat.Command;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Core.Logger.Strategies;
using Orb.Framework.Core.Logger.StrategyFactories;
using Orb.Framework.LogFileUploader;

namespace Orb.Bingo.Logger
{
    /// <summary>Sends the log to the session's file and to the console.</summary>
    public class LoggerInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.Bind<Uploader>();
            Container.Bind<LoggerManager>();

            var file = new DefaultFileLogStrategyFactory().GetFileLogStrategy(new SessionInfo());
            file.AddExcludeTypes(LoggerManager.ConfigLogTypes);
            // Short runs never fill a file, and would leave theirs forever.
            file.Trim();
            // Through a function, so that the container closes the file at its end.
            Container.Bind(_ => file);
            OrbLog.Initialize(new LogMediator(file, new DebugLogStrategy()));
            World.Report = (e, who) => OrbLog.LogException(e, who);
            Container.Resolve<IUploader>().RegisterLogFileStrategy(file);
        }
    }
}

namespace Orb.Bingo.Logger.ChatCommand
{
    public class LoggerChatCommandInstaller : Installer
    {
        public override void InstallBindings() => Container.Bind<ChatCommandSetLogLevel>().Lazy();
    }

    public class ChatCommandSetLogLevel : ChatCommandBase
    {
        [Inject] readonly ILoggerManager _loggerManager = null!;
        [Inject(Optional = true)] readonly ICurrentUserMembershipManager? _currentUsermembershipManager = null;

        public override IReadOnlyList<string> Commands { get; } = ["ll", "loglevel"];
        public override string HelpDescription
            => "Returns/Sets current log saving level. Levels 0-3 are not visible in Release builds. Level 4 is.";
        public override IReadOnlyList<string> Usages { get; } = ["/ll", "/ll {level}"];
        public override bool IsAvailable
            => _currentUsermembershipManager?.CurrentUserMembership.HasFlag(Membership.Membership.Employee) == true;

        public override void Action(string[] parameters)
        {
            base.Action(parameters);
            if (parameters.Length > 0 && Enum.TryParse<LogLevel>(parameters[0], out var level))
                _loggerManager.SetMinLogLevel(level, fromSave: false);
            Messages.Add("Current log min level: " + (int)_loggerManager.CurrentMinLogLevel);
        }
    }
}
