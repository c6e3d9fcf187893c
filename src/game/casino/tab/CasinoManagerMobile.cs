using Orb.Bingo.BoardGame;
using Orb.Bingo.Game;
using Orb.Common.Game;
using Orb.Framework.Core.Signals;
using R3;

namespace Orb.Bingo.Casino;

/// <summary>Also offers the side games in a tab beside the bingo cards, whose place they share with the board game.</summary>
public class CasinoManagerMobile : CasinoManager, ISidePanelFeature
{
    readonly IMessageSubscriber messages;
    CasinoGamesHeader? _casinoGamesHeader;
    DualPlayCasinoTabController? _dualPlayCasinoController;
    IDisposable? _dicePowerDispose;

    public CasinoManagerMobile(Container container, ISignalSubscriber signals, IMessageSubscriber messages) : base(container, signals,
        messages)
    {
        this.messages = messages;
        messages.Subscribe<SJoinSuccessfulSync>(OnJoined);
    }

    public override void Dispose()
    {
        messages.Unsubscribe<SJoinSuccessfulSync>(OnJoined);
        _dicePowerDispose?.Dispose();
        _casinoGamesHeader?.Dispose();
        base.Dispose();
    }

    public TabType Tab => TabType.Casino;

    public IGamePanelTab? CreateTab(GamePanelHeaderView header, Node container)
    {
        if (!Service<CasinoDualPlayConfig>().IsDualPlayEnabled || _dualPlayCasinoController != null) return null;
        _dualPlayCasinoController = Service<DualPlayCasinoTabFactory>().CreateCasinoTab(container);
        _casinoGamesHeader = new CasinoGamesHeader(header, this);
        _casinoGamesHeader.SetTab(_dualPlayCasinoController);
        _dicePowerDispose = Service<IBoardGameManager>().DicePowerBalance.Subscribe(_ => UpdateCasinoHeaderInChat());
        UpdateCasinoHeaderInChat();
        return _dualPlayCasinoController;
    }

    void OnJoined(SJoinSuccessfulSync m) => UpdateCasinoHeaderInChat();

    void UpdateCasinoHeaderInChat()
    {
        if (_casinoGamesHeader == null) return;
        var shown = !Service<IBoardGameManager>().Enabled;
        _casinoGamesHeader.SetVisible(shown);
        var config = Service<CasinoDualPlayConfig>();
        if (shown) _dualPlayCasinoController!.SetSectionsActive(config.IsDualPlaySlotsEnabled, config.IsDualPlayMiniGamesEnabled);
    }
}
