using Orb.Bingo.ContextMenu;
using Orb.Common.CurrentUser;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Bingo.Friends;

public class FriendContextMenuParameters : ContextMenuParametersBase
{
    public required BasicPlayer Player { get; init; }
}

public class FriendContextMenuModel : ContextMenuModelBase<FriendContextMenuParameters>;

/// <summary>The room where a friend is, as the menu shows it.</summary>
/// <param name="Art">What one sees of the room.</param>
/// <param name="Mode">How one plays there.</param>
public sealed record FriendRoom(string Name, string Art, string Price, int Players, string Mode, string ModeIcon);

public enum JoinButton { Hidden, Open, Locked, MobileOnly }

/// <summary>Where a friend is, and what can be done about it.</summary>
public class FriendContextMenuView : ContextMenuViewBase<FriendContextMenuModel, FriendContextMenuParameters>
{
    public const string Template = "Prefabs/Bingo/common/friends/FriendsContextMenu";
    const float Width = 380, Edge = 14, RoomHeight = 128, JoinHeight = 58, RowHeight = 52, Tip = 15;

    Still header = null!, modeIcon = null!;
    Node roomInfo = null!, priceSign = null!;
    Label title = null!, modeText = null!, playersText = null!, price = null!;
    Button joinButton = null!, messageButton = null!, profileButton = null!, removeButton = null!;
    IMenuTarget? marked;

    public event Action? JoinButtonClicked, SendMessageToFriend, ProfileButtonClicked, RemoveButtonClicked;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = Build<FriendContextMenuView>(Width, 300);
        var sheet = view.Background;
        view.header = Kit.Piece(sheet, "Room", static (_, _) => { }).At(Edge, Edge, Width - 2 * Edge, RoomHeight);
        view.header.HitTarget = true;
        view.roomInfo = Kit.Group(view.header.Node, "Facts");
        view.title = Kit.Text(view.header.Node, "", Fonts.Subtitle.At(20), Hue.Cream, Align.Left, "Where");
        view.modeIcon = Kit.Piece(view.roomInfo, "Mode", static (_, _) => { }).Centred(190, RoomHeight - 26, 27);
        view.modeText = Kit.Text(view.roomInfo, "", Fonts.Label, Hue.Sea200, Align.Left, "Mode").At(207, RoomHeight - 42, 80, 32);
        Kit.Icon(view.roomInfo, "players").Centred(306, RoomHeight - 26, 27);
        view.playersText = Kit.Text(view.roomInfo, "", Fonts.Label, Hue.Cream, Align.Left, "Players").At(322, RoomHeight - 42, 26, 32);
        view.priceSign = Kit.Sign(view.header.Node, "Price", 12, bolts: false).At(Width - 2 * Edge - 116, 10, 106, 40);
        Kit.Icon(view.priceSign, "coin").Centred(24, 20, 28);
        view.price = Kit.Text(view.priceSign, "", Fonts.Amount.At(22), Hue.SunLight, name: "Coins").Inside(42, 0, 8);

