/*
 * Keeps the way back on two levels: a stack of scenes, each with its own stack of states and data.
 * Popping drops a scene together with its last state, so an entry on the stack is not left empty,
 * and peeking relies on that. CreateStack must come before pushing, peeking or popping.
 */
namespace kx.gameplay.scene;

/// <summary>
/// The screens and screen states that the player came from, newest on top. Consecutive states of one scene share an entry.
/// </summary>
public class Stack
{
    Stack<SceneStateStack>? scene_state_stack_;

    public bool Init() => CreateStack();
    public void Term() => DisposeStack();

    public bool CreateStack()
    {
        Morsk.Assert(scene_state_stack_ == null, "Do already initialized");
        scene_state_stack_ = new();
        return true;
    }

    public void DisposeStack()
    {
        ClearStack();
        scene_state_stack_ = null;
    }

    public void ClearStack() => scene_state_stack_?.Clear();

    public bool PushSceneState(int scene_id, int state, object? data)
    {
        Morsk.Assert(scene_state_stack_ != null, "Not initialized");
        // Only the top entry is compared. Pushing (1, -1), (2, 0), (2, 5), (1, -1) makes three
        // entries, and popping gives 1 with -1, 2 with 5, 2 with 0, then 1 with -1.
        if (!scene_state_stack_.TryPeek(out var top) || top.scene_id != scene_id)
        {
            top = new();
            top.Init(scene_id);
            scene_state_stack_.Push(top);
        }
        return top.PushState(state, data);
    }

    public bool PopSceneState(out int scene_id, out int state, out object? data)
    {
        // The results come from the peek, so the pop below can discard its own. On an empty
        // history they are the invalid values.
        if (!PeekSceneState(out scene_id, out state, out data)) return false;
        var top = scene_state_stack_!.Peek();
        top.PopState(out _, out _);
        if (top.IsEmpty()) scene_state_stack_.Pop();
        return true;
    }

    public bool PeekSceneState(out int scene_id, out int state, out object? data)
    {
        scene_id = Scene.kInvalidSceneId;
        state = Scene.kInvalidSceneState;
        data = null;
        Morsk.Assert(scene_state_stack_ != null, "Not initialized");
        // An empty history is a normal case and gives false, unlike a stack that was not created.
        if (!scene_state_stack_.TryPeek(out var top)) return false;
        Morsk.Assert(!top.IsEmpty(), "Invalid state stack");
        scene_id = top.scene_id;
        return top.PeekState(out state, out data);
    }

    public class SceneStateStack
    {
        Stack<(int state, object? data)>? states_;

        public int scene_id { get; private set; } = -1;

        public bool Init(int scene_id)
        {
            Morsk.Assert(states_ == null, "Do already initialized");
            states_ = new();
            this.scene_id = scene_id;
            return true;
        }

        public void Term() => states_ = null;

        public bool PushState(int state, object? data)
        {
            Morsk.Assert(states_ != null, "Not initialized");
            states_.Push((state, data));
            return true;
        }

        public bool PopState(out int state, out object? data)
        {
            // Reads the pair before it is removed; the assertions there also cover the pop.
            PeekState(out state, out data);
            states_!.Pop();
            return true;
        }

        public bool PeekState(out int state, out object? data)
        {
            Morsk.Assert(states_ != null, "Not initialized");
            Morsk.Assert(states_.Count > 0, "Empty stack.");
            (state, data) = states_.Peek();
            return true;
        }

        public bool IsEmpty()
        {
            Morsk.Assert(states_ != null, "Not initialized");
            return states_.Count == 0;
        }
    }
}
