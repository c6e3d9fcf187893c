using Orb.Bingo.Coins;
using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Bingo.Toast;
using Orb.Common.Client;
using Orb.Common.Room;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;
using Orb.Framework.Localization.Core;
using Orb.Framework.ToastNotifications.ExternalData;
using Orb.Game.Kit;

namespace Orb.Bingo.SuperBingo.Toast;

public class SuperBingoToastConfig : Config
{
    /// <summary>Seconds; below 1 the notice stays as long as cards are sold.</summary>
    [Config(Name = "SUPERBINGO_NOTIFY_AUTOHIDE_DELAY")] public int SuperBingoToastDelay { get; set; }
    [Config(Name = "ENABLE_SUPER_BINGO_NOTIFY")] public bool EnableSBNotify { get; set; } = true;

    /// <summary>Prices of rooms that call nobody.</summary>
    [Config(Name = "SUPERBINGO_NOTIFY_IGNORE")] public List<int> SBNotifyIgnore { get; set; } = [0];
}

public interface ISuperBingoToastManager : IDisposable;

/// <summary>Calls the player to a more expensive room that sells cards for a super bingo.</summary>
public class SuperBingoToastManager : ISuperBingoToastManager
{
    readonly IToastManager _toastManager;
    readonly ISignalSubscriber _signalSubscriber;
    readonly SuperBingoToastConfig _config;
    readonly SuperBingoUserConfig _userConfig;
    readonly IBingoRoomManager _roomsManager;
    readonly IBingoRoomsFilterManager _filterManager;

    /// <summary>When each group of equal rooms has called, in Unix seconds.</summary>
    readonly Dictionary<string, long> _shownGroups = [];

    public SuperBingoToastManager(IToastManager toastManager, ISignalSubscriber signalSubscriber, SuperBingoToastConfig config,
        SuperBingoUserConfig userConfig, IBingoRoomManager roomsManager,
        IBingoRoomsFilterManager filterManager)
    {
        _toastManager = toastManager;
        _signalSubscriber = signalSubscriber;
        _config = config;
        _userConfig = userConfig;
        _roomsManager = roomsManager;
        _filterManager = filterManager;
        _signalSubscriber.Subscribe<SuperBingoNotifySignal>(OnNotify);
    }

    public void Dispose() => _signalSubscriber.UnsubscribeAll(this);

    void OnNotify(SuperBingoNotifySignal signal)
    {
        if (signal.Room is not { } room || !Calls(room)) return;
        _shownGroups[GroupOf(room)] = Epoch.Current;
        _toastManager.OpenToast(new SuperBingoStartsToastOpenData(room));
    }

    static string GroupOf(IBingoRoom room) => $"{room.JoinPrice}{room.Type}";

    bool Calls(IBingoRoom room)
    {
        var current = _roomsManager.GetCurrentRoom();
        return !_userConfig.HideSBNotification.Value && Epoch.Current >= _shownGroups.GetValueOrDefault(GroupOf(room)) + room.ShoppingSeconds
            && _config.EnableSBNotify
            && room is { SuperBingoRound: true, ShoppingTimeLeft: > 0 } && Speaks(room, Env.GetString("GAME_LANGUAGE"))
            && room.JoinPrice > current.JoinPrice && room.Mode == current.Mode
            && _filterManager.GetFilter<BingoFilterByCanEnter>().Validate(room) && !_config.SBNotifyIgnore.Contains(room.JoinPrice);
    }

    static bool Speaks(IBingoRoom room, string language) => room.Lang == language || room.VisibleLanguages?.Contains(language) == true;
}

public class SuperBingoStartsToastOpenData(IBingoRoom room) : ToastOpenData
{
    public IBingoRoom Room => room;

    /// <summary>Rooms of one price share their pot.</summary>
    public override bool Repeats(IToastOpenData other) => other is SuperBingoStartsToastOpenData o && o.Room.JoinPrice == room.JoinPrice;
}

public class SuperBingoStartsToastView : ToastView<ToastModel<SuperBingoStartsToastOpenData>, SuperBingoStartsToastOpenData>;

public class SuperBingoStartsToastController : ToastController<SuperBingoStartsToastView, ToastModel<SuperBingoStartsToastOpenData>,
    SuperBingoStartsToastOpenData>
{
    [Inject] readonly SuperBingoToastConfig _config = null!;
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;
    [Inject] readonly IBingoRoomManager _roomsManager = null!;

    protected override void OnApplyView(SuperBingoStartsToastView view)
    {
        var room = Model.OpenData.Room;
        string Text(string key, params KeyValuePair[] values) => _localizationManager.GetTextValue(key, values);
        // It may have waited for something else; after the sale it is too late.
        Model.LifeTime = Math.Clamp(_config.SuperBingoToastDelay >= 1 ? _config.SuperBingoToastDelay : room.ShoppingTimeLeft, 1,
            Math.Max(1, room.ShoppingTimeLeft));
        Model.Icon.Value = Pictures.Get("icons/chest");
        Model.TitleText.Value = Text("LB_SB_NOTIFY_TITLE", new KeyValuePair("pot", CoinsExtensions.MoneyToString(room.JackpotLimit)));
        Model.DescriptionText.Value = Text("LB_SB_NOTIFY_DESC", new KeyValuePair("price", CoinsExtensions.MoneyToString(room.JoinPrice)),
            new KeyValuePair("type", Text(_roomsManager.GetDaubingMode(room) == DaubingMode.AutoScratch ? "LB_AUTO" : "LB_MANUAL")));
        (Model.GreenButtonEnabled.Value, Model.GreenButtonText.Value) = (true, Text("LB_JOIN_GAME"));
        base.OnApplyView(view);
    }

    protected override void ButtonGreenClick()
    {
        Close();
        var signal = _signalSender.GetSignal<JoinRoomSignal>();
        signal.Room = Model.OpenData.Room;
        _signalSender.Send(signal);
    }
}

public class SuperBingoToastInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindToast<SuperBingoStartsToastController, SuperBingoStartsToastView, SuperBingoStartsToastOpenData>();
        Container.Bind<SuperBingoToastManager>();
    }
}
