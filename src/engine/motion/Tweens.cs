namespace Orb.Engine;

/// <summary>Runs the tweens of one world.</summary>
public sealed class Tweens
{
    readonly List<Tween> all = [];

    public int Count => all.Count(t => t.Alive && !t.Nested);

    internal void Add(Tween tween) => all.Add(tween);

    /// <summary>One step, in seconds of the game's time and of real time.</summary>
    public void Tick(double delta, double realDelta)
    {
        // Those that start meanwhile wait for the next step.
        var gone = 0;
        for (int i = 0, n = all.Count; i < n; i++)
        {
            var tween = all[i];
            if (tween.Alive && !tween.Nested && !tween.Paused)
                try { tween.Advance(tween.Real ? realDelta : delta); }
                catch (Exception e)
                {
                    tween.Kill();
                    World.Report(e, tween.Target ?? tween);
                }
            if (!tween.Alive || tween.Nested) gone++;
        }
        if (gone > 0) all.RemoveAll(static t => !t.Alive || t.Nested);
    }

    internal int End(object what, bool complete)
    {
        var count = 0;
        for (int i = 0, n = all.Count; i < n; i++)
        {
            var tween = all[i];
            if (!tween.Alive || tween.Nested || !what.Equals(tween.Id) && !what.Equals(tween.Tag) && !what.Equals(tween.Target)) continue;
            count++;
            if (!complete) tween.Kill();
            else
                try { tween.Complete(); }
                catch (Exception e)
                {
                    tween.Kill();
                    World.Report(e, tween.Target ?? tween);
                }
        }
        return count;
    }

    // The list itself is cleared by the next step: this one may just be running through it.
    public void Clear()
    {
        foreach (var t in all) t.Kill();
    }

    /// <summary>Leaves only changes of things that are still there.</summary>
    internal void KillOrphans()
    {
        foreach (var t in all)
            if (t.Target is not (Node { InWorld: true, Destroyed: false } or Component { Destroyed: false, Node.InWorld: true }))
                t.Kill();
    }
}
