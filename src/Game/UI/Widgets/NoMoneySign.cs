using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Says on a price in money that nobody pays it here.</summary>
public sealed class NoMoneySign : Component, IEdgeSign;
