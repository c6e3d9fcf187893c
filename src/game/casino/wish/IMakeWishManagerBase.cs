namespace Orb.Common.MakeWish;

public interface IMakeWishManagerBase : IDisposable
{
    void ShowWindow();
}
