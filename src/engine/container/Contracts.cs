namespace Orb.Engine;

/// <summary>
/// A field, property or method that the container fills after construction, the constructor it should take,
/// or a parameter that may stay empty. Classes that need each other in a circle use fields.
/// </summary>
[AttributeUsage(AttributeTargets.Constructor | AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Method
    | AttributeTargets.Parameter)]
public sealed class InjectAttribute : Attribute
{
    /// <summary>Leaves the member as it is when nothing is bound. Parameters with a default value are optional anyway.</summary>
    public bool Optional { get; set; }
}

/// <summary>Called once when everything is bound and the eager services exist.</summary>
public interface IInitializable
{
    void Initialize();
}

/// <summary>Called in every frame.</summary>
public interface ITickable
{
    void Tick();
}

/// <summary>Called in every fixed step.</summary>
public interface IFixedTickable
{
    void FixedTick();
}

/// <summary>Called in every frame after motion and animation.</summary>
public interface ILateTickable
{
    void LateTick();
}

/// <summary>Makes the bindings of one feature.</summary>
public abstract class Installer
{
    protected internal Container Container { get; internal set; } = null!;
    public abstract void InstallBindings();
}

/// <summary>A request that the container can't meet; the message tells who asked for what, link by link.</summary>
public class ContainerException(string message, Exception? cause = null) : Exception(message, cause);
