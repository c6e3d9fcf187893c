using System.Net;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.WebUtilities;

namespace Orb.Server;

/// <summary>Somebody as another company knows him.</summary>
public sealed record Identity(string Company, string Name);

/// <summary>
/// Signing in by other companies' accounts. A page stands in for the companies: it asks for a name, and whoever gives the same name
/// again is the same person. It leads back to the client with a proof of that, which the client shows here.
/// </summary>
public sealed class Identities(Game game) : Feature(game)
{
    public const string Facebook = "facebook", Apple = "apple";
    const int MaxName = 40, CodeLife = 600, TokenLife = 60 * 86400;

    static readonly string[] companies = [Facebook, Apple];

    sealed class Shown
    {
        /// <summary>Whom the client has proved to be on this connection.</summary>
        public Identity? Identity;
    }

    // Older databases knew only that an account belonged to somebody at a company. Nobody can type a name that begins with a blank.
    public override string Tables => """
        CREATE TABLE IF NOT EXISTS identities (
            company TEXT NOT NULL, name TEXT NOT NULL COLLATE NOCASE, account INTEGER NOT NULL REFERENCES accounts (id),
            PRIMARY KEY (company, name)) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS identities_account ON identities (account);
        CREATE TABLE IF NOT EXISTS companies (account INTEGER NOT NULL, company TEXT NOT NULL);
        INSERT OR IGNORE INTO identities SELECT company, ' ' || account, account FROM companies;
        DROP TABLE companies;
        CREATE TABLE IF NOT EXISTS identity_proofs (hash BLOB PRIMARY KEY, company TEXT NOT NULL, name TEXT NOT NULL, until INTEGER NOT NULL);
        """;

    Gateway Gateway => Game.Feature<Gateway>();

    /// <summary>The page answers the player's own machine alone, so the buttons show there alone.</summary>
    bool IsHere => Game.Addresses.Http.IsLoopback;

    public override void Register(Answers on)
    {
        on.PlainGet("/identity", Page);
        on.Anyone<CFacebookLogin>(Protocol.C_FACEBOOK_LOGIN,
            (from, m) => SignIn(from, Protocol.C_FACEBOOK_LOGIN, Check(Facebook, m.accessToken)), atMost: 100);
        on.Anyone<CAppleLogin>(Protocol.C_APPLE_LOGIN,
            (from, m) => SignIn(from, Protocol.C_APPLE_LOGIN, Check(Apple, CodeIn(m.authRequest))), atMost: 100);
        on.Anyone<CFacebookRegister>(Protocol.C_FACEBOOK_REGISTER, Register, atMost: 100);
        on.Refusal(Protocol.C_FACEBOOK_LOGIN, (from, _) => Refuse(from, Protocol.C_FACEBOOK_LOGIN));
        on.Refusal(Protocol.C_APPLE_LOGIN, (from, _) => Refuse(from, Protocol.C_APPLE_LOGIN));
        on.Refusal(Protocol.C_FACEBOOK_REGISTER, (from, _) => Refuse(from, Protocol.C_FACEBOOK_REGISTER));
        on.Console("link", "link PLAYER facebook|apple: as if the player had signed in with that company's account", words =>
        {
            if (words.Length != 2 || !companies.Contains(words[1]) || Accounts.Find(words[0]) is not { } account)
                return "Name a player, and facebook or apple.";
            return Link(account, new(words[1], account.Name)) ? "Done." : "Somebody else has this identity.";
        });
    }

    public override void Parameters(Player? player, IDictionary<string, string> values)
    {
        if (IsHere) return;
        values["ENABLE_APPLE_SIGN_IN_ANDROID"] = "false";
        values["FACEBOOK_SIGN_IN_LINK"] = "";
    }

    // ---- the companies' page

    /// <summary>Asks who is there, then leads back to the program that waits for the answer.</summary>
    Reply Page(WebRequest request)
    {
        if (!IPAddress.IsLoopback(request.From)) return Reply.NotFound;
        string? company = request.Query("for"), name = request.Query("name")?.Trim();
        if (!companies.Contains(company) || !Uri.TryCreate(request.Query("return"), UriKind.Absolute, out var back)
            || back is not { Scheme: "http", IsLoopback: true })
            return Reply.Text("") with { Status = 400 };
        if (name is { Length: > 0 and <= MaxName }) return Reply.Redirect(Prove(new(company!, name), back));

        string language = Content.Known(request.Header("Accept-Language")?.Split('-', ',')[0]);
        string title = company == Apple ? "Apple" : "Facebook";
        string hidden = string.Concat(new[] { "for", "state", "return" }
            .Select(f => $"<input type=\"hidden\" name=\"{f}\" value=\"{WebUtility.HtmlEncode(request.Query(f))}\">"));
        return Reply.Page(language, $"""
            <h1>{title}</h1><p>{Text(language, "LB_SERVER_IDENTITY").Replace("<company>", title)}</p>
            <form>{hidden}<label>{Text(language, "LB_SERVER_IDENTITY_NAME")} <input name="name" maxlength="{MaxName}" required autofocus></label>
            <button>{Text(language, "LB_SERVER_IDENTITY_GO")}</button></form>
            """);
    }

