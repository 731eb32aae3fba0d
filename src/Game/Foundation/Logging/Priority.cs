namespace Ostrelle.Game;

/// <summary>
/// The weight of a log message: the higher, the more important. As the threshold, <see cref="Always"/> lets every
/// error through and <see cref="None"/> hardly any.
/// </summary>
public enum Priority
{
    Always = 0,
    Low = 10,
    Mid = 50,
    High = 100,
    None = 1000,
}
