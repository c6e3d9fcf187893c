namespace Orb.Engine;

public static class Unawaited
{
    /// <summary>
    /// For work whose end nobody waits for: its failure is reported all the same. Being cancelled isn't one. <c>async void</c> is for
    /// overrides and handlers on the main thread, which can't return their work.
    /// </summary>
    public static void ReportFailure(this Task work)
    {
        // No async void: whoever counts those, as tests do, would wait for the end.
        _ = Watch();

        async Task Watch()
        {
            try { await work; }
            catch (OperationCanceledException) { }
            catch (Exception e) { World.Report(e, "work that nobody waits for"); }
        }
    }
}
