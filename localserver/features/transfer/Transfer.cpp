// Moving an account to another device: by a code and its password, or through a sign-in provider. This server has no
// providers, so a page of its own stands in for them, where typing a name is the whole sign-in.
#include "engine/core/Base64.h"
#include "framework/crypto/CryptoManager.h"
#include "framework/helpers/EnumHelper.h"
#include "localserver/game/Feature.h"
#include "localserver/game/Pages.h"
#include "shared/services/ITransferService.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/sha.h>

namespace LocalServer {
namespace {

using Zarodor::Crypto::RandomBytes;

// Used three times: to build the address, to register the page, and to cut the key out of a
// request.
constexpr std::string_view PagePrefix = "sign-in/";
constexpr int TicketMinutes = 30;
// The pattern in the sign-in form repeats this number, so both have to change together.
constexpr size_t LongestName = 32;

/// Neither a code nor its password is stored, only their hashes.
struct Code {
    int64_t playerId = 0;
    // The code's hash serves to find the entry, and the password is then checked with the salt of
    // that entry.
    std::string codeHash, salt, passwordHash;
    bool isUsed = false; ///< until the new device has logged in, which proves that it has kept the account's new token

    FIELDS(playerId, codeHash, salt, passwordHash, isUsed)
};

/// A provider's account that is linked to a player.
struct Link {
    int64_t playerId = 0;
    TransferType provider = TransferType::Code;
    // Compared exactly, so upper and lower case make different names.
    std::string name;

    FIELDS(playerId, provider, name)
};

// Linking goes from SignInToLink straight to a link, or through Overwrite if the name belongs to
// another player. Moving an account goes from SignInToTransfer to SignedIn and then Takeover; a
// code leads to Takeover directly. Overtaken marks the tickets that were still open when their
// account was taken over.
ENUM(Step, SignInToLink, SignInToTransfer, Overwrite, SignedIn, Takeover, Overtaken)

/// The permission to take one step, held by whoever knows its key.
struct Ticket {
    std::string keyHash;
    Step step = Step::SignInToLink;
    // The player is 0 while a sign-in for a transfer has not yet found the account.
    Link subject;
    DateTime expiresAt;

    FIELDS(keyHash, step, subject, expiresAt)
};

struct Transfers {
    // One state for the whole server, not one for each player.
    static constexpr std::string_view Key = "Transfers";

    std::vector<Code> codes;
    std::vector<Link> links;
    std::vector<Ticket> tickets;

    FIELDS(codes, links, tickets)
};

// ---- secrets

bool IsAlphanumeric(std::string_view text, size_t shortest, size_t longest) {
    // Lengths count bytes. The character is unsigned because std::isalnum must not get a negative
    // value, and the limit of 128 keeps out letters that a locale might add.
    return text.size() >= shortest && text.size() <= longest &&
           std::ranges::all_of(text, [](unsigned char c) { return c < 128 && std::isalnum(c); });
}

/// Only for long random secrets.
std::string Hash(std::string_view secret) {
    unsigned char hash[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(secret.data()), secret.size(), hash);
    return ToBase64({reinterpret_cast<const char*>(hash), sizeof hash});
}

/// scrypt, at 16 MB and some 50 ms for each guess.
std::string HashPassword(std::string_view password, std::string_view salt) {
    unsigned char hash[32];
    // The cost is N = 16384, r = 8 and p = 1, which takes 128 * 16384 * 8 bytes, or 16 MB.
    // Changing any of these, or the length of the hash, makes the stored passwords fail to match.
    if (!EVP_PBE_scrypt(password.data(), password.size(), reinterpret_cast<const unsigned char*>(salt.data()),
                        salt.size(), 1 << 14, 8, 1, 0, hash, sizeof hash))
        throw Error("cannot hash a password");
    return ToBase64({reinterpret_cast<const char*>(hash), sizeof hash});
}

std::string MakeCode() {
    constexpr std::string_view Letters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789"; // 32, and none that look alike
    std::string code = RandomBytes(TransferConsts::TransferCodeLength);
    for (char& c : code)
        c = Letters[uint8_t(c) % Letters.size()];
    return code;
}

// ---- the rules

/// The state of all transfers during one transaction.
class Desk {
  public:
    /// Runs `work(desk)` and stores what it changed.
    template <class F> static auto With(World& world, F work) {
        // The state and the desk live as long as this call, so no pointer or reference into them
        // may leave `work`.
        States states(world.players, PlayerStore::Everybody);
        Desk desk(world, states.Get<Transfers>());
        // The work has to return a value, even if the caller ignores it. An exception leaves
        // before the save, so a refusal in the middle does not reach it.
        auto result = work(desk);
        states.Save();
        return result;
    }

