using Orb.Bingo.Game;
using Orb.Bingo.Login;
using Orb.Bingo.RateUs;
using Orb.Common.Performance;
using Orb.Framework.Core.PersistenceData;
using Orb.Framework.Core.PersistenceData.Serializers;
using Orb.Framework.Settings;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Services;

public sealed class DeviceTests
{
    [Theory]
    [InlineData(55, "")]
    [InlineData(45, "ThrottlingImminent/TargetFrameRate:30")]
    [InlineData(15, "Throttling/TargetFrameRate:30")]
    public void A_machine_that_is_slow_in_its_first_minute_draws_less(int rate, string expected)
    {
        var warnings = new List<string>();
        var adapter = new PerformanceAdapter((level, what) => warnings.Add($"{level}/{what}:{AppState.FramesPerSecond}"));
        adapter.InitAverageFpsCount(0);
        // Nothing is judged a second time.
        for (var frame = 1; frame < rate * 150; frame++) adapter.Tick(frame / (double)rate);
        Assert.Equal(expected, string.Join(' ', warnings));
        Assert.Equal(expected == "" ? 60 : 30, AppState.FramesPerSecond);

        // A charger makes no slow machine quicker.
        adapter.RespondOnBatteryChange(BatteryStatus.Discharging, .2f);
        adapter.RespondOnBatteryChange(BatteryStatus.Charging, .2f);
        Assert.Equal(expected == "" ? 60 : 30, AppState.FramesPerSecond);
        AppState.FramesPerSecond = 60;
    }

    [Fact]
    public void A_low_battery_halves_the_frames_until_the_charger_is_in()
    {
        var warnings = new List<string>();
        var adapter = new PerformanceAdapter((level, _) => warnings.Add($"{level}:{AppState.FramesPerSecond}"));
        foreach (var (status, level) in new[]
        {
            (BatteryStatus.Discharging, .31f), (BatteryStatus.Discharging, .3f), (BatteryStatus.NotCharging, .25f),
            (BatteryStatus.Discharging, .1f), (BatteryStatus.Charging, .1f), (BatteryStatus.Unknown, 0f),
        }) adapter.RespondOnBatteryChange(status, level);
        Assert.Equal(["ThrottlingImminent:30", "Throttling:30", "None:60"], warnings);
    }

    [Fact]
    public void A_machine_that_runs_out_of_memory_is_told_of_once_to_whoever_listens()
    {
        var (warnings, low) = (new List<string>(), false);
        var adapter = new PerformanceAdapter((level, what) => warnings.Add($"{level}/{what}"), () => low);
        for (var check = 0; check < 6; check++)
        {
            low = check < 4;
            if (check == 2) adapter.InitAverageFpsCount(check * 30);
            adapter.Tick(check * 30);
        }
        Assert.Equal(["ThrottlingImminent/Memory", "ThrottlingImminent/Memory", "None/Memory"], warnings);
    }

    [Theory]
    [InlineData(15, 15, 1, 1, true)]
    [InlineData(15, 15, 2, 0, true)]
    [InlineData(14, 15, 2, 1, false)] // not all his cards
    [InlineData(15, 14, 2, 1, false)] // too late in the countdown
    [InlineData(15, 15, 1, 0, false)] // a newcomer
    public void A_player_who_has_just_bought_all_his_cards_is_asked_once_ever(int cards, int seconds, int starts, int rounds, bool asked)
    {
        using var stage = new ClientStage();
        var game = Fake.Of<IGameManager>(("TimeLeft", _ => seconds));
        game.MaxCardsPlayerCanHave.Value = 15;
        game.PlayedGamesInRow = rounds;
        var (user, login) = (new RateUsUserConfig(), new LoginUserConfig());
        login.AppLaunchCount.Value = starts;
        var thanks = 0;
        var store = Fake.Of<Orb.Framework.RateUs.Managers.IRateUsManager>(("ShowNativeRateUsPopup", _ => ++thanks));
        using var manager = new RateUsManager(game, new RateUsConfig(), user, login, Fake.Of<IInvitations>(), store);
        manager.Initialize();

        for (var round = 0; round < 2; round++)
        {
            game.BoughtCardsCount.Value = 0;
            game.BoughtCardsCount.Value = cards;
        }
        Assert.Equal(asked ? 1 : 0, stage.Windows.Notices.Count);
        Assert.Equal(asked, user.DontShowRatingPopup.Value);
        if (!asked) return;
        stage.Windows.Press("LB_YES");
        Assert.Equal(1, thanks);
        stage.Windows.Press("LB_NO");
        Assert.Equal("LB_RATING_DIALOG_FEEDBACK_TEXT", stage.Windows.Notices[^1].Content);
    }

    [Fact]
    public void The_devices_settings_outlive_the_game_and_notices_follow_the_device()
    {
        var permitted = true;
        var opened = 0;
        var storage = new PersistenceDataService(new BinarySerializer());
        storage.Clear<SettingsServiceData>();
        var device = Fake.Of<IDeviceSettingsAdapter>(("IsNotificationPermitted", _ => permitted), ("OpenNotificationSettings", _ => ++opened));
        using (var service = new SettingsService(storage, new SettingsServiceModel(), device))
        {
            service.SetMusicActive(false);
            service.SetLanguageCode("fr");
            service.SetNotificationsActive(true);
            Assert.Equal(0, opened);
            service.SetNotificationsActive(false);
            Assert.Equal(1, opened);
        }
        permitted = false;
        var model = new SettingsServiceModel();
        using var later = new SettingsService(storage, model, device);
        Assert.Equal((false, true, false, "fr"),
            (model.MusicActive.Value, model.SoundActive.Value, model.NotificationsActive.Value, model.LanguageCode.Value));
    }
}
