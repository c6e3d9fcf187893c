using Orb.Bingo.Timer;
using Orb.Common.Util;
using Orb.Game.Kit;
using SkiaSharp;

namespace Orb.Common.Client.gui.ugui;

/// <summary>Counts seconds down, warns by colour and sound when few are left, and tells one second after it has shown 0.</summary>
public class AlarmClock : RectTransformPanel
{
    public MultiImage? activeState;
    public Label? text;
    public UTimer? timer;
    public SKColor BLUE = Hue.Calm, RED = Hue.Soon;
    protected bool noTime;
    protected int time;
    double? timerPauseTime;

    /// <summary>Seconds left from which on it warns, and from which on each one can be heard.</summary>
    public int TimeToBecomeNoTime { get; set; } = 10;
    public int TimeToPlaySound { get; set; } = 5;
    public string? CountdownSound { get; set; }
    public string? BecameNoTimeSound { get; set; }

    /// <summary>Minutes and seconds; off: the seconds alone.</summary>
    public bool UseFormatTime { get; set; } = true;

    public int TimeLeft => time;
    public bool Started => timer is { Started: true };
    public event Action? TimeOut;

    UTimer Timer => timer ??= new Node("Timer", Node).Add<UTimer>();

    public int TotalTime
    {
        set
        {
            time = value;
            UpdateTime(true);
        }
    }

    protected override void OnWake()
    {
        Timer.SetDelay(1);
        Timer.ActionPerformedWeak += Tick;
    }

    public void StartTimer()
    {
        Timer.StartTimer();
        timerPauseTime = Clock.Now;
    }

    public void StopTimer()
    {
        Timer.StopTimer();
        timerPauseTime = null;
    }

    void Tick()
    {
        if (time > 0)
        {
            time--;
            UpdateTime(false);
            return;
        }
        Timer.StopTimer();
        TimeOut?.Invoke();
    }

    public virtual void UpdateTime(bool init)
    {
        var soon = time <= TimeToBecomeNoTime;
        if (init || soon != noTime)
        {
            noTime = soon;
            UpdateBackground();
            if (soon) Play(BecameNoTimeSound);
        }
        if (time <= TimeToPlaySound) Play(CountdownSound);
        if (text.Exists()) text.Text = UseFormatTime ? time.ConvertToFormattedTime() : $"{time}";
    }

    static void Play(string? sound)
    {
        if (sound != null) Cue.Give(sound);
    }

    public void UpdateBackground()
    {
        if (activeState.Exists()) activeState.SetSpriteIndex(noTime ? 1 : 0);
        if (text.Exists()) text.Ink = text.Ink with { Fill = noTime ? RED : BLUE };
    }

    // Out of sight the timer rests, but time goes on.
    protected override void OnDisable()
    {
        if (time > 0 && Started) timerPauseTime = Clock.Now;
    }

    protected override void OnEnable()
    {
        if (time <= 0 || !Started || timerPauseTime is not { } since) return;
        time -= (int)(Clock.Now - since);
        UpdateTime(false);
    }
}

/// <summary>A picture that fills up in a number of seconds.</summary>
public class AnimatedTimer : Component
{
    public Picture? timer;

    /// <summary>Set it after <see cref="startTimer"/>; it falls back at the end.</summary>
    public bool ProgressEnabled;
    double startTime;
    float moveTime;

    public bool Visible { get => Node.Active; set => Node.Active = value; }
    public void setMoveTime(int seconds) => moveTime = seconds;
    public void startTimer() => startTime = Clock.Now;
    public void stopTimer() => startTime = 0;

    /// <summary>Seconds left.</summary>
    public float GetCurrentTime() => ProgressEnabled ? (float)(startTime + moveTime - Clock.Now) : 0;

    protected override void OnUpdate()
    {
        var passed = (Clock.Now - startTime) / moveTime;
        if (!(passed < 1)) ProgressEnabled = false;
        if (timer.Exists()) timer.Fill = ProgressEnabled ? (float)passed : 0;
    }
}

/// <summary>Counts the number on its label up or down, while the label grows for a moment.</summary>
public class RichTextAnimator : Component
{
    public float animTime = .4f, animScale = 1.4f, animScaleTime = .2f, delay = .2f;
    public Ease animationEase = Ease.Linear;
    long currentValue;

    public void SetAnimatedValue(long from, long to, bool withAnimation, string endText = "")
    {
        if (Get<Label>() is not { } label) return;
        Tween.Kill(this);
        currentValue = from;
        label.Text = $"{(withAnimation ? from : to)}";
        if (to == from || !withAnimation) return;
        Tween.To(() => currentValue, v => currentValue = v, to, animTime).Delay(delay).Ease(animationEase).On(this)
            .OnStart(() => Node.ScaleTo(animScale, animScaleTime).On(this))
            .OnStep(() => label.Text = currentValue + endText)
            .OnComplete(() => Node.ScaleTo(1, .1));
    }
}
