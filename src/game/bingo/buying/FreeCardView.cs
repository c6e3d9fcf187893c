using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Bingo.FreeCards;

/// <summary>Wraps the last card of a pack, which comes free, until it is dealt.</summary>
public class FreeCardView : RectTransformPanel
{
    const double Opening = .5;

    OfferLook _look = null!;
    [NotCopied] bool _unlockAnimationStarted;

    [ViewTemplate("Assets/FreeCard")]
    static Node Build()
    {
        var node = new Node("FreeCard").Stretch();
        var view = node.Add<FreeCardView>();
        // As far as the cells of a card reach.
        var paper = Kit.Piece(node, "Paper", static (c, r) => c.Round(r, 12, Hue.Hex(0xFFF3B0), Hue.Hex(0xFFCB55)), key: "free card")
            .Inside(8, 44, 8, 8);
        view._look = Kit.Group(paper.Node, "Offer").Add<OfferLook>().Build(CardState.Free, "-", note: "-");
        return node;
    }

    public void Show(string label)
    {
        _unlockAnimationStarted = false;
        Node.Active = true;
        _look.Text.Text = label;
    }

    public void UpdateFreeCardsLeftText(string text) => _look.Note!.Text = text;

    /// <summary>Unwraps the card and is gone.</summary>
    public void PlayUnlockFreeCardAnimation()
    {
        if (_unlockAnimationStarted) return;
        _unlockAnimationStarted = true;
        var confetti = Kit.Confetti(Node);
        confetti.Celebrate(30);
        var paper = _look.Node.Parent!;
        paper.ScaleTo(1.12f, Opening).Ease(Ease.InBack).RealTime();
        paper.FadeTo(0, Opening).Ease(Ease.InQuad).RealTime();
        Tween.Call(Opening + 1, Destroy).On(Node).RealTime();
    }

    public void Destroy()
    {
        if (this.Exists()) Node.Destroy();
    }

    [ViewSample("Assets/FreeCard")]
    static void Sample(Node view)
    {
        view.At(517, 230, 300, 291);
        view.Get<FreeCardView>()!.Show(Text("LB_LAST_FREE_CARD"));
        view.Get<FreeCardView>()!.UpdateFreeCardsLeftText($"5+1 {Text("LB_FREE")}");
    }
}

public interface IFreeCardFactory
{
    FreeCardView CreateFreeCard(Node parent);
}

public class FreeCardFactory(Container container) : Framework.Core.Factories.Factory(container), IFreeCardFactory
{
    public FreeCardView CreateFreeCard(Node parent) => CreateObject<FreeCardView>("Assets/FreeCard", parent);
}

public class FreeCardInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<FreeCardFactory>();
}
