using Orb.Bingo.Room.RuleSet;
using Orb.Game.Kit;

namespace Orb.Bingo.RoomList.Mobile;

/// <summary>Each card price has its own colours and view, so that players find their rooms again.</summary>
public static class CardThemes
{

    static readonly (int From, HutTheme Theme)[] byPrice =
    [
        (0, HutTheme.Mint), (100, New(0xFF8C7C, 0xA3303A, "room-icecream")),
        (150, New(0xA68BE8, 0x4B2F96, "room-wheel")), (250, New(0xFFCB5C, 0xB0621A, "room-sail")),
        (500, New(0x74BFEA, 0x205F99, "room-balloon")), (1000, New(0xF09CC2, 0x8E3566, "room-treasure")),
        (2000, New(0xB79BEA, 0x55359B, "room-lighthouse")), (5000, New(0xF4E3C2, 0x8C1F33, "room-steamer")),
    ];

    static HutTheme New(uint wall, uint roof, string art) => new(Hue.Hex(wall), Hue.Hex(roof), art);

    static readonly Dictionary<GameMode, HutTheme> byMode = new()
    {
        [GameMode.Millionaire] = New(0xFFCB5C, 0x8E3566, "room-treasure"), [GameMode.Turbo] = New(0xA68BE8, 0x4B2F96, "room-turbo"),
        [GameMode.SinglePrize] = New(0xFF8C7C, 0xA3303A, "room-prize"), [GameMode.NinetyBall] = New(0x74BFEA, 0x205F99, "room-wheel"),
    };

    public static HutTheme Of(GameMode mode) => byMode.GetValueOrDefault(mode, HutTheme.Mint);

    /// <summary>Rooms of other modes show them through their windows.</summary>
    public static HutTheme Of(int price, GameMode mode)
        => byMode.TryGetValue(mode, out var theme) ? Of(price) with { Art = theme.Art } : Of(price);

    public static HutTheme Of(int price) => byPrice.Last(t => price >= t.From * Protocol.COIN || t.From == 0).Theme;
}
