// Written by `npm run contracts`.

import { parseAbi } from 'viem';

export const AgentWalletAbi = /* @__PURE__ */ parseAbi([
  'function exec(address target, uint256 value, bytes data) returns (bytes)', // 0x0565bb67
  'function name() view returns (string)', // 0x06fdde03
  'function owner() view returns (address)', // 0x8da5cb5b
  'function start(address owner_, string name_, address exchange, uint256 perTrade, uint256 perDay, uint256 until)', // 0xef1974ba
  'function withdraw(address token, address to, uint256 amount)', // 0xd9caed12
]);

export const AgentWalletsAbi = /* @__PURE__ */ parseAbi([
  'constructor(address exchange_)',
  'error FailedDeployment()',
  'error InsufficientBalance(uint256 balance, uint256 needed)',
  'event Created(address indexed owner, address indexed wallet, bytes32 salt)',
  'function create(bytes32 salt, string name, uint256 perTrade, uint256 perDay, uint256 until)', // 0x22cbe4a6
  'function exchange() view returns (address)', // 0xd2f7265a
  'function predict(address owner, bytes32 salt) view returns (address)', // 0x64fb6f5e
]);

export const CityLockAbi = /* @__PURE__ */ parseAbi([
  'constructor(address korl_)',
  'event Locked(uint256 indexed id, address indexed owner, uint256 amount, uint256 end)',
  'event Withdrawn(uint256 indexed id, address indexed owner, uint256 amount)',
  'function korl() view returns (address)', // 0x52080ba1
  'function lock(uint256 amount, uint256 length)', // 0x1338736f
  'function locks(uint256) view returns (address owner, uint256 amount, uint256 start, uint256 end, bool withdrawn)', // 0xf4dadc61
  'function locksOfOwner(address owner) view returns (uint256[])', // 0x29ff3ac7
  'function withdraw(uint256 id)', // 0x2e1a7d4d
]);

export const CityPayAbi = /* @__PURE__ */ parseAbi([
  'constructor(address korl_, address treasury_)',
  'event Paid(bytes16 indexed ref, address indexed payer, address indexed to, address token, uint256 amount)',
  'function korl() view returns (address)', // 0x52080ba1
  'function pay(address to, uint256 amount, bytes16 ref)', // 0x64b766ea
  'function payAvax(bytes16 ref) payable', // 0x8eeaa635
  'function treasury() view returns (address)', // 0x61d027b3
]);

export const CreationsAbi = /* @__PURE__ */ parseAbi([
  'constructor()',
  'error ERC2981InvalidDefaultRoyalty(uint256 numerator, uint256 denominator)',
  'error ERC2981InvalidDefaultRoyaltyReceiver(address receiver)',
  'error ERC2981InvalidTokenRoyalty(uint256 tokenId, uint256 numerator, uint256 denominator)',
  'error ERC2981InvalidTokenRoyaltyReceiver(uint256 tokenId, address receiver)',
  'error ERC721IncorrectOwner(address sender, uint256 tokenId, address owner)',
  'error ERC721InsufficientApproval(address operator, uint256 tokenId)',
  'error ERC721InvalidApprover(address approver)',
  'error ERC721InvalidOperator(address operator)',
  'error ERC721InvalidOwner(address owner)',
  'error ERC721InvalidReceiver(address receiver)',
  'error ERC721InvalidSender(address sender)',
  'error ERC721NonexistentToken(uint256 tokenId)',
  'event Approval(address indexed owner, address indexed approved, uint256 indexed tokenId)',
  'event ApprovalForAll(address indexed owner, address indexed operator, bool approved)',
  'event Created(uint256 indexed token, uint256 indexed creation, address indexed maker, uint8 kind)',
  'event Transfer(address indexed from, address indexed to, uint256 indexed tokenId)',
  'function approve(address to, uint256 tokenId)', // 0x095ea7b3
  'function balanceOf(address owner) view returns (uint256)', // 0x70a08231
  'function count() view returns (uint256)', // 0x06661abd
  'function create(uint256 creation, uint8 kind, uint128 price)', // 0xbbd127bd
  'function getApproved(uint256 tokenId) view returns (address)', // 0x081812fc
  'function isApprovedForAll(address owner, address operator) view returns (bool)', // 0xe985e9c5
  'function moves(uint256 token) view returns (uint256)', // 0x7698baec
  'function name() view returns (string)', // 0x06fdde03
  'function ownerOf(uint256 tokenId) view returns (address)', // 0x6352211e
  'function royaltyInfo(uint256 tokenId, uint256 salePrice) view returns (address receiver, uint256 amount)', // 0x2a55205a
  'function safeTransferFrom(address from, address to, uint256 tokenId)', // 0x42842e0e
  'function safeTransferFrom(address from, address to, uint256 tokenId, bytes data)', // 0xb88d4fde
  'function setApprovalForAll(address operator, bool approved)', // 0xa22cb465
  'function supportsInterface(bytes4 id) view returns (bool)', // 0x01ffc9a7
  'function symbol() view returns (string)', // 0x95d89b41
  'function tokenOf(address maker, uint256 creation) view returns (uint256 token)', // 0xa3dabb02
  'function tokenURI(uint256 tokenId) view returns (string)', // 0xc87b56dd
  'function transferFrom(address from, address to, uint256 tokenId)', // 0x23b872dd
]);

