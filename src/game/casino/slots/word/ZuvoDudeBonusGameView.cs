/*
 * Builds and animates the drawers, the prize panel and the sign with the win. Build lays out the
 * nodes and fills the arrays that the other methods index by drawer or by kind. The bonus game
 * calls UpdateMarks, UpdatePrizes and OpenDrawer during play and PickPhaseDone at the end.
 * ModeBonusPickerResult then drops the sign in and asks for the exit, and ModeBonusPickerExit
 * takes everything away again.
 */
using Orb.Bingo.Coins;
using Orb.Common.SoundEngine;
using Orb.Common.Util.support;
using Orb.Game.Kit;
using SkiaSharp;

namespace Orb.Bingo.Casino.Slots;

/// <summary>The hen house over the reels; beside it stands what each kind of egg brings, and how many were found.</summary>
public sealed class ZuvoDudeBonusGameView : AbstractSlotsBonusGameView
{
    const int Kinds = 3, Drawers = 9;
    /// <summary>
    /// Indexed by kind: brown, white, gold. UpdatePrizes and the captions keep the same order.
    /// </summary>
    static readonly SKColor[] shells = [Hue.Hex(0xB9713A), Hue.Hex(0xFFF6E3), Hue.Hex(0xFFC031)];

    public CanvasGroup container = null!;
    public float inAnimationTime = .75f, enterAnimTime = 1, exitAnimTime = 2;
    public Still[] eggs = [];
    public Animator[] drawersAnimators = [];
    /// <summary>
    /// Three marks for each kind in a row, at kind * 3 + i; the last mark of kind 2 is number 8.
    /// </summary>
    public Still[] marks = [];
    public Caption brownPrize = null!, whitePrize = null!, goldPrize = null!, prizeValue = null!;
    public Node prizeContainer = null!;
    public Label prizeLabel = null!;
    public Still prizeEgg = null!;

    [ViewTemplate("SlotsZuvoDude/BonusGameFeature")]
    static Node Build()
    {
        var node = new Node("EggBonus").Stretch();
        var view = node.Add<ZuvoDudeBonusGameView>();
        var window = SlotTheme.Window;
        view.container = Kit.Group(node, "HenHouse").Add<CanvasGroup>();
        var house = Kit.Group(view.container.Node, "House").At(window.Left, window.Top, window.Width, window.Height);
        // The wall is a hit target as well, so a tap in the gaps between the drawers lands on it.
        Kit.Piece(house, "Wall", static (c, r) => c.Round(r, 17, Hue.Hex(0x8E4B2E), Hue.Hex(0x5A2A1C)), 0, "hen house").HitTarget = true;
        var made = Enumerable.Range(0, Drawers).Select(i => Drawer(house, i, window.Width, window.Height)).ToArray();
        view.bonusSymbols = [.. made.Select(d => d.Button)];
        view.eggs = [.. made.Select(d => d.Egg)];
        view.drawersAnimators = [.. made.Select(d => d.Motion)];

        var panel = Kit.Sea(view.container.Node, "Prizes", 22, 1)
            .At(SlotTheme.PanelLeft, SlotTheme.PanelTop, SlotTheme.PanelWidth, SlotTheme.PanelHeight);
        view.bonusLabel = Kit.Text(panel, "", Fonts.Subtitle, Hue.Cream, name: "Title").At(12, 20, SlotTheme.PanelWidth - 24, 34);
        // The loop below fills this by kind while placing the rows in reverse: kind 2 stands at
        // 74, kind 1 at 234 and kind 0 at 394.
        view.marks = new Still[Kinds * 3];
        var prizes = new Caption[Kinds];
        for (var kind = 0; kind < Kinds; kind++)
        {
            // The best prize stands on top.
            var row = Kit.Row(panel, kind, 150, dark: true, name: $"Kind{kind}")
                .At(14, 74 + (Kinds - 1 - kind) * 160, SlotTheme.PanelWidth - 28, 150).Node;
            prizes[kind] = Kit.Caption(row, "coin", "", Fonts.Amount, Hue.SunLight, name: "Prize").At(10, 8, SlotTheme.PanelWidth - 48, 44);
            for (var i = 0; i < 3; i++)
                view.marks[kind * 3 + i] = Kit.Piece(row, $"Mark{i}", static (_, _) => { }).At(46 + i * 84, 58, 72, 84);
        }
        (view.brownPrize, view.whitePrize, view.goldPrize) = (prizes[0], prizes[1], prizes[2]);

        // Lies in the middle of the window: half of its 480 by 140 is taken off the centre.
        view.prizeContainer = Kit.Sign(house, "Won", 22, bolts: false).At(window.Width / 2 - 240, window.Height / 2 - 70, 480, 140);
        view.prizeEgg = Kit.Piece(view.prizeContainer, "Egg", static (_, _) => { }).At(26, 20, 86, 100);
        view.prizeLabel = Kit.Text(view.prizeContainer, "", Fonts.Subtitle, Hue.Cream, name: "Title").At(130, 16, 330, 34);
        view.prizeValue = Kit.Caption(view.prizeContainer, "coin", "", Fonts.Amount.At(46), Hue.SunLight, iconSize: 50, name: "Value")
            .At(130, 52, 330, 70);
        return node;
    }

