using Orb.Bingo.Winners;

namespace Orb.Game.Tests.Bingo;

public class PrizeTests
{
    /// <summary>Codes are taken as they are: two prizes together are none that is known.</summary>
    [Theory]
    [InlineData(4, BingoPrizeType.Horizontal)]
    [InlineData(8, BingoPrizeType.Vertical)]
    [InlineData(2002, BingoPrizeType.NinetyBall3Line)]
    [InlineData(12, BingoPrizeType.None)]
    [InlineData(16, BingoPrizeType.None)]
    public void The_server_names_prizes_by_codes(int code, BingoPrizeType prize)
        => Assert.Equal(prize, new PrizeTypeManager().ConvertServerPrizeType(code));
}
