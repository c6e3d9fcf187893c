namespace Orb.Bingo.Winners;

public interface IPrizeTypeManager
{
    /// <summary>The prize that the server's code stands for.</summary>
    BingoPrizeType ConvertServerPrizeType(int code);
}

public class PrizeTypeManager : IPrizeTypeManager
{
    public BingoPrizeType ConvertServerPrizeType(int code) => code switch
    {
        1 => BingoPrizeType.Bingo,
        2 => BingoPrizeType.Pattern,
        4 => BingoPrizeType.Horizontal,
        8 => BingoPrizeType.Vertical,
        32 => BingoPrizeType.ExtraBingo,
        64 => BingoPrizeType.DiagonalLR,
        128 => BingoPrizeType.DiagonalRL,
        256 => BingoPrizeType.ColorBingo,
        512 => BingoPrizeType.DiagonalX,
        2000 => BingoPrizeType.NinetyBall1Line,
        2001 => BingoPrizeType.NinetyBall2Line,
        2002 => BingoPrizeType.NinetyBall3Line,
        _ => BingoPrizeType.None,
    };
}
