namespace Orb.Common.Facebook;

// What the client says to the game server about the player's account at Facebook; see also guest/registration.

/// <summary>Signs in with the token that Facebook has given.</summary>
public class CFacebookLoginNotify : Message, IMessageNotify
{
    public string? FacebookUserId, AccessToken, IngameComParam, IngameComPostfix;

    public override void Clear() => (FacebookUserId, AccessToken, IngameComParam, IngameComPostfix) = (null, null, null, null);
}

public class FacebookLoginNotifyHandler() : PlatformNotifyHandler<CFacebookLoginNotify, CFacebookLogin>(Protocol.C_FACEBOOK_LOGIN)
{
    protected override void Fill(CFacebookLogin to, CFacebookLoginNotify from) =>
        (to.facebookUserId, to.accessToken, to.ingamecomParam, to.ingamecomPostfix) =
        (from.FacebookUserId, from.AccessToken, from.IngameComParam, from.IngameComPostfix);
}

/// <summary>Has the server tell the player's friends there of something.</summary>
public class CFacebookShareNotify : Message, IMessageNotify
{
    public int Type;
    public long Value;
    public string? PublishInfo, Message;
    public List<string>? Opponents;

    public override void Clear() => (Type, Value, PublishInfo, Message, Opponents) = (0, 0, null, null, null);
}

public class FacebookShareNotifyHandler() : PlatformNotifyHandler<CFacebookShareNotify, CFBShare>(Protocol.C_FB_SHARE)
{
    protected override void Fill(CFBShare to, CFacebookShareNotify from) =>
        (to.type, to.value, to.publishInfo, to.opponents, to.message) =
        (from.Type, from.Value, from.PublishInfo, from.Opponents?.ToList<string?>(), from.Message);
}
