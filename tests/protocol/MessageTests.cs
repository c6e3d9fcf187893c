/*
 * Pins down how single message classes read and write their fields, mostly with frames that Wire
 * puts together independently of the code under test. Received pairs frames with the log text they
 * must produce, Refused pairs contradictory ones with a part of the error message. The remaining
 * tests cover long arrays, flags, secrets in the log and the bug report, which is sent in several
 * writes of the same object.
 */
using com.orbalt.util.support;

namespace Orb.ProtocolTests;

public class MessageTests
{
    const byte no = 0, yes = 1;
    static readonly MsgFactory factory = new BingoPlayerMsgFactory();

    /// <summary>
    /// Each row holds a frame and its text from ToLogText, where "id=406.9" means id 406, version
    /// 9. Frames 3, 7, 8 and 9 are envelopes: the short after the version is the id that gets
    /// logged, as 219 in the frame with id 3. In frame 9 a count of 3 follows, then tagged values:
    /// tag 3 with the int 7 and tag 7 with "x" and an absent string give "i7 sx s". In the row for
    /// 439 the count before the later fields is 0, yet the one winner still gets clanId 3.
    /// </summary>
    public static TheoryData<byte[], string> Received => new()
    {
        // Only 1 is true, except in a bool that travels alone.
        { Wire.Frame(407, 1, 7, 1, 2, 3, (byte)2, 4), "[id=407.1,id=7,x=1,y=2,rest=3,pieceCollected=False,piecesCollected=4]" },
        { Wire.Frame(8, 0, (short)104, (byte)2), "[id=104.0,value=True]" },
        // Strings: absent, empty, and bytes that widen with their sign.
        { Wire.Frame(106, 0, -1, ""), "[id=106.0,key=,value=]" },
        { Wire.Frame(847, 0, Wire.Ascii("\u00e9a"), 9000, -7), "[id=847.0,address=\uffe9a,port=9000,settingsJson=]" },
        // A lower version ends earlier; a higher one has more than is known.
        {
            Wire.Frame(157, 1, 4, 8L, 1L, 2L, "spam", 20, 0),
            "[id=157.1,reason=4,banId=8,startDate=1,duration=2,banReason=spam,gameId=20,port=0,server=null]"
        },
        { Wire.Frame(406, 9, (byte)75, (byte)12, yes, 99L), "[id=406.9,ball=75,total=12,cardSet=1]" },
        // Ids without a class, in their frames and as single values.
        { Wire.Frame(415, 0, 1, 2, 3), "[id=415.0]" },
        { Wire.Frame(3, 0, (short)219, 5), "[id=219.0,value=5]" },
        { Wire.Frame(7, 0, (short)147, "key"), "[id=147.0,value=***]" },
        { Wire.Frame(9, 0, (short)159, (short)3, (byte)3, 7, (byte)7, "x", (byte)7, -1), "159 i7 sx s" },
        // Fields that came with later versions follow the whole list: for the first entries, or for all whatever the count says.
        { Wire.Frame(421, 1, 2, Collection(1), Collection(2), 0, 1, 5), "[id=421.1,collections=2,items=0]" },
        {
            Wire.Frame(439, 1, (short)1, yes, 1, "ann", 10L, yes, no, 0, 3L, -1, yes),
            "[id=439.1,type=1,ball=1,winners={[name=ann,winst=10,numOfCards=1,clanId=3,clanName=null,clanAvatarId=1],},cardSet=0]"
        },
        // A value that may be absent, alone and within a list.
        { Wire.Frame(404, 1, 2, 16, 2, 5L, 6L, 1, -1, 7L), "[id=404.1,balances={16:{5,6,},1:null,},balanceColorBingo=7]" },
        {
            Wire.Frame(202, 0, [.. Enumerable.Repeat<object>(0, 14), 2, (short)5, (short)5, yes])!,
            "[id=202.0,address=0,gameId=0,serverVersion=0,name=0,shortName=0,lang=0,themeId=0,joinPrice=0,type=0,jackpot=0,jackpotLimit=0,players=0,"
            + "visible=0,maintenance=0,deleted=1,full=True,maxPlayers=null,startTime=null,settings=null,minBalance=null,minLevel=null,maxBalance=null,maxLevel=null,visibleLanguages=null,mode=null]"
        },
    };

    /// <summary>
    /// One entry as it stands inside the list, without expirationDate, which frame 421 carries
    /// behind both lists from version 1 on.
    /// </summary>
    static byte[] Collection(int id) => Wire.Bytes(id, 1, "rare", "", "", -1, -1, no);

    [Theory, MemberData(nameof(Received))]
    public void A_frame_reads_as_its_log_text_says(byte[] frame, string logText) =>
        Assert.Equal(logText, Frames.Read(frame, factory).ToLogText());

    [Fact]
    public void Later_fields_reach_only_the_first_entries()
    {
        // The fields are two collections, no items, then one addition with the value 5, so the
        // second collection keeps 0.
        var info = (SBingoCollectionsInfo)Frames.Read(Wire.Frame(421, 1, 2, Collection(1), Collection(2), 0, 1, 5), factory);
        Assert.Equal([5, 0], info.collections!.Select(c => c.expirationDate));
    }