export const DeedsAbi = /* @__PURE__ */ parseAbi([
  'constructor(address treasury_)',
  'error ERC721IncorrectOwner(address sender, uint256 tokenId, address owner)',
  'error ERC721InsufficientApproval(address operator, uint256 tokenId)',
  'error ERC721InvalidApprover(address approver)',
  'error ERC721InvalidOperator(address operator)',
  'error ERC721InvalidOwner(address owner)',
  'error ERC721InvalidReceiver(address receiver)',
  'error ERC721InvalidSender(address sender)',
  'error ERC721NonexistentToken(uint256 tokenId)',
  'error OwnableInvalidOwner(address owner)',
  'error OwnableUnauthorizedAccount(address account)',
  'event Approval(address indexed owner, address indexed approved, uint256 indexed tokenId)',
  'event ApprovalForAll(address indexed owner, address indexed operator, bool approved)',
  'event OwnershipTransferred(address indexed previousOwner, address indexed newOwner)',
  'event Transfer(address indexed from, address indexed to, uint256 indexed tokenId)',
  'function approve(address to, uint256 tokenId)', // 0x095ea7b3
  'function balanceOf(address owner) view returns (uint256)', // 0x70a08231
  'function buyWithAvax(uint256 token) payable', // 0x467a0d2f
  'function getApproved(uint256 tokenId) view returns (address)', // 0x081812fc
  'function isApprovedForAll(address owner, address operator) view returns (bool)', // 0xe985e9c5
  'function kinds(uint16 id) view returns (uint256 firstToken, uint256 supply, uint256 sold, uint256 korlPrice, uint256 avaxPrice)', // 0x94d546d2
  'function moves(uint256 token) view returns (uint256)', // 0x7698baec
  'function name() view returns (string)', // 0x06fdde03
  'function owner() view returns (address)', // 0x8da5cb5b
  'function ownerOf(uint256 tokenId) view returns (address)', // 0x6352211e
  'function renounceOwnership()', // 0x715018a6
  'function safeTransferFrom(address from, address to, uint256 tokenId)', // 0x42842e0e
  'function safeTransferFrom(address from, address to, uint256 tokenId, bytes data)', // 0xb88d4fde
  'function setApprovalForAll(address operator, bool approved)', // 0xa22cb465
  'function setKind(uint16 id, uint256 supply, uint256 korlPrice, uint256 avaxPrice)', // 0xadaf67c1
  'function supportsInterface(bytes4 interfaceId) view returns (bool)', // 0x01ffc9a7
  'function symbol() view returns (string)', // 0x95d89b41
  'function tokenURI(uint256 tokenId) view returns (string)', // 0xc87b56dd
  'function transferFrom(address from, address to, uint256 tokenId)', // 0x23b872dd
  'function transferOwnership(address newOwner)', // 0xf2fde38b
  'function treasury() view returns (address)', // 0x61d027b3
]);

