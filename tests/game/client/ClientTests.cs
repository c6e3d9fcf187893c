using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using Orb.Bingo.Game;
using Orb.Common.Client;
using Orb.Common.Client.data.tracking;
using Orb.Common.Client.state;
using Orb.Framework.Login.PlatformClient.Handlers.Notify;
using static com.orbalt.common.nio.Protocol;
using SLoadedSync = Orb.Common.Client.SLoadedSync;

namespace Orb.Game.Tests.Client;

public class ClientTests
{
    [Theory]
    [InlineData(0, false, STATE_GAME_ENTRANCE, "ShowWaitingForPlayersPanel()")]
    [InlineData(0, true, STATE_GAME_ENTRANCE, "StartShoppingTimer()")]
    [InlineData(11, false, STATE_GAME_ROUND_END, "SetTimer(5, True, False) ShowWaitingForNextRoundPanel(5)")]
    [InlineData(12, false, STATE_GAME_ROUND_START, "SetTimer(20, False, False) ShowShoppingPanel()")]
    [InlineData(12, true, STATE_GAME_ROUND_START, "SetTimer(20, True, True) ShowShoppingPanel() StartShoppingTimer()")]
    [InlineData(13, false, STATE_GAME_YOU_MOVE, "")]
    [InlineData(16, false, STATE_GAME_ENTRANCE, "ShowWaitingForSuperBingoPanel()")]
    [InlineData(17, false, STATE_FREE, "")]
    public void Whoever_joins_sees_the_rounds_phase(int phase, bool shopping, int state, string calls)
    {
        using var stage = new ClientStage();
        Send(stage,
            new SJoinSuccessfulSync
            { State = phase, BuyRoundCountdown = 5, ShoppingTime = 20, ShoppingStarted = shopping, BingoColor = [3] });
        Assert.Equal((state, calls + (calls == "" ? "" : " ") + "SetBingoColor(3)"), (stage.Client.StateId, string.Join(' ', stage.Calls)));
    }

    static void Send<T>(ClientStage stage, T message) where T : IMessageSync => stage.Service<IMessageSyncSender>().Send(message);

    [Theory]
    [InlineData(1, "LB_SHUTDOWN_IN_1 soon"), InlineData(3, "LB_SHUTDOWN_IN 3 soon"), InlineData(0, "LB_SHUTDOWN_IN 0 soon")]
    public void A_shutdown_is_announced(int minutes, string text)
    {
        using var stage = new ClientStage();
        stage.Process(new SShutdownIn { time = minutes, comment = "soon" });
        Assert.Equal(text, stage.Windows.Notices.Single().Content);
    }

    [Theory]
    [InlineData(LOGIN_FAILED_WORNG_APPLET, "LB_ERROR_DEFAULT"), InlineData(LOGIN_FAILED_BANNED, "LB_ERROR_BANNED_USER"),
     InlineData(LOGIN_FAILED_ERROR_NO_BANKSERVER, "LB_ERROR_NO_BANK_SERVER")]
    [InlineData(LOGIN_FAILED_NO_BANKACCOUNT, "LB_ERROR_NO_BANK_ACCOUNT"), InlineData(LOGIN_FAILED_CLOSED_ROOM, "LB_ERROR_DEFAULT"),
     InlineData(99, "LB_ERROR_DEFAULT")]
    [InlineData(LOGIN_FAILED_ACCESS_DENIED, null), InlineData(LOGIN_FAILED_NOT_A_VIP, null)]
    public void Every_refusal_leads_back_to_the_sign_in(int reason, string? notice)
    {
        using var stage = new ClientStage(STATE_LOADING);
        stage.Process(new SLoginFailed { reason = reason });
        Assert.Equal(notice, stage.Windows.Notices.SingleOrDefault()?.Content);
        if (notice != null) stage.Windows.Press("LB_OK");
        Assert.True(stage.Service<Orb.Bingo.Login.ILoginManager>().ShowLoginDialog);
    }