        view.joinButton = Kit.Button(sheet, "", ButtonHue.Green, () => view.JoinButtonClicked?.Invoke(), size: 23, name: "Join");
        view.messageButton = view.Row("chat", "LB_MESSAGE", () => view.SendMessageToFriend?.Invoke());
        view.profileButton = view.Row("profile", "LB_PLAYER_ACTION_PROFILE", () => view.ProfileButtonClicked?.Invoke());
        view.removeButton = view.Row("trash", "LB_REMOVE", () => view.RemoveButtonClicked?.Invoke());
        return view.Node;
    }

    /// <summary>Where the friend is; without a room he plays something else, and without words he is away.</summary>
    public void SetInfo(FriendRoom? room, string otherGame, JoinButton join, bool canWrite)
    {
        header.Node.Active = room != null || otherGame != "";
        roomInfo.Active = priceSign.Active = room != null;
        title.Text = room?.Name ?? otherGame;
        title.Inside(14, RoomHeight - 44, room == null ? 14 : Width - 2 * Edge - 174, 10);
        var art = room?.Art ?? "room-wheel";
        header.Show((c, r) => Place(c, r, art), 14, ("friend room", art));
        if (room != null)
        {
            (price.Text, playersText.Text, modeText.Text) = (room.Price, $"{room.Players}", room.Mode);
            modeIcon.Show((c, r) => c.Icon(room.ModeIcon, r.MidX, r.MidY, r.Width), 0, ("friend mode", room.ModeIcon));
        }
        joinButton.Node.Active = join != JoinButton.Hidden;
        joinButton.Interactable = join != JoinButton.MobileOnly;
        (joinButton.Caption().Text, joinButton.Caption().Icon) = (
            Text(join == JoinButton.MobileOnly ? "LB_MOBILE_ONLY" : "LB_JOIN"),
            join is JoinButton.Locked or JoinButton.MobileOnly ? "lock" : "");
        joinButton.Node.Get<ButtonLook>()!.Colour = join == JoinButton.Locked ? ButtonHue.Gray : ButtonHue.Green;
        messageButton.Node.Active = canWrite;
        Arrange();
    }

    /// <summary>The room as the lobby shows it, with a dark plate for its facts.</summary>
    static void Place(SKCanvas c, SKRect r, string art)
    {
        Stage.View(c, r, art, 14, 3);
        c.Save();
        c.ClipRound(r.Inset(3), 11);
        c.Round(new SKRect(r.Left, r.Bottom - 48, r.Right, r.Bottom), 0, Hue.Sea950.A(.86f));
        c.Restore();
    }

    void Arrange()
    {
        var y = Edge;
        if (header.Node.Active) y += RoomHeight + 10;
        if (joinButton.Node.Active)
        {
            joinButton.At(Edge, y, Width - 2 * Edge, JoinHeight);
            y += JoinHeight + 6;
        }
        var first = true;
        foreach (var row in new[] { messageButton, profileButton, removeButton })
        {
            if (!row.Node.Active) continue;
            row.Node.Find("Line")!.Active = !first;
            row.Node.At(4, y, Width - 8, RowHeight);
            y += RowHeight;
            first = false;
        }
        Node.Size = new(Width, y + 6);
        if (Model != null && Node.Parent != null) Stand();
    }

    protected override void SetPosition()
    {
        marked?.MarkAsTarget(false);
        marked = Model!.Parameters.Target.Get<IMenuTarget>();
        marked?.MarkAsTarget(true);
        Stand();
    }

    /// <summary>Beside the friend's tile, with the tip on it.</summary>
    void Stand()
    {
        var target = Area(Model!.Parameters.Target);
        var onRight = target.Right + Tip + Width <= Node.Parent!.Rect.Right + Tip;
        StandBesideTarget(Tip - 5);
        var tip = (target.Bottom + target.Top) / 2 - (Node.LocalPosition.Y - Node.Size.Y * Node.Pivot.Y);
        Background.Get<Still>()!.Show((c, r) => Chat.Menu(c, r, r.Bottom - tip, right: !onRight), 30);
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
        var view = node.Get<FriendContextMenuView>()!;
        view.SetInfo(new("Spinnaker", "room-sail", "250", 42, "Manual", "dauber"), "", JoinButton.Open, canWrite: true);
        view.Open();

        var elsewhere = Templates.Build(Template, node.Parent!)!.Get<FriendContextMenuView>()!;
        elsewhere.Node.AnchoredPosition = new(Width + 60, 0);
        elsewhere.SetInfo(null, Text("LB_FRIENDS_DIALOG_FRIEND_ENTRY_IN_OTHER_GAME_TEXT")
            .Replace("<game>", "Harbour Poker"), JoinButton.Hidden, canWrite: false);
        elsewhere.Open();
    }

    void Open()
    {
        Background.Get<Still>()!.Show((c, r) => Chat.Menu(c, r, r.MidY), 30);
        Animator!.Set("Open", true);
    }
}
