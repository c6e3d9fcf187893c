namespace Orb.Common.Chat.History;

/// <summary>What a pane was given, also of the lines that it no longer shows. Kept only where the operator wants histories.</summary>
public class HistoryTracker
{
    readonly List<object?[]> sourceMessages = [];

    public bool Enabled { get; } = Container.Root?.TryResolve<ChatConfig>()?.EnableGameChatHistory == true;

    /// <summary>Older lines are on their way.</summary>
    public bool Fetching { get; set; }
    public int LastMessageIndex => sourceMessages.Count - 1;

    public object?[] Get(int index) => sourceMessages[index];

    public void Add(params object?[] line)
    {
        if (Enabled) sourceMessages.Add(line);
    }

    public void AddFirst(params object?[] line)
    {
        if (Enabled) sourceMessages.Insert(0, line);
    }

    public void Clear() => sourceMessages.Clear();

    public void Complete(Action action) => World.Current.AfterFrame(() =>
    {
        Fetching = false;
        action();
    });
}
