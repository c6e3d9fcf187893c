using Orb.Bingo.Game.Balls.Tube;
using Orb.Common.Client;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Dialog;

public class WindowShareView : WindowView<WindowShareModel>
{
    /// <summary>The result's number of each win, with its text and icon. Other wins are no reason for a window.</summary>
    static readonly Dictionary<int, (string Text, string Icon)> wins = new()
    {
        [1] = ("LB_BINGO", "prize-bingo"), [2] = ("LB_PATTERN", "prize-pattern"), [4] = ("LB_HORIZONTAL", "prize-row"),
        [8] = ("LB_VERTICAL", "prize-column"), [64] = ("LB_DIAGONAL_LR", "prize-down"), [128] = ("LB_DIAGONAL_RL", "prize-up"),
    };

    [Inject(Optional = true)] readonly ILocalizationManager localizationManager = LocalizationManager.Instance;
    [Inject(Optional = true)] readonly BallsTubeConfig ballsTubeConfig = new();

    const float Small = .72f, AboveInput = 72;

    /// <summary>As wide as the column beside a round.</summary>
    const float Column = .62f;

    Label subtitle = null!, textEarned = null!;
    Button regularConfirm = null!;
    Picture image = null!;
    BallLook ball = null!;
    Particles confetti = null!;

    [ViewTemplate("dialogs/share/WindowShare")]
    static Node Build()
    {
        var view = Build<WindowShareView>("", 420, 430, good: true);
        var body = view.Look.Content;
        var stage = Kit.Stage(body).At(-6, 2, 384, 264);
        view.image = Kit.Group(stage, "Image").At(112, 30, 160, 160).Add<Picture>();
        // Until the right picture has come, and where there is none.
        (view.image.KeepAspect, view.image.Sprite) = (true, Pictures.Get("icons/trophy"));
        view.ball = Kit.Ball(stage, 0).At(117, 35, 150, 150);
        view.textEarned = Kit.Text(stage, "", Fonts.Display, new Ink(Hue.SunLight, Edge: Hue.Sea950, EdgeWidth: 5)).At(20, 196, 344, 56);
        view.subtitle = Kit.Paragraph(stage, "", Fonts.Heading, new Ink(Hue.Cream, Edge: Hue.Sea950, EdgeWidth: 3), Align.Center)
            .At(16, 194, 352, 62);
        view.subtitle.Upright = Upright.Middle;
        view.confetti = Kit.Confetti(stage);
        view.regularConfirm = Kit.Button(body, "", ButtonHue.Green, view.InitiateWindowClosing, size: 23).At(64, 284, 244, 56);
        view.textEarned.Node.Active = view.subtitle.Node.Active = false;
        view.ball.Node.Active = false;
        return view.Node;
    }

    string Text(string key) => localizationManager.GetTextValue(key);

    protected override void OnApplyModel(WindowShareModel model)
    {
        Look.Title = Text("LB_CONGRATULATIONS");
        regularConfirm.SetText(Text("LB_CONTINUE"));
        // Who has won is to be seen, too: it lies beside the results, and leaves the chat's input free.
        if (!model.Parameters.OverResults) return;
        var (bottom, size) = Env.IsWebOrWindows ? (14, Column) : (AboveInput, Small);
        Look.Node.Dock(1, 0, -14, bottom, Look.Node.Width, Look.Node.Height).Scale = new(size);
    }

    protected override void OnShowEndEvent() => confetti.Celebrate();

    public void ShowGoldenBall()
    {
        (ball.Node.Active, image.Node.Active) = (true, false);
        var ofEvent = ballsTubeConfig.ShowEventGoldenBall;
        Look.Title = Text(ofEvent ? "LB_SHARE_GOLDENBALL_EVENT" : "LB_GOLDEN_BALL");
        Say(subtitle, Text(ofEvent ? "LB_SHARE_GOLDENBALL_TITLE" : "LB_FREE_CARD_FOR_EVERYONE"));
    }

    /// <param name="picture">Null for the game's own look.</param>
    public void SetGoldenBall(Sprite? picture) => ball.Skin = picture;

    /// <summary>Something for the player's collections, whose picture comes when it is loaded.</summary>
    public void ShowFind(string text, Action<Picture> fill)
    {
        fill(image);
        Say(subtitle, Text(text));
    }

    public void ShowPrize(Sprite? currency)
    {
        if (currency != null) image.Sprite = currency;
        Say(textEarned, Model.Parameters.CountText ?? "");
    }

    public void ShowWin(int type)
    {
        if (type is 32 or 256 or 512)
        {
            InitiateWindowClosing();
            return;
        }
        // There is no text below.
        image.Node.At(97, 37, 190, 190);
        if (!wins.TryGetValue(type, out var win)) return;
        image.Sprite = Pictures.Get("icons/" + win.Icon);
        Look.Title = Text(win.Text);
    }

    static void Say(Label label, string text) => (label.Text, label.Node.Active) = (text, true);

    [ViewSample("dialogs/share/WindowShare")]
    static void Sample(Node node)
    {
        Show(node, new WindowShareParameters());
        node.Get<WindowShareView>()!.ShowGoldenBall();
    }
}
