using Orb.Framework.Core.Factories;
using Orb.Framework.Core.MVC;
using Orb.Game.Kit;

namespace Orb.Framework.Missions.Core.UI;

public static class MissionItemBindings
{
    /// <summary>Has a list make its items from a template.</summary>
    public static void BindItem<TManager, TController>(this Container container, string template)
        where TManager : class, IViewManager where TController : IController, new() =>
        container.Bind<MissionItemMapper<TManager, TController>>().With(template);

    sealed class MissionItemMapper<TManager, TController>(Container container, TManager manager, string template)
        : Factory(container), IInitializable
        where TManager : class, IViewManager where TController : IController, new()
    {
        public void Initialize() => manager.Register<TController>((parent, _, ready) => ready(CreateObject<IView>(template, parent)));
    }
}

/// <summary>The list in which missions lie, with room around them for their glow.</summary>
static class MissionList
{
    const int Glow = 12;

    public static Node Build(Node parent, float x, float y, float width, float height)
    {
        var scroll = Kit.Scroll(parent, 11, name: "Missions").At(x - Glow, y - Glow, width + Glow * 2 + 15, height + Glow * 2);
        scroll.Content!.Get<ColumnLayout>()!.Padding = new(Glow, Glow, Glow, Glow);
        return scroll.Content;
    }
}
