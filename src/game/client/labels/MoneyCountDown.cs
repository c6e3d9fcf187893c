using Orb.Bingo.Coins;

namespace Orb.Common.Client.gui.scripts;

/// <summary>Counts an amount of money up or down on the label beside it.</summary>
public class MoneyCountDown : Component
{
    /// <summary>A hundredth of a coin.</summary>
    const int Least = 100;

    public float duration = -1;
    public bool play, autoremove = true, forceRemoveCents, showCurrencySymbol = true;
    public long from = -1, to = -1;
    double? startTime;
    long prevValue;

    protected override void OnUpdate()
    {
        if (!play || duration < 0 || from == -1 || to == -1)
        {
            startTime = null;
            return;
        }
        if (startTime is not { } start)
        {
            startTime = Clock.RealNow;
            SetText(prevValue = from);
        }
        else if (Clock.RealNow >= start + duration)
        {
            play = false;
            SetText(to);
            if (autoremove) Remove();
        }
        else
        {
            var value = from + (long)((Clock.RealNow - start) / duration * (to - from));
            if (Math.Abs(value - prevValue) >= Least) SetText(prevValue = value);
        }
    }

    public void SetText(long amount)
    {
        var text = CoinsExtensions.MoneyToString(amount, forceRemoveCents ? 0 : 2);
        if (Get<IText>() is { } label) label.Text = showCurrencySymbol ? CoinsExtensions.AddCurrencySymbol(text) : text;
    }
}
