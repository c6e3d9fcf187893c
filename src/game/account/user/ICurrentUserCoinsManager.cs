namespace Orb.Bingo.CurrentUser.Coins;

public interface ICurrentUserCoinsManager;
