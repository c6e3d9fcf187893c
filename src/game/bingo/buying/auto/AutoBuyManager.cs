using Orb.Bingo.AutoOpen;
using Orb.Bingo.CurrentUser.Experience.LevelUp;
using Orb.Bingo.Filter;
using Orb.Bingo.Room;
using Orb.Common.Client.data.tracking;
using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.AutoBuy;

/// <summary>The player's standing order: the server buys him cards in each round.</summary>
public interface IAutoBuyManager
{
    event Action<bool>? AutoBuyChanged;
    bool AutoBuyEnabled { get; }
    void SetAutoBuy(bool value);
}

public class AutoBuyConfig : Config
{
    /// <summary>The menu shows how many cards there are.</summary>
    [Config(Name = "AUTOBUY_DISPLAYS_AMOUNT")]
    public bool AutoBuyDisplaysAmount { get; set; }
}

public class AutoBuyManager : IAutoBuyManager, IDisposable
{
    readonly IMessageNotifySender _messageNotifySender;
    readonly IMessageSubscriber _messageSubscriber;
    readonly ICurrentUserExperienceWindowManager _experienceWindowManager;
    bool _autoBuyEnabled;

    [Inject] readonly IBingoRoomManager _roomsManager = null!;
    [Inject] readonly IBingoRoomsFilterManager _filterManager = null!;

    public AutoBuyManager(IMessageNotifySender messageNotifySender, IMessageSubscriber messageSubscriber,
        ICurrentUserExperienceWindowManager experienceWindowManager)
    {
        (_messageNotifySender, _messageSubscriber, _experienceWindowManager) =
            (messageNotifySender, messageSubscriber, experienceWindowManager);
        messageSubscriber.Subscribe<SResetAutoBuySync>(OnReset);
        messageSubscriber.Subscribe<SLoadedSync>(OnLoaded);
        experienceWindowManager.OnTryToShowLevelUp += OnTryToShowLevelUp;
    }

    public event Action<bool>? AutoBuyChanged;

    /// <summary>As the player sees it; setting it tells the server nothing.</summary>
    public bool AutoBuyEnabled
    {
        get => _autoBuyEnabled;
        set
        {
            if (_autoBuyEnabled == value) return;
            _autoBuyEnabled = value;
            AutoBuyChanged?.Invoke(value);
        }
    }

    public void SetAutoBuy(bool value)
    {
        Tracker.ButtonPressed(TrackingButton.BUTTON_AUTOBUY);
        Tracker.ButtonPressedBingo(TrackingButton.INGAME_BUTTON_AUTOBUY);
        var message = _messageNotifySender.GetMessage<CAutoBuyNotify>();
        message.AutoBuyEnabled = value;
        _messageNotifySender.Send(message);
        AutoBuyEnabled = value;
    }

    public void Dispose()
    {
        _messageSubscriber.UnsubscribeAll(this);
        _experienceWindowManager.OnTryToShowLevelUp -= OnTryToShowLevelUp;
    }

    void OnReset(SResetAutoBuySync m) => AutoBuyEnabled = false;
    void OnLoaded(SLoadedSync m) => AutoBuyEnabled = false;

    /// <summary>The room may not suit the new level.</summary>
    void OnTryToShowLevelUp()
    {
        if (!_filterManager.GetFilter<BingoFilterByAvailableToJoinByLevel>().Validate(_roomsManager.GetCurrentRoom()))
            AutoBuyEnabled = false;
    }
}
