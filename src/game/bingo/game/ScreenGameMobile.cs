using Orb.Common.Client.gui.ugui;

namespace Orb.Bingo.Game;

public class ScreenGameMobile : ScreenGameBase
{
    public override void Init()
    {
        base.Init();
        view = new Node("Game").Stretch().Add<RectTransformPanel>();
        Orb.Game.Kit.Kit.Backdrop(view.Node);
    }
}
