namespace Orb.Server;

/// <summary>
/// Shows that run in single rooms: one that anybody could present, and one with hosts of its own. They come by the clock; a command
/// starts and ends them as well.
/// </summary>
public sealed class Streams(Game game) : Feature(game)
{
    const int Every = 1800, Length = 300;

    /// <summary>Seconds after the half hour, so that they don't begin together, nor with the live show.</summary>
    const int Regular = 600, Hosted = 1200;

    sealed record Show(int Id, int Port, Bot? Host);

    readonly List<Show> shows = [];
    int last;

    public override void Register(Answers on)
    {
        Game.Feature<Users>().Own(on.Get, "/users/{id:int}/livestream", (_, _)
            => Reply.Json(new { streams = shows.Select(Describe) }));
        on.Console("stream", "stream show|host|end [ROOM]: a show begins in a room, without or with a host, or all end", words =>
        {
            if (words is [] or not [("show" or "host" or "end"), ..]) throw new ArgumentException("show, host or end?");
            if (words[0] == "end") End(_ => true);
            else Begin(words.Length > 1 ? Find(string.Join(' ', words.Skip(1))) : Game.Rooms[0], words[0] == "host");
            return $"{shows.Count} shows.";
        });
    }

    Room Find(string name) => Game.Rooms.FirstOrDefault(r => r.Port.ToString() == name || r.Data.Name == name)
        ?? throw new ArgumentException("There is no room " + name);

    public override void Start()
    {
        if (!Content.Shows) return;
        At(Regular, Game.Rooms[0], false);
        At(Hosted, Game.Rooms.First(r => r.Port != Game.Rooms[0].Port && r.Rules != Game.Rooms[0].Rules), true);
    }

    void At(int second, Room room, bool hosted)
    {
        long wait = ((second - Clock.Seconds) % Every + Every) % Every;
        Game.Thread.After(TimeSpan.FromSeconds(wait + 1), () =>
        {
            var show = Begin(room, hosted);
            Game.Thread.After(TimeSpan.FromSeconds(Length), () => End(s => s == show));
            At(second, room, hosted);
        });
    }

    Show Begin(Room room, bool hosted)
    {
        var show = new Show(++last, room.Port, hosted ? Game.Feature<Bots>().Find("Captain_Bo") : null);
        shows.RemoveAll(s => s.Port == room.Port);
        shows.Add(show);
        Tell();
        return show;
    }

    void End(Predicate<Show> which)
    {
        if (shows.RemoveAll(which) > 0) Tell();
    }

    void Tell() => Game.SendToAll(new SWebCommand { cmd = """{"action":"reloadLiveStream"}""" });

    Dictionary<string, object> Describe(Show show)
    {
        var stream = new Dictionary<string, object>
        {
            ["id"] = show.Id, ["status"] = "live", ["hosted"] = show.Host != null, ["ports"] = new[] { show.Port },
            ["liveData"] = new { URL = $"{Game.Addresses.Https}streams/{show.Id}" },
        };
        if (show.Host is { } host)
            stream["hostData"] = new
            {
                hosts = new[] { new { name = host.Name, userId = host.Id, badgeUrl = $"{Game.Addresses.Https}avatars/100/{host.Name}.png" } }
            };
        return stream;
    }
}
