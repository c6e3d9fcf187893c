using Orb.Bingo.Common.DI;
using Orb.Bingo.Filter;
using Orb.Bingo.Friends.Online;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Bingo.Vouchers;
using Orb.Common.Client;
using Orb.Common.Client.data.list;
using Orb.Common.Room;

namespace Orb.Bingo.RoomList;

/// <summary>A row in the list of rooms. It tells when its room or the player's vouchers change, until it is destroyed.</summary>
public class BingoRoomWrapper : Orb.Common.Client.data.list.Item
{
    public enum Type { Header = 0, Folding = 1, SmallFolding = 2, Item = 3 }

    /// <summary>How many cards a player daubs as one.</summary>
    public enum MaskType { Normal = 0, Double = 1, Triple = 2 }

    const int ExtraTime = 0x10, ExtraWinner = 0x20;

    readonly IBingoRoom _room;
    readonly MaskType _maskType;
    readonly IBingoRoomManager rooms = Service<IBingoRoomManager>();
    readonly IFriendsOnlineManager friends = Service<IFriendsOnlineManager>();
    readonly IVouchersManager vouchers = Service<IVouchersManager>();
    Type type;
    ItemListener? listener;

    public BingoRoomWrapper(IBingoRoom room, Type type, MaskType maskType, bool updatable)
    {
        (_room, this.type, _maskType) = (room, type, maskType);
        if (!updatable) return;
        _room.RoomChanged += OnRoomChanged;
        if (IsHeader) vouchers.OnVouchersChanged += Tell;
    }

    static T Service<T>() => BingoInstaller.Instance.Resolve<T>();

    public void Destroy()
    {
        _room.RoomChanged -= OnRoomChanged;
        vouchers.OnVouchersChanged -= Tell;
    }

    void OnRoomChanged(IRoom _) => Tell();
    void Tell() => listener?.itemChanged(this);
    public void addListener(ItemListener? added)
    {
        if (added != null && !ItemEventMulticaster.contains(listener, added)) listener = ItemEventMulticaster.add(listener, added);
    }
    public void removeListener(ItemListener? removed) => listener = ItemEventMulticaster.remove(listener, removed);

    public long getId() => _room.Port;
    public IBingoRoom GetRoom() => _room;
    public MaskType GetMaskType() => _maskType;
    public bool IsHeader => type == Type.Header;
    public bool IsFolding => type is Type.Folding or Type.SmallFolding;
    public bool IsBaseFolding => type == Type.Folding;
    public bool IsSmallFolding => type == Type.SmallFolding;
    public void SetFoldingType(bool small) => type = small ? Type.SmallFolding : Type.Folding;
    public bool IsHighlighting { get; private set; }
    public bool IsExpanded { get; private set; }
    public void SetHighlighting(bool highlighting) => IsHighlighting = highlighting;
    public void SetExpanded(bool expanded) => IsExpanded = expanded;

    public string? GetName() => _room.Name;
    public int GetRoomType() => _room.Type;
    public int GetRuleSetId() => _room.RuleSetId;
    public int GetPlayersCount() => _room.Players;
    public int GetBuddiesCount() => friends.GetFriendsInRoom(_room.Port).Count;
    public long GetJackpot() => _room.Jackpot;
    public long GetJackpotLimit() => _room.JackpotLimit;

    /// <summary>How full the jackpot is, up to 100.</summary>
    public int GetSliderPercent() => (int)Math.Min(100, _room.JackpotFill * 100);

    public int GetJoinPrice() => rooms.GetCardPrice(_room);
    public DaubingMode GetDaubingMode() => rooms.GetDaubingMode(_room);
    public int GetSortWeight() => rooms.GetSortingWeight(_room);
    public int GetNumOfVouchers() => vouchers.GetNumOfVouchers(GetDaubingMode(), GetJoinPrice());

    public bool IsCurrentRoom() => _room.Port == rooms.CurrentPort;
    public bool IsFull() => !Service<BingoFilterByBlockedByIsFull>().Validate(_room, callBackOnFalse: false, needToSwitchRoom: false);
    public bool CanEnter() => Service<BingoFilterByCanEnter>().Validate(_room);
    public bool ShowExtraTimeIcon() => (_room.Type & ExtraTime) != 0;
    public bool ShowExtraWinnerIcon() => (_room.Type & ExtraWinner) != 0;
    public bool ShowExtraCardsIcon() => rooms.IsExtraCards(_room);

    public bool IsGlobal(string language) => !string.IsNullOrEmpty(_room.VisibleLanguages)
        && _room.VisibleLanguages.Contains(language, StringComparison.Ordinal);

    public bool IsVisible(string language, bool isAdmin) =>
        (isAdmin || rooms.IsRoomVisible(_room)) && (_room.Lang == language || IsGlobal(language)) && IsShown(_maskType);

    /// <summary>Double and triple bingo may have lists of their own.</summary>
    internal static bool IsShown(MaskType mask)
        => mask == MaskType.Normal || !Env.GetBoolean("ENABLE_SEPARATE_DOUBLE_BINGO_ROOMLIST", false);
}
