using Orb.Bingo.Casino;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.Room;
using Orb.Common.Client;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.SuperBingo;

/// <summary>The wait for a super bingo, with a look at the other rooms and a way to the side games.</summary>
public class WaitingForSuperBingoPanelWeb : WaitingForSuperBingoPanelBase
{
    readonly ISuperBingoManager _superBingoManager;
    readonly ICurrentUserExperienceManager _currentUserExperienceManager;
    readonly CasinoConfig _casinoConfig;

    public WaitingForSuperBingoPanelWeb(ISuperBingoManager superBingoManager, IMessageSubscriber messageSubscriber,
        IBingoRoomManager roomManager, ICurrentUserExperienceManager experienceManager, CasinoConfig casinoConfig,
        ICasinoManager casinoManager) : base(superBingoManager, messageSubscriber, roomManager)
    {
        (_superBingoManager, _currentUserExperienceManager, _casinoConfig) = (superBingoManager, experienceManager, casinoConfig);
        Look.RoomsClicked += ButtonWaitingForRoomsDialog;
        Look.MiniGamesClicked += casinoManager.OpenGamesOverview;
        experienceManager.LevelUp += TryShowCasinoButton;
    }

    WaitingForSuperBingoPanelWebView Look => (WaitingForSuperBingoPanelWebView)view!;

    protected override WaitingForSuperBingoPanelBaseView CreateView()
        => Env.GetPrefab<WaitingForSuperBingoPanelWebView>("game/waitingForSuperBingoPanel/WaitingForSuperBingoPanel")!;

    public override void Show()
    {
        base.Show();
        TryShowCasinoButton(_currentUserExperienceManager.GetLevelExperienceData().Level);
    }

    public override void Hide()
    {
        base.Hide();
        _superBingoManager.CloseWaitingForSuperBingoRoomsWindow();
    }

    public override void Dispose()
    {
        base.Dispose();
        _currentUserExperienceManager.LevelUp -= TryShowCasinoButton;
    }

    void ButtonWaitingForRoomsDialog()
    {
        if (_superBingoManager.IsWaitingForSuperBingoRoomsWindowOpen) _superBingoManager.CloseWaitingForSuperBingoRoomsWindow();
        else if (last != null) _superBingoManager.OpenWaitingForSuperBingoRoomsWindow(last);
    }

    void TryShowCasinoButton(int level)
        => Look.ShowMiniGames(_casinoConfig.EnableCasinoGames, level >= _casinoConfig.EnableCasinoGamesMinLevel,
            _casinoConfig.EnableCasinoGamesMinLevel);
}

public class WaitingForSuperBingoPanelWebView : WaitingForSuperBingoPanelBaseView
{
    const int Digits = 8;
    const float Width = 1260, DigitHeight = 66, SceneScale = 1.3f, FactLeft = 42, FactTop = 712, FactWidth = 285, FactHeight = 104,
        Gap = 12;

    /// <summary>From the right.</summary>
    readonly Label[] txtPotValues = new Label[Digits];
    Button minigames = null!;
    Node tooltip_superbingo = null!;

    public event Action? RoomsClicked, MiniGamesClicked;

    protected override string Minutes(int minutes) => $"{minutes} {Text("LB_WFSBROUND_MINUTES")}";

