using SkiaSharp;

namespace Orb.Server;

/// <summary>Players' own pictures. What they send is unpacked and redrawn, so that nothing else hides in it.</summary>
public sealed class Avatars(Game game) : Feature(game)
{
    const long MostPixels = 24 << 20;
    const int Quality = 90;
    const string Hidden = "USER_CFG_DONT_ALLOW_TO_SHARE_PROFILE_PICTURE";

    /// <summary>Unpacked, a picture takes a hundred megabytes.</summary>
    static readonly SemaphoreSlim places = new(2);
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
        var pictures = request.File("avatar") is { } file ? await InTurn(() => Draw(file)) : null;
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

    static async Task<T> InTurn<T>(Func<T> work)
    {
        await places.WaitAsync();
        try { return work(); }
        finally { places.Release(); }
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

    /// <summary>The middle of the picture in each size, upright as it was taken; null when it can't be read.</summary>
    static byte[][]? Draw(byte[] file)
    {
        using var packed = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(packed);
        if (codec == null || (long)codec.Info.Width * codec.Info.Height is <= 0 or > MostPixels) return null;
        using var image = SKImage.FromEncodedData(packed)?.ToRasterImage(true);
        return image == null ? null : [.. sizes.Select(size => Draw(image, size))];
    }

    static byte[] Draw(SKImage image, int size)
    {
        float side = Math.Min(image.Width, image.Height), x = (image.Width - side) / 2, y = (image.Height - side) / 2;
        using var surface = SKSurface.Create(new SKImageInfo(size, size));
        surface.Canvas.Clear(SKColors.White);
        surface.Canvas.DrawImage(image, SKRect.Create(x, y, side, side), SKRect.Create(size, size),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var drawn = surface.Snapshot();
        using var data = drawn.Encode(SKEncodedImageFormat.Png, Quality);
        return data.ToArray();
    }
}
