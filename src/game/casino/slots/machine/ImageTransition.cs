using Orb.Common.Client.gui.ugui;

namespace Orb.Bingo.Casino.Slots;

/// <summary>Pictures that take each other's place while free spins or a bonus game run.</summary>
public class ImageTransition : RectTransformPanel
{
    public enum TransitionImages { FreeSpin, Bonus }

    public Graphic _normalImage = null!;
    public Graphic? _freeSpinImage, _bonusImage;
    public float _tweenDuration = 1;
    readonly List<Tween> fades = [];

    protected override void OnWake()
    {
        foreach (var image in (Graphic?[])[_freeSpinImage, _bonusImage])
            if (image != null)
                image.Alpha = 0;
    }

    public void TransitionTo(TransitionImages kind)
    {
        var target = kind switch { TransitionImages.Bonus => _bonusImage, TransitionImages.FreeSpin => _freeSpinImage, _ => null };
        if (target == null) return;
        Stop();
        foreach (var image in (Graphic?[])[_normalImage, _freeSpinImage, _bonusImage]) Fade(image, image == target ? 1 : 0);
    }

    public void TransitionBack()
    {
        Stop();
        Fade(_bonusImage, 0);
        Fade(_freeSpinImage, 0);
        Fade(_normalImage, 1);
    }

    void Stop()
    {
        foreach (var fade in fades) fade.Kill();
        fades.Clear();
    }

    void Fade(Graphic? image, float alpha)
    {
        if (image != null) fades.Add(image.FadeTo(alpha, _tweenDuration).Ease(Ease.Linear));
    }
}
