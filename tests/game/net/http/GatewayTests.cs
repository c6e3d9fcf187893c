using Orb.Bingo.InGameCom;
using Orb.Bingo.Login;
using Orb.Bingo.RetentionCalendar;
using Orb.Bingo.Room;
using Orb.Common.AppleSignIn;
using Orb.Common.Client;
using Orb.Common.Client.nio.ingamecom;
using Orb.Common.Gift;
using Orb.Common.Gift.Hourly;
using Orb.Common.Guest;
using Orb.Common.Push;
using Orb.Common.Room;
using Orb.Common.Util.support;
using Orb.Framework.HttpClient;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Net.Http;

public sealed class GatewayTests : IDisposable
{
    readonly ClientStage stage = new(Protocol.STATE_LOADING);
    readonly FakeWeb web = FakeWeb.New();
    readonly InGameComConfig config = new() { InGameComUrl = "http://web/a?" };

    public GatewayTests()
    {
        stage.Bind<IHttpClient>((IHttpClient)(object)web);
        stage.Bind(config);
        stage.Bind(new OneSignalConfig());
        stage.Bind(new WebAuthInfo(20));
        stage.Bind<OneSignalManager>(new Push(stage.Calls));
        Note<IGiftManager>();
        Note<IHourlyGiftManager>();
        Note<IGuestEngine>();
        Note<IRetentionCalendarManager>();
        stage.Bind<IAppleSignInManager>(new Apple(stage.Calls));
        // What the sign-in hears, as "Message field=value".
        stage.Service<IMessageSubscriber>().Subscribe<IMessageSync>(m => stage.Calls.Add(m.GetType().Name + string.Concat(m.GetType()
            .GetFields()
            .Where(f => f.GetValue(m) is not (null or false)).OrderBy(f => f.Name, StringComparer.Ordinal)
            .Select(f => $" {f.Name}={f.GetValue(m)}"))));
    }

    public void Dispose() => stage.Dispose();

    void Note<T>() where T : class => stage.Bind(ClientStage.Notes.Of<T>(stage.Calls));

    sealed class Push(List<string> calls) : OneSignalManager
    {
        public override void ScheduleNotification(PushNotification notification) => calls.Add($"Schedule({notification.Type:d})");
        public override void CancelNotifications(ScheduledNotificationType type) => calls.Add($"Cancel({type:d})");
    }

    /// <summary>Fails unless there is a text.</summary>
    sealed class Apple(List<string> calls) : IAppleSignInManager
    {
        public bool Enabled => true;
        public SkiaSharp.SKColor ButtonColor => default;
        public void Login(System.Action? onSuccess, System.Action? onFail) { }

        public void OnLoginFailed(string? error)
        {
            calls.Add($"OnLoginFailed({error})");
            ArgumentNullException.ThrowIfNull(error);
        }
    }

    string Run(string? answer, short parent = 0, string url = "x=1", bool encrypted = false)
    {
        web.Answer = answer;
        stage.Calls.Clear();
        Container.Root.Create<Ingamecom>().run(new SIngameComCallSync { ParentMsgId = parent, Url = url, Encrypted = encrypted });
        return string.Join("; ", stage.Calls);
    }

    static string Answer(params string[] actions)
        => $"<?xml version=\"1.0\"?><response>{string.Concat(actions.Select(a => $"<action>{a}</action>"))}</response>";

    static string Type(string type, string fields = "") => $"<type>{type}</type>{fields}";

    [Theory]
    [InlineData(null, "x=1", false, "https://web/a?x=1")]
    [InlineData(null, "x=1", true, "https://web/a?params=x=1")]
    [InlineData("_RC", "x=1", false, "https://web/a?x=1")]
    [InlineData("_OTHER", "x=1", false, "https://other/?x=1")]
    [InlineData("_UNKNOWN", "", false, "https://web/a?")]
    public void The_address_is_the_servers_own_by_the_secure_way(string? postfix, string url, bool encrypted, string expected)
    {
        config.InGameComRCUrl = "";
        Env.Put("URL_INGAMECOM_OTHER", "other/?");
        Configuration.Set("URL_INGAMECOM_POSTFIX", postfix!);
        try { Run(Answer(), url: url, encrypted: encrypted); }
        finally { Configuration.Set("URL_INGAMECOM_POSTFIX", null!); }
        Assert.Equal(expected, web.Requests.Single().Uri);
        Assert.Equal(("20", false),
            (web.Requests[0].Headers["orb-context-gameid"], web.Requests[0].Headers.ContainsKey("Orb-Context-Authentication-Token")));
    }

