using Orb.Bingo.AssetBundles;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Common.Chat.Web;
using static Orb.Common.Client.Features;

namespace Orb.Common.Smiles.Web;

/// <summary>The smiles over the chat's lines, and a bar of those that the player likes best.</summary>
public class SmilesManagerWeb(
    ICurrentUserMembershipManager membershipManager,
    SmilesConfig smilesConfig,
    SmilesUserConfig smilesUserConfig,
    AssetBundleSmiles loader,
    IMessageSubscriber messageSubscriber,
    IAssetBundlesManager content)
    : SmilesManagerBase(membershipManager, smilesConfig, smilesUserConfig, loader, messageSubscriber, content)
{
    [Inject] readonly SmilesUserConfig userConfig = null!;
    bool visible;
    ChatManagerWeb? asker;

    /// <summary>The chat into which chosen smiles go. The bar belongs to the player's own.</summary>
    public ChatManagerWeb Asker => visible && asker != null ? asker : (ChatManagerWeb)Chats;

    /// <summary>The bar was switched on or off.</summary>
    public event Action<bool>? MostUsedToggleActive;

    /// <summary>New buttons for the bar.</summary>
    public event Action<List<Node>>? MostUsedSmilesUpdated;

    public bool MostUsedSmileEnabled => userConfig.MostUsedSmileEnabled.Value;

    /// <summary>They stand before the others.</summary>
    protected override int MostUsedPlace => 0;

    public override void CreateDisplay() => Display ??= new SmilesPopup(this, ((ChatManagerWeb)Chats).UserInput!.View!);

    public override void ToggleSmilesDisplay() => ToggleSmilesDisplay((ChatManagerWeb)Chats);

    /// <summary>One pop-up goes to whichever chat asks for it.</summary>
    public void ToggleSmilesDisplay(ChatManagerWeb chat)
    {
        var here = chat == Asker;
        asker = chat;
        if (visible && here)
        {
            HideSmilesDisplay();
            return;
        }
        (Display as SmilesPopup)?.ChangeContainer(chat.SmilesContainer, chat.ChatPresenter!.SmileButtonTransform!);
        ShowSmilesDisplay();
    }

    public override void ShowSmilesDisplay()
    {
        visible = true;
        base.ShowSmilesDisplay();
    }

    public override void HideSmilesDisplay()
    {
        visible = false;
        base.HideSmilesDisplay();
    }

    protected override void FillSmilesByCategory()
    {
        base.FillSmilesByCategory();
        FillMostUsedSmiles();
    }

    public void FillMostUsedSmiles()
    {
        if (MostUsedSmileEnabled && MostUsedSmiles != null && Display != null)
            MostUsedSmilesUpdated?.Invoke([.. MostUsedSmiles.Smileys.Select(s => new Smile(s, Display).View!.Node)]);
    }

    public void ToggleMostUsed()
    {
        var on = !MostUsedSmileEnabled;
        userConfig.MostUsedSmileEnabled.Value = on;
        if (!on) userConfig.MostUsedSmileDisabledFirst.Value = true;
        MostUsedToggleActive?.Invoke(on);
    }

    /// <summary>The first smile brings the bar, unless the player has sent it away before.</summary>
    public void OfferMostUsed()
    {
        if (!MostUsedSmileEnabled && !userConfig.MostUsedSmileDisabledFirst.Value) ToggleMostUsed();
    }
}
