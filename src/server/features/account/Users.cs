using System.Globalization;

namespace Orb.Server;

/// <summary>The web services about players. Whoever asks proves with a token who he is, and speaks for himself alone.</summary>
public sealed class Users(Game game) : Feature(game)
{
    const int TokenLife = 3600, TokensKept = 8, InvalidToken = 1000;

    sealed record Token(Account Account, long Until);

    readonly Dictionary<string, Token> tokens = [];

    /// <summary>Seconds for which a new token holds; for trying out renewal.</summary>
    public int TokenSeconds { get; set; } = TokenLife;

    /// <summary>Clients find out when they use theirs.</summary>
    public void ForgetTokens() => tokens.Clear();

    public void ForgetTokens(Account account, string? except = null)
    {
        foreach (var (key, _) in tokens.Where(t => t.Value.Account == account && t.Key != except).ToList()) tokens.Remove(key);
    }

    public override void Start() => Game.Thread.Every(TimeSpan.FromMinutes(1), () =>
    {
        foreach (var (key, _) in tokens.Where(t => t.Value.Until < Clock.Seconds).ToList()) tokens.Remove(key);
    });

    public override void Register(Answers on)
    {
        on.Post("/accesstokens", GiveToken);
        Own(on.Get, "/users/{id:int}",
            (account, r) => Reply.Json(new { result = true, users = new[] { Describe(account, r.Query("lang")) } }));
        Own(on.Get, "/users/{id:int}/rename", CheckRename);
        Own(on.Put, "/users/{id:int}/rename", Rename);
    }

    Reply GiveToken(WebRequest request)
    {
        if (!int.TryParse(request.Form("userId"), out int id) || Accounts.Find(id) is not { } account
            || !Accounts.Owns(account, request.Form("password")))
            return Refuse("Wrong player or password");
        return Reply.Json(new { result = true, accessToken = IssueToken(account), expireIn = TokenSeconds });
    }

    public string IssueToken(Account account)
    {
        foreach (var (old, _) in tokens.Where(t => t.Value.Account == account).OrderByDescending(t => t.Value.Until).Skip(TokensKept - 1)
            .ToList()) tokens.Remove(old);
        string token = Secrets.New();
        tokens[token] = new Token(account, Clock.Seconds + TokenSeconds);
        return token;
    }

    /// <summary>For those who ask about somebody else.</summary>
    public static readonly Reply NoAccess = Refuse("The token is not valid");

    static Reply Refuse(string message) => Reply.Json(new { result = false, errorData = new { code = InvalidToken, message } }, 401);

    /// <summary>The player whose token came along, or none.</summary>
    public Account? Owner(WebRequest request) => Owner(request.AccessToken);

    public Account? Owner(string? token) =>
        token != null && tokens.TryGetValue(token, out var found) && found.Until >= Clock.Seconds ? found.Account : null;

    /// <summary>An address under /users that only its own player may use.</summary>
    public void Own(Action<string, Func<WebRequest, Reply>> method, string path, Func<Account, WebRequest, Reply> answer) => method(path,
        request =>
            OwnerOfAddress(request) is { } account ? answer(account, request) : NoAccess);

    /// <summary>The player whom the address names, if it is he who asks.</summary>
    public Account? OwnerOfAddress(WebRequest request)
        => Owner(request) is { } account && account.Id.ToString() == request.Route("id") ? account : null;

    /// <summary>The language that the player's client speaks.</summary>
    public string Language(Account account) => Game.Players.GetValueOrDefault(account.Id)?.Connection.Language ?? "en";

    Dictionary<string, object> Describe(Account account, string? language)
    {
        var user = new Dictionary<string, object>
        {
            ["userID"] = account.Id, ["userId"] = account.Id, ["name"] = account.Name, ["email"] = account.Email ?? "",
            ["ircLanguage"] = "en",
            ["isBanned"] = account.Banned, ["isEmployee"] = account.Staff.HasFlag(Staff.Employee),
            ["membership"] = new
            {
                status = !account.HasTimeLeft ? "normal" : account.SuperVip ? "svip" : account.Vip ? "vip" : "normal",
                expirationDateTimestamp = account.MemberUntil,
                expirationDateFormatted = DateTimeOffset.FromUnixTimeSeconds(account.MemberUntil)
                    .ToString(DayFormat(Content.Known(language)), CultureInfo.GetCultureInfo(Content.Known(language))),
            },
            ["coinBoosters"] = Game.Feature<Boosters>().Describe(account),
        };
        Game.Feature<Profiles>().Describe(account, user);
        return user;
    }

    static string DayFormat(string language) => language switch
    {
        "de" => "d. MMMM yyyy",
        "es" => "d MMM yyyy",
        _ => "d MMMM yyyy",
    };

    bool MayBecome(Account account, string? name) =>
        Entrance.IsValid(name) && (name!.Equals(account.Name, StringComparison.OrdinalIgnoreCase) || Game.Feature<Entrance>().IsFree(name));

    Reply CheckRename(Account account, WebRequest request)
    {
        // Whoever names none asks how often he may do it.
        if (request.Query("username") == null) return Reply.Json(new { result = true, data = new { shouldApplyLimit = false } });
        bool free = MayBecome(account, request.Query("username"));
        return Reply.Json(new { success = free, result = free });
    }

    Reply Rename(Account account, WebRequest request)
    {
        string? name = request.Form("username");
        if (!MayBecome(account, name)) return Reply.Json(new { success = false, result = false });
        Accounts.Rename(account, name!);
        if (Game.Players.GetValueOrDefault(account.Id)?.Room is { } room)
            room.Send(new SChangeUserName { userId = account.Id, nameNew = name });
        Game.Feature<Presence>().Changed(account.Id);
        return Reply.Json(new { success = true, result = true });
    }
}
