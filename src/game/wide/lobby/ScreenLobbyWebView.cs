using System.Numerics;
using Orb.Bingo.Advertisement;
using Orb.Bingo.Client.content;
using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Bingo.Help;
using Orb.Bingo.Room;
using Orb.Bingo.RoomList.Web;
using Orb.Common.Banners;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.Client.content.dialogs.room;
using Orb.Common.Client.content.header;
using Orb.Common.Client.data.tracking;
using Orb.Common.Client.gui.scripts;
using Orb.Common.Util;
using Orb.Common.WheelOfFortune;
using Orb.Framework.Core.Extensions;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Bingo.Lobby;

public class ScreenLobbyWebView : ScreenLobbyBaseView
{
    const string Template = "lobby/ScreenLobby";
    const float Top = 28, Tool = 46, Gap = 12, Medal = 110, ListTop = 98;

    /// <summary>What banners take on the right. Without any the lists have it.</summary>
    const float BannerColumn = 340;
    const int HelpPage = 4;

    static readonly Vector2 Scenery = new(1334, 750);

    Button videoItem = null!, home = null!, feedback = null!, help = null!, close = null!, roundButton = null!;
    Still roundButtonIcon = null!;
    Label roundButtonLabel = null!;
    Node body = null!, roomlistContainer = null!, manualContainer = null!, automaticContainer = null!, langsContainer = null!,
        langButtonContainer = null!, host = null!;
    GiftTimerViewPhone giftTimerView = null!;

    [NotCopied] RoomListLangView langFilterView = null!;
    [NotCopied] ScreenLobbyWeb _presenter = null!;

    [ViewTemplate(Template + "_windows")]
    static Node Build()
    {
        var node = new Node("ScreenLobby").Stretch();
        var view = node.Add<ScreenLobbyWebView>();
        // Made for phones; it also lies behind the header.
        view.backgroundContainer = new Node("Background", node).Dock(.5f, 1, 0, Header.HeaderBase.HEIGHT, Scenery.X, Scenery.Y);
        view.backgroundContainer.Scale = new(ContentPaneWebView.Width / Scenery.X);
        view.panelRoomlistContainer = view.body = Kit.Group(node, "Body");
        view.BuildLists();
        view.BuildTools();
        view.BuildMedal();
        view.langsContainer = new Node("Languages", view.body) { Pivot = new(0, 1) }.At(Gap, Top + Tool + 6, RoomListLangView.Width, 0);
        var languages = view.langsContainer.Add<ColumnLayout>();
        (languages.Spacing, languages.ControlHeight) = (6, false);
        view.langsContainer.Add<FitContent>().Height = Fit.Preferred;
        view.langsContainer.Add<HideIfClickedOutside>().OnClickedOutside += () => view.langsContainer.Active = false;
        view.langsContainer.Active = false;
        view.host = Kit.Piece(node, "Host", static (c, r) =>
        {
            using var shade = new SKPaint { IsAntialias = true, Color = Hue.Sea950.A(.4f) };
            c.DrawOval(r.MidX, r.Bottom - 26, 122, 15, shade);
        }, key: "lobby host").Node.Dock(1, 0, -Gap - 16, 18, 296, 412);
        Kit.Art(view.host, "puffin").At(0, 0, 296, 395);
        view.host.Active = false;
        view.bannersContainer = new Node("Banners", node).Dock(1, 1, -Gap, -ListTop, 0, 0);
        var banners = view.bannersContainer.Add<ColumnLayout>();
        (banners.Spacing, banners.ChildAlignment) = (14, Alignment.Upper);
        view.bannersContainer.Active = false;
        return node;
    }

    void BuildLists()
    {
        roomlistContainer = Kit.Group(body, "Rooms").Inside(Gap, ListTop, Gap, 10);
        manualContainer = new Node("Manual", roomlistContainer) { AnchorMin = new(0, 0), AnchorMax = new(.5f, 1) };
        automaticContainer = new Node("Automatic", roomlistContainer) { AnchorMin = new(.5f, 0), AnchorMax = new(1, 1) };
        (manualContainer.OffsetMin, manualContainer.OffsetMax) = (default, new(-Gap / 2, 0));
        (automaticContainer.OffsetMin, automaticContainer.OffsetMax) = (new(Gap / 2, 0), default);
    }

