using GameLogic;

namespace Brindlex;

/// <summary>Chips let one player pay less than another.</summary>
internal static class PriceTag
{
    /// <summary>It stands so far below its thing.</summary>
    public const float Depth = 0.42f;

    /// <summary>Whose price stands there: of several at one device his who is about to buy.</summary>
    public static Player ReaderOf(InteractableDungeonUnit goods)
    {
        var game = GameLogic.GameManager.Instance;
        if (game.IsLocalMultiPlay)
        {
            foreach (var player in game.allPlayers)
            {
                if (player.InteractItem == goods && RewiredInputManager.Plays(player) && player.CanTriggerUnitInCurrentState(goods))
                {
                    return player;
                }
            }
        }

        return game.GetLocalPlayer();
    }
}
