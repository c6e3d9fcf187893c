using Orb.Bingo.Card;
using Orb.Bingo.Game;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Game.MissedPrize;
using Orb.Bingo.Sounds;
using Orb.Bingo.Winners;
using Orb.Common.Client;
using Orb.Common.CurrentUser;
using Orb.Framework.Core.Signals;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net;
using R3;

namespace Orb.Game.Tests.Bingo.Game;

public sealed class MissedPrizeTests : IDisposable
{
    readonly World world = new();
    readonly FakeServer server = new();
    readonly List<BingoPrizeType> missed = [];
    readonly ReactiveProperty<DaubingMode> mode = new(DaubingMode.Manual);
    CardCell[] cells = [];

    public MissedPrizeTests()
    {
        var c = server.Container;
        c.BindInstance(Fake.Of<ICurrentUserManager>(("IsCurrentPlayer", args => args[0] as string == "Me")));
        c.BindInstance(Fake.Of<IGameManager>(("DaubingMode", _ => mode)));
        c.BindInstance(Fake.Of<ICardsPanelManager>(("Cards", _ => new[] { Fake.Of<ICard>(("Id", _ => 3), ("Cells", _ => cells)) })));
        c.BindInert<Orb.Common.SoundEngine.ISoundManager>();
        c.BindInert<Orb.Bingo.Room.IBingoRoomManager>();
        c.BindInert<Orb.Bingo.Room.RuleSet.IRuleSetManager>();
        c.Bind<AssetBundleBingoSounds>().Lazy();
        c.BindInstance(new MissedPrizeConfig { EnableMissedPrizeNotification = true });
        c.Bind<MissedPrizeManager>();
        c.Start();
        c.Resolve<ISignalSubscriber>().Subscribe<MissedPrizeSignal>(signal => missed.Add(signal.prizeType));
    }

    public void Dispose()
    {
        server.Dispose();
        world.Dispose();
    }

    void Won(BingoPrizeType type, string by = "Somebody") =>
        server.Container.Resolve<IMessageSyncSender>().Send(new SWinnersSync { Type = type, Winners = [new() { Name = by }] });

    void Daub(int row, int column) => server.Notify<CScratchNotify>(m => (m.CardId, m.X, m.Y) = (3, row, column));

    /// <summary>Rows of a card: "x" is daubed, "o" is not, "p" is a cell of the pattern, "P" a daubed one, "." an empty cell.</summary>
    void Card(string rows)
    {
        var lines = rows.Split(' ');
        cells =
        [
            .. lines.SelectMany((line, row) => line.Select((mark, column) =>
            {
                var cell = new CardCell(null!, row, column);
                cell.UpdateWithSetCard(mark == '.' ? 0 : 1, char.ToLower(mark) == 'p', -1);
                cell.SetDaubed(mark is 'x' or 'P', instant: true);
                return cell;
            }))
        ];
    }

    [Theory]
    [InlineData(BingoPrizeType.Horizontal, "ooooo xxxxo ooxoo ooooo ooooo", 1, 4, true),
     InlineData(BingoPrizeType.Horizontal, "ooooo xxxoo ooxoo ooooo ooooo", 1, 4, false)]
    [InlineData(BingoPrizeType.Vertical, "xoooo xoooo xoooo xoooo ooooo", 4, 0, true),
     InlineData(BingoPrizeType.Vertical, "xxxxx ooooo ooxoo ooooo ooooo", 4, 0, false)]
    [InlineData(BingoPrizeType.DiagonalLR, "ooooo oxooo ooxoo oooxo oooox", 0, 0, true),
     InlineData(BingoPrizeType.DiagonalRL, "oooox oooxo ooxoo oxooo ooooo", 4, 0, true)]
    [InlineData(BingoPrizeType.Pattern, "PoooP ooooo ooxoo ooooo Pooop", 4, 4, true),
     InlineData(BingoPrizeType.Pattern, "ppoop ooooo ooxoo ooooo Pooop", 4, 4, false)]
    [InlineData(BingoPrizeType.NinetyBall1Line, "x.x.x.x.o x.o.o.o.o o.o.o.o.o", 0, 8, true),
     InlineData(BingoPrizeType.NinetyBall2Line, "x.x.x.x.o x.o.o.o.o o.o.o.o.o", 0, 8, false)]
    [InlineData(BingoPrizeType.NinetyBall2Line, "x.x.x.x.x x.x.x.x.o o.o.o.o.o", 1, 8, true),
     InlineData(BingoPrizeType.Bingo, "xxxxx xxxxx xxxxx xxxxx xxxxo", 4, 4, false)]
    public void TellsOnceWhatSomebodyElseHadWon(BingoPrizeType type, string card, int row, int column, bool told)
    {
        Won(type);
        Card(card);
        Daub(row, column);
        Daub(row, column);
        Assert.Equal(told ? [type] : [], missed);
    }

    [Fact]
    public void OnlyHandsCanBeTooSlow()
    {
        Card("xxxxx ooooo ooooo ooooo ooooo");
        Won(BingoPrizeType.Horizontal, by: "Me");
        mode.Value = DaubingMode.AutoScratch;
        Won(BingoPrizeType.Horizontal);
        mode.Value = DaubingMode.Manual;
        Daub(1, 1);
        Assert.Empty(missed);

        // A new round begins without old debts.
        Won(BingoPrizeType.Horizontal);
        server.Container.Resolve<IMessageSyncSender>().Send(new SRoundConfigSync());
        Daub(1, 1);
        Assert.Empty(missed);
    }
}
