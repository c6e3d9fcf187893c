using Orb.Bingo.Layout;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.Game.CardLayout;

public class CardLayoutConfig : Config
{
    [Config(Name = "ENABLE_CARD_LAYOUT_SELECTION")]
    public bool EnableCardLayoutSelection { get; set; } = true;

    // Names of layouts, for players who have chosen none.
    [Config(Name = "DEFAULT_MANUAL_CARD_LAYOUT_PHONE")]
    public string DefaultManualCardLayoutPhone { get; set; } = "BigCard";

    [Config(Name = "DEFAULT_MANUAL_CARD_LAYOUT_TABLET")]
    public string DefaultManualCardLayoutTablet { get; set; } = "Grid";

    [Config(Name = "DEFAULT_MANUAL_CARD_LAYOUT_NINETY_BALL_PHONE")]
    public string DefaultManualCardLayoutNinetyBallPhone { get; set; } = "Scroll";

    [Config(Name = "DEFAULT_MANUAL_CARD_LAYOUT_NINETY_BALL_TABLET")]
    public string DefaultManualCardLayoutNinetyBallTablet { get; set; } = "Grid";
}

/// <summary>These layouts can be chosen now.</summary>
public class CardLayoutAvailableLayoutSignal : Signal
{
    public IReadOnlyList<LayoutType> AvailableLayouts { get; set; } = [];
    public override void Clear() => AvailableLayouts = [];
}

/// <summary>Whether the way to choose one is shown.</summary>
public class CardLayoutSelectorVisibilitySignal : Signal
{
    public bool Active { get; set; }
}

/// <summary>
/// Decides how the player's cards are arranged. Who daubs himself can choose, for games of 75 and of 90 balls apart, and finds
/// his choice again; cards that are daubed for him all stand side by side.
/// </summary>
public class CardLayoutManager : ICardLayoutManager
{
    readonly ISignalSender _signalSender;
    readonly IGameManager _gameManager;
    readonly ICardLayoutFactory _factory;
    readonly IBingoRoomManager _roomManager;
    readonly IRuleSetManager _ruleSetManager;
    readonly CardLayoutConfig _config;
    Node _container = null!;
    ICardLayout? _layout;
    IReadOnlyList<LayoutType> _availableLayouts = [];
    bool _displayLayoutSelector, _madeForNinetyBall;

    public CardLayoutManager(ISignalSender signalSender, IGameManager gameManager, ICardLayoutFactory factory,
        IBingoRoomManager roomManager, IRuleSetManager ruleSetManager, CardLayoutConfig config, IRoundSetup roundSetup)
    {
        _signalSender = signalSender;
        _gameManager = gameManager;
        _factory = factory;
        _roomManager = roomManager;
        _ruleSetManager = ruleSetManager;
        _config = config;
        roundSetup.Add(RoundStep.Layouts, _ =>
        {
            UpdateLayout(CurrentLayoutType);
            return Task.CompletedTask;
        });
    }

    public void Init(Node container) => _container = container;

    bool IsNinetyBall => _roomManager.GetCurrentRoom() is { } room && _ruleSetManager.GetGameMode(room.RuleSetId) == GameMode.NinetyBall;
    bool IsManual => _gameManager.DaubingMode.Value == DaubingMode.Manual;

    // ---- the choice

    string Key => IsNinetyBall ? "CURRENT_MANUAL_CARD_LAYOUT_NINETY_BALL" : "CURRENT_MANUAL_CARD_LAYOUT";
    LayoutType[] Choice => !IsManual ? [LayoutType.Grid] :
        IsNinetyBall ? [LayoutType.Grid, LayoutType.Scroll] : [LayoutType.Grid, LayoutType.BigCard, LayoutType.Scroll];

    string Default => (IsNinetyBall, LayoutManager.IsTablet) switch
    {
        (false, false) => _config.DefaultManualCardLayoutPhone,
        (false, true) => _config.DefaultManualCardLayoutTablet,
        (true, false) => _config.DefaultManualCardLayoutNinetyBallPhone,
        (true, true) => _config.DefaultManualCardLayoutNinetyBallTablet,
    };

    public LayoutType CurrentLayoutType
    {
        get => _config.EnableCardLayoutSelection && Offered(Preferences.GetText(Key)) is { } chosen
            ? chosen
            : Offered(Default) ?? LayoutType.Grid;
        set
        {
            if (value != LayoutType.Tutorial)
            {
                if (!Choice.Contains(value)) return;
                Preferences.Set(Key, value.ToString());
                Preferences.Save();
            }
            UpdateLayout(value);
        }
    }

    LayoutType? Offered(string name)
        => Enum.TryParse<LayoutType>(name, ignoreCase: true, out var type) && Choice.Contains(type) ? type : null;

    public bool DisplayLayoutSelector
    {
        get => _displayLayoutSelector;
        set
        {
            _displayLayoutSelector = value;
            TellVisibility();
        }
    }

    public void UpdateAvailableLayouts()
    {
        UpdateLayout(CurrentLayoutType);
        _availableLayouts = Choice;
        var signal = _signalSender.GetSignal<CardLayoutAvailableLayoutSignal>();
        signal.AvailableLayouts = _availableLayouts;
        _signalSender.Send(signal);
        TellVisibility();
    }

    void TellVisibility()
    {
        var signal = _signalSender.GetSignal<CardLayoutSelectorVisibilitySignal>();
        signal.Active = _displayLayoutSelector && _availableLayouts.Count > 1;
        _signalSender.Send(signal);
    }

    // ---- the layout

    void UpdateLayout(LayoutType type)
    {
        var (former, ninety) = (_layout, IsNinetyBall);
        if (former?.Type == type && _madeForNinetyBall == ninety) return;
        (_layout, _madeForNinetyBall) = (_factory.Create(type, ninety, _container), ninety);
        // The cards move over before their old places go.
        former?.Reset();
        var signal = _signalSender.GetSignal<CardLayoutUpdateSignal>();
        signal.Layout = _layout;
        _signalSender.Send(signal);
        former?.Destroy();
    }
}

public class CardLayoutInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<CardLayoutFactory>();
        Container.Bind<CardLayoutManager>();
        Container.Bind<LayoutSelectorFactory>().Lazy();
    }
}
