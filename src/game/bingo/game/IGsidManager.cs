using Orb.Framework.Clearable;

namespace Orb.Bingo.Game;

public interface IGsidManager : IClearable
{
    /// <summary>The current round's number, as the server sent it last.</summary>
    long CurrentGsid { get; }
}
