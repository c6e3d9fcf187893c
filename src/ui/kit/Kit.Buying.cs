namespace Orb.Game.Kit;

// What bingo cards are sold with.
public static partial class Kit
{
    /// <summary>An offer of some cards, with the button that buys them.</summary>
    public static PileLook Pile(Node parent, string name = "Pile") => New<PileLook>(parent, name).Build();

    /// <summary>"5+1 FREE", at the upper right corner of an offer.</summary>
    public static FreeTagLook FreeTag(Node on, string text = "", string name = "Free") => new Node(name, on).Add<FreeTagLook>().Build(text);

    /// <summary>A free bingo card for rooms of one price, as large as its node allows.</summary>
    public static VoucherLook Voucher(Node parent, string price = "", float turn = 0, string name = "Voucher")
    {
        var voucher = New<VoucherLook>(parent, name);
        (voucher.Text, voucher.Turn) = (price, turn);
        return voucher;
    }
}
