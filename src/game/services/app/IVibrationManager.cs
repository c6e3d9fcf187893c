namespace Orb.Bingo.Vibration;

public interface IVibrationManager
{
    bool HapticsEnabled { get; set; }

    /// <summary>The device and the server's settings offer the choice.</summary>
    bool HapticsButtonEnabled { get; }
    void CreateWeakOneShot();
    void CreateOneShot();

    /// <summary>Several short ones.</summary>
    void CreateWaveform();
}