    [Fact]
    public void Actions_that_wait_for_the_game_run_once_whatever_the_others_do()
    {
        using var stage = new ClientStage(STATE_LOADING);
        var ran = new List<string>();
        stage.Client.RunWhenStarted(() => ran.Add("started"));
        stage.Client.RunAfterPostActions(() => throw new InvalidOperationException("meant to fail"));
        stage.Client.RunAfterPostActions(() => ran.Add("after"));
        Send(stage, new SLoadedSync());
        Send(stage, new SLoadedSync());
        stage.Client.RunWhenStarted(() => ran.Add("at once"));
        Assert.Equal(["after", "started", "at once"], ran);
        Assert.Equal(STATE_FREE, stage.Client.StateId);
    }

    [Fact]
    public void A_load_that_begins_anew_is_reported_once()
    {
        using var stage = new ClientStage(STATE_LOADING);
        stage.Server.Container.Bind<LoadedPlatformNotifyHandler>();
        stage.Service<LoadedPlatformNotifyHandler>().Initialize();
        var cards = new SlowCards();
        stage.Bind<Orb.Bingo.RoomList.Mobile.ICarouselCardFactory>(cards);
        Load();
        Load();
        cards.Loads[0].SetResult();
        Run();
        Assert.Empty(stage.Told);
        cards.Loads[1].SetResult();
        Run();
        Assert.Equal([C_LOADED], stage.Told);

        void Run()
        {
            for (var i = 0; i < 5; i++) stage.World.Step(.1);
        }
        void Load()
        {
            stage.World.AfterFrame(() => _ = stage.Client.ContinueLoading());
            Run();
        }
    }

    sealed class SlowCards : Orb.Bingo.RoomList.Mobile.ICarouselCardFactory
    {
        public List<TaskCompletionSource> Loads { get; } = [];

        public Task PreloadAllModeCards()
        {
            Loads.Add(new());
            return Loads[^1].Task;
        }

        public Task<Orb.Bingo.RoomList.Mobile.ICarouselCardController> LoadCarouselCard(Orb.Bingo.Room.RoomsGroup.RoomsGroup roomsGroup)
            => throw new NotSupportedException();
        public Task<Orb.Bingo.RoomList.Mobile.ICarouselCardController> LoadModeManiaCarouselCard(
            Orb.Bingo.Room.RoomsGroup.ModeRoomGroup modeRoomGroup) => throw new NotSupportedException();
    }

    [Fact]
    public void A_silence_is_told_where_it_counts_and_remembered()
    {
        using var stage = new ClientStage(STATE_LOADING);
        stage.Process(new SSilenced2 { banId = 4, timeRemaining = 61_500, stillSilenced = true, reason = "shouting" });
        Assert.Empty(stage.Windows.Notices);
        Send(stage, new SLoadedSync());
        Assert.Equal("LB_STILL_SILENCED 1:01 shouting", stage.Windows.Notices.Single().Content);
        stage.Process(new SSilenced2 { banId = 5, stealthMode = true },
            new SSilenced2 { banId = 6, lang = LANGUAGE_DE, stillSilenced = true });
        Assert.Single(stage.Windows.Notices);
        Assert.True(stage.Client.IsSilenceUnRead(5));
        stage.Calls.Clear();
        stage.Process(new Msg.Int(S_STOP_SILENCE, 5), new Msg.Int(S_STOP_SILENCE, 4), new Msg.Int(S_STOP_SILENCE, 4));
        Assert.Equal("AddInfoMessage(, LB_STOP_SILENCE, , )", Assert.Single(stage.Calls));
        Assert.Equal([6], stage.Client.silence.Keys);
    }

    [Theory]
    [InlineData("5 minutes:5,1 hour:60", 60, "1 hour"), InlineData("1 Minute,Two 2 minuts,60 Hour", 5, "300 sec"),
     InlineData("x:y,five:5", 5, "five")]
    public void Bans_have_the_operators_names_for_their_length(string names, int minutes, string expected)
    {
        Env.Put("BAN_DURATION", names);
        Assert.Equal(expected, StateCommon.getBanPeriodDesc(minutes));
    }

