using System.Collections;
using System.Numerics;
using System.Text;
using Orb.Common.Util;
using Orb.Common.Util.geom;
using Orb.Common.Util.support;
using Orb.Framework.Core.Extensions;
using SkiaSharp;

namespace Orb.Game.Tests.Framework;

public class SupportTests
{
    [Fact]
    public void Colours_keep_their_values()
    {
        for (var v = 0u; v < 256; v++) Assert.Equal(v, new Color(v, 0, 0).getRed());
        Assert.Equal(unchecked((int)0xFFFF8000), new Color(0xFF8000).getRGB());
        Assert.Equal("ff8000", new Color(0xFF8000).ToString());
        Assert.Equal((128, 0), (new Color(0x80FF0000, true).getAlpha(), Color.transparent.getAlpha()));
        Assert.Equal(new SKColor(255, 200, 0), (SKColor)Color.orange);
        Assert.Equal("8e04ff", new Color(100u, 1, 200).brighter().ToString());
        Assert.Equal("030303", Color.black.brighter().ToString());
        Assert.Equal(.7f, Color.white.darker().engineColor.Red);
    }

    [Theory]
    [InlineData(5, 2, "05")]
    [InlineData(1234567, 0, "1,234,567")]
    [InlineData(1234, 6, "01,234")]
    [InlineData(-5, 3, "0-5")]
    public void Integers_are_grouped_and_filled(long value, int digits, string text)
    {
        var format = NumberFormat.getIntegerInstance();
        format.setMinimumIntegerDigits(digits);
        Assert.Equal(text, format.format(value));
        format.setMaximumFractionDigits(2);
        Assert.Equal(text + ".00", format.format(value));
    }

    [Theory]
    [InlineData("a, b,,c", ", ", false, "a|b|c")]
    [InlineData("a, b,,c", ", ", true, "a|,| |b|,|,|c")]
    [InlineData("  ", " ", false, "")]
    [InlineData(",a,", ",", false, "a")]
    public void Texts_are_cut_into_tokens(string text, string delimiters, bool keep, string expected)
    {
        var tokens = new StringTokenizer(text, delimiters, keep);
        var count = tokens.countTokens();
        var found = new List<string>();
        while (tokens.hasMoreTokens()) found.Add(tokens.nextToken());
        Assert.Equal(expected, string.Join('|', found));
        Assert.Equal(found.Count, count);
        Assert.Throws<IndexOutOfRangeException>(() => tokens.nextToken());
    }

    [Fact]
    public void Texts_and_numbers()
    {
        Assert.Equal([12, 0, 0], new[] { "abc 12 x 34", "none", "99999999999" }.Select(t => t.ExtractNumber()));
        Assert.Equal("a+b-c", "a-b-c".ReplaceFirst("-", "+"));
        Assert.Equal("el", JavaHelper.substring("hello", 1, 3));
        Assert.Throws<IndexOutOfRangeException>(() => JavaHelper.substring("hello", 3, 2));
        Assert.Equal([15, -8, -1], [JavaHelper.URShift(-1, 28), JavaHelper.URShift(-8, 0), JavaHelper.URShift(-1, 32)]);
        Assert.Equal([1, 3, -2], ListUtils.GetListFromString("1,,x, 3,-2"));
        Assert.Equal("1,2", ListUtils.GetStringFromList([1, 2]));
        Assert.Equal([0, .25f], [ValueUtils.EnsureNotNaN(5, 0), ValueUtils.EnsureNotNaN(1, 4)]);
        Assert.Equal(["abc", "def", "g"], ValueUtils.SplitIntoChunks("abcdefg", 3));
        Assert.Equal(0, DateUtils.TotalSeconds(new DateTime(1969, 12, 31, 23, 59, 59, 500)));
        var buffer = new StringBuilder();
        foreach (var n in new[] { 7, 12345, -5 }) Utilities.addLeadingZeros(buffer, n, 3);
        Assert.Equal("0071234500-5", buffer.ToString());
        Assert.Equal(["007", "abcd"], [Utilities.append(-7, 3, '0'), Utilities.append("abcd", 3, '0')]);
        Assert.Equal(10, Utilities.numberOfDigits(int.MaxValue));
    }

