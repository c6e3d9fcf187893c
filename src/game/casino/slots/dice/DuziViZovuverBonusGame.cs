using Orb.Bingo.Coins;
using Orb.Common.Client;
using Orb.Common.SoundEngine;
using Orb.Common.Util.support;
using Orb.Game.Kit;

namespace Orb.Bingo.Casino.Slots;

public sealed class DuziViZovuverBonusGame(AbstractSlotMachine machine, Node parent) : AbstractSlotsBonusGame(machine, parent)
{
    protected override AbstractSlotsBonusGameView CreateViewFromResources(AbstractSlotMachine machine, Node parent)
    {
        var made = Features.Service<DuziViZovuverFactory>().CreateBonusGame(parent);
        made.InitView(machine);
        return made;
    }
}

/// <summary>Five dice roll over the reels; beside them stands what they can bring.</summary>
public sealed class DuziViZovuverBonusGameView : AbstractSlotsBonusGameView
{
    const string CloseAnimationTrigger = "end";
    const int Dice = 5;

    public sealed class PrizeText
    {
        public Label text = null!;
        public Caption amount = null!;
    }

    static readonly string[] titles =
    [
        "LB_QUORL_DICE", "LB_4_OF_KIND", "LB_LARGE_STRAIGHT", "LB_SMALL_STRAIGHT", "LB_FULL_HOUSE", "LB_3_OF_KIND", "LB_2_OF_KIND",
        "LB_CHANCE"
    ];

    public PrizeText quorlDicePrize = null!, fourOfKindPrize = null!, largeStraightPrize = null!, smallStraightPrize = null!,
        fullHousePrize = null!, threeOfKindPrize = null!, twoOfKindPrize = null!, chancePrize = null!;
    public Node bonusSpinAnimationEnter = null!;
    public CanvasGroup framePrizeList = null!;
    public Die dice = null!;
    Animator _animator = null!;
    readonly List<Die> dices = [];
    PrizeText[] prizes = [];

    [ViewTemplate("SlotsDuziViZovuver/BonusGameFeature")]
    static Node Build()
    {
        var node = new Node("DiceBonus").Stretch();
        var view = node.Add<DuziViZovuverBonusGameView>();
        var window = SlotTheme.Window;
        var table = view.bonusSpinAnimationEnter = Kit.Group(node, "Table").At(window.Left, window.Top, window.Width, window.Height);
        Kit.Piece(table, "Felt", static (c, r) => c.Round(r, 17, Hue.Hex(0x23A08C), Hue.Hex(0x0A4448)), 0, "dice felt").HitTarget = true;
        view.bonusLabel =
            Kit.Text(table, "", Fonts.Display, new Ink(Hue.Paper0, FillBottom: Hue.Hex(0xFFC63E), Edge: Hue.Sea950, EdgeWidth: 4),
                name: "Title").At(0, 44, window.Width, 64);
        view.bonusSymbols =
        [
            .. Enumerable.Range(0, Dice).Select(i
                => Kit.Group(table, $"Place{i}").At(window.Width / 2 + (i - 2) * 156 - 60, 200 + (i % 2) * 46, 120, 120))
        ];
        view.dice = Die.Build(120);

        view.framePrizeList = Kit.Sea(node, "Prizes", 22, 1)
            .At(SlotTheme.PanelLeft, SlotTheme.PanelTop, SlotTheme.PanelWidth, SlotTheme.PanelHeight).Add<CanvasGroup>();
        var rows = Enumerable.Range(0, titles.Length).Select(i => Row(view.framePrizeList.Node, i)).ToArray();
        view.quorlDicePrize = rows[0];
        view.fourOfKindPrize = rows[1];
        view.largeStraightPrize = rows[2];
        view.smallStraightPrize = rows[3];
        view.fullHousePrize = rows[4];
        view.threeOfKindPrize = rows[5];
        view.twoOfKindPrize = rows[6];
        view.chancePrize = rows[7];
        view._animator = node.Add<Animator>();
        view._animator.State("waiting");
        view._animator.State(CloseAnimationTrigger, .5).Fade(table, 0).Call(.5, view.OnEndAnimationFinished);
        return node;
    }

    static PrizeText Row(Node parent, int place)
    {
        var row = Kit.Row(parent, place, 58, dark: true, name: $"Prize{place}").At(14, 24 + place * 66, SlotTheme.PanelWidth - 28, 58).Node;
        return new()
        {
            text = Kit.Text(row, "", Fonts.Strong, Hue.Cream, Align.Left, "Title").At(14, 0, 170, 58),
            amount = Kit.Caption(row, "coin", "", Fonts.Heading, Hue.SunLight, Align.Right, name: "Amount").At(186, 0, 134, 58),
        };
    }

