using Harborside.Reminder;

// Only the game starts this.
if (args is not [var folder, var game, .. var arguments])
    return 2;
new Reminder(folder, game, arguments).Run();
return 0;
