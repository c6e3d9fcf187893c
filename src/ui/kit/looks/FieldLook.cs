using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>
/// The ground of the input field on its node: lit while it has the focus, red with a line of text below while something is wrong.
/// </summary>
public sealed class FieldLook : Graphic, IShowsFocus
{
    FieldState state;
    bool typing;
    string error = "";
    Label? line;

    public FieldLook() => (Kept, HitTarget) = (true, true);

    /// <summary>Follows the field; without one it stays as it was set.</summary>
    public FieldState State { get => state; set => Set(ref state, value); }

    /// <summary>What is wrong with the text; empty for nothing.</summary>
    public string Error
    {
        get => error;
        set
        {
            if (error == value) return;
            error = value;
            if (error != "") Cue.Give("ui/error");
            // Most fit into one line; a second one may follow where there is room.
            line ??= Kit.Paragraph(Node, "", Fonts.Small.At(14), Hue.Danger, name: "Error");
            (line.Text, line.Node.AnchorMax, line.Node.Pivot) = (error, new(1, 0), new(.5f, 1));
            (line.Node.SizeDelta, line.Node.AnchoredPosition) = (new(-8, 38), new(0, -3));
            if (Node.Get<InputField>() is { } input) Follow(input);
        }
    }

    protected override float Bleed => 14;
    protected override object? PictureKey => ("field", state, typing);
    protected override void Paint(SKCanvas canvas, SKSize size)
        => Controls.Field(canvas, new SKRect(0, 0, size.Width, size.Height), state, typing);

    protected override void OnWake()
    {
        if (Node.Get<InputField>() is not { } field) return;
        field.LooksChanged -= Follow;
        field.LooksChanged += Follow;
        field.Changed -= Forgive;
        field.Changed += Forgive;
        Follow(field);
    }

    /// <summary>What was wrong with the old text says nothing about the new one.</summary>
    void Forgive(string text) => Error = "";

    void Follow(Selectable control)
    {
        typing = ((InputField)control).Editing;
        State = control.State == ControlState.Disabled ? FieldState.Disabled :
            error != "" ? FieldState.Error :
            typing ? FieldState.Focus : FieldState.Normal;
        Repaint();
    }
}
