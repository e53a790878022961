import fs from 'node:fs';
import {
  type Abi,
  encodeAbiParameters,
  type Hex,
  keccak256,
  pad,
  parseAbiParameters,
  parseEther,
  toFunctionSelector,
  toHex,
  zeroAddress,
} from 'viem';
import { beforeEach, expect, test } from 'vitest';
import { testChain } from '../backend/testing/chain.ts';
import { REVIEW_DAYS } from '../records/agents/hire.ts';
import { exchangeRules } from '../records/agents/zezo-exchange.ts';
import { CLAIM_DAYS } from '../records/contests/prizes.ts';
import { potRules } from '../records/contests/tournaments.ts';
import { MAKERS_PART } from '../records/creations/creation.ts';
import { PALACE_FEE } from '../records/wallet/deeds.ts';
import { BURN, citySale, korlSale } from '../records/wallet/payments.ts';
import { compile } from '../tools/contracts.js';
import { AgentWalletAbi } from './abi.ts';
import { type Contracts, type Role, roles } from './roles.ts';

type Chain = Awaited<ReturnType<typeof testChain>>;
type Wallet = ReturnType<Chain['wallet']>;

const SECONDS_PER_DAY = 86_400;
const korl = (amount: number | string) => parseEther(String(amount));
const ref = (text: string) => toHex(text, { size: 16 });
const now = () => BigInt(Math.floor(Date.now() / 1000));
let chain: Chain;
let at: Contracts;
let city: Wallet;
let ada: Wallet;
let bob: Wallet;

beforeEach(async () => {
  chain = await testChain();
  at = chain.contracts;
  city = chain.wallet(chain.operator);
  ada = await player();
  bob = await player();
});

/** A wallet with 100 AVAX and 1,000 $KORL that has approved all contracts. */
async function player() {
  const wallet = chain.wallet();
  await chain.node.fund(wallet.account.address, parseEther('100'));
  await write(city, 'korlToken', 'transfer', [wallet.account.address, korl('1000')]);
  for (const role of [
    'cityPay',
    'cityLock',
    'nftMarket',
    'creationMarket',
    'tournaments',
    'hireEscrow',
    'agentExchange',
    'palaces',
    'korlSwap',
  ] as const) {
    await write(wallet, 'korlToken', 'approve', [at[role], korl('1000')]);
  }
  return wallet;
}

async function write(who: Wallet, role: Role, functionName: string, args: unknown[] = [], value = 0n) {
  const call = { address: at[role], abi: roles[role].abi as Abi, functionName, args, value };
  const hash = await who.writeContract(call);
  const receipt = await who.getTransactionReceipt({ hash });
  expect(receipt.status).toBe('success');
  return receipt;
}

const read = (role: Role, functionName: string, args: unknown[] = []) =>
  city.readContract({ address: at[role], abi: roles[role].abi as Abi, functionName, args });
const balanceOf = (who: Wallet | Hex) =>
  read('korlToken', 'balanceOf', [typeof who === 'string' ? who : who.account.address]);
const address = (who: Wallet) => who.account.address;

test('the stored bytecode and signatures match the sources', () => {
  for (const [name, text] of Object.entries(compile())) {
    expect(fs.readFileSync(new URL(name, import.meta.url), 'utf8')).toBe(`${text}\n`);
  }
});

test.each<[Role, string]>([
  ['korlToken', '70a08231 a9059cbb dd62ed3e 095ea7b3'],
  ['cityPay', '64b766ea'],
  ['cityLock', '29ff3ac7 f4dadc61 1338736f 2e1a7d4d'],
  ['deeds', '467a0d2f 94d546d2 e985e9c5 a22cb465'],
  ['creations', 'bbd127bd e985e9c5 a22cb465'],
  ['nftMarket', '9afc879c 49c83e86 a59ac6dd 7de3bd07 058a56ac 29e0e160'],
  ['prizeVault', '06575c89 1764e75b 31d14457'],
  ['tournaments', '7cbe38a2 278ecde1'],
  ['hireEscrow', '8318780f 19b05f49'],
  ['agentExchange', '60d17a6e 234eaedc a57fbee5'],
  ['agentWallets', '64fb6f5e 22cbe4a6'],
  ['palaces', 'afd77813 08567145 bf5a4dd3 622f39a6'],
  ['multicall', '82ad56cb'],
])('%s answers the call data that pages send', (role, selectors) => {
  const abi: Abi = roles[role].abi;
  const known = abi.flatMap((item) => (item.type === 'function' ? toFunctionSelector(item).slice(2) : []));
  expect(known).toEqual(expect.arrayContaining(selectors.split(' ')));
});