    [Fact]
    public void Look_ups_never_fail()
    {
        var dict = new Dictionary<string, int> { ["a"] = 5 };
        Assert.Equal([5, 0, 0], [dict.Get("a"), dict.Get("b"), dict.Get(null)]);
        Assert.Equal([5, 0], [dict.Put("a", 7), dict.Put("c", 1)]);
        Assert.True(dict.RemoveSafe("a"));
        Assert.False(dict.RemoveSafe("a") || dict.RemoveSafe(null));
        int[] list = [1, 2];
        Assert.Equal([0, 2, 0], [list.Get(-1), list.Get(1), list.Get(2)]);
        var linked = new LinkedList<string?>(["a", null, "b"]);
        Assert.Equal([1, 2, -1], [linked.IndexOf(null), linked.IndexOf("b"), linked.IndexOf("c")]);
        Assert.Equal("Index: 3, Size: 3", Assert.Throws<IndexOutOfRangeException>(() => linked.Get(3)).Message);
    }

    [Fact]
    public void Bits_are_packed_and_unpacked()
    {
        var set = new BitSet(64);
        set.unpack(-1);
        Assert.Equal(-1, set.pack());
        var bits = new BitArray(64);
        Utilities.unpack(bits, long.MinValue);
        Assert.True(bits[63] && bits.Cardinality() == 1);
        Assert.ThrowsAny<ArgumentException>(() => new BitSet(3).unpack(8));
    }

    [Fact]
    public void Base64_comes_back_in_each_alphabet()
    {
        string Text(byte[] symbols) => Encoding.ASCII.GetString(symbols);
        Assert.Equal(["", "TQ==", "TWE=", "TWFu"],
            Enumerable.Range(0, 4).Select(n => Text(Base64.byteArrayToBase64("Man"u8.ToArray()[..n]))));
        for (var n = 0; n < 300; n++)
        {
            var bytes = Enumerable.Range(0, n).Select(i => (byte)(255 - i)).ToArray();
            Assert.Equal(bytes, Base64.base64ToByteArray(Text(Base64.byteArrayToBase64(bytes))));
            Assert.Equal(bytes, Base64.altBase64ToByteArray(Text(Base64.byteArrayToAltBase64(bytes))));
            Assert.Equal(bytes, Base64.ircBase64ToByteArray(Text(Base64.byteArrayToIrcBase64(bytes))));
        }
        Assert.Equal("String length must be a multiple of four. abcde",
            Assert.Throws<ArgumentException>(() => Base64.base64ToByteArray("abcde")).Message);
        Assert.Equal(3, Base64.base64ToByteArray("ab d").Length);
        Assert.Throws<IndexOutOfRangeException>(() => Base64.base64ToByteArray("abcé"));
        Assert.Throws<IndexOutOfRangeException>(() => Base64.base64ToByteArray("ab=d"));
    }

    [Fact]
    public void Geometry_is_cut_to_whole_units()
    {
        Assert.Equal(new Point(2, -2), (Point)new Vector2(2.9f, -2.9f));
        var point = new Point(3, -4);
        Assert.Equal("Point[x=3,y=-4]", point.ToString());
        point.translate(1, 1);
        Assert.Equal(new Point(4, -3), point);
        Dimension size = new Vector2(3.7f, 4.2f);
        Assert.True(size == new Vector2(3, 4) && size != new Vector2(4, 3) && !size.IsEmpty() && new Dimension(0, 5).IsEmpty());
        var r = new Rectangle(10, 20, 5, 7);
        Assert.Equal((12.5f, 23.5f), (r.GetCenterX(), r.GetCenterY()));
        Insets insets = new Box(1.5f, 2.5f, 3.5f, 4.5f);
        Assert.Equal("Insets[top=2,left=1,bottom=4,right=3]", insets.ToString());
        Assert.Equal(new Box(1, 2, 3, 4), (Box)insets);
    }

