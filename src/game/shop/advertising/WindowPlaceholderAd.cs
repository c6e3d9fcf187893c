using System.Collections;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Framework.Advertising;

public class WindowPlaceholderAdParameters : IWindowParameters
{
    public int Seconds { get; set; }

    /// <summary>Who waits until the end is paid.</summary>
    public bool Coins { get; set; }
}

public class WindowPlaceholderAdModel : ParameterizedWindowModel<WindowPlaceholderAdParameters>;

/// <summary>The card in the place of an advert.</summary>
[WindowLayer(WindowLayer.Tooltip)]
public class WindowPlaceholderAdController : WindowController<WindowPlaceholderAdView, WindowPlaceholderAdModel>
{
    /// <summary>It stood until its end.</summary>
    public event Action? Watched;
    public event Action? Gone;

    protected override void OnApplyView(WindowPlaceholderAdView view) => view.Watched += () => Watched?.Invoke();
    protected override void OnDispose() => Gone?.Invoke();

    /// <summary>Whether the player has got his coins.</summary>
    public void Tell(bool paid) => View?.Tell(paid);
}

public class WindowPlaceholderAdView : WindowView<WindowPlaceholderAdModel>
{
    const float Width = 620;

    Label text = null!, state = null!;
    ClockLook clock = null!;
    Button leave = null!, proceed = null!;

    public event Action? Watched;

    [ViewTemplate("advertising/PlaceholderAd")]
    static Node Build()
    {
        var view = Build<WindowPlaceholderAdView>();
        var ground = Kit.Piece(view.Node, "Ground", static (c, r) =>
        {
            c.Round(r, 0, Hue.Sea800, Hue.Sea950);
            Game.Kit.Recipes.Stage.Rays(c, r.MidX, r.MidY, r.Width, 18, Hue.Sea400.A(.06f));
        }, 0, "placeholder ad");
        ground.HitTarget = true;
        var card = Kit.Paper(view.Node, "Card", 24);
        card.Dock(.5f, .5f, 0, 10, Width, 420);
        Kit.Tag(card, LocalizedTag()).Node.Dock(.5f, 1, 0, -18);
        Kit.Text(card, "", Fonts.Display.At(38), Hue.Ink, name: "Title").At(30, 48, Width - 60, 54).Localize("LB_PLACEHOLDER_AD_TITLE");
        view.text = Kit.Paragraph(card, "", Fonts.Body, Hue.InkSoft, Align.Center).At(60, 112, Width - 120, 56);
        view.text.Localize("LB_PLACEHOLDER_AD_TEXT");
        view.clock = Kit.Clock(card).Centred(Width / 2, 240, 120);
        view.state = Kit.Text(card, "", Fonts.Strong, Hue.Ink, name: "State").At(30, 308, Width - 60, 28);
        view.proceed = Kit.Button(card, "", ButtonHue.Green, view.InitiateWindowClosing, size: 22, name: "Proceed")
            .At(Width / 2 - 130, 344, 260, 56);
        view.leave = view.CloseWindowButton = Kit.IconButton(view.Node, "close", ButtonHue.Gray, round: true, fill: .56f, name: "Close");
        view.leave.Node.Dock(1, 1, -14, -14, 52, 52);
        return view.Node;
    }

    static string LocalizedTag() => Text("LB_PLACEHOLDER_AD_TAG");

    protected override void OnApplyModel(WindowPlaceholderAdModel model)
    {
        state.Text = model.Parameters.Coins ? Text("LB_PLACEHOLDER_AD_WAIT") : "";
        proceed.Node.Active = false;
        // Between two moments of play the card stands until its end; a video can be left, without the coins.
        leave.Node.Active = model.Parameters.Coins;
        clock.Show(model.Parameters.Seconds, model.Parameters.Seconds);
    }

    protected override void OnStartEvent() => StartRoutine(Run());

    IEnumerator Run()
    {
        var (seconds, end) = (Model.Parameters.Seconds, Clock.RealNow + Model.Parameters.Seconds);
        while (Clock.RealNow < end)
        {
            clock.Show(end - Clock.RealNow, seconds);
            yield return null;
        }
        clock.Show(0, seconds);
        if (Model.Parameters.Coins)
        {
            state.Text = Text("LB_PLACEHOLDER_AD_CHECKING");
            Watched?.Invoke();
        }
        else End("", "LB_PLACEHOLDER_AD_GO_ON");
    }

    public void Tell(bool paid) => End(Text(paid ? "LB_PLACEHOLDER_AD_PAID" : "LB_PLACEHOLDER_AD_NOT_PAID"),
        paid ? "LB_PLACEHOLDER_AD_COLLECT" : "LB_PLACEHOLDER_AD_GO_ON");

    void End(string words, string button)
    {
        state.Text = words;
        proceed.SetText(Text(button));
        (proceed.Node.Active, leave.Node.Active) = (true, false);
        CloseWindowButton = proceed;
    }

    [ViewSample("advertising/PlaceholderAd")]
    static void Sample(Node node) => Show(node, new WindowPlaceholderAdParameters { Seconds = 10, Coins = true });
}
