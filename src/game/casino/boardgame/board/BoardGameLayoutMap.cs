using System.Numerics;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Bingo.BoardGame;

/// <summary>
/// The way of a board with its prize, and the places for tokens and special fields on it. It is as large as its
/// container and takes a wide
/// or a narrow shape by the proportions of that.
/// </summary>
public class BoardGameLayoutMap : Component
{
    /// <param name="Way">The middle of the way, from the start to the pier head.</param>
    /// <param name="Margin">How far the first field lies from the start, and the last one from the end.</param>
    sealed record Shape(
        string Way,
        float Width,
        (float Start, float End) Margin,
        float Field,
        Vector2 Goal,
        float GoalRadius,
        bool Framed);

    const int Last = 31;

    static readonly Shape wide = new(
        "M64 664C180 690 300 640 440 650S700 676 860 652A99 99 0 0 0 860 454C740 440 620 474 480 462"
        + "S320 442 236 450A100 100 0 0 1 236 250C360 240 470 206 610 246S880 320 1010 282L1120 240", 92, (26, 94), 54,
        new(1168, 222), 110,
        false);
    static readonly Shape narrow = new(
        "M40 402H270A39 39 0 0 0 270 324H72A39 39 0 0 1 72 246H270A39 39 0 0 0 270 168H206", 50, (4, 22), 26,
        new(160, 112), 66, true);

    Shape _shape = wide;
    Node _tileCentersContainer = null!, _playerPositionsContainer = null!, _tileSpecificContainer = null!,
        _tileRewardContainer = null!;
    Button _rewardButton = null!;
    Label _boardPrizeText = null!;
    Node[] _tileCenters = [], _playerPositions = [];
    Node? _playerPawn;

    /// <summary>The player wants to know about the prize.</summary>
    public event Action? RewardClick;

    [ViewTemplate("board_game/commonboardgameassets/boardwalk")]
    static Node Build()
    {
        var node = new Node("Boardwalk").Stretch();
        node.Add<BoardGameLayoutMap>();
        return node;
    }

    [ViewSample("board_game/commonboardgameassets/boardwalk")]
    static void Sample(Node node)
    {
        Kit.Piece(node, "Beach", static (c, _) => Boardwalk.Beach(c));
        var layout = node.Get<BoardGameLayoutMap>()!;
        layout.Init(Kit.Piece(node, "Token", static (c, r) => Boardwalk.Token(c, r)).Node);
        layout.SetPrizeReward("25K");
        layout.SetPlayerPosition(9, 90);
    }

    /// <summary>Takes the token over, which stays when the layout is replaced.</summary>
    public void Init(Node token)
    {
        _shape = Node.Size.X > Node.Size.Y ? wide : narrow;
        Draw();
        (_tileCentersContainer, _playerPositionsContainer) = (Kit.Group(Node, "Centers"), Kit.Group(Node, "Places"));
        PlaceFields();
        BuildGoal();
        _tileSpecificContainer = Kit.Group(Node, "Fields");
        _playerPawn = token;
        token.SetParent(_tileSpecificContainer);
    }

    void Draw()
    {
        var s = _shape;
        Kit.Piece(Node, "Way", (c, r) =>
        {
            if (s.Framed) Boardwalk.Cove(c, r);
            using var path = Brush.Path(s.Way);
            Boardwalk.Way(c, path, s.Width);
            foreach (var (place, turn) in Fields(s))
            {
                c.Save();
                c.Translate(place.X, place.Y);
                c.RotateDegrees(turn);
                Boardwalk.Field(c, Brush.Rect(-s.Field / 2, -s.Field / 2, s.Field, s.Field), FieldTone.Empty);
                c.Restore();
            }
            Boardwalk.Goal(c, s.Goal.X, s.Goal.Y, s.GoalRadius);
        }, 4, (nameof(BoardGameLayoutMap), s.Framed));
    }

