using Orb.Bingo.Localization;
using Orb.Engine;
using Orb.Framework.Localization.Local;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Desktop;

/// <summary>Opens one registered view alone, with its sample data.</summary>
static class Showcase
{
    public static bool Open(World world, string path)
    {
        if (!Templates.Has(path))
        {
            Console.Error.WriteLine($"No view \"{path}\". There are:\n  " + string.Join("\n  ", Templates.Paths));
            return false;
        }
        Orb.Framework.Localization.Core.LocalizationManager.Instance.Initialize(new LocalDataProvider(new StringFormatter(), new LocalizationConfig()), "en");
        var canvas = new Node("Canvas");
        canvas.Add<CanvasRoot>();
        canvas.SetParent(world.Root);
        var view = Templates.Build(path)!;
        if (view.Get<IWindowView>() != null)
        {
            Kit.Scenery(canvas, View.Lobby);
            Kit.Dim(canvas);
        }
        view.SetParent(canvas);
        Templates.FillSample(path, view);
        return true;
    }
}
