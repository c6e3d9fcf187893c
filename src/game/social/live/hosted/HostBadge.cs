using Orb.Common.Client.gui.ugui;
using Orb.Framework.Core.AssetDownloading;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Common.LiveStream.Hosted.Mobile;

public interface IHostBadgeFactory
{
    /// <summary>Whoever asks for it disposes it.</summary>
    HostBadgeView CreateHostBadge(HostModel host);
}

public class HostBadgeFactory(IAssetDownloader<Sprite> _loaderTextureSystem) : IHostBadgeFactory
{
    public HostBadgeView CreateHostBadge(HostModel host)
    {
        var view = Templates.Build(HostBadgeView.Template)!.Get<HostBadgeView>()!;
        view.Show(host.Name ?? "");
        if (!string.IsNullOrEmpty(host.BadgeUrl)) Load(view, host.BadgeUrl);
        return view;
    }

    async void Load(HostBadgeView view, string address)
    {
        var result = await _loaderTextureSystem.Download(address);
        if (result.Data == null) OrbLog.Log(LogType.LiveStream, LogLevel.Info, "Image not loaded:{0}", address);
        else if (!view.Destroyed) view.BadgeImage = result.Data;
    }
}

/// <summary>Who presents a room, and that he does so now.</summary>
public class HostBadgeView : RectTransformPanel
{
    public const string Template = "LiveStream/HostBadgeView";
    const float Width = 148, Height = 44;

    AvatarLook _badgeImage = null!;
    Label _name = null!;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("HostBadgeView").Place(0, 0, Width, Height);
        var view = node.Add<HostBadgeView>();
        Kit.Sign(node, "Sign", 13, bolts: false);
        view._badgeImage = Kit.Avatar(node, "", shadow: false).Centred(24, Height / 2, 36);
        view._name = Kit.Text(node, "", Fonts.Small, Hue.Cream, Align.Left, "Name").Inside(48, 5, 10, 20);
        var live = Kit.Piece(node, "Live", static (c, r) => c.Round(r, 7, Hue.Danger, Hue.Hex(0x9E1A1F)), 0, "live mark")
            .At(48, 24, 74, 15).Node;
        Kit.Text(live, "", Fonts.Small.At(12), Hue.Paper0, name: "Status").Inside(4, 0, 4).Localize("LB_HOSTED_LIVESTREAM_LIVE");
        return node;
    }

    public Sprite BadgeImage { set => _badgeImage.Image = value.Render(1); }

    public void Show(string name) => _badgeImage.Player = _name.Text = name;

    public void Dispose()
    {
        if (!Destroyed) Node.Destroy();
    }

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        node.Dock(.5f, .5f, 0, 0, Width, Height);
        node.Get<HostBadgeView>()!.Show("Captain_Bo");
    }
}
