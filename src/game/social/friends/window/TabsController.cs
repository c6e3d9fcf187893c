using Orb.Game.Kit;

namespace Orb.Bingo.Friends;

/// <summary>A row of tabs and what each of them shows.</summary>
public class TabsController : Component
{
    readonly List<Node> _content = [];
    TabsLook _look = null!;

    /// <summary>Each tab's content is a node on the sheet below.</summary>
    public static TabsController Build(Node parent, params ReadOnlySpan<string> names)
    {
        var look = Kit.Tabs(parent, TabKind.Paper, names);
        var tabs = look.Node.Add<TabsController>();
        tabs._look = look;
        foreach (var name in names) tabs._content.Add(Kit.Group(look.Sheet, name));
        return tabs;
    }

    public Node Content(int index) => _content[index];
    public Node Tab(int index) => _look.Tabs[index].Node;

    public void InitButton(int index, string text, Action clicked)
    {
        _look.Tabs[index].Node.GetInChildren<Caption>(true)!.Text = text;
        _look.Tabs[index].Changed += on =>
        {
            if (on) clicked();
        };
    }

    public void Switch(int index)
    {
        _look.Tabs[index].SetWithoutEvent(true);
        _look.Refresh();
        for (var i = 0; i < _content.Count; i++) _content[i].Active = i == index;
    }
}
