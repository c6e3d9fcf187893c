using Orb.Bingo.Daubers;
using Orb.Common.Util;
using Orb.Game.Kit;

namespace Orb.Bingo.Game.Card;

/// <summary>Flashes over a cell that has won, in the colours of the player's dauber, and goes back to its pool by itself.</summary>
public sealed class CardCellWin : Component
{
    const double Length = .6;
    static CardCellWin? _prefab;

    Node dauber = null!, light = null!;
    [NotCopied] Tween? show;

    public bool Playing => show is { Alive: true };

    [ViewTemplate("Classic/0/CardCellWin")]
    static Node Make()
    {
        var node = new Node("CardCellWin").Stretch();
        var win = node.Add<CardCellWin>();
        win.light = Kit.Piece(node, "Light", static (c, r) => c.Light(r.MidX, r.MidY, r.Width, Hue.SunLight), 30, "cell win").Node;
        win.dauber = CardCellDauber.Square(node, "Dauber");
        return node;
    }

    public static async Task PreparePool(ICardFactory factory)
    {
        if (_prefab.Exists()) return;
        _prefab = await factory.LoadCardCellWin();
        _prefab.CreatePool(5);
    }

    public static CardCellWin Create(Node parent, IDaubersManager daubers)
    {
        _prefab ??= Templates.Build("Classic/0/CardCellWin")!.Get<CardCellWin>()!;
        _prefab.CreatePool(0);
        var win = _prefab.Spawn(default, parent);
        win.Show(daubers);
        return win;
    }

    void Show(IDaubersManager daubers)
    {
        daubers.SetDauberImage(daubers.ActiveDauber?.Id ?? 0, dauber, DauberSize.None);
        dauber.ScaleTo(1, Length).From(new(1.6f)).Ease(Ease.OutBack);
        dauber.FadeTo(0, Length * .4).Delay(Length * .6);
        light.FadeTo(0, Length).From(1);
        show = Tween.Call(Length, Release);
    }

    public void Release()
    {
        show?.Kill();
        foreach (var part in (Node[])[dauber, light])
        {
            Tween.Kill(part);
            part.GetOrAdd<CanvasGroup>().Alpha = 1;
        }
        this.Recycle(changeParent: true);
    }
}
