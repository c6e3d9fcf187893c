using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Common.Client.content.dialogs.guest;

/// <summary>The pier by day, with the game's name over whichever dialog is shown.</summary>
public class LoginScreenViewPhone : RectTransformPanel, ILoginScreenView
{
    IAbstractLoginDialogView? activeView;
    Node logo = null!;

    [ViewTemplate("LoginScreen/LoginScreen")]
    static Node Build()
    {
        var root = new Node("LoginScreen").Stretch();
        var view = root.Add<LoginScreenViewPhone>();
        Kit.Scenery(root, View.Login);
        view.logo = Sign(root);
        return root;
    }

    /// <summary>The game's name.</summary>
    public static Node Sign(Node parent) => Kit.Logo(parent, 667, 34, .88f).Node;

    protected override void OnEnable()
    {
        logo.Scale = new(.8f);
        logo.ScaleTo(1, .5).Ease(Ease.OutBack).RealTime();
    }

    public void AddSubView(IAbstractLoginDialogView view) => ((Component)view).Node.SetParent(Node);
    public bool IsVisible() => Node.ActiveInTree;

    public void SwitchView(IAbstractLoginDialogView view)
    {
        if (view == activeView && view.IsShowing()) return;
        activeView?.Hide();
        activeView = view;
        activeView.Show();
    }

    [ViewSample("LoginScreen/LoginScreen")]
    static void Sample(Node root)
    {
        var dialog = Templates.Build("LoginScreen/SignInView")!;
        Templates.FillSample("LoginScreen/SignInView", dialog);
        dialog.SetParent(root);
    }
}
