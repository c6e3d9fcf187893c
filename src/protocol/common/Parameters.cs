using Orb.Framework.Core.Logger;

namespace com.orbalt.common.nio.cmd;

public class SParam() : Msg(Protocol.S_PARAM)
{
    public string? key, value;

    public override void Fields(Codec c)
    {
        c.F(ref key);
        if (Secrets.IsSecret(key)) c.Secret(ref value);
        else c.F(ref value);
    }
}

public class SParams() : Msg(Protocol.S_PARAMS, 1)
{
    public bool last;
    public sbyte[]? data;
    public sbyte format;
    public int timestamp;

    public override void Fields(Codec c)
    {
        c.F(ref last); c.F(ref data);
        if (!c.Since(1)) return;
        c.F(ref format); c.F(ref timestamp);
    }
}

public class CQueryParams() : Msg(Protocol.C_QUERY_PARAMS, 4)
{
    public string? platform, language;
    public bool lightMode;
    public sbyte format, gameId;
    public int timestamp;

    public CQueryParams(string? platform, string? language, bool lightMode, sbyte format, int timestamp, sbyte gameId) : this()
    {
        this.platform = platform;
        this.language = language;
        this.lightMode = lightMode;
        this.format = format;
        this.timestamp = timestamp;
        this.gameId = gameId;
    }

    public override void Fields(Codec c)
    {
        c.F(ref platform); c.F(ref language);
        if (!c.Since(1)) return;
        c.F(ref lightMode);
        if (!c.Since(2)) return;
        c.F(ref format); c.F(ref timestamp);
        if (!c.Since(4)) return;
        c.F(ref gameId);
    }
}

public class SUserConfig() : Msg(Protocol.S_USER_CONFIG)
{
    public Dictionary<string, string?>? values;

    public override void Fields(Codec c) => c.Map(ref values, Item.StringKey, Item.String);
}

public class CSetUserValue() : Msg(Protocol.C_SET_USER_VALUE)
{
    public string? key, value;
    public bool common;

    public CSetUserValue(string? key, string? value, bool common) : this() =>
        (this.key, this.value, this.common) = (key, value, common);

    public override void Fields(Codec c)
    {
        c.F(ref key); c.F(ref value); c.F(ref common);
    }
}

public class CSetUserData() : Msg(Protocol.C_SET_USER_DATA)
{
    public Dictionary<Field, string?>? fields;

    public override void Fields(Codec c)
    {
        var shown = fields;
        if (c.Logging && fields?.ContainsKey(Field.password) == true) shown = new(fields) { [Field.password] = "***" };
        c.Map(ref shown, Item.Enum<Field>(), Item.String, full: true, name: nameof(fields));
        if (c.Reading) fields = shown;
    }

    public enum Field
    {
        firstname = 0, lastname = 1, gender = 2, street = 3, streetnr = 4, zipcode = 5, city = 6, country = 7, language = 8, birthday = 9,
        newsletter = 10, email = 11, password = 12,
    }
}

public class CUserSessionEvent() : Msg(Protocol.C_USER_SESSION_EVENT)
{
    public string? eventName, eventType, eventSubType, eventSubSubType, eventClientData;

    public override void Fields(Codec c)
    {
        c.F(ref eventName); c.F(ref eventType); c.F(ref eventSubType); c.F(ref eventSubSubType); c.F(ref eventClientData);
    }
}

public class CApplinkData() : Msg(Protocol.C_APPLINK_DATA)
{
    public string? data, eventFlag, objectId;
    public long userId;

    public override void Fields(Codec c)
    {
        c.F(ref data); c.F(ref eventFlag); c.F(ref objectId); c.F(ref userId);
    }
}

public class CGetPushActions() : Msg(Protocol.C_GET_PUSH_ACTIONS, 2)
{
    public string? pushDataKey, userName;
    public bool isAppRunning;

    public CGetPushActions(string? pushDataKey, bool isAppRunning, string? userName) : this() =>
        (this.pushDataKey, this.isAppRunning, this.userName) = (pushDataKey, isAppRunning, userName);

    public override void Fields(Codec c)
    {
        c.F(ref pushDataKey); c.F(ref isAppRunning);
        if (!c.Since(2)) return;
        c.F(ref userName);
    }
}

