using System.Globalization;
using System.Text.RegularExpressions;
using Orb.Bingo.Client.Logger;
using Orb.Common.Client.gui;
using Orb.Common.Util.support;

namespace Orb.Common.Util;

/// <summary>
/// Values by key over defaults by key. A text turns into the kind that the key had before, or that is asked for, and what
/// a read returns becomes the key's value. Callable from any thread.
/// </summary>
public sealed partial class Defaults
{
    // Whoever takes both locks takes that of the values first.
    readonly Dictionary<string, object> defaults = new(2000), values = new(10000);

    public object? getValue(string key)
    {
        lock (values) return values.GetValueOrDefault(key);
    }
    public object? getDefault(string key)
    {
        lock (defaults) return defaults.GetValueOrDefault(key);
    }

    /// <summary>Stores a value, or removes it with null, and returns what the key had before.</summary>
    public object? put(string key, object? value)
    {
        lock (values)
        {
            if (value == null) return values.Remove(key, out var removed) ? removed : null;
            var previous = values.GetValueOrDefault(key) ?? getDefault(key);
            values[key] = value is string text ? Convert(text, previous, IsTrue) : value;
            if (key.Equals("DEBUG", StringComparison.OrdinalIgnoreCase))
                values[key] = TextOf(values[key]) is var debug
                    && (IsTrue(debug) || debug.Equals("yes", StringComparison.OrdinalIgnoreCase));
            return previous;
        }
    }

    public void putDefault(string key, object? value)
    {
        lock (defaults)
        {
            defaults.Remove(key, out var previous);
            if (value != null) defaults[key] = value is string text ? Convert(text, previous, bool.Parse) : value;
        }
    }

    static object Convert(string text, object? previous, Func<string, bool> toBool) => previous switch
    {
        int => int.Parse(text, CultureInfo.InvariantCulture),
        bool => toBool(text),
        Color => ParseColor(text) ?? Color.white,
        _ => text,
    };

    /// <summary>Without a warning and without a trace.</summary>
    public object? get(string key, object? fallback = null) => getValue(key) ?? getDefault(key) ?? fallback;

    public bool exists(string key)
    {
        if (getValue(key) != null) return true;
        if (getDefault(key) is not { } preset) return false;
        Adopt(key, preset, preset);
        return true;
    }

    /// <summary>A key without a value or default reads as its own name.</summary>
    public string getString(string key) => getString(key, key)!;

    public string? getString(string key, string? fallback)
    {
        var value = getValue(key);
        if (value == null)
        {
            value = getDefault(key) ?? fallback;
            Adopt(key, value, value);
            if (value == null) return null;
        }
        var text = TextOf(value);
        if (!text.StartsWith("<html>", StringComparison.Ordinal)) return text;
        put(key, text = UIUtils.StripOrReplaceSomeTags(text));
        return text;
    }

    public int getInt(string key, int fallback = 0) => Number(key, fallback, System.Convert.ToInt32, strict: true);
    public long getLong(string key, long fallback = 0) => Number(key, fallback, System.Convert.ToInt64, strict: false);
    public double getDouble(string key, double fallback = 0)
        => Number(key, fallback, v => System.Convert.ToDouble(v, CultureInfo.InvariantCulture), strict: true);

    /// <param name="strict">A value that is text but no number is the caller's error.</param>
    T Number<T>(string key, T fallback, Func<object, T> convert, bool strict) where T : struct
    {
        if (getValue(key) is { } value)
        {
            if (value is T whole) return whole;
            if (TryConvert(value, convert, strict, out var number))
            {
                if (value is string) put(key, number);
                return number;
            }
        }
        if (getDefault(key) is { } preset && TryConvert(preset, convert, true, out var standard))
        {
            Adopt(key, preset is string ? standard : preset, standard);
            return standard;
        }
        Adopt(key, fallback, fallback);
        return fallback;
    }

    static bool TryConvert<T>(object value, Func<object, T> convert, bool strict, out T number) where T : struct
    {
        number = default;
        try { number = convert(value); }
        catch (InvalidCastException) { return false; }
        catch (Exception e) when (!strict && e is FormatException or OverflowException) { return false; }
        return true;
    }

    public bool getBoolean(string key, bool fallback = false, bool suppressWarning = false)
    {
        switch (getValue(key))
        {
            case bool value: return value;
            case string text:
                var read = IsTrue(text);
                put(key, read);
                return read;
        }
        var result = getDefault(key) switch { bool preset => preset, string text => bool.Parse(text), _ => fallback };
        Adopt(key, result, result, suppressWarning);
        return result;
    }

    /// <summary>Null when the key has neither value nor default.</summary>
    public Color? getColor(string key)
    {
        switch (getValue(key))
        {
            case Color value: return value;
            case string text when ParseColor(text) is { } read:
                put(key, read);
                return read;
        }
        var preset = getDefault(key) switch { Color color => color, string text => parseColor(text), _ => null };
        printWarning(key, preset ?? (object)"null");
        if (preset != null) put(key, preset);
        return preset;
    }

    /// <summary>Takes RRGGBB, also with one character in front, and decimal numbers; anything else is white.</summary>
    public static Color parseColor(string? text) => ParseColor(text) ?? Color.white;

    static Color? ParseColor(string? text)
    {
        if (string.IsNullOrEmpty(text)) return Color.white;
        const NumberStyles hex = NumberStyles.HexNumber, digits = NumberStyles.AllowLeadingWhite | NumberStyles.AllowTrailingWhite;
        return uint.TryParse(text, hex, CultureInfo.InvariantCulture, out var value)
            || uint.TryParse(text, digits, CultureInfo.InvariantCulture, out value)
            || uint.TryParse(text.AsSpan(1), hex, CultureInfo.InvariantCulture, out value)
                ? new Color(value)
                : null;
    }

    /// <summary>In every text, of the values and of the defaults.</summary>
    public void Replace(string target, string? replacement)
    {
        foreach (var table in new[] { values, defaults })
            lock (table)
                foreach (var (key, value) in table.ToArray())
                    if (value is string text && text.Contains(target, StringComparison.Ordinal))
                        table[key] = text.Replace(target, replacement, StringComparison.Ordinal);
    }

    [GeneratedRegex("^USER_CFG_.*")]
    private static partial Regex UserSettings();

    /// <summary>Forgets the settings that belong to a player.</summary>
    public void RemoveAllUserCfg() => RemoveAll(UserSettings());
    public void RemoveAll(string pattern) => RemoveAll(new Regex(pattern));

    void RemoveAll(Regex pattern)
    {
        foreach (var table in new[] { values, defaults })
            lock (table)
                foreach (var key in table.Keys.Where(k => k != "" && pattern.IsMatch(k)).ToArray())
                    table.Remove(key);
    }

    void Adopt(string key, object? value, object? shown, bool silent = false)
    {
        if (!silent) printWarning(key, shown);
        put(key, value);
    }

    /// <summary>Only values of the session are worth a line.</summary>
    void printWarning(string key, object? value)
    {
        if (key.StartsWith("SESSION_", StringComparison.Ordinal))
            OrbLog.Log(OrbLogType.ConfigParam, "Param {0} {1} {2} not found. Default value: {3}", key, getString("GAME_PLATFORM"),
                getString("GAME_LANGUAGE"), Secrets.Hide(key, value));
    }

    static bool IsTrue(string text) => text == "1" || bool.TryParse(text, out var value) && value;
    static string TextOf(object value) => System.Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
