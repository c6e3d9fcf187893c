using Orb.Bingo.CurrentUser.Membership;
using Orb.Common.Build;
using Orb.Common.Chat.History;
using Orb.Common.Client;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat;

/// <summary>Asks the server what it is.</summary>
public class CReqServerInfoNotify : EmptyMessageNotify;

public class CReqServerInfoNotifyHandler() : EmptyNotifyHandler<CReqServerInfoNotify>(Protocol.C_REQ_SERVER_INFO);

public class SAscServerInfoSync : EmptyMessageSync;

/// <summary>Shows the answer in the chat, with what the client knows itself.</summary>
public class SAckServerInfoHandler() : PlatformSyncHandler<SAscServerInfoSync, Msg.Str>(Protocol.S_ACK_SERVER_INFO)
{
    [Inject] readonly ICurrentUserMembershipManager _membershipManager = null!;
    [Inject] readonly Lazy<IChatManager> _chatManager = null!;
    [Inject] readonly Lazy<IHistoryManager> _historyManager = null!;
    [Inject] readonly Lazy<Push.OneSignalManager> _push = null!;
    [Inject] readonly Lazy<Bingo.AssetBundles.IAssetBundlesManager> _assetBundlesManager = null!;
    [Inject] readonly Lazy<IAddressableManager> _addressableManager = null!;

    public override void Handle(Msg.Str msg)
    {
        base.Handle(msg);
        List<string> lines = [$"{Env.GetString("GAME_SERVER")}:{Rooms.CurrentPort}", "Applet version: " + BuildConfig.ReleaseInfo];
        lines.AddRange((msg.Value ?? "").Split('\n', StringSplitOptions.RemoveEmptyEntries));
        if (_membershipManager.CurrentUserMembership.HasFlag(Flags.Admin))
            lines.AddRange([
                "Chat server: " + _chatManager.Value.Irc?.StatusMsg, _push.Value.Inited
                    ? "OneSignal player_id: " + _push.Value.OneSignalUserId
                    : "OneSignal Not initialized"
            ]);
        lines.AddRange([
            "Current AB url:", _assetBundlesManager.Value.AssetBundleVersion, "Current Addr url:",
            _addressableManager.Value.AddressableVersionInfo
        ]);
        _historyManager.Value.AddInfoMessage(string.Join('\n', lines));
    }
}
