using Harborside.Reminder;

// Only the game starts this program: with its data folder, its own file, and the arguments for it.
if (args is not [var folder, var game, .. var arguments])
    return 2;
new Reminder(folder, game, arguments).Run();
return 0;
