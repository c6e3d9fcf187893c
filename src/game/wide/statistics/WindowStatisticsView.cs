using System.Globalization;
using Orb.Bingo.Avatar;
using Orb.Bingo.AvatarFrame;
using Orb.Common.AvatarSquare;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Statistics;

/// <summary>The player on his stage, and five panels of numbers.</summary>
public class WindowStatisticsView : WindowView<WindowStatisticsModel>
{
    const float Width = 800, Height = 664, Column = 388, Gap = 12, StageHeight = 196;

    Node stage = null!;
    AvatarImageSquare avatar = null!;
    AvatarFrameView avatarFrame = null!;
    Label nick = null!;
    Caption level = null!;
    Button ownStats = null!;
    readonly List<StatsPanel> _statsPanels = [];

    [Inject(Optional = true)] readonly IAvatarManager? _avatarManager = null;

    public event Action? MyStatisticsButtonClicked;

    [ViewTemplate("StatisticsWindow")]
    static Node Build()
    {
        var view = Build<WindowStatisticsView>("", Width + 48, Height);
        var (body, left, right) = (view.Look.Content, 0f, StageHeight + Gap);
        view.BuildStage(body);
        Panel(0, "star", "LB_USER_STATS_GAME_STATISTICS", ("LB_STAT_EXPERIENCE", Protocol.STAT_EXPERIENCE),
            ("LB_STAT_PLAYED_ROUNDS", Protocol.STAT_PLAYED_ROUNDS), ("LB_STAT_WON_ROUNDS", Protocol.STAT_WON_ROUNDS),
            ("LB_STAT_PLAYED_TIME", Protocol.STAT_PLAYED_TIME), ("LB_STAT_SNOOPED_TIME", Protocol.STAT_SNOOPED_TIME));
        Panel(0, "prize-bingo", "LB_USER_STATS_BINGO_STATISTICS", Bingo("NUMBER_OF_BINGO", Protocol.STAT_BINGO_NUMBER_OF_BINGO),
            Bingo("NUMBER_OF_HLINE", Protocol.STAT_BINGO_NUMBER_OF_HLINE), Bingo("NUMBER_OF_VLINE", Protocol.STAT_BINGO_NUMBER_OF_VLINE),
            Bingo("NUMBER_OF_DLINE", Protocol.STAT_BINGO_NUMBER_OF_DLINE),
            Bingo("NUMBER_OF_PATTERN", Protocol.STAT_BINGO_NUMBER_OF_PATTERN),
            Bingo("NUMBER_OF_SHARED_BINGO", Protocol.STAT_BINGO_NUMBER_OF_SHARED_BINGO),
            Bingo("NUMBER_OF_SUPER_BINGO", Protocol.STAT_BINGO_NUMBER_OF_SUPER_BINGO),
            Bingo("NUMBER_OF_EXTRA_BINGO", Protocol.STAT_BINGO_NUMBER_OF_EXTRA_BINGO));
        Panel(0, "auto-buy", "LB_USER_STATS_AUTOSCRATCH_STATISTICS",
            Bingo("WON_BINGO_WITH_1_CARD", Protocol.STAT_BINGO_WON_BINGO_WITH_1_CARD),
            Bingo("WON_BINGO_WITH_3_CARD", Protocol.STAT_BINGO_WON_BINGO_WITH_3_CARD),
            Bingo("WON_BINGO_WITH_6_CARD", Protocol.STAT_BINGO_WON_BINGO_WITH_6_CARD),
            Bingo("WON_BINGO_WITH_10_CARD", Protocol.STAT_BINGO_WON_BINGO_WITH_10_CARD),
            Bingo("WON_BINGO_WITH_15_CARD", Protocol.STAT_BINGO_WON_BINGO_WITH_15_CARD));
        Panel(1, "players", "LB_USER_STATS_BINGO_SOCIAL_STATISTICS",
            Bingo("MAX_PLAYERS_IN_GAME", Protocol.STAT_BINGO_MAX_PLAYERS_IN_GAME));
        Panel(1, "ball", "LB_USER_STATS_BINGO_LUCKY_NUMBERS_STATISTICS",
            Bingo("FIVE_BALLS_IN_A_ROW", Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW),
            Bingo("TEN_BALLS_IN_A_ROW", Protocol.STAT_BINGO_TEN_BALLS_IN_A_ROW),
            Bingo("FIVE_BALLS_IN_A_ROW_RED", Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_RED),
            Bingo("FIVE_BALLS_IN_A_ROW_BLUE", Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_BLUE),
            Bingo("FIVE_BALLS_IN_A_ROW_GREEN", Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_GREEN),
            Bingo("FIVE_BALLS_IN_A_ROW_PURPLE", Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_PURPLE),
            Bingo("FIVE_BALLS_IN_A_ROW_YELLOW", Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_YELLOW),
            Bingo("FIVE_BALLS_IN_A_ROW_ODD", Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_ODD),
            Bingo("FIVE_BALLS_IN_A_ROW_EVEN", Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_EVEN));
        return view.Node;

        static (string, int) Bingo(string name, int statistic) => ("LB_STAT_BINGO_" + name, statistic);

        void Panel(int column, string icon, string title, params ReadOnlySpan<(string, int)> rows)
        {
            var panel = StatsPanel.Build(body, icon, title, rows);
            ref var top = ref column == 0 ? ref left : ref right;
            panel.At(column * (Column + Gap + 12), top, Column, panel.Height);
            top += panel.Height + Gap;
            view._statsPanels.Add(panel);
        }
    }

