using Orb.Bingo.AssetBundles;
using Orb.Bingo.Backgrounds;
using Orb.Bingo.Game;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.Client.content.screens.main;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using Orb.Game.Kit;

namespace Orb.Bingo.Tutorial.Screen;

public interface IScreenTutorial : IScreenBase;

/// <summary>A whole screen for explanations. Nothing is shown on it yet but the lobby's scenery.</summary>
public class ScreenTutorial(Lazy<ContentPane> _contentPane, Lazy<IAssetBundlesManager> _bundles)
    : Presenter<ScreenTutorialView>, IScreenTutorial
{
    public bool IsVisible => view is { Destroyed: false, Node: { ActiveInTree: true, InWorld: true } };

    /// <summary>Makes the view, before anything else.</summary>
    public void Init() => _contentPane.Value.SetScreen(view = CreateView(), MainScreenType.TUTORIAL, wide: true);

    ScreenTutorialView CreateView() => ScreenTutorialView.Create();

    public void Show()
    {
        _contentPane.Value.ShowScreen(MainScreenType.TUTORIAL);
        view!.Show();
    }

    public void OnShow() { }
    public void Hide() => view!.Hide();

    /// <summary>The player has loaded.</summary>
    public void OnSLoaded()
    {
        if (_bundles.Value.AssetBundlesPreloaded) view!.UpdateBackground();
        else _bundles.Value.OnAssetBundlesPreloaded += WaitForBundlesPreloading;
    }

    void WaitForBundlesPreloading()
    {
        _bundles.Value.OnAssetBundlesPreloaded -= WaitForBundlesPreloading;
        view.Live()?.UpdateBackground();
    }
}

public class ScreenTutorialView : RectTransformPanel
{
    Node backgroundContainer = null!;

    [ViewTemplate("lobby/background_main")]
    static Node Build()
    {
        var node = new Node("TutorialScreen").Stretch();
        node.Add<ScreenTutorialView>().backgroundContainer = Kit.Group(node, "Background");
        return node;
    }

    public static ScreenTutorialView Create() => Env.GetPrefab<ScreenTutorialView>("lobby/background_main")
        ?? throw new InvalidOperationException("There is no view for the tutorial screen.");

    public void Show() => Node.Active = true;
    public void Hide() => Node.Active = false;
    public void UpdateAssets() => UpdateBackground();

    public void UpdateBackground() => Features.Service<IAssetBundleBackgrounds>().GetBackground(0, background =>
    {
        foreach (var former in backgroundContainer.Children.ToArray()) former.Destroy();
        background.Node.SetParent(backgroundContainer);
    });
}

public class TutorialScreenInstaller : Installer
{
    public override void InstallBindings()
    {
        if (!Env.IsWebOrWindows) Container.Bind<ScreenTutorial>();
    }
}
