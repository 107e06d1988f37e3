#include "devtools/lan/wire/MsgEncryptionRC4.h"

#include <array>
#include <numeric>

#include "base/Error.h"
#include "framework/util/crypto/RandomBytes.h"
#include "framework/util/random/RandomService.h"

namespace SimpleNetCore {

using FixRandom = RandomService::FixRandom;

MsgEncryptionRC4::MsgEncryptionRC4(int securityLevel, std::string alphabet)
    : MsgEncryptionBase(securityLevel), arrChar(std::move(alphabet)) {
    if (arrChar.size() != AlphabetSize) throw Error("the key alphabet must hold 60 characters");
}

// 1 to 999998.
static int DrawIndex() {
    return int(EndianBitConverter(ByteOrder::BigEndian).ToUInt64(RandomBytes(8)) % 999998) + 1;
}

std::string MsgEncryptionRC4::Encryption(Session& session, std::string_view datas) {
    int index;
    std::string key;
    {
        auto guard = session.LockAttributes();
        const Value known = session.GetAttribute(Key_Index);
        index = known.IsNone() ? DrawIndex() : known.Get<int>();
        key = GetPassword(session, index);
    }
    return bitConverter.GetBytes(index) + Encrypt(key, datas);
}

std::string MsgEncryptionRC4::Decryption(Session& session, std::string_view datas) {
    const int index = bitConverter.To<int>(datas);
    return Decrypt(GetPassword(session, index), datas.substr(sizeof index));
}

std::string MsgEncryptionRC4::GetPassword(Session& session, int index) const {
    auto guard = session.LockAttributes();
    const Value known = session.GetAttribute(Key_Index);
    if (index != 0 && !known.IsNone() && known.Get<int>() == index)
        return session.GetAttribute(Key_Password).Get<std::string>();
    std::string key = GetRandomKey(16, index);
    session.SetAttribute(Key_Index, index);
    session.SetAttribute(Key_Password, key);
    return key;
}

std::string MsgEncryptionRC4::GetRandomKey(int n, int seed) const {
    FixRandom random(seed);
    std::string key;
    for (int i = 0; i < n; ++i)
        key += arrChar[size_t(random.GetFixRandom()) % AlphabetSize];
    return key;
}

std::string MsgEncryptionRC4::Encrypt(std::string_view pwd, std::string_view data) {
    if (pwd.empty()) throw Error("RC4 needs a key");
    std::array<uint8_t, 256> state;
    std::iota(state.begin(), state.end(), uint8_t(0));
    uint8_t j = 0;
    for (size_t i = 0; i < state.size(); ++i) {
        j = uint8_t(j + state[i] + uint8_t(pwd[i % pwd.size()]));
        std::swap(state[i], state[j]);
    }
    std::string result(data);
    uint8_t i = 0;
    j = 0;
    for (char& c : result) {
        j = uint8_t(j + state[++i]);
        std::swap(state[i], state[j]);
        c = char(uint8_t(c) ^ state[uint8_t(state[i] + state[j])]);
    }
    return result;
}

}  // namespace SimpleNetCore
