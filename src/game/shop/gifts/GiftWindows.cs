using Orb.Bingo.Tutorial.Old;
using Orb.Common.Util;
using Orb.Framework.Core.AssetDownloading;
using Orb.Framework.Core.Signals;
using Orb.Framework.SharedSignals.AnalyticsSignals;
using Orb.Framework.WindowSystem;

namespace Orb.Common.Gift
{
    /// <summary>The look of gifts whose words and pictures come from the server.</summary>
    public abstract class GiftViewBase<TModel> : WindowView<TModel> where TModel : class, IWindowModel, new()
    {
        internal GiftSheet Sheet { get; private set; } = null!;

        protected static Node BuildGift<TView>() where TView : GiftViewBase<TModel>, new()
        {
            var view = Build<TView>("", GiftSheet.Width, GiftSheet.Height);
            view.Sheet = GiftSheet.Build(view.Look.Content);
            view.Sheet.Thanks.Clicked += view.InitiateWindowClosing;
            return view.Node;
        }

        protected void Show(GenericGift gift, bool given)
        {
            Look.Title = GiftSheet.Capital(Text("LB_GIFT_WINDOW_EXTRA_GIFT"));
            Sheet.Show(gift.HeaderText, gift.GiftName, gift.BodyText);
            if (given) Sheet.ShowSum(gift.Credits, gift.PlayerBalance);
            Sheet.Thanks.SetText(Text(given ? "LB_GIFT_WINDOW_BUTTON_THANKS" : "LB_OK"));
        }

        protected static GenericGift Example(bool given)
        {
            var key = given ? "LB_SERVER_GIFT_WELCOME_" : "LB_SERVER_GIFT_REFUSED_";
            return new()
            {
                Given = given, Credits = 10_000_000, HeaderText = Text(key + "HEADER"), GiftName = Text(key + "NAME"),
                BodyText = Text(key + "TEXT")
            };
        }
    }

    /// <summary>Fetches the pictures of a gift, and counts its window until it is closed.</summary>
    public abstract class GiftControllerBase<TView, TModel> : WindowController<TView, TModel> where TView : GiftViewBase<TModel>
        where TModel : class, IWindowModel, new()
    {
        [Inject] protected readonly IGiftManager GiftManager = null!;
        [Inject] protected readonly ISignalSender SignalSender = null!;
        [Inject] readonly GiftConfig _giftConfig = null!;
        [Inject] readonly IAssetDownloader<Sprite> _loader = null!;

        protected abstract GenericGift? Gift { get; }

        protected override void OnApplyView(TView view)
        {
            base.OnApplyView(view);
            if (Gift is { } gift) view.Sheet.Load(_loader, Address(gift.HeaderImage), Address(gift.GiftImage));
        }

        string? Address(string? image) => string.IsNullOrEmpty(image) ? null : _giftConfig.AddressOf(image);

        protected override void OnCloseView(TView view)
        {
            view.Sheet.SendCoins();
            base.OnCloseView(view);
            GiftManager.OpenedGiftCounter--;
            if (Gift != null) TellClosed();
        }

        protected virtual void TellClosed()
        {
            var signal = SignalSender.GetSignal<BonusClaimedSignal>();
            signal.GiftType = "genericgift";
            SignalSender.Send(signal);
        }
    }

    public class WindowGiftParameters : IWindowParameters
    {
        public GenericGift? Gift { get; set; }
    }

    public class WindowGiftModel : ParameterizedWindowModel<WindowGiftParameters>;

    [WindowLayer(WindowLayer.PopUp)]
    public class WindowGiftController : GiftControllerBase<WindowGiftView, WindowGiftModel>
    {
        protected override GenericGift? Gift => Model.Parameters.Gift;
    }

    public class WindowGiftView : GiftViewBase<WindowGiftModel>
    {
        [ViewTemplate("GenericGiftView")]
        static Node Build() => BuildGift<WindowGiftView>();

        protected override void OnApplyModel(WindowGiftModel model)
        {
            if (model.Parameters.Gift is { } gift) Show(gift, gift.Given);
        }
        protected override void OnShowEndEvent() => Sheet.Celebrate();

        [ViewSample("GenericGiftView")]
        static void Sample(Node node) => Show(node, new WindowGiftParameters { Gift = Example(true) });
    }

    public class WindowNotGivenGiftParameters : IWindowParameters
    {
        public GenericGift? Gift { get; set; }
    }

    public class WindowNotGivenGiftModel : ParameterizedWindowModel<WindowNotGivenGiftParameters>;

    [WindowLayer(WindowLayer.PopUp)]
    public class WindowNotGivenGiftController : GiftControllerBase<WindowNotGivenGiftView, WindowNotGivenGiftModel>
    {
        protected override GenericGift? Gift => Model.Parameters.Gift;
    }

    public class WindowNotGivenGiftView : GiftViewBase<WindowNotGivenGiftModel>
    {
        [ViewTemplate("NotGivenGenericGiftView")]
        static Node Build() => BuildGift<WindowNotGivenGiftView>();

        protected override void OnApplyModel(WindowNotGivenGiftModel model)
        {
            if (model.Parameters.Gift is { } gift) Show(gift, given: false);
        }

        [ViewSample("NotGivenGenericGiftView")]
        static void Sample(Node node) => Show(node, new WindowNotGivenGiftParameters { Gift = Example(false) });
    }
}

