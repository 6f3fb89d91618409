namespace Vorrelund;

/// <summary>Buys one premium chest, or ten.</summary>
public class GUIEntityChestPurchase : GUIEntity, GUIEntitySystemBar.IScreen
{
    private const float FadeTime = 0.1f;

    private ChestData mChest = null!;
    private ChestPurchaseBatch mBatch = ChestPurchaseBatch.CPB_COUNT;
    private TweenRunner mTweenRunner = null!;

    public override void Initialise()
    {
        Open("ChestPurchase");
        mTweenRunner = new TweenRunner(mWindow);
        foreach (var batch in Batches) GetGroup(batch).AddButton("Toggle", () => HandleBatchToggleClicked(batch));
        AddButton("Panel/ButtonOK", HandleButtonOKClicked);
        AddButton("Panel/ButtonCancel", Close);
        AddButton("Panel/ButtonClose", Close);
    }

    public void SetData(ChestData chest)
    {
        (mChest, mBatch) = (chest, ChestPurchaseBatch.CPB_ONE);
        SetText("Panel/Title", chest.mName);
        foreach (var batch in Batches) GetGroup(batch).SetPicture("Chest", chest.mIcon);
        Refresh(instant: true);
    }

    public void Refresh(bool instant)
    {
        mTweenRunner.StopTween();
        foreach (var batch in Batches) GetGroup(batch).Get("Toggle/Icon").Opacity = batch == mBatch && instant ? 1 : 0;
        var mark = GetGroup(mBatch).Get("Toggle/Icon");
        if (!instant) mTweenRunner.StartTween(new EaseTween(0, 1, FadeTime, value => mark.Opacity = value));

        var price = GUIEntityChest.GetPrice(mChest, mBatch);
        SetPicture("Panel/CostGroup/Currency", Utility.GetCurrencyIcon(price.Currency));
        SetText("Panel/CostGroup/Cost", price.Amount.ToText("N0"));
    }

    public void HandleBatchToggleClicked(ChestPurchaseBatch batch)
    {
        if (batch == mBatch) return;
        mBatch = batch;
        Refresh(instant: false);
    }

    public void HandleButtonOKClicked()
    {
        GUIEntityChest.Purchase(mChest, mBatch);
        Close();
    }

    private static ChestPurchaseBatch[] Batches => [ChestPurchaseBatch.CPB_ONE, ChestPurchaseBatch.CPB_TEN];

    private Node GetGroup(ChestPurchaseBatch batch) => mWindow.Get($"Panel/BatchGroup_{(int)batch}");
}
