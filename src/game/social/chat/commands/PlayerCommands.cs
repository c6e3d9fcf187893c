using System.Text.RegularExpressions;
using Orb.Bingo.AvatarFrame;
using Orb.Bingo.CardSkin;
using Orb.Bingo.Friends;
using Orb.Framework.LogFileUploader;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat.Command;

/// <summary>Writes to others without opening a talk.</summary>
public partial class ChatCommandMsg() : ChatCommand(["msg"],
    [
        "/msg . {message}", "/msg , {message}", "/msg * {message}", "/msg {userName} {message}",
        "/msg {userName},{userName},{userName} {message}"
    ],
    "Send private message to user/users. Dot - resend prev user. Comma - answer last private message. Star - to the current chat.")
{
    string _lastSentUserName = "";

    protected override void Run(string[] words)
    {
        switch (words)
        {
            case []: Reply("You must specify a nickname or channel!"); break;
            case [_]: Reply("You must specify a message!"); break;
            case ["*", ..]:
                if (Chats.ActiveChannel is { } channel) Chats.Irc?.DoMsg(channel.IrcChannel, Text(words));
                break;
            case [".", ..]: Send(_lastSentUserName, words, "You have not sent a message to anyone yet!"); break;
            case [",", ..]: Send(IRCChat.LastReceivedUserName, words, "You have not received a message from anyone yet!"); break;
            default:
                foreach (var name in words[0].Split(','))
                    if (!Name().IsMatch(name)) Reply($"No such player {name}!");
                    else if (UserName.IsCurrentPlayer(name)) Reply("Can't send message to yourself.");
                    else Send(_lastSentUserName = name, words, "");
                break;
        }
        // What has gone out is seen anyway.
        DisplaysResultMessages = Messages.Count > 0;
    }

    [GeneratedRegex(@"^[\p{L}\p{Nd}_-]+$")]
    private static partial Regex Name();

    static string Text(string[] words) => Chats.Irc?.Framed(string.Join(' ', words[1..])) ?? "";

    void Send(string name, string[] words, string nobody)
    {
        if (name == "") Reply(nobody);
        else Chats.Irc?.DoPrivateMsg(name, Text(words));
    }
}

public class ChatCommandMe()
    : ChatCommand(["me"], ["/me {your text}"], "Display your message as a green text with a star in front of the Username.")
{
    public override bool DisplaysResultMessages { get; set; }

    protected override void Run(string[] words)
    {
        if (words is [] or ["", ..] || Chats.ActiveChannel is not { } channel) return;
        Chats.Irc?.DoMsg(channel.IrcChannel, ChatQuery.Action.Of(Chats.ReplaceSmileysAndEmojis(string.Join(' ', words))));
    }
}

public class ChatCommandClear() : ChatCommand(["clear"], ["/clear"], "Clear the current chat completely, removing all written messages.")
{
    protected override void Run(string[] words) => Chats.ClearCurrentTab();
}

public class ChatCommandInfo() : ChatCommand(["i", "info"], ["/i"], "Server info. Ip, version, etc.")
{
    protected override void Run(string[] words) => Notifications.Send(Notifications.GetMessage<CReqServerInfoNotify>());
}

public class ChatCommandRemoveBuddy(IFriendsManager _friendsManager)
    : ChatCommand(["removeBuddy", "remove"], ["/remove {userName}"], "Remove friend.")
{
    protected override void Run(string[] words)
    {
        if (Lacks(words)) return;
        if (_friendsManager.GetFriend(words[0]) is not { } friend || !_friendsManager.RemoveFriend(friend.Id))
            Reply($"Username {words[0]} not found.");
    }
}

public class ChatCommandSendLog(IUploader _uploader)
    : ChatCommand(["sg", "sendLog"], ["/sg"], "Share all logs stored on device via device native share.")
{
    protected override void Run(string[] words) => _uploader.UploadAllLogFile();
}

public class ChatCommandUpdateFrame(IAvatarFrameManager _frames) : ChatCommand(["updateFrame", "uf"], ["/uf", "/uf {frameId}"],
    "Update or check your current avatar frame.")
{
    protected override void Run(string[] words)
    {
        if (words is [var id, ..] && int.TryParse(id, out var frame)) _frames.SetActiveAvatarFrame(frame);
        else Reply("Your current frame is " + _frames.ActiveAvatarFrame?.Id);
    }
}

public class ChatCommandUpdateSkin(ICardSkinsManager _skins)
    : ChatCommand(["updateSkin", "us"], ["/us", "/us {skinId}"], "Update or check your current card skin.")
{
    protected override void Run(string[] words)
    {
        if (words is [var id, ..] && int.TryParse(id, out var skin)) _skins.SetActiveCardSkin(skin);
        else Reply("Your current skin is " + _skins.ActiveCardSkin?.Id);
    }
}
