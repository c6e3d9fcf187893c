using Orb.Bingo.Toast;
using Orb.Framework.Localization.Core;
using Orb.Framework.ToastNotifications.ExternalData;
using Orb.Game.Kit;

namespace Orb.Common.Clan.Toast;

/// <summary>The player was put out of his clan.</summary>
/// <param name="userName">By whom, or the clan itself.</param>
public class KickedMeFromClanToastOpenData(string userName, sbyte clanAvatarId) : ToastOpenData
{
    public string UserName => userName;
    public sbyte ClanAvatarId => clanAvatarId;
}

public class KickedMeFromClanToastView : ToastView<ToastModel<KickedMeFromClanToastOpenData>, KickedMeFromClanToastOpenData>;

public class KickedMeFromClanToastController
    : ToastController<KickedMeFromClanToastView, ToastModel<KickedMeFromClanToastOpenData>, KickedMeFromClanToastOpenData>
{
    [Inject] readonly ILocalizationManager _localizationManager = null!;

    protected override void OnApplyView(KickedMeFromClanToastView view)
    {
        var data = Model.OpenData;
        Model.Icon.Value = Pictures.Get($"icons/{Clan.CLANS_BADGE_PREFIX}{data.ClanAvatarId}");
        Model.TitleText.Value = data.UserName;
        Model.DescriptionText.Value =
            _localizationManager.GetTextValue("LB_CLANS_PLAYER_KICKED_DESCRIPTION", new KeyValuePair("playerName", data.UserName));
        base.OnApplyView(view);
    }
}

public interface IClanToastManager : IDisposable;

public class ClanToastManager : IClanToastManager
{
    readonly IClansManager _clansManager;
    readonly IToastManager _toastManager;

    public ClanToastManager(IClansManager clansManager, IToastManager toastManager)
    {
        (_clansManager, _toastManager) = (clansManager, toastManager);
        _clansManager.OnKickByPlayer += ShowKickedMeFromClanToast;
    }

    public void Dispose() => _clansManager.OnKickByPlayer -= ShowKickedMeFromClanToast;

    public void ShowKickedMeFromClanToast(string userNameWhoKickedMe, sbyte clanAvatarId)
        => _toastManager.OpenToast(new KickedMeFromClanToastOpenData(userNameWhoKickedMe, clanAvatarId));
}

public class ClanToastInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindToast<KickedMeFromClanToastController, KickedMeFromClanToastView, KickedMeFromClanToastOpenData>();
        Container.Bind<ClanToastManager>();
    }
}
