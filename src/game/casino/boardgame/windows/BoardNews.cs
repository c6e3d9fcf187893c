using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.BoardGame;

/// <summary>
/// What windows of the last field and their twins beside the cards show: a picture on a stage, a text, and the way on.
/// </summary>
public class BoardNews : Component
{
    Picture prize = null!;
    Node sum = null!;
    Label amount = null!, description = null!;

    public Button Button { get; private set; } = null!;

    /// <param name="art">In place of a prize.</param>
    public static BoardNews Build(Node body, float width, float height, string buttonKey, string art = "")
    {
        var news = Kit.Group(body, "News").At(0, 0, width, height).Add<BoardNews>();
        var node = news.Node;
        var stage = Kit.Stage(node).At(0, 0, width, 190);
        if (art != "") Kit.Art(stage, art).Centred(width / 2, 98, 168);
        news.prize = Kit.Group(stage, "Prize").At(width / 2 - 74, 12, 148, 148).Add<Picture>();
        news.prize.KeepAspect = true;
        news.sum = Kit.Sign(node, "Sum", 16, bolts: false).At(width / 2 - 120, 158, 240, 54);
        news.amount = Kit.Text(news.sum, "", Fonts.Amount.At(26), Hue.SunLight).Inside(12, 0, 12);
        news.description = Kit.Paragraph(node, "", Fonts.Strong.At(18), Hue.Ink, Align.Center);
        news.Button = Kit.Button(node, "", size: 22).At(0, height - 58, width, 58);
        news.Button.Caption().Localize(buttonKey);
        news.Show(null);
        return news;
    }

    /// <param name="reward">What was won; the picture alone stands for what is to come.</param>
    public BoardNews Show(Sprite? picture, string reward = "", string text = "")
    {
        (prize.Sprite, amount.Text, description.Text) = (picture, reward, text);
        sum.Active = reward != "";
        var top = reward != "" ? 222 : 204;
        description.At(6, top, Node.Size.X - 12, Node.Size.Y - 70 - top);
        description.Upright = Upright.Middle;
        return this;
    }
}
