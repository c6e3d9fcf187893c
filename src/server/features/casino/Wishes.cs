using SkiaSharp;

namespace Orb.Server;

/// <summary>Community events: players write a wish, perhaps with a photo. Whoever writes again has changed his mind.</summary>
public sealed class Wishes(Game game) : Feature(game)
{
    const int FieldsRefused = 1009, Megabyte = 1 << 20, LargestForm = 7 * Megabyte, LongestSide = 800;

    static readonly SKEncodedImageFormat[] formats = [SKEncodedImageFormat.Png, SKEncodedImageFormat.Jpeg];
    static readonly string[] fileTypes = ["image/png", "image/jpeg", "image/jpg"];

    readonly List<WishEvent> events = game.Content.Read<List<WishEvent>>("wishes");

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS wishes (
            account INTEGER NOT NULL REFERENCES accounts (id), event TEXT NOT NULL, message TEXT NOT NULL, email TEXT NOT NULL, photo BLOB,
            time INTEGER NOT NULL, PRIMARY KEY (account, event));
        """;

    Users Users => Game.Feature<Users>();

    public override void Register(Answers on)
    {
        Users.Own(on.Get, "/users/{id:int}/communityevent",
            (account, _) => Reply.Json(new { communityEvents = events.Select(e => Describe(e, Users.Language(account))) }));
        on.SlowPost("/users/{id:int}/communityevent/{name}", Take, LargestForm);
        on.Console("wishes", "wishes: what players have wished for", _ => string.Join('\n',
            Db.Rows("SELECT account, message, email, length(photo) FROM wishes",
                r => $"{Accounts.Find(r.GetInt32(0))?.Name}: {r.GetString(1)} ({r.GetString(2)}{(r.IsDBNull(3) ? "" : ", with a photo")})")));
    }

    static object Describe(WishEvent wish, string? language)
    {
        var text = wish.Texts.GetValueOrDefault(language ?? "") ?? wish.Texts["en"];
        return new
        {
            id = wish.Id, title = text.Title, description = text.Description, techName = wish.TechName,
            entryComponents = new
            {
                eventMessage = new { mandatory = true, minLength = wish.MinLength, maxLength = wish.MaxLength, placeholder = text.Placeholder },
                file = new { mandatory = false, maxSizeMB = wish.MaxSizeMB, allowedFileTypes = fileTypes, description = text.Photo },
            },
        };
    }

    async Task<Reply> Take(WebRequest request)
    {
        var (account, language) = await Game.Thread.Run(()
            => Users.OwnerOfAddress(request) is { } owner ? (owner, Users.Language(owner)) : (null, ""));
        if (account == null) return Users.NoAccess;
        if (events.Find(e => e.TechName == request.Route("name")) is not { } wish) return Reply.NotFound;

        string message = request.Form("eventMessage") ?? "", email = request.Form("email")?.Trim() ?? "";
        byte[]? file = request.File("file");
        byte[]? photo = file != null && IsPhoto(file, wish.MaxSizeMB) ? await Photos.Open(file, Draw) : null;
        var problems = new Dictionary<string, string[]>();
        if (message.Length < wish.MinLength || message.Length > wish.MaxLength)
            problems["eventMessage"] = [Text(language, "LB_SERVER_WISH_LENGTH")];
        if (!Entrance.IsEmail(email)) problems["email"] = [Text(language, "LB_INCORRECT_EMAIL")];
        if (file != null && photo == null) problems["file"] = [Text(language, "LB_SERVER_NO_PICTURE")];
        if (problems.Count > 0)
            return Reply.Json(new { result = false, errorData = new { code = FieldsRefused, message = "", messageData = problems } });

        await Game.Thread.Run(() => Db.Transaction(() =>
        {
            Db.Run("INSERT OR REPLACE INTO wishes VALUES (@0, @1, @2, @3, @4, @5)", account.Id, wish.TechName, message, email, photo,
                Clock.Seconds);
            if (bool.TryParse(request.Form("subscribeToNewsletter"), out bool wanted))
                Game.Feature<Profiles>().SetNewsletter(account, wanted);
        }));
        return Reply.Json(new { result = true });
    }

    static bool IsPhoto(byte[] file, int megabytes)
    {
        if (file.Length > megabytes * Megabyte) return false;
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        return codec != null && formats.Contains(codec.EncodedFormat);
    }

    /// <summary>As large as one looks at it.</summary>
    static byte[] Draw(SKImage photo)
    {
        float scale = Math.Min(1, (float)LongestSide / Math.Max(photo.Width, photo.Height));
        int Scaled(int length) => Math.Max(1, (int)(length * scale));
        var whole = SKRect.Create(photo.Width, photo.Height);
        return Photos.Draw(photo, whole, Scaled(photo.Width), Scaled(photo.Height), SKEncodedImageFormat.Jpeg);
    }
}

/// <param name="TechName">As its address names it.</param>
/// <param name="Texts">By language.</param>
public sealed record WishEvent(
    int Id,
    string TechName,
    int MinLength,
    int MaxLength,
    int MaxSizeMB,
    Dictionary<string, WishEventText> Texts);

/// <param name="Photo">What the photo is for.</param>
public sealed record WishEventText(string Title, string Description, string Placeholder, string Photo);
