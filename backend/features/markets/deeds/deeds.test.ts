import { type Hex, parseEther } from 'viem';
import { beforeEach, expect, test } from 'vitest';
import { DeedsAbi, NftMarketAbi, PalaceAbi } from '../../../../contracts/abi.ts';
import { PALACE } from '../../../../records/wallet/deeds.ts';
import { missingSales } from '../../../chain/local/sales.ts';
import { itemByCode } from '../../../city/economy/catalogue.ts';
import { openPark } from '../../../city/park/parks.ts';
import { newBuilding, placeBuilding } from '../../../city/plots/buildings.ts';
import { squareFrom } from '../../../city/plots/ground.ts';
import type { ServerContext } from '../../../define.ts';
import { contextOn, testChain } from '../../../testing/chain.ts';
import { type Caller, testCity } from '../../../testing/city.ts';
import { clearLand } from '../../../testing/land.ts';
import { newNoticesOf } from '../../../testing/notices.ts';
import { linkWallet, type Wallet, walletWithKorl } from '../../../testing/wallets.ts';
import { outcomeOf } from '../tokens.ts';
import { tokenReading } from './reading.ts';

const SPIRE = { token: 4001, x: 6, y: 13, avax: parseEther('250000') / 60_000n };
const city = testCity();
let chain: Awaited<ReturnType<typeof testChain>>;
let context: ServerContext;
let anna: Caller;
let ben: Caller;
let annas: Wallet;
let bens: Wallet;

beforeEach(async () => {
  [anna, ben] = await city.players('@Anna', '@Ben');
  chain = await testChain();
  context = contextOn(chain, city);
  const operator = chain.wallet(chain.operator);
  for (const call of await missingSales(chain.node, chain.contracts)) await operator.sendTransaction(call);
  const { nftMarket, palaces } = chain.contracts;
  const newWallet = () => walletWithKorl(chain, nftMarket, palaces);
  [annas, bens] = [await newWallet(), await newWallet()];
  await linkWallet(city, anna, annas);
});

function buySpire(wallet: Wallet) {
  const mint = { address: chain.contracts.deeds, abi: DeedsAbi, functionName: 'buyWithAvax' } as const;
  return wallet.writeContract({ ...mint, args: [BigInt(SPIRE.token)], value: SPIRE.avax });
}

function send(wallet: Wallet, to: Wallet) {
  const args = [wallet.account.address, to.account.address, BigInt(SPIRE.token)] as const;
  return wallet.writeContract({
    address: chain.contracts.deeds,
    abi: DeedsAbi,
    functionName: 'transferFrom',
    args,
  });
}

function trade(wallet: Wallet, functionName: 'list' | 'buy' | 'makeOffer' | 'cancelOffer', korl?: string) {
  const args = [chain.contracts.deeds, BigInt(SPIRE.token), ...(korl ? [parseEther(korl)] : [])];
  const call = { address: chain.contracts.nftMarket, abi: NftMarketAbi, functionName, args };
  return wallet.writeContract(call as never);
}

async function spire() {
  await context.chain.catchUp();
  const { lots } = await anna.empire_deeds();
  const [, , , , , minted, , handle, price] = lots.find(([token]) => token === SPIRE.token) ?? [];
  const plot = await city.atomic(
    (call) => call.one<{ owner: string }>`select handle as owner from plots join players on players.id = owner
      where x = ${SPIRE.x} and y = ${SPIRE.y}`,
  );
  return { minted, handle, price, owner: plot?.owner };
}

test('a building with a deed belongs to its holder on the chain', async () => {
  expect(await spire()).toEqual({ minted: false, handle: '', price: '', owner: undefined });
  await buySpire(annas);
  await expect(buySpire(bens)).rejects.toThrow();
  expect(await spire()).toMatchObject({ minted: true, handle: '@Anna', owner: '@Anna' });

  const plot = { p_x: SPIRE.x, p_y: SPIRE.y };
  await expect(anna.empire_sell_building(plot)).rejects.toThrow('deed_onchain');
  await expect(anna.empire_move({ ...plot, p_tx: 1, p_ty: 1 })).rejects.toThrow('deed_onchain');
  await expect(anna.empire_list_sale2({ ...plot, p_price: 5000 })).rejects.toThrow('deed_onchain');
  await anna.empire_rotate({ ...plot, p_rot: 1 });

  // Ben gets it outside of the game, in a wallet that the city doesn't know yet.
  city.wait(24);
  const { balance } = await anna.empire_me();
  await send(annas, bens);
  expect(await spire()).toMatchObject({ handle: '', owner: 'deduvevu' });
  expect((await anna.empire_me()).balance, 'the waiting rent').toBeGreaterThan(balance);
  await linkWallet(city, ben, bens);
  expect(await spire()).toMatchObject({ handle: '@Ben', owner: '@Ben' });
  await linkWallet(city, ben, chain.wallet());
  expect(await spire()).toMatchObject({ handle: '', owner: 'deduvevu' });
});

