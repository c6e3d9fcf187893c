using Orb.Bingo.CurrentUser;
using Orb.Bingo.Game;
using Orb.Bingo.ResultScreen;
using Orb.Common.Client;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Bingo.Game;

public sealed class QuietMomentsTests : IDisposable
{
    const string Me = "Anna";
    readonly ClientStage stage = new();

    sealed class Screen : ScreenGameBase
    {
        public bool Counts = true;
        public override bool IsCountingWinnings => Counts;
        protected override GamePanelBaseView CreateView() => throw new NotSupportedException();
    }

    public void Dispose() => stage.Dispose();

    /// <param name="prize">The server's number of what has been won.</param>
    [Theory]
    [InlineData(4, Me, true)]
    [InlineData(1, Me, false)]
    [InlineData(2002, Me, false)] // a full card of 90 balls
    [InlineData(1, "Ben", true)]
    public void What_is_large_waits_for_the_count_and_never_covers_the_players_own_full_card(short prize, string winner, bool shown)
    {
        var screen = new Screen();
        var result = new SRoundResultSync { Players = [new() { place = prize, name = winner }] };
        var quiet = new QuietMoments(Fake.Of<IRoundPauses>(("Run", AtOnce)), new(screen),
            new(Fake.Of<IResultsScreenManager>(("RoundResult", _ => result))),
            new(Fake.Of<ICurrentUserManager>(("IsCurrentPlayer", a => (string?)a[0] == Me))));
        stage.Client.SetState(Protocol.STATE_GAME_ROUND_END);
        var come = false;
        quiet.Run(() => come = true, large: true);
        stage.World.Step(1);
        Assert.False(come);
        screen.Counts = false;
        stage.World.Step(1);
        Assert.Equal(shown, come);
    }

    static object? AtOnce(object?[] call)
    {
        ((Action)call[0]!)();
        return null;
    }
}
