/*
 * Maps players, feature states, credentials and repeated calls to rows of one `Database`. Secrets
 * and calls are hashed before they reach a query, so a lookup hashes its argument and compares
 * hashes. Strings are bound as blobs, which is why the queries cast them wherever a column holds
 * text. The methods open no transaction themselves: a caller that needs several changes to apply
 * together wraps them in `Transact`.
 */
#include "localserver/store/PlayerStore.h"

#include "engine/core/Base64.h"
#include "engine/core/Text.h"
#include "engine/wire/Json.h"
#include "framework/crypto/CryptoManager.h"

#include <openssl/sha.h>

namespace LocalServer {
namespace {

// Records are JSON by field name, so they survive changes to the order of fields in the protocol.
constexpr Database::Sql Version1 = R"(
    CREATE TABLE players(
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        login_token BLOB UNIQUE,
        session BLOB UNIQUE,
        record TEXT NOT NULL);
    CREATE TABLE answers(
        number INTEGER PRIMARY KEY AUTOINCREMENT,
        call BLOB UNIQUE NOT NULL,
        body BLOB NOT NULL,
        base BLOB NOT NULL);
)";

// The new `answers` table has other columns, and the answers kept until then are dropped with the
// old one.
constexpr Database::Sql Version2 = R"(
    CREATE TABLE states(
        owner INTEGER NOT NULL,
        key TEXT NOT NULL,
        state TEXT NOT NULL,
        PRIMARY KEY(owner, key));
    DROP TABLE answers;
    CREATE TABLE answers(
        number INTEGER PRIMARY KEY AUTOINCREMENT,
        call BLOB UNIQUE NOT NULL,
        answer BLOB NOT NULL);
)";

// Devices find their account by the server's id, so each copy of an older file gets the same one, such as a backup.
constexpr Database::Sql Version3 = R"(
    CREATE TABLE server(id TEXT NOT NULL);
    INSERT INTO server VALUES(coalesce(
        (SELECT substr(lower(hex(login_token)), 1, 32) FROM players WHERE login_token NOT NULL ORDER BY id LIMIT 1),
        lower(hex(randomblob(16)))));
)";

constexpr int KeptAnswers = 1000;

// 24 random bytes become 32 characters of Base64.
std::string MakeSecret() { return ToBase64Url(Zarodor::Crypto::RandomBytes(24)); }

/// Secrets are long and random, so a plain hash is sufficient.
std::string Hash(std::string_view secret) {
    // The raw 32 bytes, not hex digits, which suits the BLOB columns.
    std::string hash(SHA256_DIGEST_LENGTH, '\0');
    SHA256(reinterpret_cast<const unsigned char*>(secret.data()), secret.size(),
           reinterpret_cast<unsigned char*>(hash.data()));
    return hash;
}

// The prefix makes the key differ from `Hash(call)`, which is stored beside the answer and would
// otherwise be the key itself.
Zarodor::Crypto::CryptoManager CipherOf(std::string_view call) { return {Hash("key:" + std::string(call)), {}}; }

// Returns the view it was given, so a temporary argument must last until the statement has run, as
// it does within a single call of `Run`.
std::string_view CheckText(std::string_view json) {
    if (RepairUtf8(json) != json)
        throw InvalidText("a text is not valid UTF-8");
    return json;
}

// Owns the run, so the statement is reset once the integer has been read.
std::optional<int64_t> FirstInteger(Database::Rows rows) {
    return rows.Next() ? std::optional(rows.Integer(0)) : std::nullopt;
}

} // namespace

// The position in this list is the version number that the file records, so a new step belongs at
// the end.
PlayerStore::PlayerStore(const std::filesystem::path& file) : _database(file, {Version1, Version2, Version3}) {}

std::string PlayerStore::ServerId() {
    auto rows = _database.Select("SELECT id FROM server");
    // Not checked, because `Version3` inserted the single row.
    rows.Next();
    return rows.Bytes(0);
}

// Four random bytes add eight hex digits: "ab12" may become "ab12-0f3c9a7e". A further call
// appends another such part.
void PlayerStore::BecomeCopy() { _database.Run("UPDATE server SET id = id || '-' || lower(hex(randomblob(4)))"); }

