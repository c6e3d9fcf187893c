using Orb.Bingo.Room;
using Orb.Common.Chat;
using Orb.Common.Chat.Web;
using Orb.Common.Client;
using Orb.Common.Room;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Social;

namespace Orb.Game.Tests.Wide;

/// <summary>The chat of the right column, as Anna has it in the room 5678, with Bert beside her.</summary>
public sealed class WideChatTests : IDisposable
{
    readonly ClientStage stage;
    readonly ChatManagerWeb chat;

    public WideChatTests()
    {
        (Env.IsWindows, Templates.Variant) = (true, "_windows");
        stage = new ClientStage(chat: ChatStage.Bind);
        stage.Service<IRoomsManager<IBingoRoom>>().CurrentPort = 5678;
        chat = stage.Service<ChatManagerWeb>();
        chat.Init(new ChatStage.Screen());
        View.Node.SetParent(stage.World.Root.Children[^1]);
        View.Node.Place(0, 0, 324, 468);
    }

    public void Dispose()
    {
        stage.Dispose();
        (Env.IsWindows, Templates.Variant) = (false, "");
    }

    ChatViewWeb View => chat.UserInput!.View!;
    PrivateMsgPanel Talks => chat.UserInput!.PrivateMsgPanel!;

    void Wait(float seconds)
    {
        for (; seconds > 0; seconds -= .05f) stage.World.Step(.05);
    }

    string[] InSight => [.. View.Node.All<PrivateChatButtonViewWeb>().Select(b => b.Node.Name["Talk_".Length..])];
    void Open(params string[] names)
    {
        foreach (var name in names) Talks.GetChannel(name, create: true, select: false, isAdmin: false);
    }

    [Fact]
    public void Six_talks_are_in_sight_and_the_newest_is_one_of_them()
    {
        Open("A", "B", "C", "D", "E", "F", "G", "H");
        Assert.Equal(["C", "D", "E", "F", "G", "H"], InSight);

        // Whatever is read comes into sight, and stays open when it is scrolled away.
        Talks.Select(0, true);
        Assert.Equal(["A", "B", "C", "D", "E", "F"], InSight);
        foreach (var _ in "GH") View.Node.All<Button>().Single(b => b.Node.Name == "next").Clicked!();
        Assert.Equal(("C", "A"), (InSight[0], chat.ActiveChannel!.IrcChannel));

        Talks.Close(7);
        Talks.Close(0);
        Assert.Equal(["B", "C", "D", "E", "F", "G"], InSight);
        Assert.Equal(chat.LobbyChannel, chat.ActiveChannel);
    }

    [Fact]
    public void A_line_whose_picture_is_out_of_sight_holds_up_no_other()
    {
        Open("A", "B", "C", "D", "E", "F", "G");
        Talks.NewMessage(Talks.Channels[0], "A", "Nobody sees me");
        Talks.NewMessage(Talks.Channels[6], "G", "<b>Hello");
        Wait(1);
        Assert.Contains(View.Node.All<Label>(), l => l.Text.Contains("Hello"));
        Assert.DoesNotContain(View.Node.All<Label>(), l => l.Text.Contains("Nobody"));
        Wait(3);
        Assert.DoesNotContain(View.Node.All<Label>(), l => l.Text.Contains("Hello"));
    }

    [Fact]
    public void Unread_lines_are_counted_on_their_tabs()
    {
        string Badge(int tab) => View.Node.All<Orb.Game.Kit.BadgeLook>(inactive: true)[tab].Text;
        View.HighlightTab(ChatManagerBase.VIP_TAB_INDEX, 999);
        Assert.Equal("999", Badge(ChatManagerBase.VIP_TAB_INDEX));
        View.HighlightTab(ChatManagerBase.VIP_TAB_INDEX, 1000);
        Assert.Equal("999+", Badge(ChatManagerBase.VIP_TAB_INDEX));
        View.HighlightTab(ChatManagerBase.VIP_TAB_INDEX, 0);
        Assert.Equal("", Badge(ChatManagerBase.VIP_TAB_INDEX));
    }

    [Fact]
    public void Larger_letters_reach_other_channels_when_they_are_shown()
    {
        chat.JoinVipChat();
        foreach (var channel in new Channel[] { chat.LobbyChannel!, chat.VipChannel! })
            channel.AddMsg(false, "Bert", new(0), false, "Ahoy", false, null);
        float Height(Channel channel) => channel.TextPane.Paragraphs.First(p => p.PlayerName == "Bert").Height;
        var before = Height(chat.LobbyChannel!);

        stage.Service<ChatUserConfig>().ChatFontSize.Value = 2;
        chat.UpdateChatFont();
        Assert.True(Height(chat.LobbyChannel!) > before);
        Assert.Equal(before, Height(chat.VipChannel!));
        chat.SetSelectedTab(ChatManagerBase.VIP_TAB_INDEX, true);
        Assert.Equal(Height(chat.LobbyChannel!), Height(chat.VipChannel!));
    }
}
