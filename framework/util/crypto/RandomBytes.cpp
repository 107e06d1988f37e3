#include "framework/util/crypto/RandomBytes.h"

#include <openssl/rand.h>

#include "base/Error.h"

std::string RandomBytes(int count) {
    std::string bytes(size_t(count), '\0');
    if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), count) != 1)
        throw Error("The system gives no random numbers");
    return bytes;
}
