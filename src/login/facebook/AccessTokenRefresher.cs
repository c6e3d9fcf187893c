using System.Collections;
using Orb.Framework.Facebook;

namespace Orb.Common.Facebook;

/// <summary>Does something for which the player's token should be fresh, whether it can be renewed or not.</summary>
public class AccessTokenRefresherBase(IFacebookSdk sdk)
{
    protected IFacebookSdk Sdk => sdk;

    public void Refresh(Action callback)
    {
        if (sdk.Session != null)
        {
            RefreshToken(callback);
            return;
        }
        OrbLog.Log(LogType.Facebook, "AccessToken is null. Calling callback...");
        callback();
    }

    protected virtual void RefreshToken(Action callback)
    {
        OrbLog.Log(LogType.Facebook, "Trying to refresh AccessToken");
        callback();
    }
}

public class AccessTokenRefresherMobile(IFacebookSdk sdk) : AccessTokenRefresherBase(sdk)
{
    const double UPDATE_TIME_OUT_IN_SEC = 5;

    protected override void RefreshToken(Action callback) => Sdk.RefreshCurrentAccessToken(renewed =>
    {
        if (renewed != null) OrbLog.Log(LogType.Facebook, "AccessToken has value. Calling callback...");
        else
        {
            OrbLog.Log(LogType.Facebook, "AccessToken is null");
            if (Sdk.Session is { } present)
            {
                Routines.Run(WaitForToken(present.Refreshed, callback));
                return;
            }
            OrbLog.Log(LogType.Facebook, "CurrentAccessToken is null");
        }
        callback();
    });

    /// <summary>The answer may be late.</summary>
    IEnumerator WaitForToken(DateTime before, Action callback)
    {
        OrbLog.Log(LogType.Facebook, "Waiting until access token updated...");
        var end = Clock.RealNow + UPDATE_TIME_OUT_IN_SEC;
        bool IsRenewed() => Sdk.Session is { } session && session.Refreshed != before;
        yield return Wait.Until(() => IsRenewed() || Clock.RealNow >= end);
        OrbLog.Log(LogType.Facebook, IsRenewed() ? "Token updated!" : "Token updating Timeout!");
        callback();
    }
}
