namespace com.orbalt.common.nio.cmd;

public class SGifts() : Msg(Protocol.S_GIFTS)
{
    public List<GenericGift>? genericGifts;
    public DailyGift[]? dailyGift;
    public DailyGiftError[]? dailyGiftError;
    public TimedGift? timedGift;

    public override void Fields(Codec c)
    {
        c.List(ref genericGifts, true); c.List(ref dailyGift, true); c.List(ref dailyGiftError, true); c.Opt(ref timedGift);
    }

    public class GenericGift : IRecord
    {
        public string? type, headerImage, giftImage, headerText, giftName, bodyText;
        public bool given;
        public long playerBalance, credits;
        public int priority;

        public void Fields(Codec c)
        {
            c.F(ref type); c.F(ref given); c.F(ref playerBalance); c.F(ref credits); c.F(ref headerImage); c.F(ref giftImage);
            c.F(ref headerText); c.F(ref giftName); c.F(ref bodyText); c.F(ref priority);
        }
    }

    public class DailyGift : IRecord
    {
        public int missedDailyGifts, visitedDays, firstSlotDay;
        public long playerBalance, credits, bonusCredits;
        public float bonusMultiplier;
        public BonusReason bonusReason;
        public int[]? totalBonusDay;

        public void Fields(Codec c)
        {
            c.F(ref missedDailyGifts); c.F(ref playerBalance); c.F(ref credits); c.F(ref bonusCredits); c.F(ref bonusMultiplier);
            c.Enum(ref bonusReason, strict: true); c.F(ref visitedDays); c.F(ref firstSlotDay); c.F(ref totalBonusDay);
        }
    }

    public class DailyGiftError : IRecord
    {
        public int errorLangId;
        public Dictionary<string, ErrorVarValue>? errorVars;

        public void Fields(Codec c)
        {
            c.F(ref errorLangId); c.Map(ref errorVars, Item.StringKey, Item.Record<ErrorVarValue>(), true);
        }
    }

    public class ErrorVarValue : IRecord
    {
        public string? value;
        public bool isLangId;

        public void Fields(Codec c)
        {
            c.F(ref value); c.F(ref isLangId);
        }
    }

    public class TimedGift : IRecord
    {
        public long playerBalance, credits, bonusCredits;
        public float bonusMultiplier, frequencyMultiplier;
        public BonusReason bonusReason;
        public int visitedDays, firstSlotDay, dialogVersion;
        public int[]? totalDayPercentage;

        public void Fields(Codec c)
        {
            c.F(ref playerBalance); c.F(ref credits); c.F(ref bonusCredits); c.F(ref bonusMultiplier); c.Enum(ref bonusReason, strict: true);
            c.F(ref visitedDays); c.F(ref firstSlotDay); c.F(ref frequencyMultiplier); c.F(ref totalDayPercentage);
            c.F(ref dialogVersion);
        }
    }

    public enum BonusReason { NULL = 0, none = 1, vip = 2, supervip = 3 }
}

public class SGiftList() : Msg(Protocol.S_GIFT_LIST)
{
    public List<GiftDto?>? unclaimedGifts;
    public Dictionary<long, sbyte>? numberOfSentByUid;
    public long nextResetInSeconds;

    public override void Fields(Codec c)
    {
        c.List(ref unclaimedGifts, Item.Opt<GiftDto>(), true); c.Map(ref numberOfSentByUid, Item.Int64, Item.Int8, true);
        c.F(ref nextResetInSeconds);
    }
}

public class SGiftNotify(short id) : Msg(id)
{
    public GiftDto? gift;

    public SGiftNotify() : this(804) { }

    public override void Fields(Codec c) => c.Opt(ref gift);
}

public class SGiftSend() : ResultMsg(Protocol.S_GIFT_SEND)
{
    public Dictionary<long, sbyte>? giftStatusCodes;
    public Dictionary<long, GiftDto?>? gifts;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.Map(ref giftStatusCodes, Item.Int64, Item.Int8, true);
        c.Map(ref gifts, Item.Int64, Item.Opt<GiftDto>(), true);
    }
}

