namespace Vorrelund.Tests;

public class StoreTests
{
    private static Node Card(Lobby lobby, string page, int option) => lobby.Get(page + "/Scroll View/Viewport/Content").Children[option];

    [Fact]
    public void GoldComesForAVideoWhenItsWaitIsOver()
    {
        using var lobby = new Lobby();
        lobby.Click("SystemBar/GroupButton/ButtonStore");
        lobby.Click(Card(lobby, "Recharge", 3));
        Assert.Equal("Gold purchases are not available.", lobby.Toast);

        var video = Card(lobby, "Recharge", 0);
        lobby.Click(video);
        lobby.Wait(5.1f);
        Assert.Equal([12, 0, 0xEA, 3, 5, 0, 0, 0, 0, 0, 0, 0], Assert.Single(lobby.Sent()));

        lobby.Hear(NetMessage.MSG_AD_RECORD_UPDATE, 5, (int)Utility.GetServerTime() - 30, 1);
        Assert.StartsWith("00:59:", video.Get<Text>("Price").Content);
        lobby.Click(video);
        Assert.False(lobby.Shows("Advert"));
    }

    [Theory]
    [InlineData(200, true)]
    [InlineData(199, false)]
    public void GoldIsExchangedAfterAQuestion(long gold, bool exchanged)
    {
        using var lobby = new Lobby(() => LocalPlayer.Instance.GetAccountInfo().mMoney = gold);
        lobby.Click("SystemBar/GroupButton/ButtonStore");
        lobby.Click("Store/TabGroup/TabCurrencyExchange");
        Assert.Null(GUISystem.Instance.GetEntity<GUIEntityRecharge>());
        lobby.Click(Card(lobby, "CurrencyExchange", 2));
        Assert.Equal("Exchange currency?\nYou pay: Gold ×200\nYou get: Silver ×44,000", lobby.Question);
        lobby.Click("Messagebox/Panel/ButtonOK");
        Assert.Equal(exchanged ? [Wire.Packet(NetMessage.MSG_CURRENCY_EXCHANGE, (ushort)2)] : (byte[][])[], lobby.Sent());

        lobby.Hear(NetMessage.MSG_MONEY_MODIFY, (ushort)0, 44000L);
        Assert.Equal("92,250", lobby.Text("Store/Background/Money_0/Text"));
    }

    [Fact]
    public void NoCardOffersAVideoThatTheServerWouldNotPay()
    {
        using var lobby = new Lobby();
        var cards = AdRewardDataManager.Instance.GetDataList().Values.Where(advert => !advert.mProductCode.StartsWith("battle"));
        Assert.All(cards, advert => Assert.True(advert.mLimit * advert.mShowInterval > 86400));
        Assert.All(cards, advert => Assert.Equal(advert.mProductCode.StartsWith("gold"), advert.mRewardType == 1));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheGiftPackIsBoughtOnce(bool bought)
    {
        using var lobby = new Lobby(() => LocalPlayer.Instance.GetPlayerInfo().mGiftPackPurchased = bought);
        GUISystem.Instance.OpenEntity<GUIEntityGiftPack>();
        lobby.Click("GiftPack/Panel/ButtonPurchase");
        lobby.Click("Messagebox/Panel/ButtonOK");
        Assert.Equal(bought ? (byte[][])[] : [Wire.Packet(NetMessage.MSG_GIFT_PACK_PURCHASE)], lobby.Sent());
        Assert.Equal(bought, lobby.Shows("GiftPack"));
    }

    [Fact]
    public void ElevenSkinsAreRented()
    {
        using var lobby = new Lobby();
        GUISystem.Instance.OpenEntity<GUIEntityWeaponRent>();
        Assert.Equal(11, lobby.Get("WeaponRent/Panel/Scroll View/Viewport/Content").Children.Length);
        lobby.Click("WeaponRent/Panel/ButtonYellow");
        lobby.Click("Messagebox/Panel/ButtonOK");
        lobby.AssertSent(NetMessage.MSG_WEAPON_RENT);
        Assert.False(lobby.Shows("WeaponRent"));
    }
}
