using Orb.Common.SoundEngine;
using Orb.Common.WheelOfFortune;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using SkiaSharp;

namespace Orb.Bingo.RetentionCalendar;

public class RetentionCalendarRewardWindowParameters : IWindowParameters
{
    public required IRetentionCalendarStreakAward Award { get; init; }
}

public class RetentionCalendarRewardWindowModel : ParameterizedWindowModel<RetentionCalendarRewardWindowParameters>;

/// <summary>What was behind the door.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class RetentionCalendarRewardWindowController
    : WindowController<RetentionCalendarRewardWindowView, RetentionCalendarRewardWindowModel>
{
    const string NORMAL_CLAIM = "ClaimNormal", BONUS_CLAIM = "ClaimBonus", OTHER_CLAIM = "ClaimOther";

    [Inject] readonly IRetentionCalendarAwardManager _awardManager = null!;
    [Inject] readonly IWheelOfFortuneManager _wheelOfFortuneManager = null!;
    [Inject] readonly ISoundManager _soundManager = null!;

    protected override void OnApplyView(RetentionCalendarRewardWindowView view)
    {
        var award = Model.Parameters.Award;
        var type = (RetentionCalendarAwardType)award.Type;
        var isBonus = type == RetentionCalendarAwardType.Spin
            && _wheelOfFortuneManager.IsBonusSpin(award.Settings.WheelId);
        view.Show(award, _awardManager.GetAwardLabel(award), _awardManager.GetAwardIconSprite(award, big: true),
            isBonus);
        view.PlayAnimation(type switch
        {
            RetentionCalendarAwardType.Spin => isBonus ? BONUS_CLAIM : NORMAL_CLAIM,
            RetentionCalendarAwardType.Coin or RetentionCalendarAwardType.BingoCard
                or RetentionCalendarAwardType.Stamp => OTHER_CLAIM,
            _ => null,
        });
        _soundManager.PlayGroupSound(AudioGroup.SfxMain, "ui/win_small");
    }
}

public class RetentionCalendarRewardWindowView : WindowView<RetentionCalendarRewardWindowModel>
{
    const string HIDE_AIMATION = "hidden", CLOSE_AIMATION_CLIP = "RetentionCalendar_RewardWindow_close";
    const float Width = 344;
    const double Breath = .05;

    Animator animator = null!;
    PictureLook iconImage = null!;
    VoucherLook voucher = null!;
    Label bonusSpinText = null!, amountText = null!, valueText = null!;
    Button claimButton = null!, tapToContinueButton = null!;
    Particles confetti = null!;

    public event Action? OnClaim;

