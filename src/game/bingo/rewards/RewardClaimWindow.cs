using Orb.Common.SoundEngine;
using Orb.Common.Util;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Window.Reward;

/// <summary>The player has got something. Whoever sends it has already granted it: what follows is a window with good news.</summary>
public abstract class RewardClaimedSignal : Signal;

public class RewardClaimWindowParameters : IWindowParameters
{
    /// <summary>Offers to take the player to where the reward is used.</summary>
    public bool ShowUseNow { get; set; }
}

/// <summary>Opens the window of one kind of reward.</summary>
public abstract class RewardWindowManager<TSignal, TController> : IDisposable where TSignal : RewardClaimedSignal
    where TController : class, IWindowController, new()
{
    readonly ISignalSubscriber _signalSubscriber;
    readonly IWindowManager _windowManager;

    protected RewardWindowManager(ISignalSubscriber signalSubscriber, IWindowManager windowManager)
    {
        (_signalSubscriber, _windowManager) = (signalSubscriber, windowManager);
        _signalSubscriber.Subscribe<TSignal>(OnClaimed);
    }

    public void Dispose() => _signalSubscriber.UnsubscribeAll(this);

    protected abstract IWindowParameters Describe(TSignal claimed);

    void OnClaimed(TSignal claimed) => _windowManager.Open<TController>(Describe(claimed));
}

public abstract class RewardClaimWindowController<TView, TModel> : WindowController<TView, TModel>
    where TView : RewardClaimWindowView<TModel> where TModel : class, IWindowModel, new()
{
    protected override void OnApplyView(TView view) => view.OnGreenButton += OnGreenButton;

    protected virtual void OnGreenButton() => Close();
}

/// <summary>The reward on a stage, what it is, and one or two ways on.</summary>
public abstract class RewardClaimWindowView<TModel> : WindowView<TModel> where TModel : class, IWindowModel, new()
{
    const float Inner = 344, StageHeight = 224, ButtonHeight = 60, SecondHeight = 52;

    [Inject(Optional = true)] readonly ISoundManager? _sounds = null;
    Particles _confetti = null!;

    protected Label _subTitleText = null!, _rewardDescriptionText = null!;
    protected Button _greenButton = null!, _blueButton = null!;

    public event Action? OnGreenButton;

    /// <summary>What the player has got stands here, 344 × 224 units.</summary>
    protected Node Stage { get; private set; } = null!;

    protected static TView BuildReward<TView>() where TView : RewardClaimWindowView<TModel>, new()
    {
        var view = Build<TView>("", Inner + 48, 520, close: false, good: true);
        var body = view.Look.Content;
        view.Stage = Kit.Stage(body).At(0, 4, Inner, StageHeight);
        view._subTitleText = Kit.Text(body, "", Fonts.Strong, Hue.InkSoft, name: "Subtitle");
        view._rewardDescriptionText = Kit.Paragraph(body, "", Fonts.Heading.At(23), Hue.Ink, Align.Center, "Reward");
        view._greenButton = Kit.Button(body, "", ButtonHue.Green, () => view.OnGreenButton?.Invoke(), size: 23, name: "Green");
        view._blueButton = Kit.Button(body, "", ButtonHue.Blue, size: 19, name: "Close");
        return view;
    }

    /// <summary>Above what the view has put on the stage.</summary>
    protected void AddConfetti() => _confetti = Kit.Confetti(Stage);

    /// <summary>Fills the window, which is as tall as its words need.</summary>
    /// <param name="second">What the button below the green one says; it closes the window. Empty means none.</param>
    protected void Tell(string title, string subtitle, string reward, string green, string second = "")
    {
        Look.Title = title;
        (_subTitleText.Text, _rewardDescriptionText.Text) = (subtitle, reward);
        _greenButton.SetText(green);
        _blueButton.SetText(second);
        _blueButton.Node.Active = second != "";
        // Escape presses what closes the window; alone, that is the green button.
        CloseWindowButton = second != "" ? _blueButton : _greenButton;

        var y = StageHeight + 20;
        _subTitleText.Node.Active = subtitle != "";
        if (subtitle != "")
        {
            _subTitleText.At(0, y, Inner, 24);
            y += 28;
        }
        var height = reward == "" ? 0 : _rewardDescriptionText.PreferredSize(Inner).Y + 2;
        _rewardDescriptionText.At(0, y, Inner, height);
        y += height + 18;
        _greenButton.At(0, y, Inner, ButtonHeight);
        y += ButtonHeight;
        if (second != "")
        {
            _blueButton.At(0, y + 12, Inner, SecondHeight);
            y += 12 + SecondHeight;
        }
        Look.Node.SizeDelta = new(Inner + 48, y + 92);
    }

    /// <summary>The window leads to where the reward is used, or is only read.</summary>
    protected void Tell(RewardClaimWindowParameters parameters, string title, string subtitle, string reward, string useNow) =>
        Tell(Text(title), Text(subtitle), reward, Text(parameters.ShowUseNow ? useNow : "LB_CONTINUE"),
            parameters.ShowUseNow ? Text("LB_CONTINUE") : "");

    protected override void OnShowBeginEvent() => _sounds?.PlayGroupSound(AudioGroup.SfxMain, "ui/win_medium");
    protected override void OnShowEndEvent() => _confetti.Celebrate();

    protected override void CloseButtonClickHandler()
    {
        if (CloseWindowButton != _greenButton) base.CloseButtonClickHandler();
    }
}
