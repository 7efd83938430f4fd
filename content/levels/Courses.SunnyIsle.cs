using com.tessarunvald.level;

namespace Zarvo.Content;

// The first area teaches the ball: roll, fly, spin, and the first pads. Ground.Map.cs explains the drawings.
public static partial class Courses
{
    /// <summary>Straight ahead: down the lawn, through a waist between two rocks, onto a green with a bank behind it.</summary>
    static void First(Ground ground) => ground
        .Flat(21, 14, 27, 20, 9)
        .Form(22, 18, 26, 20, (_, z) => 9 - (z - 18))
        .Flat(22, 21, 26, 23, 6)
        .Flat(23, 24, 25, 26, 6)
        .Flat(22, 25, 22, 25, 8)
        .Flat(26, 25, 26, 25, 8)
        .Round(24, 30, 3.7f, 6)
        .Flat(22, 34, 26, 34, 8)
        .Flat(19, 22, 19, 22, 4)
        .Flat(29, 26, 29, 27, 3)
        .Scatter("newtree", (19, 22), (29, 27), (22, 34), (26, 34))
        .Scatter("pinwheel", (22, 25), (26, 25))
        .Scatter("flowers", (22, 17), (26, 16), (22, 22), (26, 23), (22, 31), (26, 29), (24, 34))
        .Target(Ground.Start, 24, 15)
        .Target(Ground.Ring, 24, 24)
        .Target(Ground.Ring, 24, 31, isGoal: true);

    /// <summary>Around a corner with high walls to play against; the bold fly over the island inside it.</summary>
    static void Bend(Ground ground) => ground
        .Flat(18, 14, 22, 28, 6)
        .Flat(23, 24, 31, 28, 6)
        .Flat(17, 19, 17, 29, 10)
        .Flat(18, 27, 18, 28, 10)
        .Flat(19, 28, 19, 28, 10)
        .Flat(17, 29, 32, 30, 10)
        .Flat(32, 24, 33, 30, 10)
        .Form(28, 24, 28, 28, (x, _) => 6 + x - 28)
        .Flat(29, 24, 31, 28, 7)
        .Flat(23, 23, 23, 23, 10)
        .Flat(26, 19, 27, 20, 6)
        .Obstacle("hut", 33, 30, size: 2)
        .Scatter("newtree", (17, 30), (21, 30), (26, 30), (27, 20), (17, 22))
        .Scatter("pinwheel", (23, 23), (19, 28))
        .Scatter("flowers", (18, 17), (22, 19), (19, 23), (26, 19), (25, 27), (23, 29), (31, 28))
        .Target(Ground.Start, 20, 15)
        .Target(Ground.Ring, 21, 25)
        .Target(Ground.Ring, 29, 25, isGoal: true);

    /// <summary>Over the hill, where the ring is, or around it; the green lies on a terrace.</summary>
    static void Hill(Ground ground) => ground.Map("""
                #T#.#*#.#T
                #.8.8.8.#.
              #*8.8.8.8O8.#*
              #.8.8.8.8.8.#.
              #p8.8.8.8.8.#p
              #.7/7/7/7/7/#.
            #T#.6/6/6/6/6/#.#T
            #.6.6.6.6.6.6.6.#.
          #.6.6/6/6/6/6/6/6/6.#.
          #*6.6/7/7/7/7/7/6/6.#*
          #.6.6/7/8.8o8.7/6/6.#.
          #T6.6/7/8.8.8.7/6/6.#T
          #.6.6/7/8.8.8.7/6/6.#.
          #*6.6/7/7/7/7/7/6/6.#*
          #.6.6/6/6/6/6/6/6/6.#.
            6*6.6.6.6.6.6.6.6*
              6.6.6.6.6.6.6.
              6.6.6.6S6.6.6.
              #.6.6.6.6.6.#.
                #.#*#.#*#.
        """);

