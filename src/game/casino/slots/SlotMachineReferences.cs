namespace Orb.Bingo.Casino.Slots;

/// <summary>A machine's sounds, and the symbols that can do more than be looked at, by name.</summary>
public sealed class SlotMachineReferences(IReadOnlyDictionary<string, Func<Node>> symbolMap)
{
    const string Sounds = "audio/common/";
    readonly Dictionary<string, Node> made = [];

    public bool HasAudioClip(string key) => GetAudioClip(key) != null;
    public AudioClip? GetAudioClip(string key) => SoundPlayer.Clips.Find(Sounds + key);
    public bool HasSymbol(string key) => symbolMap.ContainsKey(key);

    /// <summary>To be copied.</summary>
    public Node? GetSymbol(string key)
        => made.GetValueOrDefault(key) ?? (symbolMap.TryGetValue(key, out var build) ? made[key] = build() : null);
}
