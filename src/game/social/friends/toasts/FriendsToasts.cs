using Orb.Bingo.Avatar;
using Orb.Bingo.Toast;
using Orb.Common.Client;
using Orb.Framework.Localization.Core;
using Orb.Framework.ToastNotifications.ExternalData;

namespace Orb.Bingo.Friends.Toast;

/// <summary>A notice about a friend, with his picture.</summary>
public abstract class FriendToastOpenData(string userName) : ToastOpenData
{
    public string UserName => userName;
}

public abstract class FriendToastController<TView, TOpenData> : ToastController<TView, ToastModel<TOpenData>, TOpenData>
    where TView : ToastView<ToastModel<TOpenData>, TOpenData> where TOpenData : FriendToastOpenData
{
    [Inject] readonly IAvatarManager _avatarManager = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;
    [Inject] readonly IMessageNotifySender _messageNotifySender = null!;

    protected TOpenData Data => Model.OpenData;

    protected string Text(string key, params KeyValuePair[] args) => _localizationManager.GetTextValue(key, args);

    protected override void OnApplyView(TView view)
    {
        _avatarManager.Show(view.TakeIconPlace(), Data.UserName, false, false);
        Model.TitleText.Value = Data.UserName;
        Describe();
        base.OnApplyView(view);
    }

    protected abstract void Describe();

    protected void OfferGrats() => (Model.GreenButtonEnabled.Value, Model.GreenButtonText.Value) = (true, Text("LB_GRATS"));

    protected void Congratulate(int userId)
    {
        Close();
        var grats = _messageNotifySender.GetMessage<CGratsNotify>();
        grats.UserId = userId;
        _messageNotifySender.Send(grats);
    }
}

// ---- a friendship begins

public class FriendAddedToastOpenData(int userId, string userName) : FriendToastOpenData(userName)
{
    public int UserId => userId;
}

public class FriendAddedToastView : ToastView<ToastModel<FriendAddedToastOpenData>, FriendAddedToastOpenData>;

public class FriendAddedToastController : FriendToastController<FriendAddedToastView, FriendAddedToastOpenData>
{
    protected override void Describe()
        => Model.DescriptionText.Value =
            Text("LB_BUDDY_AUTHORIZATION_GRANTED", new KeyValuePair("html", ""), new KeyValuePair("/html", ""));
}

public class IncomingFriendInviteToastOpenData(int userId, string userName) : FriendToastOpenData(userName)
{
    public int UserId => userId;
}

public class IncomingFriendInviteToastView : ToastView<ToastModel<IncomingFriendInviteToastOpenData>, IncomingFriendInviteToastOpenData>;

public class IncomingFriendInviteToastController : FriendToastController<IncomingFriendInviteToastView, IncomingFriendInviteToastOpenData>
{
    /// <summary>Seconds: it asks for an answer.</summary>
    const float Patience = 10;

    [Inject] readonly IFriendsManager _friendsManager = null!;

    protected override void OnApplyView(IncomingFriendInviteToastView view)
    {
        base.OnApplyView(view);
        _friendsManager.FriendAdded += OnAnswered;
        _friendsManager.FriendRemoved += OnAnswered;
    }

    protected override void OnCloseView(IncomingFriendInviteToastView view)
    {
        base.OnCloseView(view);
        _friendsManager.FriendAdded -= OnAnswered;
        _friendsManager.FriendRemoved -= OnAnswered;
    }

    /// <summary>The player may do it in one of the lists of friends.</summary>
    void OnAnswered(int id)
    {
        if (id == Data.UserId && !_friendsManager.IsIncomingFriendInvite(id)) Close();
    }

    protected override void Describe()
    {
        Model.LifeTime = Patience;
        Model.DescriptionText.Value = Text("LB_BUDDY_AUTHORIZATION_REQUEST");
        (Model.GreenButtonEnabled.Value, Model.GreenButtonText.Value) = (true, Text("LB_ACCEPT"));
        (Model.RedButtonEnabled.Value, Model.RedButtonText.Value) = (true, Text("LB_DECLINE"));
    }

    protected override void ButtonGreenClick() => Answer(true);
    protected override void ButtonRedClick() => Answer(false);

    void Answer(bool accept)
    {
        Close();
        _friendsManager.AcceptDeclineFriendRequest(Data.UserId, accept);
    }
}

// ---- what friends do

public class FriendOnlineToastOpenData(string userName, int gameId) : FriendToastOpenData(userName)
{
    public int GameId => gameId;
}

