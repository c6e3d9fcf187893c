using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Orb.Bingo.Client.Logger;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Statistics;
using Orb.Common.Util.support;
using static Orb.Common.Client.Features;
using Values = System.Collections.Generic.Dictionary<string, object?>;

namespace Orb.Common.Client.data.tracking;

/// <summary>
/// Notes what players do for the first time and how often. It words an event for each, but nobody takes the events:
/// what lasts are the notes among the player's settings.
/// </summary>
public static class Tracker
{
    public const int FINGERPRINT_LENGTH = 32;
    const string Alphabet = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
    const string FirstFlags = "USER_CFG_TRACKER_FIRST_FLAGS", AdminCalls = "USER_CFG_ADMINCALLS", ReportsSent = "USER_CFG_REPORTS_SENT",
        OutOfCoinsSeen = "USER_CFG_STATS_OOM_OVERLAY_SEEN",
        PlayedStakes = "USER_CFG_STATS_PLAYED_STAKES";

    static string fingerprint = "", trackingTag = "";

    public static int PlayedRounds => 0;
    public static string GetFingerprint() => fingerprint;

    /// <summary>Without a fingerprint of the device, one is made up.</summary>
    public static void Init(string? fingerPrint) => fingerprint =
        string.IsNullOrEmpty(fingerPrint) ? RandomNumberGenerator.GetString(Alphabet, FINGERPRINT_LENGTH) : fingerPrint;

    static long Now => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
    static int Level => Service<ICurrentUserExperienceManager>().GetLevelExperienceData().Level;
    static int Stake => (int)((Round.BingoCardPrice?.CurrentValue ?? 0) / Protocol.COIN);

    static void Log(string line) => OrbLog.Log(OrbLogType.Tracking, line);

    static void Track(string kind, string detail, long value, Values? data = null, string? secondDetail = null)
    {
        var e = new Values { ["subtype1"] = kind, ["subtype2"] = detail, ["value"] = (int)value, ["level"] = Level };
        if (secondDetail != null) e["subtype3"] = secondDetail;
        if (data != null) e["data"] = data;
        TrackHashedEvent(e);
    }

    /// <summary>The end of every event's way.</summary>
    public static void TrackHashedEvent(Values? optionalParams)
    {
        if (optionalParams?.ContainsKey("subtype1") != true) return;
        if (optionalParams.GetValueOrDefault("data") is not Values data) optionalParams["data"] = data = [];
        data["fingerprint"] = fingerprint;
    }

    // ---- buttons

    public static void ButtonPressed(TrackingButton button)
    {
        if (Env.GetBoolean("NEW_USER", true) && !Env.GetBoolean("SESSION_TRACKER_FIRST_BUTTON", true))
            Env.Put("SESSION_TRACKER_FIRST_BUTTON", true);
    }

    /// <param name="joinPrice">Of the room that the button leads to.</param>
    public static void ButtonPressedBingo(TrackingButton button, int joinPrice = -1)
        => ButtonPressedBingoImpl(button.Name, button.Category, button.FirstTimeFlagId, GameScreen.TrackerPhaseName, joinPrice);

    public static void ButtonPressedBingoImpl(string buttonName, string buttonCategory, int firstTimeFlagId, string? gamePhase,
        int joinPrice)
    {
        trackingTag = GenerateUniqueTrackingTag();
        var data = new Values { ["utracker"] = trackingTag, ["STAKE"] = Stake };
        if (firstTimeFlagId >= 0 && !GetFirstFlagValue(firstTimeFlagId))
        {
            SetFirstFlagValue(firstTimeFlagId, true);
            data["FIRST"] = 1;
        }
        if (gamePhase != null) data["GAME_PHASE"] = gamePhase;
        if (joinPrice >= 0) data["CONTEXT_STAKE"] = joinPrice / Protocol.COIN;
        Track("CLICK", buttonCategory, Math.Max(0, (long)(Now - Env.GetDouble("SESSION_TIME_FINISHED_LOADING", 0)) / 1000), data);
    }

    /// <summary>Whether the player has used something before. The notes are one text with a character for each thing.</summary>
    public static bool GetFirstFlagValue(int flagId)
        => Env.GetString(FirstFlags, "") is { } flags && flagId < flags.Length && flags[flagId] == '1';

