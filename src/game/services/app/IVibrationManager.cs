using Orb.Framework.Configs.Configs;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;

namespace Orb.Framework.Vibration
{
    /// <summary>The device's own vibration.</summary>
    public interface IUniversalVibrationService
    {
        bool IsAvailable { get; }
        void VibrateDefault();
        void VibrationHapticPop();
        void VibrationHapticPeek();
        void VibrationHapticNope();
    }

    /// <summary>Nothing in a desktop computer vibrates.</summary>
    public class VibrationService : IUniversalVibrationService
    {
        public bool IsAvailable => false;
        public void VibrateDefault() { }
        public void VibrationHapticPop() { }
        public void VibrationHapticPeek() { }
        public void VibrationHapticNope() { }
    }
}

namespace Orb.Bingo.Vibration
{
    public interface IVibrationManager
    {
        bool HapticsEnabled { get; set; }

        /// <summary>The device and the server's settings offer the choice.</summary>
        bool HapticsButtonEnabled { get; set; }
        void CreateOneShot();
        void CreateStrongOneShot();
        void CreateWeakOneShot();

        /// <summary>Several short ones.</summary>
        void CreateWaveform();
    }

    public class VibrationConfig : Config
    {
        [Config(Name = "HAPTIC_ENABLE")]
        public bool EnableHapticButton { get; set; } = true;
    }

    public class VibrationUserConfig : PropertyUserConfig
    {
        [UserConfigProperty("USER_CFG_HAPTIC_ENABLE", false, false)]
        public ReactiveProperty<bool> HapticEnable { get; } = new(true);
    }

    public class VibrationManagerMobile(Framework.Vibration.IUniversalVibrationService _service, VibrationConfig _config,
        VibrationUserConfig _userConfig) : IVibrationManager
    {
        public bool HapticsEnabled
        {
            get => HapticsButtonEnabled && _userConfig.HapticEnable.Value;
            set => _userConfig.HapticEnable.Value = value;
        }

        public bool HapticsButtonEnabled
        {
            get => _service.IsAvailable && _config.EnableHapticButton;
            set => _config.EnableHapticButton = value;
        }

        public void CreateOneShot() => Vibrate(_service.VibrateDefault);
        public void CreateStrongOneShot() => Vibrate(_service.VibrationHapticPeek);
        public void CreateWeakOneShot() => Vibrate(_service.VibrationHapticPop);
        public void CreateWaveform() => Vibrate(_service.VibrationHapticNope);

        void Vibrate(Action kind)
        {
            if (HapticsEnabled) kind();
        }
    }

    public class VibrationInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.Bind<Framework.Vibration.VibrationService>().Lazy();
            Container.Bind<VibrationManagerMobile>().Lazy();
        }
    }
}
