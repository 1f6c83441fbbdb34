/*
 * Event value that hands a single buff container to its receivers.
 */
using GameLogic;

namespace CustomEvents;

public struct BuffContainerChanged
{
    public BuffContainer container;
}