    public static void SetFirstFlagValue(int flagId, bool value)
    {
        var flags = Env.GetString(FirstFlags, "")!;
        if (!value && flagId >= flags.Length) return;
        var all = flags.PadRight(flagId + 1, '0').ToCharArray();
        all[flagId] = value ? '1' : '0';
        Env.SetUserValue(FirstFlags, new string(all));
    }

    // ---- tags, by which the shop finds an event again

    public static string GetLastTrackingTag() => trackingTag == "" ? trackingTag = GenerateUniqueTrackingTag() : trackingTag;

    public static string GenerateUniqueTrackingTag()
    {
        var seed = string.Create(CultureInfo.InvariantCulture, $"{Now / 1000}{(int)(JavaHelper.random() * 10000)}");
        return Convert.ToHexString(MD5.HashData(Encoding.ASCII.GetBytes(seed)))[..16];
    }

    // ---- moments

    public static void GlobalReconnectShown() => Log("globalReconnectShown");
    public static void GlobalReconnectHided() => Log("globalReconnectStarted");
    public static void StartRound() { }

    /// <summary>The player can't pay; only the first time counts.</summary>
    public static void GlobalNoCreditsShown(int price)
    {
        Log("globalNoCreditsShown");
        if (Env.GetBoolean(OutOfCoinsSeen)) return;
        Env.SetUserValue(OutOfCoinsSeen, true);
        Track("FIRST_OUT_OF_COINS", "STAKE_" + Stake, User.GetDaysSinceRegistration(),
            new() { ["ROUNDS_PLAYED"] = Env.GetInt("SESSION_TRACKER_ROUNDS_PLAYED", 0), ["utracker"] = trackingTag });
    }

    public static void CallAdminButton() => Count(AdminCalls, "COMMUNITY", Rooms.GetCurrentRoom()?.Lang ?? "");
    public static void OnConsoleLogSent() => Count(ReportsSent, "REPORT", "OTHER");

    static void Count(string key, string kind, string detail)
    {
        var count = Env.GetInt(key, 0);
        Track(kind, detail, count);
        Env.SetUserValue(key, count + 1);
    }

    public static void BingoPurchaseCard(bool autoscratch, int price, int n, bool buyround, bool autobuy, bool superBingo)
    {
        Log("bingoPurchaseCard");
        Track((autoscratch ? "BUY_AUTO" : "BUY_MANUAL") + (superBingo ? "_SUPER" : ""),
            autobuy ? "AUTO_REBUY" : buyround ? "USERINIT_PREGAME" : "USERINIT_INGAME", n);
        NoteStake((price / Protocol.COIN).ToString(CultureInfo.InvariantCulture), Now / 86_400_000);
    }

    /// <summary>Notes on which day the player last paid a stake, as "stake:day;stake:day".</summary>
    static void NoteStake(string stake, long day)
    {
        var stakes = Env.GetString(PlayedStakes, "")!.Split(';').Select(s => s.Split(':')).Where(s => s.Length == 2).ToList();
        var known = stakes.Find(s => s[0] == stake);
        if (known != null && long.TryParse(known[1], CultureInfo.InvariantCulture, out var last) && last >= day) return;
        if (known == null) stakes.Add(known = [stake, ""]);
        known[1] = day.ToString(CultureInfo.InvariantCulture);
        Env.SetUserValue(PlayedStakes, string.Join(';', stakes.Select(s => s[0] + ":" + s[1])));
    }

    public static void BingoWin(bool autoscratch, string type, int winners, long prizeMoney, int cardsBought)
    {
        Log("bingoWin");
        if (Env.GetBoolean("NEW_USER", true)) Track("FIRST_SESSION_WIN", "STAKE_" + Stake, cardsBought, secondDetail: type);
        var rounds = Service<ICurrentUserStatisticsManager>().StatisticsDictionary?.GetValueOrDefault(Protocol.STAT_PLAYED_ROUNDS);
        Track("WIN_PRIZE", autoscratch ? "AUTO" : "MANUAL", prizeMoney / Protocol.COIN,
            new()
            {
                ["ROUNDS_PLAYED"] = int.TryParse(rounds, CultureInfo.InvariantCulture, out var played) ? played : 0,
                ["SHARED_WINNERS"] = winners
            });
    }

    public static string GetModeName(bool team, int numOfPlayers, string mode) =>
        team ? "4_PLAYERGAME_TEAM" :
        numOfPlayers < 0 ? "TBD_PLAYERGAME" + mode : string.Create(CultureInfo.InvariantCulture, $"{numOfPlayers}_PLAYERGAME{mode}");
}
