using Orb.Bingo.Coins;
using Orb.Bingo.Game;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Collections;

public class WindowFindRoomView : WindowView<WindowFindRoomModel>
{
    const float Width = 472, Gap = 14, WayWidth = (Width - Gap) / 2;

    Label _selectGameOptionsText = null!;
    Toggle _manual = null!, _automatic = null!;
    Button _playButton = null!, _up = null!, _down = null!, _lockButtonAutomatic = null!;
    Caption _current = null!;

    [NotCopied] int[] _manualPrices = [], _automaticPrices = [];
    [NotCopied] int _currentPriceIndex;

    public event Action? OnAutoButtonClick;
    public event Action<DaubingMode, int>? OnJoinRoom;

    int[] Prices => _manual.On ? _manualPrices : _automaticPrices;

    [ViewTemplate("dialogs/findRoom/WindowFindRoomView")]
    static Node Build()
    {
        var view = Build<WindowFindRoomView>("", 520, 452);
        var body = view.Look.Content;
        view._selectGameOptionsText = Kit.Text(body, "", Fonts.Heading.At(19), Hue.Ink, name: "Question").At(0, 2, Width, 30);
        var ways = Kit.Group(body, "Ways").At(0, 44, Width, 124);
        var group = ways.Add<ToggleGroup>();
        view._manual = Way(ways, group, "dauber", "LB_MANUAL", 0);
        view._automatic = Way(ways, group, "auto-buy", "LB_AUTOMATIC", WayWidth + Gap);
        view._lockButtonAutomatic = Kit.IconButton(ways, "lock", ButtonHue.Gray, name: "Locked").At(Width - 62, 8, 54, 54);
        view._current = Kit.Caption(Kit.Sign(body, "Price", 18, bolts: false).At(74, 186, Width - 148, 76), "coin", "", Fonts.Amount.At(42),
            Hue.SunLight, iconSize: 50).Inside(14, 0, 14);
        view._down = Kit.IconButton(body, "minus", ButtonHue.Orange, name: "Less").At(0, 194, 60, 60);
        view._up = Kit.IconButton(body, "plus", ButtonHue.Orange, name: "More").At(Width - 60, 194, 60, 60);
        view._playButton = Kit.Button(body, "", ButtonHue.Green, size: 26, name: "Play").At(0, 292, Width, 62);
        return view.Node;
    }

    static Toggle Way(Node parent, ToggleGroup group, string icon, string text, float x)
    {
        var way = Kit.Pick(parent, group, text == "LB_MANUAL" ? "Manual" : "Automatic").At(x, 0, WayWidth, 124);
        Kit.Icon(way.Node, icon, shadow: true).Centred(WayWidth / 2, 48, 72);
        Kit.Text(way.Node, "", Fonts.Heading.At(20), Hue.Ink).At(8, 84, WayWidth - 16, 30).Localize(text);
        Kit.Mark(way, WayWidth - 22, 22);
        return way;
    }

    protected override void OnApplyModel(WindowFindRoomModel model)
    {
        Look.Title = Text("LB_FIND_ITEMS");
        _selectGameOptionsText.Text = Text("LB_SELECT_GAME_OPTIONS");
        _playButton.SetText(Text("LB_PLAY"));
        _manual.Changed += SwitchPrice;
        _automatic.Changed += SwitchPrice;
        _up.Clicked = () => Step(1);
        _down.Clicked = () => Step(-1);
        _playButton.Clicked = ()
            => OnJoinRoom?.Invoke(_automatic.On ? DaubingMode.AutoScratch : DaubingMode.Manual, Prices[_currentPriceIndex]);
        _lockButtonAutomatic.Clicked = () => OnAutoButtonClick?.Invoke();
    }

    /// <param name="automaticLocked">Some automatic rooms may still be open to this player.</param>
    public void Init(int[] manualPrices, int[] automaticPrices, bool automaticLocked)
    {
        (_manualPrices, _automaticPrices) = (manualPrices, automaticPrices);
        var locked = automaticLocked && automaticPrices.Length > 0;
        _manual.Interactable = manualPrices.Length > 0;
        _automatic.Interactable = automaticPrices.Length > 0 && !locked;
        _manual.Node.GetOrAdd<CanvasGroup>().Alpha = _manual.Interactable ? 1 : .5f;
        _automatic.Node.GetOrAdd<CanvasGroup>().Alpha = _automatic.Interactable ? 1 : .5f;
        _lockButtonAutomatic.Node.Active = locked;
        if (manualPrices.Length > 0) _manual.On = true;
        else if (automaticPrices.Length > 0) _automatic.On = true;
        _playButton.Interactable = manualPrices.Length + automaticPrices.Length > 0;
        SwitchPrice(true);
    }

    void Step(int by)
    {
        _currentPriceIndex += by;
        SwitchPrice(true);
    }

    void SwitchPrice(bool on)
    {
        if (!on) return;
        var prices = Prices;
        _currentPriceIndex = Math.Clamp(_currentPriceIndex, 0, Math.Max(0, prices.Length - 1));
        _up.Node.Active = _down.Node.Active = prices.Length > 1;
        _up.Interactable = _currentPriceIndex < prices.Length - 1;
        _down.Interactable = _currentPriceIndex > 0;
        _current.Text = prices.Length == 0 ? "" : CoinsExtensions.MoneyToString(prices[_currentPriceIndex]);
        _current.Icon = prices.Length == 0 ? "" : "coin";
    }

    [ViewSample("dialogs/findRoom/WindowFindRoomView")]
    static void Sample(Node node)
    {
        Show(node);
        node.Get<WindowFindRoomView>()!.Init([250_000, 1_000_000, 2_500_000], [1_000_000], automaticLocked: false);
    }
}