    TransferStatus GetStatus(int64_t playerId) const {
        TransferStatus status{.IsCodeIssued = std::ranges::count(_state.codes, playerId, &Code::playerId) > 0};
        // AddLink keeps at most one link for a player and provider, so no name overwrites another
        // here.
        for (const Link& link : _state.links)
            if (link.playerId == playerId)
                status.ServiceIds[link.provider] = link.name;
        return status;
    }

    std::string IssueCode(int64_t playerId, const std::string& password) {
        Require(IsAlphanumeric(password, TransferConsts::TransferPasswordMinLength,
                               TransferConsts::TransferPasswordMaxLength));
        const std::string code = MakeCode(), salt = ToBase64(RandomBytes(16));
        // An account has one code at most, and the old one ends when a new one is issued.
        RevokeCode(playerId);
        _state.codes.push_back({playerId, Hash(code), salt, HashPassword(password, salt)});
        // This is the one time that the code is available in plain text.
        return code;
    }

    TransferUserInfo FindByCode(std::string code, const std::string& password, const std::string& userToken) {
        // Codes consist of capitals and digits, so they may be typed in small letters.
        for (char& c : code)
            c = char(std::toupper(uint8_t(c)));
        const auto found = std::ranges::find(_state.codes, Hash(code), &Code::codeHash);
        const bool exists = found != _state.codes.end();
        // Takes equally long for an unknown code.
        const std::string hash = HashPassword(password, exists ? found->salt : "none");
        // An unknown code and a wrong password give the same answer. The checks stand in this
        // order because there is no stored hash to read without an entry, and CRYPTO_memcmp needs
        // equal lengths. It takes the same time wherever the hashes differ.
        Require(exists && hash.size() == found->passwordHash.size() &&
                    CRYPTO_memcmp(hash.data(), found->passwordHash.data(), hash.size()) == 0,
                ApiStatusCode::TransferCodeNotFound);
        return OfferTakeover({.playerId = found->playerId}, userToken);
    }

    TransferUserInfo FindBySignIn(const std::string& key, const std::string& userToken) {
        // The ticket holds the link that the sign-in found, and with it the account's player.
        return OfferTakeover(Redeem(key, Step::SignedIn), userToken);
    }

    /// Locks the previous device out, and returns the new login token. The code stays valid, because the token may get
    /// lost before the new device has stored it.
    std::string TakeOver(const std::string& key) {
        // Asked first, because Redeem would report a key that was overtaken as if it were unknown.
        Require(!Find(key, Step::Overtaken), ApiStatusCode::TransferTransactionFailed);
        const int64_t playerId = Redeem(key, Step::Takeover).playerId;
        // Marks the code for FinishTakeover, which removes it once the new device logs in.
        for (Code& code : _state.codes)
            code.isUsed |= code.playerId == playerId;
        // Other devices may hold tickets for the same account. Changing their step makes Redeem
        // refuse them, and keeping them lets the check above tell why. The ticket of this call is
        // already gone.
        for (Ticket& ticket : _state.tickets)
            if (ticket.subject.playerId == playerId)
                ticket.step = Step::Overtaken;
        _world.players.OpenSession(playerId);
        return _world.players.MakeLoginToken(playerId);
    }