    /// <summary>From the cliff down to the beach; who is careful takes the ramp.</summary>
    static void Drop(Ground ground) => ground.Map("""
              #T#.#*#.#*#.#T
            #.5.5.5.5.5O5.5.#.
          #.5.5.5.5.5.5.5.5.5.#.
          #*5.5.5.5.5.5.5.5.5.#*
          #.5.5.5.5.5.5.5.5.5.
          #.5.5.5.5.5.5.5.5s5.
          #*5.5.5.5.5.5.5.5.5.
          #.5.5.5o5.5.5.5.5.5.
          #.5.5.5.5.5.5.5.5.
          #*5.5.5.5.5.5/5/#.
          #.5.5.5.5.5.6/6/
          7.5.5.5.5.5.7/7/
          7*5.5.5.5.5.8/8/
        7.7*dpd.d.d.dp9/9/
        7.a.d.d.d.d.d.a/a/
        7.a.d.d.d.d*d.b/b/
          a.d.d*d.d.d.c/c/
          a*d.d.d.d.d.d.d.
            d.d.d.d.d.d.d.
            d.d.dSd.d.
        """);

    /// <summary>From island to island: by the bridges between their rails, or in one bold flight.</summary>
    static void Island(Ground ground) => ground
        .Round(21, 17, 3.2f, 7)
        .Flat(20, 21, 22, 23, 9)
        .Flat(21, 21, 21, 23, 7)
        .Round(21, 25, 1.5f, 7)
        .Flat(20, 27, 22, 27, 9)
        .Flat(19, 24, 19, 26, 9)
        .Flat(23, 24, 23, 26, 9)
        .Round(27, 27, 3.7f, 7)
        .Flat(23, 25, 24, 25, 7)
        .Form(26, 27, 29, 30, (x, z) => 7 + Math.Clamp(2 - Math.Max(Math.Abs(x - 28), Math.Abs(z - 29)), 0, 1))
        .Flat(25, 31, 29, 31, 9)
        .Flat(31, 25, 31, 29, 9)
        .Flat(25, 21, 26, 22, 6)
        .Flat(17, 22, 17, 22, 4)
        .Obstacle("hut", 26, 22, size: 2)
        .Scatter("newtree", (17, 22), (20, 27), (25, 31), (31, 28))
        .Scatter("pinwheel", (20, 21), (22, 21))
        .Scatter("flowers", (19, 18), (23, 17), (22, 27), (28, 25), (28, 31))
        .Way((21, 18), (21, 25), (26, 25))
        .Target(Ground.Start, 21, 16)
        .Target(Ground.Ring, 21, 25)
        .Target(Ground.Ring, 27, 25, isGoal: true);

    /// <summary>Around the hedge with side spin, or over it, with back spin to stop before the sand.</summary>
    static void Hedge(Ground ground) => ground.Map("""
                #T#.#*#.#*#.#T
              #*6.6s6.6.6s6.6.#*
              #.6.6.6.6.6.6.6.#.
            #.6.6.6.6.6.6.6.6.#.
          #*6.6.6.6.6.6.6.6.6.6*
          #.6.6.6.6.6O6.6.6.6.6.#p
          #.6.6.6.6.6.6.6.6.6.6.
          #.6.6.6o6.6.6.6.6.6.
          #T6.6.6.8*8*8*8*8*8*8T
          #.6.6.6.6.6.6.6.6.6.
            6.6.6.6.6.6.6.6.6.
            6*6S6.6.6.6.6.6*
            6.6.6.6.6.6.
            #*#.#.#.#.#*
        """)
        .Face(14);

    /// <summary>A crescent around a flower bed: only a roll with side spin follows it.</summary>
    static void Banana(Ground ground) => ground.Map("""
                #T#.#*#.#p
              #.6.6.6.6.6.
            #.6.6.6.6.6.
          #*6.6.6O6.6*
          #.6.6.6.#*
          #.6.6o#*#*
          #*6.6.6.#*
          #.6.6.6.6.
            6.6.6.6.6.
            6*6.6S6.6*
              6.6.6.6.
              #.#*#.#.
        """)
        .Face(-14);

    /// <summary>Three bays with a ring each. Behind two of them waits sand, so the open one is best left to become the cup.</summary>
    static void ThreeBells(Ground ground) => ground.Map("""
                    #*#T#*
                  #.6.6.6.#.
          4T    #T6.6.6.6.6.#T    4T
              #.6.6.6.6O6.6.6.#.
          #T#.6.6.6.6.6.6.6.6.6.#.#T
        #.6.6.6.6.6.6.6.6.6.6.6.6.6.#.
        #*6s6.6.6o6.6.6.6.6.6o6.6.6s#*
        #.#.6.6.6.6.6.6.6.6.6.6.6.6.#.
            #T#.6.6.6.6.6.6.6.#.#T
                #*6.6.6S6.6.#*
                    6.6.6.
        """);

