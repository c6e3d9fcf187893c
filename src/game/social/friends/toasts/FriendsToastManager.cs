using Orb.Bingo.Collections;
using Orb.Bingo.Friends.Online;
using Orb.Bingo.Toast;
using Orb.Common.CurrentUser;
using Orb.Common.SoundEngine;
using Orb.Framework.Clearable;
using Orb.Framework.Configs.Configs;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;

namespace Orb.Bingo.Friends.Toast;

public class FriendsToastConfig : Config
{
    /// <summary>Seconds for which the notice of a finished collection stays.</summary>
    [Config(Name = "FRIEND_COLLECTION_NOTIFY_AUTOHIDE_DELAY_SEC")] public int FriendWonToastDelay { get; set; } = 5;
}

public class FriendsToastUserConfig : PropertyUserConfig
{
    [UserConfigProperty("USER_CFG_DISABLE_FRIEND_WON_NOTIFY", false, false)] public ReactiveProperty<bool> FriendWonNotifyDisabled { get; } = new();
    [UserConfigProperty("USER_CFG_DISABLE_BUDDY_IS_ONLINE_NOTIFY", false, false)]
    public ReactiveProperty<bool> FriendOnlineNotifyDisabled { get; } = new();
}

public interface IFriendsToastManager : IDisposable, IClearable;

/// <summary>Decides which news of friends the player is told at once.</summary>
public class FriendsToastManager : IFriendsToastManager
{
    readonly IToastManager _toastManager;
    readonly IFriendsManager _friendsManager;
    readonly IFriendsOnlineManager _friendsOnlineManager;
    readonly IMessageSubscriber _messageSubscriber;
    [Inject] readonly ICollectionsManager _collectionsManager = null!;
    [Inject] readonly ISoundManager _soundManager = null!;
    [Inject] readonly FriendsToastUserConfig _userConfig = null!;

    /// <summary>Whose requests the player has been told of.</summary>
    readonly HashSet<int> _asked = [];

    /// <summary>Whose friendship has begun this moment: that they are there is no news of its own.</summary>
    readonly HashSet<int> _newcomers = [];

    public FriendsToastManager(IToastManager toastManager, IFriendsManager friendsManager, IFriendsOnlineManager friendsOnlineManager,
        IMessageSubscriber messageSubscriber)
    {
        _toastManager = toastManager;
        _friendsManager = friendsManager;
        _friendsOnlineManager = friendsOnlineManager;
        _messageSubscriber = messageSubscriber;
        _friendsManager.FriendAcceptedInvite += ShowFriendAddedToast;
        _friendsManager.FriendAdded += OnFriendAdded;
        _friendsManager.IncomingFriendInvite += ShowIncomingFriendInviteToast;
        _friendsManager.FriendRemoved += OnFriendRemoved;
        _friendsOnlineManager.FriendOnlineStatusChanged += ShowFriendOnlineToast;
        _messageSubscriber.Subscribe<SShareThatIWonGameSync>(ShowFriendWonToast);
        _messageSubscriber.Subscribe<SShareThatIWonCollectionSync>(ShowFriendFinishedCollectionToast);
        _messageSubscriber.Subscribe<SGratsSync>(ShowFriendGratsToast);
    }

    public void Dispose()
    {
        _friendsManager.FriendAcceptedInvite -= ShowFriendAddedToast;
        _friendsManager.FriendAdded -= OnFriendAdded;
        _friendsManager.IncomingFriendInvite -= ShowIncomingFriendInviteToast;
        _friendsManager.FriendRemoved -= OnFriendRemoved;
        _friendsOnlineManager.FriendOnlineStatusChanged -= ShowFriendOnlineToast;
        _messageSubscriber.UnsubscribeAll(this);
    }

    public void Clear() => _asked.Clear();

    void ShowFriendAddedToast(BasicPlayer player) => _toastManager.OpenToast(new FriendAddedToastOpenData(player.Id, player.Name));

    void ShowIncomingFriendInviteToast(BasicPlayer player)
    {
        if (_asked.Add(player.Id)) _toastManager.OpenToast(new IncomingFriendInviteToastOpenData(player.Id, player.Name));
    }

    void OnFriendAdded(int id)
    {
        _newcomers.Add(id);
        if (_newcomers.Count == 1) Tween.Call(1, _newcomers.Clear);
    }

    void OnFriendRemoved(int id) => _asked.Remove(id);

    void ShowFriendOnlineToast(int id, OnlineInformation information)
    {
        if (!information.Online || _newcomers.Contains(id) || _userConfig.FriendOnlineNotifyDisabled.Value
            || _friendsManager.GetFriend(id) is not { } friend) return;
        _soundManager.PlayGroupSound(AudioGroup.SfxMain, "buddyonline");
        _toastManager.OpenToast(new FriendOnlineToastOpenData(friend.Name, information.GameId));
    }

    void ShowFriendWonToast(SShareThatIWonGameSync m)
    {
        if (!_userConfig.FriendWonNotifyDisabled.Value && _friendsManager.GetFriend(m.UserId) is { } friend)
            _toastManager.OpenToast(new FriendWonToastOpenData(friend.Id, friend.Name, m.Type));
    }

    void ShowFriendFinishedCollectionToast(SShareThatIWonCollectionSync m)
    {
        if (!_userConfig.FriendWonNotifyDisabled.Value && _friendsManager.GetFriend(m.UserId) is { } friend
            && _collectionsManager.GetCollection(m.CollectionId) is { } collection)
            _toastManager.OpenToast(new FriendFinishedCollectionToastOpenData(friend.Id, friend.Name, collection.Name));
    }

    void ShowFriendGratsToast(SGratsSync m)
    {
        if (_friendsManager.GetFriend(m.SenderUserId) is { } friend) _toastManager.OpenToast(new FriendGratsToastOpenData(friend.Name));
    }
}

public class FriendsToastInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindToast<FriendAddedToastController, FriendAddedToastView, FriendAddedToastOpenData>();
        Container.BindToast<IncomingFriendInviteToastController, IncomingFriendInviteToastView, IncomingFriendInviteToastOpenData>();
        Container.BindToast<FriendOnlineToastController, FriendOnlineToastView, FriendOnlineToastOpenData>();
        Container.BindToast<FriendWonToastController, FriendWonToastView, FriendWonToastOpenData>();
        Container.BindToast<FriendFinishedCollectionToastController, FriendFinishedCollectionToastView, FriendFinishedCollectionToastOpenData>();
        Container.BindToast<FriendGratsToastController, FriendGratsToastView, FriendGratsToastOpenData>();
        Container.Bind<FriendsToastManager>();
    }
}
