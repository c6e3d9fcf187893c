using SkiaSharp;

namespace Orb.Server;

/// <summary>Players' own pictures.</summary>
public sealed class Avatars(Game game) : Feature(game)
{
    const string Hidden = "USER_CFG_DONT_ALLOW_TO_SHARE_PROFILE_PICTURE";

    static readonly int[] sizes = [100, 300];

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS avatars (account INTEGER PRIMARY KEY REFERENCES accounts (id), version INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS avatar_pictures (
            account INTEGER NOT NULL REFERENCES accounts (id), size INTEGER NOT NULL, picture BLOB NOT NULL, PRIMARY KEY (account, size));
        CREATE TABLE IF NOT EXISTS avatar_viewers (account INTEGER PRIMARY KEY REFERENCES accounts (id), key TEXT NOT NULL UNIQUE);
        """;

    Users Users => Game.Feature<Users>();

    public override void Register(Answers on)
    {
        on.PlainGet("/avatars/{size:int}/{name}.png", Give);
        on.PlainGet("/avatars/{viewer}/{size:int}/{name}.png", Give);
        on.SlowPost("/users/{id:int}/avatar", Take);
        Users.Own(on.Delete, "/users/{id:int}/avatar", (account, _) =>
        {
            Change(account, () => Db.Run("DELETE FROM avatar_pictures WHERE account = @0", account.Id));
            return Reply.Json(new { PlaceHolderUrl = "" });
        });
    }

    public override void Start() => Game.Feature<Parameters>().Kept += (player, key) =>
    {
        if (key == Hidden) Change(player.Account, () => { });
    };

    /// <summary>The address of all pictures tells who looks at them: some players show theirs to nobody else.</summary>
    public override void Parameters(Player? player, IDictionary<string, string> values)
    {
        if (player == null) return;
        // It is written once: nobody's start may depend on it.
        string key = Db.Value<string>("SELECT key FROM avatar_viewers WHERE account = @0", player.Id)
            ?? Db.Value<string>("INSERT INTO avatar_viewers VALUES (@0, @1) RETURNING key", player.Id, Secrets.New())!;
        values["SQUARE_PHOTO_URL"] = values["SQUARE_PHOTO_URL"].Replace("/avatars/", $"/avatars/{key}/");
    }

    bool MaySee(Account account, string viewer)
        => !"true".Equals(Accounts.Settings(account).GetValueOrDefault(Hidden), StringComparison.OrdinalIgnoreCase)
            || Db.Value<int>("SELECT account FROM avatar_viewers WHERE key = @0", viewer) == account.Id;

    /// <summary>It rises with each change; clients fetch a picture again when it does.</summary>
    public int Version(Account account) => Db.Value<int>("SELECT coalesce(max(version), 0) FROM avatars WHERE account = @0", account.Id);

    public override void SignedIn(Player player) => player.AvatarVersion = Version(player.Account);
    public override int Order => -60;

    Reply Give(WebRequest request)
    {
        string name = request.Route("name");
        if (Game.Feature<Bots>().Find(name) is { } bot) return Game.Feature<Pictures>().Give($"avatars/{request.Route("size")}/{bot.Face}");
        if (Accounts.Find(name) is not { } account || !MaySee(account, request.Route("viewer"))
            || Db.Value<byte[]>("SELECT picture FROM avatar_pictures WHERE account = @0 AND size = @1", account.Id,
                int.Parse(request.Route("size"))) is not { } picture) return Reply.NotFound;
        return new Reply(200, "image/png", picture, Tag: $"\"{account.Id}-{Version(account)}\"");
    }

    async Task<Reply> Take(WebRequest request)
    {
        if (await Game.Thread.Run(() => Users.OwnerOfAddress(request)) is not { } account) return Users.NoAccess;
        var pictures = request.File("avatar") is { } file ? await Photos.Open(file, Draw) : null;
        if (pictures == null)
            return Reply.Json(new { error = Text(await Game.Thread.Run(() => Users.Language(account)), "LB_SERVER_NO_PICTURE") }, 400);
        await Game.Thread.Run(() => Change(account, () =>
        {
            for (int i = 0; i < sizes.Length; i++)
                Db.Run("INSERT INTO avatar_pictures VALUES (@0, @1, @2) ON CONFLICT DO UPDATE SET picture = excluded.picture", account.Id,
                    sizes[i], pictures[i]);
        }));
        return Reply.Json(new { AvatarUrls = new Dictionary<string, string>() });
    }

    void Change(Account account, Action write)
    {
        Db.Transaction(() =>
        {
            write();
            Db.Run("INSERT INTO avatars VALUES (@0, 1) ON CONFLICT DO UPDATE SET version = version + 1", account.Id);
        });
        if (Game.Players.GetValueOrDefault(account.Id) is not { } player) return;
        player.AvatarVersion = Version(account);
        player.Room!.Send(new SUpdatePlayerAvatar { uid = player.Id, avatarVersion = player.AvatarVersion });
        Game.Feature<Presence>().Changed(player.Id);
    }

    /// <summary>The middle of the picture in each size.</summary>
    static byte[][] Draw(SKImage image)
    {
        float side = Math.Min(image.Width, image.Height);
        var middle = SKRect.Create((image.Width - side) / 2, (image.Height - side) / 2, side, side);
        return [.. sizes.Select(size => Photos.Draw(image, middle, size, size, SKEncodedImageFormat.Png))];
    }
}
