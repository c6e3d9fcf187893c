using Orb.Bingo.Game;
using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.GrayCard;

/// <summary>Cards on which nothing waits to be daubed step back smoothly.</summary>
public class GrayCardConfig : Config
{
    [Config(Name = "ENABLE_ANIMATED_GRAY_CARD")]
    public bool EnableAnimatedGrayCard { get; set; }
}

public class GrayCardManager : IGrayCardManager, IDisposable
{
    readonly IMessageSubscriber _messageSubscriber;

    public GrayCardManager(IMessageSubscriber messageSubscriber)
    {
        _messageSubscriber = messageSubscriber;
        messageSubscriber.Subscribe<RoundConfigSync>(OnRoundConfig);
    }

    public bool GrayOutEnabled { get; private set; }

    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    void OnRoundConfig(RoundConfigSync config)
    {
        if (config.HowManyTimesSameCardCanBeDealed >= 0) GrayOutEnabled = config.GrayOutEnabled;
    }
}

public class GrayCardInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<GrayCardManager>();
}
