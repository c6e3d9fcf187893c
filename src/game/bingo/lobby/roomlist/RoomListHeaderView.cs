using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Experience.Room;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.Winners;
using Orb.Common.UnlockRooms;
using Orb.Game.Kit;

namespace Orb.Bingo.RoomList.Mobile;

/// <summary>What the rooms below it have in common: the price, the jackpot and what they offer.</summary>
public class RoomListHeaderView : RoomListItemView
{
    const float Closed = .5f;

    Caption labelCost = null!;
    BarLook sliderFill = null!;
    Node iconExtra = null!, iconWatch = null!, iconWinner = null!, superBingo = null!;
    PictureLook daubingModeIcon = null!, modeIconImage = null!, prizeIconImage = null!;
    Label prizeName = null!;
    CanvasGroup canvasGroup = null!;

    /// <summary>Tells when these rooms open.</summary>
    Button lockButton = null!;

    [Inject] readonly IBingoRoomManager roomManager = null!;
    [Inject] readonly IRoomListManager roomListManager = null!;
    [Inject] readonly IRuleSetManager ruleSetManager = null!;
    [Inject] readonly IGameModeIconsFactory gameModeIconsFactory = null!;
    [Inject] readonly PrizesLocalizationManager prizesLocalizationManager = null!;
    [Inject] readonly IBingoUnlockRoomsManager unlockRoomsManager = null!;
    [Inject] readonly ICurrentUserExperienceRoomManager experienceRoomManager = null!;
    [Inject] readonly RoomListConfig config = null!;

    /// <summary>Stands in the list of super bingo rooms.</summary>
    public bool isSuperBingo { get; set; }

    [ViewTemplate("Window/RoomlistHeader")]
    static Node Build()
    {
        var node = new Node("RoomlistHeader") { SizeDelta = new(Width, Height) };
        var row = node.Add<RoomListHeaderView>();
        Kit.Sea(node, "Ground", 12, 1).Inside(0, 4, 0, 2);
        var content = Kit.Group(node, "Content");
        row.canvasGroup = content.Add<CanvasGroup>();
        row.labelCost = Kit.Caption(content, "coin", "", Fonts.Amount.At(25), Hue.SunLight, Align.Left, 34, 6, "Cost")
            .At(14, 4, 150, Height - 6);
        row.daubingModeIcon = Kit.Icon(content, "dauber", name: "Daubing").At(224, 13, 32, 32);
        row.modeIconImage = Kit.Icon(content, "", name: "Mode").At(264, 13, 32, 32);
        row.prizeIconImage = Kit.Icon(content, "", name: "Prize").At(306, 13, 32, 32);
        row.prizeName = Kit.Text(content, "", Fonts.Strong, Hue.Cream, Align.Left, "PrizeName").At(344, 4, 106, Height - 6);
        Node Offer(int place, string icon) => Kit.Icon(content, icon).At(452 + place * 35, 14, 30, 30).Node;
        (row.iconExtra, row.iconWatch, row.iconWinner) = (Offer(0, "card"), Offer(1, "clock"), Offer(2, "trophy"));
        row.lockButton = Kit.IconButton(node, "lock", name: "Lock").At(172, 10, 40, 38);
        row.superBingo = Kit.Group(content, "SuperBingo").At(560, 4, 276, Height - 6);
        row.sliderFill = Kit.Bar(row.superBingo, 0, textSize: 14).At(0, 14, 244, 23);
        Kit.Icon(row.superBingo, "chest", shadow: true).At(234, 5, 40, 40);
        return node;
    }

    protected override void OnInit(BingoRoomWrapper model)
    {
        var room = model.GetRoom();
        var (tab, mode) = (roomListManager.CurrentRoomListTab, model.GetDaubingMode());
        Show(model.GetJoinPrice(), room.Jackpot, room.JackpotLimit, model.GetSliderPercent(), roomManager.IsSuperBingoActive(room));
        iconWatch.Active = !isSuperBingo && model.ShowExtraTimeIcon() && config.EnableIconExtraTime;
        iconWinner.Active = !isSuperBingo && model.ShowExtraWinnerIcon() && config.EnableIconExtraWinner;
        iconExtra.Active = !isSuperBingo && model.ShowExtraCardsIcon();
        daubingModeIcon.Node.Active = isSuperBingo || tab is not (RoomListTab.Manual or RoomListTab.Auto);
        daubingModeIcon.Source = "icons/" + (mode == DaubingMode.Manual ? "dauber" : "respin");
        ShowMode(model).ReportFailure();
        var open = IsOpen(room);
        (canvasGroup.Alpha, canvasGroup.Interactive) = (open ? 1 : Closed, open);
        lockButton.Node.Active = !open;
        lockButton.Clicked = () => unlockRoomsManager.TryShowLockedDialog(room);
    }

    /// <summary>
    /// What is played, and the one prize where there is only one, or the level that opens these rooms. The pictures may come when the
    /// view shows another row.
    /// </summary>
    async Task ShowMode(BingoRoomWrapper model)
    {
        var room = model.GetRoom();
        modeIconImage.Sprite = prizeIconImage.Sprite = null;
        prizeName.Text = IsOpen(room) ? "" : Text("LB_ITEM_FROM_LEVEL").Replace("<level>", $"{UnlockLevel(room)}");
        var mode = roomManager.IsClassicRoom(room) ? null : await gameModeIconsFactory.LoadRoomListModeIcon(room);
        if (Model != model || Destroyed) return;
        modeIconImage.Sprite = mode;
        if (ruleSetManager.GetGameMode(room.RuleSetId) != GameMode.SinglePrize) return;
        var prize = ruleSetManager.GetSinglePrizeBingoPrizeType(room.RuleSetId);
        prizeName.Text = prizesLocalizationManager.GetPrizeName(GameMode.SinglePrize, prize, isChatAnnouncement: false);
        var icon = await gameModeIconsFactory.LoadRoomListPrizeIcon(room, prize);
        if (Model == model && !Destroyed) prizeIconImage.Sprite = icon;
    }

    int UnlockLevel(IBingoRoom room)
        => experienceRoomManager.GetRoomUnlockLevel(roomManager.GetCardPrice(room), room.UnlockLevel, roomManager.GetDaubingMode(room));

    internal void Show(long price, long jackpot, long limit, int percent, bool withJackpot)
    {
        labelCost.Text = CoinsExtensions.MoneyToString(price);
        sliderFill.Text = $"{CoinsExtensions.MoneyToString(jackpot)}/{CoinsExtensions.MoneyToString(limit)}";
        sliderFill.Value = percent / 100f;
        superBingo.Active = withJackpot;
    }

    [ViewSample("Window/RoomlistHeader")]
    static void Sample(Node node)
    {
        var row = node.Get<RoomListHeaderView>()!;
        row.Show(1_000_000, 184_000_000, 250_000_000, 73, true);
        row.iconWatch.Active = row.iconWinner.Active = row.lockButton.Node.Active = false;
    }
}
