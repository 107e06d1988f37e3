#pragma once

// Made for these tests with openssl; it protects nothing.
inline const char* const c_privateKey =
    "<RSAKeyValue><Modulus>wjTnq4jnQJI15m+HKHdQ+4CSm1ICcJaWhL2VX2igLyaQe91hX4BCFULfScvKV3I5JUSLEFVLR"
    "pcXIxqfdsanLwxjwp8HDSNfBkDsqg5nj6QK0n4mL+iL8szNIK1Ry+dwqlBazYcLPEhFUD23GiGrvSk6Isj0tKHEV3Uh5V0Y"
    "Tls=</Modulus><Exponent>AQAB</Exponent><P>8AAkTjHCe0V/Jym55wYdtjB+LFm4xGsyuMiloiuPW4vCm6zG8G+pb"
    "pGnhAk7g+aA5BKJIJ2W+jvRvoskiMqLGw==</P><Q>zyc+LZdmaZlTLE+m0iGUha4TKFUFu5RXZGRHBGJzk4eR/a8hi0hiw"
    "9+M8YoU4bzgwu20d/KryTZcSl+6P8A9wQ==</Q><DP>JqVPM0wt7d2l+O9uIPZKKIEsgAW+i9pbI4gjq7Zp8irSHnE245aH"
    "aOeJWuiFrdqbHJ6jeB4IJqklQBJ1wpUiyw==</DP><DQ>vcGD2n2CaZ7yqnd4J6ptA5t2nw5rBu4Ws7aLuz94AZ9BIzHGt3"
    "CiUCy6ThOflzzOYqEeHHYl2FY8akCQOo+dwQ==</DQ><InverseQ>tyd2BpD0mXzc6DyhgqlezLsO2G6mRUPDW0JW0dnMjo"
    "KorviQcUmqY5HLbkLZBEU4ViPzdwWoIxNZiIb+/CRrgg==</InverseQ><D>NSHYSBvaeNYHnRXiOnX6V/SjJ49WT4tDfum"
    "HVmT/fibk3J6Cp2glrD9xa3Uv1KDRdZq9GSjcwWFQ2S/NdOeAkWpSHFNH+YwH8y0Bn4yNPnvjr6gyn3pk/7cc817ubatVjb"
    "/VGMDyb3NpZnhpIiYpey+zuzp0IJsci2yp2UkHNwE=</D></RSAKeyValue>";
// Of "signed text".
inline const char* const c_signature =
    "s1vnda3hQ4YikhlE2Cr8Ru3Q0jbTTwGUEAWbYSNcfofX37+hf3FSmjAyjc/Z1LYACqLSyEGdmYuMo7X0HSbgeopTGbdhs5q"
    "VodqLI/PDMuw+SR6d0prkLuGlKcztIumY9TKviBranZZShXTE/TP5PZxinlT7UTy0pY/4UsJwa4o=";
