namespace Orb.Server;

/// <summary>
/// How a player signs in, as far as he can change it himself: password, other companies' accounts, and the end of it all.
/// </summary>
public sealed class AccountChanges(Game game) : Feature(game)
{
    Users Users => Game.Feature<Users>();
    Identities Identities => Game.Feature<Identities>();

    public override void Register(Answers on)
    {
        Users.Own(on.Get, "/users/{id:int}/sso", (account, _) => Reply.Json(new { sso = Identities.Links(account) }));
        Users.Own(on.Post, "/users/{id:int}/sso/disconnect", Unlink);
        Users.Own(on.Post, "/users/{id:int}/account/cancel", Cancel);
        on.SlowPut("/users", SetPassword);
    }

    Reply Unlink(Account account, WebRequest request)
    {
        // Whoever has no password would be locked out.
        if (Accounts.PasswordHash(account) == null)
            return Reply.Json(new { result = false, success = false, error = Text(Users.Language(account), "LB_SERVER_PASSWORD_FIRST") });
        Identities.Unlink(account, request.Form("ssoProvider"));
        return Reply.Json(new { result = true, success = true });
    }

    async Task<Reply> SetPassword(WebRequest request)
    {
        string? email = request.Form("email"), password = request.Form("password"), credential = request.Form("oldPassword");
        var (account, refusal) = await Game.Thread.Run(() => Check());
        if (refusal != null) return refusal;
        string hash = await Accounts.FewAtOnce(() => Accounts.HashPassword(password!));
        return await Game.Thread.Run(() =>
        {
            // Others went on meanwhile.
            if (Check().Refusal is { } late) return late;
            string? before = account!.Email;
            Db.Transaction(() =>
            {
                Accounts.Register(account, null, email ?? before!, hash);
                Accounts.RevokeOthers(account, credential!);
            });
            TellFormerAddress(account, before);
            Game.Feature<Sessions>().EndOthers(account, request.AccessToken);
            return Reply.Json(new { result = true, code = 0 });
        });

        (Account? Account, Reply? Refusal) Check()
        {
            if (Users.Owner(request) is not { } owner || owner.Id.ToString() != request.Form("userId")) return (null, Users.NoAccess);
            (string Field, string Text)? problem =
                !Entrance.IsEmail(email ?? owner.Email) ? ("email", "LB_INCORRECT_EMAIL")
                : Accounts.FindByEmail(email) is { } other && other != owner ? ("email", "LB_SERVER_EMAIL_TAKEN")
                : !Entrance.IsPassword(password) ? ("password", "LB_PASSWORD_ERROR")
                : !Accounts.Owns(owner, credential) ? ("oldPassword", "LB_SERVER_WRONG_PASSWORD") : null;
            return (owner,
                problem is { } p
                    ? Reply.Json(new
                    { result = false, error = new Dictionary<string, string> { [p.Field] = Text(Users.Language(owner), p.Text) } })
                    : null);
        }
    }

    /// <summary>Whoever has moved the account: its owner still reads his old mail.</summary>
    public void TellFormerAddress(Account account, string? before)
    {
        if (!string.IsNullOrEmpty(before) && !before.Equals(account.Email, StringComparison.OrdinalIgnoreCase))
            Game.Feature<Outbox>().Write(before, Users.Language(account), "LB_SERVER_EMAIL_MOVED_LETTER", account.Name);
    }

    Reply Cancel(Account account, WebRequest request)
    {
        Db.Transaction(() =>
        {
            Accounts.Close(account);
            Identities.Unlink(account);
            foreach (string table in new[] { "profiles", "avatar_pictures" })
                Db.Run($"DELETE FROM {table} WHERE account = @0", account.Id);
        });
        Game.Feature<Friends>().Forget(account.Id);
        Game.Feature<Clans>().Forget(account.Id);
        Users.ForgetTokens(account);
        return Reply.Json(new { accountMarkedForCancel = true });
    }
}
