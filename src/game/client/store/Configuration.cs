using System.Globalization;
using System.Net;
using Orb.Bingo.Client.Logger;
using Orb.Bingo.Common.DI;
using Orb.Bingo.Login;
using Orb.Bingo.Room;
using Orb.Common.Client;
using Orb.Common.Room;

namespace Orb.Common.Util.support;

/// <summary>What the program was told at its start, by the room list, by a hosting page or by the player. Keys are in capitals.</summary>
public static class Configuration
{
    static readonly Dictionary<string, string> parameters = new()
    { ["GAME_LANGUAGE"] = "en", ["DEBUG"] = "true", ["GAME_PLATFORM"] = "mobile" };

    public static IReadOnlyDictionary<string, string> AppletParameters => parameters;

    /// <summary>The player has chosen a game server.</summary>
    public static bool ForcedServer { get; private set; }

    public static void Set(string key, string value)
    {
        parameters[key] = value;
        OrbLog.Log(OrbLogType.Client, "Set key " + key + " value " + Secrets.Hide(key, value));
    }

    public static string? GetParam(string name) => parameters.GetValueOrDefault(name.ToUpperInvariant());
    public static bool HasParam(string name) => parameters.ContainsKey(name.ToUpperInvariant());

    /// <summary>Reads "key=value,key=value" with keys and values as in an address.</summary>
    public static void ParseArgs(string text)
    {
        foreach (var piece in text.Trim('"').Split(','))
            if (piece.Split('=') is [var key, var value])
                Take(WebUtility.UrlDecode(key).ToUpperInvariant(), WebUtility.UrlDecode(value));
    }

    static void Take(string key, string value)
    {
        parameters[key] = value;
        if (key == "PASSWORD") BingoInstaller.Instance.Resolve<ILoginManager>().PasswordEncrypted = value;
        if (key == "GAME_PORT" && value != "")
            Rooms.CurrentPort = int.TryParse(value, CultureInfo.InvariantCulture, out var port) ? port : 0;
        if (key == "USER") BingoInstaller.Instance.Resolve<Bingo.CurrentUser.ICurrentUserManager>().Name = value;
        if (key != "PASSWORD") OrbLog.Log(OrbLogType.ConfigParam, "AppletParam: [key = {0}, value = {1}]", key, Secrets.Hide(key, value));
    }

    /// <summary>Sends the next connection to a certain server.</summary>
    public static void UpdateServer(string? server, string? port)
    {
        (server, port) = (server?.Trim(), port?.Trim());
        ForcedServer = !string.IsNullOrEmpty(server);
        if (ForcedServer)
        {
            parameters["GAME_SERVER"] = server!;
            Env.Put("GAME_SERVER", server);
        }
        if (string.IsNullOrEmpty(port)) return;
        if (int.TryParse(port, CultureInfo.InvariantCulture, out var number)) Rooms.CurrentPort = number;
        else OrbLog.LogError(OrbLogType.Client, "Couldn't parse port {0}", port);
    }

    static IRoomsManager<IBingoRoom> Rooms => BingoInstaller.Instance.Resolve<IRoomsManager<IBingoRoom>>();
}
