using Orb.Common.Util;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Window.Confirmation;

public class WindowConfirmationView : WindowView<WindowConfirmationModel>
{
    Label contentLabel = null!;
    Node puffin = null!;
    Button[] buttons = [];
    bool asks;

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
        Look.Title = string.IsNullOrEmpty(parameters.Title) ? Text("LB_GAME_NAME") : parameters.Title;
        contentLabel.Text = parameters.Content ?? "";
        ConfirmationButtonModel[] models = [.. parameters.Buttons!.Take(buttons.Length)];
        for (var i = 0; i < buttons.Length; i++)
        {
            buttons[i].Node.Active = i < models.Length;
            if (i < models.Length) Fill(buttons[i], models[i]);
        }
        // A notice asks nothing: it can be put away without the mouse. So can a question, by the answer that changes nothing.
        asks = models.Length > 1;
        var harmless = asks ? Array.FindLastIndex(models, m => m.Action == null) : 0;
        if (harmless >= 0) CloseWindowButton = buttons[harmless];
        CloseOnClickOutside = parameters.Optional;
        MessageLayout.Arrange(Look, puffin, contentLabel, buttons[..models.Length]);
    }

    protected override bool Closes(Key key) => key == Key.Escape || key == Key.Enter && !asks;

    void Fill(Button button, ConfirmationButtonModel model)
    {
        button.SetText(model.Label ?? "");
        button.Node.Get<ButtonLook>()!.Colour = ButtonHue.All[(int)model.Color];
        button.Interactable = model.After <= 0;
        if (model.After > 0) Tween.Call(model.After, () => button.Interactable = true).RealTime().On(button.Node);
        button.Clicked = () =>
        {
            CloseEvent?.Invoke();
            model.Action?.Invoke();
        };
    }

    [ViewSample("OverlayPanel")]
    static void Sample(Node node) => Show(node, new WindowConfirmationParameters
    {
        Content = Text("LB_QUIT_ROOM_AUTOMATIC"),
        Buttons =
        [
            new() { Label = Text("LB_RESUME_GAME") }, new() { Label = Text("LB_GO_TO_ROOM_LIST"), Color = ConfirmationButtonColor.Red }
        ],
    });
}
