using Orb.Bingo.Client.Logger;
using Orb.Common.Client;
using Orb.Framework.Core.Signals.Domain;
using static Orb.Common.Client.Features;

namespace Plugins;

/// <summary>The player has turned to the game, or away from it.</summary>
public class SwitchFocusSignal : Signal
{
    public bool HasFocus { get; set; }
}

/// <summary>Tells the features of each change of the focus. Whoever comes back is asked whether he has the newest version.</summary>
public class AppControllerListener : Component
{
    protected override void OnEnable() => AppState.FocusChanged += OnApplicationFocus;
    protected override void OnDisable() => AppState.FocusChanged -= OnApplicationFocus;

    void OnApplicationFocus(bool hasFocus)
    {
        var signal = Signals.GetSignal<SwitchFocusSignal>();
        signal.HasFocus = hasFocus;
        Signals.Send(signal);
        if (hasFocus) applicationDidBecomeActive();
    }

    static void applicationDidBecomeActive()
    {
        OrbLog.Log(OrbLogType.App, LogLevel.Info, "activated");
        if (Env.GetClient() is { StateId: not Protocol.STATE_LOADING }) Client.CheckVersion();
    }
}
