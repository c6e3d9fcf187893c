using Orb.Common.Util;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Window.Confirmation;

public class WindowConfirmationView : WindowView<WindowConfirmationModel>
{
    Label contentLabel = null!;
    Node puffin = null!;
    Button[] buttons = [];

    /// <summary>A button was pressed.</summary>
    public event Action? CloseEvent;

    [ViewTemplate("OverlayPanel")]
    static Node Build()
    {
        // There is no close button: each way out is a choice that somebody waits for.
        var view = Build<WindowConfirmationView>("", 460, 330, close: false);
        var body = view.Look.Content;
        view.puffin = Kit.Art(body, "puffin").Node;
        view.contentLabel = Kit.Paragraph(body, "", Fonts.Body, Hue.Ink);
        (view.contentLabel.Rich, view.contentLabel.Upright) = (true, Upright.Middle);
        view.buttons = [.. Enumerable.Range(0, 4).Select(_ => Kit.Button(body, ""))];
        return view.Node;
    }

    protected override void OnStartEvent()
    {
        var parameters = Model.Parameters;
        Look.Title = parameters.Title ?? "";
        contentLabel.Text = parameters.Content ?? "";
        ConfirmationButtonModel[] models = [.. parameters.Buttons!.Take(buttons.Length)];
        for (var i = 0; i < buttons.Length; i++)
        {
            buttons[i].Node.Active = i < models.Length;
            if (i < models.Length) Fill(buttons[i], models[i]);
        }
        // A notice asks nothing: it can be put away without the mouse.
        if (models.Length == 1) CloseWindowButton = buttons[0];
        MessageLayout.Arrange(Look, puffin, contentLabel, buttons[..models.Length]);
    }

    protected override bool Closes(Key key) => key is Key.Escape or Key.Enter;

    void Fill(Button button, ConfirmationButtonModel model)
    {
        button.SetText(model.Label ?? "");
        button.Node.Get<ButtonLook>()!.Colour = ButtonHue.All[(int)model.Color];
        button.Clicked = () =>
        {
            CloseEvent?.Invoke();
            model.Action?.Invoke();
        };
    }

    [ViewSample("OverlayPanel")]
    static void Sample(Node node) => Show(node, new WindowConfirmationParameters
    {
        Title = "Leave the room?",
        Content = "Your 6 cards stay in play. Prizes that they win are paid to your balance.",
        Buttons = [new() { Label = "Keep playing" }, new() { Label = "Leave", Color = ConfirmationButtonColor.Red }, new() { Label = "Next room", Color = ConfirmationButtonColor.Blue }],
    });
}
