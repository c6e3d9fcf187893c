using System.Collections;
using System.Diagnostics;
using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Orb.Common.Build;
using Orb.Common.Util.support;

namespace Orb.Common.Client;

/// <summary>Fetches the list of game servers, which also carries settings for the start.</summary>
public class RoomListParser(Uri address)
{
    const int Attempts = 5;
    const double Pause = .5;

    /// <summary>Seconds for all attempts. Nobody is told anything before they are over.</summary>
    const double Patience = 20;

    /// <summary>One game server. Each has its room.</summary>
    public readonly record struct RoomListParserRoom(string machine, int port);

    public readonly List<RoomListParserRoom> rooms = [];

    public IEnumerator RequestRoomList()
    {
        var url = $"{address}?build={Uri.EscapeDataString(BuildConfig.ReleaseInfo)}&gameId={Protocol.GAME_ID_BINGO}";
        if (Client.SavedName is not "" and var user) url += "&user=" + Uri.EscapeDataString(user);
        OrbLog.Log(LogType.RoomList, "Requesting roomlist.xml: {0}", url);
        var waited = Stopwatch.StartNew();
        for (var attempt = 1; ; attempt++)
        {
            var request = WebRequest.Get(url);
            request.Timeout = Math.Max(1, Patience - waited.Elapsed.TotalSeconds);
            var sent = request.Send();
            yield return sent;
            var answer = sent.Result;
            if (answer.Success && IsXML(answer.Text))
            {
                Read(answer.Text);
                yield break;
            }
            if (attempt == Attempts || waited.Elapsed.TotalSeconds >= Patience)
            {
                if (!answer.Success) OrbLog.LogError(LogType.RoomList, answer.Error);
                yield break;
            }
            OrbLog.Log(LogType.RoomList, LogLevel.Info, "Roomlist XML not found. Retry {0}", attempt);
            yield return Wait.RealSeconds(Pause);
        }
    }

    /// <summary>Allows for blanks and capitals in the declaration.</summary>
    public static bool IsXML(string text) =>
        text.StartsWith("<?xml", StringComparison.Ordinal) || text[..Math.Min(20, text.Length)].Trim().Replace(" ", "")
            .StartsWith("<?xml", StringComparison.OrdinalIgnoreCase);

    void Read(string text)
    {
        try
        {
            // A document from outside may not define entities.
            using var reader = XmlReader.Create(new StringReader(text.TrimStart()),
                new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit });
            parseRooms(XDocument.Load(reader));
        }
        catch (XmlException e) { OrbLog.LogError(LogType.RoomList, e.Message); }
    }

    public void parseRooms(XDocument document)
    {
        foreach (var param in document.Descendants("param"))
            if ((string?)param.Attribute("name") is { } key)
                Configuration.Set(key, param.Value);

        var game = document.Descendants("game").FirstOrDefault(g => Number(g, "gameId") == Protocol.GAME_ID_BINGO);
        foreach (var server in game?.Elements() ?? [])
            if ((string?)server.Attribute("machine") is { Length: > 0 } machine
                && Number(server, "port") is > 0 and <= ushort.MaxValue and var port) rooms.Add(new(machine, port));
            else OrbLog.LogError(LogType.RoomList, "This is no game server: {0}", server);
    }

    static int Number(XElement element, string attribute)
        => int.TryParse((string?)element.Attribute(attribute), CultureInfo.InvariantCulture, out var number) ? number : 0;
}
