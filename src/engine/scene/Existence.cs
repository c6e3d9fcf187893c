using System.Diagnostics.CodeAnalysis;

namespace Orb.Engine;

public static class Existence
{
    /// <summary>False for null and for everything already destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this Node? node) => node is { Destroyed: false };
    public static bool Exists([NotNullWhen(true)] this Component? component) => component is { Destroyed: false };

    /// <summary>Null in place of a destroyed thing, so that <c>?.</c> and <c>??</c> can be used on it.</summary>
    public static Node? Live(this Node? node) => node is { Destroyed: false } ? node : null;
    public static T? Live<T>(this T? component) where T : Component => component is { Destroyed: false } ? component : null;
}
