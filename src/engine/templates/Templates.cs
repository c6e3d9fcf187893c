using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Orb.Engine;

/// <summary>On a static method without parameters that builds a view and returns its top node.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class ViewTemplateAttribute(string path) : Attribute
{
    public string Path { get; } = path;
}

/// <summary>On a static method that fills a view (a <see cref="Node"/>) with sample data, to look at it alone.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class ViewSampleAttribute(string path) : Attribute
{
    public string Path { get; } = path;
}

/// <summary>View templates by path, looked up without regard to case.</summary>
public static class Templates
{
    static readonly ConcurrentDictionary<string, Func<Node>> builders = new(StringComparer.OrdinalIgnoreCase);
    static readonly ConcurrentDictionary<string, Action<Node>> samples = new(StringComparer.OrdinalIgnoreCase);
    static readonly HashSet<Assembly> scanned = [];

    public static IEnumerable<string> Paths => builders.Keys.Order(StringComparer.OrdinalIgnoreCase);

    public static void Register(string path, Func<Node> build) => builders[path] = build;

    /// <summary>Takes every marked method of an assembly. Whoever asks meanwhile waits until they are there.</summary>
    public static void Scan(Assembly assembly)
    {
        lock (scanned)
            if (scanned.Add(assembly))
                Register(assembly);
    }

    static void Register(Assembly assembly)
    {
        foreach (var method in Marked(assembly))
        {
            foreach (var mark in method.GetCustomAttributes<ViewTemplateAttribute>())
                if (!builders.TryAdd(mark.Path, method.CreateDelegate<Func<Node>>()))
                    throw new InvalidOperationException($"Two templates for \"{mark.Path}\".");
            foreach (var mark in method.GetCustomAttributes<ViewSampleAttribute>())
                samples[mark.Path] = method.CreateDelegate<Action<Node>>();
        }
    }

    /// <summary>The assembly's own tables tell them at once. To ask each method takes longer than to open the window.</summary>
    static unsafe HashSet<MethodInfo> Marked(Assembly assembly)
    {
        HashSet<MethodInfo> found = [];
        if (!assembly.TryGetRawMetadata(out var tables, out var length)) return found;
        var reader = new MetadataReader(tables, length);
        foreach (var handle in reader.CustomAttributes)
        {
            var mark = reader.GetCustomAttribute(handle);
            if (mark.Parent.Kind == HandleKind.MethodDefinition && mark.Constructor.Kind == HandleKind.MemberReference
                && reader.GetMemberReference((MemberReferenceHandle)mark.Constructor).Parent is { Kind: HandleKind.TypeReference } type
                && reader.GetString(reader.GetTypeReference((TypeReferenceHandle)type).Name) is nameof(ViewTemplateAttribute)
                    or nameof(ViewSampleAttribute))
                found.Add((MethodInfo)assembly.ManifestModule.ResolveMethod(MetadataTokens.GetToken(mark.Parent))!);
        }
        return found;
    }

    /// <summary>Views whose names end like this come before those of the plain name.</summary>
    public static string Variant { get; set; } = "";

    public static bool Has(string path) => builders.ContainsKey(path);

    /// <summary>Builds a new view, not yet in any world, or returns null when there is no such template.</summary>
    public static Node? Build(string path)
        => Variant != "" && builders.TryGetValue(path + Variant, out var own) || builders.TryGetValue(path, out own) ? own() : null;

    /// <summary>Builds a view and hangs it on a parent, whereupon its components wake.</summary>
    public static Node? Build(string path, Node parent)
    {
        var node = Build(path);
        node?.SetParent(parent);
        return node;
    }

    public static void FillSample(string path, Node view)
    {
        if (samples.TryGetValue(path, out var fill)) fill(view);
    }
}