test('players see the rent that a tower with a deed would bring them, not its holder', async () => {
  await buySpire(annas);
  await spire();
  const villa = { x: 40, y: 46, owner: anna.id, land: 9_000, paid: 2_000, item: 'villa' };
  await clearLand(city);
  await city.atomic((call) => call.insert('plots', [villa]));
  const rate = (player: Caller) => player.empire_rate({ px: SPIRE.x, py: SPIRE.y });
  const [own, bensRate] = [await rate(anna), await rate(ben)];
  expect(bensRate).toBeLessThan(own);
  await linkWallet(city, ben, bens);
  await send(annas, bens);
  await spire();
  expect(await rate(ben)).toBe(bensRate);
});

test("only the current holder's price counts, and offers follow the chain", async () => {
  await linkWallet(city, ben, bens);
  await buySpire(annas);
  await trade(annas, 'list', '300000');
  expect((await spire()).price).toBe(String(parseEther('300000')));
  await send(annas, bens);
  expect((await spire()).price, 'an offer of somebody who has given it away').toBe('');
  await send(bens, annas);
  expect((await spire()).price, 'nobody has put up for sale what has come back').toBe('');

  await trade(bens, 'makeOffer', '1000.5');
  await context.chain.catchUp();
  const offers = () => anna.empire_deed_offers_of({ p_token: SPIRE.token });
  expect(await offers()).toMatchObject([
    { handle: '@Ben', amount: 1000.5, wei: String(parseEther('1000.5')) },
  ]);
  expect(await ben.empire_deed_bids()).toMatchObject([{ token: SPIRE.token, korl: 1000.5, handle: '@Anna' }]);
  await trade(bens, 'cancelOffer');
  await context.chain.catchUp();
  expect(await offers()).toEqual([]);
  // An accepted offer is closed.
  await trade(bens, 'makeOffer', '5000');
  const approve = {
    address: chain.contracts.deeds,
    abi: DeedsAbi,
    functionName: 'setApprovalForAll',
  } as const;
  await annas.writeContract({ ...approve, args: [chain.contracts.nftMarket, true] });
  const accept = {
    address: chain.contracts.nftMarket,
    abi: NftMarketAbi,
    functionName: 'acceptOffer',
  } as const;
  const args = [
    chain.contracts.deeds,
    BigInt(SPIRE.token),
    bens.account.address,
    parseEther('5000'),
  ] as const;
  await annas.writeContract({ ...accept, args });
  expect(await spire()).toMatchObject({ owner: '@Ben', price: '' });
  expect(await offers()).toEqual([]);
  await bens.writeContract({ ...approve, args: [chain.contracts.nftMarket, true] });
  await trade(bens, 'list', '300000');
  const cids = await walletWithKorl(chain, chain.contracts.nftMarket);
  const [cid] = await city.players('@Cid');
  await linkWallet(city, cid, cids);
  await trade(cids, 'makeOffer', '20');
  await context.chain.catchUp();
  expect(await newNoticesOf(city, ben)).toEqual([
    '@Cid offers 20 $KORL for "Diamond District Spire".',
    'Your offer of 5,000 $KORL for "Diamond District Spire" was accepted. It is yours now.',
  ]);
  await trade(annas, 'buy', '300000');
  expect(await spire()).toMatchObject({ owner: '@Anna', price: '' });
  expect(await newNoticesOf(city, anna)).toEqual([
    '💎 @Ben bought your Diamond District Spire for 5,000 $KORL',
  ]);
  expect(await newNoticesOf(city, ben)).toEqual([
    '💎 @Anna bought your Diamond District Spire for 300,000 $KORL',
  ]);
  expect(await newNoticesOf(city, cid)).toEqual([
    expect.stringMatching(/went to somebody else. Your 20 \$KORL still waits/),
  ]);
});

test("a lot's former owner stays until the land is free", async () => {
  const place = { x: SPIRE.x, y: SPIRE.y };
  await city.atomic((call) => call.insert('plots', [{ ...place, owner: ben.id, land: 1, paid: 1 }]));
  expect((await anna.empire_deeds()).lots.map(([token]) => token)).not.toContain(SPIRE.token);
  await buySpire(annas);
  expect((await spire()).owner).toBe('@Ben');
  await city.atomic((call) => call.all`delete from plots where x = ${place.x} and y = ${place.y}`);
  await tokenReading.runWithContext(context);
  expect((await spire()).owner).toBe('@Anna');
});

