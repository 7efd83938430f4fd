namespace Zarvo.Content;

// Battle courses are mirrored from west to east, with two starts and five rings.
public static partial class Courses
{
    /// <summary>A ridge between the two players, with three of the rings on its back.</summary>
    static void TugOfWar(Ground ground) => ground.Map("""
            #T#*#.#p#.#*#T
          #.6.6.6/8O6/6.6.#.
        #.6.6.6.6/8.6/6.6.6.#.
        #*6.6o6.6/8.6/6.6o6.#*
        #.6.6.6.6/8o6/6.6.6.#.
        #T6.6.6.6/8.6/6.6.6.#T
        #.6.6.6.6/8.6/6.6.6.#.
        #p6.6.6.6/8o6/6.6.6.#p
          6.6.6.6/6/6/6.6.6.
          6*6S6.6.6.6.6.6S6*
            6.6.6.  6.6.6.
        """);

    /// <summary>Two belts run round the village and meet behind it.</summary>
    static void Carousel(Ground ground) => ground.Map("""
                #T#*#T
              #.6.6O6.#.
          #*#.6.6.6.6.6.#.#*
        #.626o636.6.6.666o65#.
        #.6.6.6.6.6.6.6.6.6.#.
        #p6.6.8*8.8T8.8*6.6.#p
        #.6o6.8T8*8p8*8T6.6o#.
        #.6.6.6.8.8*8.6.6.6.#.
        #T616.6.6.6.6.6.6.64#T
          6.6.6.6.6.6.6.6.6.
            6*6S6.6.6.6S6*
              6.6.  6.6.
        """)
        .Belt("123").Belt("456");

    /// <summary>Each player has a door to the other's side of the far court.</summary>
    static void BackDoor(Ground ground) => ground.Map("""
            #T#*#.#p#.#*#T
          #.8.8.8.8O8.8.8.#.
          #*8.8o8.8.8.8o8.#*
          #.8.8b8.8.8.8r8.#.
            8.8.#.7/#.8.8.
                #T6/#T
        #*#.#p  #.6.#.  #p#.#*
        #.6r6.6.6.6.6.6.6.6b#.
        #.6.6o6.6.6.6.6.6o6.#.
        #T6.6.6.6.8T6.6.6.6.#T
          6*6.6S6.8*6.6S6.6*
            6.6.6.  6.6.6.
        """);

    /// <summary>A bowl of ice: nothing rests until it finds the rim or the sand.</summary>
    static void IceBowl(Ground ground) => ground.Map("""
            #T#*#.#p#.#*#T
          #.8.8.8.8O8.8.8.#.
        #*8.6/6/6/6/6/6/6/8.#*
        #.8.6/6o6.6.6.6o6/8.#.
        #T8.6/6.6.6.6.6.6/8.#T
        #.8.6/6.6.6I6.6.6/8.#.
        #p8.6/6.6.6.6.6.6/8.#p
        #.8.6/6o6.6.6.6o6/8.#.
          8.6/6/6/6/6/6/6/8.
          8*8.8S8.8.8.8S8.8*
            8.8.8.  8.8.8.
        """);
}
