#include "localserver/game/Feature.h"
#include "shared/services/IHomeService.h"
#include "shared/services/ISupportService.h"

namespace LocalServer {
namespace {

/// The published content of the support desk.
struct SupportDesk {
    static constexpr std::string_view Key = "Support";

    struct Entry : FAQ {
        std::string Updated; ///< `UpdateDate` as people write it: "2026-02-01 09:00"

        MORE_FIELDS(FAQ, Updated)
    };
    struct Popup {
        int64_t Id = 0;
        GenericPopupDataCategory Category = GenericPopupDataCategory::Normal;
        GenericPopupData Data;

        FIELDS(Id, Category, Data)
    };

    std::vector<Information> Topics;
    std::vector<Entry> FAQs;
    std::vector<Popup> Popups; ///< what links of the form "popup:GenericPopup,ID" open

    FIELDS(Topics, FAQs, Popups)
};

/// How often players have opened each entry, on top of the counts in the settings.
struct FAQAccesses {
    static constexpr std::string_view Key = "FAQAccesses";

    OrderedMap<int, int> counts;

    FIELDS(counts)
};

// These methods need no login, because help must also be available to players who cannot log in.

SupportData GetSupportData(Visitor& visitor) {
    const auto& desk = visitor.world.Settings<SupportDesk>();
    SupportData data{desk.Topics, {}};
    States shared(visitor.world.players, PlayerStore::Everybody);
    const auto& counts = shared.Get<FAQAccesses>().counts;
    for (const auto& entry : desk.FAQs) {
        FAQ& faq = data.FAQs.emplace_back(entry);
        faq.UpdateDate = DateTime::Parse(entry.Updated).value_or(visitor.world.clock.Now());
        if (counts.contains(faq.Id))
            faq.RecentAccessCount += counts.at(faq.Id);
    }
    return data;
}

void CountFAQAccess(Visitor& visitor, int id) {
    Require(std::ranges::count(visitor.world.Settings<SupportDesk>().FAQs, id, &FAQ::Id) > 0);
    States shared(visitor.world.players, PlayerStore::Everybody);
    ++shared.Get<FAQAccesses>().counts[id];
    shared.Save();
}

GenericPopupData GetPopup(Player& player, int64_t id, GenericPopupDataCategory category) {
    const auto& popups = player.world.Settings<SupportDesk>().Popups;
    const auto popup =
        std::ranges::find_if(popups, [&](auto& one) { return one.Id == id && one.Category == category; });
    Require(popup != popups.end());
    return popup->Data;
}

} // namespace

FEATURE(Support) {
    feature.AnswerVisitor(&ISupportService::GetSupportDataAsync, GetSupportData);
    feature.AnswerVisitor(&ISupportService::CountFAQAccessAsync, CountFAQAccess);
    feature.Answer(&IHomeService::GetGenericPopupDataAsync2, GetPopup);
}

} // namespace LocalServer
