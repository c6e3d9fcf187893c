namespace Orb.Bingo.Casino.Settings;

public enum CasinoGameType { Keno, VideoPoker, MoneyWheel, HiLo, BlackJack, DuziViZovuver, ZuvoDude, MiniSlots }

/// <summary>The numbers by which the server knows a game.</summary>
public readonly record struct CasinoGameSettings(int Id, int SlotId = 0);

public static class CasinoSettings
{
    public const int Slots = 6;

    public static readonly IReadOnlyDictionary<int, string> CASINO_GAME_NAMES = new SortedDictionary<int, string>
    {
        [1] = "Keno", [2] = "VideoPoker", [3] = "MoneyWheel", [4] = "HiLo", [5] = "BlackJack", [Slots] = "Slots",
    };

    public static readonly IReadOnlyDictionary<int, string> SLOTS_GAME_NAMES = new Dictionary<int, string> { [3] = "DuziViZovuver" };

    public static readonly IReadOnlyDictionary<CasinoGameType, CasinoGameSettings> GAMES_SETTINGS =
        new Dictionary<CasinoGameType, CasinoGameSettings>
        {
            [CasinoGameType.Keno] = new(1), [CasinoGameType.VideoPoker] = new(2), [CasinoGameType.MoneyWheel] = new(3),
            [CasinoGameType.HiLo] = new(4), [CasinoGameType.BlackJack] = new(5),
            [CasinoGameType.DuziViZovuver] = new(Slots, 3), [CasinoGameType.ZuvoDude] = new(Slots, 13),
            [CasinoGameType.MiniSlots] = new(Slots, 14),
        };
}
