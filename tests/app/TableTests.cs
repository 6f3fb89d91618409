namespace Vorrelund.Tests;

public class TableTests
{
    private class Sample(Row row)
    {
        public readonly uint mKind = row.U32();
        public readonly float mWeight = row.Float();
        public readonly string mModel = row.Skip().Name();
        public readonly int[] mPrices = row.Many(row.U16(), row => row.Int32());
        public readonly bool mSold = row.SkipEmpty().Flag();
    }

    private class Samples() : DataTable<Samples, uint, Sample>("A sample with the same kind ", row => new(row), sample => sample.mKind);

    [Fact]
    public void ARecordReadsItsColumnsInOrder()
    {
        using var game = Game.Start();
        Assert.True(Samples.Instance.Load("7 -1.5e1\tunread crate 2 -3 4\t\t1\t\r\n\r\n8 0.25   0 0"));

        var crate = Samples.Instance.GetData(7)!;
        Assert.Equal((-15, "crate", true), (crate.mWeight, crate.mModel, crate.mSold));
        Assert.Equal([-3, 4], crate.mPrices);
        Assert.Equal("", Samples.Instance.GetData(8)!.mModel);
        Assert.Null(Samples.Instance.GetData(9));
        Assert.Empty(Log.Problems);
    }

    [Theory]
    [InlineData("+7 1 x crate 0 0", "Sample, line 2, column 0: \"+7\" is no whole number from 0 to 4294967295")]
    [InlineData("4294967296 1 x crate 0 0", "Sample, line 2, column 0: \"4294967296\" is no whole number from 0 to 4294967295")]
    [InlineData(" 7 1 x crate 0 0", "Sample, line 2, column 0: \"\" is no whole number from 0 to 4294967295")]
    [InlineData("7 1,5 x crate 0 0", "Sample, line 2, column 1: \"1,5\" is no decimal number")]
    [InlineData("7 NaN x crate 0 0", "Sample, line 2, column 1: \"NaN\" is no decimal number")]
    [InlineData("7 1e99 x crate 0 0", "Sample, line 2, column 1: \"1e99\" is no decimal number")]
    [InlineData("7 1 x crate 3 1 2", "Sample, line 2: column 7 is missing")]
    public void ABrokenRowIsNamedAndTheRowsBeforeItStay(string row, string message)
    {
        using var game = Game.Start();
        var text = $"1 1 x first 0 0\n{row}\n3 1 x third 0 0";
        Assert.Equal(message, Assert.Throws<FormatException>(() => Samples.Instance.Load(text)).Message);
        Assert.False(Samples.Instance.IsLoaded());
        Assert.Equal([1u], Samples.Instance.GetDataList().Keys);

        Assert.Throws<FormatException>(() => Samples.Instance.Load(text));
        Assert.Empty(Log.Problems);      // the first row is no duplicate of itself
    }

    [Fact]
    public void ALaterRowTakesThePlaceOfAnEarlierOne()
    {
        using var game = Game.Start();
        Samples.Instance.Load("5 1 x old 0 0\n6 1 x other 0 0\n5 2 x new 0 0");
        Assert.Equal(["new", "other"], Samples.Instance.GetDataList().Values.Select(sample => sample.mModel));
        Assert.Equal(["warning: A sample with the same kind 5 already exists, will overwrite it with the new value."], Log.Problems);
    }

    [Fact]
    public void TheServerListHasCommentsAndTakesWholeFields()
    {
        using var game = Game.Start();
        ServerDataManager.Instance.Load("// id\taddress\tport\n2\ttoo short\n1\tour server\t9000\tunread\n");
        Assert.Equal(("our server", 9000), ServerDataManager.Instance.GetLoginServer());
        Assert.Equal("ServerData, line 1, column 2: \"9000 old\" is no whole number from -2147483648 to 2147483647",
            Assert.Throws<FormatException>(() => ServerDataManager.Instance.Load("3\there\t9000 old")).Message);
    }

    [Fact]
    public void TextsBreakTheirLinesAndMissingOnesShowTheirNumber()
    {
        using var game = Game.Start();
        TextDataManager.Instance.Load("10078\tOK\n12\tone\\ntwo\tthree\n13\t{0} of {1}\n14\t{2}\n");
        Assert.Equal("one\ntwo\tthree", Utility.GetText(12));
        Assert.Equal("0.35 of 7", Utility.GetText(13, 0.15f + 0.2f, 7));
        Assert.Equal(("99", null), (TextDataManager.Instance.GetData(99, true), TextDataManager.Instance.GetData(99, false)));
        Assert.Empty(Log.Problems);

        Assert.Equal("{2}", Utility.GetText(14, "only one"));
        Assert.Single(Log.Problems);

        Assert.Equal("15999 15999", $"{Utility.GetText(15999)} {Utility.GetText(15999)}");
        Assert.EndsWith("has no text 15999", Assert.Single(Log.Problems.Skip(1)));
    }

    [Fact]
    public void BlockedWordsAreFoundLetterByLetter()
    {
        using var game = Game.Start();
        Assert.True(BlockedTextDataManager.Instance.IsValid("a.b"));
        BlockedTextDataManager.Instance.Load("a.b\t evil \t\n\nrude");
        Assert.False(BlockedTextDataManager.Instance.IsValid("xA.By"));
        Assert.True(BlockedTextDataManager.Instance.IsValid("a-b"));
        Assert.Equal("an **** **** word, ****", BlockedTextDataManager.Instance.Filter("an Evil RUDE word, a.b"));
    }
}
