using System.Net;
using System.Text;
using System.Text.Json.Serialization;
using Orb.Bingo.Logger;
using Orb.Bingo.Logger.ChatCommand;
using Orb.Bingo.Logger.Network;
using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Core.Logger.Strategies.FileStrategies;
using Orb.Framework.Core.Logger.Strategies.FileStrategies.Settings;
using Orb.Framework.Core.Logger.Strategies.Loggly;
using Orb.Framework.Core.Logger.Strategies.Loggly.SendingStrategies;
using Orb.Framework.Core.Logger.StrategyFactories;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.LogFileUploader;
using Orb.Framework.Network.Messages.LogFormatter;
using Orb.Framework.NativeSharePlugin;

namespace Orb.Game.Tests.Framework;

public sealed class LoggingTests : IDisposable
{
    enum Topic { Cards, Hidden }

    sealed record Sizes(long MaxSizeDirectory, long MaxSizePerFile) : ILogStrategySettings;

    readonly string before = DataFolder.Location, folder = Directory.CreateTempSubdirectory("orb-logs").FullName;
    readonly ILogMediator mediator = OrbLog.GetLogger();

    public LoggingTests() => DataFolder.Location = folder;

    public void Dispose()
    {
        OrbLog.Initialize(mediator);
        OrbLog.ResetMinLogLevel();
        OrbLog.SetExcludeTypes(null);
        Preferences.Flush();
        DataFolder.Location = before;
        Directory.Delete(folder, true);
    }

    FileLogStrategy Files(long directory = long.MaxValue, long file = long.MaxValue)
        => new DefaultFileLogStrategyFactory().GetFileLogStrategy(new SessionInfo(), new Sizes(directory, file));