    protected override void InitializeViewImpl()
    {
        prizes =
        [
            quorlDicePrize, fourOfKindPrize, largeStraightPrize, smallStraightPrize, fullHousePrize, threeOfKindPrize, twoOfKindPrize,
            chancePrize
        ];
        for (var i = 0; i < prizes.Length; i++) prizes[i].text.Text = Text(titles[i]);
        foreach (var place in bonusSymbols)
        {
            var die = dice.Node.Clone().Get<Die>()!;
            die.Node.SetParent(place);
            die.Node.Active = false;
            dices.Add(die);
        }
        bonusSpinAnimationEnter.Active = framePrizeList.Node.Active = false;
    }

    protected override string getPickerText() => Text("LB_GUIDE_DUZI_VI_ZOVUVER_SCREEN_1_TITLE");

    public override void ModeBonuspickerEnter()
    {
        base.ModeBonuspickerEnter();
        bonusLabel!.Text = getPickerText();
        SlotsAnimations.Fade(AudioGroup.MusicSlotMain, 0, 4);
        SlotsAnimations.Fade(AudioGroup.MusicSlotBonus, 1, 4);
        SlotsAnimations.PlayLater(0, AudioGroup.MusicSlotBonus, "mus_orbalt_slots_enter_bonus_mode", 1, 1, 1);
        SlotsAnimations.PlayLater(1.5, AudioGroup.SfxSlotMain, "sfx_duzi_vi_zovuver_bonus_dice_spin", .6f);
        SlotsAnimations.PlayLater(4.5, AudioGroup.SfxSlotMain, "sfx_duzi_vi_zovuver_bonus_dice_win", .6f);
        foreach (var prize in prizes) prize.amount.Text = "";
        bonusSpinAnimationEnter.Active = framePrizeList.Node.Active = true;
        bonusSpinAnimationEnter.GetOrAdd<CanvasGroup>().Alpha = 1;
        _animator.Play("waiting");
        framePrizeList.Alpha = 0;
        framePrizeList.FadeTo(1, 1);
    }

    public override void setBonus(int selected, long[] values)
    {
        for (var i = 0; i < values.Length - 1 && i < prizes.Length; i++) prizes[i].amount.Text = CoinsExtensions.MoneyToString(values[i]);
        TweenMax.delayedCall(1, () =>
        {
            if (!Destroyed) Roll(values[^1]);
        });
        TweenMax.delayedCall(5, () =>
        {
            if (Destroyed) return;
            SlotsAnimations.bonuspickerResult(selected, () =>
            {
                if (!Destroyed) SlotsAnimations.bonuspickerExit(abstractSlotMachinePresenter.exitBonusMode);
            });
        });
    }

    void Roll(long packed)
    {
        foreach (var die in dices)
        {
            die.Show((int)(packed % 10), true);
            packed /= 10;
        }
    }

    public override void ModeBonusPickerResult(int index)
    {
        for (var i = 0; i < prizes.Length; i++)
            if (i != index)
            {
                prizes[i].text.Node.FadeTo(.2f, 1);
                prizes[i].amount.Node.FadeTo(.2f, 1);
            }
    }

    public override void ModeBonusPickerExit()
    {
        base.ModeBonusPickerExit();
        _animator.Trigger(CloseAnimationTrigger);
        SlotsAnimations.Fade(AudioGroup.MusicSlotBonus, 0, 2, stop: true);
        SlotsAnimations.Fade(AudioGroup.MusicSlotMain, 1, 2, 2);
        foreach (var die in dices) die.Node.Active = false;
        foreach (var prize in prizes)
            foreach (var part in (Component[])[prize.text, prize.amount])
            {
                Tween.Kill(part.Node);
                part.Node.GetOrAdd<CanvasGroup>().Alpha = 1;
            }
    }

    void OnEndAnimationFinished() => bonusSpinAnimationEnter.Active = framePrizeList.Node.Active = false;

    [ViewSample("SlotsDuziViZovuver/BonusGameFeature")]
    static void Sample(Node node)
    {
        var view = node.Get<DuziViZovuverBonusGameView>()!;
        view.InitializeViewImpl();
        view.bonusSpinAnimationEnter.Active = view.framePrizeList.Node.Active = true;
        view.bonusLabel!.Text = view.getPickerText();
        for (var i = 0; i < view.prizes.Length; i++) view.prizes[i].amount.Text = CoinsExtensions.MoneyToString(10_000 * (300 - i * 34));
        view.Roll(33255);
    }
}
