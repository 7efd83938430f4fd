/*
 * Lays out the option menu and its icons, the settings for sound, notifications and language, the
 * profile editor, and the lists of countries and languages. Repeated parts come from helpers:
 * Setting makes a line with an icon, a text and a control, Mark the ring around a choice, and Flag
 * a framed flag, which the profile page uses as well. Lists hold a hidden cell or hand a row to a
 * table, so the layout here describes one entry and not the real number of them.
 */
using com.popup.option;
using view;
using view.common;
using view.popup;
using view.popup.language;
using view.popup.option;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The option menu and the settings that it leads to.</summary>
static class OptionContents
{
    /// <summary>
    /// It must stay a constant, because attribute arguments such as those above MenuIcon have to be
    /// known at compile time.
    /// </summary>
    const string Icons = com.popup.option.List.kIconFolder;
    const int LongestName = 16;

    [Template(com.popup.MenuContent.PrefabName)]
    public static Node Menu()
    {
        // The label gets its size from Inset: 106 at the left clears the icon, which ends at 88,
        // and 52 at the right clears the arrow, which takes up 46.
        var row = Area("", SimpleWidth, PopupOptionTableViewController.WithoutImgSize).With(new PopupOptionTableViewCell()).WithChildren(
            Card("CellButton", 532, 102, Tone.OnCream).AsButton().At(24, 12).WithChildren(
                Picture("Icon", null, 76, 76).At(12, 11), Label("CellApplicationText", "", Heavy(28).Left, 0, lines: 2).Inset(106, 8, 52, 12),
                Icon("", "caret-right", "#A9BAD2", 26).AtRight(20).Shifted(down: -2)))
            .WithView<PopupOptionCellView>("FocusAnim");
        return PopupBody(SimpleWidth, 888,
            TableList<PopupOptionTableViewController>("TableViewController", SimpleWidth, 0, row, gap: 0).Inset(0, 4, 0, 12))
            .Renamed(("TableViewController_bar", "Scrollbar"))
            .WithView<PopupOptionScrollView>();
    }

    /// <summary>
    /// One attribute stands for one sprite: the path comes first, and the other two values fill the
    /// parameters icon and tint in that order. A new menu icon needs only another attribute.
    /// </summary>
    [Template(Icons + "option_icon_system", "speaker-high", "#2AA9EA")]
    [Template(Icons + "option_icon_help", "question", "#FFC233")]
    [Template(Icons + "icon_backup", "cloud-arrow-up", "#72C94E")]
    [Template(Icons + "icon_backup_release", "link-break", "#FF5E5B")]
    [Template(Icons + "icon_inheritance", "devices", "#A98BFF")]
    [Template(Icons + "option_icon_back", "door-open", "#FF5A7F")]
    [Template(Icons + "option_icon_other", "dots-three-circle", "#3CC3EA")]
    [Template(Icons + "option_icon_credit", "users-three", "#FFC233")]
    [Template(Icons + "option_icon_support", "certificate", "#72C94E")]
    public static Sprite MenuIcon(string icon, string tint) => Art.StickerOnPlate(icon, tint);

    /// <summary>
    /// The two sound lines are 98 high and start at 4 and 102, so they meet where the thin plate
    /// separates them. Their sliders have no names and can be told apart only by the parents
    /// BGMBase and SeBase. At the bottom, 236 and 296 with the gap of 12 fill the card width of
    /// 544.
    /// </summary>
    [Template(SystemSettings.PrefabName)]
    public static Node Settings() => PopupStack(SimpleWidth, 12,
        Card("", 544, 208, Tone.OnCream).WithChildren(
            Setting("BGMBase", "music-notes", Palette.Heart, TypeOption.e_OptionMusic, 120, SliderBar("")).AtTop(4),
            Plate("", 496, 2, 1, Palette.Edge).Shifted(down: -2),
            Setting("SeBase", "speaker-high", Palette.Shallows, TypeOption.e_OptionSounds, 120, SliderBar("")).AtTop(102)),
        Card("NotificationRoot", 544, 102, Tone.OnCream).WithChildren(
            Setting("", "bell", Palette.Attention, TypeOption.e_OptionNotifications, 300, NotificationSwitch()).AtTop(0)),
        Card("", 544, 102, Tone.OnCream).WithChildren(Setting("", "globe", Palette.Turf, TypeOption.e_OptionLanguage, 200,
            BlankButton("BtnLanguage", Tone.OnCard, 212, 76, 20,
                Label("ObjLanguage", "", Heavy(26), 150).Shifted(right: -14), Icon("", "caret-right", Palette.Muted, 24).AtRight(18))
                .Shifted(right: 12)).AtTop(0)),
        Area("", 544, 100).WithChildren(Row("", 12,
            PushButton("PopupCommonLbtn", TypeOption.e_Option_ProfileSettings_Title, Tone.Blue, 236, 88, 26),
            PushButton("PopupCommonRbtn", TypeOption.e_Option_DataDL_Title, Tone.Blue, 296, 88, 26)).AtBottom(0)))
        .WithView<PopupConfigView>();