    [ViewTemplate("game/waitingForSuperBingoPanel/WaitingForSuperBingoPanel_windows")]
    static Node Build()
    {
        var node = new Node("WaitingForSuperBingoPanel").Stretch();
        var view = node.Add<WaitingForSuperBingoPanelWebView>();
        var scene = new Node("Scene", node) { Pivot = new(0, 1) }.At(19, 0, Treasure.Width, Treasure.Height);
        scene.Scale = new(SceneScale);
        view.treasure = Kit.Treasure(scene);
        view.txtBubbleText = Kit.Title(node, Text("LB_WFSBROUND_TITLE"), 760, 420);
        view.txtBubbleText.Node.Parent!.AnchoredPosition = new(0, -24);
        view.BuildPot(node);

        view.txtWaitingTime = view.Fact(0, "clock", "LB_WFSBROUND_MAX_WAITING_TIME");
        view.txtPlayersJoinedAmount = view.Fact(1, "players", "LB_WFSBROUND_PLAYERS");
        view.txtRoomsJoinedAmount = view.Fact(2, "home", "LB_WFSBROUND_WAITING_FOR_ROOMS");
        var ways = new Node("Ways", node).At(FactLeft + 3 * (FactWidth + Gap), FactTop, FactWidth, FactHeight);
        var column = ways.Add<ColumnLayout>();
        (column.Spacing, column.ControlWidth, column.ExpandWidth) = (8, true, true);
        var rooms = Kit.Button(ways, "", ButtonHue.DarkBlue, () => view.RoomsClicked?.Invoke(), "players", 18, "Rooms").At(0, 0, 280, 48);
        rooms.Caption().Localize("LB_ROOMS");
        view.minigames = Kit.Button(ways, "", ButtonHue.Blue, () => view.MiniGamesClicked?.Invoke(), "casino", 18, "MiniGames")
            .At(0, 0, 280, 48);

        view.tooltip_superbingo = Kit.Paper(node, "Explanation", 18).At(Width / 2 + 60, 300, 400, 190);
        Kit.Text(view.tooltip_superbingo, "", Fonts.Heading, Hue.Ink, Align.Left, "Title").At(20, 14, 360, 30)
            .Localize("LB_WFSBROUND_INFO_TITLE");
        var explanation = Kit.Paragraph(view.tooltip_superbingo, "", Fonts.Body, Hue.Ink).At(20, 50, 360, 130);
        explanation.Upright = Upright.Middle;
        explanation.Localize("LB_WFSBROUND_INFO_TEXT");
        view.tooltip_superbingo.Active = false;
        return node;
    }

    void BuildPot(Node node)
    {
        var places = new string('0', Digits);
        var pot = Kit.Piece(node, "Pot", (c, r) =>
        {
            c.Glow(r, 22, 3, 30, Hue.Sun.A(.85f));
            Orb.Game.Kit.Recipes.Panel.Sign(c, r, 22, false);
            c.Icon("coin", r.Left + 52, r.MidY, 66);
            Scoreboard.Plates(c, r.Right - 22, r.MidY + 2, places, DigitHeight, empty: true);
        }, 60, "wide super pot").At(Width / 2 - 270, 560, 540, 100).Node;
        var lefts = Scoreboard.Places(places, DigitHeight).ToArray();
        for (var i = 0; i < Digits; i++)
        {
            var digit = txtPotValues[i] = Kit.Text(pot, "", Fonts.Amount.At(DigitHeight * .72f), Hue.Ink, name: "Digit");
            digit.Node.Dock(1, .5f, -(22 + lefts[Digits - 1 - i] - DigitHeight * .72f), -2, DigitHeight * .72f, DigitHeight);
        }
        Kit.IconButton(pot, "info", clicked: () => tooltip_superbingo.Active = !tooltip_superbingo.Active, round: true, fill: .78f,
            name: "Explain").Centred(540, 4, 42);
    }

    Label Fact(int place, string icon, string name)
    {
        var paper = Kit.Paper(Node, name, 18).At(FactLeft + place * (FactWidth + Gap), FactTop, FactWidth, FactHeight);
        Kit.Icon(paper, icon, shadow: true).Centred(54, 52, 70);
        Kit.Text(paper, "", Fonts.Strong, Hue.InkSoft, Align.Left, "Name").At(102, 17, FactWidth - 114, 26).Localize(name);
        return Kit.Text(paper, "", Fonts.Amount.At(34), Hue.Ink, Align.Left, "Value").At(102, 46, FactWidth - 114, 44);
    }

    /// <summary>Each digit has its plate.</summary>
    public override void SetPot(string amount)
    {
        var digits = string.Concat(amount.Where(char.IsAsciiDigit));
        for (var i = 0; i < Digits; i++) txtPotValues[i].Text = i < digits.Length ? digits[^(i + 1)].ToString() : "";
    }

    /// <param name="level">From which they are open.</param>
    public void ShowMiniGames(bool shown, bool open, int level)
    {
        (minigames.Node.Active, minigames.Interactable) = (shown, open);
        minigames.SetText(open ? Text("LB_CASINO_CASINO_TITLE") : $"{Text("LB_CARD_STATE_LOCKED")} {level}");
    }

    [ViewSample("game/waitingForSuperBingoPanel/WaitingForSuperBingoPanel_windows")]
    static void Sample(Node node)
    {
        node.At(0, 44, Width, 856);
        var view = node.Get<WaitingForSuperBingoPanelWebView>()!;
        view.SetPot("25,640");
        view.SetRooms([true, true, true, false, false]);
        view.SetFacts("712", 4, 3, 5);
        view.ShowMiniGames(true, true, 5);
    }
}
