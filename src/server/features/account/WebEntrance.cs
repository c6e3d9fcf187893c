namespace Orb.Server;

/// <summary>
/// The other entrance: applications that sign in over the web before they come to a game server. The same limits hold as at the first one.
/// </summary>
public sealed class WebEntrance(Game game) : Feature(game)
{
    const int WrongLogin = 3103, WrongApple = 3140;

    Users Users => Game.Feature<Users>();
    Entrance Entrance => Game.Feature<Entrance>();
    Guessing Guessing => Game.Feature<Guessing>();
    Identities Identities => Game.Feature<Identities>();

    public override void Register(Answers on)
    {
        on.Get("/platformconfig", _ => DescribeGame());
        on.Post("/guest", CreateGuest);
        on.SlowPost("/guest/{id:int}/register", RegisterGuest);
        on.SlowPost("/users", CreateAccount);
        on.SlowPost("/login", SignIn);
        on.Post("/userdetails/forgotpassword", r => SendLetter(r, Accounts.Find(r.Form("username")),
            (account, language) => Game.Feature<ForgottenPasswords>().Write(account, language)));
        on.Post("/userdetails/forgotusername", r => SendLetter(r, Accounts.FindByEmail(r.Form("email")),
            (account, language) => Game.Feature<Outbox>().Write(account.Email!, language, "LB_SERVER_NAME_LETTER", account.Name)));
        Users.Own(on.Get, "/users/{id:int}/suggestedroom", (account, _) =>
            Reply.Json(new { success = true, port = Game.Feature<RoomList>().Suggest(account)?.Port }));
    }

    Reply DescribeGame() => Reply.Json(new
    {
        success = true,
        games = new
        {
            gameID = Protocol.GAME_ID_BINGO, name = "Orb Bingo", varname = "bingo", players = Game.Players.Count,
            rooms = Game.Rooms.Select(r => new
            { name = r.Data.Name, players = r.Players.Count(), port = r.Port, machine = Game.Addresses.Host }),
            features = new { missions = true }, minClientVersion = "1.0",
        },
    });

    static Reply Refuse(string error) => Reply.Json(new { result = false, error });

    /// <summary>What a client gets that has just signed in here.</summary>
    Reply Admit(Account account, string credential, bool isNew) => Reply.Json(new
    {
        result = true, name = account.Name, userName = account.Name, userID = account.Id, encryptedPassword = credential,
        accessToken = Users.IssueToken(account), isRegisteredOnRuntime = isNew,
    });

    Reply CreateGuest(WebRequest request)
    {
        string name = request.Form("username") is { Length: > 0 } wished ? wished : Entrance.FreeName("Guest");
        if (!Entrance.MayCreate(request.From, name)) return Refuse(Text(Language(request), "LB_SERVER_NAME_TAKEN"));
        var (account, credential) = Entrance.Create(name);
        return Admit(account, credential, isNew: true);
    }

    string Language(WebRequest request) => Content.Known(request.Header("Orb-Context-Device-Language"));

    // ---- accounts with a password

    Task<Reply> RegisterGuest(WebRequest request) => Register(request, () => Users.OwnerOfAddress(request), null);

    Task<Reply> CreateAccount(WebRequest request) => Register(request, () => null, request.Form("username") ?? "");

    /// <param name="owner">The guest who gets a password; null where a new account of this name is wanted.</param>
    async Task<Reply> Register(WebRequest request, Func<Account?> owner, string? name)
    {
        string? email = request.Form("email"), password = request.Form("password");
        if (await Game.Thread.Run(Check) is { } refusal) return refusal;
        string hash = await Accounts.FewAtOnce(() => Accounts.HashPassword(password!));
        return await Game.Thread.Run(() =>
        {
            // Others went on meanwhile.
            if (Check() is { } late) return late;
            if (name != null && !Entrance.MayCreate(request.From, name)) return Refuse(Text(Language(request), "LB_SERVER_TOO_MANY"));
            var account = owner();
            string credential = Db.Transaction(() =>
            {
                account ??= Entrance.Create(name!).Account;
                Accounts.Register(account, null, email!, hash);
                return Accounts.Issue(account);
            });
            return Admit(account!, credential, isNew: name != null);
        });

        Reply? Check()
        {
            var account = owner();
            if (name == null && account == null) return Users.NoAccess;
            string? error = account is { Guest: false } ? "LB_SERVER_HAS_ACCOUNT"
                : name != null && !Entrance.IsValid(name) ? "LB_NAME_ERROR"
                : name != null && !Entrance.IsFree(name) ? "LB_SERVER_NAME_TAKEN"
                : !Entrance.IsEmail(email) ? "LB_INCORRECT_EMAIL"
                : Accounts.FindByEmail(email) != null ? "LB_SERVER_EMAIL_TAKEN"
                : !Entrance.IsPassword(password) ? "LB_PASSWORD_ERROR" : null;
            return error == null ? null : Refuse(Text(Language(request), error));
        }
    }

