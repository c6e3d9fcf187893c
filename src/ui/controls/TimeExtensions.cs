namespace Orb.Bingo.Timer;

/// <summary>Durations in seconds as the short texts of countdowns.</summary>
public static class TimeExtensions
{
    static string Mark(string unit) => Text("LB_TIMER_NOTATION_" + unit);

    public static string ConvertToNotatedTime(this int time, bool full = false) => ConvertToNotatedTime((long)time, full);

    /// <summary>"2h 05m", "2m", "45s", or "1d 3h"; the full form has the minutes after the hours as well.</summary>
    public static string ConvertToNotatedTime(this long time, bool full = false)
    {
        var t = TimeSpan.FromSeconds(time);
        if (t.Days < 1)
            return t.TotalSeconds < 60 ? t.Seconds + Mark("SEC") :
                t.Hours == 0 ? t.Minutes + Mark("MIN") : $"{t.Hours}{Mark("HOUR")} {t.Minutes:00}{Mark("MIN")}";
        var text = t.Days + Mark("DAY");
        if (t.Hours > 0) text += $" {t.Hours}{Mark("HOUR")}";
        if (full && t.Minutes > 0) text += $" {t.Minutes}{Mark("MIN")}";
        return text;
    }

    /// <summary>Days, hours, minutes and seconds with two digits each.</summary>
    public static string ConvertToFullTime(this int time)
    {
        var t = TimeSpan.FromSeconds(time);
        return $"{t.Days:00}:{t.Hours:00}:{t.Minutes:00}:{t.Seconds:00}";
    }

    /// <summary>Hours, minutes and seconds with two digits each; the hours go on beyond a day.</summary>
    public static string ConvertToClock(this long time) => $"{time / 3600:00}:{time / 60 % 60:00}:{time % 60:00}";

    /// <summary>As short as can be: "1d", "1:02", "2:05" or "45".</summary>
    public static string ConvertToFormattedTime(this int time)
    {
        var t = TimeSpan.FromSeconds(time);
        return t.Days >= 1 ? t.Days + Mark("DAY") :
            t.Hours >= 1 ? $"{t.Hours}:{t.Minutes:00}" :
            t.TotalSeconds >= 60 ? $"{t.Minutes}:{t.Seconds:00}" : $"{t.Seconds}";
    }
}
