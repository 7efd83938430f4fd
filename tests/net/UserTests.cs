using database.table;
using kx.gameplay.unixtime;
using Zarvo.Engine;

namespace Zarvo.Tests.net;

public sealed class UserTests : IDisposable
{
    readonly App app = App.WithoutWindow();
    readonly State.System session = new();

    public UserTests()
    {
        session.Init();
        kernel.State.SetSystem(session);
    }

    public void Dispose()
    {
        kernel.State.DisposeActiveSystem();
        database.Manager.Dispose();
        Manager.Dispose();
        app.Dispose();
    }

    [Fact]
    public void A_session_is_over_five_minutes_before_its_end()
    {
        var login = session.userAuth!;
        Assert.True(login.IsNeedRegistUser() && login.IsNeedAuthUser());
        foreach (var (seconds, isOver) in ((int, bool)[])[(301, false), (299, true)])
        {
            login.SetData(
                new() { userId = 7, userUuId = "u", signature = "s", sessionId = "i", token = "t", sessionExpireDateTime = 1000 + seconds });
            Manager.GetInstance().SetNowTimeServer(1000);
            Assert.Equal((false, isOver), (login.IsNeedRegistUser(), login.IsNeedAuthUser()));
        }
        Assert.True(login.IsNeedTokenUpdate());
        Assert.False(login.IsNeedTokenUpdate());
    }

    [Fact]
    public void One_number_finds_the_rows_of_the_player_who_is_logged_in()
    {
        var items = IUserItemData.GetIUserItemData();
        items.WriteAllData([new() { userId = 6, itemId = 5, count = 1 }, new() { userId = 7, itemId = 5, count = 2 }]);
        Assert.Null(items.GetDNAInfo(5));
        session.userAuth!.SetData(new() { userId = 7, userUuId = "u" });
        Assert.Equal(2, items.GetDNAInfo(5)!.count);
    }

    [Fact]
    public void What_this_device_counts_survives_a_restart()
    {
        session.user!.AddUserTermsProgress(1);
        session.user.AddUserTermsProgress(2);
        session.user.IncrementRouletteRecommendCount();
        session.user.SaveUserAchievedMissionInfos([new() { targetValue = 3 }]);
        var next = new state.User();
        Assert.Equal((3, 2, 3), (next.GetUserTermsProgress(), next.GetRouletteRecommendCount(), next.GetUserAchievedMissionInfos()![0].targetValue));
    }
}
