/*
 * Implements what delegates share whatever their signature: comparing, joining and removing lists
 * of handlers. A list is not changed once it is stored; Put, Append and Remove build a new vector
 * and swap the pointer. Copies can therefore share one list, and a call in progress keeps its
 * snapshot. A null pointer stands for the empty list.
 */
#include "base/Delegate.h"

#include <algorithm>
#include <atomic>
#include <cstring>
#include <iterator>

uint64_t NextToken() {
    static std::atomic<uint64_t> last{0};
    return ++last;
}

bool DelegateList::Entry::operator==(const Entry& other) const {
    // A new object may have the address of a dead one.
    const bool isSameObject = target == other.target && life == other.life &&
                              !shared.owner_before(other.shared) && !other.shared.owner_before(shared);
    // Without a target, as for functions and lambdas, identity and kind decide alone.
    return identity == other.identity && kind == other.kind && (!target || isSameObject);
}

void DelegateList::Entry::Identify(const void* bytes, size_t size, const std::type_info& type) {
    if (size > identity.size()) throw Error("a handler's identity is too long");
    // Shorter identities leave the remaining bytes at their initial zero, so comparing the whole
    // array works.
    std::memcpy(identity.data(), bytes, size);
    kind = type;
}

void DelegateList::Entry::IdentifyAnew() {
    const uint64_t token = NextToken();
    Identify(&token, sizeof token, typeid(token));
}

void DelegateList::Put(Entry entry) {
    handlers = std::make_shared<std::vector<Entry>>(1, std::move(entry));
}

void DelegateList::Append(const DelegateList& other) {
    if (!handlers) {
        handlers = other.handlers;
    } else if (other.handlers) {
        auto joined = std::make_shared<std::vector<Entry>>(*handlers);
        joined->insert(joined->end(), other.handlers->begin(), other.handlers->end());
        handlers = std::move(joined);
    }
}

ptrdiff_t DelegateList::FindRun(const DelegateList& other) const {
    if (!handlers || !other.handlers) return -1;
    const auto found =
        std::find_end(handlers->begin(), handlers->end(), other.handlers->begin(), other.handlers->end());
    return found == handlers->end() ? -1 : found - handlers->begin();
}

void DelegateList::Remove(const DelegateList& other) {
    const ptrdiff_t at = FindRun(other);
    if (at < 0) return;
    auto rest = std::make_shared<std::vector<Entry>>(*handlers);
    // Takes out one unbroken run, the last: a, b, a, b without a, b leaves a, b, while a, c, b
    // stays whole.
    rest->erase(rest->begin() + at, rest->begin() + at + std::ssize(*other.handlers));
    // An emptied list has to become null, because IsEmpty tests only the pointer.
    handlers = rest->empty() ? nullptr : std::move(rest);
}

bool DelegateList::Equals(const DelegateList& other) const {
    return handlers == other.handlers || (handlers && other.handlers && *handlers == *other.handlers);
}
