namespace Orb.Bingo.Casino.Slots;

/// <summary>The package of one themed machine: its five views.</summary>
public abstract class SlotMachineFactory<TMachine, TBonus, TFreeSpin>(Container container, IAddressableManager addressableManager)
    : CasinoGameFactory(container, addressableManager)
    where TMachine : AbstractSlotMachineView where TBonus : AbstractSlotsBonusGameView where TFreeSpin : AbstractSlotsFreeSpinView
{
    Node? _slotMachine, _bonusGame, _freeSpins, _bigWin, _payTable;

    public override int GameId => Settings.CasinoSettings.Slots;

    public override async Task PreloadAssets()
    {
        _slotMachine = await LoadAssetAsync<Node>("SlotMachine");
        _bonusGame = await LoadAssetAsync<Node>("BonusGameFeature");
        _freeSpins = await LoadAssetAsync<Node>("FreeSpinFeature");
        _bigWin = await LoadAssetAsync<Node>("BigWinOverlay");
        _payTable = await LoadAssetAsync<Node>("PayTable");
    }

    public TMachine CreateSlotMachine(Node? parent) => CreateObject<TMachine>(_slotMachine, parent);
    public TBonus CreateBonusGame(Node? parent) => CreateObject<TBonus>(_bonusGame, parent);
    public TFreeSpin CreateFreeSpin(Node? parent) => CreateObject<TFreeSpin>(_freeSpins, parent);
    public WindowSlotPaytableView CreatePayTable(Node? parent) => CreateObject<WindowSlotPaytableView>(_payTable, parent);

    public BigWinAnimation CreateBigWinOverlay(Node? parent)
    {
        var overlay = CreateObject<BigWinAnimationView>(_bigWin, parent);
        overlay.Init();
        return new(overlay);
    }
}
