Console.WriteLine("Harborside");
