namespace Orb.Engine;

/// <summary>Several tweens on one line of time, which runs, repeats, pauses and ends as a whole.</summary>
public sealed class Sequence : Tween
{
    readonly List<Item> items = [];
    double position, last;
    long pass;

    sealed class Item(Tween tween, double start)
    {
        public readonly Tween Tween = tween;
        public readonly double Start = start, Length = tween.Delay + tween.Duration, End = start + tween.Delay + tween.Duration;
        public bool Before = true, After;
    }

    /// <summary>After everything so far.</summary>
    public Sequence Append(Tween tween) => Insert(Length, tween);

    /// <summary>Together with the one that was added last.</summary>
    public Sequence Join(Tween tween) => Insert(last, tween);

    public Sequence Insert(double at, Tween tween)
    {
        if (tween.Loops < 0 && tween.Length > 0) throw new ArgumentException("A sequence can't hold an endless tween.", nameof(tween));
        tween.Nested = true;
        var item = new Item(tween, last = at);
        // In order of their starts, so that of two changes of one value the later one wins.
        var place = items.Count;
        while (place > 0 && items[place - 1].Start > at) place--;
        items.Insert(place, item);
        Length = Math.Max(Length, item.End);
        return this;
    }

    public Sequence Wait(double seconds)
    {
        last = Length += seconds;
        return this;
    }
    public Sequence Call(Action action, double? at = null) => Insert(at ?? Length, Tween.Call(0, action));

    private protected override void ToStart()
    {
        Back();
        pass = 0;
    }

    void Back()
    {
        for (var i = items.Count - 1; i >= 0; i--)
            if (!items[i].Before)
            {
                items[i].Tween.Rewind();
                items[i].Before = true;
                items[i].After = false;
            }
        position = 0;
    }

    private protected override void Show(long now, double within)
    {
        // After a long stall the passes in between are left out.
        if (now - pass > 32) pass = now - 32;
        for (; pass < now; pass++)
        {
            Run(Mirrored && pass % 2 == 1 ? 0 : Length);
            if (!Alive) return;
            if (!Mirrored) Back();
        }
        var to = Curve == null || Length <= 0 ? within : Math.Clamp(Curve(within / Length), 0, 1) * Length;
        Run(Mirrored && now % 2 == 1 ? Length - to : to);
    }

    void Run(double to)
    {
        var forwards = to >= position;
        position = to;
        for (int i = 0, n = items.Count; i < n && Alive; i++)
        {
            var item = items[forwards ? i : n - 1 - i];
            if (forwards)
            {
                if (item.Start > to) break;
                if (item.After) continue;
                item.Before = false;
                item.After = to >= item.End;
            }
            else
            {
                if (item.Before || item.End <= to) continue;
                item.After = false;
                item.Before = to <= item.Start;
            }
            item.Tween.Go(to >= item.End ? item.Length : Math.Max(to - item.Start, 0));
        }
    }
}
