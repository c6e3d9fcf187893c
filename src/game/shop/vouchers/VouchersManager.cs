using System.Numerics;
using Orb.Bingo.Game;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Vouchers;

public class VouchersManager : IVouchersManager
{
    public const string TYPE_ALL = nameof(VoucherType.stake_all), TYPE_AUTO = nameof(VoucherType.stake_auto),
        TYPE_MANUAL = nameof(VoucherType.stake_manual);

    readonly Dictionary<string, Dictionary<long, int>> _data = [];
    [Inject(Optional = true)] readonly IWindowManager _windowManager = null!;

    public VouchersManager(IMessageSubscriber messages)
    {
        messages.Subscribe<SVouchersSync>(OnVouchers);
        messages.Subscribe<SUpdateVouchersSync>(OnUpdate);
    }

    public event Action? OnVouchersChanged;

    public IReadOnlyDictionary<string, Dictionary<long, int>> GetAllVouchers => _data;
    public int TotalVouchersCount => _data.Values.Sum(pool => pool.Values.Sum());

    public int GetNumOfVouchers(DaubingMode mode, long value) =>
        Count(TYPE_ALL, value) + Count(mode == DaubingMode.AutoScratch ? TYPE_AUTO : TYPE_MANUAL, value);

    public int GetVouchersWillBeUsed(int vouchers, int cardsCount) => Math.Min(vouchers, cardsCount);

    public void ShowVoucher(Vector2 position)
        => _windowManager.Open<WindowVoucherController>(new WindowVoucherParameters { Position = position });

    int Count(string pool, long price) => _data.GetValueOrDefault(pool)?.GetValueOrDefault(price) ?? 0;

    void OnVouchers(SVouchersSync m)
    {
        (_data[TYPE_ALL], _data[TYPE_AUTO], _data[TYPE_MANUAL]) = (m.All, m.Auto, m.Manual);
        OnVouchersChanged?.Invoke();
    }

    void OnUpdate(SUpdateVouchersSync m)
    {
        var pool = m.Type.ToString();
        if (!_data.TryGetValue(pool, out var counts)) _data[pool] = counts = [];
        counts[m.Value] = m.Amount;
        OnVouchersChanged?.Invoke();
    }
}

public class VouchersInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<VouchersManager>();
        Container.BindWindow<WindowVoucherController>(WindowVoucherView.Folder + "WindowVouchersView");
    }
}