    [Template(ProfileSettings.PrefabName)]
    public static Node Profile()
    {
        // The field is made before the page because its limit is set on the TextField component,
        // which Field has already put on the node.
        var name = Field("name", TypeProfile.e_NicknameHint, 496);
        name.Get<TextField>().Limit = LongestName;
        return PopupBody(SimpleWidth, 500,
            Card("NameRoot", 544, 216, Tone.OnCream).AtTop(20).WithChildren(
                Label("", TypeProfile.e_NicknameDialogTitle, Heavy(28).Left, 488).AtTop(16), name.AtTop(64),
                Label("", TypeProfile.e_NicknameDialogText, Regular(22).Muted.Left, 488, lines: 2).AtTop(148)),
            Card("LeftRoot", 544, 112, Tone.OnCream).AtTop(248).WithChildren(
                Label("", TypeProfile.e_ProfileSelectCountryTitle, Heavy(28).Left, 300).AtLeft(28).Shifted(down: -2),
                BlankButton("CountryBtn", Tone.OnCard, 156, 84, 20,
                    Flag("CountryIcon", 72).Shifted(right: -18), Icon("", "caret-right", Palette.Muted, 24).AtRight(16)).AtRight(16)),
            PushButton("PopupCommonBtn", TypeProfile.e_ProfileSaveBtn, Tone.Green, 320).AtBottom(24))
            .WithView<PopupProfileView>();
    }

    /// <summary>
    /// The cells are 144 by 148 and the grid's pitch is 158 by 166, which leaves gaps of 14 and 18;
    /// change both together. The flag of 84 is 63 high and its frame adds 6 to both sides, so it
    /// ends at 81, above the name at the bottom of the card.
    /// </summary>
    [Template(NationalFlag.PrefabName)]
    public static Node Countries()
    {
        var cell = Area("TemplateCellView", 144, 148).AtTop(0).Hidden().WithChildren(
            Card("choose_button", 144, 148, Tone.OnCream).AsButton().WithChildren(
                Flag("national_flag_view", 84).AtTop(12), Label("country_name", "", Heavy(22), 142, lines: 2).AtBottom(6), Mark("selected_animator")))
            .WithView<OptionNationalFlagCellView>();
        var grid = Area("", CuteWidth, 0).With(new CellGrid { Pitch = new(158, 166) }).WithChildren(cell);
        return PopupBody(CuteWidth, 444, ScrollWindow("NationalFlagScrollView", CuteWidth, 420, grid).AtTop(4))
            .WithView<OptionNationalFlagPopupView>();
    }

    /// <summary>
    /// The hidden template carries the same view class as a row of the menu, and the names
    /// CellButton, CellApplicationText and Icon are the same in both. Keep them in step when one of
    /// the two changes.
    /// </summary>
    [Template(com.popup.language.List.PrefabName)]
    public static Node Languages() => PopupStack(CuteWidth, 0, Stack("CellRoot", CuteWidth, 22,
        Area("CellTemplate", 464, 96).Hidden().WithChildren(Card("CellButton", 464, 96, Tone.OnCream).AsButton().WithChildren(
            Sticker("Icon", "globe", Palette.Turf, 52).AtLeft(24).Shifted(down: -2),
            Label("CellApplicationText", "", Heavy(32), 280).Shifted(down: -2), Mark("FocusAnim")))
            .WithView<PopupOptionCellView>()))
        .Padded(24, 36)
        .WithView<PopupLanguageListView>();

    /// <summary>A flag in a thin frame, so that a white flag can be seen on a card.</summary>
    public static RectNode Flag(string name, float width) => Plate("", width + 6, width * 0.75f + 6, 5, Palette.Edge)
        .WithChildren(Picture(name, null, width, width * 0.75f).With(new NationalFlagView()));

    /// <summary>
    /// Choosing another entry fades the ring in or out in a tenth of a second.
    /// </summary>
    static RectNode Mark(string name) => SelectionRing(name).WithAnimator(Motions.InOut(Motions.Fade(0, 1, 0.1f), Motions.Fade(1, 0, 0.1f)));

    /// <summary>
    /// The control sits in an area of its own size, and that area is placed at the right edge. So a
    /// shift that the caller gave the control is kept: the language button, moved right by 12, ends
    /// 16 from the edge and not 28. The text starts at 88, so textWidth must stop short of the
    /// control; for notifications it ends at 388 and the switch begins at 412.
    /// </summary>
    static RectNode Setting(string name, string icon, Colour tint, TypeOption text, float textWidth, RectNode control) =>
        Area(name, 544, 98).WithChildren(
            Sticker("", icon, tint, 52).AtLeft(20), Label("", text, Heavy(28).Left, textWidth).AtLeft(88),
            Area("", control.Size.X, control.Size.Y).AtRight(28).WithChildren(control));

    /// <summary>
    /// The green pill lies over the grey one and the knob over both, so fading the green pill
    /// changes the colour without hiding the knob. The clips belong to the outer area, and their
    /// paths start with PopupPushToggleBtn; renaming that button or its children means changing the
    /// paths too.
    /// </summary>
    static RectNode NotificationSwitch()
    {
        return Area("NotificationBtnRoot", 104, 60)
            .WithChildren(Pill("PopupPushToggleBtn", 104, 60, "#C9D5E5").AsButton().WithChildren(
                Pill("on", 104, 60, Palette.Go), Picture("knob", Shapes.Knob, 52, 52)))
            .WithStates(new("resting"), new("ui_in", Slide(0, 1)), new("ui_out", Slide(1, 0)));

        // The values 0 and 1 stand for off and on. The knob's place is 44 times the value minus
        // 22: ui_in moves it from -22 to 22 while the green pill fades in, and ui_out does the
        // reverse. At either end the knob, 52 wide, stays 4 inside the pill of 104.
        static Clip Slide(float from, float to) => new Clip(0.15f)
            .Move("PopupPushToggleBtn/on", Animated.GroupAlpha, (0, from), (0.15f, to))
            .Move("PopupPushToggleBtn/knob", Animated.Anchored, (0, new Vec2(44 * from - 22, 0)), (0.15f, new Vec2(44 * to - 22, 0), Ease.Out));
    }
}
