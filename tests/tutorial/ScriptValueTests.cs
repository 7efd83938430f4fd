/*
 * Checks the values a tutorial script is written in: event times, talk lines, named events, step
 * arguments, and the geometry of the arrow and the finger. The tests call static methods and
 * compare what comes back, so none of them starts an App or depends on another. Where a parser can
 * also write to the log, a LogLines collects the messages during the call and they are compared
 * along with the result.
 */
using com.tutorial;
using Zarvo.Engine;
using Arrow = com.Arrow;
using Finger = com.Finger;

namespace Zarvo.Tests.tutorial;

public class ScriptValueTests
{
    /// <summary>
    /// Frames come at 30 a second and a half goes to the even neighbour: 0.05 s is 1.5 frames and
    /// gives 2, 0.25 s is 7.5 and gives 8, but 0.35 s is 10.5 and gives 10.
    /// </summary>
    [Fact]
    public void An_event_falls_on_the_nearest_frame_and_a_half_on_the_even_one() =>
        Assert.Equal([15, 1, 2, 0, 8, 10], ((float[])[0.5f, 1 / 30f, 0.05f, 1 / 60f, 0.25f, 0.35f]).Select(Player.TimeToFrame));

    /// <summary>
    /// An unknown key such as colour is logged, yet the talk is still read, with id -1 and Center
    /// standing in for what was left out. A trailing comma or a missing type0 fails without a
    /// message.
    /// </summary>
    [Theory]
    [InlineData("type0:e_Tutorial,id0:12,type1:e_Tutorial,id1:13,locale:Bottom", "19/12 19/13 Bottom", null)]
    [InlineData("type0:e_Error,colour:red", "1000/-1 Center", "not support key: colour")]
    [InlineData("type0:e_Home,id0:1,", null, null)]
    [InlineData("id0:5", null, null)]
    [InlineData("type0:e_Language,id0:5", null, "not support type: e_Language")]
    [InlineData("type0:e_Home,type0:e_Tour", null, "do already key")]
    [InlineData("type0:e_Home:x", null, "invalid split data")]
    [InlineData("type0:e_Home,id1:5", null, "invalid index: id1")]
    [InlineData("type0:e_Home,id0:five", null, "invalid number: five")]
    public void A_talk_names_its_texts_and_its_place(string value, string? expected, string? error)
    {
        using var log = new LogLines();
        var isRead = Player.ParseTalk(value, out var types, out var ids, out var place);
        // Comparing the value gives "Center" whichever name the enum would print for it.
        var placeName = place == Player.TalkLocales.Center ? "Center" : $"{place}";
        Assert.Equal(expected, isRead ? string.Join(' ', [.. types.Zip(ids, (type, id) => $"{(int)type}/{id}"), placeName]) : null);
        Assert.Equal(error == null ? [] : ["Error: " + error], log.Take());
    }

    /// <summary>
    /// Only commas part the arguments, so "sceneId=15;singleStageId=1001" stays one. Without a
    /// colon the arguments are null, while "Open:" yields one empty argument and is refused.
    /// </summary>
    [Theory]
    [InlineData("TutorialPlay:10001,1,false,sceneId=15;singleStageId=1001", true, 4)]
    [InlineData("Open", true, null)]
    [InlineData("Open:", false, 1)]
    [InlineData(":a", false, 1)]
    public void A_generic_event_is_a_name_with_arguments(string value, bool isValid, int? count)
    {
        using var log = new LogLines();
        Assert.Equal((isValid, count), (Manager.ParseGenericValue(value, out _, out var arguments), arguments?.Length));
    }

    [Theory]
    [InlineData("select_pull", "30,70", true), InlineData("select_pull", "30", false), InlineData("select_angle", "left", false)]
    [InlineData("select_ability", "fly", true), InlineData("select_ability", "swim", false), InlineData("wait_start", "ignored", true)]
    [InlineData("lock_ui", "camera,piece_fly,yale", true), InlineData("lock_ui", "camera,sky", false), InlineData("dance", "", false)]
    public void A_game_knows_which_steps_it_takes(string name, string arguments, bool isValid) =>
        Assert.Equal(isValid, com.tessarunvald.game.Tutorial.IsValidStep(name, arguments.Split(',')));

    /// <summary>
    /// In the last case the target spans x -300 to 100 and y -120 to -80, with its middle at (-100,
    /// -100). The line from the origin crosses the top edge at (-80, -80). Zero degrees points down
    /// and 90 to the right, so down and left is -45.
    /// </summary>
    [Theory]
    [InlineData(10, -5, 10, 10, 10, 0, 90), InlineData(-5, 10, 10, 10, 0, 10, 180), InlineData(-5, -20, 10, 10, 0, -10, 0)]
    [InlineData(-20, -5, 10, 10, -10, 0, -90), InlineData(-300, -120, 400, 40, -80, -80, -45)]
    public void The_arrow_sits_where_the_line_from_the_middle_enters_its_target(
        float left, float bottom, float width, float height, float x, float y, float degrees)
    {
        var point = Arrow.GetArrowPoint(new(left, bottom), new(width, height));
        Assert.True(Vec2.Distance(point, new(x, y)) < 0.01f, $"{point}");
        Assert.Equal(degrees, Arrow.GetArrowDegrees(point), 0.1f);
    }

    /// <summary>
    /// For a tap, x 1 turns the finger by 180 around Y and keeps the degree positive; x 0 leaves Y
    /// alone and negates it.
    /// </summary>
    [Theory]
    [InlineData(Finger.TapInMotion, 30, 1, 180, 30), InlineData(Finger.TapInMotion, 30, 0, 0, -30), InlineData(Finger.SlideInMotion, 90, 1, 0, -180)]
    public void The_finger_is_turned_for_its_gesture(string motion, float degree, float x, float aroundY, float aroundZ) =>
        Assert.Equal(new Vec3(0, aroundY, aroundZ), Finger.GetAngles(motion, degree, x));
}
