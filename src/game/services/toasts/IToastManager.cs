namespace Orb.Bingo.Toast;

/// <summary>Short notices at the edge of the screen.</summary>
public interface IToastManager
{
    /// <summary>The canvas of the notices.</summary>
    CanvasRoot? ToastCanvasScaler => null;

    void DisableToasters();

    /// <summary>Shows what has gathered meanwhile.</summary>
    void EnableToasters();
}
