namespace Orb.ProtocolTests;

public class FactoryTests
{
    static readonly MsgFactory game = new BingoPlayerMsgFactory(), casino = CasinoMsgFactory.INSTANCE;

    [Fact]
    public void Each_id_makes_a_new_message_of_that_id()
    {
        foreach (var factory in new[] { game, casino })
            for (short id = 0; id < 4000; id++)
            {
                var msg = factory.create(id);
                Assert.Equal(id, msg.MessageId == 0 && msg is Message ? Msg.MID_OLD_MESSAGE : msg.MessageId);
                if (msg != Msg.PING && msg != Msg.PONG) Assert.NotSame(msg, factory.create(id));
            }
    }

    [Fact]
    public void Every_class_is_made_by_some_factory()
    {
        var common = new BasicPlayerMsgFactory();
        var made = Enumerable.Range(0, 4000).SelectMany(id => new[] { game, common, casino }.Select(f => f.create((short)id).GetType()))
            .ToHashSet();
        Assert.Empty(Filler.Classes.Except(made));
    }

    [Theory]
    [InlineData(173, typeof(SBingoRoundResult), typeof(Msg))]
    [InlineData(505, typeof(CScratch), typeof(CSlotsSetStops))]
    [InlineData(403, typeof(SSetCard), typeof(SSlotsSettings))]
    [InlineData(408, typeof(Msg), typeof(SSlotsMove04))]
    [InlineData(103, typeof(SLoginOK), typeof(Msg))]
    [InlineData(9, typeof(Message), typeof(Msg))]
    public void Ids_mean_other_classes_inside_the_casino_envelope(short id, Type outside, Type inside)
    {
        Assert.IsType(outside, game.create(id));
        Assert.IsType(inside, casino.create(id));
    }

    [Fact]
    public void Names_of_ids_are_unambiguous()
    {
        var names = Protocol.consts.Concat(BingoProtocol.consts).ToList();
        Assert.Equal(names.Count, names.Select(n => n.Id).Distinct().Count());
        Assert.Contains(((short)103, "S_LOGIN_OK"), names);
        Assert.Contains(((short)506, "C_REQ_CARD_INFO"), names);
    }
}
