/*
 * Checks the life of a context menu on a screen with two buttons: where it stands, what closes it
 * and how it comes back. The test registers a factory for the menu's view, and each button opens
 * the same menu for itself as target. The classes at the end tie the generic bases together and
 * supply a view of 160 × 200.
 */
using System.Numerics;
using Orb.Bingo.ContextMenu;
using Orb.Game.Kit;

namespace Orb.Game.Tests.Ui;

public class ContextMenuTests : IDisposable
{
    readonly WindowStage stage = new(container => container.Install<ContextMenuInstaller>());

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_menu_opens_beside_its_target_and_goes_with_a_press_elsewhere()
    {
        var screen = new Node("Screen", stage.World.Root).Stretch();
        var (left, right) = (Kit.Kit.Button(screen, "left").At(100, 300, 80, 40).Node,
            Kit.Kit.Button(screen, "right").At(1200, 700, 80, 40).Node);
        var menus = stage.Container.Resolve<IContextMenuManager>();
        menus.Register<Menu>(parent =>
        {
            var view = MenuView.Make();
            view.SetParent(parent);
            return view.Get<MenuView>()!;
        });
        Menu? menu = null;
        // The menu goes by ref, so the controller made at the first opening is kept and used for
        // both targets.
        void Open(Node target) => menus.Open(new ContextMenuParametersBase { Target = target, ViewParent = screen }, ref menu);
        left.Get<Button>()!.Clicked = () => Open(left);
        right.Get<Button>()!.Clicked = () => Open(right);

        stage.Click(left);
        var view = screen.Find("MenuView")!;
        // The button ends at 100 + 80 = 180 and the menu starts 8 further. Both have their middle
        // at 300 + 20 = 320 from the top, with y counting up from the bottom of 750.
        Assert.Equal(new Vector2(188, 750 - 320), new Vector2(view.WorldBounds.Left, view.WorldBounds.Center.Y));
        stage.Click(view);
        Assert.True(view.Active);

        // The press for another menu closes this one; it comes again at the other place, inside the screen.
        stage.Click(right);
        Assert.True(view.Active);
        // Here the menu stands on the left, at 1200 - 8. Centred on the button it would reach from
        // -70 to 130, so it is moved up to 0.
        Assert.Equal(new Vector2(1192, 0), new Vector2(view.WorldBounds.Right, view.WorldBounds.Bottom));

        stage.Click(new Vector2(600, 600));
        Assert.False(view.Active);
        menu!.ShowView();
        menu.HideView();
        stage.Run();
        Assert.False(view.Active);

        // With the view destroyed, the next opening has to make a new one through the factory.
        view.Destroy();
        stage.Click(left);
        Assert.True(screen.Find("MenuView")!.Active);
        Assert.Empty(stage.Failures);
    }

    class Model : ContextMenuModelBase<ContextMenuParametersBase>;

    class MenuView : ContextMenuViewBase<Model, ContextMenuParametersBase>
    {
        public static Node Make() => Build<MenuView>(160, 200).Node;
        protected override void SetPosition() => StandBesideTarget();
    }

    class Menu : ContextMenuControllerBase<MenuView, Model, ContextMenuParametersBase>;
}
