using com.applicationtext;
using kx.gameplay.language;
using languagestring;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;

namespace Zarvo.Tests.data;

public sealed class TextTests : IDisposable
{
    readonly App app = App.WithoutWindow();

    public TextTests()
    {
        AppText.SetLanguage(2);
        AppText.SetMessageDict(2, TypeDefine.e_Common, new() { [1] = "はい", [5] = "{0}コイン", [6] = "{1} {" });
        AppText.SetLanguage(1);
        AppText.SetMessageDict(1, TypeDefine.e_Common, new() { [1] = "OK", [3] = "Back", [4] = "Change", [9] = "?", [17] = "Play", [19] = "Open" });
    }

    public void Dispose()
    {
        AppText.SetLanguage(2);
        AppText.SetLanguage(1);
        app.Dispose();
    }

    [Fact]
    public void Texts_come_in_the_current_language_and_missing_ones_are_empty()
    {
        using var log = new LogLines();
        Assert.Equal("OK", AppText.GetText(TypeCommon.e_Common_Screen_Ok));
        // When another language finishes downloading late, the shown texts do not change.
        AppText.SetMessageDict(2, TypeDefine.e_Common, new() { [1] = "いいえ" });
        Assert.Equal("OK", AppTextUtility.GetTextCommon(TypeCommon.e_Common_Screen_Ok));
        Assert.Equal("", AppText.GetText(TypeDefine.e_None, -1));
        Assert.Empty(log);

        Assert.Equal("", AppText.GetText(TypeDefine.e_Home, 7));
        Assert.Contains("GetText Error: 3-7", Assert.Single(log));
        Assert.Equal("", AppTextUtility.GetTextCommon((TypeCommon)9));
        AppText.SetLanguage(2);
        Assert.Equal("いいえ", AppText.GetText(TypeCommon.e_Common_Screen_Ok));
    }

    [Fact]
    public void Values_take_their_places_and_a_bad_place_shows_the_text_as_it_is()
    {
        AppText.SetLanguage(2);
        Assert.Equal("3コイン", new ApplicationText.TextMessage(TypeCommon.e_CommonCoin, 3).ToString());
        using var log = new LogLines();
        var bad = new ApplicationText.TextMessage(TypeCommon.e_CommonGem, 3);
        Assert.Equal("{1} {{1} {", bad.ToString() + bad);
        Assert.Single(log);
    }

    [Fact]
    public void Labels_of_a_screen_come_all_or_none()
    {
        Assert.Equal(["Back", "Change", "Open", "Play", "Open"], Manager.GetLanguageString(Category.OutGameFooter)!);
        Assert.Null(Manager.GetLanguageString(Category.OutGameAreaSelect));
        Assert.Null(Manager.GetLanguageString(Category.Max));
    }

    [Theory]
    [InlineData(123, "23 left")]
    [InlineData(-5, "0 left")]
    public void Two_digits_of_a_number_are_shown(int number, string expected) =>
        Assert.Equal(expected, Manager.ReplaceDigit2Numeric("#num1# left", number));
}
