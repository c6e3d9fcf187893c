using System.Runtime.CompilerServices;

// The engine has one world at a time, on one thread; so has the log.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

static class TestData
{
    /// <summary>No test touches what a player has stored.</summary>
    [ModuleInitializer]
    internal static void Apart() => DataFolder.Location = Path.Combine(Path.GetTempPath(), "orb-bingo-tests");
}
