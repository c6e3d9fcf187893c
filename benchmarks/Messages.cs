using System.Diagnostics;
using com.orbalt.bingo.nio;
using com.orbalt.bingo.nio.cmd;
using com.orbalt.common.nio;
using com.orbalt.common.nio.cmd;
using com.orbalt.nio;

namespace Orb.Benchmarks;

static class Messages
{
    /// <summary>What a running round sends most: balls, daubs, keep-alives and ratings.</summary>
    public static double ReadMillion()
    {
        Msg[] mix =
        [
            new SBall { ball = 7, total = 3 }, new SUpdateCard { id = 1, x = 2, y = 3, rest = 4 },
            new Msg.LongM(Protocol.C_PONG, 1234567), new SUpdatePlayerRating { uid = 5, balance = 1000 },
        ];
        byte[] bytes = [.. Enumerable.Repeat(mix.SelectMany(Frames.Write).ToArray(), 250).SelectMany(b => b)];
        Read(bytes, 100);
        long start = Stopwatch.GetTimestamp();
        Read(bytes, 1000);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    static void Read(byte[] bytes, int times)
    {
        var reader = new FrameReader(new BingoPlayerMsgFactory());
        for (int i = 0; i < times; i++)
        {
            bytes.CopyTo(reader.Free);
            reader.Received(bytes.Length);
            int count = 0;
            while (reader.Read() != null) count++;
            if (count != 1000) throw new InvalidOperationException(count + " messages");
        }
    }
}
