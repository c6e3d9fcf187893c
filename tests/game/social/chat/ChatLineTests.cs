using Orb.Bingo.Ignore;
using Orb.Common.Chat;
using Orb.Common.Client;
using Orb.Common.Smiles;

namespace Orb.Game.Tests.Social;

/// <summary>What the player writes, and what he reads of others.</summary>
public class ChatLineTests
{
    [Theory]
    [InlineData("a<13>b<2>c", "a<13>b<2>c")]
    [InlineData("<2><13><9> x", "<2><13> x")] // two for everybody
    [InlineData("🎉🎉🎉!", "🎉🎉!")]
    [InlineData("<b>bold</b> <3 </size>", "bold <3 ")]
    public void A_typed_text_holds_smiles_but_no_tags(string typed, string shown)
    {
        using var stage = new ChatStage();
        stage.LoadSmiles();
        Assert.Equal(shown, stage.Typed(typed));
    }

    [Fact]
    public void The_caret_stays_behind_what_stood_before_it()
    {
        using var stage = new ChatStage();
        stage.LoadSmiles();
        var input = stage.Chat.ChatPresenter!.TextInput!;
        (input.Text, input.Caret) = ("ab<13>cd", 6);
        stage.Chat.ParseValue(input.Text, input);
        Assert.Equal(3, input.Caret);
    }

    [Theory]
    [InlineData("heeeeey!!!!", "heeey!!!")]
    [InlineData("I won 10000", "I won 10000")]
    [InlineData("Hi :( <19>", "Hi <9> ")] // the last smile is for members
    [InlineData("I <3 bingo, 10>5 <3", "I <3 bingo, 10>5 <3")]
    [InlineData(":-( :(", "<9> <9>")]
    public void A_line_is_tidied_before_it_goes_out(string typed, string sent)
    {
        using var stage = new ChatStage();
        stage.LoadSmiles();
        Assert.Equal(sent, stage.Chat.ReplaceSmileysAndEmojis(typed).Replace("  ", " "));
    }

    [Fact]
    public void In_a_room_only_those_who_are_there_are_heard()
    {
        using var stage = new ChatStage();
        stage.Receive(":Bert!u@local PRIVMSG #orb.5678 :We're #1! <size=90><13>");
        stage.Receive(":Ghost!u@local PRIVMSG #orb.5678 :Boo");
        stage.Receive(":Captain!u@local PRIVMSG #orb.5678 :\u0001ADMINSAY 2_adminIconSegment# Be kind\u0001");
        Assert.Equal(["BertWe're #1! <size=90><13>", "icon_admin_mediumCaptainBe kind"], stage.Lines()[^2..]);

        // Nobody's tags take effect.
        var line = stage.Chat.LobbyChannel!.TextPane.Paragraphs.First(p => p.PlayerName == "Bert");
        var label = new Node("Line").Add<Label>();
        (label.Rich, label.Text) = (true, string.Concat(line.Segments.Skip(1).Select(s => s.Markup)));
        Assert.Contains("<", label.TextLayout.Characters.Select(c => label.Text.Substring(c.Index, c.Length)));
    }

    [Fact]
    public void The_player_reads_whom_he_ignores_and_what_he_hears_again()
    {
        using var stage = new ChatStage();
        stage.Service<Orb.Common.Chat.Ignore.IChatIgnoreManager>();
        foreach (var (kinds, change) in new[] { (18, 16), (16, -2) })
            stage.Service<IMessageSyncSender>().Send(new SIgnoreSync
            { UserId = 2, Name = "Bert", Attributes = kinds, Changes = change, ShowUpdate = true });
        Assert.Equal(["LB_IGNORING", "LB_UNIGNORING"], stage.Lines()[^2..]);
    }

    [Fact]
    public void The_time_is_told_once_before_the_first_line()
    {
        using var stage = new ChatStage();
        stage.Service<ChatConfig>().ChatPreviousChatLineOn = stage.Service<ChatUserConfig>().PreviousChatLineOn.Value = true;
        foreach (var line in new[] { "One", "Two" }) stage.Receive($":Bert!u@local PRIVMSG #orb.5678 :{line}");
        Assert.Equal(["LB_CHAT_TIMESTAMP_LINE", "BertOne", "Two"], stage.Lines()[^3..]);
    }

    [Fact]
    public void News_stands_in_every_channel_once()
    {
        using var stage = new ChatStage();
        Env.Put("IRC_BOTS", "newsbot");
        stage.Receive(":newsbot!u@local NOTICE Anna :We never ask for your password.");
        stage.Receive(":Bert!u@local NOTICE Anna :Give it to me");
        Assert.Equal("We never ask for your password.", stage.Lines()[^1]);
        Assert.Single(stage.Lines(), l => l.Contains("password"));
    }