    /// <summary>A soft touch onto the first dash, and the line does the rest: over the viaduct and into the station.</summary>
    static void Express(Ground ground) => ground.Map("""
              #T#.#*#.#T
            #.6.6.6.6.6.#.
            #*6.6.6O6.6.#*
            #.6.6.6.6.6.#.
              #p6.6.6.#p
                6.
                6^
        4T      6.
        4*    #.6o#.
              #.6/#.    4.4h
              #.7^#.    4.4.
                7.
                7o
                7.
                7.
              #p7^#p
            7*7.7.7.7*
            7.7.7.7.7.
            7.7.7S7.7.
            7.7.7.7.7.
              #.#.#.
        """);

    /// <summary>Three islets, each lower than the last. The pads throw just as far as the next ring.</summary>
    static void Leapfrog(Ground ground) => ground.Map("""
                    #*#T#.#*#T
                  #.5.5.5.5.5.#.
                  #.5.5s5.5s5.#*
                  #p5.5O5.5.5.#.
                  5*5.5.5.5.5.#p
        4T
            #T#*7.7j7.
          #.7.7.7.7.7.7*
          #*7.7.7o7.7.
            7.7.7s7.7.      3T
              7*7.7.

            9p9.9j9.9p
            9.9.9.9.9.
            9*9.9.9.9.
              9.9S9.
              9.9.9.
        """);

    /// <summary>Curves and dashes take the ball once round the village.</summary>
    static void Roundabout(Ground ground) => ground.Map("""
                          #.8h
            #*#.#.#T#.#.#.8.8.#.#.#*
          #.6.6.6.6.6.6.6.6.6.6.6.#.
          #.6.6.616>6.6.6>6.6.626.#.
          #*6.6.6.6.6.6.6.6.6.6.6.#*
          #.6.6.6o6.6.6.6.6.6.6o6.#.
          #.6.6.6.8*8p8*8p8*6.6v6.#.
          #.6.6.6^8*8.8*8.8*6.6.6.#.
          #.6.6.6.          6.6.6.#.
          #*6.6.6.          6.6.6.#*
            6S6.6.          6.6O6.
            6.6.6.            #*#.
            #.#*#.
        """)
        .Put('1', "curve", Directions.East).Put('2', "curve", Directions.South).Face(22);

    /// <summary>Up the spiral round the tower, then a leap from the top to the green, off the pad or off the ramp.</summary>
    static void Lighthouse(Ground ground) => ground.Map("""
                      #T#.#.#.#.#*#.#p
                      #.8.8.7/7.7.7.#.
                      #*8.8o7/7.7o7.#.
          #*#T        #.8.8.k.kh7.7.#.
        #.7.7.7*      #.8/8/k.k.6/6/#*
        #.7s7O7.  9j9.9.9.9.e*e*6o6.#.
        #p7.7.7.  9j9.9.9o9.    6.6.#.
          7.7.    919*9.9.9.    5/5/#*
                      #.#*#.  5p5.5.5.
                            5T5.5.5.5.5.
                            5*5.5.5S5.5*
                              5.5.5.5.
        """)
        .Put('1', "ramp", Directions.East).Face(-11);

    /// <summary>The tutorial's lawn: three big rings in a row, and walls that no ball gets over.</summary>
    static void PracticeGreen(Ground ground) => ground.Map("""
          HTH*H.H*HT
        H.6.6.6.6.6.H.
        H*6.6.6G6.6.H*
        H.6.6.6.6.6.H.
        H.6*6.6.6.6.H.
        H.6.6.6.6.6*H.
        Hp6.6.6@6.6.Hp
        H.6.6.6.6.6.H.
        H.6.6.6.6.6.H.
        H*6*6.6.6.6.H*
        H.6.6.6@6.6.H.
        H.6.6.6.6.6*H.
        H.6.6.6.6.6.H.
        H.6.6.6.6.6.H.
        H.6.6.6S6.6.H.
        H.6.6.6.6.6.H.
        H.6.6.6.6.6.H.
        H.6.6.6.6.6.H.
          H.H.H.H.H.
        """);
}
