using Orb.Bingo.Casino.Download;
using Orb.Bingo.Casino.Settings;
using Orb.Bingo.Casino.Slots;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Game;
using Orb.Common.SoundEngine;
using Orb.Framework.Core.Factories;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Gallery;

namespace Orb.Bingo.Casino;

public class DualPlayCasinoTabFactory(Container container) : Factory(container)
{
    readonly Container container = container;

    public DualPlayCasinoTabController CreateCasinoTab(Node parent)
    {
        var tab = container.Create<DualPlayCasinoTabController>();
        tab.ApplyView(CreateObject<DualPlayCasinoTabView>("minigames_landingpage", parent));
        return tab;
    }
}

/// <summary>Opens a side game while the bingo round goes on. The round is silent until the player comes back.</summary>
public class DualPlayCasinoTabController(
    ICasinoManager casinoManager,
    ICasinoDownloadManager downloads,
    ISoundManager sounds,
    IReadOnlyList<ICasinoGameConfig> configs,
    CasinoConfig casino,
    SlotsConfig slots) : IGamePanelTab
{
    DualPlayCasinoTabView _view = null!;
    CancellationTokenSource? _openCasinoCancellationToken;

    public void ApplyView(DualPlayCasinoTabView tab)
    {
        _view = tab;
        _view.MinigameButtonClicked += (game, slot) => OpenCasinoGame(game, slot).ReportFailure();
        _view.ViewVisibleChanged += OnViewVisibleChanged;
        downloads.DownloadProgressChanged += (game, slot, status) => _view.GetButtonByGame(game, slot)?.ShowProgress(game, slot, status);
        Update();
        foreach (var config in configs) ShowDownload(config).ReportFailure();
    }

    void Update()
    {
        foreach (var c in configs)
            _view.GetButtonByGame(c.GameId, c.SubTypeId)?.SetAvailability(
                c.Enabled && IsOffered(c) && casinoManager.HasGame(c.GameId, c.SubTypeId),
                casinoManager.IsGameLockedByLevel(c.GameId, c.SubTypeId));
        _view.Arrange();
    }

    bool IsOffered(ICasinoGameConfig game) => game.GameId == CasinoSettings.Slots
        ? slots.SlotGamesEnabledInChat.Contains(game.SubTypeId)
        : casino.CasinoGamesEnabledInChat.Contains(game.GameId);

    async Task ShowDownload(ICasinoGameConfig config)
    {
        if (await downloads.GetGameDownloadSize(config.GameId, config.SubTypeId) > 0)
            _view.GetButtonByGame(config.GameId, config.SubTypeId)?.SetDownloadViewActive(true);
    }

    public void SetActive(bool enabled) => _view.Node.Active = enabled;
    public void SetSectionsActive(bool slots, bool miniGames) => _view.SetSectionsActive(slots, miniGames);

    /// <summary>Another choice calls off the one before.</summary>
    public async Task OpenCasinoGame(int gameId, int slotId)
    {
        _openCasinoCancellationToken?.Cancel();
        var mine = _openCasinoCancellationToken = new CancellationTokenSource();
        if (!await casinoManager.TryShowCasinoGame(gameId, slotId, mine)) return;
        SetGameSoundsMuted(true);
        casinoManager.CloseCasinoWindow -= OnCloseCasinoWindow;
        casinoManager.CloseCasinoWindow += OnCloseCasinoWindow;
    }

    /// <summary>What the player has muted himself is left alone.</summary>
    void SetGameSoundsMuted(bool mute)
    {
        if (!sounds.AnnouncementMuted) sounds.SetMuted(mute, AudioGroup.Announcement);
        if (!sounds.SfxMuted) sounds.SetMuted(mute, AudioGroup.SfxBingo);
    }

    void OnCloseCasinoWindow()
    {
        casinoManager.CloseCasinoWindow -= OnCloseCasinoWindow;
        SetGameSoundsMuted(false);
    }

    /// <summary>A game that is still being loaded must not come up later.</summary>
    void OnViewVisibleChanged(bool visible)
    {
        if (visible) Update();
        else _openCasinoCancellationToken?.Cancel();
    }
}

public class DualPlayCasinoTabView : RectTransformPanel
{
    const float Wide = 164, High = 98, Gap = 8, Left = 12;

    List<MinigameButton> _minigameButtons = [];
    Label _slotsHeaderText = null!, _minigamesHeaderText = null!;
    bool _slotsActive = true, _miniGamesActive = true;

    public event Action<int, int>? MinigameButtonClicked;
    public event Action<bool>? ViewVisibleChanged;

    [ViewTemplate("minigames_landingpage")]
    static Node Build()
    {
        var node = new Node("CasinoTab").Stretch();
        var view = node.Add<DualPlayCasinoTabView>();
        view._minigamesHeaderText = Header("LB_CASINO_GAMES_LABEL");
        view._slotsHeaderText = Header("LB_CASINO_SLOTS_GAMES_LABEL");
        view._minigameButtons = MinigameButton.Build(node);
        foreach (var button in view._minigameButtons)
            button.ButtonClickedEvent += (game, slot) => view.MinigameButtonClicked?.Invoke(game, slot);
        view.Arrange();
        return node;

        Label Header(string key)
        {
            var label = Kit.Text(node, "", Fonts.Heading, new Ink(Hue.Cream, Edge: Hue.Sea950, EdgeWidth: 2), Align.Left, "Header");
            label.Localize(key);
            return label;
        }
    }

    [ViewSample("minigames_landingpage")]
    static void Sample(Node node) => Showcase.InSidePanel(node, "casino");

    protected override void OnEnable() => ViewVisibleChanged?.Invoke(true);
    protected override void OnDisable() => ViewVisibleChanged?.Invoke(false);

    public MinigameButton? GetButtonByGame(int gameId, int slotId) => _minigameButtons.Find(b => b.Is(gameId, slotId));

    public void SetSectionsActive(bool slots, bool miniGames)
    {
        (_slotsActive, _miniGamesActive) = (slots, miniGames);
        Arrange();
    }

    /// <summary>Two to a row below the name of their section.</summary>
    public void Arrange()
    {
        var top = 12f;
        Section(_minigamesHeaderText, _miniGamesActive, false);
        Section(_slotsHeaderText, _slotsActive, true);

        void Section(Label header, bool active, bool slots)
        {
            var all = _minigameButtons.Where(b => b.IsSlots == slots).ToArray();
            if (!active)
                foreach (var button in all)
                    button.Node.Active = false;
            var shown = all.Where(b => b.Node.Active).ToArray();
            header.Node.Active = shown.Length > 0;
            if (shown.Length == 0) return;
            header.At(Left + 4, top, 320, 28);
            top += 34;
            for (var i = 0; i < shown.Length; i++) shown[i].Node.Place(Left + i % 2 * (Wide + Gap), top + i / 2 * (High + Gap), Wide, High);
            top += (shown.Length + 1) / 2 * (High + Gap) + 6;
        }
    }
}
