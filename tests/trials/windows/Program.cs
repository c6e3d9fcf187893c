using System.Diagnostics;
using System.Reflection;
using System.Text;
using Xunit;
using Xunit.Runners;

// Runs the tests, each class in a process of its own, of which one that crashes hides no other. Without names of classes: all.

// Left out, for Wine lacks what they need, and Windows has it.
const string Listener = "the system's web listener", Keys = "elliptic keys, and so encryption";
(string Tests, string Lacking)[] left =
[
    ("Orb.Game.Tests.Content.DownloadTests", Listener),
    ("Orb.Game.Tests.Framework.DownloadTests", Listener),
    ("Orb.Game.Tests.Framework.LoggingTests.Events_are_posted_in_batches", Listener),
    ("Orb.Engine.Tests.Services.ServiceTests.Only_the_known_certificate_is_trusted_on_this_machine", Keys),
    ("Orb.Game.Tests.Net.ConnectionTests.Once_encryption_is_asked_for_nothing_goes_without", Keys),
    ("Orb.Server.Tests.ServerTests.Encrypted_rooms_are_reached_through_the_preamble", Keys),
];
var patience = TimeSpan.FromMinutes(2);

if (args is [var file, ..] && file.EndsWith(".dll"))
{
    // Some tests start a server by "dotnet". There, a copy of this program has that name.
    Assembly.LoadFrom(file).EntryPoint!.Invoke(null, [args[1..]]);
    return 0;
}
if (args is ["--class", var project, var name])
{
    RunClass(project, name);
    return 0;
}

Console.OutputEncoding = Encoding.UTF8;
int passed = 0, failed = 0;
var classes = new[] { "Engine", "Protocol", "Game", "Server" }.SelectMany(p => Assembly.Load($"Orb.{p}.Tests").GetTypes())
    .Where(t => !t.IsAbstract && t.GetMethods().Any(m => m.IsDefined(typeof(FactAttribute))))
    .Where(t => args.Length == 0 || args.Contains(t.Name)).ToList();
await Parallel.ForEachAsync(classes, new ParallelOptions { MaxDegreeOfParallelism = 4 }, async (type, _) =>
{
    // Wine itself breaks down now and then, some time after an exception: the rest goes on in a new process.
    HashSet<string> over = [], broken = [];
    while (await Follow(type, over) is { } test)
    {
        if (broken.Add(test))
        {
            Console.WriteLine($"Once more, for its process ended or stood still: {test}");
            continue;
        }
        Interlocked.Increment(ref failed);
        Console.WriteLine($"FAILED {test}: its process ended or stood still again");
        if (!over.Add(test)) return;
    }
});
foreach (var tests in left.GroupBy(l => l.Lacking, l => l.Tests["Orb.".Length..]))
    Console.WriteLine($"Left out, for Wine lacks {tests.Key}: {string.Join(", ", tests)}");
Console.WriteLine($"{classes.Count} classes: {passed} tests passed, {failed} failed.");
return failed == 0 ? 0 : 1;

// Gives the test in which the process ended before its time.
async Task<string?> Follow(Type type, HashSet<string> over)
{
    using var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["--class", type.Assembly.Location, type.FullName!])
    {
        RedirectStandardInput = true, RedirectStandardOutput = true, StandardOutputEncoding = Encoding.UTF8,
        StandardInputEncoding = new UTF8Encoding(false),
    })!;
    await process.StandardInput.WriteAsync(string.Join('\n', over));
    process.StandardInput.Close();
    using var limit = new Timer(_ => process.Kill(), null, patience, Timeout.InfiniteTimeSpan);
    var test = type.FullName!;
    while (await process.StandardOutput.ReadLineAsync() is { } line)
    {
        limit.Change(patience, Timeout.InfiniteTimeSpan);
        if (line.StartsWith("started ")) test = line["started ".Length..];
        else if (line == "passed") Interlocked.Increment(ref passed);
        else Console.WriteLine(line);
        if (line.StartsWith("FAILED ")) Interlocked.Increment(ref failed);
        if (line == "passed" || line.StartsWith("FAILED ")) over.Add(test);
    }
    await process.WaitForExitAsync();
    return process.ExitCode == 0 ? null : test;
}

void RunClass(string project, string name)
{
    var over = new StreamReader(Console.OpenStandardInput()).ReadToEnd().Split('\n').ToHashSet();
    var said = TextWriter.Synchronized(new StreamWriter(Console.OpenStandardOutput()) { AutoFlush = true });
    Console.SetOut(TextWriter.Null); // what the tests themselves say
    Console.SetError(TextWriter.Null);
    using var done = new ManualResetEventSlim();
    using var runner = AssemblyRunner.WithoutAppDomain(project);
    runner.TestCaseFilter = test => !over.Contains(test.DisplayName) && !left.Any(l => test.DisplayName.StartsWith(l.Tests));
    runner.OnTestStarting = test => said.WriteLine("started " + test.TestDisplayName);
    runner.OnTestPassed = _ => said.WriteLine("passed");
    runner.OnTestFailed = test => said.WriteLine($"FAILED {test.TestDisplayName}: {test.ExceptionMessage}\n{test.ExceptionStackTrace}");
    runner.OnExecutionComplete = _ => done.Set();
    runner.Start(name);
    done.Wait();
    Environment.Exit(0); // whatever is still running
}
