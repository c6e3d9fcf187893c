using System.Numerics;
using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Game.Balls.Overview;

/// <summary>Shelves for all numbers: five columns for 75 balls, nine rows for 90.</summary>
public sealed class BallOverviewTabView : RectTransformPanel
{
    const float Width = 344, Height = 612, Edge = 5;

    Still glowAnimation = null!;
    Node numbers = null!;

    /// <summary>Where each number lies, in ascending order, and its colour.</summary>
    readonly List<(Vector2 Place, int Column)> places = [];
    Vector2 size;

    static BallOverviewTabView New()
    {
        var view = new Node("BallsOverview").Place(8, 10, Width, Height).Add<BallOverviewTabView>();
        return view;
    }

    Node Finish()
    {
        glowAnimation = Kit.Piece(Node, "Glow", static (c, r) => BallRack.Glow(c, r), 16, "number glow");
        glowAnimation.Node.Active = false;
        numbers = Kit.Group(Node, "Numbers");
        return Node;
    }

    void Shelf(float x, float y, float width, float height)
        => Kit.Piece(Node, "Shelf", static (c, r) => BallRack.Shelf(c, r), 2, "shelf").At(x, y, width, height);

    [ViewTemplate("BallsOverview/Classic/0")]
    static Node BuildColumns()
    {
        const float gap = 6, width = (Width - gap * 4) / 5, head = 46, pitch = (Height - head - Edge) / 15;
        var view = New();
        view.size = new(width - Edge * 2, pitch - 4);
        for (var column = 0; column < 5; column++)
        {
            var (x, letter) = (column * (width + gap), column);
            view.Shelf(x, 0, width, Height);
            Kit.Piece(view.Node, "Letter", (c, r) => Ball.Letter(c, r.MidX, r.MidY, r.Width / 2, letter), 2, ("letter ball", letter))
                .Centred(x + width / 2, head / 2 + 1, 34);
            for (var row = 0; row < 15; row++) view.places.Add((new(x + Edge, head + row * pitch), column));
        }
        return view.Finish();
    }

    [ViewTemplate("BallsOverview/NinetyBall/0")]
    static Node BuildRows()
    {
        const float gap = 4, pitch = Height / 9, width = (Width - Edge * 2 - gap * 9) / 10;
        var view = New();
        view.size = new(width, pitch - 8 - Edge * 2);
        for (var row = 0; row < 9; row++)
        {
            view.Shelf(0, row * pitch, Width, pitch - 8);
            for (var i = 0; i < 10; i++) view.places.Add((new(Edge + i * (width + gap), row * pitch + Edge), 0));
        }
        return view.Finish();
    }

    /// <summary>Puts a new item in each place.</summary>
    public async Task<List<BallOverviewItem>> CreateItems(Func<Node, Task<BallOverviewItem>> create)
    {
        var items = new List<BallOverviewItem>();
        foreach (var (place, column) in places)
        {
            var item = await create(numbers);
            item.At(place.X, place.Y, size.X, size.Y);
            item.Init(items.Count + 1, column);
            items.Add(item);
        }
        return items;
    }

    /// <summary>Puts the glow behind the newest number, or away.</summary>
    public void HighlightNumber(BallOverviewItem? item)
    {
        glowAnimation.Node.Active = item != null;
        if (item == null) return;
        var place = places[item.Number - 1].Place;
        glowAnimation.At(place.X, place.Y, size.X, size.Y);
    }

    [ViewSample("BallsOverview/Classic/0"), ViewSample("BallsOverview/NinetyBall/0")]
    static void Sample(Node view)
    {
        view.Place(972, 74, Width, Height);
        var tab = view.Get<BallOverviewTabView>()!;
        // What is built at once is there at once.
        var items = tab.CreateItems(parent
            => Task.FromResult(Templates.Build("NumberBallOverview/Classic/0", parent)!.Get<BallOverviewItem>()!)).Result;
        foreach (var item in items) item.Mark(item.Number * 7 % 11 < 4 || item.Number == 51);
        tab.HighlightNumber(items[50]);
    }
}
