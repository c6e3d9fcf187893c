/*
 * Sends voucher messages through a FakeServer and checks what the VouchersManager then counts.
 * SVouchers brings whole tables keyed by price, SUpdateVouchers changes one entry, and both reach
 * the manager through their handlers, bound in the constructor.
 */
using Orb.Bingo.Game;
using Orb.Bingo.Vouchers;
using Orb.Game.Tests.Net;

namespace Orb.Game.Tests.Shop;

public sealed class VouchersTests : IDisposable
{
    readonly FakeServer server = new();
    readonly VouchersManager vouchers;
    int changes;

    public VouchersTests()
    {
        foreach (var part in new[] { typeof(VouchersManager), typeof(SVouchersHandler), typeof(SUpdateVouchersHandler) })
            server.Container.Bind(part);
        server.Container.Start();
        vouchers = server.Container.Resolve<VouchersManager>();
        vouchers.OnVouchersChanged += () => changes++;
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void Vouchers_count_for_their_price_and_their_way_to_daub()
    {
        // Vouchers in "all" count for either way to daub: automatic 2 + 1 = 3, manual 2 + 3 = 5,
        // and None counts like manual. The total is 2 + 1 + 3 = 6.
        server.Say(new SVouchers { all = new() { [500] = 2 }, auto = new() { [500] = 1 }, manual = new() { [500] = 3 } });
        int Of(DaubingMode mode, long price = 500) => vouchers.GetNumOfVouchers(mode, price);
        Assert.Equal((3, 5, 5, 0, 6),
            (Of(DaubingMode.AutoScratch), Of(DaubingMode.Manual), Of(DaubingMode.None), Of(DaubingMode.Manual, 1000),
                vouchers.TotalVouchersCount));

        // An update sets the amount and doesn't add to it: manual falls from 3 to 0, which leaves
        // the 2 from "all". Three messages make three changes.
        server.Say(new SUpdateVouchers { type = VoucherType.stake_manual, value = 500, amount = 0 });
        server.Say(new SUpdateVouchers { type = VoucherType.stake_all, value = 1000, amount = 4 });
        Assert.Equal((2, 4, 3), (Of(DaubingMode.Manual), Of(DaubingMode.Manual, 1000), changes));
        // The smaller of the two numbers is used.
        Assert.Equal((3, 2), (vouchers.GetVouchersWillBeUsed(5, 3), vouchers.GetVouchersWillBeUsed(2, 3)));
    }

    [Fact]
    public void A_change_before_the_first_table_counts()
    {
        // No SVouchers came before, so the update has to make its own entry.
        server.Say(new SUpdateVouchers { type = VoucherType.stake_auto, value = 500, amount = 2 });
        Assert.Equal(2, vouchers.GetNumOfVouchers(DaubingMode.AutoScratch, 500));
    }
}
