using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using SkiaSharp;
using Cabinets = Orb.Game.Kit.Recipes.Reels;

namespace Orb.Bingo.Casino.Slots;

/// <summary>Which symbols a machine has, and how its cabinet is built of them.</summary>
/// <param name="Symbols">Names of pictures, by the symbols' numbers.</param>
/// <param name="Words">What is written on some of them, by key.</param>
/// <param name="Image">What the names of its pictures begin with.</param>
public sealed record SlotTheme(int SlotId, int Reels, string Image, string[] Symbols, IReadOnlyDictionary<int, string> Words, string Prizes)
{
    public const float PanelLeft = 956, PanelTop = 88, PanelWidth = 360, PanelHeight = 568;
    static readonly SKRect cabinet = new(18, 84, 930, 656);

    /// <summary>Where the reels are on the screen; games within the game lie over them.</summary>
    public static SKRect Window => Cabinets.Window(cabinet);

    int Width => (int)Cabinets.Reel(Window, 0, Reels).Width;
    const int Rows = 3;
    static int Cell => (int)(Cabinets.Reel(Window, 0, 1).Height / Rows);

    // ---- symbols

    Sprite Picture(int id, float part)
        => new($"{Image}{id:00}", Width, Cell, c => Draw(c, id, Width / 2f, Cell / 2f, Math.Min(Width, Cell) * part));

    public void Draw(SKCanvas c, int id, float x, float y, float size)
    {
        Cabinets.Symbol(c, Symbols[id], x, y, size);
        if (!Words.TryGetValue(id, out var key)) return;
        var word = Text(key);
        var style = Fonts.Strong.At(size * .17f);
        var width = Math.Min(size * 1.15f, Kit.Measure(word, style) + size * .2f);
        var plate = Brush.Rect(x - width / 2, y + size * .28f, width, size * .27f);
        Orb.Game.Kit.Recipes.Panel.Sign(c, plate, plate.Height / 2, bolts: false);
        c.Label(word, plate.Inset(size * .04f), style, Hue.SunLight);
    }

    /// <summary>A symbol with all that it can do.</summary>
    Node Template(int id)
    {
        var image = new Node($"{Image}{id:00}") { SizeDelta = new(Width, Cell) }.Add<Picture>();
        image.Sprite = Picture(id, .76f);
        var animator = image.Node.Add<Animator>();
        animator.State("idle");
        animator.State("freeze");
        var won = Lit(image.Node, "animation_win", id, .88f);
        animator.State("win", .8).Loop().Scale(won, Ease.InOutSine, (0, 1), (.4, 1.09f), (.8, 1));
        animator.State("anticipation", .5).Loop().Scale(image.Node, Ease.InOutSine, (0, 1), (.25, 1.12f), (.5, 1));
        animator.State("transition", .3).Scale(image.Node, Ease.InBack, (0, 1), (.3, 0));
        if (id >= Symbols.Length - 2)
        {
            Lit(image.Node, "animation_activate", id, .88f);
            Lit(image.Node, "animation_activateIdle", id, .82f);
        }
        return image.Node;
    }

    Node Lit(Node symbol, string name, int id, float part)
    {
        var node = Kit.Group(symbol, name);
        Kit.Piece(node, "Light", static (c, r) => Cabinets.Lit(c, r), 0, "reel lit");
        var face = Kit.Piece(node, "Symbol", (c, r) => Draw(c, id, r.MidX, r.MidY, Math.Min(r.Width, r.Height) * part), 12,
            (SlotId, id, part, "lit"));
        node.Active = false;
        return face.Node;
    }

    // ---- the machine