export const ExchangeAbi = /* @__PURE__ */ parseAbi([
  'constructor(address korl_, address treasury_)',
  'error OwnableInvalidOwner(address owner)',
  'error OwnableUnauthorizedAccount(address account)',
  'event MandateSet(address indexed owner, uint256 perTrade, uint256 perDay, uint256 until)',
  'event OwnershipTransferred(address indexed previousOwner, address indexed newOwner)',
  'event Settled(bytes16 indexed ref, address indexed buyer, address indexed seller, uint256 amount)',
  'event Unpaid(bytes16 indexed ref, address indexed buyer, address indexed seller, uint256 amount)',
  'function canSpend(address owner) view returns (uint256 most)', // 0x234eaedc
  'function korl() view returns (address)', // 0x52080ba1
  'function mandates(address owner) view returns (uint256 perTrade, uint256 perDay, uint256 until)', // 0x60d17a6e
  'function owner() view returns (address)', // 0x8da5cb5b
  'function renounceOwnership()', // 0x715018a6
  'function setMandate(uint256 perTrade, uint256 perDay, uint256 until)', // 0xa57fbee5
  'function settle((bytes16 ref, address buyer, address seller, uint256 amount)[] trades)', // 0xbe49ba23
  'function transferOwnership(address newOwner)', // 0xf2fde38b
  'function treasury() view returns (address)', // 0x61d027b3
]);

export const HireEscrowAbi = /* @__PURE__ */ parseAbi([
  'constructor(address korl_, address treasury_)',
  'error OwnableInvalidOwner(address owner)',
  'error OwnableUnauthorizedAccount(address account)',
  'event Closed(uint256 indexed task, address indexed paidTo, uint256 amount)',
  'event Delivered(uint256 indexed task)',
  'event Hired(uint256 indexed task, bytes16 indexed ref, address indexed client, uint256 agent, address token, uint256 amount)',
  'event OwnershipTransferred(address indexed previousOwner, address indexed newOwner)',
  'function accept(uint256 task)', // 0x19b05f49
  'function agents(uint256 id) view returns (address wallet, bool takesAvax, bool takesKorl)', // 0x513856c8
  'function count() view returns (uint256)', // 0x06661abd
  'function deliver(uint256 task)', // 0x3bd5d173
  'function hire(uint256 agent, bytes16 ref, bytes32 spec, uint256 deliverBy, address token, uint256 amount) payable', // 0x8318780f
  'function korl() view returns (address)', // 0x52080ba1
  'function owner() view returns (address)', // 0x8da5cb5b
  'function refund(uint256 task)', // 0x278ecde1
  'function renounceOwnership()', // 0x715018a6
  'function setAgent(uint256 id, address wallet, bool takesAvax, bool takesKorl)', // 0x717ac5d2
  'function taskOf(bytes16 ref) view returns (uint256 task)', // 0x472fe84a
  'function tasks(uint256 task) view returns (address client, address agent, address token, uint256 amount, uint256 deliverBy, uint256 deliveredAt)', // 0x8d977672
  'function transferOwnership(address newOwner)', // 0xf2fde38b
  'function treasury() view returns (address)', // 0x61d027b3
]);

export const KorlAbi = /* @__PURE__ */ parseAbi([
  'constructor()',
  'error ERC20InsufficientAllowance(address spender, uint256 allowance, uint256 needed)',
  'error ERC20InsufficientBalance(address sender, uint256 balance, uint256 needed)',
  'error ERC20InvalidApprover(address approver)',
  'error ERC20InvalidReceiver(address receiver)',
  'error ERC20InvalidSender(address sender)',
  'error ERC20InvalidSpender(address spender)',
  'event Approval(address indexed owner, address indexed spender, uint256 value)',
  'event Transfer(address indexed from, address indexed to, uint256 value)',
  'function allowance(address owner, address spender) view returns (uint256)', // 0xdd62ed3e
  'function approve(address spender, uint256 value) returns (bool)', // 0x095ea7b3
  'function balanceOf(address account) view returns (uint256)', // 0x70a08231
  'function decimals() view returns (uint8)', // 0x313ce567
  'function name() view returns (string)', // 0x06fdde03
  'function symbol() view returns (string)', // 0x95d89b41
  'function totalSupply() view returns (uint256)', // 0x18160ddd
  'function transfer(address to, uint256 value) returns (bool)', // 0xa9059cbb
  'function transferFrom(address from, address to, uint256 value) returns (bool)', // 0x23b872dd
]);

