using System.Globalization;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Statistics;
using Orb.Bingo.IAP;
using Orb.Bingo.Login;
using Orb.Bingo.RateUs;
using Orb.Common.Push;
using Orb.Common.Room;
using Orb.Framework.Advertising;
using Orb.Framework.Analytics;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using DaubingMode = Orb.Bingo.Game.DaubingMode;
using Shared = Orb.Framework.SharedSignals.AnalyticsSignals;

namespace Orb.Bingo.Analytics.AppsFlyer;

public enum LogType { AppsFlyer = 0 }

/// <summary>The service that tells an operator which campaign brought a player, and what became of him.</summary>
public interface IAttributionService
{
    void SetCustomerUserId(string id);
    void SendEvent(string name, IReadOnlyDictionary<string, string> parameters);
}

/// <summary>Nothing leaves this machine: what would be reported goes to the log file.</summary>
public class LoggedAttribution : IAttributionService
{
    public void SetCustomerUserId(string id) => OrbLog.Log(LogType.AppsFlyer, "The player is {0}", id);

    public void SendEvent(string name, IReadOnlyDictionary<string, string> parameters) => OrbLog.Log(LogType.AppsFlyer,
        "AppsFlyer sends {0} | data: {1}", name, string.Join(';', parameters.Select(p => $"{p.Key}={p.Value}")));
}

/// <summary>Which signals are reported, under which name and with which parameters.</summary>
public class AppsFlyerAdapter(IAttributionService _service) : IAnalyticsAdapter
{
    const string Auto = "Auto", Manual = "Manual";

    static readonly Dictionary<string, string> spins = new()
    {
        ["classic"] = "af_free_spin", ["silver"] = "af_silver_spin", ["golden"] = "af_golden_spin", ["diamond"] = "af_diamond_spin",
    };

    ISignalSubscriber _subscriber = null!;
    bool _firstLoginSent;

    public void Init(ISignalSubscriber subscriber)
    {
        _subscriber = subscriber;
        Report<Advertisement.RewardedVideoClickedSignal>("af_ad_click");
        Report<InterstitialAdShowSucceededSignal>("af_ad_watched", _ => [("af_adrev_ad_type", "interstitial")]);
        Report<RewardedVideoAdRewardedSignal>("af_ad_watched", _ => [("af_adrev_ad_type", "adclick")]);
        Report<Shared.BonusClaimedSignal>("af_bonus_claimed", s => [("af_content_type", s.GiftType)]);
        Report<Shared.ClanCreatedSignal>("af_create_club");
        Report<CurrentUser.Coins.CoinsSpentSignal>("af_spent_credits", s => [("af_price", s.Price), ("af_content_type", s.ContentType)]);
        Report<Game.CardsBoughtSignal>("af_first_card_bought",
            s => [("af_price", s.CardValue), ("af_content_type", Mode(s.DaubingMode)), ("af_quantity", s.NumberBought)], s => s.FirstTime);
        Report<Game.Card.FirstNumberDaubedSignal>("af_first_number_daubed",
            s => [("af_content_type", s.DaubingMode == DaubingMode.AutoScratch ? Auto : Manual)]);
        Report<FirstRoomEnteredSignal>("af_first_room_entered",
            s => [("af_price", s.RoomValue), ("af_content_type", s.IsAuto ? Auto : Manual)]);
        Report<Game.EndOfRoundSignal>("af_first_round_finished", when: s => s.FirstTime);
        Report<LevelUpSignal>(s => "af_level_" + s.Level.ToString(CultureInfo.InvariantCulture));
        Report<OpenedFromNotificationSignal>("af_opened_from_pushnotification");
        Report<PurchaseStartedSignal>("af_purchase", s => [("af_content_id", s.ProductId)]);
        Report<PurchaseVerificationReceivedSignal>("af_purchase", s =>
        [
            ("af_currency", s.Product?.ProductMetadata?.IsoCurrencyCode), ("af_revenue", s.Product?.ProductMetadata?.LocalizedPrice),
            ("af_content_id", s.Product?.Definition.Id),
        ]);
        Report<RatingSubmittedSignal>("af_rate", s => [("af_rating_value", s.Rating)]);
        Report<DeepLinks.ReEngagedSignal>("af_re_engage_reactivated", s => [("af_description", s.Url)]);
        Report<RegistrationFinishedSignal>("af_complete_registration",
            s => [("af_registration_method", s.LoginType == LoginTypeEnum.Facebook ? "Facebook" : "Orbalt")]);
        Report<Shared.TutorialFinishedSignal>("af_tutorial_completion");
        // The operator doesn't know other wheels.
        Report<Shared.WheelOfFortuneSpinSignal>(s => spins.GetValueOrDefault(s.WheelName));
        Report<CurrentUserStatisticsUpdatedSignal>("af_first_login", when: s => s.FirstTime && !_firstLoginSent && (_firstLoginSent = true));
    }

    static string? Mode(DaubingMode mode)
    {
        if (mode is DaubingMode.AutoScratch or DaubingMode.Manual) return mode == DaubingMode.Manual ? Manual : Auto;
        OrbLog.LogError(LogType.AppsFlyer, "Wrong DaubingMode was received: {0}", mode);
        return null;
    }

    void Report<T>(string name, Func<T, (string, object?)[]>? fill = null, Func<T, bool>? when = null) where T : Signal
        => Report(s => when?.Invoke(s) == false ? null : name, fill);

    /// <summary>Without a name nothing is reported; nor are parameters without a value.</summary>
    void Report<T>(Func<T, string?> name, Func<T, (string Name, object? Value)[]>? fill = null) where T : Signal =>
        _subscriber.Subscribe<T>(signal =>
        {
            if (name(signal) is not { } known) return;
            _service.SendEvent(known, (fill?.Invoke(signal) ?? []).Where(p => p.Value != null)
                .ToDictionary(p => p.Name, p => Convert.ToString(p.Value, CultureInfo.InvariantCulture)!));
        });
}
