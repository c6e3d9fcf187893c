using Orb.Bingo.Common.DI;

namespace Orb.Driver;

/// <summary>What the running game knows, for plays that can't see it on the screen.</summary>
public static class Services
{
    public static T Service<T>() => BingoInstaller.Instance.Resolve<T>();
}
