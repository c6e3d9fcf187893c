using Orb.Common.Game;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.SuperBingo;

public class WindowSuperBingoExplanationModel : WindowModel;

/// <summary>Explains what the jackpot is for.</summary>
[WindowLayer(WindowLayer.Default)]
public class WindowSuperBingoExplanationController : WindowController<WindowSuperBingoExplanationView, WindowSuperBingoExplanationModel>
{
    [Inject] readonly ISuperBingoManager _superBingoManager = null!;
    [Inject] readonly ISignalSubscriber _signals = null!;

    protected override void OnApplyView(WindowSuperBingoExplanationView view)
    {
        SetMessage(_superBingoManager.GetExplanationMessageWithLimit());
        _signals.Subscribe<StateChangeSignal>(OnState);
    }

    protected override void OnCloseView(WindowSuperBingoExplanationView view) => _signals.UnsubscribeAll(this);

    /// <summary>The game goes on below it: it mustn't lie over the next round's cards, nor follow the player out of the room.</summary>
    void OnState(StateChangeSignal signal) => Close();

    public void SetMessage(string? message) => View?.SetMessage(message ?? "");
}

public class WindowSuperBingoExplanationView : WindowView<WindowSuperBingoExplanationModel>
{
    Label message = null!;

    [ViewTemplate("dialogs/explanation/DialogExplanationSuperBingo")]
    static Node Build()
    {
        var view = Build<WindowSuperBingoExplanationView>("", 460, 252);
        Kit.Icon(view.Look.Content, "chest", shadow: true).At(8, 26, 112, 112);
        view.message = Kit.Paragraph(view.Look.Content, "", Fonts.Strong, Hue.Ink, name: "Message").Inside(138, 0, 6);
        view.message.Upright = Upright.Middle;
        return view.Node;
    }

    protected override void OnApplyModel(WindowSuperBingoExplanationModel model) => Look.Title = Text("LB_INFO_TITLE_TOOLTIP_RIGHT");
    public void SetMessage(string text) => message.Text = text;

    [ViewSample("dialogs/explanation/DialogExplanationSuperBingo")]
    static void Sample(Node node)
    {
        Show(node);
        node.Get<WindowSuperBingoExplanationView>()!.SetMessage(Text("LB_INFO_TEXT_TOOLTIP_RIGHT",
            new KeyValuePair("sbLimit", "25,000")));
    }
}