public class FriendOnlineToastView : ToastView<ToastModel<FriendOnlineToastOpenData>, FriendOnlineToastOpenData>;

public class FriendOnlineToastController : FriendToastController<FriendOnlineToastView, FriendOnlineToastOpenData>
{
    protected override void Describe()
    {
        // It has a sound of its own, which was heard at once.
        Model.Sound = null;
        Model.DescriptionText.Value = Text("LB_BUDDY_IS_ONLINE_NOTIFY", new KeyValuePair("game", Text($"LB_GAME_NAME_{Data.GameId}")));
    }
}

public class FriendWonToastOpenData(int userId, string userName, int prizeType) : FriendToastOpenData(userName)
{
    public int UserId => userId;
    public int PrizeType => prizeType;
}

public class FriendWonToastView : ToastView<ToastModel<FriendWonToastOpenData>, FriendWonToastOpenData>;

public class FriendWonToastController : FriendToastController<FriendWonToastView, FriendWonToastOpenData>
{
    static readonly Dictionary<int, string> prizes = new()
    {
        [Protocol.STAT_BINGO_NUMBER_OF_VLINE] = "VLINE", [Protocol.STAT_BINGO_NUMBER_OF_HLINE] = "HLINE",
        [Protocol.STAT_BINGO_NUMBER_OF_DLINE] = "DLINE", [Protocol.STAT_BINGO_NUMBER_OF_PATTERN] = "PATTERN",
        [Protocol.STAT_BINGO_NUMBER_OF_BINGO] = "BINGO", [Protocol.STAT_BINGO_NUMBER_OF_EXTRA_BINGO] = "EXTRA_BINGO",
        [Protocol.STAT_BINGO_NUMBER_OF_QUICKBINGO] = "QUICKBINGO", [Protocol.STAT_BINGO_NUMBER_OF_SUPER_BINGO] = "SUPER_BINGO",
        [Protocol.STAT_BINGO_90_BALL_1_LINE] = "NINETY_BALL_1_LINE", [Protocol.STAT_BINGO_90_BALL_2_LINES] = "NINETY_BALL_2_LINE",
        [Protocol.STAT_BINGO_90_BALL_3_LINES] = "NINETY_BALL_3_LINE",
    };

    protected override void Describe()
    {
        Model.TitleText.Value = Text("LB_FRIEND_WON_NOTIFY_TITLE", new KeyValuePair("name", Data.UserName));
        Model.DescriptionText.Value = Text("LB_FRIEND_WON_NOTIFY_TEXT", new KeyValuePair("gameType",
            prizes.TryGetValue(Data.PrizeType, out var prize) ? Text("LB_FRIEND_WON_NOTIFY_BINGO_" + prize) : $"{Data.PrizeType}"));
        OfferGrats();
    }

    protected override void ButtonGreenClick() => Congratulate(Data.UserId);
}

public class FriendFinishedCollectionToastOpenData(int userId, string userName, int collectionName) : FriendToastOpenData(userName)
{
    public int UserId => userId;

    /// <summary>The number of its text.</summary>
    public int CollectionName => collectionName;
}

public class FriendFinishedCollectionToastView
    : ToastView<ToastModel<FriendFinishedCollectionToastOpenData>, FriendFinishedCollectionToastOpenData>;

public class FriendFinishedCollectionToastController
    : FriendToastController<FriendFinishedCollectionToastView, FriendFinishedCollectionToastOpenData>
{
    [Inject] readonly FriendsToastConfig _config = null!;

    protected override void Describe()
    {
        Model.LifeTime = _config.FriendWonToastDelay;
        Model.DescriptionText.Value = Text("LB_FRIEND_FINISHED_COLLECTION_NOTIFY_TEXT",
            new KeyValuePair("collectionName", Env.GetString($"LB_COLLECTION_{Data.CollectionName}")));
        OfferGrats();
    }

    protected override void ButtonGreenClick() => Congratulate(Data.UserId);
}

public class FriendGratsToastOpenData(string userName) : FriendToastOpenData(userName);

public class FriendGratsToastView : ToastView<ToastModel<FriendGratsToastOpenData>, FriendGratsToastOpenData>;

public class FriendGratsToastController : FriendToastController<FriendGratsToastView, FriendGratsToastOpenData>
{
    protected override void Describe()
    {
        Model.TitleText.Value = Text("LB_GRATS_TITLE", new KeyValuePair("name", Data.UserName));
        Model.DescriptionText.Value = Text("LB_GRATS_TEXT");
    }
}
