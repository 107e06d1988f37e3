#pragma once

#include <string>

#include "base/Types.h"

// A country and its continent, from the text resource "ContinentCountryTable".
struct ContinentCountryTableData {
    std::string continent_cname;
    std::string continent_name;
    std::string country_cname;
    std::string country_code;
    std::string country_name;
};
BOOST_DESCRIBE_STRUCT(ContinentCountryTableData, (),
                      (continent_cname, continent_name, country_cname, country_code, country_name))
