using Orb.Bingo.Casino.Settings;
using Orb.Game.Kit;

namespace Orb.Bingo.Casino;

/// <summary>The poster of a game in a list of games. A locked one answers with the level that it needs.</summary>
public class MinigameButton : Component
{
    SideGame game = null!;
    Button? button;
    BarLook _progressSlider = null!;
    PictureLook _downloadIconObject = null!;

    public event Action<int, int>? ButtonClickedEvent;

    public bool Is(int gameId, int slotId) => game.Id == gameId && game.SlotId == slotId;
    public bool IsSlots => game.Id == CasinoSettings.Slots;

    /// <summary>One for each game that there may be.</summary>
    public static List<MinigameButton> Build(Node parent) =>
    [
        .. CasinoSettings.Games.Select(game =>
        {
            var look = new Node($"Game{game.Id}-{game.SlotId}", parent).Add<MinigameButton>();
            look.game = game;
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
        button = Kit.Game(Node, game.Poster, CasinoUtils.GetTitle(game.Id, game.SlotId), game.Tone, locked,
            () => ButtonClickedEvent?.Invoke(game.Id, game.SlotId));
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