    /// <summary>All but the goal, which is the pier head.</summary>
    static IEnumerable<(Vector2 Place, float Turn)> Fields(Shape s)
    {
        using var path = Brush.Path(s.Way);
        using var measure = new SKPathMeasure(path);
        for (var i = 0; i < Last; i++)
        {
            var at = s.Margin.Start + (measure.Length - s.Margin.Start - s.Margin.End) * i / (Last - 1);
            measure.GetPositionAndTangent(at, out var p, out var t);
            yield return (new(p.X, p.Y), MathF.Atan2(t.Y, t.X) * 180 / MathF.PI);
        }
    }

    void PlaceFields()
    {
        foreach (var (place, turn) in Fields(_shape)) Add(place, turn);
        Add(_shape.Goal, 0);
        _tileCenters = [.. _tileCentersContainer.Children];
        _playerPositions = [.. _playerPositionsContainer.Children];

        void Add(Vector2 place, float turn)
        {
            new Node("Center", _tileCentersContainer).Place(place.X, place.Y, 0, 0).Rotation = -turn;
            new Node("Place", _playerPositionsContainer).Place(place.X, place.Y, 0, 0);
        }
    }

    void BuildGoal()
    {
        var (x, y, r) = (_shape.Goal.X, _shape.Goal.Y, _shape.GoalRadius);
        _tileRewardContainer = new Node("Reward", Node).Place(x - r / 2, y - r * .62f, r, r);
        var sign = Kit.Sign(Node, "Prize", _shape.Framed ? 11 : 15, bolts: false);
        if (_shape.Framed) sign.At(x - 46, y + 26, 92, 34);
        else
        {
            sign.At(x - 76, y + 44, 152, 58);
            Kit.Text(sign, "", Fonts.Small.At(14), Hue.Sea200, name: "Title").At(8, 6, 136, 19)
                .Localize("LB_BOARDGAME_PRIZE_UI_TITLE");
        }
        _boardPrizeText = Kit.Text(sign, "", _shape.Framed ? Fonts.Heading : Fonts.Amount.At(27), Hue.SunLight,
                name: "Amount")
            .Inside(6, _shape.Framed ? 0 : 21, 6, _shape.Framed ? 0 : 4);
        _boardPrizeText.Rich = true;
        _rewardButton = new Node("About the prize", Node).Place(x - r, y - r, r * 2, r * 2).Add<Button>();
        _rewardButton.Node.Add<HitArea>();
        _rewardButton.Clicked += () => RewardClick?.Invoke();
    }

    // ---- places

    public Node? GetPlayerPositionForTile(int tile)
    {
        if (tile >= 0 && tile < _playerPositions.Length) return _playerPositions[tile];
        OrbLog.LogWarning(LogType.BoardGame, "Can't get tile {0} | Out of boundaries: Max tile = {1} for {2}", tile,
            _tileCenters.Length,
            Node.Name);
        return null;
    }

    public void SetTileSpecificSprite(int tile, BoardGameSpecificTileView view, float size)
    {
        if (tile < 0 || tile >= _tileCenters.Length) return;
        Put(view.Node, _tileCentersContainer.Children[tile], size);
        view.Node.Rotation = _tileCenters[tile].Rotation;
        view.StandUpright();
    }

    /// <summary>The picture of the prize, in the middle of the goal.</summary>
    public void SetRewardTile(BoardGameRewardTileView view)
    {
        view.Node.SetParent(_tileRewardContainer);
        view.Node.Stretch();
    }

    public void SetPlayerPosition(int tile, float size)
    {
        if (_playerPawn is not { } token || GetPlayerPositionForTile(tile) is not { } place) return;
        Tween.Kill(token);
        Put(token, place, size);
        (token.Pivot, token.Scale) = (new(.5f, -.25f), new(1));
        token.AnchoredPosition = place.AnchoredPosition;
        token.Index = _tileSpecificContainer.Children.Count - 1;
    }

    void Put(Node node, Node place, float size)
    {
        node.SetParent(_tileSpecificContainer);
        (node.AnchorMin, node.AnchorMax, node.Pivot) = (place.AnchorMin, place.AnchorMax, new(.5f));
        (node.AnchoredPosition, node.SizeDelta) = (place.AnchoredPosition, new(size));
    }

    /// <summary>Coins have their sign before the number.</summary>
    public void SetPrizeReward(string prize) => _boardPrizeText.Text = prize;
}
