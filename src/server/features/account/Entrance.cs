using System.Diagnostics.CodeAnalysis;
using System.Net;
using System.Text.RegularExpressions;

namespace Orb.Server;

/// <summary>What happens before somebody is a player: names, new accounts, passwords and the first room.</summary>
public sealed partial class Entrance(Game game) : Feature(game)
{
    const int MaxNewPerMinute = 30, MaxPassword = 60;

    sealed class Note
    {
        /// <summary>The account was made on this connection: its first sign-in is answered here and not over the web.</summary>
        public bool Created;
        public bool Busy;
    }

    readonly Dictionary<IPAddress, int> created = [];

    [GeneratedRegex(@"^[a-zA-Z][a-zA-Z0-9_]{2,14}\z")]
    private static partial Regex Name();

    [GeneratedRegex(@"^[^@\s]+@[^@\s]+\.[^@\s]+\z")]
    private static partial Regex Email();

    public override void Start() => Game.Thread.Every(TimeSpan.FromMinutes(1), created.Clear);

    public override void Register(Answers on)
    {
        on.Get("/scripts/checkNickname.php", r => Reply.Text(CheckName(r.Query("nickname") ?? "")));
        on.Anyone<CCreateGuest>(Protocol.C_CREATE_GUEST, Create, atMost: 100);
        on.Anyone<CIngameLogin>(Protocol.C_INGAME_LOGIN, SignIn, atMost: 100);
        on.Refusal(Protocol.C_CREATE_GUEST, (from, _) => RefuseGuest(from));
        on.NoRefusal(Protocol.C_INGAME_LOGIN);
        on.Anyone<CGuestRegister>(Protocol.C_GUEST_REGISTER, Register);
        on.Refusal(Protocol.C_GUEST_REGISTER, (from, _) => RefuseRegistration(from));
        on.Anyone<CGetSuggestedRoom>(Protocol.C_GET_SUGGESTED_ROOM,
            (from, m) => SuggestRoom(from, m.userName, m.lastSavedRoom), atMost: 100);
    }

    Gateway Gateway => Game.Feature<Gateway>();

    /// <summary>"1" for a good name; otherwise the reason, or the name and free ones like it.</summary>
    string CheckName(string name)
    {
        if (!Name().IsMatch(name)) return "0:invalidchars";
        if (IsFree(name)) return "1";
        string stem = name[..Math.Min(name.Length, 11)];
        var free = Enumerable.Range(1, 500).Select(i => stem + i).Where(IsFree).Take(3);
        return $"0:{name}:{string.Join(',', free)}";
    }

    public bool IsFree(string name) => Accounts.Find(name) == null && !Game.Feature<Bots>().IsBot(name) && !ChatServer.IsReserved(name);
    public static bool IsValid([NotNullWhen(true)] string? name) => name != null && Name().IsMatch(name);
    public static bool IsEmail([NotNullWhen(true)] string? text) => text is { Length: <= 255 } && Email().IsMatch(text);

    public static bool IsPassword([NotNullWhen(true)] string? text) => text is { Length: >= 3 and <= MaxPassword };

    /// <summary>Nobody fills the server with accounts.</summary>
    bool MayCreate(IPAddress from) => (created[from] = created.GetValueOrDefault(from) + 1) <= MaxNewPerMinute;

    public bool MayCreate(IPAddress from, [NotNullWhen(true)] string? name) => MayCreate(from) && IsValid(name) && IsFree(name);

    /// <summary>For whoever doesn't choose one: the wish itself, or with a number.</summary>
    public string FreeName(string wish)
    {
        string stem = IsValid(wish) ? wish : IsValid("Player" + wish) ? "Player" + wish : "Player";
        return IsFree(stem)
            ? stem
            : Enumerable.Range(0, 100).Select(_ => stem[..Math.Min(stem.Length, 9)] + Random.Shared.Next(1, 1_000_000)).First(IsFree);
    }

    void Create(Connection from, CCreateGuest m)
    {
        if (!MayCreate(from.From, m.userName))
        {
            RefuseGuest(from);
            return;
        }
        var (account, credential) = Create(m.userName);
        from.Note<Note>().Created = true;
        Gateway.Answer(from, Protocol.C_CREATE_GUEST,
            Gateway.Action("createGuestResult", ("result", 1), ("name", account.Name), ("encryptedPassword", credential)));
    }

    public (Account Account, string Credential) Create(string name) => Db.Transaction(() =>
    {
        var account = Accounts.CreateGuest(name);
        Ledger.Book(account, "welcome", [(Unit.Coins, Content.Levels.StartCoins * Ledger.Coin)],
            () => Ledger.SetStatistic(account, Protocol.STAT_LAST_CLAIMED_LEVEL, 1));
        return (account, Accounts.Issue(account));
    });

    void SignIn(Connection from, CIngameLogin m)
    {
        var account = Accounts.FindByLogin(m.login);
        if (account != null && Accounts.Owns(account, m.password)) Answer(from, m, account, m.password);
        else if (m.auto || m.password is not { Length: <= MaxPassword }) Answer(from, m, null, null);
        else CheckPassword(from, m, account);
    }

