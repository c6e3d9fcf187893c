using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.RoomList.Mobile;

public class RoomListWindowView : WindowView<RoomListWindowModel>
{
    const float Width = 892, Height = 596, Foot = 52;

    TabsLook tabs = null!;
    Toggle toggleAuto = null!, toggleManual = null!, toggleModeMania = null!, toggleFavorites = null!, toggleNinetyBall = null!;
    RoomListToggleItem roomListToggleItem = null!;
    Node noFavoriteRoom = null!;
    Button buttonRoomListSuper = null!, buttonLanguage = null!;
    Label superBingoFill = null!, buttonLanguageText = null!, buttonLanguageCount = null!;
    Still buttonLanguageImage = null!;

    /// <summary>Missing only where the window is looked at alone.</summary>
    [Inject] readonly IRoomListFactoryMobile? _factory = null;

    public event Action? SuperRoomListClicked, LanguageClicked;
    public event Action<RoomListTab>? OnTabToggleChanged;

    public RoomListControllerMobile RoomListController { get; private set; } = null!;

    [ViewTemplate("Window/Roomlist")]
    static Node Build()
    {
        var view = Build<RoomListWindowView>("", Width + 48, Height + 88);
        var body = view.Look.Content;
        view.tabs = Kit.Tabs(body).At(0, 0, Width, Height - Foot - 12);
        Toggle Tab(string key, string icon = "")
        {
            var tab = view.tabs.Add(key, icon);
            tab.Node.GetInChildren<Caption>()!.Localize(key);
            return tab;
        }
        (view.toggleManual, view.toggleAuto) = (Tab("LB_MANUAL"), Tab("LB_AUTO"));
        (view.toggleModeMania, view.toggleNinetyBall, view.toggleFavorites) =
            (Tab("LB_MODE_MANIA"), Tab("LB_NINETY_BALL"), Tab("LB_FAVORITES", "star"));

        view.roomListToggleItem = RoomListToggleItem.Build(view.toggleAuto);

        var sheet = view.tabs.Sheet;
        view.RoomListController = Kit.Group(sheet, "Rooms").Inside(12, 12, 6, 10).Add<RoomListControllerMobile>();
        view.RoomListController.ScrollRect = Kit.ScrollWindow<ScrollView>(view.RoomListController.Node);
        view.RoomListController.Spacing = 5;
        view.noFavoriteRoom = Kit.Group(sheet, "NoFavoriteRoom");
        Kit.Art(view.noFavoriteRoom, "puffin").Node.Dock(.5f, .5f, -190, 0, 150, 200);
        var hint = Kit.Paragraph(view.noFavoriteRoom, "", Fonts.Heading, Hue.Ink);
        hint.Node.Dock(.5f, .5f, 70, 0, 330, 120);
        hint.Upright = Upright.Middle;
        hint.Localize("LB_NO_FAVORITE_ROOM");

        view.buttonLanguage = Kit.BareButton<Button>(body, ButtonHue.DarkBlue, () => view.LanguageClicked?.Invoke(), "Language")
            .At(0, Height - Foot, 340, Foot);
        var face = view.buttonLanguage.Node.Get<ButtonLook>()!.Face;
        view.buttonLanguageImage = Kit.Piece(face, "Flag", static (_, _) => { });
        view.buttonLanguageImage.Node.Dock(0, .5f, 14, 0, 42, 28);
        view.buttonLanguageText = Kit.Text(face, "", Fonts.Button.At(18), ButtonHue.DarkBlue.Ink, Align.Left).Inside(68, 0, 106);
        Kit.Icon(face, "players").Node.Dock(1, .5f, -68, 0, 28, 28);
        view.buttonLanguageCount = Kit.Text(face, "", Fonts.Strong, Hue.Cream, Align.Left, "Players");
        view.buttonLanguageCount.Node.Dock(1, .5f, -10, 0, 52, 28);

        view.buttonRoomListSuper =
            Kit.Button(body, "", ButtonHue.Orange, () => view.SuperRoomListClicked?.Invoke(), "chest", 18, "SuperBingo")
                .At(Width - 300, Height - Foot, 300, Foot);
        view.buttonRoomListSuper.Caption().Inside(12, 0, 76).Localize("LB_INFO_TITLE_TOOLTIP_SUPERBINGO_ROOMLIST");
        view.superBingoFill = Kit.Text(view.buttonRoomListSuper.Node.Get<ButtonLook>()!.Face, "", Fonts.Button, ButtonHue.Orange.Text,
            Align.Right, "Fill").Inside(200, 0, 16);
        return view.Node;
    }