    [Theory]
    [InlineData("registerResult", "<result>1</result><encryptedPassword>p</encryptedPassword>",
        "GuestRegisterResultSync EncryptedPassword=p Retry=True Success=True")]
    [InlineData("registerResult",
        "<result>0</result><retry>2</retry><errorMessage>no</errorMessage><encryptedPassword>p</encryptedPassword>",
        "GuestRegisterResultSync ErrorMessage=no")]
    [InlineData("registerResult", "<result>0</result><retry>1</retry>", "GuestRegisterResultSync Retry=True")]
    [InlineData("loginResult", "<result>true</result><message>no</message>", "IngameLoginResultSync ErrorMsg=no")]
    [InlineData("login Result", "<result>1</result><encryptedPassword>p</encryptedPassword>",
        "IngameLoginResultSync EncryptedPassword=p Success=True")]
    [InlineData("ssoLoginResult", "<result>1</result><name>Ann</name><showErrorMessage>2</showErrorMessage>",
        "SSOLoginResultSync NameAlreadyRegistered=True UserName=Ann")]
    [InlineData("ssoRegisterResult", "<result>0</result><showErrorMessage>1</showErrorMessage>", "SSORegisterResultSync ShowError=True")]
    [InlineData("requestCredentialsResult", "<result>1</result>", "SCredentialRequestResultSync Success=True")]
    [InlineData("createGuestResult", "<result>1</result><name>Ann</name><encryptedPassword>p</encryptedPassword>",
        "CreateGuestResult(True, Ann, p)")]
    [InlineData("timedGiftTimer", "<giftType>woftimed</giftType><remainingTimeNextClaim>0</remainingTimeNextClaim>",
        "SetGiftTimer(0, WofTimed); Cancel(1)")]
    [InlineData("timedGiftTimer", "<giftType>new</giftType><remainingTimeNextClaim> 1 </remainingTimeNextClaim>",
        "SetGiftTimer(1, None); Schedule(1)")]
    [InlineData("gift", "<giftType>welcome</giftType><name>n</name><message>m</message>",
        "ParseIngameComResponse(Action type: gift - n, message= m)")]
    [InlineData("calendargift", "", "SendRequest()")]
    [InlineData("disregard", "<errorMessage>no</errorMessage>", "OnLoginFailed(no)")]
    [InlineData("loginresult", "<result>1</result>", "")]
    [InlineData("15", "", "")]
    public void Each_action_reaches_whoever_waits_for_it(string type, string fields, string expected)
        => Assert.Equal(expected, Run(Answer(Type(type, fields))));

    [Theory]
    [InlineData(Protocol.C_FACEBOOK_LOGIN, "SSOLoginResultSync ShowError=True")]
    [InlineData(Protocol.C_APPLE_LOGIN, "SSOLoginResultSync ShowError=True")]
    [InlineData(Protocol.C_FACEBOOK_REGISTER, "SSORegisterResultSync ShowError=True")]
    [InlineData(Protocol.C_REQUEST_CREDENTIALS, "SCredentialRequestResultSync ShowError=True")]
    [InlineData(Protocol.C_GUEST_REGISTER, "GuestRegisterResultSync Retry=True")]
    [InlineData(Protocol.C_INGAME_LOGIN, "IngameLoginResultSync ErrorMsg=Internal server error Retry=True")]
    [InlineData(Protocol.C_CREATE_GUEST, "CreateGuestResult(False, , )")]
    [InlineData(301, "")]
    public void Who_waits_for_a_call_that_fails_is_refused(short parent, string expected)
    {
        Assert.Equal(expected, Run(null, parent));
        Assert.Equal(expected, Run("<html></html>", parent));
        Assert.Equal(expected, Run("<?xml version=\"1.0\"?><!DOCTYPE a [<!ENTITY b \"c\">]><response>&b;</response>", parent));
        config.InGameComUrl = "http://:no address";
        Assert.Equal(expected, Run(Answer(), parent));
    }

