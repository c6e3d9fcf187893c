namespace Orb.Game.Kit;

// What the operator offers for a time.
public static partial class Kit
{
    public static OfferPriceLook OfferPrice(Node parent, string name = "Facts") => New<OfferPriceLook>(parent, name).Build();
    public static TimeSignLook TimeSign(Node parent, string name = "Countdown") => New<TimeSignLook>(parent, name).Build();
}
