using System.Globalization;
using System.Numerics;
using Orb.Bingo.AvatarFrame;
using Orb.Bingo.PlayerList.Clan;
using Orb.Common.AvatarSquare;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.Client.gui.scripts;
using Orb.Common.Client.gui.ugui;
using Orb.Common.CurrentUser;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Tooltips;

/// <summary>A player at a glance, beside his row in the table, with what one can do with him.</summary>
public class UserTooltipWindowView : RectTransformPanel
{
    const string Template = "web/user_tooltip", labelShortEnding = "_SHORT";
    const float Width = 328, Inner = Width - 28, ShowcaseHeight = 52, ActionsHeight = 50;

    static readonly (string Text, int Statistic)[] statistics =
    [
        ("LB_STAT_EXPERIENCE", Protocol.STAT_EXPERIENCE),
        ("LB_STAT_BINGO_MAX_PLAYERS_IN_GAME", Protocol.STAT_BINGO_MAX_PLAYERS_IN_GAME),
    ];

    Still ground = null!, stage = null!;
    AvatarImageSquare avatar = null!;
    AvatarFrameView avatarFrame = null!;
    Label profileName = null!, statusMessage = null!;
    LevelLook level = null!;
    Caption coins = null!, clan = null!;
    Node showcase = null!, actions = null!, gameActions = null!;
    readonly List<Label> statisticValues = [];

    public Button CloseButton { get; private set; } = null!;
    public Button AddBuddyButton { get; private set; } = null!;
    public Button RemoveBuddyButton { get; private set; } = null!;
    public Button IgnoreButton { get; private set; } = null!;
    public Button PrivateMessageButton { get; private set; } = null!;
    public Button StatsButton { get; private set; } = null!;
    public Button JoinButton { get; private set; } = null!;
    public Button SnoopButton { get; private set; } = null!;
    public Button BanButton { get; private set; } = null!;

    /// <summary>Over the picture of somebody who is ignored; a press hears him again.</summary>
    public Button AvatarCover { get; private set; } = null!;
    public Node XpProgressContainer => level.Node;
    public List<Picture> Achievements { get; } = [];
    public IgnoreUserPopupView IgnoreUserPopupView { get; private set; } = null!;
    public PointerEnterExitDispatcher Pointer { get; private set; } = null!;

    [ViewTemplate(Template + "_windows")]
    static Node Build()
    {
        var node = new Node("user_tooltip") { AnchorMin = new(0, 1), AnchorMax = new(0, 1), Pivot = new(0, 1) };
        var view = node.Add<UserTooltipWindowView>();
        view.Pointer = node.Add<PointerEnterExitDispatcher>();
        view.ground = Kit.Piece(node, "Ground", static (_, _) => { });
        view.ground.HitTarget = true;
        view.BuildStage(node);
        view.statusMessage = Kit.Text(node, "", Fonts.Label, Hue.InkSoft, name: "Status").At(14, 122, Inner, 24);
        view.coins = Fact("coin", 14);
        view.clan = Fact("clan", 14 + Inner / 2 + 3);
        for (var i = 0; i < statistics.Length; i++)
        {
            var row = Kit.Row(node, i, name: statistics[i].Text).At(14, 192 + i * 28, Inner, 28).Node;
            Kit.Text(row, "", Fonts.Label, Hue.InkSoft, Align.Left, "Label").Inside(10, 0, 64);
            var value = Kit.Text(row, "", Fonts.Strong.At(16), Hue.Ink, Align.Right, "Value").Inside(190, 0, 10);
            view.statisticValues.Add(value);
        }
        view.showcase = Kit.Group(node, "Achievements").At(14, 254, Inner, ShowcaseHeight);
        for (var i = 0; i < 6; i++)
        {
            var place = new Node("Achievement", view.showcase).Place(i * (Inner / 6) + 4, 3, 42, 42).Add<Picture>();
            place.KeepAspect = true;
            view.Achievements.Add(place);
        }
        view.BuildActions(node);
        return node;

        Caption Fact(string icon, float x)
        {
            var plate = Kit.Row(node, 0, name: icon).At(x, 150, Inner / 2 - 3, 36);
            return Kit.Caption(plate.Node, icon, "", Fonts.Strong.At(16), Hue.Ink, Align.Left, 26, 6).Inside(8, 0, 8);
        }
    }

