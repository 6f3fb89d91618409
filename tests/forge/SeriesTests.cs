using Vorrelund.Forge;

namespace Vorrelund.Tests;

public class SeriesTests
{
    [Theory]
    [InlineData("gui/Logo.svg", "a {0:b|c}", "gui/Logo.svg: a {0:b|c}")]
    [InlineData("gui/Coin_{5-7}.svg", "{0:red|green|blue} {0:1>2}", "gui/Coin_5.svg: red 1, gui/Coin_6.svg: green 1.5, gui/Coin_7.svg: blue 2")]
    [InlineData("Badge_{0-1}_{1-2}.svg", "{1:x|y}{0:0>9}", "Badge_0_1.svg: x0, Badge_0_2.svg: y0, Badge_1_1.svg: x9, Badge_1_2.svg: y9")]
    [InlineData("{Red,Blue}_{,Old_}1.svg", "{0:r|b}{1:n|o}", "Red_1.svg: rn, Red_Old_1.svg: ro, Blue_1.svg: bn, Blue_Old_1.svg: bo")]
    [InlineData("Light_{0-4}.svg", "{0:0>8>0}", "Light_0.svg: 0, Light_1.svg: 4, Light_2.svg: 8, Light_3.svg: 4, Light_4.svg: 0")]
    public void OneDrawingMakesManyPictures(string path, string text, string expected)
        => Assert.Equal(expected, string.Join(", ", Series.Of(path, text).Select(picture => $"{picture.Path}: {picture.Text}")));
}
