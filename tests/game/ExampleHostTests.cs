/*
 * Plays the example stored inside a level file and checks that the game then leads out to the
 * stage select. A live game supplies the replay, OpenExample puts it into the level document and
 * registers that as the asset, and the trace of the playback has to equal the live one. A
 * PlainScene stands in for the stage select, so reaching it is all that is checked there.
 */
using com.tessarunvald.level.file;
using scene;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using Zarvo.Tests.shell;

namespace Zarvo.Tests.game;

public class ExampleHostTests
{
    const string Level = "level/first";

    [Fact]
    public void The_example_inside_a_level_file_is_played_back_until_escape_and_a_level_without_one_leads_out()
    {
        using var player = Journey.Start(() => Golfer.Open([]));
        var live = new Golfer(player);
        var played = live.PlayToTheCup();
        Assert.True(new Importer().ImportWithBinary(Assets.ReadNow(Level), out var document));

        player.StartAgain(() => OpenExample(played.replayData));
        var viewer = new Golfer(player);
        player.Patience = 60;
        player.Reaches(IDs.kSingleStageSelect);
        live.Trace.AssertSameAs(viewer.Trace);

        OpenExample(played.replayData);
        player.Reaches(IDs.kTessarunvaldForExample);
        player.Key(KeyCode.Escape);
        // The example would end by itself much later.
        player.Patience = 3;
        player.Reaches(IDs.kSingleStageSelect);

        player.Patience = 60;
        player.StartAgain(() => OpenExample(null));
        player.Tap("CancelButton");
        player.Reaches(IDs.kSingleStageSelect);

        void OpenExample(byte[]? example)
        {
            // The calls share one document, so each sets the example anew, and null removes the
            // one before.
            document!.replay.example = example;
            Assert.True(new Exporter().DocumentToBinary(document, out var file));
            // Has to come before ExecuteModelPlay, which starts the stage that reads this level.
            Assets.Add(Level, () => new Bytes(file!));
            kernel.Global.scenemanager!.AddSceneCreator<PlainScene>(IDs.kSingleStageSelect);
            Golfer.Session.single.ExecuteModelPlay(1, IDs.kSingleStageSelect);
        }
    }
}