    protected override void OnApplyModel(RoomListWindowModel model)
    {
        Look.Title = Text("LB_ROOMLIST");
        if (_factory != null) RoomListController.Init(new RoomListDynamicStorageMobile(_factory));
        var offered = model.Parameters;
        Wire(toggleAuto, RoomListTab.Auto, true);
        Wire(toggleManual, RoomListTab.Manual, true);
        Wire(toggleModeMania, RoomListTab.ModeMania, offered.EnableModeManiaTab);
        Wire(toggleNinetyBall, RoomListTab.NinetyBall, offered.EnableNinetyBallTab);
        Wire(toggleFavorites, RoomListTab.Favorites, offered.EnableFavorites);
    }

    void Wire(Toggle toggle, RoomListTab tab, bool enabled)
    {
        toggle.Node.Active = enabled;
        if (enabled) toggle.Changed += on => TabToggleValueChanged(tab, on);
    }

    void TabToggleValueChanged(RoomListTab tab, bool isPressed)
    {
        if (isPressed) OnTabToggleChanged?.Invoke(tab);
    }

    /// <summary>Moves the tabs without telling anybody.</summary>
    public virtual void SetTab(RoomListTab tab)
    {
        toggleAuto.SetWithoutEvent(tab == RoomListTab.Auto);
        toggleManual.SetWithoutEvent(tab == RoomListTab.Manual);
        toggleModeMania.SetWithoutEvent(tab == RoomListTab.ModeMania);
        toggleNinetyBall.SetWithoutEvent(tab == RoomListTab.NinetyBall);
        toggleFavorites.SetWithoutEvent(tab == RoomListTab.Favorites);
    }

    public virtual void UpdateToggleAuto() => roomListToggleItem.UpdateToggleAuto();

    public void UpdateLanguageButton(string language, int players)
    {
        var upper = language.ToUpperInvariant();
        buttonLanguageText.Text = Text("LB_" + upper);
        buttonLanguageCount.Text = $"{players}";
        buttonLanguageImage.Show((c, r) => Flag.Draw(c, r, upper), 6, ("flag", upper));
    }

    /// <summary>Nothing where no room has a jackpot.</summary>
    public virtual void UpdateSuperBingoFill(float fill) => superBingoFill.Text = fill > 0 ? $"{(int)(fill * 100)}%" : "";
    public void UpdateNoFavoriteRoom(bool show) => noFavoriteRoom.Active = show;

    protected override void OnDestroyEvent() => RoomListController.Dispose();

    [ViewSample("Window/Roomlist")]
    static void Sample(Node node)
    {
        Show(node, new RoomListWindowParameters { EnableModeManiaTab = true, EnableNinetyBallTab = true, EnableFavorites = true });
        var view = node.Get<RoomListWindowView>()!;
        view.SetTab(RoomListTab.Manual);
        view.UpdateNoFavoriteRoom(false);
        view.UpdateLanguageButton("en", 1284);
        view.UpdateSuperBingoFill(.72f);
        AddSampleRows(view.RoomListController);
    }

    internal static void AddSampleRows(RoomListControllerMobile list)
    {
        var y = 0f;
        Node Next(string template)
        {
            var row = Templates.Build(template, list.ScrollRect.Content!)!;
            row.Place(2, y, row.Size.X, row.Size.Y);
            y += row.Size.Y + 5;
            Templates.FillSample(template, row);
            return row;
        }
        Next("Window/RoomlistHeader");
        Next("Window/RoomlistRow");
        Next("Window/RoomlistRow").Get<RoomListRowView>()!.Show("Carousel Pier", 18, 0, true, false, "LB_JOIN");
        Next("Window/RoomlistRow").Get<RoomListRowView>()!.Show("Candy Floss", 7, 0, false, true, "LB_JOIN", favorite: true);
        Next("Window/RoomlistRow").Get<RoomListRowView>()!.Show("Sunset Deck", 250, 1, true, false, "LB_ROOM_FULL", "players");
        Next("Window/RoomlistHeader").Get<RoomListHeaderView>()!.Show(250_000, 64_200_000, 100_000_000, 64, true);
        Next("Window/RoomlistRow").Get<RoomListRowView>()!.Show("Sandcastle", 31, 4, false, false, "LB_LOCKED", "lock");
    }
}
