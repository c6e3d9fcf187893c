using Orb.Common.Client;
using Orb.Framework.Localization.Core;

namespace Orb.Common.SoundEngine;

/// <summary>What the sounds depend on outside themselves.</summary>
public class SoundSurroundings
{
    /// <summary>The first folder in which clips are looked for.</summary>
    public virtual string GameNamePrefix => "bingo";

    /// <summary>Two letters.</summary>
    public virtual string Language => LocalizationManager.Instance.CurrentCulture?.TwoLetterISOLanguageName ?? "en";
    public virtual bool AnnouncementsEnabled => Env.GetDefaults().getBoolean("ENABLE_ANNOUNCEMENT_SOUNDS", true, suppressWarning: true);

    /// <summary>Whether the player's master volume counts; on phones the device has one.</summary>
    public virtual bool HasMasterVolume => Env.IsWebOrWindows;
}
