using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;

namespace Orb.Common.SoundEngine;

/// <summary>The player's volumes. One of 0 or less is muted; its magnitude is what unmuting brings back.</summary>
public class SoundUserConfig : PropertyUserConfig
{
    [UserConfigProperty("USER_CFG_SOUND_MASTER_VOLUME", false, false)] public ReactiveProperty<float> SoundMasterVolume { get; } = new(.5f);
    [UserConfigProperty("USER_CFG_SOUND_MASTER_VOLUME_MOBILE", false, false)]
    public ReactiveProperty<float> SoundMasterVolumeMobile { get; } = new(.5f);
    [UserConfigProperty("USER_CFG_SOUND_EFFECTS_VOLUME", false, false)] public ReactiveProperty<float> SoundEffectsVolume { get; } = new(1);
    [UserConfigProperty("USER_CFG_SOUND_EFFECTS_VOLUME_MOBILE", false, false)]
    public ReactiveProperty<float> SoundEffectsVolumeMobile { get; } = new(1);
    [UserConfigProperty("USER_CFG_SOUND_ANNOUNCEMENT_VOLUME", false, false)]
    public ReactiveProperty<float> SoundAnnouncementVolume { get; } = new(1);
    [UserConfigProperty("USER_CFG_SOUND_ANNOUNCEMENT_VOLUME_MOBILE", false, false)]
    public ReactiveProperty<float> SoundAnnouncementVolumeMobile { get; } = new(1);
    [UserConfigProperty("USER_CFG_SOUND_MUSIC_VOLUME", false, false)] public ReactiveProperty<float> SoundMusicVolume { get; } = new(1);
    [UserConfigProperty("USER_CFG_SOUND_MUSIC_VOLUME_MOBILE", false, false)]
    public ReactiveProperty<float> SoundMusicVolumeMobile { get; } = new(1);
}