    [Fact]
    public void The_player_and_the_room_are_known_at_the_next_start_and_the_credential_is_no_plain_text()
    {
        using var stage = new ClientStage();
        var (login, user) = (stage.Service<Orb.Bingo.Login.ILoginManager>(), stage.Service<Orb.Bingo.CurrentUser.ICurrentUserManager>());
        (user.Name, login.PasswordEncrypted) = ("Anna", "secret");
        Env.Put("GAME_SERVER", "localhost");
        stage.Service<Orb.Common.Room.IRoomsManager<Orb.Bingo.Room.IBingoRoom>>().CurrentPort = 7;
        stage.Client.SaveUserData();
        Assert.DoesNotContain("secret", Encoding.UTF8.GetString(Convert.FromBase64String(Preferences.GetText("Pass"))));

        (user.Name, login.PasswordEncrypted) = ("", "");
        stage.Client.LoadUserData();
        Assert.Equal(("Anna", "secret", new RoomListParser.RoomListParserRoom("localhost", 7)),
            (user.Name, login.PasswordEncrypted, Orb.Common.Client.Client.GetSavedRoom()));

        Preferences.Delete("Pass");
        Preferences.Set("PassEncrypted", "older");
        stage.Client.LoadUserData();
        Assert.Equal(("older", false), (login.PasswordEncrypted, Preferences.Has("PassEncrypted")));
        login.PasswordEncrypted = "";
        stage.Client.LoadUserData();
        Assert.Equal("older", login.PasswordEncrypted);

        Preferences.Set("PP_LAST_LOGGED_IN_USER_IDS", "7|9");
        stage.Client.SaveLastLoginId("9");
        Assert.Equal("9|7", Preferences.GetText("PP_LAST_LOGGED_IN_USER_IDS"));
        stage.Client.ResetServerData();
        Assert.Null(Orb.Common.Client.Client.GetSavedRoom());
    }

    [Fact]
    public void Whoever_plays_on_several_servers_is_himself_on_each()
    {
        using var stage = new ClientStage();
        var (login, user) = (stage.Service<Orb.Bingo.Login.ILoginManager>(), stage.Service<Orb.Bingo.CurrentUser.ICurrentUserManager>());
        Preferences.DeleteAll();
        using X509Certificate2 friend = Certificate(), other = Certificate();
        // Who is known there, and who he becomes. A server that has moved has the same key.
        foreach (var (server, key, known, becomes) in new (string?, X509Certificate2?, string, string)[]
            {
                (null, null, "", "Anna"), ("friend.example", friend, "", "Bea"), ("other.example", other, "", "Cleo"),
                (null, null, "Anna", "Anna"), ("moved.example", friend, "Bea", "Bea"), ("friend.example", other, "Cleo", "Cleo"),
                ("big.example", null, "", "Dora"), ("moved.example", friend, "Bea", ""), ("moved.example", friend, "", "Emma"),
                ("big.example", null, "Dora", "Dora"), (null, null, "Anna", "Anna"),
            })
        {
            ServerTrust.Local = key;
            Orb.Common.Client.Client.ChooseLogin(server == null ? null : new Uri($"https://{server}/"));
            (user.Name, login.PasswordEncrypted) = ("", "");
            stage.Client.LoadUserData();
            Assert.Equal((known, known), (user.Name, login.PasswordEncrypted));
            user.Name = login.PasswordEncrypted = becomes;
            if (becomes == "") Orb.Common.Client.Client.ForgetLogin();
            else stage.Client.SavePlayer();
        }
        ServerTrust.Local = null;

        static X509Certificate2 Certificate()
        {
            using var key = ECDsa.Create();
            var names = new SubjectAlternativeNameBuilder();
            foreach (var host in new[] { "friend", "other", "moved" }) names.AddDnsName(host + ".example");
            var request = new CertificateRequest("CN=friends", key, HashAlgorithmName.SHA256) { CertificateExtensions = { names.Build() } };
            return request.CreateSelfSigned(DateTimeOffset.UtcNow, DateTimeOffset.UtcNow.AddDays(1));
        }
    }

