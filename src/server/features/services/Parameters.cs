using System.IO.Compression;
using System.Text;

namespace Orb.Server;

/// <summary>The settings and texts that the client gets from its server, and those that the player keeps here.</summary>
public sealed class Parameters(Game game) : Feature(game)
{
    const int PieceSize = 60_000, MaxKey = 100, MaxValue = 8000, MaxSettings = 256 * 1024;
    const string OwnSettings = "USER_CFG_";
    static readonly Dictionary<string, string> none = [];

    /// <summary>A player has changed one of his settings.</summary>
    public event Action<Player, string>? Kept;

    public override void Register(Answers on)
    {
        on.Anyone<CQueryParams>(Protocol.C_QUERY_PARAMS, Send, atMost: 100);
        on.Player<CSetUserValue>(Protocol.C_SET_USER_VALUE, Keep);
    }

    /// <summary>What everybody gets before the sign-in, by language.</summary>
    readonly Dictionary<IReadOnlyDictionary<string, string>, byte[]> common = [];

    void Send(Connection to, CQueryParams m)
    {
        var texts = Content.TextsIn(to.Language = Content.Known(m.language));
        byte[]? packed;
        // The light form is for those who have just had the texts.
        if (to.Player != null) packed = ParameterText.Pack(Values(to.Player), m.lightMode ? none : texts);
        else if (!common.TryGetValue(texts, out packed)) common[texts] = packed = ParameterText.Pack(Values(null), texts);
        for (int at = 0; at < packed.Length; at += PieceSize)
        {
            byte[] piece = packed[at..Math.Min(at + PieceSize, packed.Length)];
            to.Send(new SParams { data = (sbyte[])(Array)piece, last = at + PieceSize >= packed.Length, format = 1, timestamp = 1 });
        }
        if (to.Player is { } player)
            to.Send(new SUserConfig { values = Accounts.Settings(player.Account).ToDictionary(s => s.Key, s => (string?)s.Value) });
        to.Send(new Msg(Protocol.S_END_PARAMS));
        Game.Feature<Sessions>().ParametersSent(to);
    }

    public Dictionary<string, string> Values(Player? player)
    {
        var values = Content.Parameters.ToDictionary(p => p.Key, p => p.Value
            .Replace("{https}", Game.Addresses.Https.ToString().TrimEnd('/'))
            .Replace("{http}", Game.Addresses.Http.ToString().TrimEnd('/'))
            .Replace("{host}", Game.Addresses.Host));
        if (player != null)
        {
            values["MY_REG_DATE"] = player.Account.Created.ToString();
            foreach (var (key, value) in Accounts.Settings(player.Account)) values[key] = value;
        }
        Game.Each(f => f.Parameters(player, values));
        return values;
    }

    /// <summary>There is no answer: the client would send an answered value back.</summary>
    void Keep(Player player, CSetUserValue m)
    {
        if (m.key == null || !m.key.StartsWith(OwnSettings, StringComparison.Ordinal) || m.key.Length > MaxKey
            || m.value?.Length > MaxValue) return;
        if (Accounts.SettingsSize(player.Account) > MaxSettings && !string.IsNullOrEmpty(m.value)) return;
        Accounts.SetSetting(player.Account, m.key, m.value);
        Kept?.Invoke(player, m.key);
    }
}

/// <summary>
/// The packed form of parameters: each value once with all its keys, and the texts with their numbers as steps from
/// one to the next.
/// </summary>
static class ParameterText
{
    const char Token = '\u0001', Item = '\u0002';

    public static byte[] Pack(IReadOnlyDictionary<string, string> values, IReadOnlyDictionary<string, string> texts)
    {
        var numbered = texts.Where(t => int.TryParse(t.Key, out _)).Select(t => (Id: int.Parse(t.Key), Text: t.Value)).OrderBy(t => t.Id)
            .ToList();
        var named = texts.Where(t => !int.TryParse(t.Key, out _));
        var groups = values.Concat(named).GroupBy(v => Clean(v.Value), v => Clean(v.Key)).ToList();

        var tokens = new List<string> { groups.Count.ToString("X") };
        tokens.AddRange(groups.Select(g => g.Key));
        tokens.AddRange(groups.Select(g => string.Join(Item, g)));
        tokens.Add(numbered.Count.ToString("X"));
        tokens.AddRange(numbered.Select(t => Clean(t.Text)));
        tokens.AddRange(numbered.Select((t, i) => (t.Id - (i == 0 ? 0 : numbered[i - 1].Id)).ToString("X")));

        using var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Fastest)) gzip.Write(Encoding.UTF8.GetBytes(string.Join(Token, tokens)));
        return packed.ToArray();
    }

    /// <summary>A player's own text may not pose as several.</summary>
    static string Clean(string text) => text.Replace(Token, ' ').Replace(Item, ' ');
}
