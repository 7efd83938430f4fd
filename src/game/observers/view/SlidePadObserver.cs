/*
 * Relays four tutorial requests to slide_pad, as one pair of lock and unlock for the yell and one
 * for the pad.
 */
using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Lets a tutorial lock and unlock yelling and steering.</summary>
public sealed class SlidePad : TableObserver
{
    protected override void Subscribe()
    {
        On<GameTutorialRequestLockYale>(_ => slide_pad?.LockYale());
        On<GameTutorialRequestUnlockYale>(_ => slide_pad?.UnlockYale());
        On<GameTutorialRequestLockSlidePad>(_ => slide_pad?.LockSlidePad());
        On<GameTutorialRequestUnlockSlidePad>(_ => slide_pad?.UnlockSlidePad());
    }
}
