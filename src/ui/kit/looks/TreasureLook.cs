using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

/// <summary>The treasure for which several rooms wait: a boat into which coins rain, and a cabin for each room.</summary>
public sealed class TreasureLook : Component
{
    /// <summary>This many stand beside the boat. With more rooms, each stands for some of them.</summary>
    const int Cabins = 6;
    const float CabinWidth = 86, CabinHeight = 110;
    static readonly (float X, float Y, float Size, float Turn)[] coins =
        [(416, 168, 34, -20), (528, 166, 38, 14), (462, 150, 30, 30), (572, 184, 32, -30), (370, 190, 28, 10), (490, 142, 24, -8)];

    readonly List<Node> rain = [];
    Node cabins = null!;
    bool[] shown = [];

    public TreasureLook Build()
    {
        Kit.Piece(Node, "Harbour", static (c, r) => Treasure.Harbour(c, r), 24, "harbour").At(0, 0, Treasure.Width, Treasure.Height);
        cabins = Kit.Group(Node, "Rooms");
        Kit.Art(Node, "coins-5", name: "Boat").At(274, 128, 392, 314);
        Kit.Piece(Node, "Sea", static (c, r) => Treasure.Sea(c, r), 4, "treasure sea")
            .At(4, 374, Treasure.Width - 8, Treasure.Height - 378);
        foreach (var (x, y, size, turn) in coins)
        {
            var coin = Kit.Icon(Node, "coin", shadow: true, name: "Coin").Centred(x, y, size).Node;
            coin.Rotation = turn;
            rain.Add(coin);
        }
        return this;
    }

    /// <param name="ready">One for each room.</param>
    public void Show(IReadOnlyList<bool> ready)
    {
        var lit = ready.Count(r => r);
        bool[] all = ready.Count <= Cabins ? [.. ready] : [.. Enumerable.Range(1, Cabins).Select(i => i * ready.Count <= lit * Cabins)];
        if (all.SequenceEqual(shown)) return;
        shown = all;
        foreach (var old in cabins.Children.ToArray()) old.Destroy();
        var left = (all.Length + 1) / 2;
        for (var i = 0; i < all.Length; i++)
        {
            var (number, on) = (i, all[i]);
            var x = i < left ? 54 + i * CabinWidth : 874 - (all.Length - 1 - i) * CabinWidth;
            Kit.Piece(cabins, "Room", (c, r) => Treasure.Room(c, r, number, on), 60, ("cabin", number, on))
                .At(x - CabinWidth / 2, Treasure.Jetty - CabinHeight, CabinWidth, CabinHeight);
        }
    }

    protected override void OnEnable()
    {
        Lively.Changed += Rain;
        Rain();
    }

    protected override void OnDisable() => Lively.Changed -= Rain;

    void Rain()
    {
        for (var i = 0; i < rain.Count; i++)
        {
            var (coin, (x, y, size, _)) = (rain[i], coins[i]);
            Tween.Kill(coin);
            coin.Place(x - size / 2, y - size / 2, size, size);
            coin.GetOrAdd<CanvasGroup>().Alpha = 1;
            if (!Lively.On) continue;
            var (at, wait) = (coin.AnchoredPosition, i * .27);
            coin.MoveTo(at - new System.Numerics.Vector2(0, 34), 1.6).From(at + new System.Numerics.Vector2(0, 78)).Ease(Ease.InQuad)
                .Delay(wait).Loop();
            coin.FadeTo(0, 1.6).From(1).Ease(static t => t < .82 ? 0 : (t - .82) / .18).Delay(wait).Loop();
        }
    }
}