    void BuildTools()
    {
        var left = new Node("Left", body).At(Gap, Top, 544, Tool);
        var tools = left.Add<RowLayout>();
        (tools.Spacing, tools.ChildAlignment) = (10, Alignment.Left);
        langButtonContainer = new Node("Language", left) { Size = new(RoomListLangView.Width, Tool) };
        buttonWOF = Templates.Build(WheelOfFortuneButton.Template, left)!.Get<WheelOfFortuneButton>()!;
        buttonNews = Kit.Button(left, "", ButtonHue.DarkBlue, icon: "news", size: 17, name: "News").At(0, 0, 124, Tool);
        buttonNewsNotification = Kit.Badge(buttonNews.Node, "", -6, -6);
        home = Kit.IconButton(left, "home", ButtonHue.DarkBlue, round: true, fill: .72f, name: "Home").At(0, 0, Tool, Tool);

        var right = new Node("Right", body).Dock(1, 1, -Gap, -Top, 520, Tool);
        var others = right.Add<RowLayout>();
        (others.Spacing, others.ChildAlignment) = (10, Alignment.Right);
        giftTimerView = GiftTimerViewPhone.Pill(new Node("Gift", right) { Size = new(146, 40) });
        videoItem = Kit.Button(right, "", ButtonHue.Green, icon: "video", size: 17, name: "Video").At(0, 0, 162, Tool);
        var video = videoItem.Node.Add<AdvertisementVideoButtonMobileView>();
        (video.videoBtn, video.Words) = (videoItem, "LB_FREE_COINS");
        feedback = Kit.Button(right, "", ButtonHue.DarkBlue, icon: "mail", size: 17, name: "Feedback").At(0, 0, 140, Tool);
        help = Kit.IconButton(right, "help", ButtonHue.DarkBlue, round: true, fill: .72f, name: "Help").At(0, 0, Tool, Tool);
        close = Kit.IconButton(right, "close", ButtonHue.Red, round: true, fill: .58f, name: "Close").At(0, 0, Tool, Tool);
    }

    void BuildMedal()
    {
        var node = new Node("SuperBingoRooms", body).Dock(.5f, 1, 0, -20, Medal, Medal);
        var ground = Kit.Piece(node, "Medal", static (_, _) => { });
        node.Add<HitArea>();
        roundButton = node.Add<Button>();
        roundButton.LooksChanged += Light;
        Light(roundButton);
        roundButtonIcon = Kit.Piece(node, "Ring", static (_, _) => { });
        Kit.Icon(node, "chest", shadow: true).Centred(Medal / 2, 46, 54);
        roundButtonLabel = Kit.Text(node, "", Fonts.Button.At(21), new Ink(Hue.SunLight, Edge: Hue.Sea950, EdgeWidth: 3), name: "Percent")
            .At(18, 70, Medal - 36, 26);
        var sign = Kit.Sign(node, "Sign", 11, bolts: false);
        sign.Dock(.5f, 0, 0, -22, 150, 32);
        Kit.Text(sign, "", Fonts.Subtitle.At(19), Hue.Cream).Inside(8, 0, 8).Localize("LB_SUPER_BINGO");

        void Light(Selectable control)
        {
            var lit = control.State is ControlState.Hover or ControlState.Pressed or ControlState.Selected;
            ground.Show((c, r) => RoomBlock.Medal(c, r, lit), 50, ("super bingo medal", lit));
        }
    }

    public static ScreenLobbyWebView Create(ScreenLobbyWeb presenter, ContentPane contentPane)
    {
        var view = Env.GetPrefab<ScreenLobbyWebView>(Template)!;
        Container.Root!.InjectTree(view.Node);
        view._presenter = presenter;
        view.Init(contentPane);
        return view;
    }

