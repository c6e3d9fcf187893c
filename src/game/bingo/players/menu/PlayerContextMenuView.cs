using System.Numerics;
using Orb.Bingo.ContextMenu;
using Orb.Bingo.Resource;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.PlayerList.ContextMenu.Mobile;

public class PlayerContextMenuModel : ContextMenuModelBase<PlayerContextMenuParameters>;

/// <summary>A paper menu whose tip points at the player.</summary>
public class PlayerContextMenuView : ContextMenuViewBase<PlayerContextMenuModel, PlayerContextMenuParameters>
{
    public const string Template = "Prefabs/mobile/PlayerActionView";
    const float Width = 190, RowHeight = 53, Edge = 9, Margin = 20, Tip = 15;

    /// <summary>How far up or down the sheet the tip can go.</summary>
    const float TipReach = .91f;

    Button profileButton = null!, messageButton = null!, reportButton = null!, ignoreButton = null!;
    float tip;
    IMenuTarget? marked;

    public event Action? ProfileButtonClick, MessageButtonClick, ReportButtonClick, IgnoreButtonClick;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = Build<PlayerContextMenuView>(Width, RowHeight * 4 + Edge * 2);
        view.profileButton = view.Row("profile", "LB_PLAYER_ACTION_PROFILE", () => view.ProfileButtonClick?.Invoke());
        view.messageButton = view.Row("chat", "LB_PLAYER_ACTION_MESSAGE", () => view.MessageButtonClick?.Invoke());
        view.reportButton = view.Row("report", "LB_PLAYER_ACTION_REPORT", () => view.ReportButtonClick?.Invoke());
        view.ignoreButton = view.Row("ignore", "", () => view.IgnoreButtonClick?.Invoke());
        return view.Node;
    }

    public void SetIgnored(bool ignored)
    {
        var caption = ignoreButton.Node.GetInChildren<Caption>(true)!;
        (caption.Text, caption.Icon) = (
            Text(ignored ? "LB_PLAYER_ACTION_UNIGNORE" : "LB_PLAYER_ACTION_IGNORE"),
            ignored ? "eye" : "ignore");
    }

    /// <summary>Only what can be done with this player.</summary>
    void Arrange(PlayerContextMenuParameters parameters)
    {
        (Button Button, bool Shown)[] rows =
        [
            (profileButton, parameters.ProfileButtonEnabled), (messageButton, parameters.MessageButtonEnabled),
            (reportButton, parameters.ReportButtonEnabled), (ignoreButton, parameters.IgnoreButtonEnabled),
        ];
        var y = Edge;
        foreach (var (button, shown) in rows)
        {
            button.Node.Active = shown;
            if (!shown) continue;
            button.Node.Find("Line")!.Active = y > Edge;
            button.Node.At(0, y, Width, RowHeight);
            y += RowHeight;
        }
        Node.Size = new(Width, y + Edge);
    }

    protected override void SetPosition()
    {
        var parameters = Model!.Parameters;
        Arrange(parameters);
        marked?.MarkAsTarget(false);
        marked = parameters.Target.Get<IMenuTarget>();
        marked?.MarkAsTarget(true);

        var (screen, target, size) = (Area(Canvas), Area(parameters.Target), Node.Size);
        var middle = (target.Bottom + target.Top) / 2;
        float x, y;
        if (parameters.Type == PlayerContextMenuParameters.ActionType.Chat)
        {
            x = Math.Min(target.Right + Tip, screen.Right - size.X - Margin);
            y = middle - size.Y / 2;
        }
        else
        {
            // The menu hangs below the row; near the lower edge it stands above, and in between it is centred.
            x = target.Right - Margin - size.X;
            var room = middle - screen.Bottom - Margin;
            y = room < size.Y / 2 ? middle - RowHeight / 2 - Edge :
                room >= size.Y * .75f ? middle + RowHeight / 2 + Edge - size.Y : middle - size.Y / 2;
        }
        y = Math.Clamp(y, screen.Bottom + Margin, Math.Max(screen.Bottom + Margin, screen.Top - Margin - size.Y));
        Node.LocalPosition = new Vector2(x, y) + size * Node.Pivot;
        PointAt(middle - y);
    }

    /// <summary>New lines of the chat move the name.</summary>
    protected override void OnLateUpdate()
    {
        if (Model?.Parameters is not { Type: PlayerContextMenuParameters.ActionType.Chat } parameters) return;
        var height = parameters.Target.Exists()
            ? (Area(parameters.Target).Bottom + Area(parameters.Target).Top) / 2 - (Node.LocalPosition.Y - Node.Size.Y * Node.Pivot.Y)
            : float.NaN;
        if (height != tip) PointAt(height);
    }

    /// <param name="height">Above the menu's lower edge. Beyond its ends, there is no tip.</param>
    void PointAt(float height)
    {
        tip = height;
        var (h, seen) = (Node.Size.Y, Math.Abs(height - Node.Size.Y / 2) <= Node.Size.Y / 2 * TipReach);
        Background.Get<Still>()!.Show((c, r) =>
        {
            if (seen) Chat.Menu(c, r, h - height);
            else Orb.Game.Kit.Recipes.Panel.Paper(c, r, 18, true);
        }, 30);
    }

    Node Canvas
    {
        get
        {
            var node = Node;
            while (node.Parent != null && node.Get<CanvasRoot>() == null) node = node.Parent;
            return node;
        }
    }

    protected override void UnsignActions()
    {
        base.UnsignActions();
        marked?.MarkAsTarget(false);
        marked = null;
    }

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var view = node.Get<PlayerContextMenuView>()!;
        view.SetIgnored(false);
        view.Arrange(new()
        {
            Target = node, ViewParent = node.Parent!, ProfileButtonEnabled = true, MessageButtonEnabled = true, ReportButtonEnabled = true,
            IgnoreButtonEnabled = true
        });
        view.PointAt(node.Size.Y - RowHeight / 2);
        view.Animator!.Set("Open", true);
    }
}

public class PlayerContextMenuFactory(
    Container container,
    IBingoResourceManager bingoResourceManager,
    IContextMenuManager _contextMenuManager)
    : ContextMenuFactoryBase(container, bingoResourceManager), IInitializable
{
    protected override string PrefabPath => PlayerContextMenuView.Template;
    public void Initialize() => _contextMenuManager.Register<PlayerContextMenuController>(Create<PlayerContextMenuView>);
}
