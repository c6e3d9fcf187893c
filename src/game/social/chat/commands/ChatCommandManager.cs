using static Orb.Common.Client.Features;

namespace Orb.Common.Chat.Command;

/// <summary>Finds the command that a player has typed, and runs it if he may.</summary>
public class ChatCommandManager(Container _container) : IChatMessageValidator
{
    IReadOnlyList<IChatCommandBase>? _chatCommands;

    public string? Validate(string message, List<string> resultMessages)
    {
        if (!message.StartsWith('/')) return message;
        _chatCommands ??= _container.All<IChatCommandBase>();
        var words = message[1..].Split(' ');
        foreach (var command in _chatCommands)
        {
            if (command.Commands.FirstOrDefault(c => c.Equals(words[0], StringComparison.CurrentCultureIgnoreCase)) is not
                { Length: > 0 } keyword) continue;
            Chats.ClearInputField();
            if (!command.IsAvailable)
            {
                resultMessages.Add("You are not allowed to use this command");
                return null;
            }
            command.Action(words[1..]);
            if (command.DisplaysResultMessages) resultMessages.AddRange([.. command.Messages, keyword + " was processed"]);
            return null;
        }
        resultMessages.Add("Unknown command");
        return message;
    }
}

public class ChatCommandHelp(Container _container)
    : ChatCommand(["h", "help"], ["/h", "/h {command}"], "Help. Use command name as parameter to get more info.")
{
    protected override void Run(string[] words)
    {
        var all = _container.All<IChatCommandBase>();
        if (words is [] or ["", ..])
        {
            foreach (var command in all.Where(c => c != this && c.IsAvailable).OrderBy(c => c.Usages[0], StringComparer.Ordinal))
                Reply(string.Join(' ', command.Commands));
            return;
        }
        if (all.FirstOrDefault(c => c.Commands.Contains(words[0])) is not { } wanted)
        {
            Reply("Could not find command " + words[0]);
            return;
        }
        foreach (var usage in wanted.Usages) Reply(usage);
        Reply(wanted.HelpDescription);
    }
}

/// <summary>The chat's own commands; those of other features come with them.</summary>
public class ChatCommandInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ChatCommandManager>().Lazy();
        foreach (var type in new[]
            {
                typeof(ChatCommandHelp), typeof(ChatCommandSendLog), typeof(ChatCommandOpenConsole),
                typeof(Orb.Bingo.AssetBundles.ChatCommandABVersion), typeof(ChatCommandSetServer), typeof(ChatCommandSetServerReset),
                typeof(ChatCommandException),
                typeof(ChatCommandJoin), typeof(ChatCommandPing), typeof(ChatCommandResume), typeof(ChatCommandSuspend),
                typeof(ChatCommandInfo), typeof(ChatCommandSetParam), typeof(ChatCommandRemoveBuddy),
                typeof(ChatCommandAdminChat), typeof(ChatCommandBan), typeof(ChatCommandMe), typeof(ChatCommandAnnounce),
                typeof(ChatCommandAsannounce),
                typeof(ChatCommandClear), typeof(ChatCommandMsg), typeof(ChatCommandSJC),
                typeof(ChatCommandLPS), typeof(ChatCommandGetGift),
                typeof(ChatCommandSetFirstBall), typeof(ChatCommandBotsBuyCards), typeof(ChatCommandAddMoney),
                typeof(ChatCommandSettings), typeof(ChatCommandCheckValue),
                typeof(ChatCommandUpdateFrame), typeof(ChatCommandUpdateSkin),
            }) Container.Bind(type).Lazy();
    }
}
