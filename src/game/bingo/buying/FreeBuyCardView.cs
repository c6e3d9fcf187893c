using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Bingo.FreeCards;

/// <summary>Tells on an offer how many free cards come with it.</summary>
public class FreeBuyCardView : RectTransformPanel
{
    FreeTagLook _text = null!;

    [ViewTemplate("Assets/FreeBuyCard")]
    static Node Build()
    {
        var node = new Node("Free").Stretch();
        var view = node.Add<FreeBuyCardView>();
        view._text = Kit.FreeTag(node);
        return node;
    }

    public void Show() => Node.Active = true;
    public void Hide() => Node.Active = false;
    public void SetText(string text) => _text.Text = text;

    [ViewSample("Assets/FreeBuyCard")]
    static void Sample(Node view)
    {
        view.At(520, 250, 287, 233);
        view.Get<FreeBuyCardView>()!.SetText($"5+1 {Text("LB_FREE")}".ToUpperInvariant());
    }
}
