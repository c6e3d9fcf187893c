using Orb.Bingo.AssetBundles;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Core;
using Orb.Framework.Clearable;
using static Orb.Common.Client.Features;

namespace Orb.Common.Smiles;

public interface ISmilesManagerBase
{
    /// <summary>The categories are there.</summary>
    event Action? OnSmilesFilled;
    event Action<bool>? SmilesDisplayActive;

    /// <summary>The player has chosen one for his text.</summary>
    event Action<SmileData>? AddingSmile;

    List<SmileCategoryBase> Smileys { get; }
    void CreateDisplay();
    bool CanDisplaySmiles { get; }
    void ToggleSmilesDisplay();
    void ShowSmilesDisplay();
    void HideSmilesDisplay();
    SmileData? GetSmile(string chatTag);

    /// <summary>Gives a text the form in which smiles travel.</summary>
    string ReplaceMnemonicWithSmile(string text);

    /// <summary>Whether the player may use it; if not, he is told.</summary>
    bool IsEligibleToUseThisSmile(SmileData smile);
    void AddSmile(SmileData smile);
}

public abstract class SmilesManagerBase : ISmilesManagerBase, IClearable
{
    readonly ICurrentUserMembershipManager _membershipManager;
    readonly SmilesConfig _smilesConfig;
    readonly SmilesUserConfig _smilesUserConfig;
    readonly AssetBundleSmiles _loader;
    readonly IAssetBundlesManager _content;
    bool _filled;

    protected SmilesManagerBase(ICurrentUserMembershipManager membershipManager, SmilesConfig smilesConfig,
        SmilesUserConfig smilesUserConfig, AssetBundleSmiles loader, IMessageSubscriber messageSubscriber,
        IAssetBundlesManager content)
    {
        _membershipManager = membershipManager;
        _smilesConfig = smilesConfig;
        _smilesUserConfig = smilesUserConfig;
        _loader = loader;
        _content = content;
        messageSubscriber.Subscribe<SLoadedSync>(OnLoaded);
    }

    public event Action? OnSmilesFilled;
    public event Action<bool>? SmilesDisplayActive;
    public event Action<SmileData>? AddingSmile;

    protected SmilesDisplay? Display { get; set; }
    protected MostUsedSmiles? MostUsedSmiles { get; private set; }

    /// <summary>Among the categories.</summary>
    protected virtual int MostUsedPlace => Smileys.Count;

    public List<SmileCategoryBase> Smileys { get; } = [];
    public bool CanDisplaySmiles => _smilesUserConfig.CanDisplaySmiles;

    public abstract void CreateDisplay();
    public abstract void ToggleSmilesDisplay();

    public virtual void ShowSmilesDisplay()
    {
        Display?.Show();
        SmilesDisplayActive?.Invoke(true);
    }

    public virtual void HideSmilesDisplay()
    {
        Display?.Hide();
        SmilesDisplayActive?.Invoke(false);
    }

    // ---- the catalogue

    void OnLoaded(SLoadedSync message)
    {
        _loader.AddSmiles();
        if (_filled) return;
        _filled = true;
        // Their pictures may still be on the way, from a host that takes its time.
        if (_content.AssetBundlesPreloaded) Load();
        else _content.OnAssetBundlesPreloaded += Load;
    }

    /// <summary>The next player has favourites of his own.</summary>
    public void Clear() => _filled = false;

    async void Load()
    {
        _content.OnAssetBundlesPreloaded -= Load;
        try { await LoadSmileys(); }
        catch (Exception e) { OrbLog.LogException(e); }
    }

    protected virtual async Task LoadSmileys()
    {
        await _loader.LoadSmileys();
        FillSmilesByCategory();
    }

    protected virtual void FillSmilesByCategory()
    {
        Smileys.Clear();
        Smileys.AddRange(
        [
            new NormalSmile(_loader, _smilesConfig.NormalSmiles), new FeaturedSmile(_loader, _smilesConfig.FeaturedSmiles),
            new VipSmile(_loader, _smilesConfig.VipSmiles), new EventSmile(_loader, _smilesConfig.EventSmiles),
        ]);
        Smileys.Insert(MostUsedPlace, MostUsedSmiles = new(_loader));
        OnSmilesFilled?.Invoke();
    }

    public SmileData? GetSmile(string chatTag) => _loader.GetSmile(chatTag);

    // ---- the player's own

    bool IsMember => (_membershipManager.CurrentUserMembership & (Flags.Vip | Flags.SVip)) != 0;

    public string ReplaceMnemonicWithSmile(string text)
        => _loader.ReplaceMnemonic(SmilesTextMeshProUtility.ReplaceUnicodeWithTags(text), IsMember);

    public void AddSmile(SmileData smile)
    {
        if (!IsEligibleToUseThisSmile(smile)) return;
        AddingSmile?.Invoke(smile);
        MostUsedSmiles?.IncreaseSmileUsage(smile);
    }

    public bool IsEligibleToUseThisSmile(SmileData smile)
    {
        if (!smile.VIPsOnly || IsMember) return true;
        Windows.Open<WindowConfirmationController>(new WindowConfirmationParameters
        { Content = Text("LB_VIP_ONLY_SMILES"), Width = 300, Buttons = [new() { Label = Text("LB_OK") }] });
        return false;
    }
}

public class SmilesInstaller : Installer
{
    public override void InstallBindings()
    {
        SmilePictures.Add();
        Container.Bind<AssetBundleSmiles>();
        if (Client.Env.IsWebOrWindows) Container.Bind<Web.SmilesManagerWeb>();
        else Container.Bind<Mobile.SmilesManagerMobile>();
    }
}
