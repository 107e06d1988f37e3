#include "base/Delegate.h"

#include <algorithm>
#include <atomic>
#include <cstring>

std::uint64_t NextToken() {
    static std::atomic<std::uint64_t> last{0};
    return ++last;
}

void DelegateList::Entry::Identify(const void* bytes, std::size_t size, const std::type_info& type) {
    if (size > identity.size()) throw Error("a handler's identity is too long");
    std::memcpy(identity.data(), bytes, size);
    kind = type;
}

void DelegateList::Entry::IdentifyAnew() {
    const std::uint64_t token = NextToken();
    Identify(&token, sizeof token, typeid(token));
}

namespace {

// A template, because the class keeps its entries to itself.
template <class Entry>
bool IsEqual(const Entry& a, const Entry& b) {
    return a.identity == b.identity && a.target == b.target && a.kind == b.kind;
}

template <class List>
auto FindRun(const List& list, const List& run) {
    return std::find_end(list.begin(), list.end(), run.begin(), run.end(),
                         [](const auto& a, const auto& b) { return IsEqual(a, b); });
}

}  // namespace

void DelegateList::Put(Entry entry) {
    handlers = std::make_shared<std::vector<Entry>>(1, std::move(entry));
}

void DelegateList::Append(const DelegateList& other) {
    if (!other.handlers) return;
    auto joined =
        handlers ? std::make_shared<std::vector<Entry>>(*handlers) : std::make_shared<std::vector<Entry>>();
    joined->insert(joined->end(), other.handlers->begin(), other.handlers->end());
    handlers = std::move(joined);
}

void DelegateList::Remove(const DelegateList& other) {
    if (!HasRun(other)) return;
    const auto at = FindRun(*handlers, *other.handlers) - handlers->begin();
    auto rest = std::make_shared<std::vector<Entry>>(*handlers);
    rest->erase(rest->begin() + at, rest->begin() + at + static_cast<long>(other.handlers->size()));
    handlers = rest->empty() ? nullptr : std::move(rest);
}

bool DelegateList::HasRun(const DelegateList& other) const {
    return handlers && other.handlers && FindRun(*handlers, *other.handlers) != handlers->end();
}

bool DelegateList::Equals(const DelegateList& other) const {
    if (!handlers || !other.handlers) return handlers == other.handlers;
    return std::equal(handlers->begin(), handlers->end(), other.handlers->begin(), other.handlers->end(),
                      [](const Entry& a, const Entry& b) { return IsEqual(a, b); });
}
