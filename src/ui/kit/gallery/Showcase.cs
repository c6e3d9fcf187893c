using Orb.Bingo.Localization;
using Orb.Framework.Localization.Local;
using Orb.Framework.WindowSystem;

namespace Orb.Game.Kit.Gallery;

/// <summary>Shows one registered view alone, with its sample data.</summary>
public static class Showcase
{
    const string Wide = "_windows";

    /// <summary>Null when there is no such view. One of the wide presentation has its size and its neighbours.</summary>
    public static Node? Open(World world, string path, string language = "en")
    {
        if (!Templates.Has(path)) return null;
        var texts = Framework.Localization.Core.LocalizationManager.Instance;
        if (!texts.Initialized) texts.Initialize(new LocalDataProvider(new StringFormatter(), new LocalizationConfig()), language);
        var canvas = new Node("Canvas");
        var isWide = path.EndsWith(Wide, StringComparison.Ordinal);
        canvas.Add<CanvasRoot>();
        canvas.Add<FocusMark>();
        canvas.SetParent(world.Root);
        var former = Templates.Variant;
        if (isWide) Templates.Variant = Wide;
        try { return Fill(canvas, path, isWide); }
        finally { Templates.Variant = former; }
    }

    static Node Fill(Node canvas, string path, bool isWide)
    {
        var view = Templates.Build(path)!;
        if (view.Get<IWindowView>() != null)
        {
            Kit.Scenery(canvas, View.Lobby);
            Kit.Dim(canvas);
        }
        else if (isWide)
        {
            canvas.Get<CanvasRoot>()!.Reference = new(1600, 900);
            Kit.WideBackdrop(canvas);
        }
        else Kit.Backdrop(canvas);
        view.SetParent(canvas);
        Templates.FillSample(path, view);
        return view;
    }

    /// <summary>Puts a view where the game has it: into the panel beside the cards.</summary>
    public static void InSidePanel(Node view, string icon)
    {
        var tabs = Kit.Tabs(view.Parent!, TabKind.Side).At(964, 64, 360, 678);
        tabs.Add("", icon);
        view.SetParent(tabs.Sheet);
    }
}
