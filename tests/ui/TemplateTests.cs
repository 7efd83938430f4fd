/*
 * Builds each registered template in an App with the game's content and checks rules that other
 * code relies on. Paths feeds the template paths to the main test, one case each. That test
 * creates the template, looks at its buttons and names, plays its opening and closing states, and
 * finally reads the log gathered along the way. The helpers below decide which widgets count as
 * sharing a name.
 */
using kx.frontend.gui;
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Tests.ui;

public class TemplateTests
{
    /// <summary>
    /// Duplicates are dropped here so that a path makes one case; the test below reports them.
    /// </summary>
    public static TheoryData<string> Paths => [.. TemplateAttribute.Paths.Distinct()];

    [Fact]
    public void No_two_templates_share_a_path() => Assert.Distinct(TemplateAttribute.Paths);

    [Theory, MemberData(nameof(Paths))]
    public void A_template_keeps_the_rules(string path)
    {
        using var log = new LogLines();
        using var app = App.WithoutWindow(GameContent.Add);
        var template = Assets.LoadNow<Template>(path);
        var root = template.Create();
        app.Step(2);

        foreach (var button in root.All<Button>())
            Assert.True(button.TryGet<com.hud.ButtonAttribute>(out _), $"{button.Node.Path} has no tap sound.");
        // The HUD finds its widgets by path. Its states keep their last pose, and no code waits until they are left.
        var isScreen = path.StartsWith("ui/") && !path.StartsWith("ui/tessarunvald/hud/");
        // Other code finds widgets by name within one canvas. The parts of a nested view only matter to that view.
        if (isScreen && root.TryGet<Canvas>(out _)) Assert.Empty(NamesUsedTwice(template.Root));
        if (isScreen && root.TryGet<Animator>(out var animator))
        {
            List<StateInfo> left = [];
            // Subscribed before the first trigger, so an exit in the very next step is not missed.
            root.Get<StateMachineBase>().on_state_exit_ += (_, state, _) => left.Add(state);
            foreach (var state in ((string[])["ui_in", "ui_out"]).Where(state => animator.Has(state)))
            {
                animator.Trigger(state);
                // Stops as soon as the state is left and gives up after ten seconds' worth of
                // steps, so a state that never ends fails instead of hanging.
                for (var step = 0; step < 10 * Time.Rate && !left.Exists(each => each.Is(state)); step++) app.Step();
                Assert.True(left.Exists(each => each.Is(state)), $"\"{state}\" is never left.");
            }
        }
        Assert.DoesNotContain(log, line => line.StartsWith("Error") || line.StartsWith("Warning"));
    }

    /// <summary>
    /// The type is part of the key, so a Text and a Button may share a name but two Texts may not.
    /// Unnamed widgets are left out.
    /// </summary>
    static IEnumerable<string> NamesUsedTwice(Node root) =>
        from widget in root.All<Behaviour>()
        where widget is Widget or Control && widget.Node.Name != "" && !IsInNestedView(widget.Node, root)
        group widget by $"{widget.GetType().Name} \"{widget.Node.Name}\"" into same
        where same.Count() > 1
        select same.Key;

    /// <summary>
    /// Climbs from the node towards the root. Reaching the root ends the search before its own
    /// behaviours or parent are looked at, so the template being a view itself exempts nothing. The
    /// node must lie below the root.
    /// </summary>
    static bool IsInNestedView(Node node, Node root) => node != root && (node.Behaviours.Any(IsView) || IsInNestedView(node.Parent!, root));

    /// <summary>
    /// Views are known by the ending of their type name; ScrollView has that ending too and must be
    /// excepted.
    /// </summary>
    static bool IsView(Behaviour part) =>
        part is not ScrollView && part.GetType().Name is var name && (name.EndsWith("View") || name.EndsWith("UIComponent"));
}
