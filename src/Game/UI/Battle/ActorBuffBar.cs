using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The row of buffs over an actor's head.</summary>
public sealed class ActorBuffBar : Component
{
    public void RefreshSlots(BuffContainer container)
    {
    }
}
