/*
 * Builds the screen shown after a round, the strip at its foot, and the sign laid over the playing
 * field while the played cards are looked at. In each class a static Build makes the nodes, adds
 * the component to one of them and then fills its fields, so an instance is usable only when it
 * comes from Build. Data goes in through Init or Show, followed by UpdateTime as the seconds run
 * down. What the player does goes out through events, and switching between panels or screens is
 * left to whoever listens.
 */
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.ResultScreen.Web;

/// <summary>
/// Results and Details lie on the one sheet of the tabs, while Accomplishments and Controls lie on
/// the board itself and stay in view whichever tab is chosen.
/// </summary>
public class ResultScreenWebView : RectTransformPanel
{
    TabsLook tabs = null!;

    /// <summary>0: score, 1: medals, 2: details.</summary>
    public event Action<int>? TabChosen;

    /// <summary>
    /// These four are null until Build has set them, and Build is the one place that can.
    /// </summary>
    public ResultsPanel Results { get; private set; } = null!;
    public DetailsPanelView Details { get; private set; } = null!;
    public AccomplishmentsPanel Accomplishments { get; private set; } = null!;
    public ControlsPanel Controls { get; private set; } = null!;

    [ViewTemplate("resultscreen/ResultScreen_windows")]
    static Node Build()
    {
        var node = new Node("ResultScreen").Stretch();
        node.Add<HitArea>();
        var view = node.Add<ResultScreenWebView>();
        var board = Kit.Stall(node, "Board", 38).At(12, 38, 1236, 808);
        var title = Kit.Title(board, Text("LB_GAME_RESULTS"), 400, 240);
        title.Node.Parent!.AnchoredPosition = new(0, 20);
        view.Accomplishments = AccomplishmentsPanel.Build(board);
        view.Accomplishments.At(22, 66, 310, 652);
        view.tabs = Kit.Tabs(board, TabKind.Paper, Text("LB_SCORE"), Text("LB_MEDALS"), Text("LB_DETAILS")).At(348, 62, 866, 656);
        // TabChosen is looked up when a tab changes, not now, so listeners that subscribe after
        // Build are reached as well.
        view.tabs.Changed += tab => view.TabChosen?.Invoke(tab);
        view.Results = ResultsPanel.Build(view.tabs.Sheet);
        view.Details = DetailsPanelView.Build(view.tabs.Sheet);
        // Both panels fill the same sheet, so one has to be off at the start. This class does not
        // swap them later: whoever handles TabChosen has to set the two nodes.
        view.Details.Node.Active = false;
        view.Controls = ControlsPanel.Build(board);
        view.Controls.At(22, 732, 1192, 56);
        return node;
    }

    /// <summary>
    /// The index counts the captions in the order given to Kit.Tabs and reaches the tabs as it is,
    /// so 2 stands for the details.
    /// </summary>
    public void SetSelectedTab(int tab) => tabs.Chosen = tab;

    [ViewSample("resultscreen/ResultScreen_windows")]
    static void Sample(Node node)
    {
        node.At(0, 44, 1260, 856);
        var view = node.Get<ResultScreenWebView>()!;
        // Amounts are given in coins and multiplied by 10,000 for gainMoney, so 1240 becomes
        // 12,400,000.
        SRoundResult.Entry Winner(string name, long coins, string clan = "", string status = "", bool left = false)
            => new()
            {
                name = name, gainMoney = coins * 10_000, gainExp = 40, clanAvatarId = 1, clanName = clan, statusMsg = status, left = left,
            };
        // Chosen to show each layout for winners. With null for the player's own entry, the first
        // prize has a single winner and becomes the large one. Pattern and the first Diagonal
        // share a row, the second Diagonal needs a full row for its three winners, and Column and
        // Row pair up again.
        view.Results.Init([
            new("Bingo", "prize-bingo", [Winner("Marlene", 1240, "Harbour Lights", "Always one ball away")]),
            new("Pattern", "prize-pattern", [Winner("Captain_Bo", 360, "Harbour Lights", "Old salt")]),
            new("Diagonal", "prize-down", [Winner("Marlene", 180, "Harbour Lights", "Always one ball away")]),
            new("Diagonal", "prize-up", [
                Winner("Emma", 60, "Harbour Lights", "Knitting"), Winner("Felix", 60, "", "New here", left: true),
                Winner("Wim", 60, "Old Anchors", "Ahoy")
            ]),
            new("Column", "prize-column", [Winner("Tessa", 120, "Harbour Lights", "Lucky 7")]),
            new("Row", "prize-row", [Winner("Jonas", 120, "", "Next one is mine")]),
        ], null, new() { Money = true });
        // Has to come after Init, because it reaches only the cards that exist at that moment.
        view.Results.SwitchPlayerInfo(ResultScreenWeb.ResultType.Score);
        view.Controls.Init(48213077, 9, hasCards: true);
        view.Accomplishments.Sample();
    }
}

/// <summary>The round's number, the time until the next one, and the way to the played cards.</summary>
public class ControlsPanel : RectTransformPanel
{
    Label gsidLabel = null!;
    Button finalScreen = null!;
    RingLook clock = null!;
    Node waiting = null!;
    /// <summary>
    /// The greatest number of seconds seen since Init, which the clock takes as the full ring.
    /// </summary>
    int longest;

    public event Action? FinalScreenClicked;

