Console.WriteLine("The window isn't there yet.");
