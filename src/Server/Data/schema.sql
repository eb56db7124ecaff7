-- All tables of the server, in numbered steps. Each step runs once for each database. So never edit one that was released: add another at the end.
-- Times are in Unix seconds. Rows of tables with a column "expires" are deleted after that time.

-- Step 1

CREATE TABLE accounts (
    id TEXT PRIMARY KEY,
    -- The name that other players see.
    name TEXT NOT NULL,
    created INTEGER NOT NULL,
    -- The name to sign in with, as AccountsTable.Normalize returns it. NULL for the player of an embedded server, who only has a secret.
    login TEXT UNIQUE,
    salt BLOB,
    secret BLOB NOT NULL,
    -- The account to which this one was linked.
    joined TEXT REFERENCES accounts ON DELETE CASCADE,
    is_administrator INTEGER NOT NULL DEFAULT 0,
    is_cheater INTEGER NOT NULL DEFAULT 0,
    -- Whether the player is excluded from the leaderboards.
    is_unranked INTEGER NOT NULL DEFAULT 0
) WITHOUT ROWID;
CREATE INDEX accounts_secret ON accounts (secret);
CREATE INDEX accounts_joined ON accounts (joined);

CREATE TABLE sessions (
    -- The hash of the session token.
    token BLOB PRIMARY KEY,
    user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
    expires INTEGER NOT NULL
) WITHOUT ROWID;
CREATE INDEX sessions_user ON sessions (user);

CREATE TABLE link_codes (
    user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
    code TEXT NOT NULL UNIQUE,
    expires INTEGER NOT NULL
) WITHOUT ROWID;

-- The newest save of each player.
CREATE TABLE saves (
    user TEXT PRIMARY KEY NOT NULL REFERENCES accounts ON DELETE CASCADE,
    game_version TEXT NOT NULL,
    level INTEGER NOT NULL,
    town TEXT NOT NULL,
    state TEXT NOT NULL,
    device TEXT NOT NULL,
    pushed INTEGER NOT NULL,
    payload BLOB NOT NULL
);

CREATE TABLE profiles (
    user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
    level INTEGER NOT NULL,
    -- A JSON object.
    data TEXT NOT NULL,
    -- When the player was last active.
    seen INTEGER NOT NULL
) WITHOUT ROWID;

-- Each friendship and each request has a row for both players.
CREATE TABLE friendships (
    user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
    other TEXT NOT NULL,
    -- An EGameFriendStatus.
    status INTEGER NOT NULL,
    since INTEGER NOT NULL,
    PRIMARY KEY (user, other)
) WITHOUT ROWID;
CREATE INDEX friendships_other ON friendships (other);

CREATE TABLE friend_codes (
    user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
    code TEXT NOT NULL UNIQUE
) WITHOUT ROWID;

CREATE TABLE gifts (
    id TEXT PRIMARY KEY,
    sender TEXT NOT NULL,
    receiver TEXT NOT NULL,
    type TEXT NOT NULL,
    created INTEGER NOT NULL,
    expires INTEGER NOT NULL,
    redeemed INTEGER NOT NULL DEFAULT 0
) WITHOUT ROWID;
CREATE INDEX gifts_sender ON gifts (sender, receiver);
CREATE INDEX gifts_receiver ON gifts (receiver, sender);

-- The islands of each player as visitors see them.
CREATE TABLE visits (
    user TEXT PRIMARY KEY NOT NULL REFERENCES accounts ON DELETE CASCADE,
    game_version TEXT NOT NULL,
    data_version INTEGER NOT NULL,
    town TEXT NOT NULL,
    islands BLOB NOT NULL
);

CREATE TABLE visitors (
    user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
    visitor TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
    has_liked INTEGER NOT NULL,
    PRIMARY KEY (user, visitor)
) WITHOUT ROWID;
CREATE INDEX visitors_visitor ON visitors (visitor);

CREATE TABLE scores (
    user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
    level INTEGER NOT NULL,
    gold INTEGER NOT NULL,
    silver INTEGER NOT NULL,
    bronze INTEGER NOT NULL,
    total INTEGER NOT NULL
) WITHOUT ROWID;
CREATE INDEX scores_total ON scores (total);

