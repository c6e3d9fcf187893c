using Orb.Bingo.CurrentUser.ActiveItems;
using Orb.Bingo.Friends;
using Orb.Bingo.Friends.ActiveItems;
using Orb.Bingo.GameItemsShop;
using Orb.Bingo.PlayerList;
using Orb.Bingo.PlayerList.ActiveItems;
using Orb.Common.Client;
using Orb.Common.Client.content.dialogs.energy.inventory.data;
using Orb.Common.CurrentUser;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Localization.Core;
using SInventorySync = Orb.Bingo.GameItemsShop.SInventorySync;

namespace Orb.Bingo.AvatarFrame;

public class AvatarFrameConfig : Config
{
    [Config(Name = "ENABLE_BINGO_AVATAR_FRAME")] public bool EnableAvatarFrame { get; set; } = true;
    [Config(Name = "DEFAULT_BINGO_AVATAR_FRAME")] public int DefaultAvatarFrameId { get; set; } = -1;
}

/// <summary>The signed-in player uses another frame now.</summary>
public class UpdateAvatarFrameSignal : Signal
{
    public IAvatarFrame? FromAvatarFrame { get; set; }
    public IAvatarFrame? ToAvatarFrame { get; set; }

    public override void Clear() => FromAvatarFrame = ToAvatarFrame = null;
}

sealed class AvatarFrame(int id, string name) : IAvatarFrame
{
    public int Id => id;
    public string Name => name;
    public bool IsAvailable { get; set; } = true;
    public IGameItemExt? AvatarFrameGameItem => Env.GetCollections().GetItem(id);
}

public class AvatarFrameManager : IAvatarFrameManager
{
    readonly List<AvatarFrame> _avatarFrames = [];
    readonly IMessageSubscriber _messageSubscriber;
    readonly ISignalSender _signalSender;
    readonly ILocalizationManager _localizationManager;
    readonly ICurrentUserActiveItemsManager _activeItemsManager;
    readonly IPlayerListManager _playerListManager;
    readonly IPlayerListActiveItemsManager _playerListActiveItemsManager;
    readonly IFriendsManager _friendsManager;
    readonly IFriendsActiveItemsManager _friendsActiveItemsManager;
    readonly IAssetBundleAvatarFrame _assetBundleAvatarFrame;
    readonly AvatarFrameConfig _avatarFrameConfig;
    long _active;

    public AvatarFrameManager(IMessageSubscriber messageSubscriber, ISignalSender signalSender, ILocalizationManager localizationManager,
        ICurrentUserActiveItemsManager activeItemsManager,
        IPlayerListManager playerListManager, IPlayerListActiveItemsManager playerListActiveItemsManager, IFriendsManager friendsManager,
        IFriendsActiveItemsManager friendsActiveItemsManager, IAssetBundleAvatarFrame assetBundleAvatarFrame,
        AvatarFrameConfig avatarFrameConfig)
    {
        _messageSubscriber = messageSubscriber;
        _signalSender = signalSender;
        _localizationManager = localizationManager;
        _activeItemsManager = activeItemsManager;
        (_playerListManager, _playerListActiveItemsManager) = (playerListManager, playerListActiveItemsManager);
        (_friendsManager, _friendsActiveItemsManager) = (friendsManager, friendsActiveItemsManager);
        (_assetBundleAvatarFrame, _avatarFrameConfig) = (assetBundleAvatarFrame, avatarFrameConfig);
        _messageSubscriber.Subscribe<CollectionInfoPackSync>(OnCatalogue);
        _messageSubscriber.Subscribe<SInventorySync>(OnInventory);
        _activeItemsManager.ActiveItemUpdatedEvent += OnActiveItem;
    }

    public IReadOnlyList<IAvatarFrame> AvatarFrames => _avatarFrames;
    public IAvatarFrame? ActiveAvatarFrame => GetAvatarFrame(_active) ?? DefaultActiveFrame;
    public IAvatarFrame? DefaultActiveFrame => GetAvatarFrame(_avatarFrameConfig.DefaultAvatarFrameId);
    public IAvatarFrame? GetAvatarFrame(long id) => _avatarFrames.Find(f => f.Id == id);

    public void Clear() => _active = 0;

    public void Dispose()
    {
        _messageSubscriber.UnsubscribeAll(this);
        _activeItemsManager.ActiveItemUpdatedEvent -= OnActiveItem;
    }

    // ---- which frames there are, and whose they are

    void OnCatalogue(CollectionInfoPackSync m)
    {
        foreach (var item in m.GameItemsAll.Where(i
            => i.typeId == _activeItemsManager.CommonAvatarFrameTypeId && i.gameId == Protocol.GAME_ID_BINGO
            && GetAvatarFrame(i.id) == null))
            _avatarFrames.Add(new(item.id, _localizationManager.GetTextValue("LB_" + item.name)));
    }

    void OnInventory(SInventorySync m)
    {
        foreach (var frame in _avatarFrames) frame.IsAvailable = m.Items.Any(i => i.gameItemId == frame.Id);
        if (!m.ActiveItemsByType.ContainsKey(GameItemType.AvatarFrame) && DefaultActiveFrame is { } frameForAll)
            SetActiveAvatarFrame(frameForAll.Id);
    }

    public void SetActiveAvatarFrame(int frameId) => Env.GetCollections().activateItem(frameId);

    void OnActiveItem(int type, long item)
    {
        if (type != _activeItemsManager.CommonAvatarFrameTypeId || item == _active || GetAvatarFrame(item) is not { } frame) return;
        var signal = _signalSender.GetSignal<UpdateAvatarFrameSignal>();
        (signal.FromAvatarFrame, signal.ToAvatarFrame) = (GetAvatarFrame(_active), frame);
        _active = item;
        _signalSender.Send(signal);
    }

    // ---- on pictures

    public void ApplyFrame(string playerName, AvatarFrameView view)
        => ApplyFrame(_playerListManager.GetByName(playerName) ?? _friendsManager.GetFriend(playerName), view);

    public void ApplyFrame(BasicPlayer? player, AvatarFrameView view)
    {
        if (player != null) view.SetFrame(player, FrameOf(player.Id));
        else if (!view.IsFramed) view.SetMembershipFrame(Flags.Normal);
    }

    /// <summary>Of friends it is known wherever they play.</summary>
    long FrameOf(int player)
    {
        var here = _playerListActiveItemsManager.GetUserActiveItemByTypeId(player, _playerListActiveItemsManager.CommonAvatarFrameTypeId);
        return here > 0
            ? here
            : _friendsActiveItemsManager.GetFriendActiveItemByTypeId(player, _friendsActiveItemsManager.CommonAvatarFrameTypeId);
    }

    public void SetMembership(Flags membership, AvatarFrameView? view, bool enlarged) => view?.SetMembershipFrame(membership);

    /// <summary>What nobody knows looks like the frame for everybody.</summary>
    public void SetAvatarFrame(long frameId, AvatarFrameView? view)
    {
        if (frameId > 0 && view != null && _avatarFrameConfig.EnableAvatarFrame)
            _assetBundleAvatarFrame.GetFrame(GetAvatarFrame(frameId)?.Id ?? 0, view);
    }
}

public class AvatarFrameInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<AssetBundleAvatarFrame>();
        Container.Bind<AvatarFrameManager>();
    }
}