test("payments are split as players are told, and a reference is paid once, despite others' payments with it", async () => {
  const pay = [address(bob), korl('100'), ref('plot')];
  await write(city, 'cityPay', 'payAvax', [ref('plot')], 1n);
  await write(ada, 'cityPay', 'pay', pay);
  expect([await balanceOf(bob), await balanceOf(at.treasury), await balanceOf(BURN)]).toEqual([
    korl(1000 + korlSale.seller),
    korl(korlSale.treasury),
    korl(korlSale.burned),
  ]);
  await expect(write(ada, 'cityPay', 'pay', pay)).rejects.toThrow('already paid');
  // A player who confirms both requests of a wallet pays only once.
  await write(ada, 'cityPay', 'pay', [BURN, korl('100'), ref('pack')]);
  await expect(write(ada, 'cityPay', 'payAvax', [ref('pack')], 1n)).rejects.toThrow('already paid');
  expect([await balanceOf(ada), await balanceOf(at.treasury), await balanceOf(BURN)]).toEqual([
    korl('800'),
    korl(korlSale.treasury + citySale.treasury),
    korl(korlSale.burned + citySale.burned),
  ]);
});

test('locked $KORL can be withdrawn on its day', async () => {
  await write(ada, 'cityLock', 'lock', [korl('10'), 30n]);
  const [id] = (await read('cityLock', 'locksOfOwner', [address(ada)])) as bigint[];
  await expect(write(ada, 'cityLock', 'withdraw', [id])).rejects.toThrow('still locked');
  chain.advance(30 * SECONDS_PER_DAY + 1);
  await write(ada, 'cityLock', 'withdraw', [id]);
  expect(await balanceOf(ada)).toBe(korl('1000'));
});

test('a deed is bought from the city, listed, bought, and sold to a bidder', async () => {
  await write(city, 'deeds', 'setKind', [3, 5n, korl('50'), parseEther('2')]);
  const kind = (await read('deeds', 'kinds', [3])) as bigint[];
  await write(ada, 'deeds', 'buyWithAvax', [3002n], kind[4]);
  await write(ada, 'deeds', 'setApprovalForAll', [at.nftMarket, true]);
  await write(ada, 'nftMarket', 'list', [at.deeds, 3002n, korl('100')]);
  await write(bob, 'nftMarket', 'buy', [at.deeds, 3002n, korl('100')]);
  expect(await read('deeds', 'ownerOf', [3002n])).toBe(address(bob));

  await write(bob, 'deeds', 'setApprovalForAll', [at.nftMarket, true]);
  for (const amount of ['40', '60', '50'])
    await write(ada, 'nftMarket', 'makeOffer', [at.deeds, 3002n, korl(amount)]);
  expect(await balanceOf(ada)).toBe(korl('1045'));
  await write(bob, 'nftMarket', 'acceptOffer', [at.deeds, 3002n, address(ada), korl('50')]);
  expect([await read('deeds', 'ownerOf', [3002n]), await balanceOf(bob)]).toEqual([
    address(ada),
    korl('947.5'),
  ]);
});

