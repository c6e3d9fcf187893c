using Orb.Bingo.ResultScreen;
using Orb.Bingo.ResultScreen.Mobile;
using Orb.Bingo.SessionWinnings;
using Orb.Common.Client;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net;

namespace Orb.Game.Tests.Bingo.Round;

public sealed class ResultTests : IDisposable
{
    readonly ClientStage stage = new(Protocol.STATE_GAME_YOU_MOVE);

    public void Dispose() => stage.Dispose();

    static SRoundResult.Entry Won(short place, string name, long coins)
        => new() { place = place, name = name, gainMoney = coins, clanAvatarId = -1 };

    [Fact]
    public void A_result_ends_the_round_and_starts_the_clock_for_the_next()
    {
        var c = stage.Service<Container>();
        c.Bind<ResultsScreenManager>();
        c.Bind<SRoundResultHandler>();
        var results = stage.Service<ResultsScreenManager>();
        ((IInitializable)stage.Service<SRoundResultHandler>()).Initialize();
        stage.Service<Orb.Bingo.CurrentUser.ICurrentUserManager>().Name = "Anna";
        var accepted = 0;
        results.OnAcceptedRoundResult += () => accepted++;
        Env.Put("RESULT_SCREEN_SHOW_SETTINGS", (int)ResultScreenShowSettings.WinnersInTheRoom);
        Assert.False(results.NeedToShowResultPanel());

        stage.Server.Say(new SBingoRoundResult { money = true, nextRoundDelay = 15, players = [Won(1, "Anna", 0)] });
        Assert.Equal((1, Protocol.STATE_GAME_ROUND_END, true), (accepted, stage.Client.StateId, results.NeedToShowResultPanel()));
        Assert.Contains("SetTimer(15, True, False)", stage.Calls);

        // What the message becomes later is no matter of this result.
        stage.Server.Say(new SBingoRoundResult { nextRoundDelay = 9, players = [Won(1, "anna", 5)] });
        Assert.Equal((2, 9, false), (accepted, results.RoundResult!.NextRoundDelay, results.NeedToShowResultPanel()));
    }

    [Fact]
    public void A_banner_shows_four_of_those_who_called_bingo()
    {
        var banner = new BingoGameFinishedAnimation();
        banner.Show(new()
        {
            players = [Won(2, "Ann", 5), .. "Eva Ben Dan Cid Fay".Split(' ').Select(name => Won(1, name, 5)), Won(32, "Abe", 5)]
        });
        var names = banner.View!.Node.All<WinnerView>(inactive: true).Select(w => w.Node.Find("Name")!.Get<Label>()!.Text);
        Assert.Equal("Ben Cid Dan Eva", string.Join(' ', names));
    }

    [Fact]
    public void Session_winnings_tell_of_changes_alone()
    {
        using var server = new FakeServer();
        server.Container.Bind<SessionWinningsManager>();
        server.Container.Bind<SWinstHandler>();
        server.Container.Start();
        var winnings = server.Container.Resolve<SessionWinningsManager>();
        var told = new List<long>();
        winnings.CurrentUserWonCoinsChanged += told.Add;
        foreach (var coins in new[] { 0, 500, 500 }) server.Say(new Msg.LongM { MessageId = BingoProtocol.S_WINST, Value = coins });
        winnings.Clear();
        server.Say(new Msg.LongM { MessageId = BingoProtocol.S_WINST, Value = 500 });
        Assert.Equal([500, 500], told);
    }
}
