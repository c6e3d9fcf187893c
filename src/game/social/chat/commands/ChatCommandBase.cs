using Orb.Bingo.CurrentUser.Membership;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat.Command;

/// <summary>A command that a player types into the chat after a slash. Bind it, and the chat finds it.</summary>
public interface IChatCommandBase
{
    /// <summary>Its keywords, without the slash.</summary>
    IReadOnlyList<string> Commands { get; }
    string HelpDescription { get; }
    IReadOnlyList<string> Usages { get; }
    /// <summary>Whether the current player may use it now.</summary>
    bool IsAvailable { get; }
    bool DisplaysResultMessages { get; set; }
    /// <summary>What the last run answers.</summary>
    List<string> Messages { get; }
    void Action(string[] parameters);
}

public abstract class ChatCommandBase : IChatCommandBase
{
    public abstract IReadOnlyList<string> Commands { get; }
    public abstract string HelpDescription { get; }
    public abstract IReadOnlyList<string> Usages { get; }
    public abstract bool IsAvailable { get; }
    public virtual bool DisplaysResultMessages { get; set; } = true;
    public List<string> Messages { get; } = [];

    /// <summary>Empties the messages; every command calls it first.</summary>
    public virtual void Action(string[] parameters) => Messages.Clear();
}

/// <summary>A command that says all about itself when it is made.</summary>
/// <param name="mayUse">Any of these kinds of people; none for everybody.</param>
public abstract class ChatCommand(string[] commands, string[] usages, string help, Flags mayUse = Flags.None) : ChatCommandBase
{
    public override IReadOnlyList<string> Commands => commands;
    public override IReadOnlyList<string> Usages => usages;
    public override string HelpDescription => help;
    public override bool IsAvailable => mayUse == Flags.None || (Membership & mayUse) != 0;

    protected static Flags Membership => Service<ICurrentUserMembershipManager>().CurrentUserMembership;

    public override void Action(string[] parameters)
    {
        base.Action(parameters);
        Run(parameters);
    }

    /// <summary>What is to be told goes to <see cref="ChatCommandBase.Messages"/>.</summary>
    protected abstract void Run(string[] words);

    protected void Reply(string text) => Messages.Add(text);
    protected void ReplyWithUsages(string what = "Not enough parameters") => Reply($"{what}. Usages: {string.Join(',', usages)}");

    /// <summary>Answers with the usages when there is no first word.</summary>
    protected bool Lacks(string[] words, int count = 1)
    {
        if (words.Length >= count && words.Take(count).All(w => w != "")) return false;
        ReplyWithUsages();
        return true;
    }
}