    /// <summary>For whoever has just made an account, and knows his name and token alone.</summary>
    public Reply FindOneself(WebRequest request) => Users.Owner(request.Query("accessToken")) is { } account
        && account.Name.Equals(request.Query("name"), StringComparison.OrdinalIgnoreCase)
            ? Reply.Json(new { users = new[] { new { id = account.Id, name = account.Name } } })
            : Users.NoAccess;

    // ---- signing in

    async Task<Reply> SignIn(WebRequest request)
    {
        switch (request.Form("ssoProvider"))
        {
            case "FacebookConnect": return await Game.Thread.Run(() => SignIn(request, Identities.Facebook, request.Form("fbAccessToken")));
            case "AppleLogin": return await Game.Thread.Run(() => SignIn(request, Identities.Apple, request.Form("identityToken")));
        }
        string? login = request.Form("login"), password = request.Form("password");
        var (account, hash) = await Game.Thread.Run(() =>
        {
            var found = Accounts.FindByLogin(login);
            if (found != null && Accounts.Owns(found, password)) return (found, "");
            if (!Guessing.Begin(request.From, login) || found == null) return default;
            return (found, Accounts.PasswordHash(found));
        });
        // A refused guess costs no work, or a few guessers would keep the machine busy.
        bool right = account != null && (hash == "" || Entrance.IsPassword(password)
            && await Accounts.FewAtOnce(() => Accounts.IsPassword(password, hash)));
        return await Game.Thread.Run(() =>
        {
            if (!right) return RefuseLogin(request, WrongLogin, account);
            if (hash == "") return Admit(account!, password!, isNew: false);
            Guessing.Right(request.From, login);
            return Admit(account!, Accounts.Issue(account!), isNew: false);
        });
    }

    /// <summary>By another company's account. With a player's token it becomes his; without one, whoever is new gets an account.</summary>
    Reply SignIn(WebRequest request, string company, string? proof)
    {
        int refusal = company == Identities.Apple ? WrongApple : WrongLogin;
        if (Identities.Check(company, proof) is not { } who) return RefuseLogin(request, refusal, null);
        if (request.Form("userId") is { Length: > 0 } id)
            return Users.Owner(request) is { } owner && owner.Id.ToString() == id && Identities.Link(owner, who)
                ? Admit(owner, Accounts.Issue(owner), isNew: false)
                : RefuseLogin(request, refusal, null);
        if (Identities.Owner(who) is { } known) return Admit(known, Accounts.Issue(known), isNew: false);
        string name = Entrance.FreeName(string.Concat(who.Name.Where(char.IsAsciiLetterOrDigit)));
        if (!Entrance.MayCreate(request.From, name)) return RefuseLogin(request, refusal, null);
        var (account, credential) = Db.Transaction(() =>
        {
            var made = Entrance.Create(name);
            Identities.Link(made.Account, who);
            return made;
        });
        return Admit(account, credential, isNew: true);
    }

    Reply RefuseLogin(WebRequest request, int code, Account? account) => Reply.Json(new
    {
        result = false,
        errorData = new { code, message = Text(account == null ? Language(request) : Users.Language(account), "LB_SERVER_WRONG_PASSWORD") },
    }, 403);

    /// <summary>Every request counts: nobody's mailbox is to be filled.</summary>
    Reply SendLetter(WebRequest request, Account? account, Action<Account, string> write)
    {
        bool allowed = Guessing.Allows(request.From, "reset");
        Guessing.Failed(request.From, "reset");
        if (!allowed || account?.Email == null)
            return Refuse(Text(Language(request), allowed ? "LB_SERVER_NO_SUCH_PLAYER" : "LB_SERVER_TOO_MANY"));
        write(account, Language(request));
        return Reply.Json(new { result = true });
    }
}
