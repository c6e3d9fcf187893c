using Orb.Common.Client;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Core.Url;
using Orb.Framework.RateUs.Adapters;
using Orb.Framework.RateUs.Configs;
using Orb.Framework.SharedSignals.AnalyticsSignals;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;

namespace Orb.Framework.RateUs
{
    public enum InternalPopupBehaviour { ShowStore = 0, ShowNativePopup = 1 }

    /// <summary>The player has given stars in a window of the game.</summary>
    public class RateUsSendedSignal : Signal
    {
        public int EnabledStarsCount { get; set; }
        public InternalPopupBehaviour InternalPopupBehaviour { get; set; }
        public override void Clear() => (EnabledStarsCount, InternalPopupBehaviour) = (0, InternalPopupBehaviour.ShowStore);
    }

    public class FeedbackSendedSignal : Signal
    {
        public string Body { get; set; } = "";
        public override void Clear() => Body = "";
    }

    /// <summary>Too few stars for the store: somebody may ask the player what is wrong.</summary>
    public class TryShowFeedbackPopupSignal : Signal;

    /// <summary>Comes with a build for a store.</summary>
    public class RateUsSettings
    {
        public string AppIdentifier { get; init; } = "";
    }

    /// <summary>For applications that count over several starts.</summary>
    public class RateUsPropertyUserConfig : PropertyUserConfig
    {
        [UserConfigProperty("USER_CFG_PLAYED_GAMES_IN_A_ROW", false, false)]
        public ReactiveProperty<int> PlayedGamesInARow { get; } = new(0);
    }

    public class RateUsDataConfig : Config
    {
        [Config(Name = "MINIMUM_STARS_FOR_STORE_REDIRECT")]
        public int MinimumStarsForStoreRedirect { get; set; } = 4;
    }
}

namespace Orb.Framework.RateUs.Configs
{
    public class RateUsConfig : Config
    {
        [Config(Name = "FEEDBACK_EMAIL_ADDRESS")]
        public string FeedBackEmailAddress { get; set; } = "";
    }
}

namespace Orb.Framework.RateUs.Adapters
{
    /// <summary>The store that the game came from.</summary>
    public interface IRateUsAdapter
    {
        bool IsNativeRateUsPopupAvailable { get; }
        void ShowNativeRateUsPopup();
        void OpenStore();
        void SendFeedback(string subject, string text);
    }

    public abstract class RateUsAdapter(IUrlHelper _urlHelper, RateUsConfig _config, RateUsSettings _settings) : IRateUsAdapter
    {
        public virtual bool IsNativeRateUsPopupAvailable => false;

        /// <summary>With a place for the name by which the store knows the game.</summary>
        protected abstract string GetRateUsLink { get; }
        public virtual void ShowNativeRateUsPopup() { }
        public virtual void OpenStore() => _urlHelper.OpenUrl(string.Format(GetRateUsLink, _settings.AppIdentifier));

        public void SendFeedback(string subject, string text)
        {
            if (_config.FeedBackEmailAddress == "") return;
            _urlHelper.OpenUrl(
                $"mailto:{_config.FeedBackEmailAddress}?subject={_urlHelper.MyEscapeURL(subject)}&body={_urlHelper.MyEscapeURL(text)}");
        }
    }

    /// <summary>There is no store here, and so a word of thanks stands in for the review.</summary>
    public class DesktopRateUsAdapter(IUrlHelper urlHelper, RateUsConfig config) : RateUsAdapter(urlHelper, config, new())
    {
        const int Width = 260;

        public override bool IsNativeRateUsPopupAvailable => true;
        protected override string GetRateUsLink => "";
        public override void OpenStore() => ShowNativeRateUsPopup();
        public override void ShowNativeRateUsPopup()
            => Notice.Open("LB_RATING_DIALOG_TITLE", Text("LB_RATING_DIALOG_THANKS"), Width, Notice.Ok());
    }
}

namespace Orb.Framework.RateUs.Managers
{
    public interface IRateUsManager
    {
        void ShowNativeRateUsPopup();
    }

    /// <summary>Takes ratings to the store, and what a player has to say to the operator.</summary>
    public class RateUsManager(
        IRateUsAdapter _adapter,
        RateUsDataConfig _config,
        Bingo.RateUs.RateUsUserConfig _userConfig,
        ISignalSender _signalSender,
        ISignalSubscriber _signalSubscriber) : IRateUsManager, IInitializable, IDisposable
    {
        const string FeedbackEmailSubject = "[TestUser]";

        public void Initialize()
        {
            _signalSubscriber.Subscribe<RateUsSendedSignal>(OnRated);
            _signalSubscriber.Subscribe<FeedbackSendedSignal>(OnFeedback);
        }

        public void Dispose() => _signalSubscriber.UnsubscribeAll(this);

        public void ShowNativeRateUsPopup()
        {
            if (_adapter.IsNativeRateUsPopupAvailable) _adapter.ShowNativeRateUsPopup();
        }

        void OnRated(RateUsSendedSignal rated)
        {
            if (rated.EnabledStarsCount < _config.MinimumStarsForStoreRedirect) _signalSender.SendEmpty<TryShowFeedbackPopupSignal>();
            else
            {
                _userConfig.DontShowRatingPopup.Value = true;
                if (rated.InternalPopupBehaviour == InternalPopupBehaviour.ShowNativePopup && _adapter.IsNativeRateUsPopupAvailable)
                    _adapter.ShowNativeRateUsPopup();
                else _adapter.OpenStore();
            }
            var signal = _signalSender.GetSignal<RatingSubmittedSignal>();
            signal.Rating = rated.EnabledStarsCount;
            _signalSender.Send(signal);
        }

        void OnFeedback(FeedbackSendedSignal signal) => _adapter.SendFeedback(FeedbackEmailSubject, signal.Body);
    }
}
