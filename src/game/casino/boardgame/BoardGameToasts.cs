using Orb.Bingo.Toast;
using Orb.Framework.Localization.Core;
using Orb.Framework.ToastNotifications.ExternalData;
using Orb.Game.Kit;

namespace Orb.Bingo.BoardGame.Toast;

public class BoardGameDiceRollReceivedToastOpenData(long diceRollAmount) : ToastOpenData
{
    public long DiceRollAmount => diceRollAmount;
}

public class BoardGameEnergyReceivedToastOpenData(long energyAmount) : ToastOpenData
{
    public long EnergyAmount => energyAmount;
}

public class BoardGameDiceRollReceivedToastView
    : ToastView<ToastModel<BoardGameDiceRollReceivedToastOpenData>, BoardGameDiceRollReceivedToastOpenData>;

public class BoardGameEnergyReceivedToastView
    : ToastView<ToastModel<BoardGameEnergyReceivedToastOpenData>, BoardGameEnergyReceivedToastOpenData>;

/// <summary>Another throw is there, and the button leads to it.</summary>
public class BoardGameDiceRollReceivedToastController : ToastController<BoardGameDiceRollReceivedToastView,
    ToastModel<BoardGameDiceRollReceivedToastOpenData>, BoardGameDiceRollReceivedToastOpenData>
{
    [Inject] readonly ILocalizationManager _localizationManager = null!;
    [Inject] readonly IBoardGameManager _boardGameManager = null!;

    protected override void OnApplyView(BoardGameDiceRollReceivedToastView view)
    {
        Model.Icon.Value = Pictures.Get("icons/dice");
        Model.TitleText.Value = _localizationManager.GetTextValue("LB_BOARDGAME_TOASTER_DICE_UNLOCKED_TITLE");
        Model.DescriptionText.Value = _localizationManager.GetTextValue(
            "LB_BOARDGAME_TOASTER_DICE_UNLOCKED_DESCRIPTION",
            new KeyValuePair("amount", Model.OpenData.DiceRollAmount.ToString()));
        Model.GreenButtonText.Value = _localizationManager.GetTextValue("LB_BOARDGAME_TOASTER_DICE_UNLOCKED_BUTTON");
        Model.GreenButtonEnabled.Value = true;
        base.OnApplyView(view);
    }

    protected override void ButtonGreenClick()
    {
        base.ButtonGreenClick();
        Close();
        _boardGameManager.OpenBoardGame(force: false);
    }
}

public class BoardGameEnergyReceivedToastController : ToastController<BoardGameEnergyReceivedToastView,
    ToastModel<BoardGameEnergyReceivedToastOpenData>, BoardGameEnergyReceivedToastOpenData>
{
    [Inject] readonly ILocalizationManager _localizationManager = null!;

    protected override void OnApplyView(BoardGameEnergyReceivedToastView view)
    {
        Model.Icon.Value = Pictures.Get("icons/bolt");
        Model.TitleText.Value = _localizationManager.GetTextValue("LB_BOARDGAME_TOASTER_POWER_GAINED_TITLE");
        Model.DescriptionText.Value = _localizationManager.GetTextValue("LB_BOARDGAME_TOASTER_POWER_GAINED_DESCRIPTION",
            new KeyValuePair("amount", Model.OpenData.EnergyAmount.ToString()));
        base.OnApplyView(view);
    }
}

/// <summary>Tells of power that comes while no board is open.</summary>
public class BoardGameToastManager : IDisposable
{
    readonly IToastManager _toastManager;
    readonly IBoardGameManager _boardGameManager;
    readonly BoardGameDualPlayConfig _boardGameDualPlayConfig;

    public BoardGameToastManager(IToastManager toastManager, IBoardGameManager boardGameManager,
        BoardGameDualPlayConfig boardGameDualPlayConfig)
    {
        (_toastManager, _boardGameManager, _boardGameDualPlayConfig) =
            (toastManager, boardGameManager, boardGameDualPlayConfig);
        _boardGameManager.BoardGameEnergyUpdate += OnEnergy;
        _boardGameManager.BoardGameDiceRollReceived += OnDiceRoll;
    }

    public void Dispose()
    {
        _boardGameManager.BoardGameEnergyUpdate -= OnEnergy;
        _boardGameManager.BoardGameDiceRollReceived -= OnDiceRoll;
    }

    void OnEnergy(long amount) => _toastManager.OpenToast(new BoardGameEnergyReceivedToastOpenData(amount));

    /// <summary>Not when the board itself is about to open.</summary>
    void OnDiceRoll(long throws)
    {
        if (!_boardGameDualPlayConfig.EnableBoardGameDualPlayAutoOpenOnDiceThrowUnlocked)
            _toastManager.OpenToast(new BoardGameDiceRollReceivedToastOpenData(throws));
    }
}

public class BoardGameToastInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindToast<BoardGameDiceRollReceivedToastController, BoardGameDiceRollReceivedToastView,
            BoardGameDiceRollReceivedToastOpenData>();
        Container
            .BindToast<BoardGameEnergyReceivedToastController, BoardGameEnergyReceivedToastView,
                BoardGameEnergyReceivedToastOpenData>();
        Container.Bind<BoardGameToastManager>();
    }
}
