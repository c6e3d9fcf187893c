namespace Orb.Server;

/// <summary>
/// Tells the room when somebody becomes a member, and himself when that ends. Clients keep what they have until their next start, so
/// the server does, too.
/// </summary>
public sealed class Memberships(Game game) : Feature(game)
{
    /// <summary>Whoever changes rooms is back sooner.</summary>
    static readonly TimeSpan gone = TimeSpan.FromSeconds(30);

    /// <summary>Players here whose membership goes on.</summary>
    readonly HashSet<int> members = [];

    public override void Start() => Game.Thread.Every(TimeSpan.FromSeconds(1), TellEnded);

    public override void SignedIn(Player player) => Remember(player);

    public override void Left(Player player)
    {
        members.Remove(player.Id);
        Game.Thread.After(gone, () =>
        {
            if (!Game.Players.ContainsKey(player.Id)) player.Account.KeepsMembership = false;
        });
    }

    /// <param name="level">0 none, 1 member, 2 super member.</param>
    /// <param name="until">In Unix seconds.</param>
    public void Set(Player player, int level, long until)
    {
        Accounts.SetMembership(player.Account, level, until);
        Tell(player);
    }

    /// <summary>
    /// Adds bought days to those that are left. A day of a member is half a day of a super member, and nobody becomes less than he is.
    /// </summary>
    public void Extend(Account account, int level, int days)
    {
        int present = account.SuperVip ? 2 : account.Vip ? 1 : 0, next = Math.Max(present, level);
        long left = present == 0 ? 0 : Math.Max(0, account.MemberUntil - Clock.Seconds), more = days * 86400L;
        if (present == 1 && next == 2) left /= 2;
        if (level < next) more /= 2;
        Accounts.SetMembership(account, next, Clock.Seconds + left + more);
    }

    void TellEnded()
    {
        foreach (int id in members.ToList())
            if (Game.Players.GetValueOrDefault(id) is { Account.HasTimeLeft: false } player)
            {
                // The client asks the web service then, which says that it is over.
                members.Remove(id);
                player.Send(Describe(player));
            }
    }

    public void Tell(Player player)
    {
        Remember(player);
        player.Room!.Send(Describe(player));
        Game.Feature<Levels>().Tell(player);
        Game.Feature<Presence>().Changed(player.Id);
    }

    static SUpdatePlayerVIPStatus Describe(Player player)
        => new() { uid = player.Id, vip = player.Account.Vip, svip = player.Account.SuperVip, icon = player.Account.Icon };

    void Remember(Player player)
    {
        var account = player.Account;
        account.KeepsMembership = account.Vip;
        if (account is { KeepsMembership: true, HasTimeLeft: true }) members.Add(player.Id);
        else members.Remove(player.Id);
    }
}
