using Orb.Common.Client;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Casino;

/// <summary>The bar over a side game: the way out, the last win, the balance and help.</summary>
public interface ICasinoTopBar
{
    void SetButtonEvents(Action? close, Action? minigamesList, Action? buyCoins, Action? help);
    void SetParent(Node parent, int siblingIndex);
    void SetTitle(string title);
    void UpdateBalanceText(string text);
    void UpdateLastWinText(string text);

    /// <summary>Another button that shows the help.</summary>
    void SetHelpButton(Button? button);
    CasinoGameTopBarView? GetView();
}

public class CasinoGameTopBar : ICasinoTopBar
{
    readonly CasinoGameTopBarView _view = Env.GetPrefab<CasinoGameTopBarView>("header_minigame", onlyLoad: true)!;
    Action? _showHelpEvent;

    public CasinoGameTopBar()
    {
        // The frame around the game has the way out.
        if (Env.IsWebOrWindows) _view.HideCloseButton();
    }

    public CasinoGameTopBarView? GetView() => _view;

    public void SetButtonEvents(Action? close, Action? minigamesList, Action? buyCoins, Action? help)
    {
        _showHelpEvent = help;
        Set(_view.closeButton, close);
        Set(_view.minigamesListButton, minigamesList);
        Set(_view.buyCoins, buyCoins);
        Set(_view.helpButton, help);
    }

    static void Set(Button? button, Action? action)
    {
        if (button.Exists() && action != null) button.Clicked = action;
    }

    public void SetHelpButton(Button? button) => Set(button, _showHelpEvent);

    public void SetParent(Node parent, int siblingIndex)
    {
        _view.Node.SetParent(parent);
        _view.Node.Index = siblingIndex;
    }

    public void SetTitle(string title) => _view.Title = title;
    public void UpdateBalanceText(string text) => _view.balance.Text = text;
    public void UpdateLastWinText(string text) => _view.lastWinText.Text = text;
}

public class CasinoGameTopBarView : RectTransformPanel
{
    const float High = 52;

    public PillLook balance = null!;
    public Caption lastWinText = null!;
    public Button buyCoins = null!, minigamesListButton = null!, helpButton = null!, closeButton = null!;
    Node sign = null!, lastWin = null!;
    Label title = null!;

    /// <summary>On the sign in the middle, which is as wide as it needs.</summary>
    public string Title
    {
        set
        {
            title.Text = value;
            sign.Size = new(Math.Clamp(Kit.Measure(value, title.Style) + 76, 260, 460), 52);
        }
    }

    public void HideCloseButton()
    {
        var (left, step) = (closeButton.Node.AnchoredPosition, minigamesListButton.Node.AnchoredPosition.X);
        closeButton.Node.Active = false;
        minigamesListButton.Node.AnchoredPosition = left;
        lastWin.AnchoredPosition -= new System.Numerics.Vector2(step - left.X, 0);
    }

    [ViewTemplate("header_minigame")]
    static Node Build()
    {
        var node = new Node("TopBar").Place(0, 0, 1334, High);
        var view = node.Add<CasinoGameTopBarView>();
        Kit.HeaderBar(node, High, "Bar");
        view.closeButton = Kit.IconButton(node, "leave", fill: .7f, name: "Leave").At(13, 4, 42, 42);
        view.closeButton.Node.Add<EscapeKey>();
        view.minigamesListButton = Kit.IconButton(node, "casino", fill: .7f, name: "Games").At(63, 4, 42, 42);
        var won = view.lastWin = Kit.Well(node, "LastWin", 17, Hue.Sea950.A(.6f)).At(120, 8, 250, 34);
        Kit.Text(won, "", Fonts.Label, Hue.CreamSoft, Align.Left).At(18, 0, 108, 34).Localize("LB_CASINO_LAST_WIN_LABEL");
        view.lastWinText = Kit.Caption(won, "coin", "- -", Fonts.Button.At(18), Hue.SunLight, Align.Left, 27, 5).At(132, 0, 108, 34);
        view.balance = Kit.Pill(node, "coin", size: 19, name: "Balance").At(940, 8, 190, 34);
        view.buyCoins = Kit.Button(node, "", ButtonHue.Orange, size: 17, name: "BuyCoins").At(1142, 5, 128, 41);
        view.buyCoins.Caption().Localize("LB_CASINO_BUY_COINS");
        view.helpButton = Kit.IconButton(node, "help", fill: .72f, name: "Help").At(1281, 4, 42, 42);
        view.title = Kit.Title(node, "", 460, 260);
        view.sign = view.title.Node.Parent!;
        view.sign.AnchoredPosition = new(0, -8);
        return node;
    }

    [ViewSample("header_minigame")]
    static void Sample(Node node) => node.Get<CasinoGameTopBarView>()!.Sample(CasinoUtils.GetTitle(3, 0));

    internal void Sample(string title) => (Title, balance.Text, lastWinText.Text) = (title, "48,250", "1,200");
}
