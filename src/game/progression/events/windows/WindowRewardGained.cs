using Orb.Common.Client.content;
using Orb.Common.Util;
using Orb.Framework.WindowSystem;

namespace Orb.Common.GlobalEvent;

public class WindowRewardGainedParameters : IWindowParameters
{
    /// <summary>None when the server hasn't described it.</summary>
    public MissionReward? Reward { get; set; }
    public long RewardAmount { get; set; }
}

public class WindowRewardGainedModel : ParameterizedWindowModel<WindowRewardGainedParameters>;

/// <summary>After a round: an island has been reached, and its reward waits there.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowRewardGainedController : WindowController<WindowRewardGainedView, WindowRewardGainedModel>
{
    [Inject] readonly ContentPane _contentPane = null!;

    protected override void OnApplyView(WindowRewardGainedView view)
        => view.OnOpenButtonClicked += OnOpenButtonClickedHandler;

    void OnOpenButtonClickedHandler()
    {
        Close();
        _contentPane.ShowScreenEvent(isRankDialog: false);
    }
}

public class WindowRewardGainedView : EventRewardWindowView<WindowRewardGainedModel>
{
    public event Action? OnOpenButtonClicked;

    [ViewTemplate("globalEvent/dialogs/rewardGained")]
    static Node Build() => Build<WindowRewardGainedView>(500).Node;

    protected override void OnApplyModel(WindowRewardGainedModel model)
    {
        Look.Title = Text("LB_GLOBAL_MISSION_END_ROUND_DIALOG_TITLE");
        green.SetText(Text("LB_GLOBAL_MISSION_EVENT_CLAIM_IT"));
        green.Clicked += () => OnOpenButtonClicked?.Invoke();
        blue.SetText(Text("LB_GLOBAL_MISSION_EVENT_KEEP_PLAYING"));
        if (model.Parameters is { Reward: { } reward } parameters) ShowReward(reward, parameters.RewardAmount);
        else OrbLog.LogWarning(LogType.GlobalEvent, "Parameters issue: {0}", model.Parameters == null);
    }

    [ViewSample("globalEvent/dialogs/rewardGained")]
    static void Sample(Node node)
        => Show(node,
            new WindowRewardGainedParameters
            { Reward = EventSamples.Reward(MissionReward.Type.voucher), RewardAmount = 2 });
}
