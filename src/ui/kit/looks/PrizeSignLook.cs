namespace Orb.Game.Kit;

/// <summary>The sign on the head of a card that has won a prize and is played on: it covers no number and takes no press.</summary>
public sealed class PrizeSignLook : Component
{
    const float Height = 54, Above = 14, Edge = 18, Between = 14, CoinSize = 32;
    static readonly TextStyle words = Fonts.Display.At(32), sums = Fonts.Amount.At(26);

    Node sign = null!;
    Label prize = null!;
    Caption coins = null!;

    /// <summary>Below it lies a line of text, which counts as hidden then, and no control.</summary>
    public bool HidesText { set => sign.Get<Still>()!.HitTarget = value; }

    public PrizeSignLook Build()
    {
        sign = Kit.Sign(Node, "Sign", bolts: false);
        prize = Kit.Text(sign, "", words, new Ink(Hue.Paper0, FillBottom: Hue.Hex(0xFFC63E), Edge: Hue.Hex(0x9C1F20), EdgeWidth: 3),
            Align.Left, "Prize");
        coins = Kit.Caption(sign, "coin", "", sums, Hue.SunLight, Align.Left, CoinSize, 6, "Coins");
        return this;
    }

    /// <summary>Springs up, stays and goes again.</summary>
    /// <param name="amount">Empty: the prize stands alone.</param>
    public void Play(string word, string amount, double stay)
    {
        (prize.Text, coins.Text, coins.Node.Active) = (word, amount, amount != "");
        float first = Kit.Measure(word, words) + 4, second = amount == "" ? 0 : Between + CoinSize + 6 + Kit.Measure(amount, sums) + 2,
            width = first + second + 2 * Edge;
        var k = Math.Min(1, Node.Size.X / width);
        sign.Dock(.5f, 1, 0, Above, width, Height);
        prize.At(Edge, 0, first, Height);
        coins.At(Edge + first + Between, 0, Math.Max(0, second - Between), Height);
        Node.Active = true;
        Tween.Kill(Node);
        Node.GetOrAdd<CanvasGroup>().Alpha = 1;
        Tween.Kill(sign);
        sign.ScaleTo(k, .32).From(new(.3f)).Ease(Ease.OutBack).RealTime();
        Node.FadeTo(0, .2).Delay(stay).RealTime().OnComplete(() => Node.Active = false);
    }

    /// <summary>Makes way for something larger.</summary>
    public void Leave()
    {
        if (!Node.Active) return;
        Tween.Kill(Node);
        Node.FadeTo(0, .15).RealTime().OnComplete(() => Node.Active = false);
    }

    public void Stop()
    {
        Tween.Kill(Node);
        Node.Active = false;
    }
}
