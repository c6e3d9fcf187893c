using System.Globalization;
using Orb.Bingo.CallAdmin;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Chat.History;
using Orb.Common.Chat.Web;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.Client.content.header.buddies;
using Orb.Bingo.Room;
using Orb.Common.Room;
using static Orb.Common.Client.Features;
using GenericMessage = com.orbalt.client.nio.Message;

namespace Orb.Common.Chat;

/// <summary>
/// The staff's second chat: what players call for in each language, and the chats of other rooms, languages and members. It speaks
/// through the connection of the player's own chat, which may be in the same channels.
/// </summary>
public class AdminChatManager : ChatManagerWeb
{
    [Inject] readonly IChatManager _chatManagerWeb = null!;
    [Inject] readonly IRoomsManager<IBingoRoom> _rooms = null!;
    [Inject] readonly CallAdminConfig _callAdminConfig = null!;

    AdminChatView View => ((AdminChatPresenter)ChatPresenter!).View!;

    public override IRCChat? Irc => _chatManagerWeb.Irc;
    public override bool Locked => false;
    public override int Layout => ((ChatManagerWeb)_chatManagerWeb).Layout;

    protected override int LineWidth => AdminChatView.LineWidth;
    public override Node SmilesContainer => View.SmilesContainer;
    protected override IChatPresenter CreateChatPresenter() => new AdminChatPresenter(this);

    // ---- life

    public override void Init(ContentPane contentPane)
    {
        Attach(contentPane);
        _smilesManager.AddingSmile += TakeSmile;
        AdminChatVisibility = false;
    }

    public bool AdminChatVisibility
    {
        get => View.Node.Active;
        set
        {
            View.Node.Active = value;
            if (value) OnShow();
        }
    }

    /// <summary>The staff's own channels, once the server has told the languages.</summary>
    public void PostLoadingActions()
    {
        if (Channels.Count > 0) return;
        var languages = Words("ADMIN_CHANNEL_LANG_LIST");
        foreach (var language in languages)
        {
            var suffix = language == "en" ? "" : "." + language;
            Open(new ChannelAdmin(CreateTextArea(0), language, CheckChannelName(_chatConfig.ChatIrcAdminChannel) + suffix,
                _callAdminConfig.AdminRequestsChannelName + suffix));
        }
        var own = languages.Contains(Language) ? Language : "en";
        var admin = Channels.Values.OfType<ChannelAdmin>();
        SetActive(admin.FirstOrDefault(c => c.Language == own) ?? admin.FirstOrDefault());
    }

    /// <summary>Nothing of it stays for the next player.</summary>
    public void Leave()
    {
        foreach (var channel in Channels.Values.Distinct().ToArray())
        {
            if (channel is ChannelAdmin admin) Irc?.PartChannel(admin.IrcHelpChannel);
            Close(channel);
        }
        HistoryManager.Unsubscribe(this);
        _smilesManager.HideSmilesDisplay();
        _smilesManager.AddingSmile -= TakeSmile;
        View.Node.Destroy();
    }

    /// <summary>The connection belongs to the other chat.</summary>
    public override void Connect() { }

    static string[] Words(string key)
        => Env.GetString(key, "")!.ToLowerInvariant().Split([',', ' '], StringSplitOptions.RemoveEmptyEntries);

    // ---- channels

    public override LinkedList<string> GetChannelList() => new(Channels.Values.SelectMany(Names).Distinct());

    static IEnumerable<string> Names(Channel channel)
        => channel is ChannelAdmin admin ? [admin.IrcChannel, admin.IrcHelpChannel] : [channel.IrcChannel];

    protected override void AddChannel(Channel channel, bool addTab)
    {
        if (channel is ChannelAdmin admin) Irc?.JoinChannel(admin.IrcHelpChannel);
        base.AddChannel(channel, addTab);
        HighlightChannel(channel);
    }

    protected override void HighlightChannel(Channel? channel)
    {
        if (channel != null)
            View.HighlightChannel(channel, channel == ActiveChannel ? 0 : HistoryManager.UnreadMessage(channel, onlyChat: true));
    }

    public void CloseChannel(Channel channel)
    {
        if (channel == ActiveChannel) SetActive(Channels.Values.FirstOrDefault(c => c != channel));
        Close(channel);
    }

