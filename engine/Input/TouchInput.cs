using System.Globalization;

namespace Zarvo.Engine;

/// <summary>Phase 2: collects the touches, keys and typed text of a step from the window, a script or a test.</summary>
sealed class TouchInput
{
    // Keys of the fingers that the mouse makes. Fingers on glass and in scripts have keys from 0 on.
    const long Mouse = -1, Pinned = -2, SideLeft = -3, SideRight = -4, WheelA = -5, WheelB = -6;
    public const string Right = "right", WithControl = "pinned";
    const float HalfSide = 40;
    const float TapSeconds = 0.3f, TapRadius = 40;
    /// <summary>How many polls a release may be late. One that is taken for lost too early would cost a shot.</summary>
    const int MostLate = 3;

    /// <summary>Fingers on glass and the left button touch the screen; the right button and the wheel make up two fingers for a gesture.</summary>
    enum Maker { Touch, RightButton, Wheel }

    readonly List<Finger> fingers = [];
    readonly List<Touch> touches = [];
    readonly WheelPinch pinch = new();
    TouchScript? script;
    bool isScriptRead;
    /// <summary>How many polls have found the mouse button up without its release; null until one has found it down.</summary>
    int? late;
    (Vec2 Position, double Time, int Count) lastTap;

    public TouchInput() => TextEntry.Forget();

    public IReadOnlyList<Touch> All => touches;
    public List<Finger> Fingers => fingers;
    public KeyState Keys { get; } = new();

    public void Step()
    {
        if (!isScriptRead) ReadScript();
        script?.Step(this);

        fingers.RemoveAll(static f => f.HasLeft);
        pinch.Step(this);
        touches.Clear();
        foreach (var finger in fingers)
        {
            if (!finger.IsShown)
            {
                if (MustWait(finger)) continue;
                finger.Id = FindFreeId();
            }
            finger.Step();
            touches.Add(finger.Now);
        }
        Keys.Step();
    }

    /// <summary>Gestures know only two fingers, so the makers take turns. Of two presses in one step, the second waits for the first.</summary>
    bool MustWait(Finger finger)
    {
        foreach (var earlier in fingers)
        {
            if (earlier == finger) break;
            if (earlier.Key == finger.Key || MakerOf(earlier) != MakerOf(finger)) return true;
        }
        return false;
    }

    int FindFreeId()
    {
        var id = 0;
        while (fingers.Exists(finger => finger.IsShown && finger.Id == id)) id++;
        return id;
    }

    static Maker MakerOf(Finger finger) => finger.Key switch
    {
        SideLeft or SideRight => Maker.RightButton,
        WheelA or WheelB => Maker.Wheel,
        _ => Maker.Touch,
    };

    void ReadScript()
    {
        isScriptRead = true;
        if (App.Current.Options.Touches is not { } file) return;
        try { script = TouchScript.Parse(File.ReadAllText(file)); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException)
        {
            Log.Error(e.Message);
            App.Quit(1);
        }
    }

    /// <summary>Moves a finger from code. It counts in the next step.</summary>
    public void Put(int finger, TouchPhase phase, Vec2 position)
    {
        if (phase == TouchPhase.Began) Land(finger, position);
        Move(finger, position);
        if (phase is TouchPhase.Ended or TouchPhase.Canceled) Lift(finger, phase == TouchPhase.Canceled);
    }

    /// <summary>Moves a finger of a script, which can also name those that the mouse makes.</summary>
    public void Put(string finger, TouchPhase phase, Vec2 position)
    {
        if (finger is not (Right or WithControl)) Put(int.Parse(finger, CultureInfo.InvariantCulture), phase, position);
        else if (phase == TouchPhase.Moved) MoveMouse(position);
        else if (phase == TouchPhase.Began) Press(finger == Right ? PointerButton.Right : PointerButton.Left, position, isPinned: true);
        else Release(finger == Right ? PointerButton.Right : PointerButton.Left);
    }

    /// <summary>Taps the middle of a widget, given by name or path: the finger lands in one step and lifts in the next.</summary>
    public void Tap(string widget)
    {
        var position = Pointer.MiddleOf(widget) ?? throw new ArgumentException($"There is no visible \"{widget}\".", nameof(widget));
        Put(0, TouchPhase.Began, position);
        Put(0, TouchPhase.Ended, position);
    }

    /// <summary>Takes an event of the window.</summary>
    public void Take(in WindowEvent e)
    {
        switch (e.Kind)
        {
            case WindowEventKind.FingerDown: Land(e.Finger & long.MaxValue, e.Position); break;
            case WindowEventKind.FingerMove: Move(e.Finger & long.MaxValue, e.Position); break;
            case WindowEventKind.FingerUp: Lift(e.Finger & long.MaxValue); break;
            case WindowEventKind.FingerCanceled: Lift(e.Finger & long.MaxValue, canceled: true); break;

            case WindowEventKind.MouseDown: Press(e.Button, e.Position, Keys.IsHeld(KeyCode.Control)); break;
            case WindowEventKind.MouseMove: MoveMouse(e.Position); break;
            case WindowEventKind.MouseUp: Release(e.Button); break;
            case WindowEventKind.MouseHeld:
                // After a lost release the next press is not reported either.
                if (Find(KeyOf(e.Button)) == null) Press(e.Button, e.Position, Keys.IsHeld(KeyCode.Control));
                late = 0;
                break;
            case WindowEventKind.MouseFree:
                if (++late > MostLate) Release(e.Button, canceled: true);
                break;
            case WindowEventKind.Wheel: Turn(e.Position, e.Turns); break;

            case WindowEventKind.KeyDown or WindowEventKind.KeyUp: Keys.Put(e.Key, e.Kind == WindowEventKind.KeyDown); break;
            case WindowEventKind.Text: TextEntry.Current?.Type(e.Text); break;
        }
    }

