namespace Orb.Common.Facebook;

// What the client says to the game server about the player's account at Facebook; see also guest/registration.

/// <summary>Signs in with the token that Facebook has given.</summary>
public class CFacebookLoginNotify : Message, IMessageNotify
{
    public string? FacebookUserId, AccessToken, IngameComParam, IngameComPostfix;

    public override void Clear()
    {
        FacebookUserId = null;
        AccessToken = null;
        IngameComParam = null;
        IngameComPostfix = null;
    }
}

public class FacebookLoginNotifyHandler() : PlatformNotifyHandler<CFacebookLoginNotify, CFacebookLogin>(Protocol.C_FACEBOOK_LOGIN)
{
    protected override void Fill(CFacebookLogin to, CFacebookLoginNotify from)
    {
        to.facebookUserId = from.FacebookUserId;
        to.accessToken = from.AccessToken;
        to.ingamecomParam = from.IngameComParam;
        to.ingamecomPostfix = from.IngameComPostfix;
    }
}

/// <summary>Has the server tell the player's friends there of something.</summary>
public class CFacebookShareNotify : Message, IMessageNotify
{
    public int Type;
    public long Value;
    public string? PublishInfo, Message;
    public List<string>? Opponents;

    public override void Clear()
    {
        Type = 0;
        Value = 0;
        PublishInfo = null;
        Message = null;
        Opponents = null;
    }
}

public class FacebookShareNotifyHandler() : PlatformNotifyHandler<CFacebookShareNotify, CFBShare>(Protocol.C_FB_SHARE)
{
    protected override void Fill(CFBShare to, CFacebookShareNotify from)
    {
        to.type = from.Type;
        to.value = from.Value;
        to.publishInfo = from.PublishInfo;
        to.opponents = from.Opponents?.ToList<string?>();
        to.message = from.Message;
    }
}
