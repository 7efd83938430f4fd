namespace com.gui;

/// <summary>The arithmetic of a number that counts up.</summary>
public class CountUP
{
    public int now_cnt_, target_cnt_;
    /// <summary>How long the count takes, in seconds.</summary>
    public float time_;

    /// <summary>The count after this many seconds. True when it has reached the target.</summary>
    public bool GetCount(float time, out int count)
    {
        count = time_ > 0 ? Math.Min(GetCount(time / time_), target_cnt_) : target_cnt_;
        return count == target_cnt_;
    }

    /// <param name="t">The part of the way, from 0 to 1.</param>
    public int GetCount(float t) => (int)MathF.Ceiling((target_cnt_ - now_cnt_) * t);
}
