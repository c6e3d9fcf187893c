using Orb.Framework.Core.Timers;
using Orb.Framework.UI.Timers;

namespace Orb.Framework.Missions.Core.UI;

/// <summary>Chooses how the time that is left is written, in the runtime's notation of durations.</summary>
public interface ITimeFormatter
{
    string Format(TimeSpan left);
}

/// <summary>Writes how long there is until a point in time. It needs to be on a node that gets its services.</summary>
public class MissionTimerComponent : Component
{
    [Inject] readonly TimerPool timerPool = null!;
    [Inject] readonly TmpTimerTextPool timerTextPool = null!;
    [Inject] readonly ITimeFormatter timeFormatter = null!;
    [NotCopied] ITimer? timer;
    [NotCopied] TmpTimerText? timerText;
    [NotCopied] long end;
    IText? textField;

    /// <summary>Where the time is written.</summary>
    public IText? Field
    {
        get => textField;
        set
        {
            textField = value;
            InitTimer(end);
        }
    }

    /// <param name="endOfLife">In Unix seconds; without one nothing is written.</param>
    public void InitTimer(int endOfLife) => InitTimer((long)endOfLife);

    public void InitTimer(long endOfLife)
    {
        StopUpdateCountdownTimer();
        end = endOfLife;
        if (end < 1 || textField == null || timerPool == null) return;
        timer = timerPool.Get();
        timerText = timerTextPool.Get();
        timerText.Init(timer, textField);
        timerText.SetCustomTimerTemplate(timeFormatter.Format);
        timer.StartTimer(end, End);
        // The timer speaks with the next second.
        var left = TimeSpan.FromSeconds(Math.Max(0, timer?.TimeLeft ?? 0));
        textField.Text = left > TimeSpan.Zero ? left.ToString(timeFormatter.Format(left)) : "";
    }

    /// <summary>What is over has no time left to tell.</summary>
    void End()
    {
        StopUpdateCountdownTimer();
        if (textField != null) textField.Text = "";
    }

    public void StopUpdateCountdownTimer()
    {
        end = 0;
        if (timerText != null) timerTextPool.Put(timerText);
        if (timer != null) timerPool.Put(timer);
        (timerText, timer) = (null, null);
    }

    protected override void OnDestroy() => StopUpdateCountdownTimer();
}

/// <summary>The pictures of missions, by the numbers that the server gives them.</summary>
public static class MissionsTypesSettings
{
    static readonly string[] icons =
    [
        "missions", "dauber", "card", "prize-row", "prize-column", "prize-down", "prize-pattern", "prize-bingo", "trophy", "casino", "ball",
        "dice", "team"
    ];

    /// <summary>A number without a picture gets the one of all missions.</summary>
    public static string GetMissionImage(string assetName) => "icons/"
        + (int.TryParse(assetName, out var number) && number > 0 && number < icons.Length ? icons[number] : icons[0]);
}
