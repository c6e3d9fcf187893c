namespace Orb.Server;

/// <summary>What the operator's own people may do to players.</summary>
public sealed class Moderation(Game game) : Feature(game)
{
    const int LongestBan = 10 * 365 * 24 * 60, MaxReason = 200;

    public override void Register(Answers on) => on.Staff<CReqBan>(Protocol.C_REQ_BAN, Ban);

    void Ban(Player by, CReqBan m)
    {
        if (m.duration <= 0 || Accounts.Find(m.playerName) is not { Staff: Staff.None } account) return;
        if (!m.ban)
        {
            Game.Feature<Silences>().Add(account, Math.Min(m.duration, LongestBan) * 60_000L, m.reason, m.stealthMode, m.lang);
            if (!m.stealthMode)
                by.Room!.Send(new SPlayerBanned { playerName = account.Name, duration = m.duration, reason = m.reason ?? "" });
            return;
        }
        var answer = new AckBan { adminId = by.Id, userId = account.Id, userName = account.Name, alreadyBanned = account.Banned };
        if (!account.Banned)
        {
            int minutes = Math.Min(m.duration, LongestBan);
            string reason = m.reason?[..Math.Min(m.reason.Length, MaxReason)] ?? "";
            Accounts.Ban(account, Clock.Seconds + minutes * 60L, reason);
            if (!m.stealthMode)
                by.Room!.Send(new SPlayerBanned { ban = true, playerName = account.Name, duration = minutes, reason = reason });
            if (Game.Players.GetValueOrDefault(account.Id) is { } player)
            {
                player.Send(new Msg.Int(Protocol.S_BANNED_2, account.Id));
                Game.Feature<Sessions>().Leave(player.Connection);
            }
        }
        by.Send(answer);
    }
}
