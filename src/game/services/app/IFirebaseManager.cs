using R3;

namespace Orb.Framework.Firebase.Core;

/// <summary>Whether the operator's cloud services can be used; null until that is known.</summary>
public interface IFirebaseManager
{
    ReadOnlyReactiveProperty<bool?> Initialized { get; }
}