    [ViewTemplate("RetentionCalendarRewardWindow")]
    static Node Build()
    {
        var view = Build<RetentionCalendarRewardWindowView>("", Width + 48, 470, close: false, good: true);
        var body = view.Look.Content;
        var stage = Kit.Stage(body).At(0, 4, Width, 250);
        stage.Get<Still>()!.HitTarget = true;
        view.tapToContinueButton = stage.Add<Button>();
        view.confetti = Kit.Confetti(stage);
        var gift = Kit.Group(stage, "Gift");
        view.iconImage = Kit.Icon(gift, "", shadow: true, name: "Icon").Centred(Width / 2, 104, 136);
        view.voucher = Kit.Voucher(gift, "", -6).At(Width / 2 - 118, 44, 236, 132);
        view.amountText = Kit.Text(gift, "", Fonts.Display.At(42),
            new Ink(SKColors.White, Edge: Hue.Sea950, EdgeWidth: 4, Drop: 3),
            name: "Amount").At(20, 180, Width - 40, 54);
        view.valueText = Kit.Text(gift, "", Fonts.Display.At(42),
            new Ink(SKColors.White, Edge: Hue.Hex(0x9C1F20), EdgeWidth: 4, Drop: 3),
            Align.Right, "Value").At(Width - 134, 184, 118, 50);
        view.bonusSpinText = Kit.Text(stage, "", Fonts.Heading, Hue.SunLight, name: "BonusSpin")
            .At(14, 12, Width - 28, 28);
        Kit.Text(body, "", Fonts.Strong, Hue.InkSoft, name: "Tap").At(0, 264, Width, 28)
            .Localize("LB_RETENTION_GIFT_TAP_TO_CLAIM");
        view.claimButton = Kit.Button(body, "", ButtonHue.Green, size: 24, name: "Claim");
        view.claimButton.Node.Dock(0, 0, 0, 0, Width, 60);
        view.claimButton.Caption().Localize("LB_CLAIM");
        view.CloseWindowButton = view.claimButton;

        view.animator = gift.Add<Animator>().When(HIDE_AIMATION, "Close");
        view.animator.State("Wait");
        foreach (var (name, from) in new[] { ("ClaimOther", .4f), ("ClaimNormal", .3f), ("ClaimBonus", .1f) })
            view.animator.State(name, .5).Scale(gift, Ease.OutBack, (0, from), (.5, 1))
                .Call(.2, () => view.confetti.Celebrate(50));
        view.animator.State("Close", .25, CLOSE_AIMATION_CLIP).Scale(gift, 1.25f).Fade(gift, 0);
        return view.Node;
    }

    protected override void OnApplyModel(RetentionCalendarRewardWindowModel model)
        => claimButton.Clicked = tapToContinueButton.Clicked = Claim;

    void Claim()
    {
        claimButton.Clicked = tapToContinueButton.Clicked = null;
        OnClaim?.Invoke();
        animator.Set(HIDE_AIMATION, true);
        Tween.Call(animator.ClipLength(CLOSE_AIMATION_CLIP), InitiateWindowClosing).On(this);
    }

    public void PlayAnimation(string? name)
    {
        if (name != null) Tween.Call(Breath, () => animator.Trigger(name)).On(this);
    }

    public void Show(IRetentionCalendarStreakAward award, string label, string icon, bool isBonusSpin)
    {
        Look.Title = Text((RetentionCalendarAwardType)award.Type switch
        {
            RetentionCalendarAwardType.Coin => "LB_INGAME_COINS",
            RetentionCalendarAwardType.BingoCard => "LB_INGAME_BINGO_VOUCHER",
            RetentionCalendarAwardType.Stamp => "LB_INGAME_STAMPS",
            _ => isBonusSpin ? "LB_RETENTION_CALENDAR_BONUS_SPIN_REVEAL" : "LB_RETENTION_CALENDAR_SPIN_REVEAL",
        });
        bonusSpinText.Text = isBonusSpin ? label : "";
        var (amount, value) = RetentionCalendarAwardManager.GetNumbers(award, least: 2);
        // A card's price stands on its ticket.
        var onTicket = award.Type == (byte)RetentionCalendarAwardType.BingoCard && amount != null;
        (voucher.Node.Active, iconImage.Node.Active, amountText.Node.Active) = (onTicket, !onTicket, !onTicket);
        iconImage.Centred(Width / 2, amount == null ? 130 : 104, 136);
        voucher.Text = amount ?? "";
        iconImage.Source = icon;
        amountText.Text = amount ?? "";
        valueText.Text = value ?? "";
    }

    protected override void OnDestroyEvent() => Tween.Kill(this);

    [ViewSample("RetentionCalendarRewardWindow")]
    static void Sample(Node node)
    {
        var award = new RetentionCalendarRewardAward { Type = 2, Settings = new() { Value = 250, Amount = 3 } };
        Show(node, new RetentionCalendarRewardWindowParameters { Award = award });
        var view = node.Get<RetentionCalendarRewardWindowView>()!;
        view.Show(award, "", "icons/ticket", isBonusSpin: false);
        view.PlayAnimation("ClaimOther");
    }
}
