using Orb.Bingo.Game;
using Orb.Bingo.Http;
using Orb.Bingo.Tutorial.ClassicGame;
using Orb.Common.Client.nio.ingamecom;
using Orb.Common.Gift.Hourly;
using Orb.Common.Gift.OutOfCoins;
using Orb.Common.Gift.Welcome;
using Orb.Framework.Clearable;
using Orb.Framework.Configs.Configs;
using Orb.Framework.WindowSystem;
using HourlyGift = Orb.Common.Gift.Hourly.HourlyGift;
using IngameAction = Orb.Common.Client.nio.ingamecom.Action;

namespace Orb.Common.Gift;

public class GiftConfig : Config
{
    [Config(Name = "IMAGE_BASE_URL")] public string ImageBaseUrl { get; set; } = "https://localhost/img";

    /// <summary>Where the picture of this name is, whether or not a slash stands between the two.</summary>
    public string AddressOf(string image) => $"{ImageBaseUrl.AddHttps().TrimEnd('/')}/{image.TrimStart('/')}";
}

/// <summary>Coins with pictures and words of the server's own.</summary>
public class GenericGift
{
    public string? Type, HeaderImage, GiftImage, HeaderText, GiftName, BodyText;
    public bool Given;

    /// <summary>Before the gift.</summary>
    public long PlayerBalance;
    public long Credits;

    public static T Of<T>(IngameAction action) where T : GenericGift, new() => new()
    {
        Type = action.giftType, Given = action.giftResult == ActionGiftResult.given, PlayerBalance = action.playerBalance,
        Credits = action.credits, HeaderImage = action.headerImage, GiftImage = action.giftImage,
        HeaderText = action.headerText, GiftName = action.giftName, BodyText = action.bodyText,
    };

    public override string ToString() => $"type: {Type}, given: {Given}";
}

public class GiftManager : IGiftManager, IClearable
{
    readonly IWindowManager _windowManager;
    readonly IRoundPauses _roundPauses;
    [Inject] readonly Lazy<ITutorialClassicGameManager> _firstGame = null!;

    public GiftManager(GiftProxy giftProxy, IWindowManager windowManager, IRoundPauses roundPauses)
    {
        (_windowManager, _roundPauses) = (windowManager, roundPauses);
        giftProxy.OnGetGiftsSucceed += OnGetGiftsSucceed;
        giftProxy.OnGetGiftsFailed += error => OrbLog.Log(LogType.Gift, "Reload Gifts Failed: {0} ({1})", error.Message, error.Code);
    }

    public event Action<GiftResponse>? GiftResponseReceived;
    public event Action<IngameAction>? IngameComInfoReceived;
    public event System.Action? TriggerGift, LastGiftHidden;

    /// <summary>Not yet shown, in the order in which they came.</summary>
    public List<GenericGift> GenericGifts { get; } = [];

    public int OpenedGiftCounter
    {
        get;
        set
        {
            field = Math.Max(0, value);
            if (field == 0) OnLastGiftHide();
        }
    }

    public void OnLastGiftHide() => LastGiftHidden?.Invoke();

    public void ParseIngameComResponse(IngameAction action)
    {
        if (action.giftType == null)
        {
            OrbLog.LogWarning(LogType.Gift, "Gift type is missing from IngameCom response");
            return;
        }
        IngameComInfoReceived?.Invoke(action);
        Keep(action);
    }

    void Keep(IngameAction action)
    {
        if (HasManager(action.giftType!)) return;
        var gift = GenericGift.Of<GenericGift>(action);
        OrbLog.Log(LogType.Gift, "Adding GenericGift: {0} | Given = {1}", gift.Type, gift.Given);
        GenericGifts.Add(gift);
    }

    static bool HasManager(string type) =>
        HourlyGift.TypeOf(type) != HourlyGiftType.None || type.Equals(WelcomeGiftManager.WELCOME_GIFT, StringComparison.OrdinalIgnoreCase)
        || type.Equals(OutOfCoinsGiftManager.OUT_OF_COINS_GIFT, StringComparison.OrdinalIgnoreCase);

    void OnGetGiftsSucceed(GiftResponse response)
    {
        foreach (var gift in response.gifts ?? [])
            if (gift.giftType == null) OrbLog.LogWarning(LogType.Gift, "{0} gift type is missing!", gift.giftName);
            else Keep(gift.ToAction());
        GiftResponseReceived?.Invoke(response);
        ShowGiftsIfNeeded();
    }

    public void ShowGiftsIfNeeded() => _roundPauses.Run(Show);

    void Show()
    {
        // The welcome gift comes afterwards, and brings the others along.
        if (_firstGame.Value.TutorialRunning) return;
        TriggerGift?.Invoke();
        GenericGift[] due = [.. GenericGifts];
        GenericGifts.Clear();
        foreach (var gift in due)
        {
            if (gift.Given) _windowManager.DeferredOpen<WindowGiftController>(parameters: new WindowGiftParameters { Gift = gift });
            else _windowManager.DeferredOpen<WindowNotGivenGiftController>(parameters: new WindowNotGivenGiftParameters { Gift = gift });
            OpenedGiftCounter++;
        }
    }

    public void Clear() => GenericGifts.Clear();
}

public class GiftInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<GiftProxy>();
        Container.Bind<GiftManager>();
        Container.BindWindow<WindowGiftController>("GenericGiftView");
        Container.BindWindow<WindowNotGivenGiftController>("NotGivenGenericGiftView");
    }
}
