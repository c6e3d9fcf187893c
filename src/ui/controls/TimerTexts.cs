using Orb.Common.Util;
using Orb.Framework.Core.Pool;
using Orb.Framework.Core.Timers.IntervalTimer;

namespace Orb.Framework.UI.Timers;

/// <summary>Writes the time that a timer has left on a label. Take it from its pool; put back, it lets the timer go.</summary>
public abstract class TimerText
{
    /// <summary>Hours, minutes and seconds, whatever the time.</summary>
    public static readonly Func<TimeSpan, string?> DefaultTemplateSelector = static _ => @"hh\:mm\:ss";

    protected IText? _textField;
    Func<TimeSpan, string?> _timerTemplateSelector = DefaultTemplateSelector;
    string? _timerCustomText;

    /// <summary>Chooses a format for each time left, in the runtime's notation of durations.</summary>
    public void SetCustomTimerTemplate(Func<TimeSpan, string?> customTemplateSelector) => _timerTemplateSelector = customTemplateSelector;

    /// <summary>A text with "{0}" in place of the time.</summary>
    public void SetCustomTimerText(string? timerCustomText) => _timerCustomText = timerCustomText;

    protected void Show(long timeLeft, string behind = "")
    {
        var left = TimeSpan.FromSeconds(timeLeft);
        var time = left.ToString(_timerTemplateSelector(left));
        _textField.SetTextSafe(string.IsNullOrEmpty(_timerCustomText) ? time + behind : _timerCustomText.Replace("{0}", time));
    }

    public virtual void Reset() => (_timerTemplateSelector, _timerCustomText) = (DefaultTemplateSelector, null);
}

public class TmpTimerText : TimerText
{
    ITimer? _timer;
    long _cachedTimeLeft = -1;

    public void Init(ITimer timer, IText textField)
    {
        Release();
        (_timer, _textField) = (timer, textField);
        timer.TimeLeftUpdatedEvent += OnTimeLeft;
    }

    void OnTimeLeft(long timeLeft)
    {
        if (timeLeft == _cachedTimeLeft) return;
        Show(timeLeft);
        _cachedTimeLeft = timeLeft;
    }

    void Release()
    {
        if (_timer != null) _timer.TimeLeftUpdatedEvent -= OnTimeLeft;
    }

    public override void Reset()
    {
        base.Reset();
        Release();
        _cachedTimeLeft = -1;
    }
}

/// <summary>Shows the timer's parameter as well.</summary>
public class TmpIntervalTimerText : TimerText
{
    IIntervalTimer<string>? _timer;

    public void Init(IIntervalTimer<string> timer, IText textField)
    {
        _timer?.Unsubscribe(OnTimeLeft);
        (_timer, _textField) = (timer, textField);
        timer.Subscribe(OnTimeLeft);
    }

    void OnTimeLeft(string parameter, long timeLeft) => Show(timeLeft, " :: " + parameter);

    public override void Reset()
    {
        base.Reset();
        _timer?.Unsubscribe(OnTimeLeft);
    }
}

public class TimerTextPool<T> : Pool<T> where T : TimerText, new()
{
    public override T Get() => GetOrCreate()!;
    protected override T CreateItem() => new();
    protected override void OnPut(T item) => item.Reset();
}

public class TmpTimerTextPool : TimerTextPool<TmpTimerText>;

public class TmpIntervalTimerTextPool : TimerTextPool<TmpIntervalTimerText>;
