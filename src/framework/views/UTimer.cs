namespace Orb.Common.Util;

/// <summary>Tells its listeners, which it doesn't keep alive, whenever a delay has passed. Its node is active only while it runs.</summary>
public class UTimer : Component
{
    SmartWeakEvent<Action> _actionPerformed = new();
    bool started;
    float delay = -1, _timer;

    public event Action ActionPerformedWeak { add => _actionPerformed.Add(value); remove => _actionPerformed.Remove(value); }
    public bool Started => started;

    public void Clear() => _actionPerformed = new();
    public void SetDelay(float seconds) => (delay, _timer) = (seconds, 0);

    public void Restart()
    {
        (_timer, started) = (0, true);
        Node.Active = true;
    }

    public void StartTimer()
    {
        if (!started) Restart();
    }

    public void StopTimer()
    {
        if (!started) return;
        started = false;
        Node.Active = false;
    }

    protected override void OnUpdate()
    {
        // Without a delay there is nothing to wait for, and no end to it.
        if (!started || delay <= 0 || !_actionPerformed.HasListeners()) return;
        // Listeners may stop it or start over.
        while (started && delay > 0 && _timer >= delay)
        {
            _timer -= delay;
            _actionPerformed.Raise();
        }
        _timer += Clock.Delta;
    }
}

/// <summary>A remark for whoever works on a view template.</summary>
public class Note : Component
{
    public string text = "";
}
