using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Casino.Slots;

// The poster beside the reels. A tap anywhere over the machine skips.
public sealed partial class BigWinAnimationView
{
    static readonly string[] words = ["LB_SLOTS_BIG_WIN", "LB_SLOTS_SUPER_WIN", "LB_SLOTS_MEGA_WIN"];

    /// <summary>Every machine's package has one.</summary>
    public static Node Build()
    {
        var node = new Node("BigWinOverlay").Stretch();
        var view = node.Add<BigWinAnimationView>();
        view.skipBtn = Kit.Group(node, "Skip").Inside(0, 74, 0, 82).Add<Button>();
        view.skipBtn.Node.Add<HitArea>();
        var poster = Kit.Group(node, "Poster").At(SlotTheme.PanelLeft, SlotTheme.PanelTop, SlotTheme.PanelWidth, SlotTheme.PanelHeight);
        Kit.Piece(poster, "Ground", static (c, r) => BigWin.Draw(c, r), 60, "big win");
        var confetti = Kit.Confetti(poster);
        confetti.Node.Place(SlotTheme.PanelWidth / 2, 120, 2, 2);
        var animator = node.Add<Animator>();
        animator.State("waiting");
        var ink = new Ink(Hue.Paper0, FillBottom: Hue.Hex(0xFFC63E), Edge: Hue.Hex(0x7A1220), EdgeWidth: 5, Drop: 5, DropColor: Hue.Sea950);
        var said = new List<Node>();
        for (var tier = 0; tier < words.Length; tier++)
        {
            var word = Kit.Text(poster, "", Fonts.Display.At(60), ink, name: animTriggers[tier]).At(14, 38, SlotTheme.PanelWidth - 28, 78);
            word.Localize(words[tier]);
            word.Node.Rotation = 4;
            word.Node.Active = false;
            said.Add(word.Node);
            var burst = 40 + tier * 50;
            animator.State(animTriggers[tier], .6).Scale(word.Node, Ease.OutBack, (0, .2f), (.5, 1)).Call(.01, () =>
            {
                foreach (var other in said) other.Active = other == word.Node;
                confetti.Celebrate(burst);
            });
        }
        var sign = Kit.Sign(poster, "Coins", 20, bolts: false).At(31, SlotTheme.PanelHeight - 105, SlotTheme.PanelWidth - 62, 80);
        view.winText = Kit.Caption(sign, "coin", "0", Fonts.Amount.At(48), Hue.SunLight, iconSize: 54, gap: 9);
        view.winText.Inside(12, 0, 12);
        view.loopAudio = SoundPlayer.Clips.Find("audio/common/mus_slot_bigwin_lp");
        view.startAudio = SoundPlayer.Clips.Find("audio/common/mus_slot_bigwin_start");
        view.endAudio = SoundPlayer.Clips.Find("audio/common/mus_slot_bigwin_end");
        view.ambientAudio = SoundPlayer.Clips.Find("audio/common/sfx_win_coin_lp");
        return node;
    }

    /// <summary>The three sizes side by side.</summary>
    [ViewSample("SlotsDuziViZovuver/BigWinOverlay"), ViewSample("SlotsZuvoDude/BigWinOverlay")]
    static void Sample(Node node)
    {
        for (var tier = words.Length - 1; tier >= 0; tier--)
        {
            var poster = tier == words.Length - 1 ? node : Build();
            poster.SetParent(node.Parent);
            poster.Stretch((tier - 2) * 450, 0, (2 - tier) * 450, 0);
            poster.Get<BigWinAnimationView>()!.winText!.Text = tier switch { 0 => "12,500", 1 => "48,000", _ => "1,250,000" };
            poster.Get<Animator>()!.Play(animTriggers[tier]);
        }
    }
}
