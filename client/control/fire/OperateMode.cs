namespace Vorrelund;

/// <summary>
/// What pressing, pulling and releasing the fire stick do with the item in hand. A mode lives from one change of weapon to the next.
/// </summary>
public abstract class OperateMode(OperatorPanel panel)
{
    /// <summary>The square of the shortest pull that shows a direction.</summary>
    private const float InputThresher = 1;

    protected readonly OperatorPanel mHandler = panel;
    protected readonly LocalController mController = panel.GetController();
    protected readonly Unit mUnit = panel.GetUnit();

    public static OperateMode Create(OperatorPanel panel, Item? weapon) => weapon switch
    {
        ItemThrowable => new ThrowableMode(panel),
        ItemConsumable => new ConsumableMode(panel),
        ItemGun gun when gun.GetSubType() == (int)GunType.GT_RPG => new RPGMode(panel),
        ItemGun gun when gun.GetSubType() == (int)GunType.GT_SNIPER_RIFLE
            => (FireMode)gun.GetData().mFireMode == FireMode.FM_AUTOMATIC ? new AutoSniperMode(panel) : new SniperMode(panel),
        _ => new NormalMode(panel),
    };

    public virtual void Enter() { }
    public virtual void Exit() { }

    /// <summary>Called every frame while the stick is shown, before OnPointerMove.</summary>
    public virtual void Update(float deltaTime) { }

    public virtual void OnPointerDown() { }
    public virtual void OnPointerUp() { }

    /// <summary>Called every frame while the stick is held, with the pull from the middle of its ring.</summary>
    public virtual void OnPointerMove(Vector2 input) { }

    /// <summary>Called when the stick is hidden. If a finger held it, that ends what it began, without a shot.</summary>
    public virtual void OnHidden(bool held) { }

    protected void FacePull(Vector2 input)
    {
        if (input.LengthSquared() > InputThresher) mUnit.SetFaceDirection(CameraController.ConvertScreenDirectionToWorld(input));
    }

    /// <summary>Keeps the move stick from turning the unit for a moment.</summary>
    protected void KeepFacing() => mController.EnterControllState(LocalController.ControllState.Firing);
}

/// <summary>A consumable is used from its quick slot; the fire stick is hidden meanwhile.</summary>
public class ConsumableMode(OperatorPanel panel) : OperateMode(panel);
