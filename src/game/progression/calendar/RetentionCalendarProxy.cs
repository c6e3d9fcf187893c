using Orb.Bingo.Room;
using Orb.Common.CurrentUser;
using Orb.Common.Room;
using Orb.Framework.HttpClient.Rest;

namespace Orb.Bingo.RetentionCalendar;

/// <summary>The operator's calendar service. An answer that comes after the player has changed is dropped.</summary>
public class RetentionCalendarProxy(ICurrentUserManager _currentUserManager, Container _container) : AccessTokenProxy
{
    const string PortHeader = "Orb-Context-Port";
    const int Nobody = -1;

    /// <summary>Whose calendar is on its way.</summary>
    int fetching = Nobody;

    public Action<RetentionCalendarResponse>? OnGetRetentionCalendarSuccess;
    public Action<RetentionCalendarReward>? OnGetClaimRewardSuccess;
    public Action? OnGetClaimRewardFailed;

    static string Path(int player) => $"users/{player}/claim-calendar";

    public void GetCalendarData()
    {
        var player = _currentUserManager.Id;
        // The service tells some things only once: a second answer could hide them.
        if (fetching == player) return;
        fetching = player;
        GetRequestWithToken<RetentionCalendarResponse>(Path(player), null, null, response =>
        {
            Fetched(player);
            if (_currentUserManager.Id == player) OnGetRetentionCalendarSuccess?.Invoke(response);
        }, error =>
        {
            Fetched(player);
            Log("GetRetentionCalendarFailed", error);
        });
    }

    void Fetched(int player)
    {
        if (fetching == player) fetching = Nobody;
    }

    public void ClaimCalendarReward(int day)
    {
        var player = _currentUserManager.Id;
        var port = _container.Resolve<IRoomsManager<IBingoRoom>>().CurrentPort;
        PostRequestWithToken<RetentionCalendarReward>(Path(player),
            new Dictionary<string, string?> { ["streaknumber"] = day.ToString() },
            new Dictionary<string, string?> { [PortHeader] = port.ToString() }, reward =>
            {
                if (_currentUserManager.Id == player) OnGetClaimRewardSuccess?.Invoke(reward);
            }, error =>
            {
                Log("GetClaimRewardFailed", error);
                if (_currentUserManager.Id == player) OnGetClaimRewardFailed?.Invoke();
            });
    }

    static void Log(string what, IErrorInfo error)
        => OrbLog.Log(LogType.RetentionCalendar, LogLevel.Info, "{0} {1}", what, error);
}
