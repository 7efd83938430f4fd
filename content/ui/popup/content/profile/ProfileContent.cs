/*
 * Lays out a player's profile as a stack of cards: the player with picture, flag, name and id, two
 * rows of trophies, and the places reached in tours. Player, Trophies and Section build the cards
 * and Segment builds one tour result. The trophy rows are horizontal scroll views with a hidden
 * template cell, so they have no trophies to show at first.
 */
using com.popup.profile;
using view.common;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The profile of a player.</summary>
static class ProfileContent
{
    /// <summary>
    /// The segments are numbered from 1, so their nodes are named segments1, segments2 and so on up
    /// to kMaxSegmentCount.
    /// </summary>
    [Template(UserProfile.PrefabName)]
    public static Node Make() => PopupStack(SimpleWidth, 12,
        Player(), Trophies("single_progress_view", TypeProfile.e_ProfileIslands),
        Trophies("single_ex_progress_view", TypeProfile.e_ProfileEventIslands),
        Section("tour_result_view", TypeProfile.e_ProfileTourPlaces, 184,
            Row("", 10, [.. Enumerable.Range(1, TourResult.kMaxSegmentCount).Select(Segment)]).AtBottom(20))
            .WithView<TourResultView>())
        .WithView<UserProfilePopupView>();

    static RectNode Player()
    {
        // The label is made first because it is used twice: as the child that shows the id, and as
        // the Text that the TextField works on. That field is not interactable, and its container
        // starts hidden.
        var id = Label("", "", Heavy(26).Left, 190);
        return Card("user_information_view", 544, 196, Tone.OnCream).WithChildren(
            Pill("", 156, 156, "#CDEEFF").At(18, 18).WithChildren(TextureSlot("user_thumbnail_icon_image", 148, 148)),
            OptionContents.Flag("national_flag", 52).At(126, 134),
            NameLabel("user_name_text", Heavy(40).Left, 324).At(200, 28),
            Well("user_id_container", 324, 60).At(200, 104).Hidden().WithChildren(
                Label("", TypeProfile.e_ProfileUserId, Heavy(22).Muted.Left, 100).AtLeft(18),
                Area("user_id", 190, 60).AtRight(8).With(new TextField { Label = id.Get<Text>(), Interactable = false }).WithChildren(id)))
            .WithView<UserInformationView>();
    }

    static RectNode Trophies(string name, TypeProfile title)
    {
        // The row starts with no width. Its pivot at the left edge keeps the first trophy in place
        // when the row becomes wider, so it grows only to the right.
        var row = Area("scroll_base_rect", 0, 100);
        row.Pivot = new(0, 0.5f);
        row.AtLeft(0).WithChildren(Area("template_cell_view", 104, 100).AtLeft(0).Hidden()
            .WithChildren(Picture("TrophyView", null, 84, 84).With(new TrophyView())).WithView<SingleProgressCellView>());
        // The row has to be both the Content of the scroll view and a child of the window. The
        // window of 440 leaves 32 at either side of the well of 504, just enough for an arrow of
        // 28 placed 4 from the edge.
        var window = Area("progress_scroll_rect", 440, 100)
            .With(TouchArea(), new ScrollView { Content = row, Horizontal = true, Vertical = false }).WithChildren(row);
        return Section(name, title, 184, Well("", 504, 108).AtBottom(20).WithChildren(
            window, Hint("left_arrow_animator", "caret-left").AtLeft(4), Hint("right_arrow_animator", "caret-right").AtRight(4)))
            .WithView<SingleProgressView>();

        static RectNode Hint(string name, string icon) => Icon(name, icon, Palette.Sea, 28).WithAnimator(Motions.InOut());
    }

    /// <summary>
    /// The dash and the 0 are what a segment shows before it has a result. Medal, times sign and
    /// count stand in a line that ends at 156 of 161, so a wider count would need a wider well.
    /// </summary>
    static RectNode Segment(int number) => Well($"segments{number}", 161, 108).WithChildren(
        Label("rank_number_text", "–", Heavy(22).Muted, 150).AtTop(12), Treasure("", "medal", 40).At(14, 52),
        Label("", "×", Heavy(26).Muted, 24).At(56, 56), Label("rank_count_text", "0", Heavy(40).Left, 72).At(84, 44))
        .WithView<TourResultSegmentView>();

    /// <summary>
    /// The caller places the body before passing it in and has to leave the top free for the title;
    /// Trophies does so with a well of 108 placed 20 above the bottom of a card of 184.
    /// </summary>
    static RectNode Section(string name, TypeProfile title, float height, RectNode body) =>
        Card(name, 544, height, Tone.OnCream).WithChildren(Label("", title, Heavy(26).Left, 496).AtTop(12), body);
}
