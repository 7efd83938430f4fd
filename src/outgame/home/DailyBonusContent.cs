/*
 * Loads the gift box, binds its view and animator in AfterLoad, and plays it in or out on request.
 * A tap on the box starts the opening animation, whose callback reports to
 * OnCompletePlayAnimation.
 */
using com.gui;
using com.outgame.gui;
using Zarvo.Engine;

namespace com.outgame.dailybonus
{
    /// <summary>The gift box of the daily present, which a tap opens. It lies above home all the time, invisible until it is played in.</summary>
    public class Content : CanvasBase
    {
        public const string PrefabName = "ui/popup/daily/daily", kStartAnimTrigger = "ui_start";

        readonly AnimationPlayer _dailyAnimPlayer = new();
        view.PopupDailyAnimationView? _view;

        /// <summary>The box has been opened.</summary>
        public Action? OnCompletePlayAnimation { get; set; }

        public bool CheckValidView() => _view?.IsValid() ?? false;

        /// <summary>
        /// Does nothing, and remembers nothing, while the view is not bound: before AfterLoad and
        /// after CanvasTerm.
        /// </summary>
        public void Play(bool is_in)
        {
            if (CheckValidView()) _dailyAnimPlayer.Play(is_in ? UIAnimationPlayer.TriggerNameIn : UIAnimationPlayer.TriggerNameOut);
        }

        protected override bool BeforeLoad()
        {
            canvas_base_prefab_path_ = PrefabName;
            return true;
        }

        protected override bool AfterLoad()
        {
            // View and animator are checked before the tap is connected, so a box that cannot play
            // its animation never gets a handler.
            if (!canvas_base_canvas_!.TryGet(out _view) || !_view.IsValid()) return UiLog.Fail("PopupDialogView not found.");
            if (!_dailyAnimPlayer.SetAnimator(_view.Animator)) return UiLog.Fail("DailyBonusAnimationPlayer Animator not found.");
            _view.PlayBtn.Clicked += OnPressedButton;
            canvas_base_canvas_.SetVisible(true);
            return true;
        }

        protected override void CanvasTerm()
        {
            _dailyAnimPlayer.Shutdown();
            _view = null;
            OnCompletePlayAnimation = null;
        }

        /// <summary>
        /// The action is read in the callback and not at the tap, so it may be set after Play, as
        /// home does for each reward. Button control is reset first, so the action starts with it
        /// already released.
        /// </summary>
        void OnPressedButton() => _dailyAnimPlayer.Play(kStartAnimTrigger, () =>
        {
            ResetButtonControl();
            OnCompletePlayAnimation?.Invoke();
        });
    }
}

namespace view
{
    /// <summary>The widgets of the daily present's gift box.</summary>
    public class PopupDailyAnimationView : Behaviour
    {
        public Animator Animator { get; set; } = null!;
        public Button PlayBtn { get; set; } = null!;

        public bool IsValid() => Animator != null && PlayBtn != null;
    }
}
