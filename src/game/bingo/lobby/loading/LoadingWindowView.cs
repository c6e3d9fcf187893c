using System.Globalization;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Orb.Common.Client.content.dialogs.guest;
using Pier = Orb.Game.Kit.View;

namespace Orb.Bingo.Loading;

public class LoadingWindowView : WindowView<LoadingWindowModel>
{
    public LoadingLook progressBar = null!;
    public Label status = null!, copyright = null!;
    public Label? fakeStatus;
    public Node defaultBg = null!;
    Node logo = null!;
    public Picture eventBg = null!;

    [ViewTemplate("PreloadPanel/PreloadPanel")]
    static Node Build()
    {
        var view = Build<LoadingWindowView>();
        var node = view.Node;
        // Nothing below can be touched while the game loads.
        Kit.Group(node, "Ground").Add<HitArea>();
        view.defaultBg = Ground(node);
        view.eventBg = Kit.Group(node, "Event").Add<Picture>();
        view.eventBg.Node.Active = false;
        view.logo = Sign(node).Node;
        view.fakeStatus = Kit.Text(node, "", Fonts.Heading, new Ink(Hue.Cream, Edge: Hue.Sea950, EdgeWidth: 2), name: "Hint")
            .At(367, 566, 600, 30);
        view.progressBar = Kit.Loading(node).At(427, 606, 480, 38);
        view.status = Kit.Text(node, "", Fonts.Label, new Ink(Hue.Sea200, Edge: Hue.Sea950, EdgeWidth: 2), name: "Status")
            .At(367, 654, 600, 26);
        view.copyright = Kit.Text(node, "", Fonts.Small, new Ink(Hue.CreamSoft, Edge: Hue.Sea950, EdgeWidth: 2), name: "Copyright")
            .At(367, 716, 600, 22);

        var motion = node.Add<Animator>().Flag("Open", on: "Open", off: "Closed");
        motion.RealTime = true;
        motion.State("Closed", .25).Fade(node, 0);
        motion.State("Open", .01).Fade(node, 1, time: .01);
        node.Add<AnimatorTransitionController>();
        return node;
    }

    static Node Ground(Node parent)
    {
        var pier = Kit.Group(parent, "Pier");
        Kit.Scenery(pier, Pier.Loading);
        Kit.Lights(pier, 20, 34);
        Kit.Shade(pier, 470, .9f);
        return pier;
    }

    static Still Sign(Node parent) => Kit.Logo(parent, 667, 88, .92f);

    /// <summary>The same picture without texts, for the moments before there are services and windows.</summary>
    public static Node BuildCurtain()
    {
        var node = new Node("Curtain").Stretch();
        node.Add<CanvasRoot>().Depth = -1;
        Ground(node);
        Sign(node);
        Kit.Loading(node).At(427, 606, 480, 38);
        return node;
    }

    /// <summary>
    /// From the sign-in screen to the lobby it stays day, and the game's name where it was: a short night would only flicker.
    /// </summary>
    public void FollowSignIn()
    {
        foreach (var part in defaultBg.Children.ToArray()) part.Destroy();
        Kit.Scenery(defaultBg, Pier.Login);
        Kit.Shade(defaultBg, 430, .9f);
        logo.Destroy();
        logo = LoginScreenViewPhone.Sign(Node);
    }

    public void ShowHideView(bool show) => Node.Active = show;

    /// <summary>The picture of an event, or null for the pier.</summary>
    public void SetEventSprite(Sprite? picture)
    {
        defaultBg.Active = picture == null;
        eventBg.Node.Active = picture != null;
        eventBg.Sprite = picture;
        ShowHideView(true);
    }

    protected override void OnApplyModel(LoadingWindowModel model) => SetupCopyright();

    public void SetupCopyright()
        => copyright.Text = Text("LB_COPYRIGHT").Replace("<year>", DateTime.Now.Year.ToString(CultureInfo.InvariantCulture));
    public void SetLoadingText(string text) => status.Text = text;

    public void SetLoadingProgress(int percent)
    {
        var (from, to) = (progressBar.Value, percent / 100f);
        Tween.Kill(progressBar);
        if (to > from && Node.ActiveInTree)
            Tween.To(() => progressBar.Value, v => progressBar.Value = v, to, .35).RealTime().On(progressBar);
        else progressBar.Value = to;
        if (fakeStatus == null || percent < 0) return;
        fakeStatus.Text = Text(percent switch
        {
            < 25 => "LB_LOAD_INFO_0",
            < 55 => "LB_LOAD_INFO_25",
            < 85 => "LB_LOAD_INFO_50",
            _ => "LB_LOAD_INFO_75"
        });
    }
    [ViewSample("PreloadPanel/PreloadPanel")]
    static void Sample(Node node)
    {
        Show(node);
        var view = node.Get<LoadingWindowView>()!;
        view.SetLoadingProgress(62);
        view.SetLoadingText(Text("LB_WAITING_DIALOG_PREPARE_ROOMS_LIST"));
    }
}