    [Fact]
    public void Lines_reach_a_file_that_others_can_read()
    {
        using var log = Files();
        Assert.Empty(log.GetLogsFileNameList());
        log.AddExcludeTypes(Topic.Hidden);
        log.Log(CommonLogType.Log, Topic.Hidden, "hidden");
        log.Log(CommonLogType.Log, Topic.Cards, "bought", 3);
        EngineConsole.Write(CommonLogType.Error, "engine trouble", "at night");
        EngineConsole.Log("not this");
        var file = log.GetLogsFileNameList().Single();
        Assert.Matches(@"\d{4}-\d\d-\d\d--\d\d-\d\d-\d\d--0--\d{19}--log\.txt$", file);
        using var reader = new StreamReader(new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        var lines = reader.ReadToEnd().Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        Assert.Matches(@"^\d{4}-\d+-\d\d \d\d-\d\d-\d\d\.\d{3} Log        Cards bought 3$", lines[0]);
        Assert.EndsWith("Error      EngineLog engine trouble", lines[1]);
        Assert.Equal(["at night"], lines[2..]);
    }

    [Fact]
    public void Long_files_are_followed_by_new_ones_and_the_oldest_go()
    {
        using var log = Files(directory: 6000, file: 1000);
        for (var i = 0; i < 200; i++) log.Log(CommonLogType.Log, Topic.Cards, new string('x', 100));
        var names = log.GetLogsFileNameList();
        // A file just begun is listed with its first line.
        Assert.InRange(Directory.GetFiles(log.GetLogsDirectory(), "*--log.txt").Length - names.Count, 0, 1);
        Assert.InRange(names.Sum(n => new FileInfo(n).Length), 3000, 7200);
        Assert.All(names, n => Assert.InRange(new FileInfo(n).Length, 1, 1150));
        Assert.Equal(names, File.ReadAllText(Path.Combine(log.GetLogsDirectory(), "LogsFileNameList.txt")).Split('|'));
        names.Reverse();
        Assert.Equal(names, log.GetFilesFromLatestSessions(1, 1000));
        Assert.Equal(names[..2], log.GetFilesFromLatestSessions(1, 2.5f));
        Assert.Empty(log.GetFilesFromLatestSessions(0, 1000));
    }

    [Fact]
    public void Trouble_with_the_file_never_reaches_who_logs()
    {
        File.WriteAllText(Path.Combine(folder, "Logs"), "in the way");
        using var log = Files(file: 10);
        for (var i = 0; i < 3; i++) log.Log(CommonLogType.Error, Topic.Cards, "waiting");
        Assert.Empty(log.GetFilesFromLatestSessions(5, 1000));
    }

    sealed class Sheet : IShareMediator
    {
        public List<string> Files = [];
        public void Share(IShareData data) => Files = [.. data.Files];
    }

    static Container Start()
    {
        OrbLog.ResetMinLogLevel();
        var container = new Container();
        container.Bind<Sheet>();
        container.Install<LoggerInstaller>();
        container.Install<LoggerNetworkInstaller>();
        container.Install<LoggerChatCommandInstaller>();
        container.Start();
        return container;
    }

    [Fact]
    public void Many_short_runs_leave_no_more_than_a_long_one()
    {
        var report = World.Report;
        try
        {
            for (var run = 0; run < 5; run++)
            {
                using var container = Start();
                using var file = new FileStream(container.Resolve<FileLogStrategy>().PathToFile, FileMode.Open, FileAccess.Write, FileShare.ReadWrite);
                file.SetLength(15 << 20);
            }
            using var last = Start();
            Assert.Equal(3, last.Resolve<FileLogStrategy>().GetLogsFileNameList().Count(File.Exists));
        }
        finally { World.Report = report; }
    }

    [Fact]
    public void The_installed_log_keeps_its_level_and_can_be_shared()
    {
        var report = World.Report;
        string Type(Container container, params string[] words)
        {
            var command = container.Resolve<ChatCommandSetLogLevel>();
            Assert.False(command.IsAvailable);
            command.Action(words);
            return command.Messages.Single();
        }
        try
        {
            using (var first = Start())
            {
                Assert.Equal("Current log min level: 1", Type(first));
                Assert.Equal("Current log min level: 1", Type(first, "trace"));
                Assert.Equal("Current log min level: 0", Type(first, "Trace"));
                Assert.Equal("Trace", Preferences.GetText("LogLevel"));
                Assert.Equal("Current log min level: 4", Type(first, "4"));
                Assert.False(OrbLog.IsLogIncluded(Topic.Cards, LogLevel.Info));
            }
            using var second = Start();
            Assert.Equal((LogLevel)4, second.Resolve<ILoggerManager>().CurrentMinLogLevel);
            second.Resolve<IUploader>().UploadAllLogFile();
            Assert.Equal(2, second.Resolve<Sheet>().Files.Count);
            second.Resolve<IUploader>().UploadLastLogFile();
            using var log = new StreamReader(
                new FileStream(second.Resolve<Sheet>().Files.Single(), FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
            Assert.Contains("Min Log level is 4", log.ReadToEnd());
        }
        finally { World.Report = report; }
    }

    class Silent : Signal, IEmptyLogSignal, ITraceLogSignal;

    class Rare : Signal, ITraceLogSignal;

    class Plain : Signal;

    class Derived : Plain;

    class Login : Signal
    {
        public string UserName = "Bob", EncryptedPassword = "x", accessToken = "y";
        [JsonIgnore] public string Ticket = "z";
        public Login? Self => this;
        public double Ratio = double.NaN;
        public Action? Callback = () => { };
        public List<Login> Others = [];
    }

    class Failing : Signal
    {
        public int Value => throw new InvalidOperationException("no value");
    }

    [Fact]
    public void Signals_are_logged_by_their_marks_and_without_secrets()
    {
        using var container = new Container();
        container.Bind<LoggerManager>();
        container.Install<LoggerNetworkInstaller>();
        var formatters = container.Resolve<ILogFormatterResolver>();
        formatters.SetEmptyFormatterFor<Plain>();
        Assert.Equal([null, null, null, "Derived {}"],
            new Signal[] { new Silent(), new Rare(), new Plain(), new Derived() }.Select(formatters.Resolve));
        container.Resolve<ILoggerManager>().SetMinLogLevel(LogLevel.Trace, fromSave: true);
        Assert.Equal("Rare {}", formatters.Resolve(new Rare()));
        Assert.Null(formatters.Resolve(new Silent()));
        var text = formatters.Resolve(new Login { Others = [new()] })!;
        Assert.StartsWith("""Login {"Self":null,"UserName":"Bob","Ratio":"NaN","Others":[{""", text);
        Assert.DoesNotMatch("(?i)password|token|ticket|callback", text);
        Assert.StartsWith("Exception during serialization of Failing: ", formatters.Resolve(new Failing()));

        // The framework's own resolver also goes by base classes.
        var byBase = new Orb.Framework.Network.Messages.LogFormatter.LogFormatterResolver();
        byBase.SetEmptyFormatterFor<Plain>();
        Assert.Null(byBase.Resolve(new Derived()));
    }

    sealed class Sent : ISender
    {
        public List<string> Events = [];
        public void Send(ILogEvent e) => Events.Add(e.Message);
    }

    [Fact]
    public void Errors_are_sent_with_what_happened_around_them()
    {
        var sent = new Sent();
        var log = new LogglyStrategy(new ErrorTriggeredWithContextSendingStrategy(sent, 3, 2));
        for (var i = 1; i <= 4; i++) log.LogFormat(CommonLogType.Log, Topic.Cards, "{0}", i);
        log.Log(CommonLogType.Error, Topic.Cards, "error", 5);
        for (var i = 6; i <= 8; i++) log.LogFormat(CommonLogType.Log, Topic.Cards, "{0}", i);
        log.LogException(new InvalidOperationException("oops"), null, "");
        Assert.Equal(["2", "3", "4", "error;5", "6", "7", "8"], sent.Events[..^1]);
        Assert.StartsWith(" Exception: System.InvalidOperationException: oops", sent.Events[^1]);
    }

    [Fact]
    public void Events_are_posted_in_batches()
    {
        using var world = new World();
        using var listener = FreePort.Listen(out var address);
        var requests = new List<string>();
        _ = Task.Run(async () =>
        {
            while (true)
            {
                var context = await listener.GetContextAsync();
                using var reader = new StreamReader(context.Request.InputStream, Encoding.UTF8);
                lock (requests)
                    requests.Add($"{context.Request.Url!.AbsolutePath} {context.Request.Headers["X-LOGGLY-TAG"]} {reader.ReadToEnd()}");
                context.Response.Close();
            }
        });
        var sender = new Sender(new LogglyConfig(address.TrimEnd('/'), "secret", [" a", "b", "", "a"]));
        void Send(string text) => sender.Send(new LogEvent(CommonLogType.Log, "T", text, new Dictionary<string, string> { ["x"] = "1" }));
        void Play(int count)
        {
            for (var i = 0; i < 5000 && requests.Count < count; i++)
            {
                world.Step(.01);
                Thread.Sleep(2);
            }
        }
        Send("ä b");
        Play(1);
        Send("1");
        Send("2");
        Play(2);
        sender.SetLimits(50, 0);
        Send(new string('x', 100));
        Send("4");
        Play(4);
        Assert.Equal(
        [
            "/inputs/secret a,b level=Log&type=T&x=1&message=%C3%A4+b",
            "/bulk/secret a,b level=Log&type=T&x=1&message=1\nlevel=Log&type=T&x=1&message=2",
            "/inputs/secret a,b level=Log&type=T&x=1&message=xxxxxxxxxxxxxxxxxx...",
            "/inputs/secret a,b level=Log&type=T&x=1&message=4",
        ], requests);
        sender.SetLimits(1_000_000, 4_000_001);
        Assert.StartsWith("Batch split threshold is too big",
            Assert.Throws<ArgumentException>(() => sender.SetLimits(1_000_000, 4_000_002)).Message);
    }
}
