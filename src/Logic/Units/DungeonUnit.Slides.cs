using CustomEvents;

namespace GameLogic;

// A blow puts a unit elsewhere within a single frame. What is seen is a push: its picture slides there, with all that hangs on it.
public partial class DungeonUnit
{
    /// <summary>All ways by which it has slid.</summary>
    private LSVector2 slid;

    /// <summary>On whom it hangs, and how far that one had slid when it was put beside him.</summary>
    private (DungeonUnit Unit, LSVector2 Slid) bearer;

    /// <summary>For whoever has just moved it so far at once.</summary>
    public void Slide(LSVector2 way)
    {
        if (way != LSVector2.zero)
        {
            slid += way;
            InvokeEvent(new UnitSlide { way = way });
        }
    }

    /// <summary>For whoever puts it beside another in each frame, when he has done so.</summary>
    public void SlideWith(DungeonUnit other)
    {
        var way = other == bearer.Unit ? other.slid - bearer.Slid : LSVector2.zero;
        bearer = (other, other.slid);
        Slide(way);
    }
}
