using Orb.Framework.UI.VirtualList;

namespace Orb.Bingo.Friends;

/// <summary>Rows of players. What is new of those in sight, they show at once.</summary>
public abstract class PlayersListController<TModel, TView> : LiveListController<TModel, TView>
    where TModel : class where TView : Component, IListItemView<TModel, TView>
{
    protected FriendsInformation Information { get; private set; } = null!;

    /// <summary>Once, before the first rows.</summary>
    public void SetManagers(FriendsInformation information, string template)
    {
        Information = information;
        Init(template);
    }
}