test('transferring a token away and back ends its listing', async () => {
  await write(city, 'deeds', 'setKind', [3, 5n, korl('50'), parseEther('2')]);
  await write(ada, 'deeds', 'buyWithAvax', [3002n], parseEther('2'));
  await write(ada, 'deeds', 'setApprovalForAll', [at.nftMarket, true]);
  await write(ada, 'nftMarket', 'list', [at.deeds, 3002n, korl('1')]);
  await write(city, 'palaces', 'openSale', [parseEther('5'), korl('200')]);
  await write(ada, 'palaces', 'mintWithAvax', [], parseEther('5'));
  await write(ada, 'palaces', 'list', [1n, korl('1')]);
  for (const [role, token] of [
    ['deeds', 3002n],
    ['palaces', 1n],
  ] as const) {
    await write(ada, role, 'transferFrom', [address(ada), address(bob), token]);
    await write(bob, role, 'transferFrom', [address(bob), address(ada), token]);
  }
  await expect(write(bob, 'nftMarket', 'buy', [at.deeds, 3002n, korl('1')])).rejects.toThrow('not for sale');
  expect(await read('nftMarket', 'listings', [at.deeds, 3002n])).toEqual([zeroAddress, 0n]);
  await expect(write(bob, 'palaces', 'buyListed', [1n, korl('1')])).rejects.toThrow('not for sale');
});

test("buying a deed refunds the buyer's own bid", async () => {
  await write(city, 'deeds', 'setKind', [3, 5n, korl('50'), parseEther('2')]);
  await write(ada, 'deeds', 'buyWithAvax', [3002n], parseEther('2'));
  await write(ada, 'deeds', 'setApprovalForAll', [at.nftMarket, true]);
  await write(bob, 'nftMarket', 'makeOffer', [at.deeds, 3002n, korl('400')]);
  await write(ada, 'nftMarket', 'list', [at.deeds, 3002n, korl('500')]);
  await write(bob, 'nftMarket', 'buy', [at.deeds, 3002n, korl('500')]);
  expect(await balanceOf(bob)).toBe(korl('500'));
  expect(await read('nftMarket', 'offers', [at.deeds, 3002n, address(bob)])).toBe(0n);
});

test('a creation becomes one token of its maker, who earns from every resale', async () => {
  const { logs } = await write(ada, 'creations', 'create', [77n, 2, 0n]);
  expect(logs[0]?.topics[3], 'the number of the token in its transfer').toBe(pad('0x1'));
  await expect(write(ada, 'creations', 'create', [77n, 2, 0n])).rejects.toThrow('onchain already');
  // The contract doesn't check who created the work. The game does.
  await write(bob, 'creations', 'create', [77n, 2, 0n]);

  const cid = await player();
  for (const who of [ada, bob]) await write(who, 'creations', 'setApprovalForAll', [at.creationMarket, true]);
  await write(ada, 'creationMarket', 'list', [at.creations, 1n, korl('100')]);
  await write(bob, 'creationMarket', 'buy', [at.creations, 1n, korl('100')]);
  expect(await balanceOf(ada)).toBe(korl('1095'));
  await write(cid, 'creationMarket', 'makeOffer', [at.creations, 1n, korl('200')]);
  await write(bob, 'creationMarket', 'acceptOffer', [at.creations, 1n, address(cid), korl('200')]);
  expect([await balanceOf(ada), await balanceOf(bob), await balanceOf(cid)]).toEqual([
    korl(1095 + 2 * MAKERS_PART),
    korl(1090 - 2 * MAKERS_PART),
    korl('800'),
  ]);
  expect([await balanceOf(at.treasury), await balanceOf(at.creationMarket)]).toEqual([korl('9'), 0n]);
});

