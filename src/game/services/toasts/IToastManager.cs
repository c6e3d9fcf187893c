namespace Orb.Bingo.Toast;

/// <summary>Short notices at the edge of the screen.</summary>
public interface IToastManager
{
    void DisableToasters();

    /// <summary>Shows what has gathered meanwhile.</summary>
    void EnableToasters();
}
