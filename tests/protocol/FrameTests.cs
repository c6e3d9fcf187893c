namespace Orb.ProtocolTests;

public class FrameTests
{
    [Fact]
    public void A_message_travels_as_id_length_version_and_fields()
    {
        byte[] frame = Frames.Write(new SBall { ball = 75, total = 12, cardSet = 1 });
        Assert.Equal("019600000004004B0C01", Convert.ToHexString(frame));

        var ball = Assert.IsType<SBall>(Frames.Read(frame, new BingoPlayerMsgFactory()));
        Assert.Equal("[id=406.0,ball=75,total=12,cardSet=1]", ball.ToLogText());
    }
}
