using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Avatar.Change;

public class WindowAvatarChangeView : WindowView<WindowAvatarChangeModel>
{
    public const string Template = "ChangeAvatarView";

    public event Action? TakeCameraPhoto, TakeExistingPhoto, RemovePhoto;

    [ViewTemplate(Template)]
    static Node Build()
    {
        const float FirstRow = 202, RowStep = 60;
        var rows = Camera.Exists() ? 4 : 3;
        var view = Build<WindowAvatarChangeView>("", 376, 276 + rows * RowStep);
        var (body, width) = (view.Look.Content, view.Look.Content.Size.X);
        Kit.Piece(body, "Print", static (c, r) => Print.Draw(c, r), 12, "print").At((width - 156) / 2, 2, 156, 180).Node.Rotation = 5;
        if (rows == 4) Row(0, "LB_TAKE_PHOTO", "camera", ButtonHue.Green, () => view.TakeCameraPhoto?.Invoke());
        Row(rows - 3, "LB_CHOOSE_EXIST_PHOTO", "picture", ButtonHue.Blue, () => view.TakeExistingPhoto?.Invoke());
        Row(rows - 2, "LB_REMOVE_PHOTO", "trash", ButtonHue.Red, () => view.RemovePhoto?.Invoke());
        Row(rows - 1, "LB_CANCEL", "", ButtonHue.Gray, view.InitiateWindowClosing);
        return view.Node;

        void Row(int place, string text, string icon, ButtonHue hue, Action clicked)
        {
            var button = Kit.Button(body, "", hue, clicked, icon, 19, text).At(0, FirstRow + place * RowStep, width, 52);
            button.Caption().Localize(text);
        }
    }

    protected override void OnApplyModel(WindowAvatarChangeModel model) => Look.Title = Text("LB_CHANGE_PHOTO");

    [ViewSample(Template)]
    static void Sample(Node node) => Show(node);
}
