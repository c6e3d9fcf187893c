Console.WriteLine("The local server isn't there yet.");
