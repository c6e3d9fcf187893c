using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

/// <summary>The mark over a card that has won: dark veil and rays, the prize, and its coins on a sign.</summary>
public sealed class WinLook : Component
{
    Label? prize;
    Caption? coins;
    Node? sign;
    Particles? confetti;

    /// <summary>What is won in the end: the sign is as wide from the beginning.</summary>
    string amount = "";

    public string Prize
    {
        set
        {
            prize!.Text = value;
            Arrange();
        }
    }

    /// <summary>Empty: the prize stands alone.</summary>
    public string Coins
    {
        get => coins!.Text;
        set
        {
            coins!.Text = amount = value;
            Arrange();
        }
    }

    public WinLook Build(string word, string amount)
    {
        this.amount = amount;
        Kit.Piece(Node, "Veil", static (c, r) => BingoCard.Veil(c, r, Scale(r.Width, r.Height)), 0, "veil").HitTarget = true;
        confetti = Kit.Confetti(Node);
        prize = Kit.Text(Node, word, Fonts.Display, default, name: "Prize");
        sign = Kit.Sign(Node, "Amount", bolts: false);
        coins = Kit.Caption(sign, "coin", amount, Fonts.Amount, Hue.SunLight);
        Arrange();
        return this;
    }

    /// <summary>Lets the coins run up to what is shown.</summary>
    public void Count(Func<float, string> part, double seconds)
        => Tween.To(() => 0f, v => coins!.Text = part(v), 1, seconds).From(0).Ease(Ease.OutQuad).RealTime().On(Node);

    /// <summary>More paper snippets.</summary>
    public void Celebrate(int count = 60) => confetti!.Celebrate(count);

    /// <summary>The prize falls on the card, which gives way; the sign springs out from below it.</summary>
    /// <param name="fall">Seconds until it lands.</param>
    public void Play(double fall = .2)
    {
        Node.FadeTo(1, fall * .7).From(0).RealTime();
        prize!.Node.ScaleTo(1, fall).From(new(2.2f)).Ease(Ease.InQuad).RealTime()
            .OnComplete(() => Node.ScaleTo(1, .5).From(new(.95f)).Ease(Ease.OutElastic).RealTime());
        sign!.Scale = default;
        sign.ScaleTo(1, .4).Ease(Ease.OutBack).Delay(fall + .12).RealTime();
    }

    protected override void OnWake() => Arrange();
    protected override void OnRectChanged() => Arrange();

    /// <summary>1 on a card of 300 × 291 units, and on one of 504 × 204.</summary>
    static float Scale(float width, float height) => Math.Min(width / 300, height / 204);

    void Arrange()
    {
        if (sign == null) return;
        sign.Active = amount != "";
        float w = Node.Size.X, k = Scale(w, Node.Size.Y), top = Node.Size.Y / 2 - (sign.Active ? 80 : 40) * k;
        // The edge of the letters needs room, too.
        prize!.Style = Fonts.Display.At(62 * k);
        prize.Style = Fonts.Display.At(62 * k * Math.Min(1, (w - 36 * k) / Math.Max(1, Kit.Measure(prize.Text, prize.Style))));
        prize.Ink = new Ink(Hue.Paper0, FillBottom: Hue.Hex(0xFFC63E), Edge: Hue.Hex(0x9C1F20), EdgeWidth: 5 * k, Drop: 4 * k,
            DropColor: Hue.Sea950);
        prize.At(10 * k, top, w - 20 * k, 80 * k);
        (coins!.Style, coins.IconSize, coins.Gap) = (Fonts.Amount.At(34 * k), 44 * k, 8 * k);
        coins.Inside(10 * k, 0, 10 * k);
        var width = Math.Clamp(Kit.Measure(amount, coins.Style) + 84 * k, 150 * k, w - 30 * k);
        sign.At((w - width) / 2, top + 98 * k, width, 62 * k);
    }
}