    void BuildStage(Node body)
    {
        stage = Kit.Piece(body, "Player",
            static (c, r) => Stage.Draw(c, r, () => Stage.Waves(c, r, 34), 18, light: new(r.Left + 96, r.MidY)), 24, "statistics")
            .At(Column + Gap + 12, 0, Column, StageHeight).Node;
        var portrait = Kit.Portrait(stage, "").Centred(98, 96, 118).Node;
        (avatar, avatarFrame) = (portrait.Add<AvatarImageSquare>(), portrait.Add<AvatarFrameView>());
        nick = Kit.Text(stage, "", Fonts.Title.At(27), new Ink(Hue.Paper0, Edge: Hue.Sea950, EdgeWidth: 3, Drop: 2), Align.Left, "Name")
            .At(184, 34, Column - 196, 40);
        level = Kit.Caption(stage, "star", "", Fonts.Strong.At(16), new Ink(Hue.Cream, Edge: Hue.Sea950, EdgeWidth: 2), Align.Left, 26, 5,
            name: "Level").At(184, 78, Column - 196, 30);
        ownStats = Kit.Button(stage, "", ButtonHue.Blue, () => MyStatisticsButtonClicked?.Invoke(), size: 17, name: "OwnStatistics")
            .At(184, 122, Column - 200, 46);
        ownStats.Caption().Localize("LB_USER_STATS_BUTTON_OWN_STATS");
    }

    protected override void OnApplyModel(WindowStatisticsModel model) => Look.Title = Text("LB_STATISTICS");

    /// <param name="level">0 for one that nobody knows.</param>
    public void ShowStats(WindowStatisticsParameters player, Flags membership, long frame, int level, bool isCurrentPlayer)
    {
        if (_avatarManager == null) avatar.PlayerName = player.UserName;
        else _avatarManager.ApplyAvatar(avatar, player.UserName, -1);
        if (frame > 0) avatarFrame.SetAvatarFrame(frame);
        avatarFrame.SetMembershipFrame(membership);
        nick.Text = player.UserName;
        this.level.Node.Active = level > 0;
        this.level.Text = $"{Text("LB_GAME_NAME")} {Text("LB_LEVEL")} {level.ToString(CultureInfo.InvariantCulture)}";
        ownStats.Node.Active = !isCurrentPlayer;
        UpdateStatsPanels(player.StatisticsDictionary);
    }

    /// <param name="statistics">Null while the server is being asked.</param>
    public void UpdateStatsPanels(IReadOnlyDictionary<int, string?>? statistics)
    {
        foreach (var panel in _statsPanels) panel.UpdateStats(statistics);
    }

    [ViewSample("StatisticsWindow")]
    static void Sample(Node node)
    {
        Show(node);
        var view = node.Get<WindowStatisticsView>()!;
        view.Look.Title = Text("LB_STATISTICS");
        var values = Enumerable.Range(1, 6).Concat(Enumerable.Range(20501, 24)).ToDictionary(i => i, i => (string?)$"{i * 37 % 3000}");
        (values[Protocol.STAT_EXPERIENCE], values[Protocol.STAT_PLAYED_TIME]) = ("412880", "614:20:12");
        view.ShowStats(new() { UserName = "Captain_Bo", StatisticsDictionary = values }, Flags.SVip, 0, 61, isCurrentPlayer: false);
    }
}

/// <summary>Numbers of one kind, below their heading.</summary>
public class StatsPanel : RectTransformPanel
{
    const float Head = 30, Row = 25;

    readonly List<Label> statValues = [];
    int[] statValueKeys = [];

    public float Height => Head + statValues.Count * Row + 5;

    internal static StatsPanel Build(Node parent, string icon, string title, ReadOnlySpan<(string Text, int Statistic)> rows)
    {
        var panel = Kit.Paper(parent, title, 12).Add<StatsPanel>();
        var head = Kit.Piece(panel.Node, "Head", static (c, r) =>
        {
            c.ClipRect(r);
            r.Bottom += 14;
            c.Round(r, 12, Hue.Sea600, Hue.Sea700);
        }, 0, "statistics head").Node;
        head.Stretch();
        (head.AnchorMin, head.OffsetMin, head.OffsetMax) = (new(0, 1), new(0, -Head), default);
        Kit.Icon(head, icon).Centred(21, Head / 2, 23);
        Kit.Text(head, "", Fonts.Strong.At(16), Hue.Cream, Align.Left, "Title").Inside(40, 0, 10).Localize(title);
        for (var i = 0; i < rows.Length; i++)
        {
            var row = new Node("Row", panel.Node).At(5, Head + 2 + i * Row, 378, Row);
            if (i % 2 == 0)
                Kit.Piece(row, "Ground", static (c, r) => c.Round(r.Inset(0, .5f), 7, Hue.Paper200.A(.85f)), 0, "statistics row");
            Kit.Text(row, "", Fonts.Label.At(14), Hue.InkSoft, Align.Left, "Name").Inside(10, 0, 110).Localize(rows[i].Text);
            panel.statValues.Add(Kit.Text(row, "", Fonts.Strong.At(15), Hue.Ink, Align.Right, "Value").Inside(260, 0, 10));
        }
        panel.statValueKeys = [.. rows.ToArray().Select(r => r.Statistic)];
        return panel;
    }

    public void UpdateStats(IReadOnlyDictionary<int, string?>? statistics)
    {
        for (var i = 0; i < statValues.Count; i++)
            statValues[i].Text = statistics != null && statistics.TryGetValue(statValueKeys[i], out var value)
                ? Grouped(value ?? "")
                : Text("LB_READING");
    }

    /// <summary>Large numbers are easier to read in groups; times stay as they are.</summary>
    static string Grouped(string value)
        => long.TryParse(value, CultureInfo.InvariantCulture, out var number) ? number.ToString("N0", CultureInfo.CurrentCulture) : value;
}
