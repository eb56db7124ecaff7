Console.WriteLine("Studio");
