using Orb.Framework.ToastNotifications.ExternalData;
using R3;

namespace Orb.Bingo.Toast;

/// <summary>What the game's notices have in common: a title, a line or two below it, a picture, and up to two buttons.</summary>
public class ToastModel<TOpenData> : Framework.ToastNotifications.Toast.ToastModel<TOpenData> where TOpenData : IToastOpenData
{
    public ReactiveProperty<string> TitleText { get; } = new("");
    public ReactiveProperty<string> DescriptionText { get; } = new("");
    public ReactiveProperty<string> GreenButtonText { get; } = new("");
    public ReactiveProperty<string> RedButtonText { get; } = new("");
    public ReactiveProperty<bool> RedButtonEnabled { get; } = new(false);
    public ReactiveProperty<bool> GreenButtonEnabled { get; } = new(false);

    /// <summary>A drawn picture.</summary>
    public ReactiveProperty<Sprite?> Icon { get; } = new(null);

    /// <summary>One of pixels, as those of players.</summary>
    public ReactiveProperty<SkiaSharp.SKImage?> IconRaw { get; } = new(null);

    /// <summary>Heard when the notice comes in; null is silence.</summary>
    public string? Sound { get; set; } = "ui/notice";
}
