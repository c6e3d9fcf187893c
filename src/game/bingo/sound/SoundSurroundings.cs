namespace Orb.Common.SoundEngine;

/// <summary>What the sounds depend on outside themselves. These values hold until the client binds its own.</summary>
public class SoundSurroundings
{
    /// <summary>The first folder in which clips are looked for.</summary>
    public virtual string GameNamePrefix => "bingo";

    /// <summary>Two letters.</summary>
    public virtual string Language => "en";
    public virtual bool AnnouncementsEnabled => true;

    /// <summary>Whether the player's master volume counts; on phones the device has one.</summary>
    public virtual bool HasMasterVolume => false;
}
