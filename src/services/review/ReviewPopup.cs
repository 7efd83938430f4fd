using Zarvo.Engine;

namespace com.review
{
    /// <summary>The invitation to review the game. It takes the back key from the end of its opening until it closes, by whatever means.</summary>
    public sealed class ReviewPopup(ReviewStore _store) : gui.PopupBase
    {
        public const string PrefabName = "ui/popup/review_reward/review_reward";

        bool _inOpening;
        Action? _onCompleted;

        /// <summary>Opens as soon as it has loaded.</summary>
        public override void Open(Action? onCompleted)
        {
            _inOpening = true;
            _onCompleted = onCompleted;
        }

        protected override string GetPrefabName() => PrefabName;
        protected override int GetBackKeyPriorityForPopup() => (int)rna.BackKey.Priority.SystemPopup;

        protected override bool InitializeUI()
        {
            canvas_base_scaler_!.Order = (int)rna.OutGame.Priority.Review;
            if (!canvas_base_instance_!.TryGet<view.ReviewRewardView>(out var widgets))
            {
                kx.Log.Fatal(dna.LogChannel.kCOM, "viewComponent is null");
                return false;
            }
            widgets.CloseBtn!.Clicked += () => Close(null);
            widgets.List0!.Clicked += () =>
            {
                _store.Reviewed();
                Close(null);
                Qon.Library.Review.Requestor.OpenStorePage();
            };
            return true;
        }

        protected override void CanvasProcess()
        {
            if (!_inOpening || !IsCompletedLoad) return;
            _inOpening = false;
            base.Open(_onCompleted);
        }
    }
}

namespace view
{
    /// <summary>The widgets of the invitation to review the game.</summary>
    public sealed class ReviewRewardView : Behaviour
    {
        public Text? StartTxt, BtnTxt, ThankyouTxt;
        public Button? List0, CloseBtn;
    }
}