    [Fact]
    public void A_sorted_array_stays_sorted()
    {
        var random = new Random(5);
        var array = new FastSortArray<int[]>(1);
        array.setComparator((a, b) => a[0] - b[0]);
        for (var i = 0; i < 500; i++)
        {
            if (array.size() > 0 && random.Next(3) == 0) array.remove(random.Next(-1, array.size() + 1));
            else Assert.True(array.add([random.Next(40), i]) >= 0);
            if (array.size() == 0) continue;
            var moved = array.get(random.Next(array.size()));
            moved[0] = random.Next(40);
            Assert.Same(moved, array.get(array.update(moved)));
            for (var n = 1; n < array.size(); n++) Assert.True(array.get(n - 1)[0] <= array.get(n)[0]);
        }
        Assert.Equal(-1, array.update([1, 1]));
        // Equal items keep the order in which they came.
        var fresh = new FastSortArray<string>(3, typeof(string));
        fresh.setComparator((a, b) => a.Length - b.Length);
        Assert.Equal([0, 1, 2, 0], new[] { "aa", "bb", "cc", "d" }.Select(s => fresh.add(s)));
        Assert.Equal("Invalid Type", Assert.Throws<ArgumentException>(() => new FastSortArray<string>(1, typeof(int))).Message);
    }

    [Fact]
    public void Sets_count_repeated_items()
    {
        string?[] first = ["a", "a", "b", null, null];
        Assert.Equal(["a", "b", null], first.ExceptAll(["a", null]));
        Assert.Equal(["a", null], first.IntersectAll(["a", "c", null]));
        Assert.Equal(["a", "b", "a", "c"], new[] { "a", "b" }.UnionAll(["a", "a", "c"]));
        Assert.Equal(["b"], new[] { "A", "b" }.ExceptAll(["a"], StringComparer.OrdinalIgnoreCase));
        Assert.Equal("second", Assert.Throws<ArgumentNullException>(() => first.ExceptAll(null!)).ParamName);
    }

    [Fact]
    public async Task Texts_survive_compression()
    {
        foreach (var text in new[] { "", "Zoë 😀", new string('x', 1_000_000) }) Assert.Equal(text, await (await text.Zip()).Unzip());
        var whole = await "hello hello hello".Zip();
        foreach (var bad in new[] { "nonsense"u8.ToArray(), whole[..^10] }) await Assert.ThrowsAnyAsync<Exception>(bad.Unzip);
    }

    sealed class Listener(List<string> log, string name)
    {
        public int Hear(int n)
        {
            log.Add(name + n);
            return n + name.Length;
        }
    }

    [Fact]
    public void A_weak_event_keeps_nobody_alive()
    {
        var log = new List<string>();
        var listeners = new SmartWeakEvent<Func<int, int>>();
        var kept = new Listener(log, "kept");
        listeners.Add(kept.Hear);
        listeners.Add(kept.Hear);
        AddPassing();
        GC.Collect();
        Assert.True(listeners.HasListeners());
        Assert.Equal(5, listeners.Raise(1));
        Assert.Equal(["kept1", "kept1"], log);
        listeners.Remove(kept.Hear);
        listeners.Remove(kept.Hear);
        Assert.False(listeners.HasAliveListeners());
        Assert.Null(listeners.Raise(1));

        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        void AddPassing() => listeners.Add(new Listener(log, "gone").Hear);
    }

    [Fact]
    public void Routines_can_be_awaited_together()
    {
        using var world = new World();
        static IEnumerator Lasting(int frames)
        {
            for (var i = 0; i < frames; i++) yield return null;
        }
        var all = world.Routines.Start(RoutineUtils.WaitForAll(Lasting(1), Lasting(3), Lasting(0)));
        world.Step(.01);
        world.Step(.01);
        Assert.True(all.Running);
        world.Step(.01);
        world.Step(.01);
        Assert.False(all.Running);
        Assert.False(world.Routines.Start(RoutineUtils.WaitForAll()).Running);

        // One that fails ends, too; nobody waits for it forever.
        var (before, failures) = (World.Report, 0);
        World.Report = (_, _) => failures++;
        IEnumerator Failing()
        {
            yield return null;
            throw new InvalidOperationException();
        }
        all = world.Routines.Start(RoutineUtils.WaitForAll(Failing(), Lasting(1)));
        for (var i = 0; i < 3; i++) world.Step(.01);
        World.Report = before;
        Assert.Equal((false, 1), (all.Running, failures));
    }
}
