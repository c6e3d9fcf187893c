using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Common.GlobalEvent;

/// <summary>The player's rank on a small sign that tells more about it.</summary>
public class EventRankView : RectTransformPanel
{
    Button _button = null!;
    MultiImage _rankImgs = null!;
    Label _rankLevelTxt = null!;

    public event Action? OnButtonClick;

    public static EventRankView Build(Node parent)
    {
        var sign = Kit.Sign(parent, "Rank", bolts: false);
        var view = sign.Add<EventRankView>();
        sign.Get<Still>()!.HitTarget = true;
        view._button = sign.Add<Button>();
        view._rankImgs = new Node("Medal", sign).At(8, 3, 38, 38).Add<MultiImage>();
        (view._rankImgs.sprites, view._rankImgs.KeepAspect) = (EventPictures.Ranks, true);
        view._rankLevelTxt = Kit.Text(sign, "", Fonts.Button, Hue.Cream, name: "Level").Inside(50, 0, 12);
        return view;
    }

    public void Init(Action clicked)
    {
        OnButtonClick += clicked;
        _button.Clicked += () => OnButtonClick?.Invoke();
    }

    public void SetRank(int current, int max, bool showLabel)
    {
        _rankImgs.SetSpriteIndex(current);
        _rankLevelTxt.Node.Active = showLabel;
        _rankLevelTxt.Text = $"{current + 1} / {max + 1}";
    }
}
