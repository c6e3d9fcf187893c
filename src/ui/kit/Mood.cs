using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>The light of a scene. Golden: lobby and login. Night: loading and the game.</summary>
public sealed record Mood(
    SKColor[] Sky,
    float[] Stops,
    SKColor[] Sea,
    SKColor Sun,
    SKColor Far,
    SKColor Near,
    SKColor[] Cloud,
    SKColor[] Wood,
    bool Lit)
{
    public static readonly Mood Golden = new(
        [Hue.Hex(0x1F8DB5), Hue.Hex(0x66C4CF), Hue.Hex(0xFFEFC4), Hue.Hex(0xFFBE8C)], [0, .45f, .82f, 1],
        [Hue.Hex(0xFFC691), Hue.Hex(0x56AEB6), Hue.Hex(0x14667F)], Hue.Hex(0xFFF4CF),
        Hue.Hex(0x7DB2AE), Hue.Hex(0x2B6F83), [Hue.Hex(0xFFFFFF), Hue.Hex(0xFFF3E4)],
        [Hue.Hex(0xD79A66), Hue.Hex(0x8B5539)], false);

    public static readonly Mood Night = new(
        [Hue.Hex(0x071F35), Hue.Hex(0x123F5E), Hue.Hex(0x3B6F86), Hue.Hex(0xE08A72)], [0, .5f, .86f, 1],
        [Hue.Hex(0xB97670), Hue.Hex(0x1F5A74), Hue.Hex(0x072638)], Hue.Hex(0xFFE3B4),
        Hue.Hex(0x2A5B70), Hue.Hex(0x0D3448), [Hue.Hex(0x5C8AA0), Hue.Hex(0x2D5A74)],
        [Hue.Hex(0x5B4546), Hue.Hex(0x1E2B38)], true);
}

/// <summary>
/// Where things stand in a view of the pier, in canvas units. The boardwalk begins at <c>Ground</c>, or nowhere when that lies below the
/// box.
/// </summary>
public sealed record View(Mood Mood, float Horizon, float Ground, float SunX, float WheelX, float WheelY, float WheelRadius)
{
    public static readonly View
        Lobby = new(Mood.Golden, 448, 572, 300, 1130, 278, 150), LobbyNight = new(Mood.Night, 448, 572, 1086, 1130, 278, 150),
        Windows = new(Mood.Golden, 448, 640, 620, 1130, 278, 150),
        Login = new(Mood.Golden, 470, 640, 600, 1100, 330, 150) { Gulls = true }, Loading = new(Mood.Night, 500, 900, 1086, 1126, 370, 140),
        FirstGame = new(Mood.Golden, 448, 606, 1000, 60, 258, 160),
        Casino = new(Mood.Night, 470, 600, 980, 1130, 300, 150), Regatta = new(Mood.Golden, 164, 720, 601, 1170, 103, 67);

    /// <summary>A few gulls over the headland.</summary>
    public bool Gulls { get; init; }
}