CREATE TABLE event_scores (
    user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
    event INTEGER NOT NULL,
    level INTEGER NOT NULL,
    score INTEGER NOT NULL,
    expires INTEGER NOT NULL,
    PRIMARY KEY (user, event)
) WITHOUT ROWID;
CREATE INDEX event_scores_score ON event_scores (event, score);

-- The ids of the older game API, which players have without an account.
CREATE TABLE players (id INTEGER PRIMARY KEY AUTOINCREMENT, key BLOB NOT NULL);

-- The email addresses of players who want the newsletter.
CREATE TABLE readers (
    player INTEGER PRIMARY KEY REFERENCES players ON DELETE CASCADE,
    email TEXT NOT NULL,
    -- The account that was signed in; NULL if there was none.
    account TEXT REFERENCES accounts ON DELETE CASCADE
);
CREATE INDEX readers_account ON readers (account);

-- What games report: analytics events, errors and hangs, the players' consent to analytics, and how often advertisements were seen.
CREATE TABLE analytics (
    expires INTEGER NOT NULL,
    time INTEGER NOT NULL,
    name TEXT NOT NULL,
    player TEXT NOT NULL,
    parameters TEXT NOT NULL,
    user TEXT NOT NULL,
    device TEXT NOT NULL,
    app TEXT NOT NULL
);
CREATE INDEX analytics_expires ON analytics (expires);
CREATE TABLE reports (
    expires INTEGER NOT NULL, kind TEXT NOT NULL, version TEXT NOT NULL, screens TEXT NOT NULL, text TEXT NOT NULL, machine TEXT NOT NULL);
CREATE TABLE consents (
    expires INTEGER NOT NULL, answered INTEGER NOT NULL, given INTEGER NOT NULL, install TEXT NOT NULL, ids TEXT NOT NULL, terms INTEGER NOT NULL);
CREATE TABLE promotion (expires INTEGER NOT NULL, kind TEXT NOT NULL, id INTEGER NOT NULL, views INTEGER NOT NULL, clicks INTEGER NOT NULL);

-- These columns don't refer to accounts, because older versions had friends without one.
CREATE TRIGGER accounts_deleted AFTER DELETE ON accounts BEGIN
    DELETE FROM friendships WHERE other = OLD.id;
    DELETE FROM gifts WHERE OLD.id IN (sender, receiver);
END;

-- When an account is linked to another one, its friends and gifts move to that one.
CREATE TRIGGER accounts_joined AFTER UPDATE OF joined ON accounts BEGIN
    DELETE FROM friendships WHERE (user = NEW.id AND other = NEW.joined) OR (user = NEW.joined AND other = NEW.id);
    -- If a player is a friend of one account and has a request with the other, the friendship replaces the request.
    DELETE FROM friendships WHERE status <> 3 AND (
        (user = NEW.joined AND other IN (SELECT other FROM friendships WHERE user = NEW.id AND status = 3))
        OR (other = NEW.joined AND user IN (SELECT other FROM friendships WHERE user = NEW.id AND status = 3)));
    UPDATE OR IGNORE friendships SET user = NEW.joined WHERE user = NEW.id;
    UPDATE OR IGNORE friendships SET other = NEW.joined WHERE other = NEW.id;
    DELETE FROM friendships WHERE NEW.id IN (user, other);

    UPDATE gifts SET receiver = NEW.joined WHERE receiver = NEW.id;
    UPDATE gifts SET sender = NEW.joined WHERE sender = NEW.id;
    DELETE FROM gifts WHERE sender = receiver;

    DELETE FROM profiles WHERE user = NEW.id;
    DELETE FROM visits WHERE user = NEW.id;
    DELETE FROM visitors WHERE NEW.id IN (user, visitor);
    DELETE FROM scores WHERE user = NEW.id;
    DELETE FROM event_scores WHERE user = NEW.id;
END;

-- Step 2

-- Whose reports these are: the installation, as in the table consents, and the id in the table players. Both are empty if they aren't known.
ALTER TABLE reports ADD install TEXT NOT NULL DEFAULT '';
ALTER TABLE reports ADD player TEXT NOT NULL DEFAULT '';

-- Step 3

-- When the account was linked to another one; 0 if that isn't known.
ALTER TABLE accounts ADD linked INTEGER NOT NULL DEFAULT 0;