    void BuildStage(Node node)
    {
        stage = Kit.Piece(node, "Player", static (_, _) => { }).At(14, 14, Inner, 106);
        var face = Kit.Avatar(stage.Node, "", shadow: false, name: "Picture").Centred(56, 54, 76).Node;
        (avatar, avatarFrame) = (face.Add<AvatarImageSquare>(), face.Add<AvatarFrameView>());
        AvatarCover = Kit.BareButton<Button>(face, ButtonHue.Gray, name: "Stop ignoring").At(14, 14, 48, 48);
        Kit.Icon(AvatarCover.Node.Get<ButtonLook>()!.Face, "ignore").Inside(9, 7, 9, 9);
        var ink = new Ink(Hue.Paper0, Edge: Hue.Sea950, EdgeWidth: 2.5f, Drop: 2);
        profileName = Kit.Text(stage.Node, "", Fonts.Subtitle, ink, Align.Left, "Name").At(110, 16, Inner - 146, 32);
        level = Kit.Level(stage.Node, 0, 0).At(134, 62, Inner - 154, 24);
        CloseButton = Kit.IconButton(node, "close", ButtonHue.Red, round: true, fill: .56f, name: "Close")
            .Centred(Width - 18, 18, 32);
    }

    void BuildActions(Node node)
    {
        actions = Kit.Group(node, "Actions");
        AddBuddyButton = Kit.IconButton(actions, "plus", ButtonHue.Green, name: "Add friend");
        RemoveBuddyButton = Kit.IconButton(actions, "minus", ButtonHue.Red, name: "Remove friend");
        PrivateMessageButton = Kit.IconButton(actions, "chat", ButtonHue.Blue, name: "Message");
        StatsButton = Kit.IconButton(actions, "trophy", ButtonHue.DarkBlue, name: "Statistics");
        IgnoreButton = Kit.IconButton(actions, "ignore", ButtonHue.Gray, name: "Ignore");
        gameActions = Kit.Group(node, "Game actions");
        JoinButton = Worded("LB_JOIN", ButtonHue.Green);
        SnoopButton = Worded("LB_SNOOP", ButtonHue.Blue);
        BanButton = Worded("LB_BAN_PLAYER_BUTTON_TEXT", ButtonHue.Red);
        IgnoreUserPopupView = IgnoreUserPopupView.On(node);
        IgnoreUserPopupView.Node.Active = false;

        Button Worded(string text, ButtonHue hue)
        {
            var button = Kit.Button(gameActions, "", hue, size: 18, name: text);
            button.Caption().Localize(text);
            return button;
        }
    }

    public static UserTooltipWindowView Create(ContentPaneWebView pane)
    {
        var view = Env.GetPrefab<UserTooltipWindowView>(Template)!;
        pane.AddMenuPopup(view.Node);
        return view;
    }

    // ---- place

    /// <summary>Arranges what is shown, and puts the card beside a point of the layer of menus, never below its end.</summary>
    public void SetLocation(Vector2 at, bool right)
    {
        var height = Arrange();
        var y = MathF.Max(0, MathF.Min(at.Y - 20, (Node.Parent?.Height ?? 900) - height - 8));
        Node.Size = new(Width, height);
        Node.AnchoredPosition = new(right ? at.X : at.X - Width - 14, -y);
        var tip = Math.Clamp(at.Y + 16 - y, 34, height - 34);
        ground.Show((c, r) => Chat.Menu(c, r, r.Top + tip, !right), 30, ("card", tip, right));
    }

    float Arrange()
    {
        var y = 254 + (showcase.Active ? ShowcaseHeight : 0);
        var (width, height) = (IgnoreUserPopupView.Width, IgnoreUserPopupView.Height);
        IgnoreUserPopupView.Node.At(Width - width - 8, y - height, width, height);
        Row(actions);
        Row(gameActions);
        return y + 14;

        void Row(Node row)
        {
            var shown = row.Children.Where(c => c.Active).ToArray();
            if (!(row.Active = shown.Length > 0)) return;
            row.At(14, y + 4, Inner, 44);
            var width = (Inner + 8) / shown.Length;
            for (var i = 0; i < shown.Length; i++) shown[i].At(i * width, 0, width - 8, 44);
            y += ActionsHeight;
        }
    }

    // ---- the player

    public void SetPlayer(BasicPlayer player)
    {
        profileName.Text = player.Name;
        player.ApplyAvatar(avatar);
        avatarFrame.SetFrame(player);
        SetBackground(player.IsSVip || player.IsAdmin ? Flags.SVip : player.IsVip ? Flags.Vip : Flags.Normal);
    }