    [Fact]
    public void What_was_done_before_an_action_failed_stays_and_the_rest_is_left()
    {
        var failing = Answer(Type("calendargift", "<updateBalance>TRUE</updateBalance>"), Type("disregard"), Type("calendargift"));
        Assert.Equal("SendRequest(); OnLoginFailed(); IngameLoginResultSync ErrorMsg=Internal server error Retry=True",
            Run(failing, Protocol.C_INGAME_LOGIN));
        stage.Client.SetState(Protocol.STATE_FREE);
        Assert.Equal("SendRequest(); OnLoginFailed(); ShowGiftsIfNeeded()", Run(failing));
        Assert.Equal("ShowGiftsIfNeeded()", Run(Answer()));
        _ = stage.Told;
        stage.Process();
        Assert.Equal([Protocol.C_REQ_BANK_BALANCE, Protocol.C_REQ_BANK_BALANCE], stage.Told);
    }

    [Fact]
    public void The_player_signs_in_where_he_is_or_goes_to_the_suggested_room()
    {
        var (rooms, user) = (stage.Service<IRoomsManager<IBingoRoom>>(), stage.Service<Orb.Bingo.CurrentUser.ICurrentUserManager>());
        Env.Put("GAME_SERVER", "here");
        (rooms.CurrentPort, user.Name, stage.Service<ILoginManager>().SessionLogouted) = (7, "Ann", true);
        Assert.Equal("Login(False)",
            Run(Answer(Type("getSuggestedRoomResult", "<result>1</result><machine>here</machine><port>7</port>"))));
        Run(Answer(Type("getSuggestedRoomResult", "<result>1</result><machine>there</machine><port>7</port>")));
        Assert.Equal("there", Env.GetString("GAME_SERVER"));
        Assert.True(Env.GetBoolean("SESSION_SUGGESTED_ROOM_RECEIVED"));

        var ended = false;
        AppState.Quit = () => ended = true;
        Run(null, Protocol.C_GET_SUGGESTED_ROOM);
        stage.Windows.Press("LB_OK");
        AppState.Quit = () => { };
        Assert.True(ended);
    }

    [Fact]
    public void Gifts_are_asked_for_as_often_as_the_server_wants_it_also_when_the_last_answer_had_none()
    {
        var gateway = Container.Root.Create<Ingamecom>();
        stage.Bind(gateway);
        var gifts = Container.Root.Create<GiftProxy>();
        void Answers(string url, string action)
        {
            web.Answer = Answer(action);
            gateway.run(new SIngameComCallSync { Url = url });
        }

        Answers("gifts", Type("timedGiftTimer", "<giftType>Timed</giftType><remainingTimeNextClaim>60</remainingTimeNextClaim>"));
        Answers("other", Type("loginResult", "<result>1</result>"));
        stage.Calls.Clear();
        gifts.MakeIngameComGiftRequest();
        gifts.MakeIngameComGiftRequest();
        Assert.Equal(2, stage.Calls.Count(c => c == "SIngameComCallSync ParentMsgId=0 Url=gifts"));
    }

    [Fact]
    public void Answers_are_read_as_far_as_they_can_be()
    {
        var action = ActionReader.ReadAction(System.Xml.Linq.XElement.Parse("""
            <action><type>nothing known</type><port>none</port><retry>256</retry><playerBalance> 9000000000 </playerBalance><bonusMultiplier>1.5</bonusMultiplier><updateBalance>yes</updateBalance>
              <name>first</name><name>second</name><wheelId>w</wheelId><bonusReason>2</bonusReason>
              <errorVar><key>a</key><value>1</value><type>lang</type></errorVar><errorVar><key>b</key><value>2</value></errorVar>
              <rooms><room><server>s</server><port>x</port></room><other/></rooms>
              <actions><action><type>gift</type></action><action><type>gift</type><actions><action/></actions></action></actions></action>
            """));
        Assert.Equal((ActionType.NULL, 0, 0, 9000000000, 1.5f, false, "first", null, 1),
            (action.type, action.port, action.retry, action.playerBalance, action.bonusMultiplier, action.updateBalance, action.name,
                action.wheelId, action.dialogVersion));
        Assert.Equal("vip", action.bonusReason.ToString());
        Assert.Equal(["a1lang", "b2NULL"], action.errorVars!.Select(v => v.key + v.value + v.type));
        Assert.Equal("sx", string.Concat(action.rooms!.Select(r => r.host + r.port)));
        Assert.Equal(ActionType.NULL, action.includedActions![1].includedActions!.Single().type);
    }
}
