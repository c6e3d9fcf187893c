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

    public void CreateToast<TView>(Node parent, Action<IToastView>? toastViewFunc) where TView : Component, IToastView, new()
    {
        var elements = CreateObject<ToastViewElements>(DefaultToastPath, parent);
        var view = elements.Node.Add<TView>();
        DiContainer.Inject(view);
        view.ViewElements = elements;
        // A press while it slides in is meant for what lies below.
        var input = elements.Node.Add<CanvasGroup>();
        input.BlocksInput = false;
        view.ToastChangeActiveFinishedEvent += _ => input.BlocksInput = true;
        toastViewFunc?.Invoke(view);
    }
}