    [Fact]
    public void Whoever_wants_to_leave_is_asked_once_each_time()
    {
        using var stage = new ClientStage(STATE_GAME_ENTRANCE);
        for (var time = 1; time <= 2; time++)
        {
            stage.Client.ShowLeaveDialog();
            stage.Client.ShowLeaveDialog();
            Assert.Equal(time, stage.Windows.Notices.Count);
            stage.Windows.Press("LB_YES");
            stage.Client.Run();
            Assert.Equal([C_LEAVE_GAME], stage.Told);
        }
    }

    [Fact]
    public void Long_games_are_kept_in_one_setting()
    {
        using var stage = new ClientStage();
        stage.Service<Orb.Common.Room.IRoomsManager<Orb.Bingo.Room.IBingoRoom>>().CurrentPort = 21;
        stage.Process(new SParam { key = "USER_CFG_OPEN_LONG_GAMES", value = "21:5|21:6|x" }, new Msg.Int(S_REMOVE_GAME, 5));
        Assert.Equal("21:6|x", Env.GetString("USER_CFG_OPEN_LONG_GAMES"));
        Assert.Equal([C_SET_USER_VALUE], stage.Told);
    }

    [Fact]
    public void What_the_player_does_first_is_noted_once()
    {
        using var stage = new ClientStage();
        Tracker.SetFirstFlagValue(3, true);
        Tracker.SetFirstFlagValue(1, true);
        Tracker.SetFirstFlagValue(9, false);
        Assert.Equal("0101", Env.GetString("USER_CFG_TRACKER_FIRST_FLAGS"));

        var today = DateTimeOffset.UtcNow.ToUnixTimeSeconds() / 86400;
        Env.Put("USER_CFG_STATS_PLAYED_STAKES", "5:19000");
        void Buy(int price) => Tracker.BingoPurchaseCard(false, price, 1, false, false, false);
        Buy(50000);
        Buy(20000);
        stage.Client.Run();
        _ = stage.Told;
        Buy(50000);
        stage.Client.Run();
        Assert.Empty(stage.Told);
        Assert.Equal($"5:{today};2:{today}", Env.GetString("USER_CFG_STATS_PLAYED_STAKES"));
    }

    [Fact]
    public void Calls_for_help_and_the_first_empty_purse_are_noted()
    {
        using var stage = new ClientStage();
        for (var i = 0; i < 2; i++)
        {
            Tracker.CallAdminButton();
            Tracker.GlobalNoCreditsShown(0);
            Tracker.ButtonPressedBingo(TrackingButton.NAVIGATION_ADDFUNDS);
        }
        stage.Client.Run();
        Assert.Equal((2, true, "000001"),
            (Env.GetInt("USER_CFG_ADMINCALLS", 0), Env.GetBoolean("USER_CFG_STATS_OOM_OVERLAY_SEEN"),
                Env.GetString("USER_CFG_TRACKER_FIRST_FLAGS")));
        Assert.Equal(4, stage.Told.Length);
        Assert.Matches("^[0-9A-F]{16}$", Tracker.GetLastTrackingTag());
    }

    [Fact]
    public void Settings_of_the_player_reach_the_server_when_they_change()
    {
        using var stage = new ClientStage();
        Assert.Null(Env.SetUserValue("USER_CFG_X", 1));
        Assert.Equal(1, Env.SetUserValue("USER_CFG_X", 1));
        Env.SetUserValue("USER_CFG_X", 1, force: true);
        Env.SetUserValue("USER_CFG_X", null);
        stage.Client.Run();
        Assert.Equal([C_SET_USER_VALUE, C_SET_USER_VALUE], stage.Told);
        Assert.Throws<ArgumentException>(() => Env.SetUserValue("SESSION_X", 1));
    }
}
