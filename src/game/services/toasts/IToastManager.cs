using Orb.Framework.Clearable;
using Orb.Framework.ToastNotifications.ExternalData;

namespace Orb.Bingo.Toast;

/// <summary>Short notices at the edge of the screen.</summary>
public interface IToastManager : IClearable
{
    /// <summary>The canvas of the notices.</summary>
    CanvasRoot? ToastCanvasScaler { get; }

    /// <summary>Shows what has gathered meanwhile.</summary>
    void EnableToasters();

    /// <summary>Closes all notices; new ones wait.</summary>
    void DisableToasters();

    /// <summary>Shows a notice of the kind that is registered for its data.</summary>
    void OpenToast<TOpenData>(TOpenData data) where TOpenData : IToastOpenData;
}
