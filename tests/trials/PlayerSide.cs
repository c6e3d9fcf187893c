using System.Globalization;
using com.orbalt.common.nio;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Common.Client;
using Orb.Engine;
using Orb.Framework.Core.Logger;
using Orb.Server;
using static Orb.Driver.Services;

namespace Orb.Trials;

/// <summary>The real client without a window. Its time passes as a player's does.</summary>
static class PlayerSide
{
    public static async Task<int> Run(string folder)
    {
        EngineConsole.Quiet = true;
        string servers = Path.Combine(folder, "server");
        // Without a server it brings its own, as the program does.
        await using var own = ServerAddresses.FindRunning(servers) == null
            ? await LocalServer.StartAsync(new ServerOptions { DataFolder = servers })
            : null;
        await using var play = Play.Join(ServerAddresses.FindRunning(servers)!, folder);
        (play.Pace, play.Patience) = (1, 60);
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
            case "lobby": play.SeeLobby(); break;
            case "room": Join(play, what); break;
            case "click": play.Click(what); break;
            case "type": play.Type(what); break;
            case "press": play.Press(Enum.Parse<Key>(what)); break;
            case "see": play.See(what); break;
            case "gone": play.SeeNoMore(what); break;
            case "sees": return play.Sees(what).ToString();
            case "cards": play.Until(() => Cards == int.Parse(what), what + " cards"); break;
            case "coins": play.Until(() => Coins >= long.Parse(what), what + " coins"); break;
            default: throw new FormatException("That isn't a command.");
        }
        return Coins.ToString(CultureInfo.InvariantCulture);
    }

    static int Cards => Service<IGameManager>().BoughtCardsCount.Value;
    static long Coins => Env.GetClient()?.StateId is null or Protocol.STATE_LOADING ? 0 : Service<ICurrentUserCoinsManager>().GetCoins() / 10_000;

    static void Join(Play play, string name)
    {
        var rooms = Service<IBingoRoomManager>();
        rooms.JoinRoom(rooms.DataValues.First(r => r.Name == name), hideGlassPane: true);
        play.Until(() => Service<IGameManager>().BingoCardPrice.Value > 0 && play.Sees("Room"), name);
    }
}
