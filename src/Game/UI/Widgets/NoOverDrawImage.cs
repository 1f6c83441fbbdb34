using Brindlex.Table;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Takes touches and draws nothing.</summary>
public sealed class NoOverDrawImage : HitArea;
