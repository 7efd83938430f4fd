/*
 * Holds the prefab's widgets for the View, which gets them through Initialize; the scene also
 * takes the table controller from here to fill the rows.
 */
using com.applicationtext;
using Zarvo.Engine;

/// <summary>The widgets of the list of a stage's best plays.</summary>
public class OutGameSuperPlayListView : Behaviour
{
    public Animator AnimatorRoot = null!, AnimatorScrollView = null!;
    public ApplicationText TextAreaName = null!, TextCourse = null!, TextStage = null!, TextNoPlayRoot = null!;
    public Button ButtonLeft = null!, ButtonRight = null!, ButtonModelPlay = null!;
    public OutGameSuperPlayListTableViewController TableViewController = null!;
    public WidgetGroup CanvasGroup = null!;
    public Node NoPlayRoot = null!;

    /// <summary>
    /// Looked up at each access, unlike the fields above.
    /// </summary>
    public Canvas Canvas => Get<Canvas>();
}