    /// Revokes the code with which the account came to the device that has now logged in.
    bool FinishTakeover(int64_t playerId) {
        // A login without a takeover before it removes nothing, so a code that was issued but not
        // used stays valid.
        return std::erase_if(_state.codes, [&](const Code& code) { return code.playerId == playerId && code.isUsed; });
    }

    std::string BeginSignIn(Step step, TransferType provider, int64_t playerId = 0) {
        // A code is a way to transfer too, but has no sign-in page.
        Require(provider == TransferType::Apple || provider == TransferType::Twitter);
        // The key in the address is all that connects the browser with this request.
        return _world.filesUrl + std::string(PagePrefix) + Issue(step, {playerId, provider});
    }

    const Ticket* FindSignIn(const std::string& key) const {
        // The page does not know which of the two sign-ins a key belongs to, so it tries both. The
        // pointer refers into the list of tickets and is valid until that changes.
        const Ticket* toLink = Find(key, Step::SignInToLink);
        return toLink ? toLink : Find(key, Step::SignInToTransfer);
    }

    /// Ends the sign-in with the name that the player typed; an empty one declines.
    SNSDeepLinkData SignIn(const std::string& key, const std::string& name) {
        // Needs a key for which FindSignIn gives a ticket, as AnswerSignIn checks before it calls
        // this.
        const Step step = FindSignIn(key)->step;
        // The ticket is used up also when the player declines, so another attempt needs a new
        // address.
        Link link = Redeem(key, step);
        link.name = name;
        const auto owner = std::ranges::find_if(
            _state.links, [&](const Link& other) { return other.provider == link.provider && other.name == name; });
        const bool isLinked = owner != _state.links.end();

        // An empty name is dealt with first. A transfer then needs an account that is already
        // linked. For linking, a name that belongs to another player is not taken at once: the
        // answer describes that player and carries a ticket with the new link, for OverwriteLink
        // to apply. A name that is free, or already the player's own, is linked right away.
        SNSDeepLinkData result{.Target = link.provider};
        if (name.empty())
            result.StatusCode = int(ApiStatusCode::TransferAuthorizeFailed);
        else if (step == Step::SignInToTransfer && !isLinked)
            result.StatusCode = int(ApiStatusCode::TransferUserNotFound);
        else if (step == Step::SignInToTransfer)
            result.SNSTransferData[0] = Issue(Step::SignedIn, *owner);
        else if (isLinked && owner->playerId != link.playerId)
            result.RegisterOverwriteUserInfo = Describe(owner->playerId, Issue(Step::Overwrite, link));
        else
            AddLink(link);
        return result;
    }

    TransferRegisterResponse OverwriteLink(const std::string& key) {
        const Link link = Redeem(key, Step::Overwrite);
        // Takes the name away from its earlier owner as well.
        AddLink(link);
        return {link.provider, link.name};
    }

    /// Returns false when there was no such link.
    bool Unlink(int64_t playerId, TransferType provider) {
        // The number of removed links becomes true or false.
        return std::erase_if(_state.links,
                             [&](const Link& link) { return link.playerId == playerId && link.provider == provider; });
    }

  private:
    /// Drops what has expired, and what belonged to deleted accounts.
    Desk(World& world, Transfers& state) : _world(world), _state(state) {
        const auto isOrphan = [&](const auto& entry) {
            // A player of 0 stands for an account that is not known yet, and such a ticket must
            // survive.
            return entry.playerId && !world.players.Contains(entry.playerId);
        };
        std::erase_if(state.codes, isOrphan);
        std::erase_if(state.links, isOrphan);
        // This happens whenever a desk is made, so the other methods need not check the time.
        std::erase_if(state.tickets, [&, now = world.clock.Now()](const Ticket& ticket) {
            return ticket.expiresAt < now || isOrphan(ticket.subject);
        });
    }

