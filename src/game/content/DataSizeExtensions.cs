namespace Orb.Bingo.DataSizes;

public enum DataSize { Byte, Kilobyte, Megabyte, Gigabyte, Terabyte, Petabyte, Exabyte }

/// <summary>Amounts of data as people read them.</summary>
public static class DataSizeExtensions
{
    public const int SizeMetric = 1024;

    /// <summary>The largest unit of which there is at least one, and how many there are.</summary>
    public static DataSize GetDataSize(this long bytes, out double size)
    {
        var unit = DataSize.Byte;
        for (size = Math.Abs((double)bytes); size >= SizeMetric && unit < DataSize.Exabyte; unit++) size /= SizeMetric;
        size *= Math.Sign(bytes);
        return unit;
    }

    public static string ToReadableSuffix(this DataSize unit) => unit switch
    {
        DataSize.Byte => "B",
        DataSize.Kilobyte => "KB",
        DataSize.Megabyte => "MB",
        DataSize.Gigabyte => "GB",
        DataSize.Terabyte => "TB",
        DataSize.Petabyte => "PB",
        DataSize.Exabyte => "EB",
        _ => throw new ArgumentOutOfRangeException(nameof(unit), unit, null),
    };

    public static string ToReadableDataSize(this long bytes, int decimals)
    {
        var unit = bytes.GetDataSize(out var size);
        return $"{Math.Round(size, decimals)} {unit.ToReadableSuffix()}";
    }
}
