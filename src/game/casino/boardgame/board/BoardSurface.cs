using System.Numerics;
using Orb.Bingo.AvatarFrame;
using Orb.Bingo.Timer;
using Orb.Common.AvatarSquare;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.BoardGame;

/// <param name="Token">Sizes of the player's token and of special fields, and how high the token hops.</param>
public sealed record BoardSizes(float Token, float Field, float Hop);

/// <summary>
/// What the large board and the one beside the cards have in common: the way, the token, the gauge and the time left.
/// </summary>
public class BoardSurface : Component
{
    const double HopTime = .22;

    readonly List<BoardGameTileBaseView> _tiles = [];
    BoardSizes _sizes = null!;
    Node _layoutContainer = null!, _playerAvatar = null!;
    Label _eventTimerText = null!;
    BoardGameLayoutMap? _currentLayout;
    BoardGameRewardTileView? _rewardTileView;
    int _standsOn = -1;

    public event Action? RewardClick;

    public AvatarImageSquare Avatar { get; private set; } = null!;
    public AvatarFrameView AvatarFrame { get; private set; } = null!;
    public DiceGauge Gauge { get; private set; } = null!;

    /// <summary>What fields give flies through it.</summary>
    public Flight Sky { get; private set; } = null!;
    public bool HasLayout => _currentLayout.Exists();

    /// <param name="container">As large as the way is to be.</param>
    public void Build(Node container, BoardSizes of, DiceGauge gauge, Label timer)
    {
        _layoutContainer = container;
        _sizes = of;
        Gauge = gauge;
        _eventTimerText = timer;
        _playerAvatar = Kit.Piece(container, "Token", static (c, r) => Boardwalk.Token(c, r), of.Token * .4f,
            "board token").Node;
        _playerAvatar.Size = new(of.Token);
        var face = Kit.Avatar(_playerAvatar, "", shadow: false)
            .Inside(of.Token * .06f, of.Token * .06f, of.Token * .06f, of.Token * .06f);
        (Avatar, AvatarFrame) = (face.Node.Add<AvatarImageSquare>(), face.Node.Add<AvatarFrameView>());
        Sky = Kit.Flight(Node);
        (Sky.Time, Sky.Size) = (.6f, of.Field * .8f);
    }

    public void ShowTime(long seconds) => _eventTimerText.Text = seconds < 0
        ? ""
        : $"<size=15><color=#B9DCE3>{Text("LB_BOARDGAME_TIMER_UI_TITLE")}</color></size> "
        + seconds.ConvertToNotatedTime();

    // ---- the map

    public void SetLayout(BoardGameLayoutMap template)
    {
        var layout = template.Node.Clone(_layoutContainer).Get<BoardGameLayoutMap>()!;
        layout.Init(_playerAvatar);
        layout.RewardClick += () => RewardClick?.Invoke();
        if (_currentLayout.Exists()) _currentLayout.Node.Destroy();
        (_currentLayout, _rewardTileView, _standsOn) = (layout, null, -1);
    }

    public void PlaceTiles(BoardGameMap map, int position, Sprite? reward)
    {
        foreach (var tile in _tiles) tile.Live()?.Node.Destroy();
        _tiles.Clear();
        if (!_currentLayout.Exists()) return;
        foreach (var tile in map.tiles ?? [])
            if (IsReward(tile.type)) PlaceReward(tile, map.lastTileIndex, reward);
            else if (BoardGameSpecificTileView.Shows(tile.type)) PlaceField(tile);
            else
                OrbLog.LogError(LogType.BoardGame, "Wrong configuration for map with id {0} => tile {1} has type {2}",
                    map.id, tile.index,
                    tile.type);
        _standsOn = -1;
        SetPlayerPosition(position);
    }

    /// <summary>Also follows throws that are played on another board.</summary>
    public void SetPlayerPosition(int tile)
    {
        if (_standsOn == tile || !_currentLayout.Exists()) return;
        _standsOn = tile;
        _currentLayout.SetPlayerPosition(tile, _sizes.Token);
    }

    static bool IsReward(BoardGameMap.TileType type) => type is BoardGameMap.TileType.coins
        or BoardGameMap.TileType.stamps
        or BoardGameMap.TileType.booklets or BoardGameMap.TileType.gameShopProduct or BoardGameMap.TileType.vouchers
        or BoardGameMap.TileType.wofSpins;

    void PlaceReward(BoardGameMap.Tile tile, int last, Sprite? reward)
    {
        if (tile.index != last)
        {
            OrbLog.LogWarning(LogType.BoardGame,
                "A reward is set on a different tile than the last one, probably a configuration problem: {0} / {1}",
                tile.index, last);
            return;
        }
        _rewardTileView = Templates.Build("TileRewardImage")!.Get<BoardGameRewardTileView>()!;
        _rewardTileView.Init(tile.index, reward);
        _currentLayout!.SetRewardTile(_rewardTileView);
        _tiles.Add(_rewardTileView);
    }

    void PlaceField(BoardGameMap.Tile tile)
    {
        var view = Templates.Build("TileSpecificImage")!.Get<BoardGameSpecificTileView>()!;
        view.Init(tile.index, tile.type);
        _currentLayout!.SetTileSpecificSprite(tile.index, view, _sizes.Field);
        view.SetParticleTarget(Gauge.Node);
        _tiles.Add(view);
    }

    public void SetReward(Sprite? sprite, string amount)
    {
        _rewardTileView.Live()?.SetSprite(sprite);
        _currentLayout.Live()?.SetPrizeReward(amount);
    }

    public BoardGameTileBaseView? GetSpecificTiles(BoardGameMap.Tile tile)
        => _tiles.Find(t => t.Exists() && t.TileIndex == tile.index);

    // ---- the token

    /// <summary>Field by field, forwards or backwards.</summary>
    public async Task MovePlayerToTile(int to, int from, CancellationTokenSource source)
    {
        for (int step = Math.Sign(to - from), hop = 0; from != to; from += step, hop++)
            await MovePlayerFromTileToTile(from, from + step, hop, source);
    }

    async Task MovePlayerFromTileToTile(int from, int to, int hop, CancellationTokenSource source)
    {
        if (_currentLayout?.GetPlayerPositionForTile(from) is not { } start
            || _currentLayout.GetPlayerPositionForTile(to) is not { } end) return;
        var (token, a, b) = (_playerAvatar, start.AnchoredPosition, end.AnchoredPosition);
        _standsOn = to;
        Tween.Kill(token);
        new Sequence()
            .Append(Tween.To(() => 0f,
                t => token.AnchoredPosition = Vector2.Lerp(a, b, t) + new Vector2(0, 4 * t * (1 - t) * _sizes.Hop), 1f,
                HopTime).Ease(Ease.Linear))
            .Insert(0, token.ScaleTo(new Vector2(.94f, 1.08f), HopTime * .6))
            .Insert(HopTime * .6, token.ScaleTo(new Vector2(1.1f, .9f), HopTime * .4))
            .Append(token.ScaleTo(1, .12).Ease(Ease.OutBack)).On(token);
        await Pause.For(HopTime, source.Token);
        Cue.Give("ui/coin_tick", Cue.Climb(hop));
    }
}
