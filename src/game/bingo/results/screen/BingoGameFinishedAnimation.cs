using Orb.Bingo.Prizes;
using Orb.Common.Client;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using Orb.Game.Kit;

namespace Orb.Bingo.ResultScreen.Mobile;

/// <summary>A banner of those who have called bingo in a round.</summary>
public class BingoGameFinishedAnimation : SimplePresenter<BingoGameFinishedAnimationView>
{
    const int MAX_NUM_WINNERS_TO_SHOW = 4;

    protected override BingoGameFinishedAnimationView CreateView(params object?[] parameters)
        => Env.GetPrefab<BingoGameFinishedAnimationView>(BingoGameFinishedAnimationView.Template)!;

    public void Show(SRoundResult result)
    {
        var names = (result.players ?? []).Where(e => e.place is 1 or 32).OrderBy(e => e.place).ThenBy(e => e.name, StringComparer.Ordinal)
            .Select(e => e.name ?? "").ToArray();
        View!.Show(names.Take(MAX_NUM_WINNERS_TO_SHOW).ToArray(), Math.Max(0, names.Length - MAX_NUM_WINNERS_TO_SHOW));
    }

    public void Hide() => View!.Hide();
}

public class BingoGameFinishedAnimationView : RectTransformPanel
{
    public const string Template = "BingoGameFinishedAnimation";
    const float Width = 560, Pitch = 128;

    Node _winners = null!;
    Label _claim = null!, _plusWinners = null!;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("BingoGameFinishedAnimation") { SizeDelta = new(Width, 216) };
        Kit.Sea(node, "Ground", 20);
        var view = node.Add<BingoGameFinishedAnimationView>();
        view._winners = new Node("Winners", node).Dock(.5f, 1, 0, -16, Width, 116);
        view._plusWinners = Kit.Text(node, "", Fonts.Strong, Hue.Cream, Align.Center, "More").At(16, 132, Width - 32, 26);
        view._claim = Kit.Text(node, "", Fonts.Title.At(30), Hue.SunLight, Align.Center, "Claim");
        return node;
    }

    public void Show(IReadOnlyList<string> names, int more)
    {
        Hide();
        for (var i = 0; i < names.Count; i++)
            WinnerView.Create(_winners, names[i]).Node.Dock(.5f, 1, (i - (names.Count - 1) / 2f) * Pitch, 0, Pitch - 8, 116);
        _claim.Text = Text(names.Count + more == 1 ? "LB_CLAIMED_BINGO_SINGLE" : "LB_CLAIMED_BINGO_MULTIPLE");
        _claim.Node.At(16, more > 0 ? 160 : 146, Width - 32, 40);
        (_plusWinners.Text, _plusWinners.Node.Active) = (Text("LB_PLUS_WINNERS").Replace("<num>", $"{more}"), more > 0);
        Node.Active = true;
        Node.FadeTo(1, .25).From(0);
    }

    public void Hide()
    {
        Node.Active = false;
        foreach (var winner in _winners.Children.ToArray()) winner.Destroy();
    }

    [ViewSample(Template)]
    static void Sample(Node node)
        => node.Get<BingoGameFinishedAnimationView>()!.Show(["Tessa", "Captain_Bo", "Marlene", "Jonas"], 2);
}

public class WinnerView : RectTransformPanel
{
    const string Template = "BingoGameFinishedWinner";

    AvatarLook _avatar = null!;
    Label _name = null!;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("BingoGameFinishedWinner") { SizeDelta = new(120, 116) };
        var view = node.Add<WinnerView>();
        view._avatar = Kit.Avatar(node, "");
        view._avatar.Node.Dock(.5f, 1, 0, -4, 80, 80);
        view._name = Kit.Text(node, "", Fonts.Strong, Hue.Cream, Align.Center, "Name").Inside(0, 90);
        return node;
    }

    public static WinnerView Create(Node parent, string name)
    {
        var view = Templates.Build(Template, parent)!.Get<WinnerView>()!;
        view._name.Text = name;
        view._avatar.Show(name);
        return view;
    }
}
