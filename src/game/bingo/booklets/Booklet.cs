using Orb.Game.Kit;

namespace Orb.Bingo.Booklets;

/// <summary>A booklet with this many places as it takes stamps to fill it.</summary>
public class Booklet : Component
{
    public const float Width = 470, Height = 290;
    const float Top = 54, Across = Width - 52, Room = 186;

    readonly List<BookletStamp> _stamps = [];
    Node _places = null!, _progressGroup = null!, _completedGroup = null!;
    Label _progressText = null!;
    Caption _completedText = null!;
    long _currentStampsAmount = -1, _bookletPrice;

    public static Booklet Build(Node parent, string name)
    {
        var node = new Node(name, parent).At((parent.Size.X - Width) / 2, (parent.Size.Y - Height) / 2, Width, Height);
        var booklet = node.Add<Booklet>();
        Kit.Piece(node, "Paper", static (c, r) => Orb.Game.Kit.Recipes.StampBooklet.Page(c, r), 24, "booklet page");
        booklet._progressGroup = Kit.Group(node, "Progress");
        booklet._progressText = Kit.Text(booklet._progressGroup, "", Fonts.Heading, Hue.Ink).At(20, 12, Width - 40, 34);
        booklet._completedGroup = Kit.Group(node, "Completed");
        booklet._completedText =
            Kit.Caption(booklet._completedGroup, "check", "", Fonts.Heading.At(23), Hue.Leaf.Darker(.25f), iconSize: 32)
                .At(20, 12, Width - 40, 34);
        booklet._places = Kit.Group(node, "Stamps").At(32, Top, Across, Room);
        Kit.Text(node, Text("LB_BOOKLET_INVENTORY_DESCRIPTION"), Fonts.Label, Hue.InkSoft, name: "Description")
            .At(32, Height - 42, Width - 52, 30);
        return booklet;
    }

    public void SetBookletPrice(int price)
    {
        _bookletPrice = price;
        while (_stamps.Count < price) _stamps.Add(BookletStamp.Build(_places));
        for (var i = 0; i < _stamps.Count; i++) _stamps[i].Node.Active = i < price;
        Arrange(price);
        Fill();
        ShowLabels();
    }

    public void SetStampsAmount(long amount)
    {
        if (amount == _currentStampsAmount) return;
        _currentStampsAmount = amount;
        Fill();
        ShowLabels();
    }

    /// <summary>As large as this many places can be.</summary>
    void Arrange(int count)
    {
        if (count < 1) return;
        var (columns, size) = (1, 0f);
        for (var c = 1; c <= count; c++)
        {
            var rows = (count + c - 1) / c;
            var fits = Math.Min(Across / c, Room / rows);
            if (fits > size) (columns, size) = (c, fits);
        }
        size = Math.Min(size, 92);
        var lines = (count + columns - 1) / columns;
        for (var i = 0; i < count; i++)
        {
            var inLine = Math.Min(columns, count - i / columns * columns);
            _stamps[i].At((Across - inLine * size) / 2 + i % columns * size + 3, (Room - lines * size) / 2 + i / columns * size + 3,
                size - 6, size - 6);
        }
    }

    void Fill()
    {
        for (var i = 0; i < _stamps.Count; i++) _stamps[i].SetFilled(i < _currentStampsAmount);
    }

    void ShowLabels()
    {
        var full = _bookletPrice == _currentStampsAmount;
        (_completedGroup.Active, _progressGroup.Active) = (full, !full);
        if (full) _completedText.Text = Text("LB_BOOKLET_INVENTORY_COMPLETED");
        else
            _progressText.Text = Text("LB_BOOKLET_INVENTORY_PROGRESS",
                new("0", $"{_currentStampsAmount}"), new("1", $"{_bookletPrice}"));
    }
}

/// <summary>The place of one stamp.</summary>
public class BookletStamp : Component
{
    Node _filledIcon = null!;

    public static BookletStamp Build(Node parent)
    {
        var stamp = Kit.Piece(parent, "Stamp", static (c, r) => Orb.Game.Kit.Recipes.StampBooklet.Place(c, r), 0, "stamp place").Node
            .Add<BookletStamp>();
        stamp._filledIcon = Kit.Icon(stamp.Node, "stamp", shadow: true).Inside(3, 3, 3, 3).Node;
        stamp._filledIcon.Active = false;
        return stamp;
    }

    /// <summary>Nobody sticks stamps on straight.</summary>
    public void SetFilled(bool filled)
    {
        if (filled == _filledIcon.Active) return;
        _filledIcon.Active = filled;
        if (filled) _filledIcon.Rotation = Random.Shared.Next(-50, 50);
    }
}
