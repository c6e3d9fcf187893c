using Orb.Bingo.Friends.Toast;
using Orb.Common.Chat.Command;

namespace Orb.Bingo.Friends;

public class ChatCommandAddBuddy(IFriendsManager _friendsManager)
    : ChatCommand(["addBuddy", "add"], ["/add {userName}"], "Adds user to your friends list.")
{
    protected override void Run(string[] words)
    {
        if (!Lacks(words)) _friendsManager.AddFriend(words[0]);
    }
}

/// <summary>As if the server had said so.</summary>
public class ChatCommandSimulateFriendWonCollection(IFriendsManager _friendsManager, IMessageSyncSender _messageSyncSender)
    : ChatCommand(["friendWonCollection", "fwc"], ["/fwc {userName} {collectionId}"], "Launches server message SShareThatIWon.")
{
    protected override void Run(string[] words)
    {
        if (Lacks(words, 2)) return;
        if (_friendsManager.GetFriend(words[0]) is not { } friend) Reply("Player is not your friend");
        else if (!int.TryParse(words[1], out var collection)) Reply("Second parameter must be collectionId");
        else
        {
            var message = _messageSyncSender.GetMessage<SShareThatIWonCollectionSync>();
            (message.UserId, message.CollectionId) = (friend.Id, collection);
            _messageSyncSender.Send(message);
        }
    }
}

public class FriendsChatCommandInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ChatCommandAddBuddy>().Lazy();
        Container.Bind<ChatCommandSimulateFriendWonCollection>().Lazy();
    }
}
