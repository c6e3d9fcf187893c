using Orb.Framework.Clearable;

namespace Orb.Bingo.CurrentUser;

/// <summary>Who is playing: id and name alone.</summary>
public interface ICurrentUserManager : IClearable, IDisposable
{
    long Id { get; }
    string? Name { get; set; }
    bool IsCurrentPlayer(long userId);
    bool IsCurrentPlayer(string? name);
}
