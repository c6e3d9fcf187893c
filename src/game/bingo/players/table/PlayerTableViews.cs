using Orb.Common.CurrentUser;
using Orb.Game.Kit;
using orbalt.client.list.view;

namespace Orb.Common.Client.list.view;

/// <summary>The table of players in the narrow panel of a phone.</summary>
public class PlayerTableViewPhone : CachedScrollListView, IPlayerTableView
{
    const string Template = "PlayerList/PlayerList";

    [ViewTemplate(Template)]
    static Node Build() => Build<PlayerTableViewPhone>(new Node("PlayerList").Stretch());

    internal static Node Build<T>(Node node) where T : CachedScrollListView, new()
    {
        var view = node.Add<T>();
        (view.scroll, view.rowGap) = (Kit.ScrollWindow<ScrollView>(node, dark: true), 5);
        return node;
    }

    public static PlayerTableViewPhone Create() => Env.GetPrefab<PlayerTableViewPhone>(Template, onlyLoad: true)!;

    public override string GetItemPrefabPath(object item) => GetPresenter<PlayerTable>().IsSeparator(item)
        ? PlayerTableSeparator.Template
        : PlayerTableItemViewPhone.Template;
}

/// <summary>The table of players on a tablet, whose rows open a menu.</summary>
public class PlayerTableViewTablet : CachedScrollListView, IPlayerTableView
{
    const string Template = "panel/panel_playerlist";

    /// <summary>Shows how many players there are; somebody else owns it.</summary>
    IText? playersCountComponent;

    [ViewTemplate(Template)]
    static Node Build() => PlayerTableViewPhone.Build<PlayerTableViewTablet>(new Node("panel_playerlist").Stretch());

    public static PlayerTableViewTablet Create() => Env.GetPrefab<PlayerTableViewTablet>(Template, onlyLoad: true)!;

    public override string GetItemPrefabPath(object item) => GetPresenter<PlayerTable>().IsSeparator(item)
        ? PlayerTableSeparator.Template
        : PlayerTableItemViewTablet.Template;

    public void SetPlayersCountComponent(IText label) => playersCountComponent = label;
    public void SetRoomNameAndPlayersNumber(int playerNumber, string roomName)
    {
        if (playersCountComponent != null) playersCountComponent.Text = $"{playerNumber}";
    }
}

/// <summary>The heading of a group of players.</summary>
public class PlayerTableSeparator : CachedScrollItemView
{
    internal const string Template = "PlayerList/emptySeparator";

    public Label? text;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("emptySeparator");
        node.Add<LayoutItem>().MinHeight = 30;
        node.Add<PlayerTableSeparator>().text = Kit.Text(node, "", Fonts.Label, Hue.Sea200, Align.Left).Inside(left: 10, right: 10);
        return node;
    }

    public override void UpdateInfo(object item)
    {
        base.UpdateInfo(item);
        if (text != null && item is BasicPlayer heading) text.Text = heading.Name;
    }
}
