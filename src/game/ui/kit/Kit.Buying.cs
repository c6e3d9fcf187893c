namespace Orb.Game.Kit;

// What bingo cards are sold with.
public static partial class Kit
{
    /// <summary>An offer of some cards, with the button that buys them.</summary>
    public static PileLook Pile(Node parent, string name = "Pile") => New<PileLook>(parent, name).Build();

    /// <summary>"5+1 FREE", at the upper right corner of an offer.</summary>
    public static FreeTagLook FreeTag(Node on, string text = "", string name = "Free") => new Node(name, on).Add<FreeTagLook>().Build(text);

    /// <summary>A voucher for a card; 200 × 112 units at scale 1.</summary>
    public static VoucherLook Voucher(Node parent, string text = "", string name = "Voucher")
    {
        var voucher = New<VoucherLook>(parent, name);
        voucher.Text = text;
        return voucher;
    }
}