    /// <summary>
    /// A list count of 65537 is refused by its size, while 65536 gets past that check and fails
    /// when the bytes run out. For id 271 even 65537 gets that far. Additions may not outnumber the
    /// records they belong to, nor follow a list whose count is -1.
    /// </summary>
    public static TheoryData<byte[], string> Refused => new()
    {
        { Wire.Frame(182, 0, 65537), "Size: 65537" },
        { Wire.Frame(109, 0, 1, yes, "", 65536), "end of the stream" },
        { Wire.Frame(271, 0, 65537, 1L), "end of the stream" },
        { Wire.Frame(106, 0, int.MaxValue), "end of the stream" },
        { Wire.Frame(421, 1, 1, Collection(1), 0, 2, 5, 5), "More additions than records: 2" },
        { Wire.Frame(421, 1, -1, 0, 1, 5), "absent list" },
        { Wire.Frame(439, 1, (short)1, yes, -1, no, 0), "absent list" },
        { Wire.Frame(230, 0, no, 1, 2L, "", yes, 3, yes, Wire.Ascii("1")), "no member" },
    };

    /// <summary>
    /// The exception type is left open; the text must show that the frame failed for the expected
    /// reason and not for another one.
    /// </summary>
    [Theory, MemberData(nameof(Refused))]
    public void A_frame_that_contradicts_itself_fails(byte[] frame, string why) =>
        Assert.Contains(why, Assert.ThrowsAny<Exception>(() => Frames.Read(frame, factory)).Message);

    [Fact]
    public void Arrays_may_be_longer_than_lists()
    {
        // 70000 is above the 65536 entries at which list counts end.
        var winnings = new SWinnings { winnings = new long[70000] };
        Assert.Equal(70000, ((SWinnings)Frames.Read(Frames.Write(winnings), factory)).winnings!.Length);
    }

    [Fact]
    public void Flags_travel_as_bits()
    {
        var flags = new BitSet();
        flags.Set(0);
        flags.Set(63);
        // Bit 0 adds 1 and bit 63 is the sign bit, long.MinValue, so the sum is long.MinValue + 1.
        Assert.Equal(long.MinValue + 1, flags.pack());

        var copy = new BitSet();
        copy.unpack(flags.pack());
        Assert.Equal([0, 63], Enumerable.Range(0, 64).Where(copy.Get));
        // A set of three flags has bits 0 to 2; 8 is bit 3 and must be refused instead of dropped.
        Assert.ThrowsAny<ArgumentException>(() => new BitSet(3).unpack(8));
    }

    [Fact]
    public void Secrets_stay_out_of_the_log()
    {
        // The second entry is looked up by index below, so it has to keep its place.
        Msg[] messages =
        [
            new CLogin { password = "hidden", ingamecomPublishInfo = "hidden", giftToken = "hidden" },
            new CSetUserData { fields = new() { [CSetUserData.Field.password] = "hidden", [CSetUserData.Field.city] = "Utrecht" } },
            new Msg.Str(257, "hidden"), new CAppleLogin("hidden", "", ""), new SSSOLoginResult { encryptedPassword = "hidden" },
        ];
        Assert.All(messages, m => Assert.DoesNotContain("hidden", m.ToLogText()));
        // Masking goes by field: the key password remains visible and the city next to it is
        // printed in full.
        Assert.Contains("fields={password:***,city:Utrecht,}", messages[1].ToLogText());
    }

    /// <summary>
    /// A frame would have at least a header; this id gets none, and a plain Msg has no fields
    /// either, so nothing is left.
    /// </summary>
    [Fact]
    public void A_message_above_the_framed_ids_is_its_fields_alone() =>
        Assert.Empty(Frames.Write(new Msg(10000)));

    /// <summary>
    /// A piece holds at most 60000 bytes: 150000 go out as 60000, 60000 and 30000. An empty report
    /// still takes one write, since it is not complete before that.
    /// </summary>
    [Theory]
    [InlineData(0, new[] { 0 })]
    [InlineData(60000, new[] { 60000 })]
    [InlineData(150000, new[] { 60000, 60000, 30000 })]
    public void A_bug_report_goes_out_in_pieces(int length, int[] pieces)
    {
        var report = new CBugReport(new byte[length], length, 0, 0, null) { language = "en" };
        foreach (int piece in pieces)
        {
            // Write moves pos on, so the start of this piece has to be noted first.
            int pos = report.pos;
            Assert.False(report.complete);
            var received = (CBugReport)Frames.Read(Frames.Write(report), factory);
            // By now report.complete tells whether the piece just written was the last, and the
            // receiver must see the same. The language set above is expected to come back as null.
            Assert.Equal((pos, piece, report.complete, null),
                (received.pos, received.report!.Length, received.complete, received.language));
        }
        Assert.True(report.complete);
    }
}
