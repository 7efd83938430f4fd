/*
 * Checks that a game can be reproduced from stored data. The nested Game wraps a Match and turns
 * its events into commands in a byte stream; Turn reads those due back, applies them and simulates
 * one step. A replay runs through the same Turn with finished bytes, and the traces of both runs
 * have to be equal. The other tests take a snapshot with Interrupt, place it in dna_rajoin and
 * restore from it, either to play on or to see a damaged one refused.
 */
using kx.core;
using kx.core.math;
using rna.ingame.database.ability;
using rna.ingame.database.gimmick;
using BaseAbility = rna.tessarunvald.simulation.Ball.BaseAbility;
using Record = rna.tessarunvald.simulation.Ball;
using States = rna.tessarunvald.simulation.Ball.States;

namespace Zarvo.Tests.simulation;

/// <summary>Games that are played, stored as bytes, and played again from these.</summary>
public class RecordTests
{
    /// <summary>
    /// An ability id apart from the three that Match defines. A ball gets this ability from the
    /// ring, target row 3.
    /// </summary>
    const uint Booster = 10;

    /// <summary>
    /// A game with two users, a ring with an ability, and two territories, which together make the cup appear. Of the flow of a game only
    /// the order is left: the commands of a turn, then its step, then the other components.
    /// </summary>
    sealed class Game : IDisposable
    {
        public readonly Match Match;
        /// <summary>
        /// Serves as the result to compare and also as the clock: its count is the number of steps
        /// done, and commands are stamped with it.
        /// </summary>
        public readonly StateTrace Turns = new();
        /// <summary>
        /// In a live game the position is the end of what was written, except while Turn reads. In
        /// a replay it is the next command to read.
        /// </summary>
        readonly BinaryStream record = new();
        readonly bool replays;
        /// <summary>
        /// The user is written into each command and taken back from it. The other field counts
        /// what ends a turn, a general stop or a ball in the cup, and is cleared by the command
        /// that starts a turn.
        /// </summary>
        int user, ends;

        enum Kind : byte { None, StartTurn, Shot, Ability, Yell }

        /// <summary>
        /// Without bytes the game is live and writes its commands. With bytes it only reads them.
        /// </summary>
        public Game(byte[]? bytes = null)
        {
            replays = bytes != null;
            record.SetBinary(bytes ?? new byte[1 << 16]);
            Match = new(users: 2, prepare: m =>
            {
                m.AddAbility(Booster, 9, 3, activation: Activation.Air | Activation.Ground);
                m.AddTarget(1, 0);
                m.AddTarget(2, TargetTypes.StartPoint);
                m.AddTarget(3, TargetTypes.Ability | TargetTypes.NotHaveTerritory, Booster);
            });
            // The bytes hold commands and nothing about the course, so a live game and its replay
            // must both place the same targets, as they do by sharing this constructor.
            Match.Target.AddTarget(1, 1, 0, new(11, 0.8, 31));
            Match.Target.AddTarget(2, 1, 0, new(17, 0.8, 22));
            Match.Target.AddTarget(3, 3, 0, new(11, 1.7, 7.5));
            Match.Target.AddTarget(4, 2, 0, new(11, 2, 5));
            Match.Target.AddTarget(5, 2, 0, new(15, 2, 5));
            // The streams and observers of a game do the same.
            Match.Target.RequestAppearCupEvent += (point, normal) =>
            {
                Match.RenderCup.AppearCup(point, normal);
                Match.Cup.NotifyRequestAppearCup(point, normal);
            };
            Match.Ball.EveryoneStoppedEvent += () => ends++;
            Match.Ball.CupInEvent += _ => ends++;
            // Asking for a shot only writes a command. The ball is shot when Turn applies it,
            // which is why a replay can do without the player.
            Match.Ball.StartShootEvent += (_, ability, position, direction, side, top, power) =>
                Post(Kind.Shot, ability, position, direction, side, top, power);
            Match.Ball.ShootEvent += (_, ability, position, direction, side, top, power) =>
                Post(Kind.Ability, ability, position, direction, side, top, power);
            Match.Set.InitialState();
        }

        /// <summary>
        /// Copies what was written so far and leaves out the unused rest of the buffer, so the
        /// result outlives the game. It is meant for a live game between turns, when the position
        /// is at the end.
        /// </summary>
        public byte[] Bytes => record.binary![..record.position];
        public bool IsOver => Match.Has(States.CupIn, 0) || Match.Has(States.CupIn, 1);

        public void Dispose() => Match.Dispose();

