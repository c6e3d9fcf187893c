using System.Globalization;
using com.orbalt.common.nio;
using Orb.Bingo.Collections;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Game;
using Orb.Bingo.Game.Balls;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Room;
using Orb.Bingo.SuperBingo;
using Orb.Common.Client;
using Orb.Common.WheelOfFortune;
using Orb.Engine;
using Orb.Framework.Core.Logger;
using Orb.Server;
using static Orb.Driver.Services;

namespace Orb.Trials;

/// <summary>The real client without a window. Its time passes as a player's does.</summary>
static class PlayerSide
{
    public static async Task<int> Run(string folder, bool wide)
    {
        EngineConsole.Quiet = true;
        string servers = Path.Combine(folder, "server");
        // Without a server it brings its own, as the program does.
        await using var own = ServerAddresses.FindRunning(servers) == null
            ? await LocalServer.StartAsync(new ServerOptions { DataFolder = servers })
            : null;
        await using var play = Play.Join(ServerAddresses.FindRunning(servers)!, folder, wide);
        (play.Pace, play.Patience) = (1, 120);
        Side.Obey(line => Do(play, line), ready => play.Until(ready, "a line", double.MaxValue));
        return 0;
    }

    static string Do(Play play, string line)
    {
        string[] words = line.Split(' ', 2);
        string what = words.Length > 1 ? words[1] : "";
        switch (words[0])
        {
            case "enter": play.Enter(what); break;
            case "return": play.Until(() => IsIn, "the lobby or a room"); break;
            case "room": Join(play, what); break;
            case "click": play.Click(what); break;
            case "type": play.Type(what); break;
            case "press": play.Press(Enum.Parse<Key>(what)); break;
            case "see": play.See(what); break;
            case "gone": play.SeeNoMore(what); break;
            case "sees": return play.Sees(what).ToString();
            case "spins": return Service<IWheelOfFortuneManager>().GetTotalNumberOfSpins().ToString();
            case "pieces": return string.Join(' ', Pieces.Select(p => p.number));
            case "daub": play.Until(() => Daub(play, int.Parse(what)), what + " pieces left"); break;
            case "finds": play.Until(() => Daub(play, 0) && Finds == int.Parse(what), what + " finds"); break;
            case "super": play.Until(() => Service<ISuperBingoManager>().IsSuperBingoRound, "the super bingo"); break;
            case "cards": play.Until(() => Cards == int.Parse(what), what + " cards"); break;
            case "coins": play.Until(() => Coins >= long.Parse(what), what + " coins"); break;
            default: throw new FormatException("That isn't a command.");
        }
        return Coins.ToString(CultureInfo.InvariantCulture);
    }

    static int Cards => Service<IGameManager>().BoughtCardsCount.Value;
    static bool IsIn => Env.GetClient()?.StateId is not (null or Protocol.STATE_LOADING or Protocol.STATE_RELOADING);
    static bool IsAtTable(Play play) => Service<IGameManager>().BingoCardPrice.Value > 0 && play.Sees("Room");
    static long Coins => IsIn ? Service<ICurrentUserCoinsManager>().GetCoins() / 10_000 : 0;

    static int Finds => Service<ICollectionsManager>().GetItems().Values.Count(i => i.Collected);

    /// <summary>Cells with a piece that she hasn't asked for yet.</summary>
    static List<CardCell> Pieces =>
    [
        .. Service<ICardsPanelManager>().GetBoughtCards().SelectMany(c => c.Cells).OfType<CardCell>()
            .Where(c => c is { CollectionItemId: >= 0, Daubed: false, Asked: false })
    ];

    /// <summary>Daubs a piece whose ball is there, unless no more than these are to be left.</summary>
    static bool Daub(Play play, int left)
    {
        if (Pieces.Count > left && Pieces.Find(p => Service<IBallsManager>().IsBallShown(p.number)) is { } piece)
            play.Click(piece.Views[ViewType.Regular].Node);
        return Pieces.Count <= left;
    }

    static void Join(Play play, string name)
    {
        if (IsAtTable(play)) return; // whoever has cards is led to them
        var rooms = Service<IBingoRoomManager>();
        rooms.JoinRoom(rooms.DataValues.First(r => r.Name == name), hideGlassPane: true);
        play.Until(() => IsAtTable(play), name);
    }
}
