using System.Globalization;
using Orb.Bingo.AvatarFrame;
using Orb.Bingo.Client.Logger;
using Orb.Bingo.Friends;
using Orb.Bingo.PlayerList;
using Orb.Common.AvatarSquare;
using Orb.Common.Client;
using Orb.Common.Client.gui.ugui;
using Orb.Common.CurrentUser;
using Orb.Framework.Avatars;
using Orb.Framework.Avatars.Proxy;
using Orb.Framework.Core.AssetDownloading;
using Orb.Framework.Core.Timers;
using Orb.Framework.UserConfig.ObjectBased.Config;
using static Orb.Common.Client.Features;

namespace Orb.Bingo.Avatar;

public class AvatarManager : IAvatarManager, IDisposable
{
    /// <summary>From this width on an image has a picture of its own.</summary>
    const float Large = 150;

    readonly IAvatarSquareManager _avatarSquareManager;
    readonly IAvatarFrameManager _avatarFrameManager;
    readonly IPlayerListManager _playerListManager;
    readonly IFriendsManager _friendsManager;
    readonly IAssetDownloader<Sprite> _loader;
    readonly IAvatarService _avatarService;
    readonly AvatarAddresses _addresses;
    readonly HashSet<AvatarImageSquare> _large = [];

    public AvatarManager(IAvatarSquareManager avatarSquareManager, IAvatarFrameManager avatarFrameManager,
        IPlayerListManager playerListManager, IFriendsManager friendsManager,
        IAssetDownloader<Sprite> loader, IAvatarService avatarService, AvatarAddresses addresses)
    {
        _avatarSquareManager = avatarSquareManager;
        _avatarFrameManager = avatarFrameManager;
        _playerListManager = playerListManager;
        _friendsManager = friendsManager;
        (_loader, _avatarService, _addresses) = (loader, avatarService, addresses);
        _avatarSquareManager.AvatarReplaced += OnAvatarReplaced;
    }

    public void Dispose() => _avatarSquareManager.AvatarReplaced -= OnAvatarReplaced;

    BasicPlayer? Find(string name) => _playerListManager.GetByName(name) ?? _friendsManager.GetFriend(name);

    // ---- pictures

    public AvatarView Show(Node parent, string playerName, bool showName, bool showLevel)
    {
        var view = Env.GetPrefab<AvatarView>(AvatarView.Template, parent)!;
        view.Show(_avatarFrameManager, playerName, showName, showLevel);
        return view;
    }

    public string GetAvatarUrlPath(string name, AvatarSize size, int avatarVersion)
    {
        if (avatarVersion < 0 && _playerListManager.GetByName(name) is { } player && _friendsManager.GetFriend(name) is { } friend)
            avatarVersion = Math.Max(player.AvatarVersion, friend.AvatarVersion);
        if (_addresses.Of(name, size) is not { Length: > 0 } address) return "";
        // Where the version isn't known, the picture may be a day old.
        return address + (avatarVersion < 0
            ? "?date=" + Epoch.Device.GetLocalNow().ToString("ddMMyyyy", CultureInfo.InvariantCulture)
            : "?avatarVersion=" + avatarVersion);
    }

    public void ApplyAvatar(IAvatarImage? image, string name, int avatarVersion)
    {
        if (image is not AvatarImageSquare square) return;
        if (string.IsNullOrEmpty(name)) square.ResetAvatar();
        else if (square.Node.Size.X <= Large) _avatarSquareManager.ApplyAvatar(square, name, avatarVersion);
        else
        {
            square.PlayerName = name;
            _large.RemoveWhere(i => !i.Exists());
            _large.Add(square);
            LoadLarge(square, name, avatarVersion);
        }
    }

    async void LoadLarge(AvatarImageSquare image, string name, int avatarVersion)
    {
        var address = GetAvatarUrlPath(name, AvatarSize.SQUARE_NORMAL_SIZE, avatarVersion);
        // Several records of one player may tell the same.
        if (image.Address == address) return;
        image.Address = address;
        var result = await _loader.Download(address);
        if (result.Data == null)
            OrbLog.LogWarning(OrbLogType.Avatar, "Failed to download avatar icon '{0}'. Path = {1},  error:{2}", name, address,
                result.ErrorMessage);
        // Meanwhile it may show somebody else, or a newer picture.
        if (image.Exists() && image.Address == address) image.Show(result.Data?.Render(1));
    }

    void OnAvatarReplaced(BasicPlayer player)
    {
        foreach (var image in _large.Where(i => i.Exists() && i.PlayerName == player.Name))
            LoadLarge(image, player.Name, player.AvatarVersion);
    }

    public void ApplySpecIcon(string name, SpecIconImage icon)
    {
        icon.Node.Active = false;
        Find(name)?.ApplyIcon(icon);
    }

    // ---- new pictures

    public void TakeCameraPhoto(Action? onSuccess, Action<string>? onFail = null)
        => _avatarService.TakeImageFromCamera(Then(onSuccess, onFail), new(TypeToProcess.All));
    public void TakeExistingPhoto(Action? onSuccess, Action<string>? onFail = null)
        => _avatarService.UploadFromGallery(Then(onSuccess, onFail), new(TypeToProcess.Square));
    public void RemovePhoto(Action<string>? onFail = null) => _avatarService.RemoveAvatar(Then(null, onFail));

    public async void StartUploadAvatar(string userName)
    {
        var result = await _loader.Download(GetAvatarUrlPath(userName, AvatarSize.SQUARE_NORMAL_SIZE, -1));
        if (result.Data?.Render(1) is { } picture) _avatarService.UploadAvatar(picture, Then(null, null), new(TypeToProcess.All));
    }

    /// <summary>The server tells the new version a little later; here the picture changes at once.</summary>
    static UploadConfig Then(Action? onSuccess, Action<string>? onFail) => new(() =>
    {
        User.Me.AvatarVersion++;
        onSuccess?.Invoke();
    }, onFail);
}

public class AvatarInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<AvatarAddresses>();
        Container.Bind<AvatarProxy>();
        Container.Bind<AvatarService>();
        Container.Bind<ObjectUserConfig<AvatarData>>();
        Container.Bind<AvatarManager>();
    }
}
