using System.Collections;
using Orb.Framework.Clearable;

namespace Orb.Common.Chat.MyHistory
{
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
}

namespace Orb.Common.Chat.History
{
    /// <summary>The plain data of the lines in one pane, where the operator keeps the history of games.</summary>
    public sealed class HistoryTracker(bool enabled)
    {
        readonly List<object?[]> sourceMessages = [];
        int count;

        public bool Enabled => enabled;
        public bool Fetching { get; set; }
        public int LastMessageIndex => count - 1;

        public void Add(object?[] record) => Insert(sourceMessages.Count, record);
        public void AddFirst(object?[] record) => Insert(0, record);
        public object?[] Get(int index) => sourceMessages[index];

        void Insert(int at, object?[] record)
        {
            count++;
            if (enabled) sourceMessages.Insert(at, record);
        }

        /// <summary>Earlier lines have come and been shown.</summary>
        public void Complete(Action action) => Routines.Run(After(action));

        IEnumerator After(Action action)
        {
            yield return null;
            Fetching = false;
            action();
        }
    }
}
