/*
 * Serves as an abstract monster state machine whose own combo lookup yields null.
 */
namespace GameLogic;
public abstract class MonsterStrategyEx2FSM : MonsterStateMachine { public State TryGetNextCombo() => null; }
