namespace Orb.Bingo.Booklets;

public interface IBookletsManager { void OpenBookletPopUp(); }
