using Orb.Bingo.PlayerList.ActiveItems;
using Orb.Bingo.PlayerList.Clan;
using Orb.Bingo.PlayerList.Coins;
using Orb.Bingo.PlayerList.ContextMenu.Mobile;
using Orb.Bingo.PlayerList.Membership;
using Orb.Common.Clan;
using Orb.Common.CurrentUser;
using Orb.Framework.Core.Pool;
using Orb.Framework.UI.VirtualList;
using Orb.Game.Kit;

namespace Orb.Bingo.PlayerList.Mobile;

/// <summary>The players of the room, members and rich ones first. News change a row at once, and its place when somebody comes.</summary>
public class PlayerListController : ListController<PlayerListItemModel, PlayerListItemView>
{
    public const string Template = "PlayerList";

    [Inject] readonly IPlayerContextMenuManager _playerContextMenuManager = null!;
    [Inject] readonly IPlayerListManager _playerListManager = null!;
    [Inject] readonly IPlayerListClanManager _playerListClanManager = null!;
    [Inject] readonly ClansConfig _clansConfig = null!;
    [Inject] readonly IPlayerListCoinsManager _playerListCoinsManager = null!;
    [Inject] readonly IPlayerListMembershipManager _playerListMembershipManager = null!;
    [Inject] readonly IPlayerListActiveItemsManager _playerListActiveItemsManager = null!;

    readonly PlayerListItemComparer _playerListItemComparer = new();
    readonly List<PlayerListItemModel> _players = [];
    [NotCopied] Action? _leave;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("PlayerList").Stretch();
        var list = node.Add<PlayerListController>();
        list.ScrollRect = Kit.ScrollWindow<ScrollView>(node, dark: true);
        list.Spacing = 5;
        return node;
    }

    /// <summary>Shows what is, and what becomes of it.</summary>
    public void Follow()
    {
        Init(new PoolWrapper<PlayerListItemView, PlayerListItemModel>(
            new ComponentExpandablePool<PlayerListItemView>(PlayerListItemView.Build)));
        _playerListManager.PlayerListUpdated += Synchronise;
        _playerListManager.PlayerListCleared += OnPlayerListCleared;
        _playerListManager.PlayerAdded += OnPlayerAdded;
        _playerListManager.PlayerRemoved += OnPlayerRemoved;
        _playerListClanManager.PlayerClanChanged += OnPlayerClanChanged;
        _playerListCoinsManager.PlayerCoinsAmountChanged += OnPlayerCoinsChanged;
        _playerListMembershipManager.UserMembershipChanged += OnPlayerMembershipChanged;
        _playerListActiveItemsManager.PlayerActiveItemUpdatedEvent += OnPlayerActiveItemUpdated;
        Synchronise(_playerListManager.GetPlayers());
        _leave = () =>
        {
            _playerListManager.PlayerListUpdated -= Synchronise;
            _playerListManager.PlayerListCleared -= OnPlayerListCleared;
            _playerListManager.PlayerAdded -= OnPlayerAdded;
            _playerListManager.PlayerRemoved -= OnPlayerRemoved;
            _playerListClanManager.PlayerClanChanged -= OnPlayerClanChanged;
            _playerListCoinsManager.PlayerCoinsAmountChanged -= OnPlayerCoinsChanged;
            _playerListMembershipManager.UserMembershipChanged -= OnPlayerMembershipChanged;
            _playerListActiveItemsManager.PlayerActiveItemUpdatedEvent -= OnPlayerActiveItemUpdated;
        };
    }

    protected override void OnDestroy()
    {
        _leave?.Invoke();
        base.OnDestroy();
    }

    void Synchronise(IEnumerable<BasicPlayer> players)
    {
        _players.Clear();
        foreach (var player in players) AddNewPlayer(player);
        Show();
    }

    void Show()
    {
        _players.Sort(_playerListItemComparer);
        Fill(_players, update: true);
    }

    void AddNewPlayer(BasicPlayer player)
    {
        var model = new PlayerListItemModel(player);
        model.OnItemClick += _playerContextMenuManager.ShowPlayerContextMenu;
        UpdateClan(model, _playerListClanManager.GetPlayerClan(player.Id));
        model.UpdateCoinData(_playerListCoinsManager.GetPlayerCoins(player.Id));
        model.UpdateMembershipData(_playerListMembershipManager.GetUserMembership(player.Id));
        model.UpdateAvatarFrame(
            _playerListActiveItemsManager.GetUserActiveItemByTypeId(player.Id, _playerListActiveItemsManager.CommonAvatarFrameTypeId));
        _players.Add(model);
    }

    void OnPlayerListCleared()
    {
        _players.Clear();
        Show();
    }

    void OnPlayerAdded(BasicPlayer player, string? showCase)
    {
        AddNewPlayer(player);
        Show();
    }

    void OnPlayerRemoved(long id) => RemoveAll(p => p.Player.Id == id);

    PlayerListItemModel? Find(int id) => _players.Find(p => p.Player.Id == id);

    void OnPlayerClanChanged(int id, PlayerListClan clan)
    {
        if (Find(id) is { } player) UpdateClan(player, clan);
    }

    void UpdateClan(PlayerListItemModel model, PlayerListClan clan)
    {
        if (_clansConfig.EnableOtherPlayerClanIcon) model.UpdateClanData(clan);
    }

    void OnPlayerCoinsChanged(int id, long coins) => Find(id)?.UpdateCoinData(coins);
    void OnPlayerMembershipChanged(int id, Flags membership) => Find(id)?.UpdateMembershipData(membership);

    void OnPlayerActiveItemUpdated(int id, int type, long item)
    {
        if (type == _playerListActiveItemsManager.CommonAvatarFrameTypeId) Find(id)?.UpdateAvatarFrame(item);
    }

    [ViewSample(Template)]
    static void Sample(Node view)
    {
        view.At(974, 221, 340, 423);
        PlayerListItemView[] rows =
        [
            PlayerListItemView.Sample(1, "Captain_Bo", 4_812_500_000, "Harbour Lights", Flags.SVip),
            PlayerListItemView.Sample(2, "Marlene", 479_500_000, "Harbour Lights", Flags.Vip),
            PlayerListItemView.Sample(3, "Tessa", 126_400_000, "Night Owls"), PlayerListItemView.Sample(4, "Jonas", 88_000_000),
            PlayerListItemView.Sample(5, "Emma", 61_200_000, "Night Owls"),
            PlayerListItemView.Sample(6, "Wim", 12_750_000),
        ];
        var content = view.Get<PlayerListController>()!.ScrollRect.Content!;
        for (var i = 0; i < rows.Length; i++)
        {
            rows[i].Node.SetParent(content);
            rows[i].Node.AnchoredPosition = new(0, -i * 62 - 28.5f);
        }
        rows[1].MarkAsTarget(true);
    }
}
