using System.Globalization;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Bingo.SuperBingo;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Chat;
using Orb.Common.Client.data.game;
using static Orb.Common.Client.Features;
using FirstRoomEnteredSignal = Orb.Common.Room.FirstRoomEnteredSignal;
using GenericMessage = com.orbalt.client.nio.Message;

namespace Orb.Common.Client;

// The tables of the game server, and the player's way to one and from it.
public sealed partial class Client
{
    readonly HashSet<int> longGameIdHash = [];
    WindowConfirmationController? leaveDialog;
    SPersonalRoundResultSync? personalRoundResultMsg;
    int thisGameID;

    /// <summary>Tell the result screen about the next round.</summary>
    public event Action<SNextRound>? resultScreenNextRoundEvent;
    public Action? resultScreenHideButtonsEvent;

    /// <summary>The first seat of the player's life is still to be reported.</summary>
    public bool SendJoinFirstRoomEvent { get; set; }

    public int GetThisGameID() => thisGameID;
    public void SetThisGameID(int id) => thisGameID = id;

    // ---- a seat

    void Join(SJoinSuccessfulSync m)
    {
        SetGameID(User.GameId);
        Service<ISuperBingoManager>().IsSuperBingoRound = m.SuperBingoRound;
        GameScreen.Clear();
        EnablePrizeExplanation();
        GameScreen.SetSBLimitIntoExplanationDialog();
        EnterRound(m);
        if (m.BingoColor is [var color, ..]) GameScreen.SetBingoColor(color);
        ReportFirstRoom();
        // The player may have gone back to the lobby before the answer came. On large screens his seat waits for him.
        if (Pane.IsLandingScreenVisible && !Env.IsWebOrWindows) AddMsg(Protocol.MC_LEAVE_GAME);
    }

    void EnterRound(SJoinSuccessfulSync m)
    {
        switch (m.State)
        {
            case 11:
                SetState(Protocol.STATE_GAME_ROUND_END);
                Round.SetTimer(m.BuyRoundCountdown, true, false);
                GameScreen.ShowWaitingForNextRoundPanel(m.BuyRoundCountdown);
                break;
            case 12:
                SetState(Protocol.STATE_GAME_ROUND_START);
                Round.SetTimer(m.ShoppingTime, m.ShoppingStarted, m.ShoppingStarted);
                GameScreen.ShowShoppingPanel();
                if (m.ShoppingStarted) GameScreen.StartShoppingTimer();
                break;
            case 13:
                SetState(Protocol.STATE_GAME_YOU_MOVE);
                break;
            case 14:
                SetState(Protocol.STATE_GAME_ROUND_END);
                break;
            case 16:
                SetState(Protocol.STATE_GAME_ENTRANCE);
                GameScreen.ShowWaitingForSuperBingoPanel();
                break;
            case 17:
                break;
            default:
                SetState(Protocol.STATE_GAME_ENTRANCE);
                if (m.State == 0 && m.ShoppingStarted) GameScreen.StartShoppingTimer();
                else GameScreen.ShowWaitingForPlayersPanel();
                break;
        }
    }

    /// <summary>New players are told about the prizes before their first round.</summary>
    static void EnablePrizeExplanation()
    {
        if (!Pane.IsLandingScreenVisible && Round.ExplanationPrizeEnabledBeforeFirstRound && !Env.GetBoolean("USER_CFG_PLAYED_FIRST_ROUND")
            && Service<ICurrentUserExperienceManager>().GetLevelExperienceData().Level <= Round.ExplanationPrizeLevel)
            Env.SetUserValue("USER_CFG_PLAYED_FIRST_ROUND", true);
    }

    void ReportFirstRoom()
    {
        if (!SendJoinFirstRoomEvent || Rooms.GetCurrentRoom() is not { } room) return;
        SendJoinFirstRoomEvent = false;
        Env.SetUserValue("USER_CFG_FIRST_TIME_JOIN_GAME", true);
        var signal = Signals.GetSignal<FirstRoomEnteredSignal>();
        signal.RoomValue = Rooms.GetCardPrice(room);
        signal.IsAuto = Service<IBingoRoomManager>().GetDaubingMode(room) == DaubingMode.AutoScratch;
        Signals.Send(signal);
    }

    internal void JoinSuccessful(GenericMessage m)
    {
        SetGameID(m.getIntAt(0));
        Pane.ShowGameChat(true);
    }

    internal void SetGameID(int gameID)
    {
        User.GameId = gameID;
        Env.SetMyGame(Env.GetGame(gameID));
    }

    // ---- leaving

    public void ShowLeaveDialog() => leaveDialog ??= Notice.Open("LB_LEAVE_TITLE", Text("LB_LEAVE_ANSWER"), 260,
        Notice.Button("LB_YES", () => Answer(Protocol.MC_LEAVE_GAME)),
        Notice.Button("LB_NO", () => Answer(new Msg(StayInGame)), ConfirmationButtonColor.Red));

    /// <summary>Not every state that gets the answer knows of the question, and it must be possible to ask again.</summary>
    void Answer(Msg answer)
    {
        DoContinue();
        AddMsg(answer);
    }

