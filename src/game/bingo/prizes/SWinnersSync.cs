namespace Orb.Bingo.Winners;

/// <summary>A prize of the running round is won.</summary>
public class SWinnersSync : Message, IMessageSync
{
    public class WinnerSync
    {
        public string Name = "";
        public long CoinsWon;

        /// <summary>How many of the player's cards have won it.</summary>
        public sbyte NumOfCards;
        public long ClanId;
        public string? ClanName;

        /// <summary>Negative without a clan.</summary>
        public sbyte ClanAvatarId = -1;
    }

    public int Id;
    public BingoPrizeType Type;

    /// <summary>The ball that decided it.</summary>
    public sbyte Ball;
    public sbyte CardSet;
    public List<WinnerSync> Winners = [];

    /// <summary>It was won before the player came in: he sees by whom, but nobody celebrates any more.</summary>
    public bool Earlier;

    public override void Clear() => (Winners, Earlier) = ([], false);
}
