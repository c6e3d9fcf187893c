using Orb.Bingo.Room;
using Orb.Common.CurrentUser;
using Orb.Common.Room;
using Orb.Framework.HttpClient;
using Orb.Framework.HttpClient.Rest;

namespace Orb.Bingo.RetentionCalendar;

/// <summary>The operator's calendar service. An answer that comes after the player has changed is dropped.</summary>
public class RetentionCalendarProxy(ICurrentUserManager _currentUserManager, Container _container) : AccessTokenProxy
{
    const string PortHeader = "Orb-Context-Port";

    public Action<RetentionCalendarResponse>? OnGetRetentionCalendarSuccess;
    public Action<RetentionCalendarReward>? OnGetClaimRewardSuccess;
    public Action? OnGetClaimRewardFailed;

    static string Path(int player) => $"users/{player}/claim-calendar";

    public void GetCalendarData()
    {
        var player = _currentUserManager.Id;
        GetRequestWithToken<RetentionCalendarResponse>(Path(player), null, null, response =>
        {
            if (_currentUserManager.Id == player) OnGetRetentionCalendarSuccess?.Invoke(response);
        }, error => Log("GetRetentionCalendarFailed", error));
    }

    public void ClaimCalendarReward(int day)
    {
        var player = _currentUserManager.Id;
        var port = _container.Resolve<IRoomsManager<IBingoRoom>>().CurrentPort;
        PostRequestWithToken<RetentionCalendarReward>(Path(player), new Dictionary<string, string?> { ["streaknumber"] = day.ToString() },
            new Dictionary<string, string?> { [PortHeader] = port.ToString() }, reward =>
            {
                if (_currentUserManager.Id == player) OnGetClaimRewardSuccess?.Invoke(reward);
            }, error =>
            {
                Log("GetClaimRewardFailed", error);
                if (_currentUserManager.Id == player) OnGetClaimRewardFailed?.Invoke();
            });
    }

    static void Log(string what, IErrorInfo error) => OrbLog.Log(LogType.RetentionCalendar, LogLevel.Info, "{0} {1}", what, error);
}