namespace Orb.Common.Gift.Welcome
{
    public class WindowWelcomeGiftParameters : IWindowParameters
    {
        public WelcomeGift? Gift { get; set; }
    }

    public class WindowWelcomeGiftModel : ParameterizedWindowModel<WindowWelcomeGiftParameters>;

    /// <summary>What waits for the welcome gift goes on when its window closes, whatever it said.</summary>
    public abstract class WelcomeGiftControllerBase<TView> : GiftControllerBase<TView, WindowWelcomeGiftModel>
        where TView : WelcomeGiftViewBase
    {
        protected override GenericGift? Gift => Model.Parameters.Gift;

        protected override void TellClosed() => SignalSender.SendEmpty<WelcomeGiftStepPassedSignal>();
    }

    [WindowLayer(WindowLayer.PopUp)] public class WindowWelcomeGiftController : WelcomeGiftControllerBase<WindowWelcomeGiftView>;

    [WindowLayer(WindowLayer.PopUp)]
    public class WindowNotGivenWelcomeGiftController : WelcomeGiftControllerBase<WindowNotGivenWelcomeGiftView>;

    /// <summary>The tutorial points at its parts.</summary>
    public abstract class WelcomeGiftViewBase : GiftViewBase<WindowWelcomeGiftModel>
    {
        protected abstract bool Given { get; }

        protected override void OnApplyModel(WindowWelcomeGiftModel model)
        {
            if (model.Parameters.Gift is { } gift) Show(gift, Given);
            TutorialBase.AddObjectToOperate("welcomeGiftButtonOk", Sheet.Thanks);
            TutorialBase.AddObjectToOperate("welcomeGiftButtonClose", CloseWindowButton!);
            TutorialBase.AddObjectToOperate("welcomeGiftDialog", this);
        }

        protected static WindowWelcomeGiftParameters Sample(bool given)
        {
            var gift = Example(given);
            return new()
            {
                Gift = new()
                {
                    Given = given, Credits = gift.Credits, HeaderText = gift.HeaderText, GiftName = gift.GiftName, BodyText = gift.BodyText
                }
            };
        }
    }

    public class WindowWelcomeGiftView : WelcomeGiftViewBase
    {
        protected override bool Given => true;

        [ViewTemplate("WelcomeGiftView")]
        static Node Build() => BuildGift<WindowWelcomeGiftView>();

        protected override void OnShowEndEvent() => Sheet.Celebrate();

        [ViewSample("WelcomeGiftView")]
        static void Sample(Node node) => Show(node, Sample(true));
    }

    public class WindowNotGivenWelcomeGiftView : WelcomeGiftViewBase
    {
        protected override bool Given => false;

        [ViewTemplate("NotGivenWelcomeGiftView")]
        static Node Build() => BuildGift<WindowNotGivenWelcomeGiftView>();

        [ViewSample("NotGivenWelcomeGiftView")]
        static void Sample(Node node) => Show(node, Sample(false));
    }
}

namespace Orb.Common.Gift.OutOfCoins
{
    public class WindowOutOfCoinsGiftParameters : IWindowParameters
    {
        public OutOfCoinsGift? OutOfCoinsGift;
    }

    public class WindowOutOfCoinsGiftModel : ParameterizedWindowModel<WindowOutOfCoinsGiftParameters>;

    [WindowLayer(WindowLayer.PopUp)]
    public class WindowOutOfCoinsGiftController : WindowController<WindowOutOfCoinsGiftView, WindowOutOfCoinsGiftModel>
    {
        [Inject] readonly GiftConfig _giftConfig = null!;
        [Inject] readonly IAssetDownloader<Sprite> _loader = null!;

        protected override void OnApplyView(WindowOutOfCoinsGiftView view)
        {
            base.OnApplyView(view);
            if (Model.Parameters.OutOfCoinsGift?.GiftImage is { Length: > 0 } image)
                view.Sheet.Load(_loader, _giftConfig.AddressOf(image), null, useCache: null);
        }

        protected override void OnCloseView(WindowOutOfCoinsGiftView view)
        {
            view.Sheet.SendCoins();
            base.OnCloseView(view);
        }
    }

    public class WindowOutOfCoinsGiftView : GiftViewBase<WindowOutOfCoinsGiftModel>
    {
        [ViewTemplate("OutOfCoinsGiftView")]
        static Node Build() => BuildGift<WindowOutOfCoinsGiftView>();

        protected override void OnApplyModel(WindowOutOfCoinsGiftModel model)
        {
            Look.Title = Text("LB_OUT_OF_COINS_GIFT_WINDOW_TITLE");
            Sheet.Thanks.SetText(Text("LB_GIFT_WINDOW_BUTTON_THANKS"));
            if (model.Parameters.OutOfCoinsGift is not { } gift) return;
            Sheet.Show(null, null, gift.BodyText);
            Sheet.ShowSum(gift.Credits, gift.PlayerBalance);
        }

        [ViewSample("OutOfCoinsGiftView")]
        static void Sample(Node node) => Show(node, new WindowOutOfCoinsGiftParameters
        {
            OutOfCoinsGift = new() { Credits = 5_000_000, PlayerBalance = 120_000, BodyText = Text("LB_SERVER_GIFT_HELP_TEXT") },
        });
    }
}