    public override void Init(ContentPane contentPane)
    {
        base.Init(contentPane);
        videoItem.Node.Get<AdvertisementVideoButtonMobileView>()!.Init(PlacementName.ROOM_LIST);
        help.SetActive(Env.GetBoolean("ENABLE_HELP_INFO_ROOMLIST"));
        help.Clicked += () => Service<IHelpManager>().ShowDialog(HelpPage);
        close.Clicked += () => Service<IBingoRoomsFilterManager>().JoinRoom(Service<IBingoRoomManager>().GetCurrentRoom(),
            needToSwitchRoom: false, hideGlassPane: true, callBackOnFalse: true);
        home.Clicked += () => ((ContentPaneWeb)contentPane).ShowScreenWelcome();
        feedback.SetActive(Env.GetBoolean("ENABLE_WEBGL_FEEDBACK", false));
        feedback.SetText(Text("LB_FEEDBACK"));
        feedback.Clicked += Env.GetClient().SendFeedback;
        roundButton.Clicked += _presenter.ShowSuperBingoRoomListDialog;
    }

    public Node GetGiftTimer() => giftTimerView.Node;

    // ---- rooms

    public void AddRoomList(RoomListView list, DaubingMode mode)
    {
        var place = mode == DaubingMode.AutoScratch ? automaticContainer : manualContainer;
        list.Node.SetParent(place);
        list.Node.Stretch();
    }

    /// <param name="fill">Of the fullest jackpot, up to 1.</param>
    public void SetPercent(float fill)
    {
        var percent = (int)MathF.Round(fill * 100, MidpointRounding.ToEven);
        roundButtonLabel.Text = percent + "%";
        roundButtonIcon.Show((c, r) => RoomBlock.Ring(c, r, percent), 2, ("super bingo ring", percent));
    }

    public override void SetBanners(IReadOnlyList<BannerController> banners)
    {
        base.SetBanners(banners);
        body.Inside(right: banners.Count > 0 ? BannerColumn : 0);
        host.Active = false;
        if (banners.Count == 0) return;
        bannersContainer.Width = banners.Max(b => b.View.Node.Width);
        bannersContainer.Scale = new((BannerColumn - Gap) / bannersContainer.Width);
        // He has room below two of them.
        host.Active = banners.Count <= 2;
    }

    // ---- languages

    public void EnableLangFilter()
    {
        if (langFilterView.Exists()) return;
        langFilterView = RoomListLangView.Create(border: true);
        langFilterView.AddClickListener(ShowLangFilter);
        langFilterView.Node.SetParent(langButtonContainer);
        langsContainer.Get<HideIfClickedOutside>()!.SetExtraRect(langButtonContainer);
        langFilterView.Node.Stretch();
        langsContainer.Active = false;
    }

    /// <summary>With one language there is nothing to choose.</summary>
    void ShowLangFilter() => langsContainer.Active = !langsContainer.Active && langsContainer.Children.Count > 1;

    IEnumerable<RoomListLangView> Languages => langsContainer.Children.Select(c => c.Get<RoomListLangView>()!);

    public RoomListLangView? CheckLang(string code, bool returnFirst) => Languages.FirstOrDefault(l => l.GetLanguage() == code)
        ?? (returnFirst ? Languages.FirstOrDefault(l => l.IsInternational) ?? Languages.FirstOrDefault() : null);

    public void AddLang(RoomListLangView button)
    {
        button.Node.SetParent(langsContainer);
        button.At(0, 0, RoomListLangView.Width, RoomListLangView.Height);
        button.AddClickListener(() => ChooseLang(button));
    }

    void ChooseLang(RoomListLangView button)
    {
        _presenter.FilterRooms(button, update: true);
        ShowLangFilter();
        Tracker.ButtonPressedBingo(TrackingButton.ROOM_LIST_SWITCH_LANG);
    }

    public void SetLang(string code)
    {
        langFilterView.SetLang(code);
        foreach (var button in Languages) button.Node.Active = button.GetLanguage() != code;
    }
}