    /// <summary>Lines of the game itself don't say where they belong, and private talks have their place in the other chat.</summary>
    public override void Update()
    {
        foreach (var (name, lines) in HistoryManager.MessagesToDisplay)
            if (lines.Count > 0 && Channels.TryGetValue(name, out var channel))
                foreach (var line in lines)
                    if (line is IChatInfoMessage info)
                        AddInfoMessageImpl(channel, info.Message, info.Color ?? _chatColorManager.ChatInfoColor);
                    else line.SendMessage(channel, this);
    }

    // ---- following others

    /// <summary>The client asks once, when it starts; somebody of the staff may have signed in since.</summary>
    public void AskForRooms()
    {
        if (!View.ChatSelector.HasGroups && Env.GetBoolean("PERMISSION_VIEW_CHAT_MULTIPLE_ROOMS"))
            Env.GetClient().AddMsg(new Msg(Protocol.C_SHOW_CHAT_SELECTOR));
    }

    /// <summary>The server names games and their rooms: those of an earlier time are forgotten.</summary>
    public void InitChatSelector(GenericMessage m)
    {
        var (at, games) = (0, new List<ChatGroup>());
        for (var left = m.getIntAt(at++); left > 0; left--)
        {
            var (id, label) = (Number(m.getStringAt(at++)), Text("LB_" + m.getIntAt(at++)));
            var rooms = new ChatPlace[m.getIntAt(at++)];
            for (var i = 0; i < rooms.Length; i++)
            {
                var (language, name, port) = (m.getStringAt(at++) ?? "", m.getStringAt(at++) ?? "", m.getIntAt(at++));
                var apart = _rooms.GetRoom(port) is { IsPartyBingo: true } or { IsBingoMillionaire: true };
                rooms[i] = new(name, language, new(id, port, name), apart);
            }
            games.Add(new(label, ChatType.LOBBY_EXT, rooms));
        }
        games.Sort((a, b) => string.Compare(a.Label, b.Label, StringComparison.CurrentCulture));
        View.ChatSelector.Fill([
            new(Text("LB_LANG_CHAT"), ChatType.LANG, Languages("LANGUAGELOBBY_LANG_LIST")),
            new(Text("LB_VIP_CHAT"), ChatType.VIP, Languages("VIP_CHANNEL_LANG_LIST")), .. games
        ]);

        static int Number(string? text) => int.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : 0;
        static ChatPlace[] Languages(string key) => [.. Words(key).Select(l => new ChatPlace(l.ToUpperInvariant(), l))];
    }

    public void OnAddChannel(ChatType type, ChatPlace place)
    {
        var language = place.Language;
        Channel channel = type.type switch
        {
            ChatType.Types.LANG => new ChannelLang(CreateTextArea(0), language),
            ChatType.Types.VIP => new ChannelVIP(language, _chatConfig.ChatIrcVipChannel, CreateTextArea(0)),
            _ => new ChannelRoom(CreateTextArea(0), language,
                $"{CheckChannelName(_chatConfig.ChatIrcChannel)}.{place.Address!.Port}{(place.LocalLanguages ? "." + language : "")}",
                place.Label, place.Address),
        };
        if (Channels.TryGetValue(channel.IrcChannel, out var known)) channel.TextPane.Destroy();
        else Open(channel);
        SetActive(known ?? channel);
    }

    public override string? SendText(string text)
    {
        var line = base.SendText(text);
        // Commands clear the line of the other chat.
        if (text.StartsWith('/')) ClearInputField();
        return line;
    }

    /// <summary>To the room that is being read.</summary>
    public void ChangeRoom()
    {
        if (ActiveChannel is ChannelRoom { Address: var to }) RoomJump.Ask(to.ServerId, to.Port, to.RoomName);
    }

    /// <summary>Only a page around the game could show it.</summary>
    public void ShowHistory()
    {
        if (ActiveChannel is not { } channel) return;
        var (type, key) = channel is ChannelRoom room
            ? ("lobby", $"{room.Address.Port}")
            : (channel.Type.Type.ToLowerInvariant(), channel.Language);
        _javascriptRequestManager.CallJsFunction($"Orb.Admin.showChatLog('{type}','{key}','')");
        Windows.Open<WindowConfirmationController>(new WindowConfirmationParameters
        { Content = Text("LB_CHAT_LOG_ELSEWHERE"), Width = 300, Buttons = [new() { Label = Text("LB_OK") }] });
    }
}
