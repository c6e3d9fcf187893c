using System.Globalization;
using Orb.Bingo.Coins;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Common.Client;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.ResultScreen.Web;

/// <summary>One part of the details: a single value, or lines.</summary>
public sealed record DetailsBlock(string Title, string Icon, string? Value, IReadOnlyList<(string Name, string Value)> Lines);

/// <summary>What there is to say about a round: its time and pot, what it changed in the player's statistics, what was played.</summary>
public class RoundDetails(IBingoRoomManager _roomManager, ILocalizationManager _texts)
{
    static readonly Dictionary<int, string> statNames = new()
    {
        [1] = "EXPERIENCE", [2] = "PLAYED_ROUNDS", [3] = "PLAYED_TIME", [4] = "SNOOPED_ROUNDS", [5] = "SNOOPED_TIME", [6] = "WON_ROUNDS",
        [7] = "TIED_ROUNDS", [8] = "LOST_ROUNDS", [11] = "STREAKS", [12] = "MAX_RATING", [13] = "MAX_STREAKS", [14] = "LEVEL",
        [20501] = "BINGO_NUMBER_OF_VLINE", [20502] = "BINGO_NUMBER_OF_HLINE", [20503] = "BINGO_NUMBER_OF_PATTERN",
        [20504] = "BINGO_NUMBER_OF_BINGO", [20505] = "BINGO_NUMBER_OF_EXTRA_BINGO", [20506] = "BINGO_NUMBER_OF_SHARED_BINGO",
        [20507] = "BINGO_NUMBER_OF_QUICKBINGO", [20508] = "BINGO_NUMBER_OF_SUPER_BINGO", [20509] = "BINGO_WON_BINGO_WITH_1_CARD",
        [20510] = "BINGO_WON_BINGO_WITH_3_CARD", [20511] = "BINGO_WON_BINGO_WITH_6_CARD", [20512] = "BINGO_WON_BINGO_WITH_10_CARD",
        [20513] = "BINGO_WON_BINGO_WITH_15_CARD", [20514] = "BINGO_MAX_PLAYERS_IN_GAME", [20515] = "BINGO_FIVE_BALLS_IN_A_ROW",
        [20516] = "BINGO_TEN_BALLS_IN_A_ROW", [20517] = "BINGO_FIVE_BALLS_IN_A_ROW_RED", [20518] = "BINGO_FIVE_BALLS_IN_A_ROW_BLUE",
        [20519] = "BINGO_FIVE_BALLS_IN_A_ROW_GREEN", [20520] = "BINGO_FIVE_BALLS_IN_A_ROW_PURPLE",
        [20521] = "BINGO_FIVE_BALLS_IN_A_ROW_YELLOW", [20522] = "BINGO_FIVE_BALLS_IN_A_ROW_ODD",
        [20523] = "BINGO_FIVE_BALLS_IN_A_ROW_EVEN", [20524] = "BINGO_NUMBER_OF_DLINE",
    };

    public IReadOnlyList<DetailsBlock> Of(SRoundResultSync result) =>
    [
        new(Text("LB_TIME"), "clock", FormatTime(result.RoundTime), []),
        new(Text("LB_POT"), "chest", CoinsExtensions.MoneyToString(result.Players.Where(e => e.place >= 0).Sum(e => e.gainMoney)), []),
        new(Text("LB_GAME_SPECIALS"), "star", null, GetGameSpecificInfo(Env.GetClient().PersonalRoundResultMsg?.StatChanges)),
        new(Text("LB_GAME_TYPE"), "ball", GetGameTypeName(), []),
    ];

    string Text(string key) => _texts.GetTextValue(key);

    public static string FormatTime(int seconds)
        => string.Create(CultureInfo.InvariantCulture, $"{seconds / 3600:#,00}:{seconds % 3600 / 60:00}:{seconds % 60:00}");

    public IReadOnlyList<(string Name, string Value)> GetGameSpecificInfo(IReadOnlyDictionary<int, int>? changes) =>
    [
        .. (changes ?? new Dictionary<int, int>()).OrderBy(c => c.Key)
            .Select(c => (statNames.TryGetValue(c.Key, out var name) ? Text("LB_STAT_" + name) : $"{c.Key}", Format(c.Key, c.Value)))
    ];

    static string Format(int statistic, int change)
        => statistic is Protocol.STAT_PLAYED_TIME or Protocol.STAT_SNOOPED_TIME ? "+" + FormatTime(change)
            : change > 0 ? $"+{change}" : $"{change}";

    string GetGameTypeName()
    {
        var room = _roomManager.GetCurrentRoom();
        return Text(!_roomManager.IsClassicRoom(room) ? "LB_MODE_MANIA"
            : _roomManager.GetDaubingMode(room) == DaubingMode.Manual ? "LB_MANUAL" : "LB_AUTOMATIC");
    }
}

public class DetailsPanelView : RectTransformPanel
{
    const float Gap = 12, Head = 38, Line = 30;

    ScrollView content = null!;

    internal static DetailsPanelView Build(Node parent)
    {
        var panel = Kit.Group(parent, "Details").Inside(14, 14, 6, 12).Add<DetailsPanelView>();
        panel.content = Kit.ScrollWindow<ScrollView>(panel.Node);
        return panel;
    }

    /// <summary>Short ones on the left, the lines on the right.</summary>
    public void Show(IReadOnlyList<DetailsBlock> blocks)
    {
        foreach (var old in content.Content!.Children.ToArray()) old.Destroy();
        var width = (content.Viewport.Width - Gap) / 2;
        float left = 0, right = 0;
        foreach (var block in blocks)
        {
            if (block.Value == null) right += Add(block, width + Gap, right, width) + Gap;
            else left += Add(block, 0, left, width) + Gap;
        }
        content.Content.Height = MathF.Max(left, right);
        content.Content.AnchoredPosition = default;
    }

    float Add(DetailsBlock block, float x, float y, float width)
    {
        var height = block.Value != null ? Head + 62 : Head + 10 + Math.Max(1, block.Lines.Count) * Line;
        var node = Kit.Piece(content.Content!, block.Title, static (c, r) =>
        {
            Orb.Game.Kit.Recipes.Panel.Paper(c, r);
            c.Save();
            c.ClipRound(r, Unit.RadiusM);
            c.Round(new(r.Left, r.Top, r.Right, r.Top + Head), 0, Hue.Sea600, Hue.Sea700);
            c.Restore();
        }, 12, "details block").At(x, y, width, height).Node;
        Kit.Icon(node, block.Icon).Centred(25, Head / 2, 27);
        Kit.Text(node, block.Title, Fonts.Strong, Hue.Cream, Align.Left, "Title").At(46, 0, width - 58, Head);
        if (block.Value != null) Kit.Text(node, block.Value, Fonts.Amount.At(26), Hue.Ink, name: "Value").At(12, Head + 6, width - 24, 50);
        for (var i = 0; i < block.Lines.Count; i++)
        {
            var row = Kit.Row(node, i, Line).At(6, Head + 5 + i * Line, width - 12, Line - 2).Node;
            Kit.Text(row, block.Lines[i].Name, Fonts.Label, Hue.InkSoft, Align.Left).Inside(12, 0, 110);
            Kit.Text(row, block.Lines[i].Value, Fonts.Label.At(16), Hue.Ink, Align.Right).Inside(width - 130, 0, 12);
        }
        return height;
    }
}