bool PlayerStore::IsEmpty() { return !_database.Select("SELECT 1 FROM players").Next(); }

int64_t PlayerStore::Add() {
    // A successful insert returns its row and a failed one throws, so the optional is never empty
    // here. AUTOINCREMENT counts from 1 and does not reuse the ids of removed players, which keeps
    // `Everybody` free.
    return *FirstInteger(_database.Select("INSERT INTO players(record) VALUES('{}') RETURNING id"));
}

void PlayerStore::Remove(int64_t id) {
    _database.Run("DELETE FROM players WHERE id = ?", id);
    // No foreign key ties the states to their player, so they need a statement of their own.
    _database.Run("DELETE FROM states WHERE owner = ?", id);
}

bool PlayerStore::Contains(int64_t id) { return _database.Select("SELECT 1 FROM players WHERE id = ?", id).Next(); }

PlayerRecord PlayerStore::Load(int64_t id) {
    auto rows = _database.Select("SELECT record FROM players WHERE id = ?", id);
    if (!rows.Next())
        throw Error("there is no player " + std::to_string(id));
    return FromJson<PlayerRecord>(rows.Bytes(0));
}

void PlayerStore::Save(int64_t id, const PlayerRecord& player) {
    // Changes an existing row only: for an unknown id it stores nothing and does not throw.
    _database.Run("UPDATE players SET record = CAST(? AS TEXT) WHERE id = ?", CheckText(ToJson(player)), id);
}

// ---- feature states

std::string PlayerStore::LoadState(int64_t owner, std::string_view key) {
    // SQLite never treats a blob as equal to a text, so without the cast no key would be found.
    auto rows = _database.Select("SELECT state FROM states WHERE owner = ? AND key = CAST(? AS TEXT)", owner, key);
    return rows.Next() ? rows.Bytes(0) : std::string();
}

void PlayerStore::SaveState(int64_t owner, std::string_view key, std::string_view json) {
    // The primary key of owner and key makes this overwrite the earlier state.
    _database.Run("REPLACE INTO states VALUES(?, CAST(? AS TEXT), CAST(? AS TEXT))", owner, key, CheckText(json));
}

// ---- credentials

std::string PlayerStore::MakeLoginToken(int64_t id) {
    std::string token = MakeSecret();
    // Only the hash is kept, so the token cannot be read back later, and the previous one stops
    // matching at once.
    _database.Run("UPDATE players SET login_token = ? WHERE id = ?", Hash(token), id);
    // Call this within `Transact`: the flag takes effect at the next `Commit`, and outside a
    // transaction the update would already be committed.
    _database.KeepOnDisk(); // without it, the device could never log in again
    return token;
}

std::optional<int64_t> PlayerStore::FindByLoginToken(std::string_view token) {
    return FirstInteger(_database.Select("SELECT id FROM players WHERE login_token = ?", Hash(token)));
}

std::string PlayerStore::OpenSession(int64_t id) {
    std::string session = MakeSecret();
    _database.Run("UPDATE players SET session = ? WHERE id = ?", Hash(session), id);
    return session;
}

std::optional<int64_t> PlayerStore::FindBySession(std::string_view session) {
    return FirstInteger(_database.Select("SELECT id FROM players WHERE session = ?", Hash(session)));
}

// ---- answers

std::optional<std::string> PlayerStore::FindAnswer(std::string_view call) {
    auto rows = _database.Select("SELECT answer FROM answers WHERE call = ?", Hash(call));
    // The row alone is not enough to decrypt the answer; the key is derived again from the
    // repeated call.
    return rows.Next() ? std::optional(CipherOf(call).Decrypt(rows.Bytes(0))) : std::nullopt;
}

void PlayerStore::KeepAnswer(std::string_view call, std::string_view answer) {
    // A second answer to the same call violates UNIQUE and throws, so look with `FindAnswer`
    // first.
    _database.Run("INSERT INTO answers(call, answer) VALUES(?, ?)", Hash(call), CipherOf(call).Encrypt(answer));
    // After number 1500 is inserted, the rows up to 500 go and the 1000 from 501 to 1500 stay.
    _database.Run("DELETE FROM answers WHERE number <= last_insert_rowid() - ?", KeptAnswers);
}

} // namespace LocalServer
