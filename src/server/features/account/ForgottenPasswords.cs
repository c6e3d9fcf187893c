using System.Security.Cryptography;
using System.Text;

namespace Orb.Server;

/// <summary>A forgotten password: nobody is sent the old one, but a link that sets a new one, once.</summary>
public sealed class ForgottenPasswords(Game game) : Feature(game)
{
    const int Life = 3600;

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS resets (hash BLOB PRIMARY KEY, account INTEGER NOT NULL REFERENCES accounts (id), until INTEGER NOT NULL);
        """;

    public override void Register(Answers on)
    {
        on.Anyone<CRequestCredentials>(Protocol.C_REQUEST_CREDENTIALS, Request);
        on.LetterGet("/account/password", request => Page(request, $"""
            <form method="post"><label>{Text(request.Query("lang"), "LB_SERVER_NEW_PASSWORD")} <input type="password" name="password" minlength="3" maxlength="60" required autofocus></label>
            <button>{Text(request.Query("lang"), "LB_SERVER_SAVE")}</button></form>
            """));
        on.SlowLetterPost("/account/password", SetPassword);
    }

    void Request(Connection from, CRequestCredentials m)
    {
        var account = Accounts.Find(m.userName) ?? Accounts.FindByEmail(m.email);
        bool allowed = Game.Feature<Guessing>().Allows(from.From, "reset");
        Game.Feature<Guessing>().Failed(from.From, "reset"); // every request counts: nobody's mailbox is to be filled
        if (allowed && account?.Email != null) Write(account, from.Language);
        from.Send(new SRequestCredentialsResult { success = allowed && account?.Email != null, showError = account?.Email == null });
    }

    /// <summary>To a player whose address is known.</summary>
    public void Write(Account account, string language)
    {
        string ticket = Secrets.New();
        Db.Run("DELETE FROM resets WHERE until < @0", Clock.Seconds);
        Db.Run("INSERT INTO resets VALUES (@0, @1, @2)", Hash(ticket), account.Id, Clock.Seconds + Life);
        Game.Feature<Outbox>().Write(account.Email!, language, "LB_SERVER_PASSWORD_LETTER", account.Name,
            $"{Game.Addresses.Letters}account/password?ticket={ticket}&lang={language}");
    }

    async Task<Reply> SetPassword(WebRequest request)
    {
        string? ticket = request.Query("ticket"), password = request.Form("password");
        if (ticket == null || !Entrance.IsPassword(password)) return Say("LB_PASSWORD_ERROR");
        bool done = await Game.Thread.Run(() => Find(ticket)) != null;
        if (done)
        {
            string hash = await Accounts.FewAtOnce(() => Accounts.HashPassword(password));
            done = await Game.Thread.Run(() => Use(ticket, hash));
        }
        return Say(done ? "LB_SERVER_PASSWORD_SET" : "LB_SERVER_OLD_LINK");

        Reply Say(string text) => Page(request, $"<p>{Text(request.Query("lang"), text)}</p>");
    }

    Account? Find(string ticket)
        => Accounts.Find(Db.Value<int>("SELECT account FROM resets WHERE hash = @0 AND until >= @1", Hash(ticket), Clock.Seconds));

    bool Use(string ticket, string passwordHash) => Db.Transaction(() =>
    {
        if (Find(ticket) is not { } account) return false;
        Db.Run("DELETE FROM resets WHERE hash = @0", Hash(ticket));
        Accounts.SetPassword(account, passwordHash);
        Accounts.Revoke(account);
        Game.Feature<Sessions>().EndOthers(account);
        return true;
    });

    static byte[] Hash(string ticket) => SHA256.HashData(Encoding.UTF8.GetBytes(ticket));

    Reply Page(WebRequest request, string body) => Reply.Page(Content.Known(request.Query("lang")), body);
}
