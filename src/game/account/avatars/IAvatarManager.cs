using Orb.Common.AvatarSquare;
using Orb.Common.Client.gui.ugui;

namespace Orb.Bingo.Avatar;

/// <summary>Shows players' pictures, and has the player choose his own.</summary>
public interface IAvatarManager
{
    /// <summary>Hangs a picture with its frame into a view.</summary>
    AvatarView Show(Node parent, string playerName, bool showName, bool showLevel);

    /// <param name="avatarVersion">Below 0 when the caller doesn't know it.</param>
    void ApplyAvatar(IAvatarImage? image, string name, int avatarVersion);
    string GetAvatarUrlPath(string name, AvatarSize size, int avatarVersion);

    /// <summary>The mark of somebody who is in the room or a friend; hidden for others.</summary>
    void ApplySpecIcon(string name, SpecIconImage icon);

    /// <summary>Gives the player the picture that the operator has under another name.</summary>
    void StartUploadAvatar(string userName);

    /// <param name="onFail">Told why, if the server said so.</param>
    void TakeCameraPhoto(Action? onSuccess, Action<string>? onFail = null);
    void TakeExistingPhoto(Action? onSuccess, Action<string>? onFail = null);
    void RemovePhoto(Action<string>? onFail = null);
}
