using GameLogic;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Rooms;

public sealed class LessonTests : ChapterTest
{
    [Fact]
    public void WhoeverIsBeingToldSomethingIsNotHurt()
    {
        StartLessons();
        Until(static () => TutorialManager.IsTalking);
        Assert.False(CanBeHurt());

        TutorialManager.AskToContinue();
        Until(static () => !TutorialManager.IsTalking);
        Assert.False(CanBeHurt());
        Until(CanBeHurt);
    }

    private static bool CanBeHurt()
    {
        var before = Hero.Attr.Hp;
        var hit = AttackInfo.Default(default);
        (hit.damage, hit.isTrueDamage) = (new Damage(Hero, Hero) { value = 1 }, true);
        Hero.ReceiveDamage(hit);
        return Hero.Attr.Hp < before;
    }
}
