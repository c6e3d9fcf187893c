namespace Orb.Bingo.Support;

public class BingoSupportManager
{
    public virtual void Init() { }
}
