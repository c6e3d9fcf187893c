using System.Globalization;

namespace Orb.Common.Util.support;

/// <summary>Writes numbers with grouped digits, whatever the player's language.</summary>
public abstract class NumberFormat
{
    protected readonly NumberFormatInfo formatInfo = new() { NumberDecimalDigits = 0, CurrencyDecimalDigits = 0, PercentDecimalDigits = 0 };

    public static NumberFormat getIntegerInstance() => new IntegerNumberFormat();

    public abstract void setGroupingUsed(bool value);
    public abstract void setMaximumFractionDigits(int value);
    public abstract void setMinimumIntegerDigits(int value);
    public virtual string format(int value) => format((long)value);
    public abstract string format(long value);
}

public class IntegerNumberFormat : NumberFormat
{
    int minimumIntegerDigits;

    public override void setGroupingUsed(bool value) => formatInfo.NumberGroupSizes = [value ? 3 : 0];
    public override void setMaximumFractionDigits(int value) => formatInfo.NumberDecimalDigits = value;
    public override void setMinimumIntegerDigits(int value) => minimumIntegerDigits = value;

    /// <summary>Separators and the minus sign count as digits of the minimum.</summary>
    public override string format(long value)
    {
        var text = value.ToString("N", formatInfo);
        var point = text.LastIndexOf('.');
        var fraction = point < 0 ? 0 : text.Length - point;
        return text.PadLeft(Math.Max(0, minimumIntegerDigits) + fraction, '0');
    }
}
