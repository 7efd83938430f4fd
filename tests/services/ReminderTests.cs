/*
 * Checks the reminders set when the game goes to the background and cancelled when it returns. A
 * recording device replaces the static LocalPush instance, which is put back at the end so that
 * other tests keep theirs.
 */
using apinetwork;
using kx.notification;
using scene;
using Zarvo.Tests.shell;

namespace Zarvo.Tests.services;

public sealed class ReminderTests
{
    [Theory]
    [InlineData(0, new int[0])]
    [InlineData(1, new[] { 1 })]
    [InlineData(2, new[] { 1, 0 })]
    public void Leaving_the_game_sets_reminders_and_returning_cancels_them(int missingLives, int[] lifeIds)
    {
        var before = LocalPush.Instance;
        var device = new Device();
        LocalPush.Instance = device;
        try
        {
            using var player = PlainScene.Start(IDs.kTitle);
            player.Reaches(IDs.kTitle);
            ActiveSession.SoloPlayData.OfflinePlayStart(missingLives);
            kernel.COM.ApplicationDidEnterBackground();
            Assert.Equal(lifeIds, device.Set.Select(one => one.Id).Where(id => id < 2));
            // Ids 2 to 21 stand for days 1 to 20. Rounding allows for a reminder that falls up to
            // half a day off.
            Assert.Equal(Enumerable.Range(0, 20).Select(day => (day + 2, day + 1)),
                device.Set.Take(20).Select(one => (one.Id, (int)Math.Round(one.Seconds / 86_400.0))));
            // Here the last entry is id 0 and the one before it id 1, so id 0 must fire sooner.
            if (missingLives == 2) Assert.True(device.Set[^1].Seconds < device.Set[^2].Seconds);
            kernel.COM.ApplicationWillEnterForeground();
            Assert.Empty(device.Set);
        }
        finally { LocalPush.Instance = before; }
    }

    sealed class Device : LocalPush
    {
        /// <summary>
        /// Keeps the order of the calls, which the checks by position need.
        /// </summary>
        public new List<(int Id, int Seconds)> Set { get; } = [];

        protected override bool DoNotification(int id, int seconds, string body, string title)
        {
            Set.Add((id, seconds));
            return true;
        }

        protected override void DoCancelNotificationWithId(int id) => Set.RemoveAll(one => one.Id == id);
    }
}
