using System.Collections.Concurrent;
using Orb.Content;

namespace Orb.Server;

/// <summary>
/// Gives clients the themes, backgrounds and sounds of the content folder. Its folders "bundles" and "addressables" have one
/// for each version; those that end in "_test" are for trials. Who starts the game next sees what was changed there.
/// </summary>
public sealed class ContentDelivery(Game game) : Feature(game)
{
    internal const string Bundles = "bundles", Labelled = "addressables";

    readonly ConcurrentDictionary<string, (Packer Packer, Lock Turn)> packers = [];

    public override void Register(Answers on)
    {
        on.SlowPlainGet($"/{Bundles}/{{scene}}/{{version}}/{ContentHost.Platform}/{{**name}}", GiveBundle);
        on.SlowPlainGet($"/{Labelled}/{{version}}/{{**name}}", r => Give(Labelled, r.Route("version"), r.Route("name")));
        on.SlowPlainGet($"/{Labelled}{ContentHost.Test}/{{version}}/{{**name}}",
            r => Give(Labelled + ContentHost.Test, r.Route("version"), r.Route("name")));
    }

    /// <summary>The first client shouldn't have to wait.</summary>
    public override void Start() => Task.Run(() =>
    {
        try
        {
            List(Bundles, ContentHost.Version);
            List(Labelled, ContentHost.Version);
        }
        catch (Exception e) { OrbLog.LogException(e); }
    });

    Reply GiveBundle(WebRequest request) => request.Route("scene") switch
    {
        ContentHost.Scene => Give(Bundles, request.Route("version"), request.Route("name")),
        ContentHost.Scene + ContentHost.Test => Give(Bundles + ContentHost.Test, request.Route("version"), request.Route("name")),
        _ => Reply.NotFound,
    };

    Reply Give(string part, string version, string name)
    {
        if (!ContentHost.IsVersion(version) || !Directory.Exists(Folder(part, version))) return Reply.NotFound;
        if (name == (part.StartsWith(Labelled, StringComparison.Ordinal) ? ContentHost.Catalogue : ContentHost.Platform))
            return new Reply(200, "application/json", List(part, version).Write());
        // The client's list may come from before this server's start.
        if (!packers.ContainsKey($"{part}/{version}")) List(part, version);
        return packers[$"{part}/{version}"].Packer.Bundle(name) is { } zip ? new Reply(200, "application/zip", zip) : Reply.NotFound;
    }

    string Folder(string part, string version) => Path.Combine(Content.Folder, part, version);

    ContentList List(string part, string version)
    {
        var (packer, turn) = packers.GetOrAdd($"{part}/{version}", _ => (new Packer(), new Lock()));
        lock (turn)
            return part.StartsWith(Labelled, StringComparison.Ordinal)
                ? packer.PackAddressables(Folder(part, version))
                : packer.PackBundles(Folder(part, version));
    }

    /// <summary>All that a content folder has.</summary>
    internal static IEnumerable<(string Part, string Version)> Versions(string contentFolder) =>
        from part in new[] { Bundles, Bundles + ContentHost.Test, Labelled, Labelled + ContentHost.Test }
        let folder = Path.Combine(contentFolder, part)
        where Directory.Exists(folder)
        from version in Directory.GetDirectories(folder)
        select (part, Path.GetFileName(version));
}
