using Orb.Bingo.CurrentUser;
using Command = Orb.Common.Chat.Command.ChatCommand;

namespace Orb.Bingo.BoardGame.ChatCommand;

/// <summary>Opens the board; without an event, one made up of the words.</summary>
public class ChatCommandOpenBoardGame(IBoardGameManager _boardGameManager, IMessageSyncSender _messageSyncSender)
    : Command(
        ["openBoardGame", "obg"], ["/obg [{backgroundAsset} {layoutAsset} {lastTileIndex} {dicePowerBalance}]"],
        "Open the BoardGame even if nothing is setup.", Flags.Admin)
{
    const long Minutes = 420;

    protected override void Run(string[] words)
    {
        if (!_boardGameManager.Enabled)
        {
            if (words.Length < 4) return;
            if (!short.TryParse(words[2], out var last) || !long.TryParse(words[3], out var power))
            {
                ReplyWithUsages("Could not parse amount as int");
                return;
            }
            Pretend(words[0], words[1], last, power);
        }
        _boardGameManager.OpenBoardGame(force: false);
    }

    void Pretend(string background, string layout, short last, long power)
    {
        var sync = _messageSyncSender.GetMessage<SBoardGameSync>();
        (sync.EventEndDate, sync.DicePowerBalance, sync.MapPosition) =
            (DateTimeOffset.Now.ToUnixTimeSeconds() + Minutes * 60, power, 0);
        sync.Map = new BoardGameMap
        {
            id = 1, diceThrowPrice = 50, nextMapId = -1, assetName = background, tileLayout = layout,
            lastTileIndex = last,
            tiles =
            [
                new()
                {
                    id = last, index = last, type = BoardGameMap.TileType.coins, assetName = "201",
                    valueMin = 100 * Protocol.COIN, valueMax = 200 * Protocol.COIN
                }
            ],
        };
        _messageSyncSender.Send(sync);
    }
}

public class ChatCommandAddDicePower(ICurrentUserManager _currentUserManager, IMessageNotifySender _messageNotifySender)
    : Command(
        ["addDicePower", "adp"], ["/adp {userName} {amount}"], "Add Dice power to the currently setup BoardGame",
        Flags.Employee)
{
    protected override void Run(string[] words)
    {
        if (Lacks(words)) return;
        // A single word is the amount, for the player himself.
        var (name, number) = words.Length > 1 && words[1] != ""
            ? (words[0], words[1])
            : (_currentUserManager.Name ?? "", words[0]);
        if (!int.TryParse(number, out var amount))
        {
            ReplyWithUsages("Could not parse amount as int");
            return;
        }
        var message = _messageNotifySender.GetMessage<CAddDicePowerNotify>();
        (message.UserName, message.Amount) = (name, amount);
        _messageNotifySender.Send(message);
    }
}

public class ChatCommandSetBoardGameDice(IMessageNotifySender _messageNotifySender) : Command(
    ["setBoardDice", "sbd"], ["/sbd <die1> <die2>"], "Setup next dice throw for BoardGame.", Flags.Admin)
{
    protected override void Run(string[] words)
    {
        if (Lacks(words, 2)) return;
        if (!int.TryParse(words[0], out var first) || !int.TryParse(words[1], out var second))
        {
            ReplyWithUsages("Could not parse amount as int");
            return;
        }
        var message = _messageNotifySender.GetMessage<CSetBoardGameDiceNotify>();
        (message.DiceValue1, message.DiceValue2) = (first, second);
        _messageNotifySender.Send(message);
    }
}

public class BoardGameChatCommandInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ChatCommandOpenBoardGame>().Lazy();
        Container.Bind<ChatCommandAddDicePower>().Lazy();
        Container.Bind<ChatCommandSetBoardGameDice>().Lazy();
    }
}
