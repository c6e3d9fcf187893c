using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Bingo.Help;
using Orb.Bingo.Room;
using Orb.Bingo.RoomList.Mobile;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.SuperBingo;

/// <summary>The rooms that play for a jackpot, those with the fullest one first.</summary>
public abstract class WindowSuperBingoController<TView> : WindowController<TView, RoomListWindowModel>
    where TView : WindowView<RoomListWindowModel>
{
    const int HelpPage = 3;

    [Inject] readonly IBingoRoomManager _roomsManager = null!;
    [Inject] readonly IBingoRoomsFilterManager _filterManager = null!;
    [Inject] readonly BingoFilterByAvailableToJoinVisible _visible = null!;
    [Inject] readonly SuperBingoConfig _config = null!;
    [Inject] readonly IHelpManager _helpManager = null!;
    HashSet<int> _shown = [];

    protected override void OnApplyView(TView view)
    {
        _roomsManager.RoomListUpdated += UpdateData;
        UpdateData();
    }

    protected override void OnCloseView(TView view) => _roomsManager.RoomListUpdated -= UpdateData;

    protected void ShowHelpPage() => _helpManager.ShowDialog(HelpPage);

    /// <summary>Shows the rooms of each price; the first of a group speaks for all in its header.</summary>
    protected abstract void AddRooms(IEnumerable<(IBingoRoom Header, IEnumerable<IBingoRoom> Rooms)> groups);

    void UpdateData()
    {
        if (View == null) return;
        var rooms = _filterManager.GetRoomsByRegion(_visible).Where(_roomsManager.IsSuperBingoActive).ToList();
        // Rows follow their rooms by themselves, and nothing moves while the player chooses.
        if (_shown.SetEquals(rooms.Select(r => r.Port))) return;
        _shown = [.. rooms.Select(r => r.Port)];
        AddRooms(Groups(DaubingMode.Manual, _config.HiddenSuperBingoRoomManual)
            .Concat(Groups(DaubingMode.AutoScratch, _config.HiddenSuperBingoRoomAuto))
            .Select(group => (Header: group.Find(_roomsManager.IsRoomVisible) ?? group[0], Rooms: group))
            .OrderByDescending(g => g.Header.JackpotFill)
            .Select(g => (g.Header,
                g.Rooms.OrderByDescending(r => r.Players).ThenBy(r => r.Name, StringComparer.InvariantCulture).AsEnumerable())));

        List<List<IBingoRoom>> Groups(DaubingMode mode, List<int> hidden) =>
            _roomsManager.GroupRoomsByStake([
                .. rooms.Where(r => _roomsManager.GetDaubingMode(r) == mode && !hidden.Contains(_roomsManager.GetCardPrice(r)))
            ]);
    }
}

[WindowLayer(WindowLayer.PopUp)]
public class WindowSuperBingoControllerMobile : WindowSuperBingoController<RoomListWindowSuperBingoViewMobile>
{
    protected override void OnApplyView(RoomListWindowSuperBingoViewMobile view)
    {
        view.OnShowInfo += ShowHelpPage;
        base.OnApplyView(view);
    }

    protected override void AddRooms(IEnumerable<(IBingoRoom Header, IEnumerable<IBingoRoom> Rooms)> groups)
        => View!.RoomListController.Show(groups);
}

public class RoomListWindowSuperBingoViewMobile : WindowView<RoomListWindowModel>
{
    const float Width = 892, Height = 596, Foot = 52;

    Button buttonInfo = null!;

    /// <summary>Missing only where the window is looked at alone.</summary>
    [Inject] readonly IRoomListFactoryMobile? _factory = null;

    public event Action? OnShowInfo;

    public RoomListControllerMobile RoomListController { get; private set; } = null!;

    [ViewTemplate("Window/RoomlistSuper")]
    static Node Build()
    {
        var view = Build<RoomListWindowSuperBingoViewMobile>("", Width + 48, Height + 88);
        var body = view.Look.Content;
        view.RoomListController = Kit.Group(body, "Rooms").Inside(12, 0, 6, Foot + 14).Add<RoomListControllerMobile>();
        view.RoomListController.ScrollRect = Kit.ScrollWindow<ScrollView>(view.RoomListController.Node);
        view.RoomListController.Spacing = 5;
        Kit.Text(body, "", Fonts.Strong, Hue.InkSoft, Align.Left, "Hint").At(14, Height - Foot, Width - 240, Foot)
            .Localize("LB_INFO_TEXT_TOOLTIP_SUPERBINGO_ROOMLIST");
        view.buttonInfo = Kit.Button(body, "", ButtonHue.DarkBlue, () => view.OnShowInfo?.Invoke(), "info", 18, "Info")
            .At(Width - 200, Height - Foot, 200, Foot);
        view.buttonInfo.Caption().Localize("LB_SUPERBINGO_HOW");
        return view.Node;
    }

    protected override void OnApplyModel(RoomListWindowModel model)
    {
        Look.Title = Text("LB_INFO_TITLE_TOOLTIP_SUPERBINGO_ROOMLIST");
        if (_factory != null) RoomListController.Init(new RoomListDynamicStorageMobile(new Rows(_factory)));
    }

    protected override void OnDestroyEvent() => RoomListController.Dispose();

    [ViewSample("Window/RoomlistSuper")]
    static void Sample(Node node)
    {
        Show(node);
        RoomListWindowView.AddSampleRows(node.Get<RoomListWindowSuperBingoViewMobile>()!.RoomListController);
    }

    /// <summary>Headers show the jackpot alone.</summary>
    sealed class Rows(IRoomListFactoryMobile factory) : IRoomListFactoryMobile
    {
        public RoomListRowView CreateRoomListRowView() => factory.CreateRoomListRowView();

        public RoomListHeaderView CreateRoomListHeaderView()
        {
            var header = factory.CreateRoomListHeaderView();
            header.isSuperBingo = true;
            return header;
        }
    }
}