    void SetBackground(Flags rank)
    {
        var (top, bottom) = rank switch
        {
            Flags.SVip => (Hue.Hex(0xE8912A), Hue.Hex(0x8A4B00)),
            Flags.Vip => (Hue.Hex(0x7A5BC7), Hue.Hex(0x35246E)),
            _ => (Hue.Hex(0x2A93AD), Hue.Hex(0x0C3A55)),
        };
        stage.Show((c, r) => Stage.Draw(c, r, radius: 14, light: new(r.Left + 56, r.MidY), top: top, bottom: bottom), 14,
            ("card", rank));
    }

    public void SetLevel(int number, int percent)
        => (level.Level, level.Bar.Value, level.Bar.Text) = (number, percent / 100f, percent + " %");
    public void SetStatusMessage(string text) => statusMessage.Text = text;

    /// <param name="amount">Null for friends whose coins nobody tells.</param>
    public void SetCoins(string? amount)
    {
        coins.Text = amount ?? "";
        coins.Node.Active = amount != null;
    }

    public void SetClan(bool shown, PlayerListClan info)
    {
        clan.Node.Parent!.Active = shown;
        var member = info.ClanId > 0;
        clan.Icon = member ? Orb.Common.Clan.Clan.CLANS_BADGE_PREFIX + info.ClanAvatarId : "";
        clan.Text = member ? info.ClanName ?? "" : Text("LB_CLANS_PROFILE_NOT_IN_CLUB");
        (clan.Style, clan.Ink) = member ? (Fonts.Strong.At(16), Hue.Ink) : (Fonts.Label, Hue.InkSoft);
    }

    /// <param name="values">Null while the server is being asked.</param>
    public void SetStats(IReadOnlyDictionary<int, string?>? values)
    {
        for (var i = 0; i < statistics.Length; i++)
        {
            var key = statistics[i].Text;
            var label = statisticValues[i].Node.Parent!.Find("Label")!.Get<Label>()!;
            label.Text = Env.Exists(key + labelShortEnding) ? Env.GetString(key + labelShortEnding) : Text(key);
            var value = values?.GetValueOrDefault(statistics[i].Statistic) ?? Text("LB_READING");
            statisticValues[i].Text = long.TryParse(value, CultureInfo.InvariantCulture, out var number) ? $"{number:N0}" : value;
            label.Inside(10, 0, 20 + statisticValues[i].PreferredWidth);
        }
    }

    public void ShowAchievements(bool shown) => showcase.Active = shown;

    // ---- what one can do

    public void HideAllButtons(bool ban)
    {
        foreach (var action in actions.Children) action.Active = action == StatsButton.Node;
        AvatarCover.Node.Active = false;
        ShowGameButtons(snoop: false, join: false, ban);
    }

    public void SetBuddyInfo(bool add, bool remove)
    {
        (AddBuddyButton.Node.Active, RemoveBuddyButton.Node.Active) = (add, remove && !add);
        if (Node.Parent != null && ground.Node.Size.X > 0) Arrange();
    }

    public void ShowGameButtons(bool snoop, bool join, bool ban)
        => (SnoopButton.Node.Active, JoinButton.Node.Active, BanButton.Node.Active) = (snoop, join, ban);

    [ViewSample(Template + "_windows")]
    static void Sample(Node node)
    {
        var view = node.Get<UserTooltipWindowView>()!;
        (view.profileName.Text, view.avatar.PlayerName) = ("Captain_Bo", "Captain_Bo");
        view.SetBackground(Flags.SVip);
        view.SetLevel(61, 38);
        view.SetStatusMessage("Always one ball away");
        view.SetCoins("1,204,800");
        view.SetClan(true, new(1, "Harbour Lights", 1));
        view.SetStats(new Dictionary<int, string?> { [Protocol.STAT_EXPERIENCE] = "482,110" });
        view.SetBuddyInfo(add: true, remove: false);
        view.ShowGameButtons(snoop: false, join: false, ban: true);
        view.AvatarCover.Node.Active = false;
        string[] icons = ["trophy", "star", "ball", "regatta", "heart", "collection"];
        for (var i = 0; i < icons.Length; i++)
            view.Achievements[i].Sprite = Pictures.Get("icons/" + icons[i]);
        view.SetLocation(new(1262, 600), right: false);
    }
}
