namespace com.orbalt.external;

/// <summary>Takes received messages, on whatever thread they come.</summary>
public interface IMsgProcessor
{
    void AddMsg(Msg msg);

    /// <summary>Before all that still wait.</summary>
    void AddMsgFirst(Msg msg);

    /// <summary>Does now what can be done with those that wait.</summary>
    void Run() { }
}
