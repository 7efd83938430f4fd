namespace com.tessarunvald.ui;

/// <summary>The opacity of a control that fades in over a second, rests, and fades out three times as fast.</summary>
/// <param name="rest_time">How long it rests, in seconds.</param>
/// <param name="recovers">Whether a touch during the fade-out brings it back in full; otherwise it rests as pale as it is.</param>
public sealed class Fading(double rest_time, bool recovers)
{
    const double kFadeOutSpeed = 3;

    enum Steps { None, FadeIn, Idle, FadeOut }

    Steps step_;
    double process_time_;

    public double opacity { get; private set; }
    public bool is_running => step_ != Steps.None;

    public void Appear()
    {
        process_time_ = 0;
        if (step_ == Steps.None) step_ = Steps.FadeIn;
        else if (step_ == Steps.FadeOut) step_ = recovers ? Steps.FadeIn : Steps.Idle;
    }

    public void Stop()
    {
        step_ = Steps.None;
        opacity = 0;
    }

    public void Step(double time_step)
    {
        switch (step_)
        {
            case Steps.FadeIn:
                opacity += time_step;
                if (opacity < 1) return;
                step_ = Steps.Idle;
                opacity = 1;
                process_time_ = 0;
                break;
            case Steps.Idle:
                process_time_ += time_step;
                if (process_time_ >= rest_time) step_ = Steps.FadeOut;
                break;
            case Steps.FadeOut:
                opacity -= kFadeOutSpeed * time_step;
                if (opacity <= 0) Stop();
                break;
        }
    }
}
