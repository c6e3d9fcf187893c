using Orb.Bingo.Casino.Settings;
using Orb.Game.Kit;
using SkiaSharp;

namespace Orb.Bingo.Casino;

/// <summary>The poster of a game in a list of games. A locked one answers with the level that it needs.</summary>
public class MinigameButton : Component
{
    static readonly (int Game, int Slot, SideGame Poster, uint Tone)[] games =
    [
        (1, 0, SideGame.Keno, 0x2F7FD0), (2, 0, SideGame.Poker, 0xC8453C), (3, 0, SideGame.MoneyWheel, 0x2A9C8A),
        (4, 0, SideGame.HiLo, 0x8B6BD0),
        (5, 0, SideGame.Blackjack, 0x2E9C56), (6, 14, SideGame.MiniSlots, 0x3D86CF), (6, 3, SideGame.DiceSlots, 0xD45A9C),
        (6, 13, SideGame.WordSlots, 0xD59A2E),
    ];

    int _gameId, _slotId;
    SideGame poster;
    SKColor tone;
    Button? button;
    BarLook _progressSlider = null!;
    PictureLook _downloadIconObject = null!;

    public event Action<int, int>? ButtonClickedEvent;

    public bool Is(int gameId, int slotId) => _gameId == gameId && _slotId == slotId;
    public bool IsSlots => _gameId == CasinoSettings.Slots;

    /// <summary>One for each game that there may be.</summary>
    public static List<MinigameButton> Build(Node parent) =>
    [
        .. games.Select(g =>
        {
            var look = new Node($"Game{g.Game}-{g.Slot}", parent).Add<MinigameButton>();
            (look._gameId, look._slotId, look.poster, look.tone) = (g.Game, g.Slot, g.Poster, Hue.Hex(g.Tone));
            look.Draw(false);
            look._downloadIconObject = Kit.Icon(look.Node, "lower", shadow: true, name: "Download");
            look._downloadIconObject.Node.Dock(1, 1, -7, -7, 28, 28);
            look._downloadIconObject.Node.Active = false;
            look._progressSlider = Kit.Bar(look.Node, 0, Hue.Mint, name: "Progress");
            (look._progressSlider.Node.AnchorMin, look._progressSlider.Node.AnchorMax) = (new(.1f, 0), new(.9f, 0));
            (look._progressSlider.Node.SizeDelta, look._progressSlider.Node.AnchoredPosition) = (new(0, 14), new(0, 44));
            look._progressSlider.Node.Active = false;
            return look;
        })
    ];

    void Draw(bool locked)
    {
        button?.Node.DestroyNow();
        button = Kit.Game(Node, poster, CasinoUtils.GetTitle(_gameId, _slotId), tone, locked,
            () => ButtonClickedEvent?.Invoke(_gameId, _slotId));
        button.Node.Index = 0;
    }

    public void SetAvailability(bool active, bool locked)
    {
        Node.Active = active;
        if (active) Draw(locked);
    }

    public void SetDownloadViewActive(bool active) => _downloadIconObject.Node.Active = active;

    public void ShowProgress(int gameId, int slotId, DownloadStatus status)
    {
        if (!Is(gameId, slotId)) return;
        var share = status.TotalBytes > 0 ? (float)((double)status.DownloadedBytes / status.TotalBytes) : 1;
        var runs = !status.IsDone && share < .9999f;
        (button!.Interactable, _progressSlider.Node.Active, _progressSlider.Value) = (!runs, runs, share);
        if (!runs) SetDownloadViewActive(false);
    }
}