    std::string Issue(Step step, Link subject) {
        // 24 bytes make 32 characters without padding, in an alphabet that can stand in an address
        // unchanged.
        std::string key = ToBase64Url(RandomBytes(24));
        // Stores the hash alone, so the key cannot be read back from the state later.
        _state.tickets.push_back({Hash(key), step, std::move(subject), _world.clock.Now().AddMinutes(TicketMinutes)});
        return key;
    }

    const Ticket* Find(const std::string& key, Step step) const {
        const auto found = std::ranges::find(_state.tickets, Hash(key), &Ticket::keyHash);
        // A known key with another step counts as not found, so a ticket cannot be used to skip a
        // step. The pointer is valid until the tickets change.
        return found != _state.tickets.end() && found->step == step ? &*found : nullptr;
    }

    /// Each ticket works once.
    Link Redeem(const std::string& key, Step step) {
        const Ticket* ticket = Find(key, step);
        Require(ticket != nullptr, ApiStatusCode::TransferTokenNotFound);
        // Copied before the erase, which invalidates the pointer.
        Link subject = ticket->subject;
        _state.tickets.erase(_state.tickets.begin() + (ticket - _state.tickets.data()));
        return subject;
    }

    TransferUserInfo Describe(int64_t playerId, std::string key) const {
        // Lets the player recognise the account before deciding on the next step.
        const auto profile = _world.players.Load(playerId).data.Profile;
        return {std::move(key), profile->Nickname, profile->Level.Value};
    }

    TransferUserInfo OfferTakeover(Link account, const std::string& userToken) {
        // Checked before the ticket is issued: a device that is already logged in to the account
        // has nothing to take over.
        Require(_world.players.FindByLoginToken(userToken) != account.playerId,
                ApiStatusCode::TransferSameAccountDenied);
        return Describe(account.playerId, Issue(Step::Takeover, account));
    }

    void RevokeCode(int64_t playerId) {
        std::erase_if(_state.codes, [&](const Code& code) { return code.playerId == playerId; });
    }

    void AddLink(const Link& link) {
        // Within one provider a player has one name and a name has one player. If player 1 is
        // linked to "ann" and player 2 to "bob", linking player 1 to "bob" removes both old links
        // and leaves the new one.
        std::erase_if(_state.links, [&](const Link& other) {
            return other.provider == link.provider && (other.playerId == link.playerId || other.name == link.name);
        });
        _state.links.push_back(link);
    }

