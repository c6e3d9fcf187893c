using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Common.WheelOfFortune;

public interface ITitleComponentParams;

public interface ITitleComponent
{
    void Show(ITitleComponentParams? parameters);
    void Hide();
}

public class DefaultTitleParams : ITitleComponentParams
{
    public bool IsAlternative { get; set; }
}

public class TitleTextParams : ITitleComponentParams
{
    public string? UpperText { get; set; }
    public string? LowerText { get; set; }
}

/// <summary>The awning over a wheel with its title.</summary>
public abstract class TitleComponent : Component, ITitleComponent
{
    const string Hidden = "hidden";
    protected Animator _animator = null!;

    protected static T Build<T>(float width, out Node sign) where T : TitleComponent, new()
    {
        var title = new Node("Title").Stretch().Add<T>();
        sign = Kit.Kiosk(title.Node, width, bulbs: true);
        title._animator = title.Node.Add<Animator>().Flag(Hidden, on: "Away", off: "There");
        title._animator.State("There", .2).Fade(sign, 1);
        title._animator.State("Away", .2).Fade(sign, 0);
        return title;
    }

    protected static Label Words(Node sign, float size, string name) =>
        Kit.Text(sign, "", Fonts.Title.At(size), new Ink(Hue.SunLight, Drop: 2, DropColor: Hue.Sea950), name: name);

    public abstract void Show(ITitleComponentParams? parameters);
    public void Hide() => _animator.Set(Hidden, true);
}

public class WheelOfFortuneDefaultTitle : TitleComponent
{
    Node _logo = null!, _altlogo = null!;

    [ViewTemplate(WheelOfFortuneBundlesLoader.DefaultTitle)]
    static Node Build()
    {
        var title = Build<WheelOfFortuneDefaultTitle>(400, out var sign);
        title._logo = Logo("Logo", "");
        title._altlogo = Logo("OtherLogo", "wheel");
        title._altlogo.Active = false;
        return title.Node;

        Node Logo(string name, string icon)
        {
            var caption = Kit.Caption(sign, icon, "", Fonts.Title.At(icon == "" ? 32 : 28),
                new Ink(Hue.SunLight, Drop: 2, DropColor: Hue.Sea950), iconSize: 38, name: name).Inside(24, 0, 24);
            caption.Localize("LB_WHEEL_OF_FORTUNE");
            return caption.Node;
        }
    }

    public override void Show(ITitleComponentParams? parameters)
    {
        _animator.Set("hidden", false);
        if (parameters is DefaultTitleParams { IsAlternative: var other }) (_logo.Active, _altlogo.Active) = (!other, other);
    }
}

/// <summary>The title of a wheel that has words of its own.</summary>
public class WheelOfFortuneTitleWithText : TitleComponent
{
    public const string Template = "WheelOfFortune/DefaultParts/TitleWithText";

    Label _upperText = null!, _lowerText = null!;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var title = Build<WheelOfFortuneTitleWithText>(520, out var sign);
        title._upperText = Words(sign, 24, "UpperText").At(20, 3, 480, 30);
        title._lowerText = Kit.Text(sign, "", Fonts.Label, Hue.Cream, name: "LowerText").At(20, 31, 480, 20);
        return title.Node;
    }

    public override void Show(ITitleComponentParams? parameters)
    {
        _animator.Set("hidden", false);
        if (parameters is TitleTextParams text) (_upperText.Text, _lowerText.Text) = (text.UpperText ?? "", text.LowerText ?? "");
    }

    [ViewSample(Template)]
    static void Sample(Node node) => node.Get<TitleComponent>()!.Show(new TitleTextParams
    { UpperText = "Summer spins", LowerText = "A gift for everybody on the pier" });
}
