using Orb.Bingo.Daubers;
using Orb.Common.Util;
using Orb.Game.Kit;

namespace Orb.Bingo.Game.Card;

/// <summary>The mark on a daubed number, made with the player's dauber.</summary>
public sealed class CardCellDauber : Component
{
    const int MAX_ELEMENT_CREATED_AT_ONCE = 50;
    const double Pause = .5;
    static CardCellDauber? _prefab;

    Node dauber = null!;
    Label number = null!;
    [NotCopied] IDaubersManager? _daubersManager;
    [NotCopied] int currentDauber = -1;

    [ViewTemplate("Classic/0/CardCellDauber")]
    static Node Make()
    {
        var node = new Node("CardCellDauber").Stretch();
        var mark = node.Add<CardCellDauber>();
        (mark.dauber, mark.number) = Mark(node);
        return node;
    }

    /// <summary>The place of a dauber's picture, and the number that it covers.</summary>
    internal static (Node Dauber, Label Number) Mark(Node cell) =>
        (Square(cell, "Dauber"),
            Kit.Text(cell, "", Fonts.Amount.At(27), new Ink(SkiaSharp.SKColors.White, Edge: Hue.Sea950.A(.7f), EdgeWidth: 2.4f)));

    /// <summary>The largest square in the middle of a cell, which a dauber's mark fills.</summary>
    internal static Node Square(Node parent, string name)
    {
        var node = new Node(name, parent);
        var fit = node.Add<AspectFit>();
        (fit.Mode, fit.Ratio) = (AspectMode.InsideParent, 1);
        return node;
    }

    /// <summary>Makes marks ready, few at a time, so that no frame is held up.</summary>
    public static async Task PreparePool(ICardFactory factory, int expectedCount)
    {
        if (!_prefab.Exists())
        {
            _prefab = await factory.LoadCardCellDauber();
            _prefab.CreatePool(0);
            ObjectPool.AddToPool(_prefab, Math.Min(expectedCount, MAX_ELEMENT_CREATED_AT_ONCE));
        }
        while (_prefab.Count() < expectedCount)
        {
            ObjectPool.AddToPool(_prefab, Math.Min(expectedCount - _prefab.Count(), MAX_ELEMENT_CREATED_AT_ONCE));
            var pause = new TaskCompletionSource();
            Delay.Call(Pause, pause.SetResult);
            await pause.Task;
        }
    }

    /// <summary>On a flat cell the mark is smaller, and its number with it.</summary>
    protected override void OnRectChanged()
    {
        if (number != null) number.Style = Fonts.Amount.At(Math.Min(27, Math.Min(Node.Width, Node.Height) * .6f));
    }

    public static CardCellDauber Create(Node parent, IDaubersManager daubers)
    {
        _prefab ??= Templates.Build("Classic/0/CardCellDauber")!.Get<CardCellDauber>()!;
        _prefab.CreatePool(0);
        var mark = _prefab.Spawn(default, parent);
        mark.Init(daubers);
        return mark;
    }

    void Init(IDaubersManager daubers)
    {
        if (_daubersManager == daubers) return;
        _daubersManager = daubers;
        daubers.OnActiveDauberChanged += SetDauber;
        Use(daubers.ActiveDauber?.Id ?? 0);
    }

    void SetDauber(IDauber? from, IDauber to) => Use(to.Id);

    void Use(int id)
    {
        if (id == currentDauber) return;
        currentDauber = id;
        _daubersManager!.SetDauberImage(id, dauber, DauberSize.None);
    }

    /// <param name="instant">It is there at once, as on a card that was daubed before.</param>
    public void Show(int value, bool instant)
    {
        number.Text = value.ToString();
        Node.Active = true;
        if (!instant) Node.Pop(from: 1.25f, seconds: .2);
    }

    public void Release()
    {
        if (_daubersManager != null) _daubersManager.OnActiveDauberChanged -= SetDauber;
        _daubersManager = null;
        Tween.Kill(Node);
        Node.Scale = new(1);
        this.Recycle(changeParent: true);
    }

    [ViewSample("Classic/0/CardCellDauber")]
    static void Sample(Node view)
    {
        var canvas = view.Parent!;
        for (var i = 0; i < 11; i++)
        {
            var mark = i == 0 ? view : Templates.Build("Classic/0/CardCellDauber")!;
            mark.SetParent(SampleCell(canvas, 60 + i * 112));
            mark.Get<CardCellDauber>()!.dauber.Add<Picture>().Sprite = DauberPictures.Mark(11 + i);
            mark.Get<CardCellDauber>()!.Show(7 + i * 6, instant: true);
        }
    }

    internal static Node SampleCell(Node canvas, float x, bool treasure = false) =>
        Kit.Piece(canvas, "Cell", (c, r) => Orb.Game.Kit.Recipes.BingoCard.Field(c, r, r.Width / 54.4f, false, false, treasure: treasure),
            3, ("sample cell", treasure)).At(x, 340, 80, 78).Node;
}
