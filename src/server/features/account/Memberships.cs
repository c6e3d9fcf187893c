namespace Orb.Server;

/// <summary>Tells the room when somebody becomes a member, and when that ends.</summary>
public sealed class Memberships(Game game) : Feature(game)
{
    /// <summary>Players here whom everybody takes for members.</summary>
    readonly HashSet<int> members = [];

    public override void Start() => Game.Thread.Every(TimeSpan.FromSeconds(1), TellEnded);

    public override void SignedIn(Player player) => Remember(player);
    public override void Left(Player player) => members.Remove(player.Id);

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
        long left = present == 0 ? 0 : account.MemberUntil - Clock.Seconds, more = days * 86400L;
        if (present == 1 && next == 2) left /= 2;
        if (level < next) more /= 2;
        Accounts.SetMembership(account, next, Clock.Seconds + left + more);
    }

    void TellEnded()
    {
        foreach (int id in members.ToList())
            if (Game.Players.GetValueOrDefault(id) is { Account: { Vip: false, SuperVip: false } } player)
                Tell(player);
    }

    public void Tell(Player player)
    {
        Remember(player);
        player.Room!.Send(new SUpdatePlayerVIPStatus
        { uid = player.Id, vip = player.Account.Vip, svip = player.Account.SuperVip, icon = player.Account.Icon });
        Game.Feature<Presence>().Changed(player.Id);
    }

    void Remember(Player player)
    {
        if (player.Account.Vip || player.Account.SuperVip) members.Add(player.Id);
        else members.Remove(player.Id);
    }
}
