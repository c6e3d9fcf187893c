using Orb.Bingo.Game;
using Orb.Bingo.Sounds;
using Orb.Common.Room;
using Orb.Framework.Core.Timers;
using Orb.Game.Tests.Bingo.Rooms;

namespace Orb.Game.Tests.Bingo.Game;

public sealed class GameManagerTests : IDisposable
{
    readonly RoomsStage stage = new();
    readonly RoundSetup setup;
    readonly GameManager round;
    readonly List<string> heard = [];

    public GameManagerTests()
    {
        var container = stage.Service<Container>();
        container.Bind<AssetBundleBingoSounds>().Lazy();
        setup = container.Create<RoundSetup>();
        round = container.Create<GameManager>(setup, new GameManagerConfig());
        round.RoundStarts += seconds => heard.Add($"{seconds}");
        round.ShowRoundIntro += () => heard.Add("intro");
        round.TimeOut += () => heard.Add("out");
    }

    public void Dispose() => stage.Dispose();

    string Heard
    {
        get
        {
            var all = string.Join(' ', heard);
            heard.Clear();
            return all;
        }
    }

    void Configure(int price = 100, short most = 15) => stage.Send(new SRoundConfigSync
    { CardPrice = price * 10_000, MaxNumOfCardsPlayerCanHave = most });
    void Deal(params int[] ids) => Array.ForEach(ids, id => stage.Send(new SSetCardSync { Id = id }));

    [Fact]
    public void CountsDownByTheClock()
    {
        round.SetTimer(5, start: true, isShoppingStarted: true);
        stage.Pass(2);
        Assert.Equal("5 4 3", Heard);

        // No frame came for two seconds.
        Epoch.SetOffset(2);
        stage.Pass(1);
        Assert.Equal("0 intro out", Heard);
        Assert.False(round.Running);
    }

    [Fact]
    public void FirstNumberStaysEvenLateInASecond()
    {
        stage.Pass(.9);
        round.SetTimer(5, start: true, isShoppingStarted: false);
        // A frame in the same second, and one in the next.
        stage.Pass(.05);
        stage.Pass(.1);
        Assert.Equal("5", Heard);
        stage.Pass(1);
        Assert.Equal("4", Heard);
    }

    [Fact]
    public void OnlySaleEndsWithAnIntro()
    {
        round.SetTimer(9, start: false, isShoppingStarted: false);
        stage.Pass(1);
        Assert.Equal("9", Heard);

        round.SetTimer(3, start: true, isShoppingStarted: true);
        round.SetTimer(2, start: false, isShoppingStarted: false);
        stage.Pass(2);
        Assert.Equal("3 2 1 0 out", Heard);

        // The balls come before their time.
        round.SetTimer(3, start: true, isShoppingStarted: true);
        stage.Send(new SYouMakeMoveSync());
        stage.Pass(3);
        Assert.Equal("3", Heard);
    }

    [Fact]
    public void CountsEachCardOnceUntilTheNextRoundOrRoom()
    {
        Configure();
        Deal(0, 1, 1, 2);
        Assert.Equal((3, 12), (round.BoughtCardsCount.Value, round.CardsLeftToBuy));

        Configure();
        Assert.Equal(0, round.BoughtCardsCount.Value);
        Deal(0);
        Assert.Equal(1, round.BoughtCardsCount.Value);

        stage.Signal(new RoomJoinedSignal { Room = stage.Room(5) });
        Assert.Equal(0, round.BoughtCardsCount.Value);
        Deal(0, 1);
        stage.Signal(new RoomJoinedSignal { Room = stage.Room(5) });
        Assert.Equal(2, round.BoughtCardsCount.Value);
    }

    [Theory]
    [InlineData(0, 0, 5, "300"), InlineData(0, 2, 5, "100"), InlineData(1, 2, 5, "0"), InlineData(-1, 0, 1, "100"),
     InlineData(0, 5, 2, "0"), InlineData(0, 0, -3, "0")]
    public void PricesWhatCanBeBought(int vouchers, int free, int wanted, string price)
    {
        Configure();
        Deal([.. Enumerable.Range(0, 12)]);
        Assert.Equal(price, round.GetTotalPrice(vouchers, free, wanted));
    }

    [Fact]
    public void SetsARoundUpStepByStep()
    {
        var cards = new TaskCompletionSource();
        setup.Add(RoundStep.BuyPanel, _ =>
        {
            heard.Add("panel");
            return Task.CompletedTask;
        });
        setup.Add(RoundStep.Cards, async m =>
        {
            heard.Add($"cards for {round.BingoCardPrice.Value / 10_000}");
            await cards.Task;
        });
        setup.Add(RoundStep.Layouts, _ => throw new InvalidOperationException("broken"));
        Configure(100);
        Configure(250);
        Assert.Equal("cards for 100", Heard);
        Assert.False(setup.Ready.IsCompleted);
        cards.SetResult();
        Assert.Equal("panel cards for 250 panel", Heard);
        Assert.True(setup.Ready.IsCompletedSuccessfully);
    }

    [Theory, InlineData("#0004411E", 0x1E000441u), InlineData("#FF8000", 0xFFFF8000u), InlineData("blue", null), InlineData("", null)]
    public void TheOperatorCanColourTheChat(string text, uint? colour)
        => Assert.Equal(colour, (uint?)new ScreenGameMobileConfig { ChatBackgroundColorTextValue = text }.ChatBackgroundColor);
}
