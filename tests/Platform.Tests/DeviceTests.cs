using System.Globalization;

namespace Platform.Tests;

public class DeviceTests
{
    [Theory]
    [InlineData("en-US", "English")]
    [InlineData("pt-BR", "Portuguese")]
    [InlineData("el", "Greek")]
    [InlineData("nb-NO", "Norwegian")]
    [InlineData("sr-Latn-RS", "SerboCroatian")]
    [InlineData("zh-TW", "ChineseTraditional")]
    [InlineData("zh-CN", "ChineseSimplified")]
    [InlineData("cy-GB", "Unknown")]
    [InlineData("", "Unknown")]
    public void Languages_have_the_names_that_the_back_end_knows(string culture, string name)
    {
        var usual = CultureInfo.CurrentUICulture;
        CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo(culture);
        try { Assert.Equal(name, Device.Language); }
        finally { CultureInfo.CurrentUICulture = usual; }
    }
}
