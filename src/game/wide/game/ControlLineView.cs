using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Game.ControlLine;

/// <summary>One press buys this many cards; the switch buys them in every round.</summary>
public class ControlLineView : RectTransformPanel
{
    const int Numbers = 6;
    const float Height = 74, Button = 54, Gap = 8, Number = 56, All = 84, Edge = 16, Own = 232;

    readonly Button[] _buyNumButtons = new Button[Numbers];
    Button _buyAllButton = null!, _bankButton = null!;
    Toggle _autobuyButton = null!;
    Label _txtLabel = null!, _autobuyButtonText = null!, _freeCardsPointerText = null!;
    Node _freeCardsPointer = null!;
    RowLayout _row = null!;

    public event Action<bool>? OnAutoBuyClicked;
    public event Action<int>? OnBuyCards;
    public event Action? OnShowShop;

    [ViewTemplate("ControlLine_windows")]
    static Node Build()
    {
        var node = new Node("ControlLine").Stretch();
        var view = node.Add<ControlLineView>();
        Kit.Sign(node, "Ground", 18, bolts: false).Add<HitArea>();
        var line = new Node("Line", node).Stretch(Edge, 0, 14, 0);
        view._row = line.Add<RowLayout>();
        (view._row.Spacing, view._row.ChildAlignment) = (Gap, Alignment.Left);
        view._txtLabel = Kit.Paragraph(line, "", Fonts.Heading.At(18), Hue.SunLight);
        view._txtLabel.Upright = Upright.Middle;
        for (int i = 0, number = 1, next = 2; i < Numbers; i++, (number, next) = (next, number + next))
        {
            var count = number;
            view._buyNumButtons[i] = Kit.Button(line, $"{count}", ButtonHue.Green, () => view.OnBuyCards?.Invoke(count), size: 25,
                name: "Buy" + count).At(0, 0, Number, Button);
        }
        view._buyAllButton = Kit.Button(line, "", ButtonHue.Green, () => view.OnBuyCards?.Invoke(-1), size: 21, name: "BuyAll")
            .At(0, 0, All, Button);

        var own = new Node("Own", node).Dock(1, .5f, -14, 0, 214, Height);
        Kit.Icon(own, "auto-buy").Centred(18, Height / 2, 36);
        view._autobuyButtonText = Kit.Text(own, "", Fonts.Small, Hue.Cream, Align.Left, "AutoBuy").At(38, 8, 117, 22);
        view._autobuyButton = Kit.Toggle(own, changed: on => view.OnAutoBuyClicked?.Invoke(on), name: "AutoBuySwitch").At(40, 32, 62, 32);
        view._bankButton = Kit.IconButton(own, "savings", ButtonHue.DarkBlue, () => view.OnShowShop?.Invoke(), fill: .7f, name: "Bank")
            .At(158, (Height - Button) / 2, Button, Button);

        view._freeCardsPointer = Kit.Sign(node, "FreeCards", 9, bolts: false);
        view._freeCardsPointer.Dock(0, 0, 16, -10, 96, 26);
        view._freeCardsPointerText = Kit.Text(view._freeCardsPointer, "", Fonts.Label, Hue.SunLight).Inside(6, 0, 6);
        view._freeCardsPointer.Active = false;
        return node;
    }

    public void Init(ILocalizationManager texts, ControlLineConfig config)
    {
        (_txtLabel.Text, _autobuyButtonText.Text) = (texts.GetTextValue("LB_BUY_CARDS"), texts.GetTextValue("LB_AUTOBUY"));
        _buyAllButton.SetText(texts.GetTextValue("LB_ALL"));
        _bankButton.Node.GetInChildren<PictureLook>(true)!.Source = "icons/" + (config.EnableShopInControlLine ? "shop" : "savings");
    }

    /// <summary>Cards that are daubed for the player are bought in greater numbers.</summary>
    public void UpdateLine(bool extraCards, DaubingMode mode)
    {
        var shown = (mode == DaubingMode.Manual ? 3 : 5) + (extraCards ? 1 : 0);
        for (var i = 0; i < Numbers; i++) _buyNumButtons[i].Node.Active = i < shown;
        // The longest lines have no room for words; in others long ones take two lines.
        _txtLabel.Node.Active = shown < Numbers - 1;
        var free = Node.Width - Edge - Own - All - shown * (Number + Gap) - Gap;
        _txtLabel.At(0, 0, MathF.Min(free, _txtLabel.Style.Measure(_txtLabel.Text) + Gap), Button);
    }

    public void SetAutoBuy(bool on) => _autobuyButton.SetWithoutEvent(on);

    public void SetEnabled(bool enabled)
    {
        foreach (var button in _buyNumButtons) button.Interactable = enabled;
        _buyAllButton.Interactable = enabled;
    }

    public void ShowFreeCards(int count)
    {
        _freeCardsPointer.Active = count >= 1;
        if (count >= 1) _freeCardsPointerText.Text = $"{count} {Text("LB_FREE")}";
    }

    [ViewSample("ControlLine_windows")]
    static void Sample(Node node)
    {
        var modes = new[]
            { (DaubingMode.Manual, false), (DaubingMode.Manual, true), (DaubingMode.AutoScratch, false), (DaubingMode.AutoScratch, true) };
        for (var i = 0; i < modes.Length; i++)
        {
            var line = i == 0 ? node : Templates.Build("ControlLine", node.Parent!)!;
            line.At(232, 73 + i * 110, 782, Height);
            var view = line.Get<ControlLineView>()!;
            view.Init(LocalizationManager.Instance, new());
            view.UpdateLine(modes[i].Item2, modes[i].Item1);
            view.ShowFreeCards(i);
        }
    }
}
