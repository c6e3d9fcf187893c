using Orb.Bingo.Coins;
using Orb.Bingo.Daubers;
using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Bingo.GameItemsShop;
using Orb.Common.SoundEngine;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Framework.Missions.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using SkiaSharp;
using MissionRewardData = Orb.Framework.Missions.Core.MissionRewardData;
using Type = com.orbalt.common.nio.cmd.data.MissionReward.Type;

namespace Orb.Bingo.Missions.Daily;

public class DailyMissionsRewardClaimWindowParameters : IWindowParameters
{
    public required IMissionRewardData RewardData { get; init; }
}

public class DailyMissionsRewardClaimWindowModel : ParameterizedWindowModel<DailyMissionsRewardClaimWindowParameters>;

/// <summary>Hands over the reward of a mission, and leads to where it can be used.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class DailyMissionsRewardClaimWindowController : WindowController<DailyMissionsRewardClaimWindowView,
    DailyMissionsRewardClaimWindowModel>
{
    [Inject] readonly IGameItemsShopManager _gameItemsShopManager = null!;
    [Inject] readonly IBingoRoomsFilterManager _roomsFilterManager = null!;
    [Inject] readonly IDaubersManager _daubersManager = null!;
    [Inject] readonly ISoundManager _soundManager = null!;

    protected override void OnApplyView(DailyMissionsRewardClaimWindowView view)
    {
        view.OnClose += Close;
        view.OnOpenDauberShop += OpenDauberShop;
        view.OnOpenRoomByValue += OpenRoomByValue;
        view.Show(Model.Parameters.RewardData, _daubersManager);
        _soundManager.PlayGroupSound(AudioGroup.SfxMain, "ui/win_small");
    }

    void OpenRoomByValue(long price)
    {
        Close();
        _roomsFilterManager.JoinRecommendedRoom(DaubingMode.None, needToSwitchRoom: false, [price]);
    }

    void OpenDauberShop(int dauberId)
    {
        Close();
        WindowManager.CloseWindows(WindowLayer.PopUp);
        _gameItemsShopManager.ShowShopDauber(dauberId);
    }
}

public class DailyMissionsRewardClaimWindowView : WindowView<DailyMissionsRewardClaimWindowModel>
{
    const float Width = 318;
    const string RewardAmount = "<rewardAmount>", RewardValue = "<rewardValue>";

    Node stage = null!;
    Label rewardDescription = null!, multiplier = null!;
    Button green = null!, blue = null!;
    Particles confetti = null!;

    public event Action? OnClose;
    public event Action<int>? OnOpenDauberShop;
    public event Action<long>? OnOpenRoomByValue;

    [ViewTemplate("MissionsPersonalClaim")]
    static Node Build()
    {
        var view = Build<DailyMissionsRewardClaimWindowView>("", Width + 48, 470, close: false, good: true);
        var body = view.Look.Content;
        view.stage = Kit.Stage(body).At(0, 0, Width, 184);
        view.multiplier =
            Kit.Text(body, "", Fonts.Display.At(42), new Ink(SKColors.White, Edge: Hue.Hex(0x9C1F20), EdgeWidth: 4, Drop: 3), Align.Right,
                "Multiplier").At(Width - 152, 122, 140, 50);
        view.confetti = Kit.Confetti(view.stage);
        Kit.Text(body, "", Fonts.Heading, Hue.Ink, name: "Subtitle").At(0, 196, Width, 28)
            .Localize("LB_PERSONAL_MISSION_REWARD_CLAIMED_SUBTITLE");
        view.rewardDescription = Kit.Paragraph(body, "", Fonts.Body, Hue.InkSoft, Align.Center, "Description").At(8, 228, Width - 16, 48);
        view.green = Kit.Button(body, "", ButtonHue.Green, size: 22, name: "Use");
        view.blue = Kit.Button(body, "", ButtonHue.Blue, size: 18, name: "Later");
        return view.Node;
    }

    protected override void OnApplyModel(DailyMissionsRewardClaimWindowModel model)
    {
        Look.Title = Text("LB_PERSONAL_MISSION_REWARD_CLAIMED_TITLE");
        blue.SetText(Text("LB_PERSONAL_MISSION_REWARD_CLAIMED_LATER_BUTTON"));
        blue.Clicked = () => OnClose?.Invoke();
    }

    protected override void OnShowEndEvent() => confetti.Celebrate(50);

    public void Show(IMissionRewardData reward, IDaubersManager daubers)
    {
        var type = RewardPictures.TypeOf(reward);
        var (amount, price) = (RewardPictures.Amount(reward, daubers), RewardPictures.PriceOf(reward));
        RewardPictures.Show(Kit.Group(stage, "Reward").At(Width / 2 - 61, 30, 122, 122), reward, daubers);
        multiplier.Text = type == Type.voucher ? $"x {reward.Amount}" : "";
        rewardDescription.Text = type switch
        {
            Type.coins => Words("LB_PERSONAL_MISSION_REWARD_CLAIMED_COINS", amount),
            Type.item => Words("LB_PERSONAL_MISSION_REWARD_CLAIMED_DAUBER", amount),
            Type.voucher => Words(
                reward.Amount == 1 ? "LB_PERSONAL_MISSION_REWARD_CLAIMED_VOUCHER" : "LB_PERSONAL_MISSION_REWARD_CLAIMED_VOUCHERS",
                reward.Amount.ToString()).Replace(RewardValue, CoinsExtensions.MoneyToString(price)),
            _ => amount,
        };
        Action? use = type switch
        {
            Type.item => () => OnOpenDauberShop?.Invoke((int)reward.Amount),
            Type.voucher when price > 0 => () => OnOpenRoomByValue?.Invoke(price),
            _ => null,
        };
        green.SetText(Text(use == null ? "LB_CONTINUE" : "LB_PERSONAL_MISSION_REWARD_CLAIMED_USE_NOW_BUTTON"));
        green.Clicked = use ?? (() => OnClose?.Invoke());
        blue.Node.Active = use != null;
        CloseWindowButton = use == null ? green : blue;
        green.Node.Dock(0, 0, 0, use == null ? 0 : 60, Width, 54);
        blue.Node.Dock(0, 0, 0, 0, Width, 50);
        Look.Node.SizeDelta = new(Width + 48, use == null ? 426 : 490);
    }

    static string Words(string key, string amount) => Text(key).Replace(RewardAmount, amount);

    [ViewSample("MissionsPersonalClaim")]
    static void Sample(Node node)
    {
        var reward = new MissionRewardData(Type.voucher, 0, 0, 2, "1000000");
        Show(node, new DailyMissionsRewardClaimWindowParameters { RewardData = reward });
        node.Get<DailyMissionsRewardClaimWindowView>()!.Show(reward, null!);
    }
}