    [Fact]
    public void Lines_that_came_unseen_fit_the_window_that_shows_them()
    {
        using var stage = new ChatStage();
        var room = stage.Chat.LobbyChannel!;
        room.TextPane.View!.Node.SetParent(Env.ParentlessRoot);
        room.TextPane.AppendInfo("We never ask for your password.", null);
        var unseen = room.TextPane.Paragraphs.Last!.Value.View!.Node.Width;
        stage.Chat.ChatPresenter!.SetTextPane(room);
        Assert.All(room.TextPane.Paragraphs, p => Assert.Equal(room.TextPane.Width, (int)p.View!.Node.Width));
        Assert.NotEqual(unseen, room.TextPane.Width);
    }

    [Fact]
    public void Boxes_are_as_high_as_their_words()
    {
        using var stage = new ChatStage();
        for (var width = 260; width < 380; width++)
        {
            var pane = stage.Chat.CreateTextArea(0);
            pane.View!.Node.Place(0, 0, width, 100);
            pane.AddAnnouncement(ChatAnnouncementType.GAME_EVENT, "RosaAnchor wins the row: 1,080", addFirst: false);
            var words = pane.View.Node.All<Label>(inactive: true).Single();
            Assert.Equal((width, words.Node.Height), (width, words.TextLayout.Size.Height));
            pane.AppendInfo("ignore blockieren bloquear bloquer blocco, and whatever else a command may be called in some language", null);
            var remark = pane.Paragraphs.Last!.Value;
            Assert.Equal((width, remark.Height), (width, remark.View!.Node.All<Label>(inactive: true)[^1].TextLayout.Size.Height));
        }
    }

    [Fact]
    public void Private_lines_open_a_talk_and_count_until_they_are_read()
    {
        using var stage = new ChatStage();
        var unread = new List<int>();
        stage.Chat.OnPrivateMessage += unread.Add;
        stage.Receive(":Bert!u@local PRIVMSG Anna :Are you sailing?");
        stage.Receive(":Bert!u@local PRIVMSG Anna :\u0001ACTION waves\u0001");
        var talks = stage.Chat.ChatPresenter!.PrivateMsgPanel!;
        Assert.Equal(("Bert", 2), (Assert.Single(talks.Channels).Name, unread[^1]));
        Assert.True(stage.Main.View!.Marked);

        stage.Chat.OpenPrivateChannel("BERT");
        Assert.Equal(["LB_CHAT_WELCOME_PRIVATE", "BertAre you sailing?", "waves"], stage.Lines());
        Assert.Equal((0, false), (unread[^1], stage.Main.View.Marked));

        // The room's lines wait while the talk is open.
        stage.Receive(":Bert!u@local PRIVMSG #orb.5678 :Aloud");
        Assert.DoesNotContain("BertAloud", stage.Lines(stage.Chat.LobbyChannel));
        Assert.True(stage.Main.View.Marked);
        talks.CloseCurrent();
        Assert.Equal("BertAloud", stage.Lines(stage.Chat.LobbyChannel)[^1]);
        // Her own words are no news.
        stage.Receive(":Anna!u@local PRIVMSG Bert :Later");
        Assert.Equal((0, false), (unread[^1], stage.Main.View.Marked));
    }

    [Fact]
    public void Talks_are_there_again_for_their_owner_alone()
    {
        using (var stage = new ChatStage())
        {
            foreach (var name in new[] { "Bert", "Cleo", "Dora" }) stage.Chat.OpenPrivateChannel(name);
            stage.Chat.SavePrivateChannels();
            stage.Chat.ClosePrivateChannel("Cleo");
            stage.Chat.SavePrivateChannels();
        }
        using (var stage = new ChatStage())
            Assert.Equal(["Bert", "Dora"], stage.Chat.ChatPresenter!.PrivateMsgPanel!.Channels.Select(c => c.Name));
        using (var stage = new ChatStage()) Assert.Empty(stage.Chat.ChatPresenter!.PrivateMsgPanel!.Channels);
        Preferences.Set("SavedPrivateChatsOwner", "Somebody else");
        Preferences.Set("SavedPrivateChats0", "Bert");
        using (var stage = new ChatStage()) Assert.Empty(stage.Chat.ChatPresenter!.PrivateMsgPanel!.Channels);
        Assert.False(Preferences.Has("SavedPrivateChats0"));
    }