export const KorlSwapAbi = /* @__PURE__ */ parseAbi([
  'constructor(address korl_, address treasury_)',
  'event Swapped(address indexed trader, bool bought, uint256 avax, uint256 korl)',
  'function FEE() view returns (uint256)', // 0xc57981b5
  'function buy(address to, uint256 leastKorl) payable', // 0xcce7ec13
  'function keeper() view returns (address)', // 0xaced1661
  'function korl() view returns (address)', // 0x52080ba1
  'function korlPerAvax() view returns (uint256)', // 0x6279d370
  'function quoteBuy(uint256 avax) view returns (uint256)', // 0x4beb394c
  'function quoteSell(uint256 amount) view returns (uint256)', // 0xa64190c4
  'function sell(uint256 amount, uint256 leastAvax)', // 0xd79875eb
  'function setPrice(uint256 korlPerAvax_)', // 0x91b7f5ed
  'function treasury() view returns (address)', // 0x61d027b3
]);

export const Multicall3Abi = /* @__PURE__ */ parseAbi([
  'function aggregate3((address target, bool allowFailure, bytes callData)[] calls) payable returns ((bool success, bytes returnData)[] results)', // 0x82ad56cb
]);

export const NftMarketAbi = /* @__PURE__ */ parseAbi([
  'constructor(address korl_, address treasury_)',
  'event Listed(address indexed nft, uint256 indexed token, address indexed seller, uint256 price)',
  'event Offered(address indexed nft, uint256 indexed token, address indexed bidder, uint256 amount)',
  'event Sold(address indexed nft, uint256 indexed token, address indexed buyer, address seller, uint256 price)',
  'event Unlisted(address indexed nft, uint256 indexed token)',
  'function acceptOffer(address nft, uint256 token, address bidder, uint256 amount)', // 0x29e0e160
  'function buy(address nft, uint256 token, uint256 price)', // 0xa59ac6dd
  'function cancelOffer(address nft, uint256 token)', // 0x058a56ac
  'function korl() view returns (address)', // 0x52080ba1
  'function list(address nft, uint256 token, uint128 price)', // 0x9afc879c
  'function listings(address nft, uint256 token) view returns (address seller, uint128 price)', // 0x0007df30
  'function makeOffer(address nft, uint256 token, uint256 amount)', // 0x7de3bd07
  'function offers(address nft, uint256 token, address bidder) view returns (uint256)', // 0xd3f494cc
  'function treasury() view returns (address)', // 0x61d027b3
  'function unlist(address nft, uint256 token)', // 0x49c83e86
]);

export const PalaceAbi = /* @__PURE__ */ parseAbi([
  'constructor(address korl_, address treasury_)',
  'error ERC721IncorrectOwner(address sender, uint256 tokenId, address owner)',
  'error ERC721InsufficientApproval(address operator, uint256 tokenId)',
  'error ERC721InvalidApprover(address approver)',
  'error ERC721InvalidOperator(address operator)',
  'error ERC721InvalidOwner(address owner)',
  'error ERC721InvalidReceiver(address receiver)',
  'error ERC721InvalidSender(address sender)',
  'error ERC721NonexistentToken(uint256 tokenId)',
  'error OwnableInvalidOwner(address owner)',
  'error OwnableUnauthorizedAccount(address account)',
  'event Approval(address indexed owner, address indexed approved, uint256 indexed tokenId)',
  'event ApprovalForAll(address indexed owner, address indexed operator, bool approved)',
  'event Listed(uint256 indexed token, address indexed seller, uint256 price)',
  'event OwnershipTransferred(address indexed previousOwner, address indexed newOwner)',
  'event Sold(uint256 indexed token, address indexed buyer, address indexed seller, uint256 price)',
  'event Transfer(address indexed from, address indexed to, uint256 indexed tokenId)',
  'function SUPPLY() view returns (uint256)', // 0xc50497ae
  'function approve(address to, uint256 tokenId)', // 0x095ea7b3
  'function avaxPrice() view returns (uint256)', // 0x529a2d8d
  'function balanceOf(address owner) view returns (uint256)', // 0x70a08231
  'function buyListed(uint256 token, uint256 price)', // 0x622f39a6
  'function getApproved(uint256 tokenId) view returns (address)', // 0x081812fc
  'function isApprovedForAll(address owner, address operator) view returns (bool)', // 0xe985e9c5
  'function korl() view returns (address)', // 0x52080ba1
  'function korlPrice() view returns (uint256)', // 0x731ccfab
  'function list(uint256 token, uint128 price)', // 0x08567145
  'function listings(uint256 token) view returns (address seller, uint128 price)', // 0xde74e57b
  'function mintWithAvax() payable', // 0xafd77813
  'function minted() view returns (uint256)', // 0x4f02c420
  'function name() view returns (string)', // 0x06fdde03
  'function openSale(uint256 avaxPrice_, uint256 korlPrice_)', // 0x526b347e
  'function owner() view returns (address)', // 0x8da5cb5b
  'function ownerOf(uint256 tokenId) view returns (address)', // 0x6352211e
  'function renounceOwnership()', // 0x715018a6
  'function safeTransferFrom(address from, address to, uint256 tokenId)', // 0x42842e0e
  'function safeTransferFrom(address from, address to, uint256 tokenId, bytes data)', // 0xb88d4fde
  'function setApprovalForAll(address operator, bool approved)', // 0xa22cb465
  'function supportsInterface(bytes4 interfaceId) view returns (bool)', // 0x01ffc9a7
  'function symbol() view returns (string)', // 0x95d89b41
  'function tokenURI(uint256 tokenId) view returns (string)', // 0xc87b56dd
  'function transferFrom(address from, address to, uint256 tokenId)', // 0x23b872dd
  'function transferOwnership(address newOwner)', // 0xf2fde38b
  'function treasury() view returns (address)', // 0x61d027b3
  'function unlist(uint256 token)', // 0xbf5a4dd3
]);

