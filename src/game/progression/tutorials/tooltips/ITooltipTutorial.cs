using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Signals;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;

namespace Orb.Bingo.TutorialTooltip;

public enum LogType { TutorialTooltip = 0, Tooltip = 1 }

public class TooltipTutorialConfig : Config
{
    /// <summary>Seconds.</summary>
    [Config(Name = "TOOLTIP_MAX_DISPLAY_TIME")]
    public int TooltipMaxDisplayTime { get; set; } = 30;

    [Config(Name = "ENABLE_CARDS_LAYOUT_TUTORIAL")]
    public bool CardLayoutTutorialEnabled { get; set; } = true;
}

public class TooltipTutorialUserConfig : PropertyUserConfig
{
    [UserConfigProperty("USER_CFG_CARDS_LAYOUT_TUTORIAL_COMPLETED", false, false)]
    public ReactiveProperty<bool> CardLayoutTutorialCompleted { get; } = new(false);
}

/// <summary>Explains one control with bubbles, when its moment comes. Every class that can be made is found by itself.</summary>
public interface ITooltipTutorial
{
    bool Running { get; }

    /// <summary>It waits for its moment.</summary>
    bool Setup { get; }

    /// <summary>For players from one level to another; 0 sets no limit.</summary>
    int MinLevel { get; }
    int MaxLevel { get; }
    bool IsEnabled { get; }
    ReactiveProperty<bool> IsCompleted { get; }
    void SetupListeners();

    /// <summary>Breaks off; the player hasn't seen it all.</summary>
    void Reset();
    void Trigger();
}

public abstract class TooltipTutorial : ITooltipTutorial
{
    [Inject] protected readonly TooltipTutorialConfig Config = null!;
    [Inject] protected readonly TooltipTutorialUserConfig UserConfig = null!;
    [Inject] protected readonly ISignalSubscriber SignalSubscriber = null!;
    [Inject] protected readonly ITooltipTutorialManager TutorialManager = null!;

    protected Tooltip? ActiveTooltip { get; set; }
    public bool Running { get; protected set; }
    public bool Setup { get; protected set; }
    protected int MaxDisplayTime => Config.TooltipMaxDisplayTime;

    /// <summary>One that was broken off comes again only after the next load.</summary>
    protected virtual bool ShouldSkipIfReset => false;
    public virtual int MinLevel => 0;
    public virtual int MaxLevel => 0;
    public abstract bool IsEnabled { get; }
    public abstract ReactiveProperty<bool> IsCompleted { get; }

    public virtual void SetupListeners() => Setup = true;

    public virtual void Reset()
    {
        Running = false;
        CloseTooltip();
        TutorialManager.StopTutorial(this, unComplete: true, skip: ShouldSkipIfReset);
    }

    public void Trigger()
    {
        Running = true;
        StartTutorial();
    }

    protected abstract void StartTutorial();

    /// <summary>The player knows it now.</summary>
    protected virtual void StopTutorial()
    {
        IsCompleted.OnNext(true);
        CloseTooltip();
        TutorialManager.StopTutorial(this, unComplete: false, skip: false);
        Running = false;
    }

    protected void CloseTooltip()
    {
        ActiveTooltip?.Close();
        ActiveTooltip = null;
    }
}
