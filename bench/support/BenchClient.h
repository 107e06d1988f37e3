#pragma once

// One of the play tests' fixtures outside of a test: a silent client at 1280x720 on a server of its own.
template <class Fixture>
class BenchClient : public Fixture {
public:
    BenchClient() {
        this->clientOptions.width = 1280;
        this->clientOptions.height = 720;
        this->clientOptions.openLog = false;
        this->SetUp();
    }
    ~BenchClient() override { this->TearDown(); }

private:
    void TestBody() override {}
};
