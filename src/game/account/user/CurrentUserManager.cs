using Orb.Common.Client.data.list;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Timers;

namespace Orb.Common.CurrentUser;

public class CurrentUserManager : ICurrentUserManager
{
    const int Day = 24 * 60 * 60;

    readonly List<ItemListener> _listeners = [];
    readonly CurrentUserConfig _currentUserConfig;
    readonly Container _container;

    public CurrentUserManager(CurrentUserConfig currentUserConfig, IMessageSubscriber messageSubscriber, Container container)
    {
        (_currentUserConfig, _container) = (currentUserConfig, container);
        Me = new(-1, this);
        new MessagesProcessor(this, container).Listen(messageSubscriber);
    }

    public event Action? PlayerDataSet;

    public BasicPlayer Me { get; private set; }

    public void SetMe(BasicPlayer me)
    {
        Me = me;
        PlayerDataSet?.Invoke();
    }

    public int Id { get => Me.Id; set => Me.Id = value; }
    public int GameId { get => Me.GameId; set => Me.GameId = value; }

    public bool IsCurrentPlayer(long id) => id == Me.Id;
    public bool IsCurrentPlayer(string? name) => _container.Resolve<Bingo.CurrentUser.ICurrentUserManager>().IsCurrentPlayer(name);
    public bool IsCurrentPlayer(BasicPlayer player) => player == Me;

    public void ResetUserData() => SetMe(new(-1, this));

    public int GetDaysSinceRegistration() =>
        _currentUserConfig.UsersRegistrationDateUnix == 0
            ? 0
            : (int)((Epoch.Device.GetUtcNow().ToUnixTimeSeconds() - _currentUserConfig.UsersRegistrationDateUnix) / Day);

    public void AddListener(ItemListener listener)
    {
        _listeners.Add(listener);
        Me.addListener(listener);
    }

    public void RemoveListener(ItemListener listener)
    {
        _listeners.Remove(listener);
        Me.removeListener(listener);
    }

    public void AddResetListener(Action listener) => Me.OnReset += listener;
    public void FireOnChange() => Me.FireOnChange();

    public void Clear()
    {
        Me.Reset();
        ResetUserData();
        foreach (var listener in _listeners.ToArray()) RemoveListener(listener);
    }
}

public class CurrentUserConfig : Config
{
    /// <summary>In Unix seconds; 0 is unknown.</summary>
    [Config(Name = "MY_REG_DATE")]
    public int UsersRegistrationDateUnix { get; set; }
}

public class CurrentUserInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<CurrentUserManager>();
        Container.Bind<PlayerFactory>().Lazy();
    }
}
