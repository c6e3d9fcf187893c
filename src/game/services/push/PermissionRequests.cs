namespace Orb.Common.Push;

/// <summary>What the player lets a program do on his device.</summary>
public interface IDevicePermissions
{
    bool IsGranted(string permission);

    /// <summary>He has refused once, and may not know what it is for.</summary>
    bool NeedsRationale(string permission);
    void Request(string permission, Action<bool>? answered = null);
}

/// <summary>A desktop asks nobody: whatever it lets the player do, it lets his programs do.</summary>
public class DesktopPermissions : IDevicePermissions
{
    public bool IsGranted(string permission) => true;
    public bool NeedsRationale(string permission) => false;
    public void Request(string permission, Action<bool>? answered = null) => answered?.Invoke(true);
}

/// <summary>Asks for what features need, unless the player has allowed it already.</summary>
public class PermissionRequests(IDevicePermissions _device)
{
    const string NOTIFICATION_PERMISSION_KEY = "notification_permission", Permission = "android.permission.";
    const int Denied = 1;

    /// <summary>Whoever has said no isn't asked again.</summary>
    public void AskNotificationsPermissions()
    {
        if (Preferences.GetInt(NOTIFICATION_PERMISSION_KEY) != Denied)
            Ask("Notifications", "POST_NOTIFICATIONS", granted =>
            {
                if (!granted) Preferences.Set(NOTIFICATION_PERMISSION_KEY, Denied);
            });
    }

    public void AskImagesPermissions() => Ask("Images", "READ_MEDIA_IMAGES");
    public void AskCameraPermissions() => Ask("Camera", "CAMERA");

    void Ask(string what, string permission, Action<bool>? answered = null)
    {
        if (_device.IsGranted(Permission + permission)) return;
        OrbLog.Log(LogType.Push, "Asking {0} permission", what);
        _device.Request(Permission + permission, answered);
    }
}
