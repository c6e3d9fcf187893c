using Orb.Common.Chat.Command;
using Orb.Common.Client;

namespace Orb.Game.Tests.Social;

public class ChatCommandTests
{
    static string[] Answers(ChatStage stage, string line)
    {
        var results = new List<string>();
        stage.Service<ChatCommandManager>().Validate(line, results);
        return [.. results];
    }

    [Fact]
    public void Commands_are_found_by_their_words_and_only_for_those_who_may()
    {
        using var stage = new ChatStage();
        Assert.Equal(["/msg . {message}", "help was processed"],
            Answers(stage, "/HELP msg") switch { [var first, .., var last] => new[] { first, last }, _ => [] });
        Assert.Equal(["Could not find command MSG", "h was processed"], Answers(stage, "/h MSG"));
        Assert.Equal(["Unknown command"], Answers(stage, "/ help"));
        Assert.Equal(["You are not allowed to use this command"], Answers(stage, "/suspend Bert"));
        Assert.Contains("clear", Answers(stage, "/h"));
        Assert.DoesNotContain("suspend", Answers(stage, "/h"));
        Assert.Equal(["No such player b!!", "Can't send message to yourself.", "msg was processed"], Answers(stage, "/msg b!,Anna hi"));
    }

    [Fact]
    public void Settings_are_shown_but_no_passwords()
    {
        using var stage = new ChatStage();
        Env.Put("CHAT_IRC_PASSWORD", "sesame");
        var command = new ChatCommandSetParam();
        command.Action(["CHAT_IRC_PASSWORD"]);
        command.Action(["COLOUR", "blue"]);
        Assert.Equal(["Param COLOUR set to blue."], command.Messages);
        command.Action(["CHAT_IRC_PASSWORD"]);
        Assert.DoesNotContain("sesame", Assert.Single(command.Messages));
    }
}
