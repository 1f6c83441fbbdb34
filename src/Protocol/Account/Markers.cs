using Brindlex.Table;

namespace purchase;

/// <summary>Anything that travels between the client and the logic server.</summary>
public interface IPurchaseCommand : pto.NetCommand;

public interface IRequest : IPurchaseCommand;

public interface ICallback : IPurchaseCommand;

/// <summary>The player sees that an answer is awaited.</summary>
public interface IRequestShouldShowLoading;

/// <summary>The answer that says nothing but how it went.</summary>
[Message]
public partial class Callback : ICallback;

[Message]
public partial class CommandID : IPurchaseCommand
{
    public int commandId { get; set; } = PurchaseTypes.Max;

    public AllItemValueChangeType allItemValueChangeType { get; set; }
}
