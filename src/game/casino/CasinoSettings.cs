using Orb.Common.Client.content.screens.main.casino;
using Orb.Game.Kit;
using SkiaSharp;

namespace Orb.Bingo.Casino.Settings;

public enum CasinoGameType { Keno, VideoPoker, MoneyWheel, HiLo, BlackJack, DuziViZovuver, ZuvoDude, MiniSlots }

/// <summary>The numbers by which the server knows a game.</summary>
public readonly record struct CasinoGameSettings(int Id, int SlotId = 0);

/// <summary>All that a list of games shows before the game is there.</summary>
public sealed record SideGame(CasinoGameType Type, int Id, int SlotId = 0)
{
    /// <summary>In reports. A slot machine with a name is also announced when the player's level opens it.</summary>
    public string? Name { get; init; }

    /// <summary>Keys of its name and its rules.</summary>
    public required string Title { get; init; }
    public required string Help { get; init; }
    public required CasinoScreenType Screen { get; init; }

    /// <summary>Paints its picture around the middle of the tile, some 150 units wide and 92 high.</summary>
    public required Action<SKCanvas> Poster { get; init; }
    public required SKColor Tone { get; init; }
}

public static class CasinoSettings
{
    public const int Slots = 6;
    const string SlotsTitle = "LB_SLOTS_MINI_TITLE", SlotsHelp = "LB_SLOTS_MINI_HELP_PAGE";

    /// <summary>In the order of the lists. Whatever else names a game reads it here.</summary>
    public static readonly IReadOnlyList<SideGame> Games =
    [
        new(CasinoGameType.Keno, 1)
        {
            Name = "Keno", Title = "LB_KENO_CLUB_MINI_TITLE", Help = "LB_KENO_CLUB_MINI_HELP_PAGE", Screen = CasinoScreenType.KENO,
            Poster = GamePosters.Keno, Tone = Hue.Hex(0x2F7FD0),
        },
        new(CasinoGameType.VideoPoker, 2)
        {
            Name = "VideoPoker", Title = "LB_VIDEO_POKER_MINI_TITLE", Help = "LB_VIDEO_POKER_MINI_HELP_PAGE",
            Screen = CasinoScreenType.VIDEO_POKER, Poster = GamePosters.Poker, Tone = Hue.Hex(0xC8453C),
        },
        new(CasinoGameType.MoneyWheel, 3)
        {
            Name = "MoneyWheel", Title = "LB_MONEY_WHEEL_MINI_TITLE", Help = "LB_MONEY_WHEEL_MINI_HELP_PAGE",
            Screen = CasinoScreenType.MONEY_WHEEL, Poster = GamePosters.MoneyWheel, Tone = Hue.Hex(0x2A9C8A),
        },
        new(CasinoGameType.HiLo, 4)
        {
            Name = "HiLo", Title = "LB_HI_LOW_MINI_TITLE", Help = "LB_HI_LOW_MINI_HELP_PAGE", Screen = CasinoScreenType.HI_LO,
            Poster = GamePosters.HiLo, Tone = Hue.Hex(0x8B6BD0),
        },
        new(CasinoGameType.BlackJack, 5)
        {
            Name = "BlackJack", Title = "LB_BLACKJACK_MINI_TITLE", Help = "LB_BLACKJACK_MINI_HELP_PAGE",
            Screen = CasinoScreenType.BLACKJACK, Poster = GamePosters.BlackJack, Tone = Hue.Hex(0x2E9C56),
        },
        new(CasinoGameType.MiniSlots, Slots, 14)
        {
            Title = SlotsTitle, Help = SlotsHelp, Screen = CasinoScreenType.SLOTS, Poster = GamePosters.MiniSlots, Tone = Hue.Hex(0x3D86CF),
        },
        new(CasinoGameType.DuziViZovuver, Slots, 3)
        {
            Name = "DuziViZovuver", Title = "LB_DUZI_VI_ZOVUVER_MINI_TITLE", Help = SlotsHelp, Screen = CasinoScreenType.SLOTS,
            Poster = GamePosters.DiceSlots, Tone = Hue.Hex(0xD45A9C),
        },
        new(CasinoGameType.ZuvoDude, Slots, 13)
        {
            Title = "LB_ZUVO_DUDE_MINI_TITLE", Help = SlotsHelp, Screen = CasinoScreenType.SLOTS, Poster = GamePosters.WordSlots,
            Tone = Hue.Hex(0xD59A2E),
        },
    ];

    public static readonly IReadOnlyDictionary<int, string> CASINO_GAME_NAMES =
        new SortedDictionary<int, string>(Games.Where(g => g.SlotId == 0).ToDictionary(g => g.Id, g => g.Name!)) { [Slots] = "Slots" };

    public static readonly IReadOnlyDictionary<int, string> SLOTS_GAME_NAMES =
        Games.Where(g => g is { SlotId: > 0, Name: not null }).ToDictionary(g => g.SlotId, g => g.Name!);

    public static readonly IReadOnlyDictionary<CasinoGameType, CasinoGameSettings> GAMES_SETTINGS =
        Games.ToDictionary(g => g.Type, g => new CasinoGameSettings(g.Id, g.SlotId));

    /// <summary>The game of this number. All slot machines share theirs; one that isn't known stands for the others.</summary>
    public static SideGame? Find(int gameId, int slotId = 0)
        => Games.FirstOrDefault(g => g.Id == gameId && (g.SlotId == 0 || g.SlotId == slotId)) ?? Games.FirstOrDefault(g => g.Id == gameId);
}
