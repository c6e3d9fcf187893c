using Orb.Common.CurrentUser;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Utils;

namespace Orb.Common.MakeWish.Mobile;

/// <summary>The operator's service for events in which players take part with a form.</summary>
public class MakeWishProxy(ICurrentUserManager _currentUserManager) : AccessTokenProxy
{
    string Events => $"users/{_currentUserManager.Id}/communityevent/";

    public void GetCommunityEventData(Action<GetCommunityEventResponse> success) =>
        GetRequestWithToken(Events, null, null, success, error => OrbLog.LogError(LogType.MakeWish, error));

    /// <param name="answered">Gets null when no answer came.</param>
    public void SendCommunityEvent(string techName, CommunityEventUserData wish, Action<UserCommonResponse?> answered)
    {
        List<FormPart> form = [new("apiVersion", "2"), new("eventMessage", wish.EventMessage), new("email", wish.Email)];
        if (wish.SubscribeToNewsletter is { } subscribe) form.Add(new("subscribeToNewsletter", subscribe.ToString()));
        if (wish.File is { } file) form.Add(new("file", file.Data, file.FileName, MimeMapping.GetMimeMapping(file.FileName)));
        if (wish.ExtraData is { } extra) form.Add(new($"extraData[{extra.Parameter}]", extra.Value));
        PostRequestWithToken<UserCommonResponse>(form, null, Events + Uri.EscapeDataString(techName), answered, error =>
        {
            OrbLog.LogError(LogType.MakeWish, error);
            answered(null);
        });
    }
}
