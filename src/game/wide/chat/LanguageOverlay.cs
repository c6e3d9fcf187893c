using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Common.Chat.LanguageOverlay;

/// <summary>The notice about the languages of the room's chat comes or goes.</summary>
public class LanguageOverlaySignal : Signal
{
    public bool Show { get; set; }
    public override void Clear() => Show = false;
}

public interface ILanguageOverlayManager : IDisposable
{
    /// <summary>Takes the notice away after a while.</summary>
    void DisableChatLanguageOverlay();
    void SendSignal(bool show);
}

public class LanguageOverlayManager(ISignalSender _signalSender, ChatWebConfig _config) : ILanguageOverlayManager
{
    public void DisableChatLanguageOverlay() => Tween.Call(_config.DisableChatLanguageOverlayAfterTime, () => SendSignal(false));

    public void SendSignal(bool show)
    {
        var signal = _signalSender.GetSignal<LanguageOverlaySignal>();
        signal.Show = show;
        _signalSender.Send(signal);
    }

    public void Dispose() { }
}

public class LanguageOverlayInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<LanguageOverlayManager>();
}