    public Node Build<T>(string name) where T : AbstractSlotMachineView, new()
    {
        var node = new Node(name).Stretch();
        var view = node.Add<T>();
        (view.PreserveSymbolsAspectRatio, view.useActiveReel, view.maxBlur) = (true, true, 18);
        view.sprites = [.. Symbols.Select((_, id) => Picture(id, .76f))];
        view.slotMachineReferences = new(Enumerable.Range(0, Symbols.Length)
            .ToDictionary(id => $"symbol_slot{SlotId}_{id:00}", id => (Func<Node>)(() => Template(id))));

        Kit.Piece(node, "Cabinet", static (c, r) => Cabinets.Cabinet(c, r, false), 40, "cabinet")
            .At(cabinet.Left, cabinet.Top, cabinet.Width, cabinet.Height);
        view.winLights = Kit.Group(node, "Bulbs").At(cabinet.Left, cabinet.Top, cabinet.Width, cabinet.Height);
        view.winLights.Add<BulbsLook>().Show(static (c, r, run) => BingoCard.Bulbs(c, r, 1.5f, run), "cabinet bulbs");
        view.winLights.Active = false;
        Kit.Piece(node, "Strips", (c, r) =>
        {
            for (var i = 0; i < Reels; i++) Cabinets.Strip(c, Cabinets.Reel(r, i, Reels));
        }, 0, ("strips", Reels)).At(Window.Left, Window.Top, Window.Width, Window.Height);

        view.reelsContainer = Place(Kit.Group(node, "Reels"));
        view.reelsNormal = [.. Enumerable.Range(0, Reels).Select(i => Strip(view.reelsContainer, i))];
        view.darkOverlay = Kit.Piece(node, "Dark", (c, r) =>
        {
            for (var i = 0; i < Reels; i++) c.Round(Cabinets.Reel(r, i, Reels), 12, Cabinets.Dark);
        }, 0, ("dark", Reels)).At(Window.Left, Window.Top, Window.Width, Window.Height);
        view.darkOverlay.Alpha = 0;
        // In the middle: both ends have their own piece, for between them nothing needs to be drawn.
        Kit.Piece(node, "Top", Ends(false), 0, ("bend", Reels, false)).At(Window.Left, Window.Top + 6, Window.Width, 34);
        Kit.Piece(node, "Bottom", Ends(true), 0, ("bend", Reels, true)).At(Window.Left, Window.Bottom - 40, Window.Width, 34);
        view.lines = Place(Kit.Group(node, "Lines"));
        (view.prizes, view.prizeKeys) = (BuildPrizes(node), Prizes);
        view.ShowPrizes(0);
        view.content = Kit.Group(node, "Content");
        view.anticipationEffect = BuildAnticipation();
        view.sparkleTemplate = BuildSparkle();
        return node;
    }

    static Node Place(Node node) => node.At(Window.Left, Window.Top, Window.Width, Window.Height);

    Node Strip(Node parent, int index)
    {
        var at = Cabinets.Reel(new(0, 0, Window.Width, Window.Height), index, Reels);
        var strip = new Node($"Reel{index}", parent).At(at.Left, at.Top, Width, Cell * Rows);
        strip.Add<ClipBox>();
        return strip;
    }

    Recipe Ends(bool lower) => (c, r) =>
    {
        for (var i = 0; i < Reels; i++)
        {
            var reel = Cabinets.Reel(new(r.Left, 0, r.Right, Window.Height), i, Reels);
            Cabinets.Bend(c, new(reel.Left, r.Top, reel.Right, r.Bottom), lower);
        }
    };

    static Node BuildAnticipation()
    {
        var node = new Node("anticipation") { SizeDelta = new(100, 100) };
        var glow = Kit.Piece(node, "Glow", static (c, r) =>
        {
            // The light lies around the reel: its symbols must be seen.
            c.Round(r, 12, Hue.Sun.A(.16f));
            c.Save();
            using (var reel = new SKRoundRect(r, 12)) c.ClipRoundRect(reel, SKClipOperation.Difference, antialias: true);
            c.Glow(r, 12, 3, 20, Hue.Sun);
            c.Restore();
            c.Rim(r, 12, 6, Hue.SunLight, Hue.Brass);
        }, 40, "anticipation");
        var animator = node.Add<Animator>();
        animator.State("deactivated");
        animator.State("wait", .6).Loop().Fade(glow.Node, Ease.InOutSine, (0, .35f), (.3, 1), (.6, .35f));
        return node;
    }

    static Node BuildSparkle()
    {
        var sparkle = new Node("sparkle") { SizeDelta = new(2, 2) }.Add<Particles>();
        (sparkle.Shapes, sparkle.Colours) = ([ParticleShapes.Disc], [Hue.Paper0, Hue.SunLight]);
        sparkle.Rate = 14;
        sparkle.Lifetime = (.4f, .8f);
        sparkle.Speed = (20, 70);
        sparkle.Size = (4, 9);
        sparkle.Radius = (30, 70);
        sparkle.Growth = .2f;
        return sparkle.Node;
    }

    /// <summary>What the symbols pay, beside the reels.</summary>
    Label[] BuildPrizes(Node parent)
    {
        var texts = new Label[9];
        var panel = Kit.Sea(parent, "Prizes", 22).At(PanelLeft, PanelTop, PanelWidth, PanelHeight);
        Kit.Text(panel, "", Fonts.Subtitle, Hue.Cream, name: "Title").At(12, 14, PanelWidth - 24, 30).Localize("LB_SLOTS_PRIZES");
        const float top = 54, high = 55;
        for (var i = 0; i < 9; i++)
        {
            var row = Kit.Row(panel, i, high - 4, dark: true, name: $"Prize{i}").At(14, top + i * high, PanelWidth - 28, high - 4).Node;
            var id = i;
            Kit.Piece(row, "Symbol", (c, r) => Draw(c, id, r.MidX, r.MidY, r.Height), 6, (SlotId, id, "small")).At(12, 3, 46, 45);
            texts[i] = Kit.Text(row, "", Fonts.Strong, Hue.SunLight, Align.Right, "Pays").At(70, 0, PanelWidth - 28 - 84, high - 4);
        }
        return texts;
    }
}