    static (Node Button, Still Egg, Animator Motion) Drawer(Node parent, int i, float width, float height)
    {
        // Three columns and three rows, with 12 left free on each side of a drawer. Drawer 5
        // stands in the third column of the second row.
        float wide = width / 3, high = height / 3;
        var drawer = Kit.Group(parent, $"Drawer{i}").At(i % 3 * wide + 12, i / 3 * high + 12, wide - 24, high - 24);
        Kit.Piece(drawer, "Inside", static (c, r) => c.Round(r, 14, Hue.Hex(0x2B120B), Hue.Hex(0x4A2114)), 0, "drawer inside");
        // The egg is made after the inside and before the front, so the closed front covers it.
        var egg = Kit.Piece(drawer, "Egg", static (_, _) => { }).At((wide - 24) / 2 - 44, 12, 88, 104);
        var front = Kit.Piece(drawer, "Front", static (c, r) =>
        {
            c.Round(r, 14, Hue.Hex(0xE9A867), Hue.Hex(0xB36B36));
            c.Rim(r.Inset(8), 9, 3, Hue.Hex(0x8A4A22), Hue.Hex(0xFFD9A0));
            c.Round(Brush.Rect(r.MidX - 30, r.MidY - 8, 60, 16), 8, Hue.SunLight, Hue.Brass);
        }, 0, "drawer front");
        var motion = drawer.Add<Animator>();
        motion.State("close").Fade(front.Node, 1);
        // The front fades within .35 seconds while the egg grows from .3 to its full size,
        // overshooting a little.
        motion.State("open", .35).Fade(front.Node, 0).Scale(egg.Node, Ease.OutBack, (0, .3f), (.35, 1));
        drawer.Add<Button>();
        drawer.Add<HitArea>();
        return (drawer, egg, motion);
    }

    /// <summary>
    /// Draws an egg of the given kind, or only a dark shape without outline and shine if it wasn't
    /// found. Both values are in the key because the picture depends on both.
    /// </summary>
    static void Egg(Still look, int kind, bool found = true) => look.Show((c, r) =>
    {
        using var egg = Brush.Trace(p =>
        {
            p.MoveTo(r.MidX, r.Top + 4);
            p.CubicTo(r.Right - r.Width * .12f, r.Top + 6, r.Right + r.Width * .02f, r.Bottom - 6, r.MidX, r.Bottom - 6);
            p.CubicTo(r.Left - r.Width * .02f, r.Bottom - 6, r.Left + r.Width * .12f, r.Top + 6, r.MidX, r.Top + 4);
        });
        c.Shape(egg, found ? shells[kind] : Hue.Sea950.A(.5f));
        if (!found) return;
        c.Outline(egg, 4, Hue.Sea900);
        c.Light(r.MidX - r.Width * .14f, r.Top + r.Height * .34f, r.Width * .2f, SKColors.White.A(.7f));
    }, 4, ("egg", kind, found));

    protected override void InitializeViewImpl()
    {
        prizeLabel.Text = Text("LB_ZUVO_DUDE_BONUS_PRIZE_TITLE");
        // Both stay hidden at first: the house until the mode is entered, the sign until there is
        // a result.
        container.Node.Active = prizeContainer.Active = false;
    }

    public void UpdateMarks(int kind, int count)
    {
        // The first count marks show a found egg and the rest the dark shape; 0 leaves all three
        // dark.
        for (var i = 0; i < 3; i++) Egg(marks[kind * 3 + i], kind, i < count);
    }

