using Orb.Bingo.Game;
using Orb.Bingo.IAP;
using Orb.Bingo.Loading;
using Orb.Common.Game;
using Orb.Common.Room;
using Orb.Framework.Clearable;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.AssetDownloading;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Threading;
using Orb.Framework.Core.Timers;
using Orb.Framework.WindowSystem;

namespace Orb.Common.Promotions;

public enum LogType { Promotions = 0 }

public class PromotionConfig : Config
{
    /// <summary>Offers are fetched and shown once the player is in.</summary>
    [Config(Name = "ENABLE_PERSONAL_PROMOTION_GAME_LOADED_REFETCH")]
    public bool PromotionsGameLoadedRefetchEnabled { get; set; }

    [Config(Name = "ENABLE_PERSONAL_PROMOTION_END_OF_ROUND_REFETCH")]
    public bool PromotionsEndRoundRefetchEnabled { get; set; }

    [Config(Name = "PERSONAL_PROMOTION_END_OF_ROUNDS_COUNT")]
    public int PromotionsEndRoundsCount { get; set; } = 1;
}

/// <summary>Keeps the offers that the operator makes to this player alone, and shows each at its moment.</summary>
public class PromotionsManager : IPromotionsManager, IClearable, IDisposable
{
    /// <summary>Seconds for a picture. Somebody may wait for the offer, and it can be read without.</summary>
    const double Patience = 4;

    /// <summary>Milliseconds for which what an answer says of the time that is left holds.</summary>
    const long Fresh = 1000;

    readonly IWindowManager _windowManager;
    readonly PromotionsProxy _promotionsProxy;
    readonly ISignalSender _signalSender;
    readonly ISignalSubscriber _signalSubscriber;
    readonly PromotionConfig _promotionConfig;
    readonly ILoadingWindowManager _loadingWindowManager;
    readonly IAssetDownloader<Sprite> _loaderTextureSystem;
    readonly IRoundPauses _pauses;
    readonly IInvitations _invitations;
    readonly Lazy<IIAPManagerMobile> _purchases;

    /// <summary>On the screen, or on the way to it.</summary>
    readonly HashSet<int> _shown = [];
    List<Promotion> _promotions = [];
    TaskCompletionSource? _answer;
    int _roundCounter, _openWindows;
    long _received;

    public PromotionsManager(IWindowManager windowManager, PromotionsProxy promotionsProxy, ISignalSender signalSender,
        ISignalSubscriber signalSubscriber, PromotionConfig promotionConfig,
        ILoadingWindowManager loadingWindowManager, IAssetDownloader<Sprite> loaderTextureSystem, IRoundPauses pauses,
        IInvitations invitations, Lazy<IIAPManagerMobile> purchases)
    {
        _windowManager = windowManager;
        _promotionsProxy = promotionsProxy;
        _signalSender = signalSender;
        _signalSubscriber = signalSubscriber;
        _promotionConfig = promotionConfig;
        (_loadingWindowManager, _loaderTextureSystem, _pauses) = (loadingWindowManager, loaderTextureSystem, pauses);
        (_invitations, _purchases) = (invitations, purchases);
        _promotionsProxy.OnSuccessPromotionsUpdate += OnPromotions;
        _promotionsProxy.OnPromotionsUpdateFailed += EndWait;
        _signalSubscriber.Subscribe<RoundResultSignal>(OnRoundResult);
        _signalSubscriber.Subscribe<RoomJoinedSignal>(OnRoomJoined);
    }

    public void Dispose()
    {
        _promotionsProxy.OnSuccessPromotionsUpdate -= OnPromotions;
        _promotionsProxy.OnPromotionsUpdateFailed -= EndWait;
        _signalSubscriber.UnsubscribeAll(this);
    }

    // For a hosting page, which shows offers in its own header.
    public event Action<string>? OnPromotionSet { add { } remove { } }
    public event Action<long>? OnTimedPromotionSet { add { } remove { } }

    public event Action<IReadOnlyList<Promotion>>? PromotionsUpdated;
    public event Action<IPromotionWindow>? AllPromotionsClosed;

    public bool CanShowOverlay { get; set; } = true;

    public Promotion? GetPromotionById(int id) => _promotions.Find(p => p.id == id);
    public void OnOrbaltProductsUpdated() { }

    public void Clear()
    {
        _promotions = [];
        _shown.Clear();
        EndWait();
    }

    // ---- what is offered

    public void SendUpdatePromotionsRequest() => _signalSender.SendEmpty<UpdatePromotionsRequest>();

    void OnPromotions(UpdatePromotionsResponse answer)
    {
        if (answer.personalPromotions is { } offers && !_loadingWindowManager.IsWindowOpened)
        {
            _received = Now;
            _promotions =
            [
                .. offers.Where(o => o != null).Select(o => Promotion.From(o, _purchases.Value.GetLocalPrice)).OrderBy(o => o.priority)
            ];
            OrbLog.Log(LogType.Promotions, "Loaded PP: {0}", _promotions.Count);
            PromotionsUpdated?.Invoke(_promotions);
        }
        EndWait();
    }

    void EndWait()
    {
        var answer = _answer;
        _answer = null;
        answer?.SetResult();
    }

    async void FetchAndShow(DeliveryHookType hook)
    {
        await Fetch();
        await ActivatePersonalPromotionsWithHook(hook);
    }

    Task Fetch()
    {
        _answer ??= new(TaskCreationOptions.RunContinuationsAsynchronously);
        var answer = _answer.Task;
        SendUpdatePromotionsRequest();
        return answer;
    }

