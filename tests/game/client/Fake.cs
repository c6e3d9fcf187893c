using System.Reflection;
using Orb.Common.Client;

namespace Orb.Game.Tests.Client;

/// <summary>A service that does nothing but give the answers it was given, by the names of its members.</summary>
public class Fake : Inert
{
    readonly Dictionary<string, Func<object?[], object?>> answers = [];

    public static T Of<T>(params (string Member, Func<object?[], object?> Answer)[] answers) where T : class
    {
        var made = Create<T, Fake>();
        foreach (var (member, answer) in answers) ((Fake)(object)made).answers[member] = answer;
        return made;
    }

    protected override object? Invoke(MethodInfo? method, object?[]? args) =>
        answers.TryGetValue(method!.Name.Replace("get_", ""), out var answer) ? answer(args ?? []) : base.Invoke(method, args);
}