public class SGiftClaim() : ResultMsg(Protocol.S_GIFT_CLAIM)
{
    public Dictionary<long, sbyte>? statusCodes;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.Map(ref statusCodes, Item.Int64, Item.Int8, true);
    }
}

public class SGiftRequestList() : Msg(Protocol.S_GIFT_REQUEST_LIST)
{
    public List<GiftDto?>? pendingRequests, requestResponses;
    public long nextResetInSeconds;
    public bool requestsAllowed, clanJoinCooldown;

    public override void Fields(Codec c)
    {
        c.List(ref pendingRequests, Item.Opt<GiftDto>(), true); c.List(ref requestResponses, Item.Opt<GiftDto>(), true);
        c.F(ref nextResetInSeconds); c.F(ref requestsAllowed); c.F(ref clanJoinCooldown);
    }
}

public class SGiftRequest() : ResultMsg(Protocol.S_GIFT_REQUEST)
{
    public GiftDto? gift;
    public bool requestsAllowed;
    public long nextResetInSeconds;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.Opt(ref gift); c.F(ref requestsAllowed); c.F(ref nextResetInSeconds);
    }
}

public class SGiftRequestNotify() : SGiftNotify(Protocol.S_GIFT_REQUEST_NOTIFY)
{
    public bool removed;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref removed);
    }
}

public class SGiftRequestExpired() : Msg(Protocol.S_GIFT_REQUEST_EXPIRED)
{
    public long[]? expiredGifts;
    public long nextResetInSeconds;

    public override void Fields(Codec c)
    {
        c.F(ref expiredGifts); c.F(ref nextResetInSeconds);
    }
}

public class SGiftRequestResponse() : ResultMsg(Protocol.S_GIFT_REQUEST_RESPONSE)
{
    public long giftId;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref giftId);
    }
}

public class SGiftRequestClaim() : ResultMsg(Protocol.S_GIFT_REQUEST_CLAIM)
{
    public long giftId;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref giftId);
    }
}

public class SFBGiftRequest() : Msg(Protocol.S_FB_GIFT_REQUEST, 1)
{
    public List<string?>? to;
    public List<int>? date, itemType;

    public override void Fields(Codec c)
    {
        c.List(ref to, Item.Ascii); c.List(ref date, Item.Int32); c.List(ref itemType, Item.Int32);
    }
}

public class CGiftSend() : Msg(Protocol.C_GIFT_SEND)
{
    public long[]? recipients;
    public long productId;

    public override void Fields(Codec c)
    {
        c.F(ref recipients, true); c.F(ref productId);
    }
}

public class CGiftClaim() : Msg(Protocol.C_GIFT_CLAIM)
{
    public long[]? giftIds;

    public override void Fields(Codec c) => c.F(ref giftIds);
}

public class CGiftRequest() : Msg(Protocol.C_GIFT_REQUEST)
{
    public long productId;

    public override void Fields(Codec c) => c.F(ref productId);
}

public class CGiftRequestResponse() : Msg(Protocol.C_GIFT_REQUEST_RESPONSE)
{
    public long giftRequestId;

    public override void Fields(Codec c) => c.F(ref giftRequestId);
}

public class CGiftRequestClaim() : Msg(Protocol.C_GIFT_REQUEST_CLAIM)
{
    public long giftId;

    public override void Fields(Codec c) => c.F(ref giftId);
}

public class CFBGiftRequest() : Msg(Protocol.C_FB_GIFT_REQUEST)
{
    public List<string?>? to;
    public int itemType;
    public string? uniqueTrackingTag;
    public bool selectAll;

    public override void Fields(Codec c)
    {
        c.List(ref to, Item.Ascii); c.F(ref itemType); c.Ascii(ref uniqueTrackingTag); c.F(ref selectAll);
    }
}

public class CFBAcceptGiftRequest() : Msg(Protocol.C_FB_ACCEPT_GIFT_REQUEST, 1)
{
    public string? @from, uniqueTrackingTag;
    public bool sendInReturn;
    public int itemType;

    public override void Fields(Codec c)
    {
        c.Ascii(ref @from); c.F(ref sendInReturn); c.Ascii(ref uniqueTrackingTag);
        if (!c.Since(1)) return;
        c.F(ref itemType);
    }
}
