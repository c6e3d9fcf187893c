global using static Orb.Game.Tests.Plays.Services;
using Orb.Bingo.Common.DI;

namespace Orb.Game.Tests.Plays;

/// <summary>What the running game knows, for plays that can't see it on the screen.</summary>
static class Services
{
    public static T Service<T>() => BingoInstaller.Instance.Resolve<T>();
}
