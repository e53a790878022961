// SPDX-License-Identifier: MIT
pragma solidity ^0.8.28;

import {IERC20, Till} from "./Till.sol";

/// Swaps AVAX and $KORL at a price that its keeper updates. The fee stays in the contract.
contract KorlSwap is Till {
    event Swapped(address indexed trader, bool bought, uint256 avax, uint256 korl);

    /// In thousandths of the output.
    uint256 public constant FEE = 3;

    address public immutable keeper = msg.sender;
    /// Trading is closed until the price is set.
    uint256 public korlPerAvax;

    constructor(IERC20 korl_, address treasury_) Till(korl_, treasury_) {}

    /// Adds AVAX to the reserve.
    receive() external payable {}

    function setPrice(uint256 korlPerAvax_) external {
        require(msg.sender == keeper, "not the keeper");
        korlPerAvax = korlPerAvax_;
    }

    function quoteBuy(uint256 avax) public view returns (uint256) {
        return (avax * korlPerAvax * (1000 - FEE)) / 1000 / 1 ether;
    }

    function quoteSell(uint256 amount) public view returns (uint256) {
        require(korlPerAvax > 0, "no price yet");
        return (amount * 1 ether * (1000 - FEE)) / 1000 / korlPerAvax;
    }

    /// `to` gets the $KORL, and counts as the trader.
    function buy(address to, uint256 leastKorl) external payable {
        uint256 bought = quoteBuy(msg.value);
        require(bought > 0 && bought >= leastKorl, "the price moved");
        move(address(this), to, bought);
        emit Swapped(to, true, msg.value, bought);
    }

    function sell(uint256 amount, uint256 leastAvax) external {
        uint256 avax = quoteSell(amount);
        require(avax > 0 && avax >= leastAvax, "the price moved");
        move(msg.sender, address(this), amount);
        sendAvax(msg.sender, avax);
        emit Swapped(msg.sender, false, avax, amount);
    }
}
