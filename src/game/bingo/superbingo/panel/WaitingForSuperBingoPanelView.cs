using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.SuperBingo;

public abstract class WaitingForSuperBingoPanelBaseView : RectTransformPanel
{
    protected Label txtBubbleText = null!, txtWaitingTime = null!, txtPlayersJoinedAmount = null!, txtRoomsJoinedAmount = null!;
    protected TreasureLook treasure = null!;

    protected virtual string Minutes(int minutes) => minutes + Text("LB_TIMER_NOTATION_MIN");

    public abstract void SetPot(string amount);
    public void SetRooms(IReadOnlyList<bool> ready) => treasure.Show(ready);

    public void SetFacts(string players, int minutes, int ready, int total)
    {
        txtPlayersJoinedAmount.Text = players;
        txtWaitingTime.Text = "~" + Minutes(minutes);
        txtRoomsJoinedAmount.Text = $"{ready}/{total}";
    }
}

public class WaitingForSuperBingoPanelMobileView : WaitingForSuperBingoPanelBaseView
{
    const string ANIM_TIP_IN = "sb_tooltip_in", ANIM_TIP_OUT = "sb_tooltip_out", ANIM_TIP_IDLE_OUT = "sb_tooltip_hidden";
    const float FactWidth = 290, FactTop = 494;

    Caption txtPotValue = null!;
    Node hideTipsRaycastBlock = null!;
    [NotCopied] Animator? activeTip;

    public event Action? InfoClicked;

    public override void SetPot(string amount) => txtPotValue.Text = amount;

    [ViewTemplate("game/waitingForSuperBingoPanel/WaitingForSuperBingoPanel")]
    static Node Build()
    {
        var node = new Node("WaitingForSuperBingoPanel").Stretch();
        var view = node.Add<WaitingForSuperBingoPanelMobileView>();
        view.treasure = Kit.Treasure(node);
        var title = view.txtBubbleText = Kit.Title(node, Text("LB_WFSBROUND_TITLE"), 620, 320);
        title.Node.Parent!.AnchoredPosition = new(0, -18);

        var pot = Kit.Piece(node, "Pot", static (c, r) =>
        {
            c.Glow(r, 22, 3, 30, Hue.Sun.A(.85f));
            Orb.Game.Kit.Recipes.Panel.Sign(c, r, 22, false);
        }, 60, "super pot").At(310, 390, 320, 84).Node;
        view.txtPotValue = Kit.Caption(pot, "coin", "", Fonts.Amount.At(54), Hue.SunLight, iconSize: 56, gap: 10, name: "Value")
            .Inside(14, 0, 14);
        Kit.IconButton(node, "info", clicked: () => view.InfoClicked?.Invoke(), round: true, fill: .78f, name: "Explanation")
            .At(611, 373, 42, 42);

        // Whoever presses anything but another question has read enough.
        var blocker = view.hideTipsRaycastBlock = Kit.Group(node, "HideTips");
        blocker.Add<HitArea>();
        blocker.Add<Button>().Clicked += view.HideTip;
        blocker.Active = false;

        view.txtWaitingTime = view.Fact(0, "clock", "LB_SUPERBINGO_WAITING_TIME", "LB_SB_TOOLTIP_WAIT_TIME");
        view.txtPlayersJoinedAmount = view.Fact(1, "players", "LB_SUPERBINGO_PLAYERS", "LB_SB_TOOLTIP_PARTICIPATE");
        view.txtRoomsJoinedAmount = view.Fact(2, "home", "LB_SUPERBINGO_ROOMS_READY", "LB_SB_TOOLTIP_ROOMS_READY");
        Kit.Text(node, "", Fonts.Strong, new Ink(Hue.Cream, Edge: Hue.Sea950, EdgeWidth: 2), name: "WaitingInfo").At(28, 596, 884, 42)
            .Localize("LB_SUPERBINGO_INFO_HINT");
        return node;
    }

    /// <summary>A value on paper, and what explains it.</summary>
    Label Fact(int place, string icon, string name, string explanation)
    {
        var x = 20 + place * (FactWidth + 15);
        var paper = Kit.Paper(Node, name, 18).At(x, FactTop, FactWidth, 88);
        Kit.Icon(paper, icon, shadow: true).Centred(48, 44, 66);
        Kit.Text(paper, "", Fonts.Strong, Hue.InkSoft, Align.Left, "Name").At(92, 13, FactWidth - 136, 24).Localize(name);
        var value = Kit.Text(paper, "", Fonts.Amount.At(32), Hue.Ink, Align.Left, "Value").At(92, 37, FactWidth - 106, 42);

        var tip = new Node("Tip" + place, Node).At(x, FactTop - 84, FactWidth, 78);
        var text = Kit.Tooltip(tip, "", FactWidth - 24).Inside().GetInChildren<Label>()!;
        text.Upright = Upright.Middle;
        text.Localize(explanation);
        var motion = tip.Add<Animator>().Intro(ANIM_TIP_IDLE_OUT);
        motion.State(ANIM_TIP_IDLE_OUT).Fade(tip, 0).Active(tip.Children[0], false);
        motion.State(ANIM_TIP_IN, .18).Active(tip.Children[0]).Fade(tip, 1).Scale(tip, Ease.OutBack, (0, .9f), (.18, 1));
        motion.State(ANIM_TIP_OUT, .12).Fade(tip, 0).Active(tip.Children[0], false, .12);
        Kit.IconButton(paper, "help", clicked: () => ShowTip(motion), round: true, fill: .78f, name: "Help")
            .Centred(FactWidth - 24, 25, 32);
        return value;
    }

    void ShowTip(Animator tip)
    {
        HideTip();
        activeTip = tip;
        tip.Play(ANIM_TIP_IN);
        hideTipsRaycastBlock.Active = true;
    }

    void HideTip()
    {
        activeTip?.Play(ANIM_TIP_OUT);
        activeTip = null;
        hideTipsRaycastBlock.Active = false;
    }

    [ViewTemplate("game/SBWaitingBackground")]
    static Node Background()
    {
        var node = new Node("Background").Stretch();
        Kit.Backdrop(node);
        return node;
    }

    [ViewSample("game/waitingForSuperBingoPanel/WaitingForSuperBingoPanel")]
    static void Sample(Node node)
    {
        Kit.Backdrop(node.Parent!).Node.Index = 0;
        node.At(12, 84, 940, 658);
        var view = node.Get<WaitingForSuperBingoPanelMobileView>()!;
        view.SetPot("25,640");
        view.SetRooms([true, true, true, false, false]);
        view.SetFacts("712", 4, 3, 5);
    }
}