    static long Now => Epoch.Device.GetUtcNow().ToUnixTimeMilliseconds();

    // ---- their moments

    public void ShowGameLoadedPromotions()
    {
        _promotions = [];
        if (_promotionConfig.PromotionsGameLoadedRefetchEnabled) FetchAndShow(DeliveryHookType.now);
    }

    void OnRoundResult(RoundResultSignal signal)
    {
        _roundCounter++;
        if (!_promotionConfig.PromotionsEndRoundRefetchEnabled || _roundCounter < _promotionConfig.PromotionsEndRoundsCount) return;
        _roundCounter = 0;
        FetchAndShow(DeliveryHookType.endOfRound);
    }

    void OnRoomJoined(RoomJoinedSignal signal) => ActivatePersonalPromotionsWithHook(DeliveryHookType.roomJumping).ReportFailure();

    public async Task<bool> ActivatePersonalPromotionsWithHook(DeliveryHookType hook)
    {
        var (name, any) = (hook.ToString(), false);
        bool IsDue(Promotion p) => p.deliveryHook?.Contains(name) == true && !_shown.Contains(p.id);
        // Its countdown begins now. In the shop, and for the server, it has been running since the answer.
        if (!IsAwaited(hook) && Now > _received + Fresh && _promotions.Exists(p => IsDue(p) && p.startTime < 0)) await Fetch();
        foreach (var promotion in _promotions.ToArray())
        {
            if (!IsDue(promotion)) continue;
            promotion.Start();
            if (promotion.CalculateRemainingTime() < 1) continue;
            if (!await TryShowPersonalPromotion(promotion, hook)) return false;
            any = true;
            // Whoever leaves the shop has seen enough for now.
            if (hook == DeliveryHookType.shopClose) break;
        }
        return any;
    }

    public void ClaimSaleOffer()
    {
        if (_promotions.Find(p => p.startTime > 0 && (p.remainingTime > 0 || !string.IsNullOrEmpty(p.headerButtonText))) is not
            { } promotion) return;
        SendSetStatusSignal(promotion.id, "click", promotion.trackingTag);
        TryShowPersonalPromotion(promotion, DeliveryHookType.none).ReportFailure();
    }

    // ---- their window

    async Task<bool> TryShowPersonalPromotion(Promotion promotion, DeliveryHookType hook)
    {
        if (!CanShowOverlay || !_shown.Add(promotion.id)) return false;
        var picture = await LoadPicture(promotion.layoutSettings?.image);
        // Nobody has asked for it at these moments: it waits for the end of a round, and after the start for its turn.
        if (!IsAwaited(hook)) await Pause(hook);
        // Meanwhile the player may have left, or its time may be over.
        var current = _promotions.Contains(promotion) && _shown.Contains(promotion.id)
            && (hook == DeliveryHookType.none || promotion.CalculateRemainingTime() > 0);
        if (!current || !CanShowOverlay)
        {
            _shown.Remove(promotion.id);
            return false;
        }
        var declined = false;
        var parameters = new WindowPromotionParameters { Promotion = promotion, Image = picture, OnDeclineStatus = () => declined = true };
        var window = hook == DeliveryHookType.outOfCoins
            ? _windowManager.Open<WindowPromotionController>(parameters)
            : _windowManager.DeferredOpen<WindowPromotionController>(parameters: parameters);
        if (window == null)
        {
            _shown.Remove(promotion.id);
            return false;
        }
        SendSetStatusSignal(promotion.id, "trigger", promotion.trackingTag);
        _openWindows++;
        window.Gone += gone =>
        {
            _shown.Remove(promotion.id);
            if (--_openWindows == 0) AllPromotionsClosed?.Invoke(gone);
        };
        return !declined;
    }

    /// <summary>The player waits for it, or for what comes after it.</summary>
    static bool IsAwaited(DeliveryHookType hook)
        => hook is DeliveryHookType.none or DeliveryHookType.shopOpen or DeliveryHookType.outOfCoins;

    Task Pause(DeliveryHookType hook)
    {
        var pause = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        if (hook == DeliveryHookType.now) _invitations.Add(Invitation.Offer, pause.TrySetResult);
        else _pauses.Run(() => pause.TrySetResult());
        return pause.Task;
    }

    async Task<Sprite?> LoadPicture(string? address)
    {
        if (string.IsNullOrEmpty(address)) return null;
        try
        {
            var result = await _loaderTextureSystem.Download(address).TimeoutAfter(TimeSpan.FromSeconds(Patience));
            if (result.Success) return result.Data;
            OrbLog.LogWarning(LogType.Promotions, "Failed to download promotion image. Path = {0}, error: {1}", address,
                result.ErrorMessage);
        }
        catch (TimeoutException) { OrbLog.LogWarning(LogType.Promotions, "The picture of an offer takes too long. Path = {0}", address); }
        return null;
    }

    public void SendSetStatusSignal(int promotionId, string status, string? trackingTag)
    {
        var signal = _signalSender.GetSignal<SetPromotionStatusRequest>();
        (signal.Id, signal.Status, signal.TrackingTag) = (promotionId, status, trackingTag ?? "");
        _signalSender.Send(signal);
    }
}

public class PromotionsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<PromotionsProxy>();
        Container.Bind<PromotionsManager>();
        Container.BindWindow<WindowPromotionController>("PersonalPromotionWindow");
    }
}