test('only the winner claims a prize, from its day on and for some days', async () => {
  await city.sendTransaction({ to: at.prizeVault, value: parseEther('10') });
  const pending = await city.call({ to: at.prizeVault, data: '0x3e763371' });
  expect(BigInt(pending.data ?? 0)).toBe(parseEther('10'));
  await write(city, 'prizeVault', 'openWeek');
  const salts = [toHex('a', { size: 32 }), toHex('b', { size: 32 })] as const;
  const code = (who: Wallet, salt: Hex) =>
    keccak256(encodeAbiParameters(parseAbiParameters('uint256, address, bytes32'), [1n, address(who), salt]));
  const codes = [code(ada, salts[0]), code(bob, salts[1])];
  await write(city, 'prizeVault', 'settle', [
    1n,
    now() + BigInt(SECONDS_PER_DAY),
    codes,
    [parseEther('6'), parseEther('1')],
  ]);
  await expect(write(ada, 'prizeVault', 'claim', [1n, salts[0]])).rejects.toThrow('TooEarly');
  chain.advance(SECONDS_PER_DAY + 1);
  await expect(write(bob, 'prizeVault', 'claim', [1n, salts[0]])).rejects.toThrow('NoPrize');
  chain.advance((CLAIM_DAYS - 1) * SECONDS_PER_DAY);
  await write(ada, 'prizeVault', 'claim', [1n, salts[0]]);
  await expect(write(ada, 'prizeVault', 'claim', [1n, salts[0]])).rejects.toThrow('NoPrize');
  chain.advance(SECONDS_PER_DAY);
  await expect(write(bob, 'prizeVault', 'claim', [1n, salts[1]])).rejects.toThrow('ClaimExpired');
});

test('a pot goes to the winners, or back when the tournament is cancelled', async () => {
  for (const tournament of [1n, 2n])
    await write(ada, 'tournaments', 'enter', [tournament, korl('100'), ref('in')]);
  expect([
    await read('tournaments', 'pots', [1n]),
    await balanceOf(at.treasury),
    await balanceOf(BURN),
  ]).toEqual([korl(potRules.stake), korl(2 * potRules.treasury), korl(2 * potRules.burned)]);
  await write(city, 'tournaments', 'payOut', [1n, [address(bob)], [korl('70')]]);
  await expect(write(ada, 'tournaments', 'refund', [2n])).rejects.toThrow('nothing to refund');
  await write(city, 'tournaments', 'cancel', [2n]);
  await write(ada, 'tournaments', 'refund', [2n]);
  expect([await balanceOf(ada), await balanceOf(bob)]).toEqual([korl('870'), korl('1070')]);
});

test.each([
  ['agent not available', [9n, zeroAddress, 1n, 1]],
  ['currency', [1n, 'korlToken', 0n, 1]],
  ['value', [1n, zeroAddress, 2n, 1]],
  ['deadline', [1n, zeroAddress, 1n, -1]],
] as const)('a hire is refused for "%s"', async (reason, [agent, token, value, days]) => {
  await write(city, 'hireEscrow', 'setAgent', [1n, address(bob), true, false]);
  const coin = token === 'korlToken' ? at.korlToken : token;
  const args = [
    agent,
    ref('task'),
    toHex('spec', { size: 32 }),
    now() + BigInt(days * SECONDS_PER_DAY),
    coin,
    1n,
  ];
  await expect(write(ada, 'hireEscrow', 'hire', args, value)).rejects.toThrow(reason);
});

test('an agent is paid for accepted work; undelivered work is refunded', async () => {
  await write(city, 'hireEscrow', 'setAgent', [1n, address(bob), true, true]);
  const hire = (name: string) =>
    write(ada, 'hireEscrow', 'hire', [
      1n,
      ref(name),
      toHex('spec', { size: 32 }),
      now() + BigInt(SECONDS_PER_DAY),
      at.korlToken,
      korl('20'),
    ]);
  for (const name of ['one', 'two', 'three']) await hire(name);
  for (const task of [1n, 3n]) await write(city, 'hireEscrow', 'deliver', [task]);
  await write(ada, 'hireEscrow', 'accept', [1n]);
  await expect(write(ada, 'hireEscrow', 'accept', [1n])).rejects.toThrow('closed');
  chain.advance((REVIEW_DAYS - 1) * SECONDS_PER_DAY);
  await write(ada, 'hireEscrow', 'refund', [2n]);
  await expect(write(bob, 'hireEscrow', 'accept', [3n])).rejects.toThrow('not your task');
  chain.advance(SECONDS_PER_DAY + 60);
  await write(bob, 'hireEscrow', 'accept', [3n]);
  expect([await balanceOf(ada), await balanceOf(bob)]).toEqual([korl('960'), korl('1040')]);
});

