using System.Collections;

namespace Vorrelund.Tests;

public class StateMachineTests
{
    [Fact]
    public void TwoDelaysOfNothingTakeSixSteps()
    {
        using var game = Game.Start();
        var machine = new StateMachine();
        machine.PushState(UtilityStates.Delay(0));
        machine.PushState(UtilityStates.Delay(0));
        for (int i = 0; i < 6; i++)
        {
            Assert.True(machine.Busy());
            machine.Update();
        }
        Assert.True(machine.Idle());
    }

    [Fact]
    public void AStateRunsOthersAndWaitsForAnAnswer()
    {
        var machine = new StateMachine();
        var done = new List<object?>();
        machine.PushState(Asking());
        for (int i = 0; i < 20; i++) machine.Update();
        Assert.Equal(["inner", "asked"], done);

        machine.Resume("x", "y");
        for (int i = 0; i < 20; i++) machine.Update();
        Assert.Equal(["inner", "asked", "x", "y", null], done);

        IEnumerable Asking()
        {
            yield return Inner();
            done.Add("asked");
            yield return StateMachine.InnerState.Pause;
            for (int i = 0; i < 3; i++) done.Add(machine.PopUserData());
        }

        IEnumerable Inner()
        {
            yield return null;
            done.Add("inner");
        }
    }

    [Fact]
    public void AStateMayClearTheMachineAndStartAnother()
    {
        var machine = new StateMachine();
        bool second = false;
        machine.PushState(Restarting());
        for (int i = 0; i < 5; i++) machine.Update();
        Assert.True(second && machine.Idle());

        IEnumerable Restarting()
        {
            machine.Clear();
            machine.PushState(Second());
            yield return Restarting();
        }

        IEnumerable Second()
        {
            second = true;
            yield break;
        }
    }
}
