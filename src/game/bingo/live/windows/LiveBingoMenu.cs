using Orb.Bingo.Daubers;
using Orb.Bingo.GameItemsShop;
using Orb.Bingo.MainMenu;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.LiveBingo;

public class LiveBingoMenuModel : WindowModel;

/// <summary>What the player can do beside the live game.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class LiveBingoMenuController : WindowController<LiveBingoMenuView, LiveBingoMenuModel>
{
    [Inject] readonly ILiveBingoManager _liveBingoManager = null!;
    [Inject] readonly IGameItemsShopManager _gameItemsShopManager = null!;
    [Inject] readonly IDaubersManager _daubersManager = null!;
    [Inject] readonly ISignalSender _signalSender = null!;

    protected override void OnApplyView(LiveBingoMenuView view)
    {
        view.OnHelpButtonClicked += ShowHelp;
        view.OnInventoryButtonClicked += ShowInventory;
        view.OnSoundToggleUpdated += UpdateSound;
        view.OnLeaveRoomButtonClicked += AskToLeave;
        _daubersManager.OnUnlockEvent += UpdateInventory;
        view.SetSound(!_liveBingoManager.Muted);
        UpdateInventory();
    }

    protected override void OnCloseView(LiveBingoMenuView view) => _daubersManager.OnUnlockEvent -= UpdateInventory;

    void UpdateInventory() => View?.SetInventoryLocked(_daubersManager.IsLockedByLevel);

    void ShowHelp()
    {
        Close();
        WindowManager.DeferredOpen<LiveBingoHelpController>();
    }

    void ShowInventory()
    {
        Close();
        _gameItemsShopManager.ShowShopDauber(null);
    }

    void AskToLeave()
    {
        Close();
        WindowManager.DeferredOpen<LiveBingoLeaveController>();
    }

    void UpdateSound(bool on)
    {
        var signal = _signalSender.GetSignal<LiveBingoSoundUpdateSignal>();
        signal.Muted = !on;
        _signalSender.Send(signal);
    }
}

public class LiveBingoMenuView : WindowView<LiveBingoMenuModel>
{
    const float Gap = 14, Row = 58;

    MenuTile helpButton = null!, inventoryButton = null!;
    Node soundRow = null!;
    Toggle soundToggle = null!;
    Button leaveButton = null!;

    public event Action? OnHelpButtonClicked, OnInventoryButtonClicked, OnLeaveRoomButtonClicked;
    public event Action<bool>? OnSoundToggleUpdated;

    [ViewTemplate("Prefabs/LiveBingoMenuWindow")]
    static Node Build()
    {
        var view = Build<LiveBingoMenuView>("", 400, 380);
        var body = view.Look.Content;
        view.helpButton = MenuTile.Create(body, "help", "LB_LIVEBINGO_INFO", ButtonHue.DarkBlue);
        view.inventoryButton = MenuTile.Create(body, "dauber", "LB_INVENTORY_TITLE", ButtonHue.Orange);
        view.helpButton.Clicked += () => view.OnHelpButtonClicked?.Invoke();
        view.inventoryButton.Clicked += () => view.OnInventoryButtonClicked?.Invoke();
        view.soundRow = Kit.Row(body, 0, Row, name: "Sound").Node;
        Kit.Caption(view.soundRow, "sound-on", "", Fonts.Heading, Hue.Ink, Align.Left, 34).Inside(14, 0, 90).Localize("LB_LIVEBINGO_SOUND");
        view.soundToggle = Kit.Toggle(view.soundRow, true, on => view.OnSoundToggleUpdated?.Invoke(on), "SoundToggle");
        view.soundToggle.Node.Dock(1, .5f, -14, 0, 62, 32);
        view.leaveButton = Kit.Button(body, "", ButtonHue.Red, () => view.OnLeaveRoomButtonClicked?.Invoke(), "leave", name: "LeaveShow");
        view.leaveButton.Caption().Localize("LB_LIVEBINGO_LEAVE");
        return view.Node;
    }

    protected override void OnApplyModel(LiveBingoMenuModel model) => Look.Title = Text("LB_LIVEBINGO_MENU_TITLE");

    public void SetSound(bool on) => soundToggle.SetWithoutEvent(on);
    public void SetInventoryLocked(bool locked) => inventoryButton.Locked = locked;

    protected override void OnStartEvent()
    {
        const float width = 2 * MenuTile.Width + Gap;
        var both = inventoryButton.Node.Active;
        helpButton.At(both ? 0 : (width - MenuTile.Width) / 2, 0, MenuTile.Width, MenuTile.Height);
        inventoryButton.At(MenuTile.Width + Gap, 0, MenuTile.Width, MenuTile.Height);
        soundRow.At(0, MenuTile.Height + Gap, width, Row);
        leaveButton.At(0, MenuTile.Height + Row + 2 * Gap, width, 54);
        Look.Node.SizeDelta = new(width + 48, MenuTile.Height + Row + 2 * Gap + 54 + 92);
    }

    [ViewSample("Prefabs/LiveBingoMenuWindow")]
    static void Sample(Node node) => Show(node);
}
