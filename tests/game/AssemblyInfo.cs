using System.Runtime.CompilerServices;

// The engine has one world at a time, on one thread; so has the log. One collection also keeps its order, so that a failure comes again.
[assembly: CollectionBehavior(CollectionBehavior.CollectionPerAssembly, DisableTestParallelization = true)]

static class TestData
{
    /// <summary>
    /// No test touches what a player has stored, nor what the tests of another process store. Each finds the views, whichever runs first.
    /// </summary>
    [ModuleInitializer]
    internal static void Apart()
    {
        DataFolder.Location = Directory.CreateTempSubdirectory("orb-tests-").FullName;
        Orb.Game.GameApp.FindViews();
        var folder = DataFolder.Location;
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            try { Directory.Delete(folder, true); }
            catch (IOException) { }
        };
    }
}
