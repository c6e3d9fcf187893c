namespace Orb.Common.Chat.Command;

/// <summary>A command that a player types into the chat after a slash. Bind it, and the chat finds it.</summary>
public interface IChatCommandBase
{
    /// <summary>Its keywords, without the slash.</summary>
    IReadOnlyList<string> Commands { get; }
    string HelpDescription { get; }
    IReadOnlyList<string> Usages { get; }
    /// <summary>Whether the present player may use it now.</summary>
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
