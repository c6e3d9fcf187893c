using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Experience.Room;
using Orb.Bingo.Filter;
using Orb.Bingo.Room;
using Orb.Bingo.RoomList;
using Orb.Bingo.RoomList.Mobile;
using Orb.Bingo.RoomList.Web;
using Orb.Common.Client.data.tracking;
using Orb.Common.Client.list.view;
using Orb.Common.Region;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Item = Orb.Common.Client.data.list.Item;
using RowType = Orb.Bingo.RoomList.BingoRoomWrapper.Type;

namespace Orb.Bingo.SuperBingo;

/// <summary>The coming super bingos, in the rows of the wide lobby.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowSuperBingoControllerWeb : WindowSuperBingoController<WindowSuperBingoViewWeb>
{
    [Inject] readonly Container _container = null!;
    SuperBingoCachedScrollList _cachedScrollList = null!;

    protected override void OnApplyView(WindowSuperBingoViewWeb view)
    {
        _cachedScrollList = _container.Create<SuperBingoCachedScrollList>(view.cachedScrollList);
        view.OnShowInfo += ShowHelpPage;
        view.CloseWindowIntentEvent += TrackClosing;
        base.OnApplyView(view);
    }

    static void TrackClosing() => Tracker.ButtonPressedBingo(TrackingButton.ROOM_LIST_SUPERBINGO_CLOSE);

    protected override void OnCloseView(WindowSuperBingoViewWeb view)
    {
        base.OnCloseView(view);
        _cachedScrollList.Desynch();
    }

    protected override void AddRooms(IEnumerable<(IBingoRoom Header, IEnumerable<IBingoRoom> Rooms)> groups)
        => _cachedScrollList.Show(groups);
}

/// <summary>Keeps the order in which it gets the rooms; only what the rows say changes.</summary>
public class SuperBingoCachedScrollList(
    SuperBingoCachedScrollListViewWeb listView,
    IRegionManager _regionManager,
    ICurrentUserExperienceManager experienceManager,
    ICurrentUserExperienceRoomManager experienceRoomManager,
    IBingoRoomManager roomsManager,
    IBingoRoomsFilterManager filterManager)
    : RoomRowsTable(experienceManager, experienceRoomManager, roomsManager, filterManager, listView)
{
    readonly List<BingoRoomWrapper> rows = [];

    protected override CachedScrollListView CreateView(params object?[] parameters) => (CachedScrollListView)parameters[0]!;

    public override string GetLang() => _regionManager.RegionLanguage;

    public void Show(IEnumerable<(IBingoRoom Header, IEnumerable<IBingoRoom> Rooms)> groups)
    {
        Desynch();
        foreach (var (header, rooms) in groups)
        {
            Add(header, RowType.Header);
            foreach (var (i, room) in rooms.Index()) Add(room, RowType.Item).SetHighlighting(i % 2 == 1);
            Add(header, RowType.SmallFolding);
        }
        SetItems(rows);
    }

    BingoRoomWrapper Add(IBingoRoom room, RowType type)
    {
        var row = new BingoRoomWrapper(room, type, BingoRoomWrapper.MaskType.Normal, updatable: type != RowType.SmallFolding);
        row.addListener(this);
        rows.Add(row);
        return row;
    }

    public override void itemChanged(Item? item) => UpdateItem(item!);

    public override void Desynch()
    {
        foreach (var row in rows) row.Destroy();
        rows.Clear();
        Clear();
    }
}

public class SuperBingoCachedScrollListViewWeb : RoomRowsView
{
    public override bool IsMixed => true;
}

public class WindowSuperBingoViewWeb : WindowView<RoomListWindowModel>
{
    const string Template = "SuperBingoList/dialog_superbingo";
    const float Width = 600, Height = 560, Foot = 46;

    Button info = null!;
    internal SuperBingoCachedScrollListViewWeb cachedScrollList = null!;

    public event Action? OnShowInfo;

    [ViewTemplate(Template + "_windows")]
    static Node Build()
    {
        var view = Build<WindowSuperBingoViewWeb>("", Width + 48, Height + 88);
        var body = view.Look.Content;
        var list = Kit.Group(body, "Rooms").Inside(0, 0, -8, Foot + 12);
        view.cachedScrollList = list.Add<SuperBingoCachedScrollListViewWeb>();
        view.cachedScrollList.scroll = Kit.ScrollWindow<ScrollView>(list);
        Kit.Paragraph(body, "", Fonts.Label, Hue.InkSoft).At(4, Height - Foot, Width - 214, Foot)
            .Localize("LB_INFO_TEXT_TOOLTIP_SUPERBINGO_ROOMLIST");
        view.info = Kit.Button(body, "", ButtonHue.DarkBlue, () => view.OnShowInfo?.Invoke(), "info", 17, "Info")
            .At(Width - 196, Height - Foot, 196, Foot);
        view.info.Caption().Localize("LB_SUPERBINGO_HOW");
        return view.Node;
    }

    protected override void OnApplyModel(RoomListWindowModel model) => Look.Title = Text("LB_UPCOMING_SUPER_BINGOS");

    [ViewSample(Template + "_windows")]
    static void Sample(Node node) => Show(node);
}
