/*
 * Keeps players and already given answers in two tables of one database. A player's row holds the
 * record as JSON and the hashes of a login token and a session; the secrets themselves leave only
 * as return values. Callers turn a token or session into an id, load the record by that id and
 * save it back whole. An answer is found by the hash of its call.
 */
#include "localserver/PlayerStore.h"

#include "engine/core/Base64.h"
#include "engine/wire/Json.h"
#include "framework/crypto/CryptoManager.h"

#include <openssl/sha.h>

namespace LocalServer {
namespace {

// A record is JSON by the names of its fields: it survives every change of the contract's positions.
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

// Only the newest answers stay; older ones go as new ones are kept.
constexpr int KeptAnswers = 1000;

// 24 bytes become exactly 32 characters, so no padding is needed.
std::string MakeSecret() { return ToBase64Url(Zarodor::Crypto::RandomBytes(24)); }

/// Secrets are long and random, so a plain hash does not give them away.
std::string Hash(std::string_view secret) {
    // The digest is written straight into the string. It is 32 raw bytes, not readable text, which
    // is why the columns are blobs.
    std::string hash(SHA256_DIGEST_LENGTH, '\0');
    SHA256(reinterpret_cast<const unsigned char*>(secret.data()), secret.size(),
           reinterpret_cast<unsigned char*>(hash.data()));
    return hash;
}

std::optional<int64_t> FirstInteger(Database::Rows rows) {
    return rows.Next() ? std::optional(rows.Integer(0)) : std::nullopt;
}

} // namespace

PlayerStore::PlayerStore(const std::filesystem::path& file) : _database(file, {Version1}) {}

int64_t PlayerStore::Add() {
    // RETURNING makes the insert yield one row, so there is a value to take. The record starts as
    // an empty object because the column may not be null.
    return *FirstInteger(_database.Select("INSERT INTO players(record) VALUES('{}') RETURNING id"));
}

void PlayerStore::Remove(int64_t id) { _database.Run("DELETE FROM players WHERE id = ?", id); }

PlayerRecord PlayerStore::Load(int64_t id) {
    auto rows = _database.Select("SELECT record FROM players WHERE id = ?", id);
    if (!rows.Next())
        throw Error("there is no player " + std::to_string(id));
    return FromJson<PlayerRecord>(rows.Bytes(0));
}

void PlayerStore::Save(int64_t id, const PlayerRecord& player) {
    // The cast stores text even where the string is bound as bytes. An id without a row changes
    // nothing and raises no error.
    _database.Run("UPDATE players SET record = CAST(? AS TEXT) WHERE id = ?", ToJson(player), id);
}

// ---- who they are

std::string PlayerStore::MakeLoginToken(int64_t id) {
    std::string token = MakeSecret();
    // Overwrites the old hash, so the token given out before finds nobody from now on.
    _database.Run("UPDATE players SET login_token = ? WHERE id = ?", Hash(token), id);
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

std::optional<PlayerStore::Answer> PlayerStore::FindAnswer(std::string_view call) {
    auto rows = _database.Select("SELECT body, base FROM answers WHERE call = ?", Hash(call));
    return rows.Next() ? std::optional(Answer{rows.Bytes(0), rows.Bytes(1)}) : std::nullopt;
}

void PlayerStore::KeepAnswer(std::string_view call, const Answer& answer) {
    // A call that is already kept breaks the UNIQUE rule, so look with `FindAnswer` first.
    _database.Run("INSERT INTO answers(call, body, base) VALUES(?, ?, ?)", Hash(call), answer.body, answer.base);
    // Must follow the insert, whose number it counts back from: after answer 1500, those up to 500
    // are deleted.
    _database.Run("DELETE FROM answers WHERE number <= last_insert_rowid() - ?", KeptAnswers);
}

} // namespace LocalServer
