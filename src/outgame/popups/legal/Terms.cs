using com.table;
using kx.frontend.gui;
using Zarvo.Engine;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;

namespace com.popup.terms
{
    /// <summary>A long legal text with buttons to accept and to decline it. Its opener decides what they do.</summary>
    public class Terms : hud.popup.Content
    {
        public const string PrefabName = "ui/popup/content/terms/content_terms";

        view.terms.COMPopupTermsView? _view;

        // Both must be set in the callback for the loaded content.
        public Action? OnPressedYes { get; set; }
        public Action? OnPressedNo { get; set; }

        /// <summary>Makes the popup no higher than this text needs, and shows it while the popup comes in.</summary>
        public void MakeRoomFor(TypeDefine type, int id)
        {
            if (_view?.ViewController is not { } table || !GetPopupContent(out var content)) return;
            content.FitWindow((RectNode)table.Node, table.HeightOf($"{new TextMessage(type, id)}"));
            table.Initialize(type, id);
        }

        /// <summary>Shows a text from its beginning. Before this call the terms cannot be accepted.</summary>
        public void SetMessage(TypeDefine type, int id)
        {
            _view?.ViewController.Initialize(type, id);
            _view?.Scrollbar.Value = 1;
            _view?.Accept.Interactable = true;
        }

        public override void NotifyCompletedLoadContent()
        {
            _view?.Accept.Interactable = false;
            GuiUtility.AddButtonClickEvent(_view?.Accept, OnPressedYes);
            GuiUtility.AddButtonClickEvent(_view?.NotAccept, OnPressedNo);
        }

        protected override string GetPrefabName() => PrefabName;
        protected override bool InitializeUI() => (_view = GetView<view.terms.COMPopupTermsView>())?.IsValid() ?? false;

        protected override void TermContent()
        {
            OnPressedYes = null;
            OnPressedNo = null;
            _view = null;
        }
    }
}

namespace view.terms
{
    /// <summary>The widgets of the terms popup.</summary>
    public class COMPopupTermsView : Behaviour
    {
        public TextTableViewController ViewController { get; set; } = null!;
        public ScrollBar Scrollbar { get; set; } = null!;
        public Button Accept { get; set; } = null!;
        public Button NotAccept { get; set; } = null!;

        public bool IsValid() => ViewController != null;
    }
}
