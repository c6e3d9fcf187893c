using Orb.Bingo.Backgrounds;
using Orb.Common.Client;
using Orb.Common.WheelOfFortune;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.RetentionCalendar;

/// <summary>The calendar as its controller fills it, without a game around it.</summary>
static class SampleWindow
{
    [ViewSample("RetentionCalendarWindow")]
    static void Sample(Node node)
    {
        var container = new Container();
        container.BindInstance<ILocalizationManager>(LocalizationManager.Instance);
        container.BindInstance(new RetentionCalendarConfig
        { EnableDailyBonusTimer = true, EnableUIActivityRequirement = true });
        container.BindInert<IAssetBundleBackgrounds>();
        container.BindInert<IRetentionCalendarManager>();
        container.BindInert<IWheelOfFortuneManager>();
        container.BindInert<IWindowManager>();
        container.Bind<RetentionCalendarItemFactory>();
        container.Bind<RetentionCalendarAwardManager>();
        var controller = new RetentionCalendarWindowController();
        container.Inject(controller);

        var view = node.Get<RetentionCalendarWindowView>()!;
        IWindowManipulation window = controller;
        window.ApplyInputData(
            RetentionCalendarWindowParameters.Of(SampleCalendar.Create(streak: 9), isFirstTime: false));
        window.PrepareView(view);
        window.ApplyView(view);
        view.SetBackground(Templates.Build("background/51/Background")!.Get<BackgroundView>()!);
        controller.Forget();
        window.Open(null);
    }
}