        // Commands are stored in single precision.
        void Post(Kind kind, uint ability, Vector3 position, Vector3 direction, sbyte side, sbyte top, double power)
        {
            // A replay raises the same events, but its commands are in the bytes already.
            if (replays) return;
            // Names the step that comes next: after 40 steps the command gets 41, and the
            // following Turn applies it. A command takes 40 bytes, and Apply has to read the
            // fields in just this order.
            record.WriteInt32(Turns.Count + 1);
            record.WriteByte((byte)kind);
            record.WriteByte((byte)user);
            record.WriteUInt32(ability);
            foreach (var v in (Vector3[])[position, direction])
            {
                record.WriteFloat((float)v.x);
                record.WriteFloat((float)v.y);
                record.WriteFloat((float)v.z);
            }
            record.WriteByte((byte)side);
            record.WriteByte((byte)top);
            record.WriteFloat((float)power);
        }

        /// <summary>
        /// Applies the commands due and simulates one step. Because a live game also plays the
        /// values from the bytes, it uses the same rounded numbers as the replay; passing the exact
        /// ones to the ball would make the two drift apart.
        /// </summary>
        public void Turn()
        {
            // Remembers the end of the written commands, as a live game reads and writes through
            // one position. It is also the limit for reading, since the buffer behind it holds no
            // commands.
            var here = record.position;
            // Applies the commands that were posted for this turn. Both a live game and a replay read them from the bytes.
            if (!replays) record.Seek(read, BinaryStream.SeekOrigins.Begin);
            while (record.position < (replays ? record.binary!.Length : here) && Peek() == Turns.Count + 1) Apply();
            // The next live Turn goes on from here, so no command is applied twice.
            read = record.position;
            if (!replays) record.Seek(here, BinaryStream.SeekOrigins.Begin);
            Match.Trace(1, Turns);
        }

        int read;

        /// <summary>
        /// Reads the number of a command and steps back over its four bytes, so that Apply finds
        /// the command whole. The caller must first check that something is left.
        /// </summary>
        int Peek()
        {
            var turn = record.TakeInt32();
            record.Seek(-4, BinaryStream.SeekOrigins.Current);
            return turn;
        }

        void Apply()
        {
            // The number was checked by Turn and is only skipped here.
            record.TakeInt32();
            var kind = (Kind)record.TakeByte();
            user = record.TakeByte();
            var ability = record.TakeUInt32();
            // Both calls run from left to right, and so do the three reads within Take, which
            // matches the order x, y, z for the position and then the direction in Post.
            Vector3 position = Take(), direction = Take();
            var side = (sbyte)record.TakeByte();
            var top = (sbyte)record.TakeByte();
            var power = record.TakeFloat();
            if (kind == Kind.StartTurn)
            {
                // Cleared before the turn begins, or the end of the last turn would finish this
                // one after a single step.
                ends = 0;
                Match.StartTurn(user);
            }
            else if (kind == Kind.Shot) Match.Shoot(ability, position, direction, power, side, top, user);
            else if (kind == Kind.Ability) Assert.True(Match.Ball.PlayAbility(100 + user, ability, position, direction, side, top, power));
            else Match.Ball.PlayYale(100 + user);

            Vector3 Take() => new(record.TakeFloat(), record.TakeFloat(), record.TakeFloat());
        }

        /// <summary>Plays one turn. The player tries various things before shooting at the next target.</summary>
        public void Play(int player, BaseAbility type, Random hand)
        {
            // Has to be set before Post, which writes it into the command.
            user = player;
            Post(Kind.StartTurn, 0, default, default, 0, 0, 0);
            // Applies the command at once, so that the ball is at its place and aims when its
            // position is read below.
            Turn();
            var ball = Match.Ball;
            ball.GetAimingPosition(player, out Vector3 place);
            Match.Target.FindNearestTargetPosition(place, out var target);
            var way = target - place;
            // Aims along the ground; a difference in height counts neither for the direction nor
            // for the distance.
            way.y = 0;
            // A rolling ball loses as much speed as it covers distance, and drops into the cup when it is slow.
            var power = 1 - Scalar.Sqrt(1 - global::System.Math.Min((way.Length() + 2.5) / 10, 1));
            // Comes after the power, which needs the real length. A target 5 away gives 1 - √(1 -
            // 0.75) = 0.5, and from 7.5 on the power is 1.
            way.Normalize();
            // Makes one to five tries, of which only the last, at 0, uses the wanted ability,
            // direction and no spin. The earlier tries and the pictures are not written to the
            // bytes, so a replay lacks them. Equal traces thereby show that trying out a shot and
            // drawing do not influence the game.
            for (var tries = hand.Next(5); tries >= 0; tries--)
            {
                ball.SelectedAimingAbilityForActiveUser(tries == 0 ? type : (BaseAbility)hand.Next(1, 3));
                ball.UpdateSpinPowerForActiveUser((sbyte)(tries * 2), 0);
                ball.PlayUpdateAimingDirectionForActiveUser(tries == 0 ? way : Vector3.right, power);
                Match.Simulator.ClearCalcSimulate();
                Match.Simulator.PlayForceStep();
                for (var frames = hand.Next(3); frames > 0; frames--) Match.Frame();
            }
            Match.Target.ClearPreOccupiedTargets();
            // Reaches the bytes through StartShootEvent. The first Turn of the loop below then
            // applies the shot.
            ball.RequestPlayStartShootForActiveUser(power);
            for (Turn(); ends == 0; Turn())
            {
                // Counts the steps of the whole game and not of this turn, and stops a game that
                // would never end.
                Assert.True(Turns.Count < 5000);
                // Every seventh step the player uses the ability from the ring, if the ball has
                // it. IndexOf gives -1 otherwise, and the slot found also selects the matching
                // order.
                if (Turns.Count % 7 == 0 && ball.GetAbilities(player, out var ids, out var orders)
                    && Array.IndexOf(ids!, Booster) is >= 0 and var slot)
                    ball.RequestPlayShootForActiveUser(Booster, orders![slot]);
            }
        }
    }

