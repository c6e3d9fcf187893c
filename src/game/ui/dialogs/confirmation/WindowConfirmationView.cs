using Orb.Common.Util;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Window.Confirmation;

public class WindowConfirmationView : WindowView<WindowConfirmationModel>
{
    const float Width = 412, Picture = 118, Gap = 12, ButtonHeight = 50;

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
        view.puffin = Kit.Art(body, "puffin").At(-4, 0, 106, 141).Node;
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
        Arrange(models);
    }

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

    /// <summary>The window is as high as its words need. Long ones get the room of the picture, very long ones a wider window.</summary>
    void Arrange(ConfirmationButtonModel[] models)
    {
        float Height(float width) => contentLabel.PreferredSize(width).Y;
        var withPicture = Height(Width - Picture) <= 200;
        var width = withPicture || Height(Width) <= 320 ? Width : 640;
        var (left, height) = withPicture ? (Picture, 141f) : (0, 0);
        puffin.Active = withPicture;
        contentLabel.At(left, 0, width - left, MathF.Max(height, Height(width - left)));
        var y = contentLabel.Node.Size.Y + 18;

        var single = models.Length > 1 && models.Any(m => Kit.Measure(m.Label ?? "", Fonts.Button) > (width - Gap) / 2 - 24);
        for (var i = 0; i < models.Length; y += ButtonHeight + Gap)
        {
            // Of an odd number the first one gets a row of its own: it is what most players want.
            var row = single || (models.Length - i) % 2 == 1 ? 1 : 2;
            var (part, inset) = ((width - Gap * (row - 1)) / row, models.Length == 1 ? width * .2f : 0);
            for (var x = 0; x < row; x++) buttons[i++].At(inset + x * (part + Gap), y, part - inset * 2, ButtonHeight);
        }
        Look.Node.SizeDelta = new(width + 48, y - Gap + 88);
    }

    [ViewSample("OverlayPanel")]
    static void Sample(Node node) => Show(node, new WindowConfirmationParameters
    {
        Title = "Leave the room?",
        Content = "Your 6 cards stay in play. Prizes that they win are paid to your balance.",
        Buttons = [new() { Label = "Keep playing" }, new() { Label = "Leave", Color = ConfirmationButtonColor.Red }, new() { Label = "Next room", Color = ConfirmationButtonColor.Blue }],
    });
}