    string Prove(Identity who, Uri back)
    {
        string proof = Secrets.New();
        int life = who.Company == Apple ? CodeLife : TokenLife;
        Db.Run("DELETE FROM identity_proofs WHERE until < @0", Clock.Seconds);
        Db.Run("INSERT INTO identity_proofs VALUES (@0, @1, @2, @3)", Hash(proof), who.Company, who.Name, Clock.Seconds + life);
        return QueryHelpers.AddQueryString(back.AbsoluteUri, who.Company == Apple
            ? new Dictionary<string, string?>
            { ["authorizationCode"] = proof, ["redirectUri"] = $"{Game.Addresses.Http}identity", ["name"] = who.Name }
            : new Dictionary<string, string?>
            { ["accessToken"] = proof, ["expiresIn"] = life.ToString(), ["userId"] = who.Name.ToLowerInvariant(), ["name"] = who.Name });
    }

    static byte[] Hash(string proof) => SHA256.HashData(Encoding.UTF8.GetBytes(proof));

    /// <summary>Whom the proof stands for. Apple's counts once.</summary>
    public Identity? Check(string company, string? proof)
    {
        if (string.IsNullOrEmpty(proof)) return null;
        string? name = Db.Value<string>("SELECT name FROM identity_proofs WHERE hash = @0 AND company = @1 AND until >= @2", Hash(proof),
            company, Clock.Seconds);
        if (company == Apple) Db.Run("DELETE FROM identity_proofs WHERE hash = @0", Hash(proof));
        return name == null ? null : new(company, name);
    }

    static string? CodeIn(string? authRequest) => QueryHelpers.ParseQuery(authRequest).TryGetValue("authorizationCode", out var code) ? code[0] : null;

    // ---- accounts

    public Account? Owner(Identity who) =>
        Accounts.Find(Db.Value<int>("SELECT account FROM identities WHERE company = @0 AND name = @1", who.Company, who.Name));

    /// <summary>The companies whose accounts open this one.</summary>
    public Dictionary<string, bool> Links(Account account)
    {
        var linked = Db.Rows("SELECT company FROM identities WHERE account = @0", r => r.GetString(0), account.Id);
        return companies.ToDictionary(c => c, linked.Contains);
    }

    /// <summary>False when the identity opens another account. A guest isn't one any more.</summary>
    public bool Link(Account account, Identity who) => Db.Transaction(() =>
    {
        if (Owner(who) is { } owner) return owner == account;
        // Damage may have taken the account that it opened.
        Db.Run("INSERT OR REPLACE INTO identities VALUES (@0, @1, @2)", who.Company, who.Name, account.Id);
        Accounts.EndGuest(account);
        return true;
    });

    /// <param name="company">Null for all.</param>
    public void Unlink(Account account, string? company = null)
        => Db.Run("DELETE FROM identities WHERE account = @0 AND (company = @1 OR @1 IS NULL)", account.Id, company);

    // ---- signing in

    void SignIn(Connection from, short request, Identity? who)
    {
        from.Note<Shown>().Identity = who;
        if (who == null) Refuse(from, request);
        else if (Owner(who) is { } account) Admit(from, request, account, Accounts.Issue(account));
        else Gateway.Answer(from, request, Gateway.Action("ssoLoginResult", ("result", 0)));
    }

    /// <summary>The identity gets an account: the one that plays here, or a new one.</summary>
    void Register(Connection from, CFacebookRegister m)
    {
        if ((from.Note<Shown>().Identity ?? Check(Facebook, m.accessToken)) is not { } who || Owner(who) != null)
        {
            Refuse(from, Protocol.C_FACEBOOK_REGISTER);
            return;
        }
        var account = from.Player?.Account;
        if (account == null && !Game.Feature<Entrance>().MayCreate(from.From, m.newUserName))
        {
            Refuse(from, Protocol.C_FACEBOOK_REGISTER);
            return;
        }
        string credential = Db.Transaction(() =>
        {
            account ??= Game.Feature<Entrance>().Create(m.newUserName!).Account;
            Link(account, who);
            return Accounts.Issue(account);
        });
        Admit(from, Protocol.C_FACEBOOK_REGISTER, account!, credential);
        if (from.Player is { Loaded: true } player) Game.Feature<Gifts>().TellTimer(player);
    }

    /// <summary>Whoever plays already goes on without a token: it would start a second sign-in.</summary>
    void Admit(Connection from, short request, Account account, string credential) =>
        Gateway.Answer(from, request, Gateway.Action(ResultOf(request), ("result", 1), ("name", account.Name),
            ("encryptedPassword", credential), ("authToken", from.Player == null ? Secrets.New() : null)));

    void Refuse(Connection from, short request)
        => Gateway.Answer(from, request, Gateway.Action(ResultOf(request), ("result", 0), ("showErrorMessage", 1)));

    static string ResultOf(short request) => request == Protocol.C_FACEBOOK_REGISTER ? "ssoRegisterResult" : "ssoLoginResult";
}
