/*
 * Sets two screens side by side, each in a half 667 wide. Half makes a clipped node, and Day and
 * Night fill it with scenery of the full 1334 by 750, shifted left to choose the part that is
 * seen. All other positions count from the corner of the half.
 */
namespace Orb.Game.Kit.Gallery;

/// <summary>What the player sees first: signing in by day, loading by night.</summary>
static class StartPage
{
    [ViewTemplate("gallery/start")]
    public static Node Build()
    {
        var page = new Node("Start").Stretch();
        Day(Half(page, "Day", 0));
        Night(Half(page, "Night", 667));
        return page;
    }

    /// <summary>One half of the page, showing the middle of a whole screen.</summary>
    static Node Half(Node page, string name, float x)
    {
        var half = new Node(name, page).Place(x, 0, 667, 750);
        // The scenery is twice as wide as the half and would spill over the other one without
        // this.
        half.Add<ClipBox>();
        return half;
    }

    static void Day(Node half)
    {
        Kit.Scenery(half, View.Login).At(-130, 0, 1334, 750);
        // 392 is the middle of the stall below: 222 + 340 / 2.
        Kit.Logo(half, 392, 34, .88f);
        Kit.Art(half, "puffin").At(14, 446, 204, 272);
        var stall = Kit.Stall(half, awning: 38).At(222, 296, 340, 380);
        Kit.Button(stall, "Play as a guest", ButtonHue.Green, size: 23).At(26, 62, 288, 60);
        Kit.Button(stall, "Orb account", ButtonHue.Orange, icon: "ball").At(26, 136, 288, 52);
        Kit.Button(stall, "Continue with Facebook", ButtonHue.Blue, size: 18).At(26, 200, 288, 52);
        Kit.Button(stall, "Sign in with Apple", ButtonHue.DarkBlue, size: 18).At(26, 264, 288, 52);
        Kit.Link(stall, "Terms and privacy policy").At(26, 328, 288, 32);
        Kit.IconButton(half, "close", ButtonHue.Red, round: true, fill: .56f).At(15, 15, 46, 46);
    }

    static void Night(Node half)
    {
        // With this shift the right half of the scenery shows; the lights take the same offset and
        // width to stay in line with it.
        Kit.Scenery(half, View.Loading).At(-667, 0, 1334, 750);
        Kit.Lights(half, 20, 34).At(-667, 16, 1334, 64);
        Kit.Shade(half, 470, .9f);
        Kit.Logo(half, 333, 88, .92f);
        Kit.Text(half, "Setting up the chairs on the pier", Fonts.Heading, Hue.Cream).At(73, 566, 520, 30);
        Kit.Loading(half).At(93, 606, 480, 38).Value = .62f;
        Kit.Text(half, "Preparing the list of rooms", Fonts.Label, Hue.Sea200).At(93, 654, 480, 26);
    }
}
