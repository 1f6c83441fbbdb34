using System.Linq;
using pto;

namespace GameLogic;

/// <summary>Players at one device share its picture, and nobody walks out of it. How much it shows comes by a command, so that a battle runs the same without a camera.</summary>
public static class LocalMultiPlayManager
{
    private static readonly FP smallestMovement = 0.0001f;

    /// <summary>What every window shows, whatever its shape: until the device has told of its own, on every floor.</summary>
    private static readonly LSVector2 smallestHalfView = new(7.3f, 4);

    /// <summary>
    /// From whoever came first to those after him, aside and on: beside his way, since he may walk on, and not behind him, since
    /// who rests in the doorway wants to get on.
    /// </summary>
    private static readonly LSVector2[] besideFirst = [LSVector2.zero, new(0.7f, 0), new(-0.7f, 0), new(-0.7f, 0.7f)];

    /// <summary>Between the copies of a thing that there is for each player.</summary>
    private static readonly FP copiesApart = 0.55f;

    public static void ResetView() => (GameManager.Instance.sharedHalfView, GameManager.Instance.playersAtDevice) = (smallestHalfView, 0);

    public static void SetView(CSharedView view)
    {
        var game = GameManager.Instance;
        game.sharedHalfView = new LSVector2(LSMath.Max(smallestHalfView.x, (FP)view.halfWidth / 100), LSMath.Max(smallestHalfView.y, (FP)view.halfHeight / 100));
        game.playersAtDevice = view.players;
        game.SetupMonsterAttrRate();
    }

    /// <summary>Called into a room or come by one portal, nobody stands inside another: nobody could tell who is whose.</summary>
    public static void StepApart(Player player)
    {
        var (room, place) = (player.Scene, player.Position);
        var wayIn = room.doors.MinBy(door => LSVector2.Distance(door.Position, place))?.Data.direction.ToVector() ?? LSVector2.up;
        var apart = besideFirst[(player.PlayerIndex - room.players[0].PlayerIndex) & 3];
        player.FootMove(new LSVector2(wayIn.y, wayIn.x) * apart.x + wayIn * apart.y, true);
    }

    /// <summary>Online each sees only his own copy. At one device all lie there, two and two, so that none hides another.</summary>
    /// <param name="player">-1 for what there is once.</param>
    public static LSVector2 PlaceCopy(LSVector2 place, int player) => player >= 0 && GameManager.Instance.IsLocalMultiPlay
        ? place + new LSVector2(player % 2 - FP.Half, player / 2) * copiesApart
        : place;

    /// <summary>
    /// Shortens a player's movement at the edge of the picture; along the edge and back it is free. Who is still in another room holds
    /// nobody back: whoever leads the way has to get out of the doorway before it shuts, and the others are called there.
    /// </summary>
    public static void AdjustDeltaMovement(DungeonUnit walker, ref LSVector2 movement)
    {
        if (LSMath.Abs(movement.x) <= smallestMovement && LSMath.Abs(movement.y) <= smallestMovement)
        {
            return;
        }

        var position = walker.Position;
        var (min, max) = (position, position);
        foreach (var player in walker.Scene.players)
        {
            min = new LSVector2(LSMath.Min(min.x, player.Position.x), LSMath.Min(min.y, player.Position.y));
            max = new LSVector2(LSMath.Max(max.x, player.Position.x), LSMath.Max(max.y, player.Position.y));
        }

        var middle = (min + max) / 2;
        var half = GameManager.Instance.sharedHalfView;
        movement = new LSVector2(Shorten(position.x, movement.x, middle.x, half.x), Shorten(position.y, movement.y, middle.y, half.y));
    }

    /// <summary>Whoever is outside already is not pulled back, only kept from going farther.</summary>
    private static FP Shorten(FP position, FP movement, FP middle, FP half)
    {
        var allowed = LSMath.Clamp(position + movement, middle - half, middle + half) - position;
        return movement > FP.Zero ? LSMath.Clamp(allowed, FP.Zero, movement) : LSMath.Clamp(allowed, movement, FP.Zero);
    }
}
