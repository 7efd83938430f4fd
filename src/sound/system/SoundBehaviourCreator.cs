using Zarvo.Engine;

namespace kx.gameplay.sound;

/// <summary>Owns the node that carries all audio sources and hosts the fades and timers.</summary>
public sealed class SoundBehaviourCreator
{
    public const string kSoundObjectName = "Sound";

    public SoundBehaviour? behaviour { get; private set; }

    [MemberNotNull(nameof(behaviour))]
    public void Init() => behaviour ??= World.Add(new Node(kSoundObjectName)).Add<SoundBehaviour>();

    public void StopAllRoutines()
    {
        if (behaviour.Exists()) behaviour.StopRoutines();
    }

    public void Dispose()
    {
        behaviour?.Node.Destroy();
        behaviour = null;
    }
}

/// <summary>The host of the sound system's routines.</summary>
public sealed class SoundBehaviour : Behaviour;
