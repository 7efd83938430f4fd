/*
 * Shows one character of the table and is reused for others as the table redraws. UpdateContent
 * stores the item and, where needed, asks the context for a thumbnail, which arrives through a
 * callback. Animator changes are not made at once: both paths raise a flag, and LateStep then
 * brings badges, lock and loading state in line with the current item. SetContext has to come
 * before the first content, or the thumbnail request goes nowhere.
 */
using com.data;
using Zarvo.Engine;

namespace view.outgame.charaselect;

/// <summary>One skin in the table: its thumbnail, the frame of the selection, a lock and four badges.</summary>
public sealed class CharaSelectSkinCellUIComponent : Behaviour
{
    public const float kHeight = 104, kTallHeight = 220, kPictureSize = 96, kTallPictureSize = 116;

    CharaInfo? _current_item_data;
    SkinTableViewContext? _context;
    /// <summary>
    /// Loading lasts from the request until the texture for the current character arrives, even if
    /// that texture is null.
    /// </summary>
    bool _is_loading, _request_update_cell_state;

    public Animator AnimatorCellState { get; set; } = null!;
    public Animator AnimatorCellLock { get; set; } = null!;
    public Animator AnimatorCellFavorite { get; set; } = null!;
    public Animator BadgeNew { get; set; } = null!;
    public Animator BadgeExclamationMark { get; set; } = null!;
    public Animator BadgeGet { get; set; } = null!;
    public Node FocusEffect { get; set; } = null!;
    public TextureImage RawImageCharaThumbnail { get; set; } = null!;
    public Button ButtonCell { get; set; } = null!;
    public WidgetGroup CanvasGroupRoot { get; set; } = null!;

    /// <summary>Plays a mark in or out, unless it is there or on its way already.</summary>
    public readonly struct Badge(Animator animator)
    {
        public const string kUIInitializeState = "initialize", kUIInState = "ui_in", kUIOutState = "ui_out", kUIWaitState = "ui_wait";

        /// <summary>
        /// The states "initialize" and "ui_out" both count as hidden, so PlayOut on a fresh mark
        /// triggers nothing.
        /// </summary>
        bool IsShown => animator.State().Is(kUIInState) || animator.State().Is(kUIWaitState);

        public void PlayIn() => Play(true);
        public void PlayOut() => Play(false);

        public void Play(bool isShown)
        {
            if (isShown != IsShown) animator.Trigger(isShown ? kUIInState : kUIOutState);
        }
    }

    public void SetContext(SkinTableViewContext context)
    {
        _context = context;
        // The item is read at the click, so a reused cell reports what it shows now. Each call
        // adds another handler, so call it once per cell.
        ButtonCell.Clicked += () => context.OnPressedCell?.Invoke(_current_item_data);
    }

    /// <summary>A tall cell takes the place of two, and shows a larger picture.</summary>
    public void SetTall(bool isTall)
    {
        var cell = (RectNode)Node;
        cell.Size = cell.Size with { Y = isTall ? kTallHeight : kHeight };
        RawImageCharaThumbnail.Rect.Size = Vec2.One * (isTall ? kTallPictureSize : kPictureSize);
    }

    /// <summary>Null empties the cell.</summary>
    public void UpdateContent(CharaInfo? item)
    {
        // Compared before the field is overwritten. From 5 to 5 the picture stays, from 5 to 7 it
        // is requested, and from empty to 5 it is requested again. Two nulls count as the same.
        var isSame = item?.MCharacter.charaId == _current_item_data?.MCharacter.charaId;
        _current_item_data = item;
        SetVisible(item != null);
        if (item == null) return;
        FocusEffect.Active = item.IsSelected;
        _request_update_cell_state = true;
        // The screen drops waiting requests, so a cell that is still loading asks again.
        if (!isSame || _is_loading) UpdateCharaThumbnail(item.MCharacter.charaId);
    }

    public void SetVisible(bool visible)
    {
        CanvasGroupRoot.Alpha = visible ? 1 : 0;
        CanvasGroupRoot.TakesTouches = visible;
    }

    // Once a frame, however often the table was redrawn in it.
    protected override void LateStep()
    {
        // A cell emptied since the request skips the update, and the flag is still cleared below.
        if (_request_update_cell_state && _current_item_data is { } item)
        {
            UpdateBadges(item);
            UpdateState(item.State, _is_loading);
        }
        _request_update_cell_state = false;
    }

    void UpdateBadges(CharaInfo item)
    {
        // Without a context the right side is null, so the favourite mark is played out.
        new Badge(AnimatorCellFavorite).Play(item.MCharacter.charaId == _context?.FavoritedCharaId);
        new Badge(BadgeNew).Play(item.VisibleBadgeNew);
        new Badge(BadgeGet).Play(item.VisibleBadgeGet);
        new Badge(BadgeExclamationMark).Play(item.VisibleBadgeExclamationMark);
    }

    void UpdateState(CharaState state, bool isLoading)
    {
        var wanted = isLoading ? "state_loading" : "state_normal";
        if (!AnimatorCellState.State().Is(wanted)) AnimatorCellState.Trigger(wanted);
        new Badge(AnimatorCellLock).Play(state == CharaState.Locked);
    }

    void UpdateCharaThumbnail(int charaId)
    {
        // The old picture is cleared first, so that it is not seen under the new character while
        // loading.
        RawImageCharaThumbnail.Texture = null;
        RawImageCharaThumbnail.Colour = Colour.Clear;
        // Set before the request, because a callback that answers immediately would otherwise have
        // its false overwritten.
        _is_loading = true;
        _context?.OnRequestGetCharaThumbnail?.Invoke(charaId, texture =>
        {
            // A late answer for a former character is dropped: if the cell went from 5 to 7, the
            // texture for 5 changes nothing and the cell keeps loading until 7 arrives.
            if (_current_item_data?.MCharacter.charaId != charaId) return;
            RawImageCharaThumbnail.Texture = texture;
            RawImageCharaThumbnail.Colour = texture == null ? Colour.Clear : Colour.White;
            _is_loading = false;
            _request_update_cell_state = true;
        });
    }
}
