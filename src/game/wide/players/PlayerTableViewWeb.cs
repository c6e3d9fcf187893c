using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Common.Client.list.view;

/// <summary>The players of the room, below its name: four columns, each of which sorts them.</summary>
public class PlayerTableViewWeb : CachedScrollListView, IPlayerTableView
{
    const string Template = "social/playerlist/playerlist";

    readonly Dictionary<string, Column> nameToKeyValueMap = [];
    Label roomInfo = null!, playersNumber = null!;

    [ViewTemplate(Template + "_windows")]
    static Node Build()
    {
        var node = new Node("playerlist").Stretch();
        var view = node.Add<PlayerTableViewWeb>();
        view.roomInfo = Kit.Text(node, "", Fonts.Subtitle.At(20), Hue.Cream, Align.Left, "Room").At(14, 4, 232, 34);
        Kit.Icon(node, "players").Centred(262, 21, 26);
        view.playersNumber = Kit.Text(node, "", Fonts.Strong, Hue.Cream, Align.Left, "Players").At(279, 5, 40, 32);
        var head = Kit.Well(node, "Columns", 8, Hue.Sea950.A(.7f)).At(8, 38, 308, 26);
        view.nameToKeyValueMap[PlayerTable.STATUS] = Column.On(head, "", 2, 34, "dauber");
        view.nameToKeyValueMap[PlayerTable.NAME] = Column.On(head, "LB_PLAYER_LIST_NAME", 36, 136);
        view.nameToKeyValueMap[PlayerTable.LEVEL] = Column.On(head, "LB_PLAYER_LIST_LEVEL", 172, 58);
        view.nameToKeyValueMap[PlayerTable.AMOUNT] = Column.On(head, "LB_PLAYER_LIST_COINS", 230, 70, right: true);
        (view.scroll, view.rowGap) = (Kit.ScrollWindow<ScrollView>(node, dark: true), 2);
        view.scroll.Inside(8, 68, 5, 4);
        return node;
    }

    public static PlayerTableViewWeb Create() => Env.GetPrefab<PlayerTableViewWeb>(Template, onlyLoad: true)!;

    public override string GetItemPrefabPath(object item)
        => GetPresenter<PlayerTable>().IsSeparator(item) ? PlayerTableSeparator.Template : PlayerTableItemViewWeb.Template;

    public void SetRoomNameAndPlayersNumber(int playerNumber, string roomName)
    {
        if (roomInfo.Text != roomName) moved = false;
        (roomInfo.Text, playersNumber.Text) = (roomName, $"{playerNumber}");
    }

    // ---- the player's own row is in sight until he moves the list himself

    [NotCopied] bool moved, placing;
    [NotCopied] int place;

    public override void UpdateVisible()
    {
        base.UpdateVisible();
        if (placing) return;
        moved |= GetScrollPosition() != place && Node.Contains(World.Current.Input.Position);
        if (!moved && GetPresenter<PlayerTable>().Own is { } own) ShowRow(own);
        place = GetScrollPosition();
    }

    void ShowRow(object player)
    {
        var (from, window, length) = (GetScrollPosition(), scroll.Viewport.Height, Processor.GetItemSize(player).Y);
        var (start, hidden) = (-Processor.CalcLocation(player).Y, Processor.GetContentSize() - window);
        if (length == 0 || hidden <= 0 || start >= from && start + length <= from + window + 1) return;
        placing = true;
        SetScrollPosition(1 - Math.Clamp(start < from ? start : start + length + rowGap - window, 0, hidden) / hidden);
        placing = false;
    }

    public void SetSortBy(string name, bool ascending)
    {
        foreach (var (column, head) in nameToKeyValueMap) head.Show(column == name, ascending);
    }

    public void InitSortButton(string name, Action action) => nameToKeyValueMap[name].Clicked += action;

    [ViewSample(Template + "_windows")]
    static void Sample(Node node)
    {
        Kit.Sea(node.Parent!, "Column", 16).At(1268, 546, 324, 344);
        node.At(1268, 546, 324, 344);
        node.Index = int.MaxValue;
        var view = node.Get<PlayerTableViewWeb>()!;
        view.SetRoomNameAndPlayersNumber(226, "Sandbank");
        view.SetSortBy(PlayerTable.AMOUNT, false);
        var place = 0;
        foreach (var seat in PlayerTableItemViewWeb.Samples())
        {
            seat.SetParent(view.scroll.Content!);
            seat.At(0, 34 * place++, 296, 32);
        }
    }

    /// <summary>A title that sorts. The arrow stands at the one that does.</summary>
    sealed class Column : Button
    {
        Graphic title = null!;
        Still arrow = null!;
        string text = "";
        bool sorts;

        public static Column On(Node parent, string text, float x, float width, string icon = "", bool right = false)
        {
            var node = new Node(text != "" ? text : icon, parent).Place(x, 0, width, 26);
            node.Add<HitArea>();
            var column = node.Add<Column>();
            if (icon != "") column.title = Kit.Icon(node, icon).Centred(14, 13, 20);
            else
            {
                var label = Kit.Text(node, "", Fonts.Small.At(14), Hue.CreamSoft, right ? Align.Right : Align.Left)
                    .Inside(4, 0, 16);
                label.Localize(text);
                column.text = text;
                column.title = label;
            }
            column.arrow = Kit.Piece(node, "Arrow", static (_, _) => { });
            column.LooksChanged += _ => column.Light();
            return column;
        }

        public void Show(bool sorts, bool ascending)
        {
            this.sorts = sorts;
            arrow.Node.Active = sorts;
            arrow.Show((c, r) => Desktop.Arrow(c, r.MidX, r.MidY, ascending, Hue.SunLight, 4, 3), 0,
                ("sorted", ascending));
            var end = Node.Width - 13;
            if (title is not Label words) end = 25;
            else if (words.Align == Align.Left)
                end = MathF.Min(end, 5 + Kit.Measure(Text(text) ?? "", words.Style));
            arrow.At(end, 7, 12, 12);
            Light();
        }

        void Light()
        {
            var lit = sorts || State is ControlState.Hover or ControlState.Pressed or ControlState.Selected;
            if (title is Label words) words.Ink = lit ? Hue.SunLight : Hue.CreamSoft;
        }
    }
}
