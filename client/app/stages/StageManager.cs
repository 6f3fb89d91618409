namespace Vorrelund;

public class StageManager
{
    public static StageManager Instance => Game.Current.Single<StageManager>();

    private Stage? mCurrentStage;

    public Stage? GetCurrentStage() => mCurrentStage;

    /// <summary>Leaves the current stage and enters a new one, also if both are of one kind.</summary>
    public T SetCurrentStage<T>() where T : Stage, new()
    {
        LeaveCurrentStage();
        var stage = new T();
        mCurrentStage = stage;
        stage.Enter();
        return stage;
    }

    public void LeaveCurrentStage()
    {
        mCurrentStage?.Leave();
        mCurrentStage = null;
    }

    public void Update(float deltaTime) => mCurrentStage?.Update(deltaTime);
    public void LateUpdate(float deltaTime) => mCurrentStage?.LateUpdate(deltaTime);
    public void FixedUpdate(float deltaTime) => mCurrentStage?.FixedUpdate(deltaTime);
    public void Shutdown() => LeaveCurrentStage();
}