test('an agent wallet trades within its limits, and its owner takes the rest', async () => {
  const salt = toHex('salt', { size: 32 });
  const wallet = (await read('agentWallets', 'predict', [address(ada), salt])) as Hex;
  await write(ada, 'agentWallets', 'create', [
    salt,
    'Rex',
    korl('30'),
    korl('50'),
    now() + BigInt(30 * SECONDS_PER_DAY),
  ]);
  await write(ada, 'korlToken', 'transfer', [wallet, korl('100')]);
  const trade = (code: string, amount: string) => ({
    ref: ref(code),
    buyer: wallet,
    seller: address(bob),
    amount: korl(amount),
  });
  await write(city, 'agentExchange', 'settle', [[trade('a', '30'), trade('b', '21')]]);
  expect(await read('agentExchange', 'canSpend', [wallet])).toBe(korl('20'));
  // The result of both trades is final, although the limits have been reset.
  chain.advance(SECONDS_PER_DAY);
  await write(city, 'agentExchange', 'settle', [[trade('a', '30'), trade('b', '21')]]);
  expect([await balanceOf(wallet), await balanceOf(bob), await balanceOf(at.treasury)]).toEqual([
    korl('70'),
    korl(1000 + 30 * (1 - exchangeRules.fee)),
    korl(30 * (exchangeRules.fee - exchangeRules.burned)),
  ]);
  const own = { address: wallet, abi: AgentWalletAbi, functionName: 'withdraw' } as const;
  await expect(bob.writeContract({ ...own, args: [at.korlToken, address(bob), 1n] })).rejects.toThrow(
    'not your agent',
  );
  await ada.writeContract({ ...own, args: [at.korlToken, address(ada), korl('70')] });
  expect(await balanceOf(ada)).toBe(korl('970'));
});

test('a palace is sold for either coin, then between players', async () => {
  await write(city, 'palaces', 'openSale', [parseEther('5'), korl('200')]);
  await write(ada, 'palaces', 'mintWithAvax', [], parseEther('5'));
  const data = `0xb6e9b34e${korl('200').toString(16).padStart(64, '0')}` as const;
  await bob.sendTransaction({ to: at.palaces, data });
  await write(bob, 'palaces', 'list', [2n, korl('100')]);
  await write(ada, 'palaces', 'buyListed', [2n, korl('100')]);
  expect([await read('palaces', 'balanceOf', [address(ada)]), await balanceOf(bob)]).toEqual([
    2n,
    korl(900 - PALACE_FEE),
  ]);
});

test('AVAX and $KORL are swapped at the market’s price, less the fee and never for less than was agreed', async () => {
  await expect(write(ada, 'korlSwap', 'buy', [address(ada), 0n], 1n)).rejects.toThrow('the price moved');
  await write(city, 'korlSwap', 'setPrice', [korl('500')]);
  await write(city, 'korlToken', 'transfer', [at.korlSwap, korl('5000')]);
  await write(ada, 'korlSwap', 'buy', [address(bob), korl('997')], parseEther('2'));
  expect(await balanceOf(bob)).toBe(korl('1997'));
  const sale = [korl('500'), parseEther('0.997')];
  await write(city, 'korlSwap', 'setPrice', [korl('501')]);
  await expect(write(bob, 'korlSwap', 'sell', sale)).rejects.toThrow('the price moved');
  await write(city, 'korlSwap', 'setPrice', [korl('500')]);
  const before = await city.getBalance({ address: at.korlSwap });
  await write(bob, 'korlSwap', 'sell', sale);
  expect(before - (await city.getBalance({ address: at.korlSwap }))).toBe(parseEther('0.997'));
  await expect(write(ada, 'korlSwap', 'setPrice', [1n])).rejects.toThrow('not the keeper');
});
