using System.Globalization;
using System.Text;
using static Orb.Bingo.Coins.CoinsExtensions;

namespace Orb.Common.Client.engine;

/// <summary>Shows an amount with cents in three groups. Gaps stand for digits that are missing, so that it never shifts.</summary>
public class WinningMoneyLabelPart : SingleMoneyLabelPart
{
    const int Groups = 3, Digits = 3, Cents = 2;

    public float firstSpacing, afterCurrencySpacing, betweenDigitSpacing, insteadDigitSpacing, betweenSeparatorSpacing,
        insteadSeparatorSpacing;

    public override void setValue(long amount) => setValue(AddCurrencySymbol(MoneyToString(amount, 2)));

    protected override string Arrange(string text)
    {
        if (text == "") return "";
        var result = new StringBuilder();
        // Without a currency there is nothing to put before the digits.
        if (!char.IsAsciiDigit(text[0]))
        {
            Gap(firstSpacing);
            result.Append(text[0]);
            Gap(afterCurrencySpacing);
            text = text[1..];
        }
        var parts = text.Replace(CurrencyDecimalSeparator, CurrencyGroupSeparator).Split(CurrencyGroupSeparator).ToList();
        if (parts.Count == 1) parts.Insert(0, "0");
        for (var missing = Groups - parts.Count; missing > 0; missing--)
        {
            for (var i = 0; i < Digits; i++) MissingDigit();
            Gap(betweenSeparatorSpacing);
            Gap(insteadSeparatorSpacing);
        }
        for (var i = 0; i < parts.Count - 1; i++)
        {
            for (var n = parts[i].Length; n < Digits; n++) MissingDigit();
            foreach (var digit in Last(parts[i], Digits)) Digit(digit);
            Gap(betweenSeparatorSpacing);
            result.Append(i == parts.Count - 2 ? CurrencyDecimalSeparator : CurrencyGroupSeparator);
        }
        var cents = parts[^1];
        foreach (var digit in (cents.Length > Cents ? cents[..Cents] : cents).PadLeft(Cents, '0')) Digit(digit);
        return result.ToString();

        void Gap(float width) => result.Append(CultureInfo.InvariantCulture, $"<space={width}>");
        void Digit(char digit) => result.Append(CultureInfo.InvariantCulture, $"<space={betweenDigitSpacing}px>{digit}");

        void MissingDigit()
        {
            Gap(betweenDigitSpacing);
            Gap(insteadDigitSpacing);
            Gap(betweenDigitSpacing);
        }
    }

    static string Last(string text, int count) => text.Length > count ? text[^count..] : text;
}
