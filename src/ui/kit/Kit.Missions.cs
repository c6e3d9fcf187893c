using SkiaSharp;

namespace Orb.Game.Kit;

public static partial class Kit
{
    /// <summary>A task on a slip of paper with a stub, 128 high.</summary>
    public static CouponLook Coupon(Node parent, string name = "Coupon") => New<CouponLook>(parent, name).Build();

    /// <summary>The pier in the evening, upright, with room for the host; about 226 × 590.</summary>
    public static Node Outlook(Node parent, string name = "Outlook")
        => Piece(parent, name, static (c, r) => Recipes.Outlook.Deck(c, r), 24, "outlook").Node;

    /// <summary>The badge of a clan or a team, of twelve.</summary>
    public static Still Crest(Node parent, int badge, string name = "Crest") => Piece(parent, name,
        (c, r) => Recipes.Crest.Draw(c, r.MidX, r.MidY, MathF.Min(r.Width, r.Height), badge), 6, ("crest", badge));

    /// <summary>A way at sea with its marks and a boat.</summary>
    public static CourseLook Course(Node parent, string name = "Course") => New<CourseLook>(parent, name).Build();

    /// <summary>The mark of a goal; its lamp burns once that is reached.</summary>
    public static Still Buoy(Node parent, bool done, string name = "Buoy") => New<Still>(parent, name).Buoy(done);
    public static Still Buoy(this Still buoy, bool done)
        => buoy.Show((c, r) => Recipes.Buoy.Draw(c, r.MidX, r.Bottom - 8, .92f, done), 12, ("buoy", done));

    /// <summary>One of several cards of which the player takes one.</summary>
    public static Toggle Pick(Node parent, ToggleGroup group, string name = "Pick")
    {
        var ground = Piece(parent, name, static (_, _) => { });
        ground.HitTarget = true;
        var toggle = ground.Node.Add<Toggle>();
        toggle.Group = group;
        toggle.LooksChanged += _ => Dress();
        toggle.Changed += _ => Dress();
        Dress();
        return toggle;

        void Dress()
        {
            var (on, near) = (toggle.On, toggle.State is ControlState.Hover or ControlState.Selected);
            ground.Show((c, r) =>
            {
                if (on) c.Glow(r, 18, 1, 14, Hue.Sun.A(.8f));
                else c.Shadow(r, 18, 4, 8, .3f);
                c.Round(r, 18,
                    on ? [Hue.Hex(0xFFEBA6), Hue.Hex(0xFFCB55)] : near ? [Hue.Paper0, Hue.Paper100] : [Hue.Paper100, Hue.Paper200]);
                c.Rim(r.Inset(1.5f), 17, on ? 3.5f : 2, on ? Hue.Brass : near ? Hue.Sun : Hue.Paper300);
            }, 24, ("pick", on, near));
        }
    }

    /// <summary>A round mark on a card that has a check while it is chosen.</summary>
    public static void Mark(Toggle toggle, float x, float y)
    {
        var mark = Piece(toggle.Node, "Mark", static (_, _) => { }).Centred(x, y, 26);
        toggle.LooksChanged += _ => Dress();
        Dress();

        void Dress()
        {
            var on = toggle.On;
            mark.Show((c, r) =>
            {
                c.Disc(r.MidX, r.MidY, 13, on ? Hue.Leaf : Hue.Paper300);
                if (!on) c.Disc(r.MidX, r.MidY, 10.5f, Hue.Paper0);
                if (!on) return;
                using var check = Brush.Path($"M{r.MidX - 5} {r.MidY}l3.6 4 7 -7.6");
                c.Outline(check, 3.2f, SKColors.White);
            }, 0, ("pick mark", on));
        }
    }
}