    void CheckPassword(Connection from, CIngameLogin m, Account? account)
    {
        var note = from.Note<Note>();
        if (note.Busy) return; // one slow check at a time for each client
        if (!Game.Feature<Guessing>().Begin(from.From, m.login))
        {
            Answer(from, m, null, null);
            return;
        }
        note.Busy = true;
        string? hash = account == null ? null : Accounts.PasswordHash(account);
        var check = () => Accounts.FewAtOnce(() => Accounts.IsPassword(m.password!, hash));
        Game.Thread.Aside(check, right =>
        {
            note.Busy = false;
            if (right) Game.Feature<Guessing>().Right(from.From, m.login);
            Answer(from, m, right ? account : null, right ? Accounts.Issue(account!) : null);
        }, failed: () => from.Drop("the password can't be checked"));
    }

    /// <summary>
    /// A client that signs in by itself goes on only with a token, which comes over the web. One that has just made its
    /// account, or whose player typed a password, reconnects instead: a token would start a second sign-in.
    /// </summary>
    void Answer(Connection from, CIngameLogin m, Account? account, string? credential)
    {
        string? error = account == null ? Text(from, "LB_SERVER_WRONG_PASSWORD") : null;
        if (!m.auto || from.Note<Note>().Created)
            from.Send(new SIngameLoginResult { success = account != null, encryptedPassword = credential, errorMsg = error });
        else
            Gateway.Answer(from, Protocol.C_INGAME_LOGIN, Gateway.Action("loginResult", ("result", account == null ? 0 : 1),
                ("name", account?.Name),
                ("encryptedPassword", credential), ("message", error), ("authToken", account == null ? null : Secrets.New())));
    }

    /// <summary>A guest becomes a full account with a password and an address.</summary>
    void Register(Connection from, CGuestRegister m)
    {
        var account = from.Player?.Account;
        string name = string.IsNullOrEmpty(m.newName) ? account?.Name ?? "" : m.newName;
        bool newName = !name.Equals(account?.Name, StringComparison.OrdinalIgnoreCase);
        string? error =
            account is { Guest: false } ? "LB_SERVER_HAS_ACCOUNT"
            : newName && !IsValid(name) ? "LB_NAME_ERROR"
            : newName && !IsFree(name) ? "LB_SERVER_NAME_TAKEN"
            : !IsEmail(m.email) ? "LB_INCORRECT_EMAIL"
            : Accounts.FindByEmail(m.email) != null ? "LB_SERVER_EMAIL_TAKEN"
            : !IsPassword(m.password) ? "LB_PASSWORD_ERROR"
            : from.Note<Note>().Busy ? "LB_SERVER_ONE_MOMENT"
            : account == null && !MayCreate(from.From) ? "LB_SERVER_TOO_MANY" : null;
        if (error != null)
        {
            from.Send(new SGuestRegisterResult { retry = true, errorMessage = Text(from, error) });
            return;
        }
        from.Note<Note>().Busy = true;
        Game.Thread.Aside(() => Accounts.FewAtOnce(() => Accounts.HashPassword(m.password!)), hash =>
        {
            from.Note<Note>().Busy = false;
            // Others went on playing meanwhile.
            if (newName && !IsFree(name) || Accounts.FindByEmail(m.email) != null)
            {
                from.Send(new SGuestRegisterResult { retry = true, errorMessage = Text(from, "LB_SERVER_TOO_LATE") });
                return;
            }
            string credential = Db.Transaction(() =>
            {
                account ??= Create(name).Account;
                Accounts.Register(account, name, m.email!, hash);
                return Accounts.Issue(account);
            });
            from.Send(new SGuestRegisterResult { success = true, encryptedPassword = credential });
            if (from.Player is { Loaded: true } player) Game.Feature<Gifts>().TellTimer(player);
        }, failed: () =>
        {
            from.Note<Note>().Busy = false;
            RefuseRegistration(from);
        });
    }

    void RefuseRegistration(Connection from)
        => from.Send(new SGuestRegisterResult { retry = true, errorMessage = Text(from, "LB_SERVER_ONE_MOMENT") });

    void RefuseGuest(Connection from)
        => Gateway.Answer(from, Protocol.C_CREATE_GUEST, Gateway.Action("createGuestResult", ("result", 0)));

    /// <summary>The wanted room, or that where the client is, unless the player can't stay there.</summary>
    public void SuggestRoom(Connection from, string? name, int wanted)
    {
        var rooms = Game.Feature<RoomList>();
        var account = Accounts.Find(name);
        var room = new[] { wanted, from.Port }.Select(Game.FindRoom).FirstOrDefault(r => r != null && rooms.Admits(r, account))
            ?? rooms.Suggest(account);
        Gateway.Answer(from, Protocol.C_GET_SUGGESTED_ROOM, room == null
            ? Gateway.Action("getSuggestedRoomResult", ("result", 0))
            : Gateway.Action("getSuggestedRoomResult", ("result", 1), ("machine", Game.Addresses.Host), ("port", room.Port)));
    }
}
