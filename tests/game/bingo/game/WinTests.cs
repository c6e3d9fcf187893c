using System.Collections;
using Orb.Bingo.BingoParty;
using Orb.Bingo.BuyCards;
using Orb.Bingo.Dialog;
using Orb.Bingo.FreeCards;
using Orb.Bingo.Game;
using Orb.Bingo.Game.Balls;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Prizes;
using Orb.Bingo.ResultScreen;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.Sounds;
using Orb.Bingo.Vouchers;
using Orb.Bingo.Winners;
using Orb.Common.Client;
using Orb.Common.CurrentUser;
using Orb.Framework.Core.Signals;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Bingo.Game;

/// <summary>The celebrations on the game screen, and what has to wait for them.</summary>
public sealed class WinTests : IDisposable
{
    const double Celebration = 3;

    readonly ClientStage stage = new(Protocol.STATE_GAME_YOU_MOVE);
    readonly GameScreen screen;
    readonly List<string> seen = [];
    readonly SRoundResultSync result = new() { NextRoundDelay = 15, Players = [new() { name = "Me", gainMoney = 10_000 }] };
    Action? resultAccepted;

    public WinTests()
    {
        var container = stage.Service<Container>();
        stage.Bind(Fake.Of<ICurrentUserManager>(("IsCurrentPlayer", args => args[0] as string == "Me")));
        stage.Bind(Fake.Of<ICardsPanelManager>(("PlayWinAnimation",
            args => Celebrate((BingoPrizeType)args[0]!, (long)args[1]!, (IReadOnlyList<sbyte>)args[2]!))));
        stage.Bind(Fake.Of<IResultsScreenManager>(("RoundResult", _ => result), ("add_OnAcceptedRoundResult", args =>
        {
            resultAccepted += (Action)args[0]!;
            return null;
        }
        )));
        container.BindInert<IBuyCardsManagerMobile>();
        container.BindInert<IFreeCardsManager>();
        container.BindInert<IPrizesManager>();
        container.BindInert<IBallsManager>();
        container.BindInert<IBingoPartyManager>();
        container.BindInert<IRuleSetManager>();
        container.Bind<RoundSetup>();
        container.Bind<AssetBundleBingoSounds>().Lazy();
        container.Bind<GameManagerConfig>().AsFallback<GameManagerConfig>();
        container.Bind<GameUserConfig>();
        container.Bind<ShareConfig>();
        Env.Put("NEXT_ROUND_COOLDOWN", 10);
        screen = container.Create<GameScreen>(seen);
        screen.Initialize();
    }

    public void Dispose() => stage.Dispose();

    IEnumerator Celebrate(BingoPrizeType type, long coins, IReadOnlyList<sbyte> cards)
    {
        seen.Add($"{type} {coins} {string.Join(',', cards)}");
        yield return Wait.Seconds(Celebration);
    }

    void Say<T>(T message) where T : IMessageSync => stage.Service<IMessageSyncSender>().Send(message);

    void Win(BingoPrizeType type, long coins, params sbyte[] cards)
    {
        foreach (var card in cards) Say(new SLotteryCardSync { Id = card, Type = type });
        Say(new SWinnersSync
        { Type = type, Winners = [new() { Name = "Somebody", CoinsWon = 5 }, new() { Name = "Me", CoinsWon = coins }] });
    }

    string After(double seconds)
    {
        for (var t = 0.0; t < seconds; t += .1) stage.World.Step(.1);
        var all = string.Join("; ", seen);
        seen.Clear();
        return all;
    }

    [Fact]
    public void WinsAreCelebratedInTurnAndResultsFollow()
    {
        Win(BingoPrizeType.Pattern, 200, 1, 4);
        Win(BingoPrizeType.Bingo, 900, 4);
        Win(BingoPrizeType.Pattern, 200);
        Say(new SWinnersSync { Type = BingoPrizeType.Vertical, Winners = [new() { Name = "Somebody" }] });
        Assert.True(screen.IsWinAnimationCurrentlyPlaying);
        resultAccepted!();
        Assert.Equal("Pattern 200 1,4", After(Celebration - 1));
        Assert.Equal("Bingo 900 4", After(2));
        Assert.Equal("results", After(Celebration));
        Assert.False(screen.IsWinAnimationCurrentlyPlaying);
    }

    [Fact]
    public void TheNextRoundFindsNoCelebrations()
    {
        result.NextRoundDelay = 7;
        for (var type = BingoPrizeType.Bingo; type <= BingoPrizeType.DiagonalRL; type++) Win(type, 1, 0);
        resultAccepted!();
        Assert.Equal("Bingo 1 0", After(1.5));
        Assert.Equal("results", After(1));
        Assert.Equal("", After(Celebration));
    }

    [Theory]
    [InlineData(10_000, "results"), InlineData(9_999, "")]
    public void OnlyWinnersSeeTheResultsWhereTheServerWantsItSo(long coins, string expected)
    {
        Env.Put("ENABLE_SPLIT_RESULTSCREEN", true);
        Env.Put("ENABLE_ROUND_FOR_RESULTSCREEN", true);
        result.Players[0].gainMoney = coins;
        resultAccepted!();
        Assert.Equal(expected, After(1));
    }

    [Fact]
    public void AnEarnedVoucherIsToldBesideTheResults()
    {
        stage.Service<ISignalSubscriber>().Subscribe<VouchersRewardClaimedSignal>(s => seen.Add($"voucher for {s.JoinPrice}"));
        Env.GetClient().PersonalRoundResultMsg = new() { VoucherEarned = true, VoucherValue = 500 };
        resultAccepted!();
        Assert.Equal("results; voucher for 500", After(1));
    }

    [Fact]
    public void AnExtraRoundWaitsAsWell()
    {
        Win(BingoPrizeType.Bingo, 900, 4);
        screen.ExtraBingoRound(new() { delay = 20, balance = 50 });
        Assert.Equal("Bingo 900 4", After(1));
        Assert.Equal("extra round for 50", After(Celebration));
    }

    public class GameScreen(List<string> seen) : ScreenGameBase
    {
        protected override GamePanelBaseView CreateView() => throw new NotSupportedException();
        protected override void ShowResultScreen(SRoundResultSync result)
        {
            seen.Add("results");
            RoundReset();
        }

        protected override void ShowWaitingExtraRoundPanel(long pot) => seen.Add($"extra round for {pot}");
    }
}
