using System.Globalization;
using Orb.Common.Client;

namespace Orb.Bingo.Tutorial.Old;

/// <summary>How often groups of tutorials were started or finished. The server keeps it for the player, as "12:1,15:3".</summary>
sealed class TutorialCounters
{
    const string Start = "USER_CFG_TUTORIAL_START_COUNT", Finish = "USER_CFG_TUTORIAL_FINISH_COUNT", Common = "_COMMON";

    readonly Dictionary<string, OrderedDictionary<int, int>> counts = new()
    { [Start] = [], [Start + Common] = [], [Finish] = [], [Finish + Common] = [] };

    static string Key(bool start, bool common) => (start ? Start : Finish) + (common ? Common : "");

    /// <summary>Takes what the server has sent.</summary>
    public void Read()
    {
        foreach (var (key, map) in counts) InitViewCount(map, key);
    }

    /// <summary>What can't be read counts as nothing.</summary>
    static void InitViewCount(OrderedDictionary<int, int> map, string key)
    {
        map.Clear();
        foreach (var piece in (Env.GetString(key, "") ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries))
            if (piece.Split(':', StringSplitOptions.RemoveEmptyEntries) is [var group, var count]
                && int.TryParse(group, CultureInfo.InvariantCulture, out var id)
                && int.TryParse(count, CultureInfo.InvariantCulture, out var number)) map[id] = number;
            else OrbLog.LogWarning(LogType.Tutorial, "Malformed counter {0} in {1}", piece, key);
    }

    public int Get(bool start, bool common, int group) => counts[Key(start, common)].GetValueOrDefault(group);

    public void Add(bool start, bool common, int group)
    {
        var (key, map) = (Key(start, common), counts[Key(start, common)]);
        map[group] = map.GetValueOrDefault(group) + 1;
        Env.SetUserValue(key, string.Join(',', map.Select(e => string.Create(CultureInfo.InvariantCulture, $"{e.Key}:{e.Value}"))),
            common: common);
    }
}
