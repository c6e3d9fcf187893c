using System.Numerics;

namespace Orb.Server;

/// <summary>
/// Somebody at the table has lost his connection: the others wait for him, and vote on going on when his time is over.
/// Bots never lose theirs; a command has it happen.
/// </summary>
public sealed class Seats(Game game) : Feature(game)
{
    const sbyte Connected = 1, Reconnecting = 3, MaxVotes = 1;

    sealed class Problem
    {
        public sbyte[]? Votes;
    }

    public override void Register(Answers on) => on.Player<Msg.Int>(Protocol.C_KICK_VOTE, Vote);

    public void Lose(Player player, int seconds)
    {
        player.Note<Problem>().Votes = [0, 0];
        player.Send(new SConnectionProblem
        {
            name = [player.Name, player.Room!.Occupants.Values.OfType<Bot>().FirstOrDefault()?.Name ?? "Tessa"],
            status = [Connected, Reconnecting], reservedTime = [0, (short)seconds], votes = [0, 0], maxVotes = MaxVotes,
        });
    }

    public void GoOn(Player player)
    {
        player.Note<Problem>().Votes = null;
        player.Send(new Msg(Protocol.S_RESUME_GAME));
    }

    /// <summary>Players vote on others' seats, once.</summary>
    void Vote(Player player, Msg.Int seat)
    {
        if (player.Note<Problem>().Votes is not { } votes || seat.Value < 1 || seat.Value >= votes.Length) return;
        votes[seat.Value] |= 1;
        player.Send(new SKickVote { pos = (sbyte)seat.Value, votes = votes[seat.Value] });
        if (BitOperations.PopCount((byte)votes[seat.Value]) >= MaxVotes)
            Game.Thread.After(TimeSpan.FromSeconds(1), () =>
            {
                if (player.Note<Problem>().Votes == votes) GoOn(player);
            });
    }
}