    World& _world;
    Transfers& _state;
};

// ---- the sign-in page

HttpResponse AnswerSignIn(Desk& desk, const HttpRequest& request) {
    const std::string key = request.url.substr(PagePrefix.size());
    const Ticket* ticket = desk.FindSignIn(key);
    // A key that is unknown, expired or already used ends here.
    if (!ticket)
        return MakePage("Sign in", "<h1>This sign-in is over</h1><p>Please begin again in the game.", 404);

    constexpr std::string_view Field = "name=";
    // The value needs no URL decoding, because letters and digits are sent as they are. Encoded
    // characters or a further field fail the check below.
    const std::string name = request.body.starts_with(Field) ? request.body.substr(Field.size()) : "";
    // Opening the page only shows the forms and leaves the ticket unused. The shortest length is 0
    // because the Cancel form sends no name, which SignIn takes as declining.
    if (request.method != "POST" || !IsAlphanumeric(name, 0, LongestName))
        return MakePage(
            "Sign in",
            "<h1>Sign in with " + Zarodor::Helpers::EnumHelper::GetName(ticket->subject.provider) +
                "</h1><p>This page of the local server stands in for the provider. Choose any name of letters "
                "and digits; the same name finds the account again."
                "<form method=post><input name=name required autofocus pattern=[A-Za-z0-9]{1,32}> "
                "<button>Sign in</button></form><form method=post><p><button>Cancel</button></form>");

    // The result travels to the game inside the link itself. Its encoding has no quotes or angle
    // brackets, so it can stand in the HTML and in the quoted command below.
    const std::string link = "zav://signed-in?sns=" + ToBase64Url(ToMessagePack(desk.SignIn(key, name)));
    return MakePage(
        "Sign in",
        "<meta http-equiv=refresh content=\"0;url=" + link + "\"><h1><a href=\"" + link +
            "\">Return to the game</a></h1><p>If the browser does not know the game, run<p><code>./play --link '" +
            link + "'</code>");
}

/// The handler of a call that `method` answers with the call's own arguments.
template <class Result, class... Arguments> auto ForVisitor(Result (Desk::*method)(Arguments...)) {
    // The arguments are taken by value, with references and const removed, and the method runs in
    // a transaction of its own.
    return [method](Visitor& visitor, std::remove_cvref_t<Arguments>... arguments) {
        return Desk::With(visitor.world, [&](Desk& desk) { return (desk.*method)(arguments...); });
    };
}

} // namespace

FEATURE(Transfer) {
    feature.Answer(&ITransferService::GetTransferStatusAsync, [](Player& player) {
        return Desk::With(player.world, [&](Desk& desk) { return desk.GetStatus(player.id); });
    });
    feature.Answer(&ITransferService::CreateTransferCodeAsync,
                   [](Player& player, const std::string& password, TransferType type) {
                       // Providers have no code to create; their links begin with the sign-in
                       // address below.
                       Require(type == TransferType::Code);
                       return Desk::With(player.world, [&](Desk& desk) { return desk.IssueCode(player.id, password); });
                   });
    feature.Answer(&ITransferService::GetRegisterRequestUrlAsync, [](Player& player, TransferType provider) {
        return Desk::With(player.world,
                          [&](Desk& desk) { return desk.BeginSignIn(Step::SignInToLink, provider, player.id); });
    });
    feature.Answer(&ITransferService::DeregisterTransferAsync, [](Player& player, TransferType provider) {
        // The removal is complete before the result is checked, and a provider without a link is
        // refused.
        Require(Desk::With(player.world, [&](Desk& desk) { return desk.Unlink(player.id, provider); }),
                ApiStatusCode::TransferUserNotFound);
    });

    // Completes the takeover: the login shows that the new device has the token, so the code is no
    // longer needed.
    feature.On<LoggedIn>([](Player& player, auto&) {
        Desk::With(player.world, [&](Desk& desk) { return desk.FinishTakeover(player.id); });
    });

    // The title makes these calls before any login: a code or a ticket is their credential.
    feature.AnswerVisitor(&ITransferService::GetTransferRequestUrlAsync, [](Visitor& visitor, TransferType provider) {
        // No player is passed, because the account is not known until the sign-in has found it.
        return Desk::With(visitor.world,
                          [&](Desk& desk) { return desk.BeginSignIn(Step::SignInToTransfer, provider); });
    });
    feature.AnswerVisitor(&ITransferService::GetTransferUserInfoByCodeAsync, ForVisitor(&Desk::FindByCode));
    feature.AnswerVisitor(&ITransferService::GetTransferUserInfoByTokenAsync, ForVisitor(&Desk::FindBySignIn));
    feature.AnswerVisitor(&ITransferService::ContinueRegisterTransferAsync, ForVisitor(&Desk::OverwriteLink));
    feature.AnswerVisitor(&ITransferService::TransferAsync, ForVisitor(&Desk::TakeOver));
    AddPages(std::string(PagePrefix), [](World& world, const HttpRequest& request) {
        // The page works on the same state as the game's calls, so a ticket issued there is found
        // here.
        return Desk::With(world, [&](Desk& desk) { return AnswerSignIn(desk, request); });
    });

    // This server cannot check a native sign-in's identity token, so it sends every device to the browser.
    const auto useBrowser = [](Visitor&) { return TransferAppleAuthData{.DisableAppleFramework = true}; };
    feature.AnswerVisitor(&ITransferService::CreateAppleRegisterRequestAsync, useBrowser);
    feature.AnswerVisitor(&ITransferService::CreateAppleTransferRequestAsync, useBrowser);
}

} // namespace LocalServer
