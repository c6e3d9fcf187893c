using Orb.Framework.Clearable;

namespace Orb.Common.Chat.MyHistory;

/// <summary>What the player has sent, for the arrow keys.</summary>
public interface IMyHistoryManager
{
    string? GetPreviousMessage();
    string? GetNextMessage();
    void AddMessage(string message);
}

public class MyHistoryManager : IMyHistoryManager, IClearable
{
    const int _MAX_HISTORY_SIZE = 30;
    readonly List<string> _history = new(_MAX_HISTORY_SIZE);
    int _currentHistoryIndex;

    public void AddMessage(string message)
    {
        if (_history.Count == _MAX_HISTORY_SIZE) _history.RemoveAt(0);
        _history.Add(message);
        _currentHistoryIndex = _history.Count;
    }

    public string? GetPreviousMessage()
    {
        if (_history.Count == 0) return null;
        if (_currentHistoryIndex > 0) _currentHistoryIndex--;
        return _history[_currentHistoryIndex];
    }

    public string? GetNextMessage()
    {
        if (_currentHistoryIndex == _history.Count) return null;
        if (_currentHistoryIndex < _history.Count - 1) _currentHistoryIndex++;
        return _history[_currentHistoryIndex];
    }

    /// <summary>The next player mustn't read it.</summary>
    public void Clear()
    {
        _history.Clear();
        _currentHistoryIndex = 0;
    }
}

public class ChatMyHistoryInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<MyHistoryManager>();
}
