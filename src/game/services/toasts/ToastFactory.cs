using Orb.Framework.Core.Factories;

namespace Orb.Bingo.Toast;

public interface IToastFactory
{
    /// <summary>Makes a view of the class in the common look of all notices.</summary>
    void CreateToast<TView>(Node parent, Action<IToastView>? toastViewFunc) where TView : Component, IToastView, new();
}

public class ToastFactory(Container diContainer) : Factory(diContainer), IToastFactory
{
    public const string DefaultToastPath = "Prefabs/ToastCommon";

    /// <summary>Seconds in which a notice slides in. A press meanwhile is meant for what lies below.</summary>
    const double Entry = .5;

    public void CreateToast<TView>(Node parent, Action<IToastView>? toastViewFunc) where TView : Component, IToastView, new()
    {
        var elements = CreateObject<ToastViewElements>(DefaultToastPath, parent);
        var view = elements.Node.Add<TView>();
        DiContainer.Inject(view);
        view.ViewElements = elements;
        var input = elements.Node.Add<CanvasGroup>();
        input.BlocksInput = false;
        view.PreparedForOpeningEvent += () => Delay.Call(Entry, () => input.BlocksInput = true);
        toastViewFunc?.Invoke(view);
    }
}
