using Orb.Bingo.AutoBuy;
using Orb.Bingo.Bet;
using Orb.Bingo.FreeCards;
using Orb.Bingo.Game;
using Orb.Bingo.Game.Balls.Tube;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Game.ControlLine;
using Orb.Bingo.Game.Lotto;
using Orb.Bingo.Shop;
using Orb.Framework.Localization.Core;
using Orb.Game.Tests.Client;
using Orb.Tests.Kits;
using R3;

namespace Orb.Game.Tests.Wide;

public sealed class WideRoundTests : IDisposable
{
    readonly Stage stage = new();

    public WideRoundTests() => Templates.Variant = "_windows";

    public void Dispose()
    {
        Templates.Variant = "";
        stage.Dispose();
    }

    Node Show(string template, float width, float height)
    {
        var node = Templates.Build(template, stage.World.Root)!;
        node.Place(0, 0, width, height);
        stage.Run(.1);
        return node;
    }

    [Theory]
    [InlineData(DaubingMode.Manual, false, 10, "Manual3"), InlineData(DaubingMode.Manual, true, 10, "Manual6")]
    [InlineData(DaubingMode.AutoScratch, false, 10, "Automatic10"), InlineData(DaubingMode.AutoScratch, true, 15, "Automatic15")]
    public void The_room_decides_how_cards_are_laid_out(DaubingMode mode, bool extraCards, int most, string container)
    {
        var panel = Show("CardPanel", 1002, 657).Get<CardPanelViewWeb>()!;
        panel.SetMode(mode, extraCards, most);
        Assert.Equal(container, panel.CurrentContainer?.Name);
    }

    [Theory]
    [InlineData(1002, 10, false), InlineData(1002, 15, true)]
    [InlineData(463, 10, true)] // beside a side game
    public void Who_daubs_himself_scrolls_only_where_cards_would_be_too_small(float width, int most, bool scrolls)
    {
        var panel = Show("CardPanel", width, 657).Get<CardPanelViewWeb>()!;
        panel.SetMode(DaubingMode.Manual, extraCards: false, most);
        Assert.Equal(scrolls, panel.CurrentContainer!.Get<ScrollView>()!.Enabled);
    }

    [Fact]
    public void Of_very_many_cards_only_those_in_sight_have_views()
    {
        var panel = Show("CardPanel", 1002, 657).Get<CardPanelViewWeb>()!;
        panel.SetMode(DaubingMode.AutoScratch, extraCards: true, maxCards: 40);
        var cards = Enumerable.Range(0, 40).Select(_ => new Views()).ToArray();
        foreach (var views in cards) panel.InitCard(Fake.Of<ICard>(("GetMultiViewPresenter", _ => views)));
        stage.Run(.2);
        Assert.Null(panel.CurrentContainer);
        Assert.True(cards[0].Made && cards[14].Made);
        Assert.False(cards[39].Made);
    }

    sealed class Views : MultiViewPresenter<CardView>
    {
        public bool Made { get; private set; }

        public override void CreateView(Node parent, ViewType viewType)
        {
            Made = true;
            _ = new Node("Card", parent);
        }

        public override void DestroyView(ViewType viewId) { }
    }

    [Theory]
    [InlineData(DaubingMode.Manual, false, 3), InlineData(DaubingMode.Manual, true, 4), InlineData(DaubingMode.AutoScratch, false, 5),
     InlineData(DaubingMode.AutoScratch, true, 6)]
    public void The_buy_line_offers_greater_numbers_where_more_cards_are_played(DaubingMode mode, bool extraCards, int shown)
    {
        var line = Show("ControlLine", 782, 74);
        int[] numbers = [1, 2, 3, 5, 8, 13];
        // The player comes from another room.
        line.Get<ControlLineView>()!.UpdateLine(false, DaubingMode.Manual);
        line.Get<ControlLineView>()!.UpdateLine(extraCards, mode);
        Assert.Equal(numbers[..shown], numbers.Where(n => line.FindDeep("Buy" + n)!.Active));
    }

    [Fact]
    public void Whoever_has_all_his_cards_can_press_nothing_to_buy_more()
    {
        var bought = new ReactiveProperty<int>(0);
        var game = Fake.Of<IGameManager>(("BoughtCardsCount", _ => bought), ("MaxCardsPlayerCanHave", _ => new ReactiveProperty<int>(6)),
            ("CardsLeftToBuy", _ => 6 - bought.Value), ("DaubingMode", _ => new ReactiveProperty<DaubingMode>(DaubingMode.Manual)),
            ("ExtraCards", _ => new ReactiveProperty<bool>(false)));
        var container = new Container();
        container.Bind<LocalizationManager>();
        container.BindInstance(game);
        var line = container.Create<ControlLinePresenter>(new ControlLineConfig(), Fake.Of<IAutoBuyManager>(), Fake.Of<IShopManagerBase>(),
            Fake.Of<IControlLineFactory>(("CreateControlLine", _ => Show("ControlLine", 782, 74).Get<ControlLineView>())),
            Fake.Of<IControlLineManager>(), Fake.Of<IFreeCardsManager>());
        line.Show(stage.World.Root);
        line.SetEnabled(true);
        var buy = stage.World.Root.FindDeep("BuyAll")!.Get<Button>()!;
        Assert.True(buy.Interactable);
        bought.Value = 6;
        Assert.False(buy.Interactable);
        bought.Value = 0;
        Assert.True(buy.Interactable);
    }

    [Fact]
    public void A_bet_that_still_flies_when_the_round_begins_lies_on_the_rail_too()
    {
        var tube = Show("BallTube", 782, 62).Get<BallsTubeViewWeb>()!;
        var bet = Templates.Build(BetFactory.Folder + "BetBall", tube.BetBallContainer)!.Get<BetBall>()!;
        var rail = tube.BetBallContainer.WorldPosition;
        tube.SetControlLineOffset(true);
        bet.StartBet(7, plain: false, new(300, 300), new(64), isWindowOpen: true, animate: true);
        stage.Run(1.2);
        tube.SetControlLineOffset(false);
        stage.Run(2);
        Assert.Equal(rail, tube.BetBallContainer.WorldPosition);
    }

    [Fact]
    public void Balls_tumble_on_within_the_glass()
    {
        var canister = new Node("Balls", stage.World.Root).Add<CanisterPhysics>();
        for (var number = 1; number <= 25; number++)
        {
            var ball = Templates.Build(CanisterBall.Template, canister.Node)!.Get<CanisterBall>()!;
            ball.Number = number;
            ball.ReInit();
            canister.Add(ball);
        }
        stage.Run(20);
        Assert.All(canister.Balls, ball => Assert.InRange(ball.Position.Length(), 0, 100));
        Assert.Contains(canister.Balls, ball => ball.Velocity.Length() > 60);
    }
}