    [Fact]
    public void While_the_chat_is_locked_only_friends_can_be_spoken_to()
    {
        using var stage = new ChatStage();
        stage.Service<ChatConfig>().ChatUnlockLevel = 99;
        foreach (var name in new[] { "Dora", "Cleo" }) stage.Chat.OpenPrivateChannel(name);
        Assert.Equal("Cleo", Assert.Single(stage.Chat.ChatPresenter!.PrivateMsgPanel!.Channels).Name);
    }

    [Fact]
    public void A_pane_keeps_the_newest_lines_and_names_a_speaker_once()
    {
        using var stage = new ChatStage();
        for (var i = 1; i <= 70; i++) stage.Receive($":Bert!u@local PRIVMSG #orb.5678 :{i}");
        Assert.Equal((60, "11", "70"), (stage.Lines().Length, stage.Lines()[0], stage.Lines()[^1]));
        stage.Chat.RemoveAllParagraphsFrom("Bert");
        Assert.Empty(stage.Lines());
    }

    [Fact]
    public void A_silenced_player_hears_why_and_can_still_use_commands()
    {
        using var stage = new ChatStage();
        var end = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds() + 307_500;
        stage.Stage.Client.silence[1] = new SSilenced2 { banId = 1, timeRemaining = end, reason = "Shouting" };
        stage.Chat.SendText("Hello");
        Assert.Equal(("LB_SILENCED_PLAYER_CHAT", "5:07"), (stage.Lines()[^1], stage.Chat.GetSilenceTime()));
        stage.Chat.SendText("/nothing");
        Assert.Equal("Unknown command", stage.Lines()[^1]);

        // Perhaps only in one language, and not forever.
        stage.Stage.Client.silence[1].lang = stage.Chat.GetLangID("DE");
        Assert.Equal((true, false), (stage.Chat.IsSilenced("de"), stage.Chat.IsSilenced("en")));
        stage.Stage.Client.silence[1].timeRemaining = end - 400_000;
        Assert.False(stage.Chat.IsSilenced("de"));

        // Nor does it hold for the next player.
        stage.Stage.Client.silence[1].timeRemaining = end;
        stage.Stage.Client.ForgetPlayer();
        Assert.False(stage.Chat.IsSilenced("de"));
    }

    [Fact]
    public void Nobody_finds_what_the_last_player_has_sent()
    {
        var history = new Orb.Common.Chat.MyHistory.MyHistoryManager();
        history.AddMessage("a secret");
        Assert.Equal("a secret", history.GetPreviousMessage());
        history.Clear();
        Assert.Null(history.GetPreviousMessage());
        Assert.Null(history.GetNextMessage());
    }

    [Fact]
    public void Favourite_smiles_are_the_players_own()
    {
        using var stage = new ChatStage();
        stage.LoadSmiles();
        var smiles = stage.Service<Orb.Common.Smiles.Mobile.SmilesManagerMobile>();
        int[] SignIn()
        {
            stage.Service<IMessageSyncSender>().Send(new Orb.Common.Core.SLoadedSync { IsReloading = smiles.Smileys.Count > 0 });
            return [.. smiles.Smileys.OfType<MostUsedSmiles>().Single().Smileys.Select(s => s.Id)];
        }
        Assert.Empty(SignIn());
        smiles.AddSmile(smiles.GetSmile("<2>")!);
        Assert.Equal([2], SignIn());

        smiles.Clear();
        Env.GetDefaults().RemoveAllUserCfg();
        Assert.Empty(SignIn());
    }

    [Fact]
    public void Each_player_is_greeted_in_his_room()
    {
        using var stage = new ChatStage();
        var greeting = stage.Lines();
        Assert.NotEmpty(greeting);
        stage.Receive(":Bert!u@local PRIVMSG #orb.5678 :Ahoy Anna");
        stage.Chat.Clear();
        stage.Service<IMessageSyncSender>().Send(new Orb.Common.Core.SLoadedSync { IsReloading = true });
        Assert.Equal(greeting, stage.Lines());
    }

    [Fact]
    public void The_chat_comes_back_only_to_who_had_it_before()
    {
        using var stage = new ChatStage();
        int Returns() => stage.Lines().Count(line => line.Contains("LB_CHAT_RECONNECT_MESSAGE"));
        stage.Receive(":orb 001 Anna :Welcome");
        Assert.Equal(0, Returns());
        stage.Receive(":orb 001 Anna :Welcome");
        Assert.Equal(1, Returns());

        // Somebody else has signed in.
        ((ChatStage.Known)stage.Service<Orb.Bingo.CurrentUser.ICurrentUserManager>()).Id = 2;
        stage.Receive(":orb 001 Anna :Welcome");
        Assert.Equal(1, Returns());
    }
}
