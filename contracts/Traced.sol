// SPDX-License-Identifier: MIT
pragma solidity ^0.8.28;

import {ERC721} from "@openzeppelin/contracts/token/ERC721/ERC721.sol";

/// Counts how often each token has changed hands, so that markets can recognise outdated listings.
abstract contract Traced is ERC721 {
    mapping(uint256 token => uint256) public moves;

    function _update(address to, uint256 token, address auth) internal override returns (address) {
        moves[token]++;
        return super._update(to, token, auth);
    }
}