    /// <summary>The client tells itself that the player stays.</summary>
    internal const short StayInGame = 902;

    /// <summary>The question was answered.</summary>
    public void DoContinue() => leaveDialog = null;

    // ---- rounds

    public void GameFinished()
    {
        resultScreenHideButtonsEvent?.Invoke();
        SetState(Protocol.STATE_FREE);
    }

    internal void ResultScreenNextRoundDispatch(SNextRound m) => resultScreenNextRoundEvent?.Invoke(m);

    void PersonalRoundResult(SPersonalRoundResultSync m) => personalRoundResultMsg = m.Clone();

    /// <summary>What the last round has brought the player; never null when read.</summary>
    public SPersonalRoundResultSync? PersonalRoundResultMsg
    {
        get => personalRoundResultMsg ??= new();
        set => personalRoundResultMsg = value;
    }

    // ---- the player's open long games, as "port:game|port:game"

    const string OpenLongGames = "USER_CFG_OPEN_LONG_GAMES";

    internal void OnUpdateLongGamesParam()
    {
        longGameIdHash.Clear();
        foreach (var entry in Env.GetString(OpenLongGames, "")!.Split('|'))
            if (entry.Split(':') is [_, var id, ..])
                longGameIdHash.Add(int.TryParse(id, CultureInfo.InvariantCulture, out var number) ? number : 0);
    }

    internal void CloseOwnLongGame(int gameId)
    {
        var entries = Env.GetString(OpenLongGames, "")!.Split('|').ToList();
        if (entries.Remove($"{Rooms.CurrentPort}:{gameId}")) Env.SetUserValue(OpenLongGames, string.Join('|', entries));
        longGameIdHash.Remove(gameId);
    }

    // ---- tables

    static BasicGame NewGame(int id) => new(User, Service<ICurrentUserMembershipManager>(), Players, id);

    internal static void AddGame(SAddGame m)
    {
        if (Env.GetGame(m.gameId) is { } known)
        {
            known.setData(m);
            return;
        }
        var game = NewGame(m.gameId);
        game.setData(m);
        Env.GetGamesList().add(game);
    }

    /// <summary>The older form: the id, then properties with their values.</summary>
    internal static void AddGame(GenericMessage m)
    {
        var id = m.getIntAt(0);
        var known = Env.GetGame(id);
        var game = known ?? NewGame(id);
        Change(game, () =>
        {
            for (var i = 1; i + 1 < m.length; i += 2) UpdateGame(game, m.getIntAt(i), m.getStringAt(i + 1) ?? "");
        });
        if (known == null) Env.GetGamesList().add(game);
    }

    internal static void updateGame(SUpdateGame m)
    {
        if (Env.GetGame(m.gameId) is { } game) Change(game, () => UpdateGame(game, m.key, m.value ?? ""));
    }

    static void Change(BasicGame game, Action change)
    {
        game.LockUpdates();
        try { change(); }
        finally { game.UnlockUpdates(); }
    }

    static void UpdateGame(BasicGame game, int id, string value)
    {
        bool On() => bool.Parse(value);
        int Number() => int.Parse(value, CultureInfo.InvariantCulture);
        switch (id)
        {
            case Protocol.GAME_RATED: game.setRated(On()); break;
            case Protocol.GAME_HAS_VIP_OPTIONS: game.setHasVipOptions(On()); break;
            case Protocol.GAME_MAX_PLAYERS: game.setMaxPlayers(Number()); break;
            case Protocol.GAME_PLAYER: game.setPlayer(value); break;
            case Protocol.GAME_VISIBLE_TO_ALL: game.setVisibleToAll(On()); break;
            case Protocol.GAME_DISABLE_PERKS: game.setDisablePerks(On()); break;
            case Protocol.GAME_QUEUE_MODE: game.setQueueMode(On()); break;
            case Protocol.GAME_SCORE: game.setScore(value); break;
            case Protocol.GAME_TYPE_ID: game.setTypeId(Number()); break;
            case Protocol.GAME_STATUS_ID: game.setStatusId(Number()); break;
            case Protocol.GAME_NO_SNOOPERS: game.setNoSnoopers(On()); break;
            case Protocol.GAME_VIPS_ONLY: game.setVipsOnly(On()); break;
            case Protocol.GAME_SUPERVIPS_ONLY: game.setSuperVipsOnly(On()); break;
            case Protocol.GAME_NO_GUESTS: game.setNoGuests(On()); break;
            case Protocol.GAME_CREATOR_APPROVAL: game.setCreatorApproval(On()); break;
            case Protocol.GAME_INVITES_ONLY: game.setInvitesOnly(On()); break;
            case Protocol.GAME_CREATOR: game.setCreator(value); break;
            case Protocol.GAME_GSID:
                game.setGsid(long.Parse(value, CultureInfo.InvariantCulture));
                if (Service<ChatConfig>().EnableGameChatHistory && game.getGsid() != -1 && game == Env.GetMyGame()) Pane.ShowGameChat(true);
                break;
            default: OrbLog.LogWarning(LogType.Client, "Unknow property id: {0} {1} {2}", game, id, value); break;
        }
    }
}
