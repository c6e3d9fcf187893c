using Orb.Bingo.Prizes;
using Orb.Common.Client;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using Orb.Game.Kit;

namespace Orb.Bingo.Client.content.game;

/// <summary>A badge of whoever has won last, and what.</summary>
public class WinnerLatestPhone : SimplePresenter<WinnerLatestPhoneView>
{
    protected override WinnerLatestPhoneView CreateView(params object?[] parameters)
        => Env.GetPrefab<WinnerLatestPhoneView>(WinnerLatestPhoneView.Template)!;

    public void Show(string name, int winType) => View!.Show(name, winType);
    public void Hide() => View!.Hide();
}

public class WinnerLatestPhoneView : RectTransformPanel
{
    public const string Template = "WinnerLatest";

    AvatarLook _avatar = null!;
    Label _playerName = null!, _winType = null!;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("WinnerLatest") { SizeDelta = new(230, 64) };
        Kit.Sea(node, "Ground");
        var view = node.Add<WinnerLatestPhoneView>();
        view._avatar = Kit.Avatar(node, "", shadow: false).At(9, 9, 46, 46);
        view._playerName = Kit.Text(node, "", Fonts.Strong, Hue.Cream, Align.Left, "Name").At(66, 8, 156, 24);
        view._winType = Kit.Text(node, "", Fonts.Small, Hue.SunLight, Align.Left, "Prize").At(66, 33, 156, 22);
        return node;
    }

    /// <param name="winType">The server's number of the prize.</param>
    public void Show(string name, int winType)
    {
        (Node.Active, _playerName.Text) = (true, name);
        _avatar.Show(name);
        if (KeyOf(winType) is { } key) _winType.Text = Text(key);
        Node.FadeTo(1, .2).From(0);
    }

    public void Hide() => Node.Active = false;

    static string? KeyOf(int winType) => winType switch
    {
        1 or 32 => "LB_BINGO",
        2 => "LB_PATTERN",
        4 => "LB_HORIZONTAL",
        8 => "LB_VERTICAL",
        64 => "LB_DIAGONAL_LR",
        128 => "LB_DIAGONAL_RL",
        256 => "LB_COLOR_BINGO",
        512 => "LB_DIAGONAL",
        _ => null,
    };

    [ViewSample(Template)]
    static void Sample(Node node) => node.Get<WinnerLatestPhoneView>()!.Show("Captain_Bo", 2);
}
