using Orb.Common.Client;
using Orb.Common.Room;
using Orb.Framework.Core.Signals;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat.Command;

/// <summary>Speaks as one of the staff.</summary>
public abstract class StaffLine(string[] commands, string[] usages, ChatQuery _query, string _head) : ChatCommand(commands, usages,
    "Display your message as a bold blue text.", Flags.Admin | Flags.Employee)
{
    public override bool DisplaysResultMessages { get; set; }

    protected override void Run(string[] words)
    {
        if (words is [] or ["", ..] || ChatManagerBase.ActiveChatManager is not { ActiveChannel: { } channel } chat) return;
        chat.Irc?.DoMsg(channel.IrcChannel,
            _query.Of($"{Env.GetString("MY_ADMIN_GROUP_ID", "")}{_head}# {chat.ReplaceSmileysAndEmojis(string.Join(' ', words))}"));
    }
}

public class ChatCommandAnnounce()
    : StaffLine(["as", "announce"], ["/as {message}", "/announce {message}"], ChatQuery.AdminSay, "_adminIconSegment");

public class ChatCommandAsannounce()
    : StaffLine(["aa", "asannounce"], ["/aa {message}", "/asannounce {message}"], ChatQuery.AdminSayAnno, "");

public class ChatCommandAdminChat() : ChatCommand(["ac", "admin", "adminChat"], ["/ac"], "Opens admin chat", Flags.Admin)
{
    // Only large screens have the room for it.
    public override bool IsAvailable => Env.IsWebOrWindows && base.IsAvailable;
    public override bool DisplaysResultMessages { get; set; }

    protected override void Run(string[] words)
    {
        if (Pane.AdminChatManager is { } chat) chat.AdminChatVisibility = !chat.AdminChatVisibility;
    }
}

public class ChatCommandBan() : ChatCommand(["ban"], ["/ban, /ban {userName}"], "Ban user. Requires username as parameter.", Flags.Admin)
{
    // Only large screens have the window.
    public override bool IsAvailable => Env.IsWebOrWindows && base.IsAvailable;
    protected override void Run(string[] words) => Chats.CommandBan(words.FirstOrDefault());
}

public class ChatCommandSuspend() : ChatCommand(["suspend"], ["/suspend {userName}"], "Suspend a user.", Flags.Employee)
{
    protected override void Run(string[] words)
    {
        if (!Lacks(words)) Env.GetClient().AddMsg(new Msg.Str(Protocol.C_SUSPEND_PLAYER, words[0]));
    }
}

public class ChatCommandResume() : ChatCommand(["resume"], ["/resume {userName}"], "Resume banned user.", Flags.Employee)
{
    protected override void Run(string[] words)
    {
        if (!Lacks(words)) Env.GetClient().AddMsg(new Msg.Str(Protocol.C_RESUME_PLAYER, words[0].Trim()));
    }
}

public class ChatCommandSJC() : ChatCommand(["sjc", "sendJavaConsole"], ["/sjc {userName}", "/sjc {userName} {email}"],
    "Make current online user send his log to server.", Flags.Employee)
{
    protected override void Run(string[] words)
    {
        if (Lacks(words)) return;
        Env.GetClient().AddMsg(new CReqJavaConsole(words[0], words is [_, { Length: > 0 } email, ..] ? email : null));
        OrbLog.Log(LogType.Chat, LogLevel.Debug, "Requested log with sjc, user {0}", words[0]);
    }
}

public class ChatCommandJoin : ChatCommand
{
    readonly ISignalSender _signalSender;

    public ChatCommandJoin(ISignalSender signalSender, ISignalSubscriber signalSubscriber)
        : base(["join"], ["/join {port}", "/join {ip} {port}"], "Join specific room by ip and port.", Flags.Employee)
    {
        _signalSender = signalSender;
        signalSubscriber.Subscribe<WrongPortSignal>(signal => Reply($"Could not find room with port {signal.Port}"));
    }

    protected override void Run(string[] words)
    {
        var alone = words is [{ Length: > 0 }];
        if (!alone && Lacks(words, 2)) return;
        if (!int.TryParse(words[alone ? 0 : 1], out var port)) ReplyWithUsages("Could not parse port as int");
        else if (!alone) Env.GetClient().DoChangeRoom(port, words[0], fullReboot: false);
        else
        {
            var signal = _signalSender.GetSignal<JoinRoomSignal>();
            signal.Port = port;
            _signalSender.Send(signal);
        }
    }
}

public class ChatCommandSetFirstBall() : ChatCommand(["sfb", "setFirstBall", "setfball"], ["/sfb {number}"],
    "Set the first ball to be drawn for next round.", Flags.Admin | Flags.Employee)
{
    protected override void Run(string[] words)
    {
        if (Lacks(words)) return;
        if (sbyte.TryParse(words[0], out var ball)) Env.GetClient().AddMsg(new Msg.ByteM(BingoProtocol.C_BINGO_BET_SET_FIRST_BALL, ball));
        else ReplyWithUsages("Could not parse number as int");
    }
}

public class ChatCommandBotsBuyCards()
    : ChatCommand(["bbc", "botsBuyCards"], ["/bbc"], "Make the room's own players buy cards.", Flags.Admin)
{
    protected override void Run(string[] words) => Env.GetClient().AddMsg(new Msg(BingoProtocol.C_BOTS_CMD_BUY_CARDS));
}

public class ChatCommandAddMoney(ChatConfig _chatConfig)
    : ChatCommand(["addmoney"], ["/addmoney {amount}"], "Add coins to a pot.", Flags.Admin)
{
    public override bool IsAvailable
        => base.IsAvailable && _chatConfig.ChatAddMoneyUserIds is var named && (named.Count == 0 || named.Contains(UserName.Id));

    protected override void Run(string[] words)
    {
        if (words is [var amount, ..] && long.TryParse(amount, out var coins))
            Env.GetClient().AddMsg(new Msg.LongM(BingoProtocol.C_ADD_MONEY_TO_GAME, coins * Protocol.COIN));
        else Reply("usage: addmoney <amount>");
    }
}

public class ChatCommandSettings() : ChatCommand(["settings", "s", "stats"], ["/s"], "Show current room settings.", Flags.Employee)
{
    protected override void Run(string[] words) => Env.GetClient().AddMsg(new Msg(BingoProtocol.C_REQ_STATS));
}
