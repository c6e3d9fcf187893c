using Orb.Bingo.Game.Balls;
using Orb.Framework.Localization.Core;

namespace Orb.Bingo.Winners;

public class SWinnersSyncHandler(IPrizeTypeManager _prizeTypeManager, IBallsManager _ballsManager)
    : PlatformSyncHandler<SWinnersSync, SWinners>(BingoProtocol.S_WINNERS)
{
    protected override void Fill(SWinnersSync to, SWinners from)
    {
        to.Id = from.MessageId;
        to.Type = _prizeTypeManager.ConvertServerPrizeType(from.type);
        to.Ball = from.ball;
        to.CardSet = from.cardSet;
        // The drawn balls are told last to whoever comes in.
        to.Earlier = _ballsManager.PlayedBalls.Count == 0;
        to.Winners =
        [
            .. (from.winners ?? []).Select(w => new SWinnersSync.WinnerSync
            {
                Name = w.name ?? "", CoinsWon = w.winst, NumOfCards = w.numOfCards, ClanId = w.clanId, ClanName = w.clanName,
                ClanAvatarId = w.clanAvatarId,
            })
        ];
    }
}

public class WinnersManager(ILocalizationManager _localizationManager) : IWinnersManager
{
    public string GetPrizeName(BingoPrizeType type) => type switch
    {
        BingoPrizeType.Bingo => Text("LB_BINGO"),
        BingoPrizeType.Pattern => Text("LB_PATTERN"),
        BingoPrizeType.Vertical => Text("LB_VERTICAL"),
        BingoPrizeType.Horizontal => Text("LB_HORIZONTAL"),
        BingoPrizeType.DiagonalLR => Text("LB_DIAGONAL") + " \\",
        BingoPrizeType.DiagonalRL => Text("LB_DIAGONAL") + " /",
        BingoPrizeType.DiagonalX => Text("LB_DIAGONAL"),
        BingoPrizeType.ExtraBingo => Text("LB_EXTRA_BINGO"),
        BingoPrizeType.ColorBingo => Text("LB_COLOR_BINGO"),
        BingoPrizeType.NinetyBall1Line => Text("LB_NINETY_BALL_1_LINE"),
        BingoPrizeType.NinetyBall2Line => Text("LB_NINETY_BALL_2_LINE"),
        BingoPrizeType.NinetyBall3Line => Text("LB_NINETY_BALL_3_LINE"),
        _ => "",
    };

    string Text(string key) => _localizationManager.GetTextValue(key);

    public void Clear() { }
    public void Dispose() { }
}

public class WinnersInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<WinnersManager>().Lazy();
}
