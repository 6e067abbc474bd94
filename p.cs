// Prints how culture-sensitive searches treat line breaks and an invisible character, then the
// culture's name.
System.Console.WriteLine("abc{d".IndexOf("\n{"));
System.Console.WriteLine("ab\r\nc{d".IndexOf("\n"));
System.Console.WriteLine("\u200Btemp:x".StartsWith("temp:"));
System.Console.WriteLine("abc".EndsWith("\u200B"));
System.Console.WriteLine(System.Globalization.CultureInfo.CurrentCulture.Name+"|");
