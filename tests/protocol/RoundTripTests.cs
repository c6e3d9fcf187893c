/*
 * Sends a filled sample of nearly every message class through writing and reading. Each version
 * from the class's own down to 0 is checked by writing the received message again and comparing
 * bytes; at the highest version the objects themselves are compared as JSON.
 */
using System.Text.Json;

namespace Orb.ProtocolTests;

public class RoundTripTests
{
    /// <summary>
    /// The data sits in public fields, which the serializer skips by default; two different
    /// messages could then look equal.
    /// </summary>
    static readonly JsonSerializerOptions withFields = new() { IncludeFields = true };

    /// <summary>
    /// Writing a bug report moves its pos, so a second write of the same object would differ.
    /// </summary>
    public static TheoryData<Type> Messages => [.. Filler.Classes.Except([typeof(CBugReport)])];

    [Theory, MemberData(nameof(Messages))]
    public void A_message_is_read_as_it_was_written(Type type)
    {
        var sent = Filler.Message(type);
        // Bytes are compared because a lower version may leave fields out, so the objects need not
        // match. The signed counter can reach -1, which ends the loop.
        for (sbyte version = sent.Version; version >= 0; version--)
        {
            sent.Version = version;
            byte[] frame = Frames.Write(sent);
            Assert.Equal(frame, Frames.Write(Read(type, frame)));
        }

        // At the highest version every field travels, whatever the class sends of its own accord.
        sent.Version = sbyte.MaxValue;
        var received = Read(type, Frames.Write(sent));
        Assert.Equal(JsonSerializer.Serialize(sent, type, withFields), JsonSerializer.Serialize(received, type, withFields));
    }

    [Fact]
    public void Sending_to_an_older_peer_leaves_the_message_as_it_was()
    {
        // The value exceeds 32 bits, so narrowing it in place while writing would show afterwards.
        var level = new Level { exp = 5_000_000_000 };
        Frames.Write(new SLpsData { Version = 0, segments = new() { [1] = new() { levels = [level] } } });
        Assert.Equal(5_000_000_000, level.exp);
    }

    /// <summary>
    /// Creates the message from its type, so the id is skipped. The length must cover everything
    /// behind the header, and read must use up every byte.
    /// </summary>
    static Msg Read(Type type, byte[] frame)
    {
        var msg = (Msg)Activator.CreateInstance(type)!;
        var reader = new NetBinaryReader(frame);
        reader.ReadInt16();
        Assert.Equal(frame.Length - Frames.HeaderLength, reader.ReadInt32());
        msg.read(reader);
        Assert.Equal(0, reader.Remaining);
        return msg;
    }
}
