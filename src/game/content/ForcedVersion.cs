using Orb.Common.Chat.Command;
using Orb.Content;

namespace Orb.Bingo.AssetBundles;

/// <summary>The version of some content that the staff have chosen for the next start, or for every one.</summary>
public sealed class ForcedVersion(string version, string test)
{
    const string Forever = "_FOREVER";

    /// <summary>Both are null and false where nothing was chosen. What holds for one start is used up by this.</summary>
    public (string? Version, bool Test) Take()
    {
        // It becomes a part of addresses and paths: anything that is no version doesn't count.
        var chosen = Use(version) is { } text && ContentHost.IsVersion(text) ? text : null;
        return (chosen, Use(test) != null);
    }

    static string? Use(string key)
    {
        if (Preferences.Has(key + Forever)) return Preferences.GetText(key + Forever);
        if (!Preferences.Has(key)) return null;
        var value = Preferences.GetText(key);
        Preferences.Delete(key);
        return value;
    }

    public void Set(string chosen, bool fromTest, bool forever)
    {
        Preferences.Set(version + (forever ? Forever : ""), chosen);
        if (fromTest) Preferences.Set(test + (forever ? Forever : ""), "test");
        Preferences.Save();
    }

    public void Reset()
    {
        foreach (var key in (string[])[version, version + Forever, test, test + Forever]) Preferences.Delete(key);
        Preferences.Save();
    }
}

/// <summary>Lets the staff choose a version of some content.</summary>
public abstract class ChatCommandVersion(string[] commands, string help, ForcedVersion versions)
    : ChatCommand(commands, [.. Endings.Select(e => "/" + commands[0] + e)], help, Flags.Admin)
{
    static readonly string[] Endings = ["", " {version} {testFolder?}", " {version} f", " {version} {testFolder?} f", " reset"];

    protected abstract string Current { get; }
    protected abstract string ResetDone { get; }
    protected abstract string SetDone(string version, bool test, bool forever);

    protected override void Run(string[] words)
    {
        if (words is [] or ["", ..])
        {
            Reply(Current);
            return;
        }
        if (words[^1] == "reset")
        {
            versions.Reset();
            Reply(ResetDone);
            return;
        }
        if (!ContentHost.IsVersion(words[0]))
        {
            ReplyWithUsages("This is no version");
            return;
        }
        var (test, forever) = (words is [_, "test", ..], words[^1] == "f");
        versions.Set(words[0], test, forever);
        Reply(SetDone(words[0], test, forever));
    }
}

public class ChatCommandABVersion(Lazy<IAssetBundlesManager> bundles)
    : ChatCommandVersion(["abv", "abVersion"], "Returns/Sets current AssetBundles version. No testFolder parameter counts as false.",
        AssetBundlesManager.Forced)
{
    protected override string Current => "Current AB version : " + bundles.Value.AssetBundleVersion;
    protected override string ResetDone => "AB version successfully reset, restart the application now";
    protected override string SetDone(string version, bool test, bool forever) =>
        $"AB version successfully set {(forever ? "forever" : "")} => {version} {(test ? "test" : "")}, restart the application now";
}
