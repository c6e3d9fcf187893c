using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Orb.Server;

/// <summary>What players tell the operator about themselves, and whether they are asked for it.</summary>
public sealed class Profiles(Game game) : Feature(game)
{
    const int MaxField = 200, Day = 86400, LettersDay = 7 * Day, FormsDay = 30 * Day, TicketLife = 7 * Day;

    /// <summary>A form is no greeting.</summary>
    const int FirstDays = 3 * Day;
    const string Confirmed = "emailConfirmed", Newsletter = "newsletter";

    static readonly string[] fields =
    [
        "birthDate", "gender", "firstName", "lastName", "street", "city", "phoneNumber", "postalCode", "number", "numberAddition",
        "country", "countryCode", "province", "shirtSize"
    ];

    /// <summary>Without these the profile isn't complete.</summary>
    static readonly string[] wanted =
        ["birthDate", "gender", "firstName", "lastName", "shirtSize", "street", "number", "postalCode", "city", "countryCode"];

    /// <summary>The form has other names for some fields of the record.</summary>
    static readonly Dictionary<string, string> formNames = new()
    { ["number"] = "houseNumber", ["numberAddition"] = "houseNumberAddition", ["postalCode"] = "zipCode", ["countryCode"] = "country" };

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS profiles (
            account INTEGER NOT NULL REFERENCES accounts (id), field TEXT NOT NULL, value TEXT NOT NULL, PRIMARY KEY (account, field)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS confirmations (hash BLOB PRIMARY KEY, account INTEGER NOT NULL REFERENCES accounts (id), email TEXT NOT NULL, until INTEGER NOT NULL);
        """;

    Users Users => Game.Feature<Users>();

    public override void Register(Answers on)
    {
        Users.Own(on.Put, "/users/{id:int}", Keep);
        Users.Own(on.Post, "/users/{id:int}/emailtemplate/{template}", SendLetter);
        on.LetterGet("/account/email", Confirm);
    }

    Dictionary<string, string> Known(Account account) =>
        Db.Rows("SELECT field, value FROM profiles WHERE account = @0", r => (r.GetString(0), r.GetString(1)), account.Id)
            .ToDictionary(f => f.Item1, f => f.Item2);

    void Set(Account account, string field, string value) =>
        Db.Run("INSERT INTO profiles VALUES (@0, @1, @2) ON CONFLICT DO UPDATE SET value = excluded.value", account.Id, field, value);

    public void SetNewsletter(Account account, bool wanted)
    {
        if (wanted) Set(account, Newsletter, "yes");
        else Db.Run("DELETE FROM profiles WHERE account = @0 AND field = @1", account.Id, Newsletter);
    }

    /// <summary>Adds to the player's record what he has told, and what he is to be asked for.</summary>
    public void Describe(Account account, IDictionary<string, object> user)
    {
        var known = Known(account);
        foreach (string field in fields)
            if (known.TryGetValue(field, out string? value))
                user[field] = value;
        user["subscribedForNewsletter"] = known.ContainsKey(Newsletter);
        bool ask = !account.Guest && account.Created + FirstDays < Clock.Seconds;
        user["completeYourProfile"] = new
        {
            shouldDisplayEmailVerificationDialog = ask && known.GetValueOrDefault(Confirmed) != account.Email,
            forceEmailVerification = false, emailVerificationCooldownInSeconds = LettersDay,
            shouldDisplayCompleteProfileDialog = ask && wanted.Any(f => string.IsNullOrEmpty(known.GetValueOrDefault(f))),
            forceCompleteProfile = false, completeProfileCooldownInSeconds = FormsDay,
        };
    }

    Reply Keep(Account account, WebRequest request)
    {
        var errors = Check(account, request).ToDictionary(e => e.Field, e => Text(Users.Language(account), e.Text));
        if (errors.Count > 0) return Reply.Json(new { result = false, error = errors });
        Db.Transaction(() =>
        {
            foreach (string field in fields)
                if (Field(request, field) is { } value)
                    Set(account, field, value);
            if (request.Form("email") is { Length: > 0 } email && email != account.Email) Accounts.SetEmail(account, email);
        });
        return Reply.Json(new { result = true });
    }

    static string? Field(WebRequest request, string field)
        => request.Form(formNames.GetValueOrDefault(field, field)) ?? request.Form(field);

    IEnumerable<(string Field, string Text)> Check(Account account, WebRequest request)
    {
        foreach (string field in fields)
        {
            string? value = Field(request, field);
            if (value?.Length > MaxField || value != null && wanted.Contains(field) && string.IsNullOrWhiteSpace(value))
                yield return (formNames.GetValueOrDefault(field, field), "LB_SERVER_FIELD");
        }
        if (request.Form("birthDate") is { Length: > 0 } day
            && !(DateTime.TryParseExact(day, "dd-MM-yyyy", CultureInfo.InvariantCulture, DateTimeStyles.None, out var born)
                && born < DateTime.UtcNow))
            yield return ("birthDate", "LB_SERVER_NO_SUCH_DAY");
        if (request.Form("email") is { } email && email != account.Email)
        {
            if (!Entrance.IsEmail(email)) yield return ("email", "LB_INCORRECT_EMAIL");
            else if (Accounts.FindByEmail(email) is { } other && other != account) yield return ("email", "LB_SERVER_EMAIL_TAKEN");
        }
    }

    // ---- the letter that confirms an address

    Reply SendLetter(Account account, WebRequest request)
    {
        string? email = request.Form("email") ?? account.Email, language = Users.Language(account);
        if (!Entrance.IsEmail(email)) return Refuse("LB_INCORRECT_EMAIL");
        if (Accounts.FindByEmail(email) is { } other && other != account) return Refuse("LB_SERVER_EMAIL_TAKEN");
        if (!Game.Feature<Guessing>().Allows(request.From, "letter")) return Refuse("LB_SERVER_TOO_MANY");
        Game.Feature<Guessing>().Failed(request.From, "letter"); // nobody's mailbox is to be filled
        string ticket = Secrets.New();
        Db.Run("DELETE FROM confirmations WHERE until < @0", Clock.Seconds);
        Db.Run("INSERT INTO confirmations VALUES (@0, @1, @2, @3)", Hash(ticket), account.Id, email, Clock.Seconds + TicketLife);
        Game.Feature<Outbox>().Write(email!, language, "LB_SERVER_EMAIL_LETTER", account.Name,
            $"{Game.Addresses.Letters}account/email?ticket={ticket}&lang={language}");
        return Reply.Json(new { result = true });

        Reply Refuse(string text) => Reply.Json(new { result = false, error = new { email = Text(language, text) } });
    }

    Reply Confirm(WebRequest request)
    {
        string? language = request.Query("lang");
        var letter = Db.Rows("SELECT account, email FROM confirmations WHERE hash = @0 AND until >= @1",
            r => (Id: r.GetInt32(0), Email: r.GetString(1)), Hash(request.Query("ticket") ?? ""), Clock.Seconds).SingleOrDefault();
        if (Accounts.Find(letter.Id) is not { } account || Accounts.FindByEmail(letter.Email) is { } other && other != account)
            return Reply.Page(Content.Known(language), Text(language, "LB_SERVER_OLD_LINK"));
        string? before = account.Email;
        Db.Transaction(() =>
        {
            Db.Run("DELETE FROM confirmations WHERE account = @0", account.Id);
            Accounts.SetEmail(account, letter.Email);
            Set(account, Confirmed, letter.Email);
        });
        Game.Feature<AccountChanges>().TellFormerAddress(account, before);
        return Reply.Page(Content.Known(language), Text(language, "LB_SERVER_EMAIL_CONFIRMED"));
    }

    static byte[] Hash(string ticket) => SHA256.HashData(Encoding.UTF8.GetBytes(ticket));
}