    void Press(PointerButton button, Vec2 position, bool isPinned)
    {
        late = null;
        if (button == PointerButton.Right)
        {
            // A touch goes on undisturbed. A button that is still held when it ends is reported again.
            if (fingers.Exists(static finger => finger.IsDown && MakerOf(finger) == Maker.Touch)) return;
            Land(SideLeft, position - new Vec2(HalfSide, 0), position);
            Land(SideRight, position + new Vec2(HalfSide, 0), position);
        }
        else if (button == PointerButton.Left)
        {
            // With Ctrl the first finger stays where it lands, and the mouse moves the second.
            if (isPinned) Land(Pinned, position, position);
            Land(Mouse, position, isPinned ? position : null);
        }
    }

    void MoveMouse(Vec2 position)
    {
        Move(Mouse, position);
        Move(SideLeft, position - new Vec2(HalfSide, 0));
        Move(SideRight, position + new Vec2(HalfSide, 0));
    }

    void Release(PointerButton button, bool canceled = false)
    {
        if (button == PointerButton.Middle) return;
        Lift(KeyOf(button), canceled);
        Lift(button == PointerButton.Right ? SideRight : Pinned, canceled);
    }

    static long KeyOf(PointerButton button) => button == PointerButton.Right ? SideLeft : Mouse;

    /// <summary>Turns the mouse wheel: over a list this scrolls, elsewhere it is a pinch, unless a finger or a button is down.</summary>
    public void Turn(Vec2 position, float turns)
    {
        if (Pointer.ScrollViewAt(position) is { } view) view.Turn(turns);
        else if (!fingers.Exists(static finger => finger.IsDown && MakerOf(finger) != Maker.Wheel)) pinch.Turn(position, turns);
    }

    Finger Land(long key, Vec2 position, Vec2? mouse = null, bool fromWheel = false)
    {
        Lift(key, canceled: true);
        var taps = Time.Now - lastTap.Time <= TapSeconds && Vec2.Distance(position, lastTap.Position) <= TapRadius ? lastTap.Count + 1 : 1;
        if (mouse is null) lastTap = (position, Time.Now, taps);
        var finger = new Finger(key, position, taps, mouse, fromWheel);
        if (MakerOf(finger) != Maker.Wheel) pinch.ForgetRest();
        if (MakerOf(finger) == Maker.Touch)
        {
            Lift(SideLeft);
            Lift(SideRight);
        }
        fingers.Add(finger);
        return finger;
    }

    void Move(long key, Vec2 position) => Find(key)?.Move(position);

    void Lift(long key, bool canceled = false) => Find(key)?.Lift(canceled);

    Finger? Find(long key)
    {
        foreach (var finger in fingers)
            if (finger.Key == key && finger.IsDown) return finger;
        return null;
    }

    /// <summary>Turns the wheel into two fingers that move apart or together.</summary>
    sealed class WheelPinch
    {
        // Room for whole notches: 6 together, 17 apart.
        const float Start = 100, Notch = Start * Touches.WheelNotch, Least = Start - 6 * Notch, Most = Start + 17 * Notch;
        const int StepsUntilLifted = 6;
        /// <summary>In notches. A wheel that spins freely must not keep the fingers down for long.</summary>
        const int MostRest = 18;

        Finger? a, b;
        Vec2 middle;
        float half, target;
        /// <summary>The notches for which there was no more room. They make the next pinch.</summary>
        float rest;
        int atRest;

        public void Turn(Vec2 position, float turns)
        {
            if (a is null)
            {
                middle = position;
                half = Start;
                target = Start;
            }
            var wanted = target + turns * Notch;
            target = Math.Clamp(wanted, Least, Most);
            rest = Math.Clamp(rest + (wanted - target) / Notch, -MostRest, MostRest);
            atRest = 0;
        }

        /// <summary>A finger or a button has come down. What is left to turn would only disturb the player after that.</summary>
        public void ForgetRest()
        {
            rest = 0;
            if (a is null) target = half;
        }

        public void Step(TouchInput input)
        {
            // A finger or a button waits for this pinch, which then goes the rest of its way at once.
            var isAwaited = input.fingers.Exists(static finger => MakerOf(finger) != Maker.Wheel);
            if (a is null || b is null)
            {
                if (target == half || isAwaited) return;
                a = input.Land(WheelA, middle - new Vec2(half, 0), middle, fromWheel: true);
                b = input.Land(WheelB, middle + new Vec2(half, 0), middle, fromWheel: true);
                return;
            }
            // The first movement only shows a gesture where the pinch begins, so it is kept small.
            var way = target - half;
            half += a.Now.Phase == TouchPhase.Began ? Math.Clamp(way, -0.5f, 0.5f) : isAwaited || MathF.Abs(way) < 1 ? way : way * 0.5f;
            a.Move(middle - new Vec2(half, 0));
            b.Move(middle + new Vec2(half, 0));
            // The last movement only counts when it is shown before the fingers lift.
            if (isAwaited ? way != 0 : half != target || rest == 0 && ++atRest < StepsUntilLifted) return;
            a.Lift();
            b.Lift();
            a = null;
            b = null;
            var left = rest;
            rest = 0;
            if (left != 0) Turn(middle, left);
        }
    }
}
