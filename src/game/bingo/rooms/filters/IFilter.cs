using Orb.Common.Room;

namespace Orb.Common.Filter;

public enum LogType { Filter = 0 }

/// <summary>What a filter compares the rooms with.</summary>
public interface IFilterData;

/// <summary>For filters that need nothing to compare with.</summary>
public class RoomFilterBaseData : IFilterData;

/// <summary>Lets some rooms pass.</summary>
public interface IFilter<in TRoom> where TRoom : class, IRoom
{
    bool Validate(TRoom? room);

    /// <summary>Null changes nothing.</summary>
    void UpdateData(IFilterData? data);
}

public abstract class FilterBase<TData, TRoom> : IFilter<TRoom> where TData : class, IFilterData where TRoom : class, IRoom
{
    protected TData? FilterData { get; private set; }

    public void UpdateData(IFilterData? data)
    {
        if (data != null) FilterData = data as TData;
    }

    public virtual bool Validate(TRoom? room) => room != null;
}

/// <summary>
/// A filter that is asked whenever the player wants to enter a room. All of them are asked in their order until one refuses.
/// </summary>
public interface IRoomJoinValidator<in TRoom> : IFilter<TRoom> where TRoom : class, IRoom
{
    int Order { get; set; }

    /// <param name="callBackOnFalse">The player is to learn why not.</param>
    /// <param name="needToSwitchRoom">The player will be led to another room instead.</param>
    bool Validate(TRoom? room, bool callBackOnFalse, bool needToSwitchRoom);

    /// <summary>It only puts something before the way in, and says nothing about whether the player may enter.</summary>
    bool OnlyDelays => false;
}