    /// <summary>
    /// The rate has two uses: it seeds the player's random choices, so each case is another game,
    /// and it is the number of turns per picture in the replay.
    /// </summary>
    [Theory]
    [InlineData(1), InlineData(3)]
    public void A_game_plays_again_from_its_bytes_to_the_last_bit(int rate)
    {
        byte[] bytes;
        StateTrace expected;
        // Counts uses of the ability from the ring. The assertion below makes sure that the
        // recorded game contains one, so that this kind of command is covered.
        var abilities = 0;
        using (Game game = new())
        {
            Random hand = new(rate);
            game.Match.Ball.PlayAbilityEvent += (_, ability, _, _) => abilities += ability == Booster ? 1 : 0;
            // The users take turns. Each opens with a flight, since Ability2 is Fly for this
            // character, and rolls from then on, until a ball is in the cup.
            for (var turn = 0; !game.IsOver; turn++) game.Play(turn % 2, turn < 2 ? BaseAbility.Ability2 : BaseAbility.Ability1, hand);
            bytes = game.Bytes;
            expected = game.Turns;
        }
        Assert.True(abilities > 0);

        using Game replay = new(bytes);
        // The inner loop checks the count as well, so that a rate that does not divide it runs no
        // step too many: 100 steps at rate 3 take 33 full rounds and one of a single step.
        while (replay.Turns.Count < expected.Count)
        {
            // Pictures are independent of turns. In a faster replay there are several turns for each picture.
            replay.Match.Frame();
            for (var i = 0; i < rate && replay.Turns.Count < expected.Count; i++) replay.Turn();
        }
        expected.AssertSameAs(replay.Turns);
    }

    /// <summary>Two users, of whom only the first has played when the program ends.</summary>
    static dna.tessarunvald.game.Rejoin Interrupt(Match match)
    {
        match.Ball.CreateBallBinary(out _, out var balls);
        match.Target.CreateTargetBinary(out _, out var targets);
        match.Target.CreateTargetInfoBinary(out var target_info);
        match.Obstacle.CreateObstacleBinary(out _, out var obstacles);
        match.Wind.CreateWindBinary(out var wind);
        match.Turn.CreateTurnBinary(out var turn);
        match.RenderCup.CreateCupBinary(out var cup);
        return new()
        {
            latest_turn = new()
            {
                balls = balls, targets = targets, target_info = target_info, obstacles = obstacles, wind = wind, turn = turn, cup = cup,
            },
        };
    }

    /// <summary>
    /// Plays one turn, begins the next and takes a snapshot. The first game shoots on from there,
    /// and a second game restored from the snapshot must follow the same path with the same shot.
    /// </summary>
    [Fact]
    public void An_interrupted_game_goes_on_where_it_stopped()
    {
        dna.tessarunvald.game.Rejoin rejoin;
        Vector3 place, direction;
        List<Vector3> expected;
        using (Game game = new())
        {
            game.Play(0, BaseAbility.Ability2, new(1));
            game.Match.StartTurn();
            game.Match.Steps(1);
            // Taken before the shot, as the first game moves on afterwards to produce the expected
            // path.
            rejoin = Interrupt(game.Match);
            // Kept outside both games, because the local Shoot uses this place and direction for
            // either of them.
            game.Match.Ball.GetAimingPosition(0, out place);
            game.Match.Ball.GetAimingDirection(0, out direction);
            expected = Shoot(game.Match);
        }
        using (Game game = new())
        {
            // Has to be in place before the two calls below, which restore from it.
            game.Match.Game.dna_rajoin = rejoin;
            Assert.True(game.Match.Set.InitialLatestTurnState() && game.Match.Set.ResetLatestTurnState());
            Assert.True(game.Match.Ball.PlayStartAiming());
            game.Match.Ball.GetStrokeCountForActiveUser(out var strokes);
            // The first user has made one stroke in Play, and the turn begun before the snapshot
            // is the second.
            Assert.Equal((1, 2), (strokes, game.Match.Turn.turn));
            // Compares the positions after each step exactly, without a tolerance.
            Assert.Equal(expected, Shoot(game.Match));
            // The other user's ball has not appeared yet.
            Assert.False(game.Match.Has((States)uint.MaxValue, 1));
        }

        List<Vector3> Shoot(Match match)
        {
            match.Shoot(Match.Fly, place, direction, 0.7);
            List<Vector3> path = [];
            // The restored game never went through StartTurn of Match, so the counter is cleared
            // here; a stop counted earlier would end the path after one step.
            match.Stops = 0;
            match.Until(() =>
            {
                path.Add(match.Position());
                return match.Stops > 0 || match.Has(States.CupIn);
            });
            return path;
        }
    }

