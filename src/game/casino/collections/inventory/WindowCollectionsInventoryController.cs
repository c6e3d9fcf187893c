using Orb.Bingo.Coins.Reward;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Daubers;
using Orb.Bingo.Daubers.Reward;
using Orb.Bingo.Dialog;
using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Bingo.Help;
using Orb.Bingo.Room;
using Orb.Bingo.Vouchers;
using Orb.Common.Client;
using Orb.Common.GlobalEvent;
using Orb.Framework.Core;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Collections;

/// <summary>The player's collections: what he has found, where the rest may be, and the rewards, which he gets by looking at them.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowCollectionsInventoryController : WindowController<WindowCollectionsInventoryView, WindowCollectionsInventoryModel>
{
    /// <summary>How free cards and memberships are explained.</summary>
    const int HelpPage = 5;

    /// <summary>Amounts are in its ten-thousandths.</summary>

    [Inject] readonly ICollectionsManager _collectionsManager = null!;
    [Inject] readonly ICurrentUserMembershipManager _membershipManager = null!;
    [Inject] readonly CollectionsUserConfig _collectionsUserConfig = null!;
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly IBingoRoomsFilterManager _roomsManager = null!;
    [Inject] readonly ICurrentUserExperienceManager _currentUserExperienceManager = null!;
    [Inject] readonly IHelpManager _helpManager = null!;
    [Inject] readonly IDaubersManager _daubersManager = null!;
    [Inject] readonly IGlobalEventManager _globalEventManager = null!;
    [Inject] readonly IServerTime _serverTime = null!;

    List<IBingoRoom> _availableToJoinRooms = [];
    bool showedOnOpen;

    protected override void OnApplyView(WindowCollectionsInventoryView view)
    {
        view.OnSelectCollection += SelectCollection;
        view.OnFindItems += FindItems;
        view.OnHelp += ShowHelp;
        view.RemainingTime = GetRemainingTime;
        _collectionsManager.CollectionItemCollected += ShowFind;
    }

    protected override void OnCloseView(WindowCollectionsInventoryView view) => _collectionsManager.CollectionItemCollected -= ShowFind;

    protected override void OnOpen()
    {
        if (showedOnOpen) return;
        showedOnOpen = true;
        var tabs = WindowCollectionsInventoryModel.GetTabs(_collectionsManager.GetVisibleCollections());
        View?.AddHeaders(tabs, _collectionsManager);
        var asked = _collectionsManager.GetFirstCollectionToShow(Model.Parameters.CollectionId, Model.Parameters.Filter);
        var listed = tabs.SelectMany(t => t.Collections).ToList();
        if ((listed.Find(c => c.Id == asked) ?? listed.FirstOrDefault()) is { } first) SelectCollection(first);
    }

    /// <summary>The next view is filled from the start.</summary>
    protected override void OnViewDestroyed() => (showedOnOpen, Model.SelectedCollection) = (false, null);

    public void SelectCollection(BingoCollection collection)
    {
        if (Model.SelectedCollection == collection || View is not { } view) return;
        Model.SelectedCollection = collection;
        if (!_collectionsUserConfig.VisitedCollectionsList.Contains(collection.Id))
            _collectionsUserConfig.AddVisitedCollections(collection.Id);
        var fresh = _collectionsUserConfig.NotClaimedCollectionItemsList;
        if (_collectionsManager.HasCollectionUnclaimedItems(collection))
            foreach (var item in collection.Items)
                _collectionsManager.SetItemClaimedState(item.Id, add: false);

        var reward = CollectionReward.Of(collection, _membershipManager.CurrentUserMembership);
        view.SelectCollection(collection, fresh);
        ShowReward(view, reward);
        if (collection is { AllFound: true, Completed: false }) Claim(collection, reward);
        ShowWayToItems(view, collection);
        view.Refresh(collection);
    }

    /// <summary>Cards play on while the player looks at his collections.</summary>
    void ShowFind(BingoCollectionItem item)
    {
        if (Model.SelectedCollection is not { } shown) return;
        if (item.CollectionId != shown.Id) View?.Refresh(shown);
        else
        {
            Model.SelectedCollection = null;
            SelectCollection(shown);
        }
    }

    // ---- the reward

    void ShowReward(WindowCollectionsInventoryView view, CollectionReward reward)
    {
        view.SetReward(reward);
        if (reward.Type == CollectionRewardType.GlobalMissionPoints)
            _globalEventManager.GlobalEventFactory?.GetEventCurrencySprite(view.SetCurrency);
        view.SetHelp(Env.IsWebOrWindows ? reward.Type == CollectionRewardType.SuperVip : EnableFreeCardsInfo);
    }

    bool EnableFreeCardsInfo => Env.GetBoolean("ENABLE_FREE_CARDS_INFO_COLLECTIONS", suppressWarning: true)
        && _currentUserExperienceManager.GetLevelExperienceData().Level < Env.GetInt("FREE_CARDS_INFO_COLLECTIONS_LEVEL", 0);

    void Claim(BingoCollection collection, CollectionReward reward)
    {
        switch (reward.Type)
        {
            case CollectionRewardType.Coins: Tell<CoinsRewardClaimedSignal>(s => s.CoinsCount = reward.Amount / Protocol.COIN); break;
            case CollectionRewardType.Voucher:
                Tell<VouchersRewardClaimedSignal>(s
                    => (s.JoinPrice, s.VoucherText) = (reward.Price, WindowCollectionsInventoryView.AmountText(reward))); break;
            case CollectionRewardType.GameItem when _daubersManager.GetDauber(reward.Amount) is { } dauber:
                Tell<DauberRewardClaimedSignal>(s => s.Dauber = dauber); break;
            case CollectionRewardType.GlobalMissionPoints:
                WindowManager.DeferredOpen<WindowShareController>(parameters: new WindowShareParameters
                {
                    DialogType = DialogType.GlobalMissionPrize, CountText = WindowCollectionsInventoryView.AmountText(reward),
                });
                break;
        }
        if (reward.MustBeClaimed) Env.GetClient().AddMsg(new Msg.Int(BingoProtocol.C_CLAIM_COLLECTION_REWARD, collection.Id));
        collection.Completed = true;

        void Tell<T>(Action<T> fill) where T : Signal, new()
        {
            var signal = _signalSender.GetSignal<T>();
            fill(signal);
            _signalSender.Send(signal);
        }
    }

    // ---- what is missing

    void ShowWayToItems(WindowCollectionsInventoryView view, BingoCollection collection)
    {
        _availableToJoinRooms = _roomsManager.GetRooms(collection.Stakes, DaubingMode.AutoScratch);
        if (_availableToJoinRooms.Count == 0) _availableToJoinRooms = _roomsManager.GetRooms(collection.Stakes, DaubingMode.Manual);
        view.SetFindItems(!collection.Completed && _availableToJoinRooms.Count > 0, LockedByLevel);
    }

    bool LockedByLevel => !_availableToJoinRooms.Exists(_roomsManager.GetFilter<BingoFilterByAvailableToJoinByLevel>().Validate);

    /// <summary>Where all rooms are locked, trying to enter one tells why.</summary>
    void FindItems()
    {
        if (LockedByLevel)
            _roomsManager.JoinRoom(_availableToJoinRooms.FirstOrDefault(), needToSwitchRoom: false, hideGlassPane: true, callBackOnFalse: true);
        else _collectionsManager.ShowFindRoom(Model.SelectedCollection!);
    }

    void ShowHelp() => _helpManager.ShowDialog(HelpPage);

    /// <summary>Seconds until the selected collection ends; 0 when it doesn't.</summary>
    long GetRemainingTime() => Model.SelectedCollection is { ExpirationDate: > 0, Completed: false } collection
        && Env.GetBoolean("ENABLE_COLLECTIONS_TIMER", suppressWarning: true)
            ? Math.Max(0, collection.ExpirationDate - _serverTime.Time.ToUnixTimeSeconds())
            : 0;
}
