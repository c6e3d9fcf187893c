using System.Globalization;
using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Bingo.GameItemsShop;
using Orb.Bingo.Vouchers;
using Orb.Common.Util;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Common.GlobalEvent;

public class WindowRewardClaimedParameters : IWindowParameters
{
    /// <summary>None when the server hasn't described it.</summary>
    public MissionReward? Reward { get; set; }
    public long RewardAmount { get; set; }

    /// <summary>The reward itself had run out.</summary>
    public bool IsConsolationPrize { get; set; }
}

public class WindowRewardClaimedModel : ParameterizedWindowModel<WindowRewardClaimedParameters>;

/// <summary>Hands a reward over, and leads to where it can be used.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowRewardClaimedController : WindowController<WindowRewardClaimedView, WindowRewardClaimedModel>
{
    [Inject] readonly IBingoRoomsFilterManager _roomsFilterManager = null!;
    [Inject] readonly IGameManager _gameManager = null!;
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly IGameItemsShopManager _gameItemsShopManager = null!;

    protected override void OnApplyView(WindowRewardClaimedView view)
    {
        view.OnSwitchToVoucherValueRoom += SwitchToVoucherValueRoom;
        view.OnShowDaubersShop += ShowDauberShop;
    }

    void SwitchToVoucherValueRoom(long cardPrice)
    {
        Close();
        _roomsFilterManager.Play(_signalSender, _gameManager.DaubingMode.Value, cardPrice);
    }

    void ShowDauberShop(int dauberId)
    {
        Close();
        _gameItemsShopManager.ShowShopDauber(dauberId);
    }
}

public class WindowRewardClaimedView : EventRewardWindowView<WindowRewardClaimedModel>
{
    Label disclaimerText = null!;

    public event Action<long>? OnSwitchToVoucherValueRoom;
    public event Action<int>? OnShowDaubersShop;

    [ViewTemplate("globalEvent/dialogs/rewardClaimed")]
    static Node Build()
    {
        var view = Build<WindowRewardClaimedView>(500);
        view.disclaimerText = Kit.Text(view.Look.Content, "", Fonts.Label, Hue.InkSoft, name: "Disclaimer")
            .At(4, 276, Width - 8, 22);
        return view.Node;
    }

    protected override void OnApplyModel(WindowRewardClaimedModel model)
    {
        Look.Title = Text("LB_GLOBAL_MISSION_EVENT_YOU_WON");
        blue.SetText(Text("LB_CLOSE"));
        if (model.Parameters is not { Reward: { } reward } parameters)
        {
            Offer("LB_GLOBAL_MISSION_EVENT_REWARD_CLAIM_BUTTON", null);
            return;
        }
        if (parameters.IsConsolationPrize)
            disclaimerText.Text = Text("LB_GLOBAL_MISSION_EVENT_LIMITED_REWARD_UNAVAILABLE");
        ShowReward(reward, parameters.RewardAmount);
        switch (reward.type)
        {
            case MissionReward.Type.voucher:
                Offer("LB_GLOBAL_MISSION_EVENT_REWARD_CLAIM_CARD_BUTTON", () =>
                {
                    if (Whole<long>(reward.settings) is { } price) OnSwitchToVoucherValueRoom?.Invoke(price);
                }); break;
            case MissionReward.Type.item:
                Offer("LB_GLOBAL_MISSION_EVENT_REWARD_CLAIM_DAUBER_BUTTON", () =>
                {
                    if (Whole<int>(reward.settings) is { } dauber) OnShowDaubersShop?.Invoke(dauber);
                }); break;
            default: Offer("LB_GLOBAL_MISSION_EVENT_REWARD_CLAIM_BUTTON", null); break;
        }
    }

    /// <summary>What has no use of its own is simply taken: one button is enough then.</summary>
    void Offer(string key, Action? use)
    {
        green.SetText(Text(key));
        green.Clicked += use;
        if (use != null) return;
        blue.Node.Active = false;
        green.Node.Dock(0, 0, 0, 0, Width, 56);
        Look.Node.SizeDelta -= new System.Numerics.Vector2(0, 62);
        CloseWindowButton = green;
    }

    static T? Whole<T>(string? text) where T : struct, IParsable<T>
        => T.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;

    [ViewSample("globalEvent/dialogs/rewardClaimed")]
    static void Sample(Node node)
        => Show(node,
            new WindowRewardClaimedParameters
            { Reward = EventSamples.Reward(MissionReward.Type.coins), RewardAmount = 25_000_000 });
}
