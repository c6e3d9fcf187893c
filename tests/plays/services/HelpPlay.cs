using Orb.Bingo.MainMenu;
using Orb.Common.Chat;
using Orb.Framework.Helpshift.Models;
using Orb.Framework.WindowSystem;
using Orb.Server;

namespace Orb.Game.Tests.Plays;

/// <summary>The ways from the help menu to the support.</summary>
public class HelpPlay
{
    static void Save(Play play, string name) => Services.Save(play, name, .8);

    static string[] Reports(Play play) => Directory.GetFiles(play.Folder, "*.txt", SearchOption.AllDirectories)
        .Where(f => Path.GetFileName(Path.GetDirectoryName(f)) == "reports").ToArray();

    static void OpenMenu(Play play)
    {
        Service<IWindowManager>().ForceOpen<WindowHelpMenuController>();
        play.See("Questions and answers");
    }

    [Fact]
    public async Task A_player_in_trouble_gets_an_answer()
    {
        await using var play = await Play.Start();
        play.Enter("Marlene");
        play.SeeLobby();
        await play.Server.Run(game => game.Feature<SupportDesk>().AnswerAfter = 3);

        OpenMenu(play);
        Save(play, "menu");
        play.Click("Questions and answers");
        play.Until(() => play.Opened.Any(a => a.Contains("/help/help?lang=en")), "the page of questions");

        play.Click("Write to us");
        play.Click("Line");
        play.Type("My lucky dauber has gone.");
        play.Press(Key.Enter);
        play.See("My lucky dauber has gone.");
        play.Wait(.5);
        play.Click("Close");
        play.SeeNoMore("My lucky dauber has gone.");
        var unread = Service<HelpshiftServiceModel>().UnreadMessages;
        play.Until(() => unread.Value == 1, "the answer on the badge", 60);
        play.Click("Write to us");
        play.Until(() => play.Texts().Any(t => t.StartsWith("Ahoy Marlene", StringComparison.Ordinal)), "the answer");
        Save(play, "conversation");
        play.Click("Close");
        play.Until(() => unread.Value == 0, "the badge to go");
    }

    [Fact]
    public async Task A_report_arrives_whole_also_after_a_lost_connection()
    {
        await using var play = await Play.Start();
        play.Enter("Jonas");
        play.SeeLobby();
        // Too much for one piece, and nothing that can be packed.
        var noise = new byte[200_000];
        new Random(1).NextBytes(noise);
        OrbLog.Log(Orb.Bingo.Support.LogType.Support, LogLevel.Info, "{0}", Convert.ToBase64String(noise));

        OpenMenu(play);
        play.Click("Report a problem");
        play.Wait(.05);
        play.Server.Command("drop");
        play.Until(() => play.Opened.Any(a => a.StartsWith("mailto:", StringComparison.Ordinal)), "the letter", 90);
        play.Until(() => Reports(play).Length == 1, "the report");
        var letter = Uri.UnescapeDataString(play.Opened[^1]);
        var text = File.ReadAllText(Reports(play)[0]);
        Assert.Contains("Jonas", letter);
        Assert.Contains(letter[(letter.IndexOf("Log guid: ", StringComparison.Ordinal) + 10)..], text);
        Assert.Contains(Convert.ToBase64String(noise), text);

        // Without a mail program he learns where to write.
        AddressOpener.Launch = _ => throw new InvalidOperationException();
        play.Click("Report a problem");
        play.See("No mail program");
        Save(play, "no-mail-program");
        Assert.Equal(letter["mailto:".Length..letter.IndexOf('?')], Clipboard.Text);
    }
    [Fact]
    public async Task The_staff_leaves_a_mark_in_the_log()
    {
        await using var play = await Play.Start();
        play.Enter("Lena");
        play.SeeLobby();
        play.Server.Command("staff Lena employee");
        play.Restart();
        play.SeeLobby();
        play.Click("Join");
        play.Until(() => Service<IChatManager>().Irc is { IsConnected: true }, "the chat");
        var marks = 0;
        void Count(string text, string stack, CommonLogType type) => marks += text.Contains("RecordForceCrash") ? 1 : 0;
        EngineConsole.MessageReceived += Count;
        try
        {
            Say("/fc");
            play.Until(() => marks == 1, "the mark");
            Say("/fc 2");
            Assert.Equal(1, marks);
            play.Until(() => marks == 2, "the later mark");
            Say("/fc soon");
            play.Until(() => play.Texts().Any(t => t.StartsWith("Could not parse delay", StringComparison.Ordinal)), "the way to say it");
            Save(play, "fc");
        }
        finally { EngineConsole.MessageReceived -= Count; }

        void Say(string line)
        {
            play.Click("ChatLine");
            play.Type(line);
            play.Press(Key.Enter);
            play.Wait(.3);
        }
    }
}
