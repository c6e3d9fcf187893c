using Orb.Bingo.Avatar;
using Orb.Bingo.Game;
using Orb.Common.AvatarSquare;
using Orb.Common.Client;
using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Common.LiveStream.Hosted
{
    /// <summary>Somebody who presents a room live.</summary>
    public class HostModel
    {
        public long UserId { get; set; }
        public string? Name { get; set; }
        public string? BadgeUrl { get; set; }
    }

    /// <summary>A room and its hosts.</summary>
    public class HostsDataModel
    {
        public short Port { get; set; }
        public int JoinPrice { get; set; }
        public List<HostModel> Hosts { get; set; } = [];
        public DaubingMode DaubingMode { get; set; }
    }
}

namespace Orb.Common.LiveStream.Hosted.Mobile
{
    /// <summary>Live streams with hosts, who play along in single rooms.</summary>
    public interface IHostedLiveStreamManagerMobile
    {
        event Action? OnHostedLiveStreamStart;
        event Action? OnHostedLiveStreamStop;

        /// <summary>The list of rooms with hosts is new.</summary>
        event Action? OnHostedLiveStreamsReceived;

        /// <summary>Null for a room without hosts.</summary>
        HostsDataModel? GetHost(int port);

        /// <summary>Whether the running stream can be seen and heard.</summary>
        void SetupAppearance(bool visible);
    }

    public interface IHostBadgeFactory
    {
        /// <summary>Whoever asks for it disposes it.</summary>
        HostBadgeView? CreateHostBadge(HostModel host);
    }

    /// <summary>The portrait of a host.</summary>
    public class HostBadgeView : RectTransformPanel
    {
        AvatarImageSquare portrait = null!;

        [ViewTemplate("LiveStream/HostBadgeView")]
        static Node Build()
        {
            var node = new Node("HostBadgeView").Place(0, 0, 46, 46);
            node.Add<HostBadgeView>().portrait = Kit.Avatar(node, "").Node.Add<AvatarImageSquare>();
            Kit.Icon(node, "live").At(28, 28, 22, 22);
            return node;
        }

        [ViewSample("LiveStream/HostBadgeView")]
        static void Sample(Node node)
        {
            node.Dock(.5f, .5f, 0, 0, 46, 46);
            node.Get<HostBadgeView>()!.portrait.PlayerName = "Captain_Bo";
        }

        public string HostName { set => Features.Service<IAvatarManager>().ApplyAvatar(portrait, value, -1); }
        public void Dispose()
        {
            if (!Destroyed) Node.Destroy();
        }
    }
}
