using Orb.Bingo.Resource;
using Orb.Framework.Core.Factories;
using Orb.Framework.WindowSystem;

namespace Orb.Common.WheelOfFortune;

public interface IWindowWOFFactory
{
    WindowWheelOfFortuneView CreateWheelOfFortuneView(Node parent, string assetName);
    WindowDoubleOrNothingView CreateDoubleOrNothingView(Node parent, string assetName);
    WindowSpinShopView CreateSpinShopView(Node parent);
}

/// <summary>Makes the windows' views. A wheel without looks of its own has those of the free one.</summary>
public class WindowWOFFactory(Container container, IBingoResourceManager resources) : Factory(container), IWindowWOFFactory
{
    public WindowWheelOfFortuneView CreateWheelOfFortuneView(Node parent, string assetName)
        => Create<WindowWheelOfFortuneView>(parent, WindowWheelOfFortuneView.Template, assetName, nameof(WoFType.classic));

    public WindowDoubleOrNothingView CreateDoubleOrNothingView(Node parent, string assetName)
        => Create<WindowDoubleOrNothingView>(parent, WindowDoubleOrNothingView.Template, assetName, "don");

    public WindowSpinShopView CreateSpinShopView(Node parent) => Create<WindowSpinShopView>(parent, WindowSpinShopView.Template, "", "");

    T Create<T>(Node parent, string template, string name, string otherwise) where T : class
        => CreateObject<T>(resources.GetPrefabPath(template + name) ?? resources.GetPrefabPath(template + otherwise) ?? template + otherwise, parent);
}

/// <summary>Says which view a wheel's window gets: the wheel that opens next decides.</summary>
public class WindowWOFMapper(IWindowRegistration windowRegister, IWindowWOFFactory windowWofFactory) : IInitializable
{
    public void Initialize()
        => windowRegister.Register<WindowSpinShopController>((parent, ready) => ready(windowWofFactory.CreateSpinShopView(parent)));

    public void RegisterWheelOfFortune(string assetName) => windowRegister.Register<WindowWheelOfFortuneController>(
        (parent, ready) => ready(windowWofFactory.CreateWheelOfFortuneView(parent, assetName)));

    public void RegisterDoubleOrNothing(string assetName) => windowRegister.Register<WindowDoubleOrNothingController>(
        (parent, ready) => ready(windowWofFactory.CreateDoubleOrNothingView(parent, assetName)));
}