export const PrizeVaultAbi = /* @__PURE__ */ parseAbi([
  'constructor()',
  'error ClaimExpired()',
  'error NoPrize()',
  'error OwnableInvalidOwner(address owner)',
  'error OwnableUnauthorizedAccount(address account)',
  'error TooEarly()',
  'event Claimed(uint256 indexed week, address indexed winner, uint256 amount)',
  'event OwnershipTransferred(address indexed previousOwner, address indexed newOwner)',
  'event WeekOpened(uint256 indexed week, uint256 pot)',
  'event WeekSettled(uint256 indexed week, uint256 prizes)',
  'function claim(uint256 week, bytes32 salt)', // 0x31d14457
  'function currentWeek() view returns (uint256)', // 0x06575c89
  'function openWeek()', // 0x2493d006
  'function owner() view returns (address)', // 0x8da5cb5b
  'function renounceOwnership()', // 0x715018a6
  'function settle(uint256 week, uint256 claimsFrom, bytes32[] codes, uint256[] amounts)', // 0x2550ab2b
  'function sweep(uint256 week)', // 0xaa60e733
  'function transferOwnership(address newOwner)', // 0xf2fde38b
  'function weeks_(uint256 week) view returns (uint256 pot, uint256 promised, uint256 claimsFrom, uint256 openedAt)', // 0x1764e75b
]);

export const TournamentsAbi = /* @__PURE__ */ parseAbi([
  'constructor(address korl_, address treasury_)',
  'error OwnableInvalidOwner(address owner)',
  'error OwnableUnauthorizedAccount(address account)',
  'event Cancelled(uint256 indexed tournament)',
  'event Entered(bytes16 indexed ref, uint256 indexed tournament, address indexed player, uint256 amount)',
  'event OwnershipTransferred(address indexed previousOwner, address indexed newOwner)',
  'event PaidOut(uint256 indexed tournament, address indexed winner, uint256 amount)',
  'event Refunded(uint256 indexed tournament, address indexed player, uint256 amount)',
  'function cancel(uint256 tournament)', // 0x40e58ee5
  'function cancelled(uint256 tournament) view returns (bool)', // 0xe050be57
  'function enter(uint256 tournament, uint256 amount, bytes16 ref)', // 0x7cbe38a2
  'function korl() view returns (address)', // 0x52080ba1
  'function owner() view returns (address)', // 0x8da5cb5b
  'function payOut(uint256 tournament, address[] winners, uint256[] amounts)', // 0x7ca52ae5
  'function pots(uint256 tournament) view returns (uint256)', // 0xc3c3df4f
  'function refund(uint256 tournament)', // 0x278ecde1
  'function renounceOwnership()', // 0x715018a6
  'function stakes(uint256 tournament, address player) view returns (uint256)', // 0xa9a3bba4
  'function transferOwnership(address newOwner)', // 0xf2fde38b
  'function treasury() view returns (address)', // 0x61d027b3
]);
