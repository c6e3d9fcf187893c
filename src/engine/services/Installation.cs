namespace Orb.Engine;

/// <summary>Names this installation and this run of it, without telling who plays.</summary>
public static class Installation
{
    const string Key = "installation_id";

    public static string Id
    {
        get
        {
            var id = Preferences.GetText(Key);
            if (id == "") Preferences.Set(Key, id = Guid.NewGuid().ToString("N"));
            return id;
        }
    }

    /// <summary>Another one at each start.</summary>
    public static long Session { get; } = Random.Shared.NextInt64();
}
