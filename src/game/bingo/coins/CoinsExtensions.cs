using System.Globalization;
using Orb.Bingo.Common.DI;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Coins;

/// <summary>Amounts of money as texts. They are counted in ten-thousandths of a coin and look the same in every country.</summary>
public static class CoinsExtensions
{
    static readonly NumberFormatInfo format = NumberFormatInfo.InvariantInfo;

    // Texts know the coin as their first picture.
    static CoinsExtensions() => TextSprites.Default.Add(new TextSprite("coin", () => Pictures.Get("icons/coin")));

    public static string CurrencyDecimalSeparator => format.NumberDecimalSeparator;
    public static string CurrencyGroupSeparator => format.NumberGroupSeparator;

    /// <summary>In coins. An amount below zero stands for something else and stays as it is.</summary>
    public static string MoneyToString(long money, int maxDecimalCount = 0, bool optionalCents = false) =>
        money < 0
            ? money.ToString(format)
            : ((decimal)money / Protocol.COIN).ToString("#,##0." + new string(optionalCents ? '#' : '0', maxDecimalCount), format);

    public static string MoneyToString(float money, int maxDecimalCount = 0, bool optionalCents = false)
        => MoneyToString((long)money, maxDecimalCount, optionalCents);
    public static string MoneyToString(string money, int maxDecimalCount = 0, bool optionalCents = false)
        => MoneyToString(long.Parse(money, format), maxDecimalCount, optionalCents);

    /// <summary>From a thousand coins on in thousands, millions or billions.</summary>
    public static string MoneyToAbbreviatedString(long amount, int maxDecimalCount = 2, bool optionalCents = false)
    {
        var (unit, suffix) = amount switch
        {
            >= 10_000_000_000_000 => (1_000_000_000, "B"),
            >= 10_000_000_000 => (1_000_000, "M"),
            >= 10_000_000 => (1000, "K"),
            _ => (1, "")
        };
        return MoneyToString(amount / unit, maxDecimalCount, optionalCents) + suffix;
    }

    public static string AddCurrencySymbol(string money)
        => $"{BingoInstaller.Instance.Resolve<ILocalizationManager>().GetTextValue("LB_CURRENCY")} {money}";
    public static string AddCurrencySprite(string money) => "<sprite=0> " + money;
}
