namespace Orb.Bingo.Game;

/// <summary>What is made again for each round, in this order.</summary>
public enum RoundStep { Rules, FreeCards, Layouts, Cards, BuyPanel }

/// <summary>
/// Sets the game screen up when the server tells the rules of a round, before other subscribers of that message hear of it.
/// </summary>
public interface IRoundSetup
{
    /// <summary>Completed while nothing is being made. Whatever the server says about the cards has to wait for it.</summary>
    Task Ready { get; }

    /// <summary>A step begins when the one before it has ended; those of one kind run as they were added.</summary>
    void Add(RoundStep step, Func<RoundConfigSync, Task> work);
}

public class RoundSetup : IRoundSetup, IDisposable
{
    readonly IMessageSubscriber messageSubscriber;
    readonly List<(RoundStep Step, Func<RoundConfigSync, Task> Work)> steps = [];

    public RoundSetup(IMessageSubscriber messageSubscriber)
    {
        this.messageSubscriber = messageSubscriber;
        messageSubscriber.Subscribe<IRoundConfig>(OnRoundConfig);
    }

    public Task Ready { get; private set; } = Task.CompletedTask;

    public void Add(RoundStep step, Func<RoundConfigSync, Task> work)
        => steps.Insert(steps.FindLastIndex(s => s.Step <= step) + 1, (step, work));

    public void Dispose() => messageSubscriber.UnsubscribeAll(this);

    void OnRoundConfig(IRoundConfig message) => Ready = SetUp(Ready, ((RoundConfigSync)message).Clone());

    /// <summary>What fails must not keep the rest of the screen from its next round.</summary>
    async Task SetUp(Task before, RoundConfigSync config)
    {
        await before;
        foreach (var (_, work) in steps.ToArray())
            try { await work(config); }
            catch (Exception e) { OrbLog.LogException(e); }
    }
}
