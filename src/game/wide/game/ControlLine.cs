using Orb.Bingo.AutoBuy;
using Orb.Bingo.FreeCards;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Resource;
using Orb.Bingo.Shop;
using Orb.Common.Client;
using Orb.Common.Client.data.tracking;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Factories;
using Orb.Framework.Localization.Core;
using R3;

namespace Orb.Bingo.Game.ControlLine;

public class ControlLineConfig : Config
{
    /// <summary>The last button leads to the shop; otherwise to the player's savings.</summary>
    [Config(Name = "ENABLE_SHOP_IN_CONTROL_LINE")]
    public bool EnableShopInControlLine { get; set; }
}

/// <summary>Tells when the server locks or unlocks all cards of the player.</summary>
public interface IControlLineManager
{
    event Action? OnUnlockAllCards, OnLockAllCards;
}

public class ControlLineManager : IControlLineManager
{
    public ControlLineManager(IMessageSubscriber messages)
    {
        messages.Subscribe<LockAllCardsSync>(_ => OnLockAllCards?.Invoke());
        messages.Subscribe<UnlockAllCardsSync>(_ => OnUnlockAllCards?.Invoke());
    }

    public event Action? OnUnlockAllCards, OnLockAllCards;
}

public interface IControlLineFactory
{
    ControlLineView CreateControlLine(Node parent);
}

public class ControlLineFactory(Container container, IBingoResourceManager _resources) : Factory(container), IControlLineFactory
{
    public ControlLineView CreateControlLine(Node parent)
        => CreateObject<ControlLineView>(_resources.GetPrefabPath("ControlLine")!, parent);
}

/// <summary>The line with which cards are bought before a round. Its view exists only while cards are sold.</summary>
public class ControlLinePresenter
{
    readonly ControlLineConfig _config;
    readonly IAutoBuyManager _autoBuyManager;
    readonly IShopManagerBase _shopManager;
    readonly IControlLineFactory _factory;
    readonly IGameManager _gameManager;
    readonly IFreeCardsManager _freeCardsManager;
    ControlLineView? _view;
    IDisposable? _daubingMode, _cards;
    bool _locked, _enabled;

    [Inject] readonly ILocalizationManager _localizationManager = null!;

    public ControlLinePresenter(ControlLineConfig config, IAutoBuyManager autoBuyManager, IShopManagerBase shopManager,
        IControlLineFactory factory, IGameManager gameManager, IControlLineManager manager, IFreeCardsManager freeCardsManager)
    {
        _config = config;
        _autoBuyManager = autoBuyManager;
        _shopManager = shopManager;
        _factory = factory;
        _gameManager = gameManager;
        _freeCardsManager = freeCardsManager;
        freeCardsManager.FreeCardsUpdated += count => _view.Live()?.ShowFreeCards(count);
        autoBuyManager.AutoBuyChanged += on => _view.Live()?.SetAutoBuy(on);
        manager.OnLockAllCards += () => SetLocked(true);
        manager.OnUnlockAllCards += () => SetLocked(false);
    }

    /// <summary>With the number of cards; -1 for all.</summary>
    public event Action<int>? OnBuyCards;
    public event Action? OnClose;

    public bool IsShown => _view.Exists();

    public void Show(Node parent)
    {
        _view = _factory.CreateControlLine(parent);
        _view.Init(_localizationManager, _config);
        _view.OnAutoBuyClicked += _autoBuyManager.SetAutoBuy;
        _view.OnBuyCards += count => OnBuyCards?.Invoke(count);
        _view.OnShowShop += ShowShop;
        _view.SetAutoBuy(_autoBuyManager.AutoBuyEnabled);
        _view.ShowFreeCards(_freeCardsManager.GetNumOfFreeCards());
        _daubingMode = _gameManager.DaubingMode.CombineLatest(_gameManager.ExtraCards, (mode, extra) => (mode, extra))
            .Subscribe(room => _view?.UpdateLine(room.extra, room.mode));
        _cards = _gameManager.BoughtCardsCount.CombineLatest(_gameManager.MaxCardsPlayerCanHave, (bought, most) => most - bought)
            .Subscribe(_ => Enable());
    }

    public void Close()
    {
        _daubingMode?.Dispose();
        _cards?.Dispose();
        if (!IsShown) return;
        _view!.Node.Destroy();
        _view = null;
        OnClose?.Invoke();
    }

    public void SetEnabled(bool enabled)
    {
        _enabled = enabled;
        Enable();
    }

    void SetLocked(bool locked)
    {
        _locked = locked;
        Enable();
    }

    /// <summary>Whoever has all his cards finds nothing to press.</summary>
    void Enable()
        => _view.Live()?.SetEnabled(_enabled && !_locked && _gameManager.CardsLeftToBuy > _freeCardsManager.GetNumOfFreeCards());

    void ShowShop()
    {
        if (_config.EnableShopInControlLine)
        {
            _shopManager.ShowShop(ShopTab.Coins);
            return;
        }
        Tracker.ButtonPressed(TrackingButton.BUTTON_WALLETMIDDLE);
        _shopManager.ShowWallet();
    }
}

public class ControlLineInstaller : Installer
{
    public override void InstallBindings()
    {
        if (!Env.IsWebOrWindows) return;
        Container.Bind<ControlLineManager>();
        Container.Bind<ControlLineFactory>();
        Container.Bind<ControlLinePresenter>();
    }
}