public class CMobilePaymentDebugData() : Msg(Protocol.C_MOBILE_PAYMENT_DEBUG_DATA)
{
    public string? transactionId, message;

    public CMobilePaymentDebugData(string? transactionId, string? message) : this() =>
        (this.transactionId, this.message) = (transactionId, message);

    public override void Fields(Codec c)
    {
        c.F(ref transactionId); c.F(ref message);
    }
}

public class CFacebookApiError() : Msg(Protocol.C_FACEBOOK_API_ERROR)
{
    public string? appId, accessToken, apiCall, error;

    public override void Fields(Codec c)
    {
        c.F(ref appId); c.Secret(ref accessToken); c.F(ref apiCall); c.F(ref error);
    }
}

/// <summary>
/// A report that travels in pieces: each writing of the message takes the next one, until <see cref="complete"/> is set.
/// So never write it only to try or to log it.
/// </summary>
public class CBugReport() : Msg(Protocol.C_BUG_REPORT, 2)
{
    const int PieceLength = 60000;

    public int originalTextSize, totalLength, pos, textSize, descriptionSize;

    /// <summary>The whole report where it is sent, one piece where it arrives.</summary>
    public byte[]? report;
    public bool complete;
    public string? email, reportType, language;

    public CBugReport(byte[]? report, int textSize, int originalTextSize, int descriptionSize, string? email) : this()
    {
        this.report = report;
        this.textSize = textSize;
        this.originalTextSize = originalTextSize;
        this.descriptionSize = descriptionSize;
        this.email = email;
        totalLength = report?.Length ?? 0;
    }

    protected internal override string LogOrder => "pos totalLength textSize descriptionSize originalTextSize";

    public override void Fields(Codec c)
    {
        c.F(ref originalTextSize); c.F(ref totalLength); c.F(ref pos); c.F(ref textSize); c.F(ref descriptionSize);
        if (c.Reading) c.F(ref report);
        else if (!c.Logging) WritePiece(c);
        if (c.Logging)
        {
            sbyte flag = complete ? (sbyte)1 : (sbyte)0;
            c.F(ref flag, nameof(complete));
        }
        else complete = c.Present(complete, "");
        // Whoever reads follows the version, but all fields are always sent.
        if (c.Reading && !c.Since(1)) return;
        c.F(ref email);
        if (c.Reading && !c.Since(2)) return;
        c.F(ref reportType);
        if (c.Reading && !c.Since(3)) return;
        c.F(ref language);
    }

    void WritePiece(Codec c)
    {
        byte[] whole = report ?? [];
        int length = Math.Min(PieceLength, whole.Length - pos);
        byte[]? piece = whole[pos..(pos + length)];
        c.F(ref piece);
        pos += length;
        complete = pos == whole.Length;
    }
}

public class CReqJavaConsole() : Msg(Protocol.C_REQ_JAVACONSOLE)
{
    public string? name, email;

    public CReqJavaConsole(string? name, string? email) : this() =>
        (this.name, this.email) = (name, email);

    public override void Fields(Codec c)
    {
        c.F(ref name); c.F(ref email);
    }
}

public class SCallJS() : Msg(Protocol.S_CALL_JS)
{
    public bool callAfterFinishRound;
    public string? jsf;

    public override void Fields(Codec c)
    {
        c.F(ref callAfterFinishRound); c.F(ref jsf);
    }
}

public class SWebCommand() : Msg(Protocol.S_WEB_COMMAND)
{
    public string? cmd;

    public override void Fields(Codec c) => c.F(ref cmd);
}

public class SIngamecomCall() : Msg(Protocol.S_INGAMECOM_CALL)
{
    public short parentMsgID;
    public string? url;
    public bool encrypted;

    public override void Fields(Codec c)
    {
        c.F(ref parentMsgID); c.Secret(ref url); c.F(ref encrypted); // the address leads to credentials
    }
}

public class CReqCheatCommand() : Msg(Protocol.C_REQ_CHEAT_COMMAND)
{
    public string? command;

    public override void Fields(Codec c) => c.F(ref command);
}

public class SReqCheatCommandResponse() : Msg(Protocol.S_REQ_CHEAT_COMMAND_RESPONSE)
{
    public string? info, command;

    public override void Fields(Codec c)
    {
        c.F(ref info); c.F(ref command);
    }
}
