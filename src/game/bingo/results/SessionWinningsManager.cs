using Orb.Bingo.Winners;

namespace Orb.Bingo.SessionWinnings;

/// <summary>What the player has won since he signed in.</summary>
public class SWinstSync : Message, IMessageSync
{
    public long Balance;
}

public class SWinstHandler() : PlatformSyncHandler<SWinstSync, Msg.LongM>(BingoProtocol.S_WINST)
{
    protected override void Fill(SWinstSync to, Msg.LongM from) => to.Balance = from.Value;
}

public class SessionWinningsManager : ISessionWinningsManager
{
    readonly IMessageSubscriber _messageSubscriber;

    public SessionWinningsManager(IMessageSubscriber messageSubscriber)
    {
        _messageSubscriber = messageSubscriber;
        messageSubscriber.Subscribe<SWinstSync>(OnWinst);
    }

    public event Action<long>? CurrentUserWonCoinsChanged;
    public long CurrentUserWonCoins { get; private set; }

    public void Clear() => CurrentUserWonCoins = 0;
    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    void OnWinst(SWinstSync m)
    {
        if (m.Balance == CurrentUserWonCoins) return;
        CurrentUserWonCoins = m.Balance;
        CurrentUserWonCoinsChanged?.Invoke(m.Balance);
    }
}

public class SessionWinningsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<SessionWinningsManager>();
}
