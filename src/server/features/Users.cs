using System.Globalization;

namespace Orb.Server;

/// <summary>The web services about players. Whoever asks proves with a token who he is, and speaks for himself alone.</summary>
public sealed class Users(Game game) : Feature(game)
{
    const int TokenLife = 3600, TokensKept = 8, InvalidToken = 1000, MaxField = 200;

    sealed record Token(Account Account, long Until);

    readonly Dictionary<string, Token> tokens = [];

    static readonly string[] profileFields =
        ["birthDate", "gender", "firstName", "lastName", "street", "city", "phoneNumber", "postalCode", "number", "numberAddition", "country", "countryCode", "province", "shirtSize"];

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS profiles (
            account INTEGER NOT NULL REFERENCES accounts (id), field TEXT NOT NULL, value TEXT NOT NULL, PRIMARY KEY (account, field)) WITHOUT ROWID;
        """;

    /// <summary>Seconds for which a new token holds; for trying out renewal.</summary>
    public int TokenSeconds { get; set; } = TokenLife;

    /// <summary>Clients find out when they use theirs.</summary>
    public void ForgetTokens() => tokens.Clear();

    public override void Start() => Game.Thread.Every(TimeSpan.FromMinutes(1), () =>
    {
        foreach (var (key, _) in tokens.Where(t => t.Value.Until < Clock.Seconds).ToList()) tokens.Remove(key);
    });

    public override void Register(Answers on)
    {
        on.Post("/accesstokens", GiveToken);
        Own(on.Get, "/users/{id:int}", (account, _) => Reply.Json(new { result = true, users = new[] { Describe(account) } }));
        Own(on.Put, "/users/{id:int}", KeepProfile);
        Own(on.Get, "/users/{id:int}/rename", CheckRename);
        Own(on.Put, "/users/{id:int}/rename", Rename);
        Own(on.Post, "/users/{id:int}/emailtemplate/{template}", VerifyEmail);
        Own(on.Get, "/users/{id:int}/games", (_, _) => Reply.Json(new { games = Array.Empty<object>(), pagination = new { previous = "", next = "" } }));
    }

    Reply GiveToken(WebRequest request)
    {
        if (!int.TryParse(request.Form("userId"), out int id) || Accounts.Find(id) is not { } account || !Accounts.Owns(account, request.Form("password")))
            return Refuse("Wrong player or password");
        foreach (var (old, _) in tokens.Where(t => t.Value.Account == account).OrderByDescending(t => t.Value.Until).Skip(TokensKept - 1).ToList()) tokens.Remove(old);
        string token = Secrets.New();
        tokens[token] = new Token(account, Clock.Seconds + TokenSeconds);
        return Reply.Json(new { result = true, accessToken = token, expireIn = TokenSeconds });
    }

    /// <summary>For those who ask about somebody else.</summary>
    public static readonly Reply NoAccess = Refuse("The token is not valid");

    static Reply Refuse(string message) => Reply.Json(new { result = false, errorData = new { code = InvalidToken, message } }, 401);

    /// <summary>The player whose token came along, or none.</summary>
    public Account? Owner(WebRequest request) =>
        request.AccessToken is { } token && tokens.TryGetValue(token, out var found) && found.Until >= Clock.Seconds ? found.Account : null;

    /// <summary>An address under /users that only its own player may use.</summary>
    public void Own(Action<string, Func<WebRequest, Reply>> method, string path, Func<Account, WebRequest, Reply> answer) => method(path, request =>
        OwnerOfAddress(request) is { } account ? answer(account, request) : NoAccess);

    /// <summary>The player whom the address names, if it is he who asks.</summary>
    public Account? OwnerOfAddress(WebRequest request) => Owner(request) is { } account && account.Id.ToString() == request.Route("id") ? account : null;

    /// <summary>The language that the player's client speaks.</summary>
    public string Language(Account account) => Game.Players.GetValueOrDefault(account.Id)?.Connection.Language ?? "en";

    Dictionary<string, object> Describe(Account account)
    {
        var user = new Dictionary<string, object>
        {
            ["userID"] = account.Id, ["userId"] = account.Id, ["name"] = account.Name, ["email"] = account.Email ?? "", ["ircLanguage"] = "en",
            ["isBanned"] = account.Banned, ["isEmployee"] = account.Staff.HasFlag(Staff.Employee),
            ["completeYourProfile"] = new
            {
                shouldDisplayEmailVerificationDialog = false, forceEmailVerification = false, emailVerificationCooldownInSeconds = 0,
                shouldDisplayCompleteProfileDialog = false, forceCompleteProfile = false, completeProfileCooldownInSeconds = 0,
            },
            ["membership"] = new
            {
                status = account.SuperVip ? "svip" : account.Vip ? "vip" : "normal", expirationDateTimestamp = account.MemberUntil,
                expirationDateFormatted = DateTimeOffset.FromUnixTimeSeconds(account.MemberUntil).ToString("d MMMM yyyy", CultureInfo.InvariantCulture),
            },
            ["coinBoosters"] = Array.Empty<object>(),
        };
        foreach (var (field, value) in Db.Rows("SELECT field, value FROM profiles WHERE account = @0", r => (r.GetString(0), r.GetString(1)), account.Id)) user[field] = value;
        return user;
    }

    Reply KeepProfile(Account account, WebRequest request)
    {
        Db.Transaction(() =>
        {
            foreach (string field in profileFields)
                if (request.Form(field) is { Length: <= MaxField } value)
                    Db.Run("INSERT INTO profiles VALUES (@0, @1, @2) ON CONFLICT DO UPDATE SET value = excluded.value", account.Id, field, value);
        });
        return Reply.Json(new { result = true });
    }

    Reply VerifyEmail(Account account, WebRequest request)
    {
        string? email = request.Form("email") ?? account.Email;
        string language = Language(account);
        if (!Entrance.IsEmail(email)) return Reply.Json(new { result = false, error = new { email = Text(language, "LB_INCORRECT_EMAIL") } });
        if (!Game.Feature<Guessing>().Allows(request.From, "letter")) return Refuse("Too many letters");
        Game.Feature<Guessing>().Failed(request.From, "letter"); // nobody's mailbox is to be filled
        Game.Feature<Outbox>().Write(email!, language, "LB_SERVER_EMAIL_LETTER", account.Name);
        return Reply.Json(new { result = true });
    }

    bool MayBecome(Account account, string? name) =>
        Entrance.IsValid(name) && (name!.Equals(account.Name, StringComparison.OrdinalIgnoreCase) || Game.Feature<Entrance>().IsFree(name));

    Reply CheckRename(Account account, WebRequest request)
    {
        bool free = MayBecome(account, request.Query("username"));
        return Reply.Json(new { success = free, result = free });
    }

    Reply Rename(Account account, WebRequest request)
    {
        string? name = request.Form("username");
        if (!MayBecome(account, name)) return Reply.Json(new { success = false, result = false });
        Accounts.Rename(account, name!);
        if (Game.Players.GetValueOrDefault(account.Id)?.Room is { } room) room.Send(new SChangeUserName { userId = account.Id, nameNew = name });
        return Reply.Json(new { success = true, result = true });
    }
}
