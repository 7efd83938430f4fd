using multiplay.matchmake.replication.network.simulation;

namespace com.ingame.command;

/// <summary>A game that is advanced by two functions, called one after the other in every turn.</summary>
public sealed class System : ISystem
{
    bool initialized_;
    ProcessFunc? com_process_, act_process_;

    public delegate void ProcessFunc();

    public bool Init()
    {
        Morsk.Assert(!initialized_, "Do already initialized");
        initialized_ = true;
        return true;
    }

    public void Term() => initialized_ = false;

    public void SetProcessFunc(ProcessFunc? com_process, ProcessFunc? act_process)
    {
        com_process_ = com_process;
        act_process_ = act_process;
    }

    public void Update(uint turn_length)
    {
        com_process_?.Invoke();
        act_process_?.Invoke();
    }
}
