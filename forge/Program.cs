using System.Globalization;
using Vorrelund.Forge;

// forge SOURCE TARGET: turns each folder of SOURCE into the bundle of the same name in TARGET.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
return new Workshop(args[0], args[1], Console.Out).Build() ? 0 : 1;
