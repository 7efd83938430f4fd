/*
 * Names the four directions that a swipe can be told by.
 */
namespace hid.touch;

public partial class GestureSwipe
{
    public enum Directions { Left, Right, Up, Down }
}
