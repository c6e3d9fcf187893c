namespace Orb.Common.Banners;

public class BannerModel
{
    public bool isAnimated { get; set; }
}

public class BannerView : Client.gui.ugui.RectTransformPanel
{
    public virtual void ToggleAnimation(bool on) { }

    /// <param name="delay">Seconds.</param>
    public virtual void StartAnimation(float delay) { }
}

public class BannerController(BannerView _view, BannerModel _model) : IDisposable
{
    public BannerView view => _view;
    public BannerModel model => _model;
    public virtual void Dispose() => _view.Node.Destroy();
}

/// <summary>What the lobby advertises.</summary>
public interface IBannersManager
{
    event Action? OnBannersUpdated;
    IReadOnlyList<BannerModel> AllowedBannerModels { get; }

    /// <summary>Makes the banners, perhaps later: their pictures may have to be fetched.</summary>
    void Create(IReadOnlyList<BannerModel> models, Action<List<BannerController>> callback);
}
