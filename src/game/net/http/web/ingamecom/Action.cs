using System.Globalization;
using System.Reflection;
using System.Text.Json.Serialization;
using System.Xml.Linq;
using Orb.Bingo.Client.Logger;

namespace Orb.Common.Client.nio.ingamecom;

// Members are called as the gateway writes them.
public enum ActionType
{
    NULL = 0, javascript = 1, registerResult = 2, loginResult = 3, gift = 4, ssoLoginResult = 5, ssoRegisterResult = 6,
    requestCredentialsResult = 7, checkVersionResult = 8,
    createGuestResult = 9, getSuggestedRoomResult = 10, timedGiftTimer = 11, contextID = 12, calendargift = 13, disregard = 14,
}

[JsonConverter(typeof(JsonStringEnumConverter<ActionGiftResult>))]
public enum ActionGiftResult { NULL = 0, given = 1, refusedEmail = 2, refusedIp = 3, refusedBanned = 4, failed = 5, notgiven = 6 }

public enum ActionSSOProvider { NULL = 0, facebook = 1, applelogin = 2 }

[JsonConverter(typeof(JsonStringEnumConverter<ErrorVarType>))]
public enum ErrorVarType { NULL = 0, @string = 1, lang = 2 }

/// <summary>A value for a place in an error's text.</summary>
public class ErrorVar
{
    public string? key, value;
    public ErrorVarType type;
}

public class Room
{
    public string? host, port;
}

/// <summary>One thing that an answer of the gateway wants done. Each field has its element; what is absent stays empty.</summary>
public class Action
{
    public ActionType type;
    public string? message, button, javascriptCall, timing;
    public bool updateBalance;
    public string? name, result;
    public int retry;
    public string? encryptedPassword;
    public ActionSSOProvider ssoProvider;
    public string? authToken, giftType;
    public ActionGiftResult giftResult;
    public int missedDailyGifts;
    public long playerBalance, credits, bonusCredits;
    public float bonusMultiplier;
    public Gift.Hourly.HourlyGift.SGiftBonusReason bonusReason;
    public int remainingTimeNextClaim;
    public float frequencyMultiplier;
    public int totalDayPercentage1, totalDayPercentage2, totalDayPercentage3, totalDayPercentage4, totalDayPercentage5, totalDayPercentage6;
    public string? headerImage, giftImage, headerText, giftName, bodyText;
    public int priority, showErrorMessage, errorTextId;
    public List<ErrorVar>? errorVars;
    public int visitedDays, totalDay1, totalDay2, totalDay3, totalDay4, totalDay5, totalDay6, firstSlotDay;
    public string? errorMessage, transactionId, title, network, machine;
    public int port;
    public List<Room>? rooms;
    public List<Action>? includedActions;
    public string? challenge, value;
    public int dialogVersion = 1;

    // The gateway doesn't send these.
    public string? wheelId { get; set; }
    public int quantity { get; set; }
    public string? suggestedName { get; set; }
    public string? avatarUrl { get; set; }

    public override string ToString() => $"Action type: {type} - {name}, message= {message}";
}

/// <summary>Reads actions and their parts. What can't be read stays as it is and costs nothing else.</summary>
public static class ActionReader
{
    /// <summary>Written as small numbers.</summary>
    static readonly string[] bytes = [nameof(Action.retry), nameof(Action.showErrorMessage)];

    public static Action ReadAction(XElement element)
    {
        var action = new Action();
        foreach (var child in element.Elements())
            switch (child.Name.LocalName)
            {
                case "errorVar": (action.errorVars ??= []).Add(Read<ErrorVar>(child)); break;
                case "rooms": (action.rooms ??= []).AddRange(child.Elements("room").Select(ReadRoom)); break;
                case "actions": (action.includedActions ??= []).AddRange(child.Elements("action").Select(ReadAction)); break;
                default: Fill(action, element, child.Name); break;
            }
        return action;
    }

    static Room ReadRoom(XElement element) => new() { host = element.Element("server")?.Value, port = element.Element("port")?.Value };

    static T Read<T>(XElement element) where T : new()
    {
        var made = new T();
        foreach (var child in element.Elements()) Fill(made, element, child.Name);
        return made;
    }

    /// <summary>From the first element of the name.</summary>
    static void Fill(object target, XElement parent, XName name)
    {
        if (target.GetType().GetField(name.LocalName, BindingFlags.Public | BindingFlags.Instance) is not { } field
            || field.FieldType.IsGenericType) return;
        var text = parent.Element(name)!.Value;
        try { field.SetValue(target, field.FieldType.IsEnum ? ReadEnum(field.FieldType, text) : ReadValue(field, text)); }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            OrbLog.LogError(OrbLogType.AGet, "The gateway's {0} can't be \"{1}\": {2}", name, Secrets.Hide(name.LocalName, text),
                e.Message);
        }
    }

    static object ReadValue(FieldInfo field, string text) => bytes.Contains(field.Name)
        ? byte.Parse(text, CultureInfo.InvariantCulture)
        : Type.GetTypeCode(field.FieldType) switch
        {
            TypeCode.Boolean => bool.Parse(text),
            TypeCode.Int32 => int.Parse(text, CultureInfo.InvariantCulture),
            TypeCode.Int64 => long.Parse(text, CultureInfo.InvariantCulture),
            TypeCode.Single => float.Parse(text, CultureInfo.InvariantCulture),
            _ => text,
        };

    static object ReadEnum(Type type, string text)
    {
        if (Enum.TryParse(type, text.Replace(" ", ""), out var value)) return value;
        OrbLog.LogError(OrbLogType.AGet, "The gateway's {0} can't be \"{1}\".", type.Name, text);
        return Enum.ToObject(type, 0);
    }
}
