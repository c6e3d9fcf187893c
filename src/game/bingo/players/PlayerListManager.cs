using Orb.Common.CurrentUser;

namespace Orb.Bingo.PlayerList;

public class PlayerListManager : IPlayerListManager, IDisposable
{
    readonly Dictionary<long, BasicPlayer> _playersById = [];
    readonly Dictionary<string, BasicPlayer> _playersByName = [];
    readonly IMessageSubscriber _messageSubscriber;
    readonly PlayerFactory _playerFactory;

    public PlayerListManager(IMessageSubscriber messageSubscriber, PlayerFactory playerFactory)
    {
        (_messageSubscriber, _playerFactory) = (messageSubscriber, playerFactory);
        _messageSubscriber.Subscribe<SUpdatePlayersSync>(OnPlayersUpdated);
        _messageSubscriber.Subscribe<SUpdatePlayerGameSync>(OnGameUpdated);
        _messageSubscriber.Subscribe<SAddPlayerSync>(OnPlayerAdded);
        _messageSubscriber.Subscribe<SRemovePlayerSync>(OnPlayerRemoved);
    }

    public event Action<BasicPlayer, string?>? PlayerAdded;
    public event Action<long>? PlayerRemoved;
    public event Action<IEnumerable<BasicPlayer>>? PlayerListUpdated;
    public event Action<long, int>? PlayerGameUpdated;
    public event Action<int>? PlayersCountChanged;
    public event Action? PlayerListCleared;

    public int GetPlayersCount() => _playersById.Count;
    public BasicPlayer? GetById(long id) => _playersById.GetValueOrDefault(id);
    public BasicPlayer? GetByName(string name) => _playersByName.GetValueOrDefault(name);
    public IEnumerable<BasicPlayer> GetPlayers() => _playersById.Values;
    public BasicPlayer GetPlayerByIndex(int i) => _playersById.Values.ElementAt(i);

    public void Clear()
    {
        _playersByName.Clear();
        _playersById.Clear();
        PlayerListCleared?.Invoke();
    }

    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    /// <summary>Who is already there stays as he is.</summary>
    void OnPlayerAdded(SAddPlayerSync m)
    {
        if (m.Player is not { } entry || _playersById.ContainsKey(entry.uid)) return;
        var showcase = entry.showcase;
        var player = _playerFactory.Create(entry.uid, "");
        player.NormalSet(entry);
        _playersByName[player.Name] = player;
        _playersById[player.Id] = player;
        PlayersCountChanged?.Invoke(_playersById.Count);
        PlayerAdded?.Invoke(player, showcase);
    }

    void OnPlayerRemoved(SRemovePlayerSync m)
    {
        if (!_playersById.Remove(m.UserId, out var player)) return;
        // The name may have gone to somebody who came later.
        if (_playersByName.GetValueOrDefault(player.Name) == player) _playersByName.Remove(player.Name);
        PlayerRemoved?.Invoke(player.Id);
        PlayersCountChanged?.Invoke(_playersById.Count);
    }

    void OnPlayersUpdated(SUpdatePlayersSync m) => PlayerListUpdated?.Invoke(GetPlayers());

    void OnGameUpdated(SUpdatePlayerGameSync m)
    {
        var (id, gameId) = (m.Id, m.GameId);
        if (GetById(id) is not { } player) return;
        player.GameId = gameId;
        PlayerGameUpdated?.Invoke(id, gameId);
    }
}

public class PlayerListInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<PlayerListManager>();
}
