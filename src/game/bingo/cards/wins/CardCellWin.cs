using Orb.Bingo.Daubers;
using Orb.Common.Util;
using Orb.Game.Kit;

namespace Orb.Bingo.Game.Card;

/// <summary>Makes the mark of a cell that has won leap up in light, and goes back to its pool by itself.</summary>
public sealed class CardCellWin : Component
{
    const double Length = .5;
    static CardCellWin? _prefab;

    Node light = null!, dauber = null!;
    Label number = null!;
    [NotCopied] Tween? end;

    public bool Playing => end is { Alive: true };

    [ViewTemplate("Classic/0/CardCellWin")]
    static Node Make()
    {
        var node = new Node("CardCellWin");
        var win = node.Add<CardCellWin>();
        win.light = Kit.Piece(node, "Light", static (c, r) => c.Glow(r.Inset(4, 0), r.Height / 2, 2, 9, Hue.Sun), 16, "cell win").Node;
        (win.dauber, win.number) = CardCellDauber.Mark(node);
        return node;
    }

    public static async Task PreparePool(ICardFactory factory)
    {
        if (_prefab.Exists()) return;
        _prefab = await factory.LoadCardCellWin();
        _prefab.CreatePool(5);
    }

    /// <param name="over">Above all cells.</param>
    public static CardCellWin Create(Node over, Node cell, int value, IDaubersManager daubers)
    {
        _prefab ??= Templates.Build("Classic/0/CardCellWin")!.Get<CardCellWin>()!;
        _prefab.CreatePool(0);
        var win = _prefab.Spawn(over.ToLocal(cell.ToWorld(cell.Rect.Center)), over);
        win.Node.SizeDelta = cell.Size;
        win.Show(value, daubers);
        return win;
    }

    void Show(int value, IDaubersManager daubers)
    {
        number.Text = value.ToString();
        daubers.SetDauberImage(daubers.ActiveDauber?.Id ?? 0, dauber, DauberSize.None);
        Node.Hop(.28f, Length);
        light.FadeTo(0, Length).From(1).RealTime();
        end = Tween.Call(Length, Release).RealTime();
    }

    public void Release()
    {
        end?.Kill();
        Tween.Kill(Node);
        Tween.Kill(light);
        this.Recycle(changeParent: true);
    }

    /// <summary>As it begins.</summary>
    [ViewSample("Classic/0/CardCellWin")]
    static void Sample(Node view)
    {
        view.SetParent(CardCellDauber.SampleCell(view.Parent!, 627));
        view.Stretch();
        var win = view.Get<CardCellWin>()!;
        win.dauber.Add<Picture>().Sprite = DauberPictures.Default;
        win.number.Text = "44";
    }
}