test('a palace in its owner’s park adds a tenth to all income, for as long as the wallet holds it', async () => {
  await tokenReading.runWithContext(context);
  const { price_korl, sale_open } = await anna.empire_landmark();
  expect([sale_open, price_korl]).toEqual([true, String(parseEther('300000'))]);
  await clearLand(city);
  const land = [
    [40, 40],
    [41, 40],
    [40, 41],
    [41, 41],
    [42, 40],
  ].map(([x, y]) => ({ x, y, owner: anna.id, land: 9_000, paid: 2_000 }));
  await city.atomic((call) => call.insert('plots', land));
  await anna.empire_build({ p_x: 42, p_y: 40, p_item: 'lemonade' });
  const at = { p_x: 45, p_y: 0 };
  await expect(anna.empire_landmark_place(at)).rejects.toThrow('no_palace');

  const palaces = { address: chain.contracts.palaces, abi: PalaceAbi } as const;
  await annas.writeContract({ ...palaces, functionName: 'mintWithAvax', value: parseEther('5') });
  await context.chain.catchUp();
  const { rent } = await anna.empire_me();
  // A palace from the time before there were parks.
  await city.atomic(async (call) => {
    const item = itemByCode.get(PALACE);
    if (item) await placeBuilding(call, squareFrom({ x: 40, y: 40 }, 2), newBuilding(item, call.now));
  });
  expect(await anna.empire_landmark()).toMatchObject({ placed: { x: 41, y: 41 }, in_park: false });
  await anna.empire_landmark_place(at);
  await expect(anna.empire_landmark_place(at)).rejects.toThrow('palace_placed');
  expect((await anna.empire_me()).rent / rent).toBeCloseTo(1.1, 2);
  city.wait(24);
  const { amount } = await anna.empire_collect();
  const { earned, ...palace } = await anna.empire_landmark();
  expect(palace).toMatchObject({ boost: true, own: 1, placed: null, in_park: true });
  expect(earned / amount).toBeCloseTo(1 / 11, 2);

  const fillParkOf = ({ id }: typeof anna) =>
    city.atomic(async (call) => {
      await openPark(call, { id });
      await call.all`update parks set till = 1000 where owner = ${id}`;
    });
  const earnedInPark = ({ id }: typeof anna) =>
    city.atomic((call) => call.one`select earned, till from parks where owner = ${id}`);
  await fillParkOf(anna);
  await fillParkOf(ben);
  const args = [annas.account.address, bens.account.address as Hex, 1n] as const;
  await annas.writeContract({ ...palaces, functionName: 'transferFrom', args });
  await context.chain.catchUp();
  expect(await earnedInPark(anna)).toEqual({ earned: 1100, till: 0 });
  expect((await anna.empire_me()).rent).toBe(rent);
  const left = await city.atomic((call) => call.all`select x from plots where item = ${PALACE}`);
  expect([...left, ...(await anna.empire_park_view({ p_handle: '' })).items]).toEqual([]);

  // It doesn't raise earlier rents.
  const shop = { x: 43, y: 40, owner: ben.id, land: 9_000, paid: 2_000, item: 'lemonade' };
  await city.atomic((call) => call.insert('plots', [{ ...shop, rent_from: call.now }]));
  city.wait(24);
  await linkWallet(city, ben, bens);
  await ben.empire_landmark_place(at);
  expect(await ben.empire_landmark()).toMatchObject({ in_park: true, earned: 0 });
  expect((await ben.empire_me()).pending).toBe(0);
  expect(await earnedInPark(ben)).toEqual({ earned: 1000, till: 0 });
});

test('warns if an older market still sells a returned token at the old price', async () => {
  const holder = annas.account.address.toLowerCase();
  const read = { contract: 'palaces', token: 9 } as const;
  await city.atomic(outcomeOf({ ...read, block: 1n, holder: `0x${'c'.repeat(40)}`, price: null }));
  await city.atomic(outcomeOf({ ...read, block: 2n, holder, price: parseEther('1500') }));
  const notices = await city.atomic(
    (call) => call.all`select text, screen from notices where player = ${anna.id}`,
  );
  expect(notices).toEqual([
    { text: expect.stringContaining('your old price of 1,500 $KORL'), screen: 'palace' },
  ]);
});