    public void UpdatePrizes(long brown, long white, long gold) =>
        (brownPrize.Text, whitePrize.Text, goldPrize.Text) = (CoinsExtensions.MoneyToAbbreviatedString(brown, 2, true),
            CoinsExtensions.MoneyToAbbreviatedString(white, 2, true), CoinsExtensions.MoneyToAbbreviatedString(gold, 2, true));

    public void OpenDrawer(int drawer, int kind, bool withSound)
    {
        if (withSound) SlotsAnimations.Play(AudioGroup.SfxSlotBonus, "sfx_slot13_bonus_select", 1);
        // The egg is drawn before the drawer opens, as the eggs are built with empty pictures and
        // may still show the last round's kind.
        Egg(eggs[drawer], kind);
        drawersAnimators[drawer].Play("open");
    }

    public override void ModeBonuspickerEnter()
    {
        // An exit runs for up to 2.75 seconds and ends by switching the container off. Its tweens
        // are ended first, or a quick return could lose the house again.
        Tween.Kill(container.Node);
        Tween.Kill(prizeContainer);
        SlotsAnimations.Fade(AudioGroup.SfxMain, 0, 2.5f);
        SlotsAnimations.Fade(AudioGroup.MusicSlotBonus, 1, 2.5f);
        SlotsAnimations.Play(AudioGroup.MusicSlotBonus, "mus_slot13_bonus_game", 1, 999, 1);
        prizeContainer.Active = false;
        container.Node.Active = true;
        foreach (var drawer in drawersAnimators) drawer.Play("close", 1);
        container.Alpha = 0;
        container.FadeTo(1, inAnimationTime).Ease(Ease.InOutQuint);
        base.ModeBonuspickerEnter();
    }

    /// <summary>Each drawer tells what is in it by itself.</summary>
    public override void setBonus(int selected, long[] values) { }

    /// <summary>
    /// Fills the sign while it is still hidden and passes the kind on as the result;
    /// ModeBonusPickerResult makes it visible. The amount is written in full here, while the panel
    /// shows it abbreviated.
    /// </summary>
    public void PickPhaseDone(long prize, int kind)
    {
        Egg(prizeEgg, kind);
        prizeValue.Text = CoinsExtensions.MoneyToString(prize);
        SlotsAnimations.bonuspickerResult(kind, null);
    }

    public override void ModeBonusPickerResult(int index)
    {
        prizeContainer.Active = true;
        // The sign starts a whole window height away from its resting place and bounces to 0
        // within enterAnimTime.
        prizeContainer.Dock(.5f, .5f, 0, SlotTheme.Window.Height);
        prizeContainer.MoveYTo(0, enterAnimTime).Ease(Ease.OutBounce);
        TweenMax.delayedCall(enterAnimTime, () =>
        {
            // The view may be gone when the delay is over, so this is checked before the exit is
            // started.
            if (!Destroyed) SlotsAnimations.bonuspickerExit(abstractSlotMachinePresenter.exitBonusMode);
        });
    }

    public override void ModeBonusPickerExit()
    {
        // With the default times the sign waits one second and leaves during the next. The house
        // starts to fade at 2 seconds and is switched off at 2.75.
        prizeContainer.MoveYTo(SlotTheme.Window.Height, exitAnimTime / 2).Delay(exitAnimTime / 2).Ease(Ease.Linear);
        container.FadeTo(0, inAnimationTime).Delay(exitAnimTime).Ease(Ease.InOutQuint).OnComplete(() => container.Node.Active = false);
        SlotsAnimations.Fade(AudioGroup.MusicSlotBonus, 0, 2, stop: true);
        SlotsAnimations.Fade(AudioGroup.MusicSlotMain, 1, 2, 2);
        // Entering the mode faded this group to 0; it returns to the volume held by the sound
        // manager, not to a fixed one.
        SlotsAnimations.Fade(AudioGroup.SfxMain, SlotsAnimations.SoundManager.VolumeSfx, 2);
        base.ModeBonusPickerExit();
    }

    [ViewSample("SlotsZuvoDude/BonusGameFeature")]
    static void Sample(Node node)
    {
        var view = node.Get<ZuvoDudeBonusGameView>()!;
        view.bonusLabel!.Text = view.getPickerText();
        view.prizeContainer.Active = false;
        view.UpdatePrizes(50_000, 100_000, 200_000);
        for (var kind = 0; kind < Kinds; kind++) view.UpdateMarks(kind, kind);
        // Opens drawers 0, 4 and 8, a diagonal with one egg of each kind.
        for (var i = 0; i < 3; i++) view.OpenDrawer(i * 4, i, false);
    }
}