    /// <summary>
    /// Each case spoils one field of a ball that is otherwise valid. The text only names the case.
    /// </summary>
    public static TheoryData<string, Change> Impossible => new()
    {
        { "in the cup", (ref ball) => ball.now_physical.state = (States)255 },
        { "held for ever", (ref ball) => ball.state |= States.ActingToMovingPoint },
        { "an ability in a slot", (ref ball) => ball.ability.has_ability_id[1] = 12345 },
        { "a way to shoot", (ref ball) => ball.ability.base_ability[2] = 12345 },
    };

    /// <summary>
    /// Passes the record by reference, so that a case changes the caller's record, which is then
    /// written to bytes.
    /// </summary>
    public delegate void Change(ref Record ball);

    [Theory]
    [MemberData(nameof(Impossible))]
    public void A_ball_that_could_never_come_to_rest_is_not_restored(string _, Change change)
    {
        using var log = new LogLines();
        using Game game = new();
        game.Play(0, BaseAbility.Ability2, new(1));
        var rejoin = game.Match.Game.dna_rajoin = Interrupt(game.Match);
        Record ball = new()
        {
            continue_id = [], item = { used_item_ids = [], active_item_ids = [], active_item_turns = [] },
            game = { continue_ids = [], continue_token = [] },
        };
        // Decodes the snapshot of the first ball into a record whose fields can be changed.
        new com.file.BinaryImporter()
            .ImportBinary(Record.kFormat, rejoin.latest_turn.balls![0]!, (tag, stream) => Record.ReadElement(tag, stream, ref ball));
        // Writes the record back unchanged and expects it to be accepted. Without this check the
        // refusal below could come from the decoding and encoding, and not from the change.
        Assert.True(ball.ToBinary(Record.kVersion, out rejoin.latest_turn.balls[0]));
        Assert.True(game.Match.Ball.InitialLatestTurnState());
        change(ref ball);
        Assert.True(ball.ToBinary(Record.kVersion, out rejoin.latest_turn.balls[0]));
        Assert.False(game.Match.Ball.InitialLatestTurnState());
    }

    /// <summary>
    /// Spoils the settings or the snapshot in five ways, expects a refusal every time, and compares
    /// the hash of the balls at the end.
    /// </summary>
    [Fact]
    public void A_snapshot_that_does_not_fit_changes_nothing()
    {
        using var log = new LogLines();
        using Game game = new();
        game.Play(0, BaseAbility.Ability2, new(1));
        var match = game.Match;
        var rejoin = match.Game.dna_rajoin = Interrupt(match);
        var before = match.Ball.CalcHash();
        // The snapshot was taken with a capacity of 4. The value is put back after the check, so
        // that the next refusal has its own cause.
        match.Game.user.capacity_life = 3;
        Assert.False(match.Ball.InitialLatestTurnState());
        match.Game.user.capacity_life = 4;
        var grid = match.Game.level.tile_size;
        // The same idea with the size of the tiles, which also has to match the snapshot and is
        // put back.
        match.Game.level.tile_size = new(1, 1, 1);
        Assert.False(match.Ball.InitialLatestTurnState());
        match.Game.level.tile_size = grid;
        // Cuts off the last three bytes, so that the data of the first ball ends too early.
        rejoin.latest_turn.balls![0] = rejoin.latest_turn.balls[0]![..^3];
        Assert.False(match.Ball.InitialLatestTurnState());
        // Puts the bytes of a target where those of the second ball belong.
        rejoin.latest_turn.balls![1] = rejoin.latest_turn.targets![0];
        Assert.False(match.Ball.InitialLatestTurnState());
        // Leaves two entries, while Match sets the capacity for balls to 6.
        rejoin.latest_turn.balls = rejoin.latest_turn.balls[..2];
        Assert.False(match.Ball.InitialLatestTurnState());
        // A refusal must not leave half of a snapshot behind, so the hash from before the first
        // attempt still has to hold.
        Assert.Equal(before, match.Ball.CalcHash());
    }
}
