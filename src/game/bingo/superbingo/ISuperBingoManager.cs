namespace Orb.Bingo.SuperBingo;

public interface ISuperBingoManager
{
    bool IsSuperBingoRound { get; set; }
}