    /// <summary>
    /// The round's label stays empty and the clock unset until Init is called.
    /// </summary>
    internal static ControlsPanel Build(Node parent)
    {
        var node = Kit.Piece(parent, "Controls", static (c, r) => Orb.Game.Kit.Recipes.Desktop.Band(c, r, 16), 0, "result strip").Node;
        var panel = node.Add<ControlsPanel>();
        panel.gsidLabel = Kit.Text(node, "", Fonts.Label, Hue.CreamSoft, Align.Left, "Round").At(20, 0, 300, 56);
        panel.waiting = new Node("Next", node).Dock(.5f, .5f, 0, 0, 360, 56);
        var words = Kit.Text(panel.waiting, "", Fonts.Heading, Hue.Calm, Align.Right).At(0, 0, 280, 56);
        words.Localize("LB_SHOPPING_RAUND_WILL_START_IN");
        panel.clock = Kit.Ring(panel.waiting, "Clock").At(292, 4, 48, 48);
        panel.finalScreen = Kit.Button(node, "", ButtonHue.Blue, () => panel.FinalScreenClicked?.Invoke(), "card", 17, "FinalScreen");
        panel.finalScreen.Caption().Localize("LB_FINAL_SCREEN");
        panel.finalScreen.Node.Dock(1, .5f, -12, 0, 240, 46);
        return panel;
    }

    /// <param name="hasCards">Otherwise there are none to look at.</param>
    public void Init(long round, int secondsLeft, bool hasCards)
    {
        // The caption is translated here, once per Init, and the number is set behind it.
        gsidLabel.Text = $"{Text("LB_GSID")} {round}";
        // Forgets the wait of the round before. If 30 were kept and the new wait were 9 seconds,
        // the ring would begin at 9 of 30 instead of full.
        longest = 0;
        // A negative number means that there is no wait to show and hides the words and the clock
        // together; 0 still shows them.
        waiting.Active = secondsLeft >= 0;
        finalScreen.Node.Active = hasCards;
        UpdateTime(secondsLeft);
    }

    /// <summary>
    /// The full length is learned from the values themselves: after 9, a call with 8 shows 8 of 9.
    /// If the wait is extended to 12, the ring is full again at 12 of 12.
    /// </summary>
    public void UpdateTime(int seconds)
    {
        longest = Math.Max(longest, seconds);
        clock.Show(seconds, longest);
    }

    /// <summary>
    /// Lasts until the next Init, which sets the button again from hasCards.
    /// </summary>
    public void HideButtons() => finalScreen.Node.Active = false;
}

/// <summary>Lies over the playing field after a round: the way back to the results.</summary>
public class BingoGameFinalScreen : RectTransformPanel
{
    Label gsidLabel = null!;
    RingLook clock = null!;
    int longest;

    /// <summary>
    /// TimeOut comes from UpdateTime alone. Show does not raise it, even when it is given 0
    /// seconds.
    /// </summary>
    public event Action? BackClicked, TimeOut;

    [ViewTemplate("game/playingfield/final_screen_windows")]
    static Node Build()
    {
        // The component sits on the outermost node, so turning that node off in Hide takes the
        // whole sign away.
        var node = new Node("final_screen").Stretch();
        var screen = node.Add<BingoGameFinalScreen>();
        var sign = Kit.Sign(node, "Sign", 18, bolts: false).At(232, 29, 782, 74);
        screen.gsidLabel = Kit.Text(sign, "", Fonts.Label, Hue.CreamSoft, Align.Left, "Round").At(24, 0, 200, 74);
        Kit.Text(sign, "", Fonts.Heading, Hue.Calm, Align.Right).At(230, 0, 190, 74).Localize("LB_SHOPPING_RAUND_WILL_START_IN");
        screen.clock = Kit.Ring(sign, "Clock").At(432, 12, 50, 50);
        var back = Kit.Button(sign, "", ButtonHue.Blue, () => screen.BackClicked?.Invoke(), "trophy", 18, "BackToResults")
            .At(506, 11, 256, 52);
        back.Caption().Localize("LB_BACK_TO_RESULTS");
        return node;
    }

    /// <param name="round">0 where the round has no number to be told.</param>
    public void Show(long round, int secondsLeft)
    {
        gsidLabel.Text = round == 0 ? "" : $"{Text("LB_GSID")} {round}";
        longest = 0;
        // UpdateTime does nothing while the node is off, so the countdown depends on this line.
        Node.Active = true;
        // The seconds go to the clock as they are, but the full length is kept at 0 or more: -3 is
        // shown as -3 of 0, and a later UpdateTime starts from 0.
        clock.Show(secondsLeft, longest = Math.Max(0, secondsLeft));
    }

    /// <summary>
    /// Stops the countdown too, since UpdateTime returns early for a node that is off.
    /// </summary>
    public void Hide() => Node.Active = false;

    public void UpdateTime(int seconds)
    {
        // Ticks may go on arriving while the sign is hidden; without this they would raise TimeOut
        // for a screen that nobody sees.
        if (!Node.Active) return;
        longest = Math.Max(longest, seconds);
        clock.Show(seconds, longest);
        // Nothing remembers that the time has run out, so each further call with 0 or less raises
        // the event again until Hide is called.
        if (seconds <= 0) TimeOut?.Invoke();
    }

    [ViewSample("game/playingfield/final_screen_windows")]
    static void Sample(Node node)
    {
        node.At(0, 44, 1260, 856);
        node.Get<BingoGameFinalScreen>()!.Show(48213077, 9);
    }
}
