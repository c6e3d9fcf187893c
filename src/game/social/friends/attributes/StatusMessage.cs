using Orb.Bingo.HTML;
using Orb.Bingo.PlayerList;
using Orb.Framework.Localization.Core;

namespace Orb.Bingo.Friends.StatusMessage;

/// <summary>What friends say of themselves.</summary>
public interface IFriendsStatusMessageManager
{
    event Action<int, string>? FriendStatusMessageChanged;

    /// <summary>A greeting for those who say nothing.</summary>
    string GetFriendStatusMessage(int userId);
}

public class FriendsStatusMessageManager(
    IMessageSubscriber messageSubscriber,
    ILocalizationManager _localizationManager,
    IHTMLManager _htmlManager)
    : PlayerAttribute<SUpdatePlayerStatusMsgSync, string>(messageSubscriber), IFriendsStatusMessageManager
{
    public event Action<int, string>? FriendStatusMessageChanged;

    public string GetFriendStatusMessage(int userId) =>
        Knows(userId, out var text)
            ? _htmlManager.DecodeSpecialCharacters(text)
            : _localizationManager.GetTextValue("LB_DEFAULT_PERSONAL_MSG");

    protected override void OnMessage(SUpdatePlayerStatusMsgSync m)
    {
        var (id, text) = (m.UserId, m.StatusMessage);
        if (!string.IsNullOrEmpty(text) && Changed(id, text))
            FriendStatusMessageChanged?.Invoke(id, _htmlManager.DecodeSpecialCharacters(text));
    }
}

public class SUpdatePlayerStatusMsgSync : Message, IBuddyNewsSync
{
    public int UserId;

    /// <summary>It travels escaped.</summary>
    public string? StatusMessage;

    public void Take(SUpdateBuddy u) => (UserId, StatusMessage) = (u.buddyId, u.statusMsg);
}

public class SBuddyListHandler : BuddyListHandler<SUpdatePlayerStatusMsgSync>;

public class SUpdateBuddyHandler : UpdateBuddyHandler<SUpdatePlayerStatusMsgSync>;

public class FriendsStatusMessageInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<FriendsStatusMessageManager>();
}
