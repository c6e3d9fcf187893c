using System.Globalization;
using System.Text.RegularExpressions;
using Orb.Bingo.Coins;

namespace Orb.Bingo.Casino.Slots;

/// <summary>The texts about prizes count in stakes of one line; players see what they get for their current bet.</summary>
public static partial class SlotPrizes
{
    [GeneratedRegex(@"\d+(?:[.,\s\u00A0\u202F]\d{3})*")]
    private static partial Regex Numbers { get; }

    /// <param name="lineStake">0 leaves the text as it is.</param>
    public static void Show(Label label, string prizes, long lineStake)
    {
        label.Text = Coins(static coins => CoinsExtensions.MoneyToString(coins, 2, optionalCents: true));
        if (label.PreferredWidth > label.Node.Width)
            label.Text = Coins(static coins => CoinsExtensions.MoneyToAbbreviatedString(coins, optionalCents: true));

        string Coins(Func<long, string> written) => lineStake == 0 ? prizes : Numbers.Replace(prizes,
            m => written(long.Parse(string.Concat(m.Value.Where(char.IsDigit)), CultureInfo.InvariantCulture) * lineStake));
    }
}
