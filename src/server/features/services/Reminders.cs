using System.Globalization;
using System.Net;
using System.Text.Json;

namespace Orb.Server;

/// <summary>
/// Stands in for a push service: keeps what clients want to be reminded of, and hands it out when it is due. Whoever knows a device's
/// unguessable id may fetch what is meant for it.
/// </summary>
public sealed class Reminders(Game game) : Feature(game)
{
    const int MaxForDevice = 100, MaxPerMinute = 200, MaxData = 1000, MaxId = 64;

    /// <summary>How many came from an address in this minute: a stranger may name any number of devices.</summary>
    readonly Dictionary<IPAddress, int> scheduled = [];

    static readonly Dictionary<string, string> buttons = new()
    {
        ["PARTY"] = "open_room", ["ROOM"] = "open_room", ["REWARD"] = "open_missions", ["MISSION"] = "open_missions",
        ["VIP"] = "open_vip_shop", ["SVIP"] = "open_vip_shop",
    };

    sealed record Reminder(string Id, string Kind, string Data);

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS reminders (
            id TEXT PRIMARY KEY, device TEXT NOT NULL, due INTEGER NOT NULL, kind TEXT NOT NULL, data TEXT NOT NULL, sent INTEGER NOT NULL);
        CREATE INDEX IF NOT EXISTS reminders_by_device ON reminders (device, sent, due);
        CREATE INDEX IF NOT EXISTS reminders_sent ON reminders (due) WHERE sent = 1;
        CREATE TABLE IF NOT EXISTS devices (account INTEGER PRIMARY KEY REFERENCES accounts (id), device TEXT NOT NULL);
        """;

    public override void Start() => Game.Thread.Every(TimeSpan.FromMinutes(1), scheduled.Clear);

    public override void Register(Answers on)
    {
        on.Post("/api/v1/notifications", Schedule);
        on.Delete("/api/v1/notifications/{id}", r =>
        {
            Db.Run("DELETE FROM reminders WHERE id = @0", r.Route("id"));
            return Reply.Ok;
        });
        on.Get("/api/v1/notifications/due", r => Reply.Json(Due(r.Query("player") ?? "").Select(p => Describe(p, r.Query("lang")))));
        on.Get("/api/v1/notifications/{id}", r => Find(r.Route("id"), r.Query("player")) is { } reminder
            ? Reply.Json(Describe(reminder, r.Query("lang"))) : Reply.NotFound);
        on.Post("/users/{id:int}/externalIdentifiers/oneSignal", Remember);
        on.Anyone<CGetPushActions>(Protocol.C_GET_PUSH_ACTIONS, SuggestRoom, atMost: 100);
        on.Console("push", "push NAME [KIND [PORT]]: reminds a player at once, of GIFT, CHEST, ROOM and others", Push);
    }

    Reply Schedule(WebRequest request)
    {
        string device = request.Form("include_player_ids") ?? "", kind = request.Form("template_id") ?? "", data = request.Form("data") ?? "{}";
        if (device.Length is 0 or > MaxId || data.Length > MaxData || !IsObject(data) || !Content.TextsIn("en").ContainsKey("LB_PUSH_" + kind)
            || !DateTime.TryParse(request.Form("send_after"), CultureInfo.InvariantCulture,
                DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var due)
            || Db.Value<long>("SELECT count(*) FROM reminders WHERE device = @0 AND sent = 0", device) >= MaxForDevice
            || (scheduled[request.From] = scheduled.GetValueOrDefault(request.From) + 1) > MaxPerMinute)
            return Reply.Json(new { errors = new[] { "The notification can't be scheduled" } }, 400);
        return Reply.Json(new { id = Add(device, new DateTimeOffset(due).ToUnixTimeSeconds(), kind, data) });
    }

    static bool IsObject(string json)
    {
        try
        {
            using var read = JsonDocument.Parse(json);
            return read.RootElement.ValueKind == JsonValueKind.Object;
        }
        catch (JsonException) { return false; }
    }

    string Add(string device, long due, string kind, string data)
    {
        string id = Guid.NewGuid().ToString();
        Db.Run("DELETE FROM reminders WHERE sent = 1 AND due < @0", Clock.Seconds - 7 * 24 * 3600);
        Db.Run("INSERT INTO reminders VALUES (@0, @1, @2, @3, @4, 0)", id, device, due, kind, data);
        return id;
    }

    List<Reminder> Due(string device) => Db.Transaction(() =>
    {
        var due = Db.Rows("SELECT id, kind, data FROM reminders WHERE device = @0 AND sent = 0 AND due <= @1 ORDER BY due", Read, device,
            Clock.Seconds);
        foreach (var reminder in due) Db.Run("UPDATE reminders SET sent = 1 WHERE id = @0", reminder.Id);
        return due;
    });

    Reminder? Find(string id, string? device) =>
        Db.Rows("SELECT id, kind, data FROM reminders WHERE id = @0 AND device = @1", Read, id, device ?? "").FirstOrDefault();

    static Reminder Read(Microsoft.Data.Sqlite.SqliteDataReader r) => new(r.GetString(0), r.GetString(1), r.GetString(2));

    object Describe(Reminder reminder, string? language)
    {
        var data = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(reminder.Data)!.ToDictionary(d => d.Key, d => d.Value.ToString());
        data["pdk"] = reminder.Id;
        string text = "LB_PUSH_" + reminder.Kind;
        return new
        {
            id = reminder.Id, title = Text(language, text), body = Text(language, text + "_TEXT"), data,
            buttons = buttons.TryGetValue(reminder.Kind, out var button)
                ? new[] { new { id = button, text = Text(language, "LB_PUSH_" + button.ToUpperInvariant()) } } : [],
        };
    }

    /// <summary>The device on which a player is to be reminded.</summary>
    Reply Remember(WebRequest request)
    {
        if (Game.Feature<Users>().OwnerOfAddress(request) is not { } account) return Users.NoAccess;
        if (request.Form("identifier") is not { Length: > 0 and <= MaxId } device) return Reply.Json(new { result = false });
        Db.Run("INSERT OR REPLACE INTO devices VALUES (@0, @1)", account.Id, device);
        return Reply.Json(new { result = true });
    }

    /// <summary>A client that was started from a reminder goes where it leads. One that runs needs no answer.</summary>
    void SuggestRoom(Connection from, CGetPushActions m)
    {
        if (m.isAppRunning) return;
        var data = Db.Rows("SELECT data FROM reminders WHERE id = @0", r => r.GetString(0), m.pushDataKey).FirstOrDefault();
        int port = data != null && JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(data)!.TryGetValue("room_port", out var room)
            && int.TryParse(room.ToString(), out int found) ? found : 0;
        Game.Feature<Entrance>().SuggestRoom(from, m.userName, port);
    }

    string Push(string[] words)
    {
        if (words.Length == 0 || Accounts.Find(words[0]) is not { } account) return "There is no player of that name.";
        var kind = words.ElementAtOrDefault(1)?.ToUpperInvariant() ?? "GIFT";
        if (!Content.TextsIn("en").ContainsKey("LB_PUSH_" + kind)) return "There is no such reminder.";
        if (Db.Rows("SELECT device FROM devices WHERE account = @0", r => r.GetString(0), account.Id) is not [var device])
            return "The player's device isn't known.";
        var data = words.Length > 2 && int.TryParse(words[2], out int port) ? $$"""{"room_port":{{port}}}""" : "{}";
        return Add(device, Clock.Seconds, kind, data);
    }
}
