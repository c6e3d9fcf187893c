using System.Collections;
using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Experience;
using Orb.Bingo.CurrentUser.Experience.Room;
using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RoomsGroup;
using Orb.Bingo.RoomList;
using Orb.Common.UnlockRooms;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.CurrentUser.Experience.LevelUp;

public class WindowLevelUpParameters : IWindowParameters
{
    /// <summary>The level that is celebrated.</summary>
    public int Level { get; set; }
}

public class WindowLevelUpModel : ParameterizedWindowModel<WindowLevelUpParameters>;

public enum LevelUpRewardType { None = 0, LevelUpGift = 1, HourlyGift = 2, UnlockRoomValue = 3 }

/// <summary>What a level brings, and what it was before. Amounts of coins.</summary>
public readonly record struct LevelUpReward(LevelUpRewardType Type, long Value, long Before);

/// <summary>The player takes the gift of the lowest level for which he has none yet.</summary>
public class ClaimLevelUpGiftNotify : EmptyMessageNotify;

public class ClaimLevelUpGiftHandler() : EmptyNotifyHandler<ClaimLevelUpGiftNotify>(Protocol.C_CLAIM_LEVEL_UP_GIFT);

/// <summary>Celebrates a level with its rewards. Once it has gone, the server pays the gift.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowLevelUpController : WindowController<WindowLevelUpView, WindowLevelUpModel>
{
    /// <summary>Seconds from one card to the next.</summary>
    const float Stagger = .3f;

    [Inject] readonly ICurrentUserMembershipManager _membershipManager = null!;
    [Inject] readonly ICurrentUserExperienceManager _experienceManager = null!;
    [Inject] readonly ICurrentUserExperienceRoomManager _experienceRoomManager = null!;
    [Inject] readonly ICurrentUserExperienceWindowManager _experienceWindowManager = null!;
    [Inject] readonly Statistics.ICurrentUserStatisticsManager _statisticsManager = null!;
    [Inject] readonly IRoomListManager _roomListManager = null!;
    [Inject] readonly IBingoExperienceCalculator _calculator = null!;
    [Inject] readonly IBingoRoomManager _rooms = null!;
    [Inject] readonly IBingoRoomsFilterManager _roomFilters = null!;
    [Inject] readonly IBingoUnlockRoomsManager _unlockRoomsManager = null!;
    [Inject] readonly IRoomsGroupManager _roomsGroupManager = null!;
    [Inject] readonly ExperienceUserConfig _experienceUserConfig = null!;
    [Inject] readonly CoinsConfig _coinsConfig = null!;
    [Inject] readonly IBingoExperienceFactory _factory = null!;
    [Inject] readonly ScreenGameBase _screenGame = null!;
    [Inject] readonly IMessageNotifySender _messageNotifySender = null!;

    readonly List<RewardCard> rewardCards = [];
    Routine? show;

    int Level => Model.Parameters.Level;
    sbyte Segment => _experienceManager.GetSegment();

    protected override void OnApplyView(WindowLevelUpView view)
    {
        if (_calculator.IsLpsActive(Segment)) CreateCards(view);
        view.ShowRewards(rewardCards.Count);
        view.OnShowEndAction += OnShowEnd;
        view.MinimizeEndEvent += OnHidden;
    }

    protected override void OnCloseView(WindowLevelUpView view)
    {
        view.OnShowEndAction -= OnShowEnd;
        if (State != WindowState.Close) return;
        MarkAsSeen();
        if (_rooms.GetCurrentRoom() is { } room)
            _experienceWindowManager.TryShowHigherRoomDialog(_rooms.GetCardPrice(room), room.MaxLevel, room.MinLevel);
    }

    // ---- rewards

    void CreateCards(WindowLevelUpView view)
    {
        foreach (var card in rewardCards) card.DestroyView();
        rewardCards.Clear();
        rewardCards.AddRange(Rewards()
            .Select(reward => new RewardCard(_factory.CreateRewardCard(reward.Type, view.RewardCardsContainer), reward)));
    }

    internal IEnumerable<LevelUpReward> Rewards()
    {
        var membership = _membershipManager.CurrentUserMembership;
        var settings = _calculator.GetCurrentLevelSettings(_coinsConfig.BankCurrency, Level, Segment);
        var gift = membership.HasFlag(Flags.Vip) ? settings?.levelUpGiftVIP :
            membership.HasFlag(Flags.SVip) ? settings?.levelUpGiftSVIP : settings?.levelUpGift;
        if (gift >= 1) yield return new(LevelUpRewardType.LevelUpGift, gift.Value, 0);

        if (OpenedPrices().DefaultIfEmpty().MaxBy(room => room.Value) is { Value: > 0 } dearest) yield return dearest;

        var type = membership.HasFlag(Flags.Vip) ? 1 : membership.HasFlag(Flags.SVip) ? 2 : 0;
        var (hourly, hourlyBefore) = (HourlyGift(Level, type), HourlyGift(Level - 1, type));
        if (hourly > hourlyBefore) yield return new(LevelUpRewardType.HourlyGift, hourly.Value, hourlyBefore.Value);
    }

    /// <summary>Card prices whose rooms open with the level. Rooms of several modes may share one.</summary>
    IEnumerable<LevelUpReward> OpenedPrices()
    {
        var before = 0;
        foreach (var group in _roomsGroupManager.GetRoomGroups(DaubingMode.None))
        {
            if (group.Rooms is not [var first, ..]) continue;
            var price = _rooms.GetCardPrice(first);
            var opens = _experienceRoomManager.GetRoomUnlockLevel(price, first.UnlockLevel, first.DaubingMode);
            if (opens == Level && opens == _experienceRoomManager.GetFirstUnlockRoomLevel(price))
                yield return new(LevelUpRewardType.UnlockRoomValue, price, before);
            before = price;
        }
    }

    long? HourlyGift(int level, int playerType)
        => _calculator.GetLevelSettings(Segment, level)?.hourlyGifts?.ElementAtOrDefault(playerType) is [var first, ..]
            ? first.amount
            : null;

    // ---- the show

    void OnShowEnd()
    {
        OrbLog.LogWarning(LogType.CurrentUserExperience, "BingoLevelUpDialog: setting active {0}", rewardCards.Count > 0);
        show = Routines.Run(Show());
    }

    IEnumerator Show()
    {
        yield return Wait.EndOfFrame;
        yield return View?.PlayShow();
        yield return OneAfterTheOther(card => card.Show());
        yield return OneAfterTheOther(card => card.LaunchFlight());
        show = null;
    }

    /// <summary>Ends with the last card.</summary>
    IEnumerator OneAfterTheOther(Func<RewardCard, IEnumerator> what)
    {
        for (var i = 0; i < rewardCards.Count; i++)
        {
            var running = rewardCards[i].Run(what(rewardCards[i]));
            if (i < rewardCards.Count - 1) yield return Wait.RealSeconds(Stagger);
            else yield return running;
        }
    }

    // ---- afterwards

    /// <summary>Before anything else can ask: the same level must not be celebrated twice while the server still pays.</summary>
    void MarkAsSeen()
    {
        _experienceUserConfig.LastClaimedLevel.Value = _experienceManager.GetLevelExperienceData().Level;
        if (_calculator.IsLpsActive(Segment)) _statisticsManager.SetStatistic(Protocol.STAT_LAST_CLAIMED_LEVEL, Level.ToString());
    }

    void OnHidden()
    {
        if (State != WindowState.Close) return;
        // Older statistics may have come while it closed, and nobody would be told what the level has opened.
        MarkAsSeen();
        show?.Stop();
        foreach (var card in rewardCards) card.StopAnimations();
        var level = _experienceManager.GetLevelExperienceData().Level;
        if (_experienceManager.GetLastClaimedLevel() < level) _screenGame.UpdateUserPanelLevel();
        _roomListManager.LatestUnlockedLevels.Add(Level);
        foreach (var room in _roomFilters.FilterForcedAndHidden() ?? [])
            if (_experienceRoomManager.GetRoomUnlockLevel(_rooms.GetCardPrice(room), room.UnlockLevel, _rooms.GetDaubingMode(room))
                == Level)
                _unlockRoomsManager.SetRoomNotVisited(_rooms.GetCardPrice(room));
        _experienceWindowManager.TryShowUnlockDialogs();
        _messageNotifySender.Send(_messageNotifySender.GetMessage<ClaimLevelUpGiftNotify>());
    }
}
