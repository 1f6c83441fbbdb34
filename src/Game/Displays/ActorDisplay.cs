using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The picture of something that lives.</summary>
public class ActorDisplay : DungeonUnitDisplay
{
    public new Actor Entity => base.Entity as Actor;
}
