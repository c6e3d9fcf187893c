using System.Reflection;

namespace Orb.Framework.Core;

/// <summary>Finds the name of a protocol constant, with which texts are looked up.</summary>
public static class ProtocolConstResolver
{
    static readonly Lazy<(string Name, object? Value)[]> constants = new(() =>
    [
        .. typeof(com.orbalt.common.nio.Protocol).GetFields(BindingFlags.Public | BindingFlags.Static).Where(f => f.IsLiteral)
            .Select(f => (f.Name, f.GetRawConstantValue()))
    ]);

    /// <summary>The first name with a prefix and exactly this value, its type included.</summary>
    public static string? GetConstName(string prefix, object value) =>
        constants.Value.FirstOrDefault(c => c.Name.StartsWith(prefix, StringComparison.Ordinal) && value.Equals(c.Value)).Name;
}
